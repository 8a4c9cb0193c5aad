import { firstText } from '../../lib/basics/values';
import { copyAndTell } from '../../lib/export/clipboard';
import { linkOf, type Resource } from '../../lib/links/resource';
import { openInSplit } from '../../lib/links/split';
import { toast } from '../../lib/ui/overlays/notice';
import type { WordPayload } from '../../notebook/core/types';
import { spelledOut } from '../../read/core/references';

export interface ResourceAction {
  id: string;
  label: string;
  icon: string;
  /** Whether this page can do it with this resource. */
  when(resource: Resource): boolean;
  run(resource: Resource, options?: unknown): unknown;
}

const always = () => true;
const isType = (type: string) => (resource: Resource) => resource.type === type;
const labelOf = ({ text, label, ref, id }: Resource) => firstText(text, label, ref, id) || 'Item';
const sourceOf = ({ meta }: Resource) => firstText(meta?.source) || 'Quorvel';

/** The passage that a resource is or belongs to. Each tool abbreviates in its own way, and some write a remark instead. */
function passageOf({ type, id, ref }: Resource): string {
  if (type !== 'verse' && type !== 'passage') return spelledOut(firstText(ref));
  return spelledOut(firstText(ref, id)) || firstText(ref, id);
}

/** A word by itself stands in no passage, at no time, and only as a place's name on a map. */
const isBareWord = (resource: Resource) => resource.type === 'word' && !passageOf(resource);

/** Every action, in the order of the menu. */
export const catalogue: ResourceAction[] = [
  {
    id: 'open-reader',
    label: 'Open in Reader',
    icon: '↗',
    when: (resource) => !isBareWord(resource),
    run(resource) {
      const passage = passageOf(resource);
      go(passage ? linkOf({ type: 'verse', ref: passage }) : '/read/');
    },
  },
  {
    id: 'open-strongs',
    label: 'Open in Strong’s',
    icon: '§',
    when: isType('word'),
    run: (resource) => go(linkOf(resource)),
  },
  {
    id: 'search-explorer',
    label: 'Search in Explorer',
    icon: '⌕',
    when: always,
    run(resource) {
      // Nothing is written about a word's number, but much about what the word means.
      const words = firstText(resource.text, resource.meta?.gloss, resource.id, resource.ref);
      if (resource.type === 'topic') go(linkOf(resource));
      else go(words ? `/explorer/?q=${encodeURIComponent(words)}` : '/explorer/');
    },
  },
  {
    id: 'show-atlas',
    label: 'Show on Atlas',
    icon: '◈',
    when: (resource) => !isBareWord(resource) || resource.meta?.isPlace === true,
    run(resource) {
      const [place, passage] = [firstText(resource.text, resource.id), passageOf(resource)];
      if (resource.type === 'place') go(linkOf(resource));
      else if (resource.type === 'event' && resource.id)
        go(`/atlas/#event=${encodeURIComponent(resource.id)}`);
      else if (passage) go(`/atlas/#ref=${encodeURIComponent(passage)}`);
      else go(place ? linkOf({ type: 'place', id: place, meta: resource.meta }) : '/atlas/');
    },
  },
  {
    id: 'show-timeline',
    label: 'Show on Timeline',
    icon: '◉',
    when: (resource) => !isBareWord(resource),
    run: (resource) => go(resource.type === 'event' ? linkOf(resource) : '/timeline/'),
  },
  {
    id: 'open-split',
    label: 'Open in Split',
    icon: '▢',
    when: always,
    run: (resource) => openInSplit(linkOf(resource) || '/'),
  },
  {
    id: 'send-notebook',
    label: 'Send to Notebook',
    icon: '▢',
    // A note takes words and passages: of anything else, the passage it belongs to.
    when: (resource) => Boolean(window.BibleNotebook && (resource.type === 'word' || passageOf(resource))),
    run(resource) {
      const notebook = window.BibleNotebook;
      if (!notebook) return toast('Notebook not available');
      if (resource.type === 'word') notebook.pushWord(wordPayload(resource));
      else notebook.pushRef(passageOf(resource), sourceOf(resource));
      toast('Sent to Notebook');
    },
  },
  {
    id: 'send-builder-tray',
    label: 'Send to Builder Tray',
    icon: '+',
    when: () => Boolean(window.BuilderTray),
    run(resource) {
      const tray = window.BuilderTray;
      const [passage, source] = [passageOf(resource), sourceOf(resource)];
      if (!tray) return toast('Builder Tray not available');
      if (resource.type === 'word') {
        tray.pushWord(wordPayload(resource), source);
      } else if (resource.text && !passage) {
        tray.pushText(labelOf(resource), resource.text, source);
      } else {
        tray.pushVerse(passage || firstText(resource.id), source);
      }
      toast('Sent to Builder Tray');
    },
  },
  {
    id: 'save-library',
    label: 'Save to My Library',
    icon: '★',
    // The library keeps verses: of anything else, the passage it belongs to.
    when: (resource) => Boolean(window.ZanLibrary && passageOf(resource)),
    run(resource) {
      const passage = passageOf(resource);
      const library = window.ZanLibrary;
      if (!library) toast('Library not available');
      // Only the verse itself takes its bookmark off again.
      else if (resource.type !== 'verse' && library.has(passage, 'bookmark')) toast('Saved to My Library');
      else library.toggleBookmark(passage);
    },
  },
  {
    id: 'add-journey-study',
    label: 'Add to Journey study',
    icon: '⚑',
    when: () => Boolean(window.JourneyStudies && window.StudyPicker),
    run(resource) {
      const study = window.JourneyStudies?.getActive();
      if (!study) {
        toast('Pick a study first');
        return window.StudyPicker?.openSelector();
      }
      const added = window.JourneyStudies?.addItem(study.id, {
        kind: resource.type || 'ref',
        ref: firstText(resource.ref, resource.id) || null,
        canonical: firstText(resource.meta?.canonical) || null,
        label: labelOf(resource),
        source: sourceOf(resource),
        // A reference leads back to a verse, but not to a word or to a place on its map.
        ...(resource.type !== 'verse' && { extra: { url: linkOf(resource) } }),
      });
      toast(added ? `Added to ${study.title || 'study'}` : 'Could not add to study');
    },
  },
  {
    id: 'save-message-bank',
    label: 'Save to Message Bank',
    icon: '✉',
    when: () => Boolean(window.MessageBank),
    run(resource) {
      const { type, id, ref } = resource;
      const text = firstText(resource.text);
      if (!window.MessageBank) return toast('Message Bank not available');
      const message = window.MessageBank.compose({
        title: beginning(text, 60) || firstText(ref, id) || 'Saved',
        body: text,
        verseRefs: type === 'verse' && ref ? [{ ref, text }] : [],
        category: 'note',
      });
      toast(message ? 'Saved to Message Bank' : 'Could not save');
    },
  },
  {
    id: 'copy-link',
    label: 'Copy link',
    icon: '⚿',
    when: always,
    run: (resource) => copyAndTell(absoluteLink(resource), 'Link copied'),
  },
  {
    id: 'copy-text',
    label: 'Copy text',
    icon: '⎘',
    when: ({ text, ref }) => Boolean(text || ref),
    run: ({ text, ref }) => copyAndTell(firstText(text, ref), 'Text copied'),
  },
  {
    id: 'share-card',
    label: 'Share verse card',
    icon: '⭐',
    when: (resource) => resource.type === 'verse' && Boolean(window.QvVerseShare),
    run: ({ id, ref, text }) => window.QvVerseShare?.share(firstText(ref, id), firstText(text)),
  },
  {
    id: 'share-friend',
    label: 'Share to a friend',
    icon: '☺',
    when: () => Boolean(window.QvFriends),
    run: (resource) => window.QvFriends?.openShareModal(resource),
  },
  {
    id: 'email',
    label: 'Email',
    icon: '✉',
    when: always,
    run(resource) {
      const label = labelOf(resource);
      const start = beginning(label, 117);
      const subject = start === label ? label : `${start}…`;
      const body = [resource.text, resource.ref].filter(Boolean).join('\n\n');
      const address = `mailto:?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`;
      if (window.qvDesktop) window.qvDesktop.openExternal(address);
      else go(address);
    },
  },
  {
    id: 'open-builder',
    label: 'Open in Builder',
    icon: '✎',
    when: always,
    run(resource) {
      const { type, id, text } = resource;
      const topic = type === 'topic' ? firstText(id, text) : firstText(text, id);
      if (type === 'doc') go(linkOf(resource));
      else if (type !== 'verse' && (topic || type === 'topic'))
        go(`/builder/#topic=${encodeURIComponent(topic)}`);
      else go('/builder/');
    },
  },
];

/** The actions that this page offers for a resource. */
export function actionsFor(resource: Resource | null | undefined): ResourceAction[] {
  return catalogue.filter((action) => isOffered(action, resource ?? {}));
}

function isOffered(action: ResourceAction, resource: Resource): boolean {
  try {
    return action.when(resource);
  } catch (error) {
    console.error(`The action ${action.id} could not be offered:`, error);
    return false;
  }
}

/** A text's first characters. It never ends inside an emoji: half of one can't be put into an address. */
function beginning(text: string, characters: number): string {
  return [...text].slice(0, characters).join('');
}

function go(address: string): void {
  if (address) location.assign(address);
}

function absoluteLink(resource: Resource): string {
  const link = linkOf(resource);
  return link && location.origin + link;
}

function wordPayload({ id, ref, meta }: Resource): WordPayload {
  return {
    strong: firstText(id, ref),
    lemma: firstText(meta?.lemma),
    translit: firstText(meta?.translit),
    gloss: firstText(meta?.gloss),
    def: firstText(meta?.def),
    // The dictionary says "greek"; those who keep a word take all but "G" for Hebrew.
    lang: firstText(meta?.lang).charAt(0).toUpperCase(),
  };
}
