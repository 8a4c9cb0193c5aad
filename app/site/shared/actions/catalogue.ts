/*
 * Decides which actions a resource is offered and carries out the chosen one. A destination works
 * on a Thing, which thingOf makes of the resource, and the catalogue wraps it so that a menu deals
 * with resources alone. actionsFor asks every destination's takes, which looks at the thing and at
 * the tools present on window at that moment. The take of the chosen one may first have the thing
 * completed, then opens an address, copies, or passes it to a neighbouring tool. Things fall into
 * three kinds on the way, concordance words, verses and the rest, and the tools have separate
 * entrances for them.
 */
import { markupOfProse } from '../../builder/core/rich-text/from-prose';
import { addToStudy } from '../../journey/core/add-to-study';
import { itemOfThing } from '../../journey/core/item-of-thing';
import { MAX_MESSAGE_TITLE, type Message } from '../../journey/core/messages';
import { waitAtMost } from '../../lib/basics/timing';
import { firstText } from '../../lib/basics/values';
import { inWholePassages, withEllipsis } from '../../lib/basics/wording';
import { byChapter, readPassages, writePassages } from '../../lib/bible/references';
import { withFirmNumbers } from '../../lib/bible/verse-text';
import { copyLink, copyLinked, copyPassage } from '../../lib/export/clipboard';
import { completed } from '../../lib/links/completed';
import { openAddress } from '../../lib/links/open';
import {
  atlasLink,
  isEverybodys,
  linkOf,
  opensForFriends,
  type Resource,
  timelineLink,
} from '../../lib/links/resource';
import { openInSplit } from '../../lib/links/split';
import { type Thing, thingOf } from '../../lib/links/thing';
import { loadScript } from '../../lib/page/load-script';
import { phrase } from '../../lib/page/translate';
import { isStillWanted, watchUser } from '../../lib/ui/late';
import { toast, toastAction } from '../../lib/ui/overlays/notice';
import { toastKept } from '../../lib/ui/overlays/storage-full';
import { letterAbout, quotation, wordsOfThing } from './letter';

export interface ResourceAction {
  id: string;
  label: string;
  icon: string;
  /** Whether this page can do it with this resource. */
  when(resource: Resource): boolean;
  /**
   * The actions of this catalogue ignore the options.
   */
  run(resource: Resource, options?: unknown): unknown;
}

/** What an action takes of a thing. One that could take nothing along isn't offered for it. */
interface Destination extends Pick<ResourceAction, 'id' | 'label' | 'icon'> {
  /**
   * Any truthy value means yes, so a takes may return a name, a link or the tool itself.
   */
  takes(thing: Thing): unknown;
  take(thing: Thing): unknown;
}

/**
 * A verse whose reference gave no passages is treated like any other text.
 */
const isVerse = ({ type, passages }: Thing) => type === 'verse' && passages !== '';
/** An entry of the concordance. One of another dictionary has its own text, and opens there. */
const isLexiconEntry = ({ word, resource }: Thing) => word !== undefined && !resource.link;
const isPlace = ({ type, resource }: Thing) => type === 'place' || resource.meta?.isPlace === true;

/** A page that shows the thing, by its address. What is on show already isn't offered. */
const pageOf = (
  shown: Pick<Destination, 'id' | 'label' | 'icon'>,
  addressOf: (thing: Thing) => string,
): Destination => ({
  ...shown,
  takes(thing) {
    const address = addressOf(thing);
    // Addresses may be relative to the site, so both are compared in full, hash included. An empty
    // address counts as no.
    return address && new URL(address, location.href).href !== location.href;
  },
  take: (thing) => openAddress(addressOf(thing)),
});

/** Every destination, in the order of the menu. */
const destinations: Destination[] = [
  pageOf(
    { id: 'open-reader', label: 'Open in Reader', icon: '↗' },
    ({ passages }) => passages && linkOf({ type: 'verse', ref: passages }),
  ),
  pageOf({ id: 'open-strongs', label: 'Open in Strong’s', icon: '§' }, ({ word, resource }) =>
    word?.strong ? linkOf(resource) : '',
  ),
  pageOf({ id: 'search-explorer', label: 'Search in Explorer', icon: '⌕' }, (thing) => {
    const { type, name, word, resource } = thing;
    // A topic goes to its own link and isn't searched for by name.
    if (type === 'topic') return linkOf(resource);
    // Nothing is written about a word's number, but much about what the word means.
    const query = encodeURIComponent(word?.gloss.split(' · ')[0] || firstText(resource.label, name));
    return name && `/explorer/?mode=${isVerse(thing) ? 'search' : 'standard'}&q=${query}`;
  }),
  pageOf({ id: 'show-atlas', label: 'Show on Atlas', icon: '◈' }, (thing) => {
    const { type, name, resource, passages } = thing;
    const { id, title, text, meta } = resource;
    // Only a resource of type place is named by its id. Another one marked as a place in its meta
    // has an id of its own kind, so its title or text names the place.
    const place = type === 'place' ? firstText(id, name) : firstText(title, text);
    // Comes before the passages, so that an event with references is shown as an event and not as
    // its verses.
    if (type === 'event') return `/atlas/#event=${encodeURIComponent(id ?? '')}`;
    if (isPlace(thing)) return linkOf({ type: 'place', id: place, meta });
    return passages && atlasLink(passages);
  }),
  pageOf({ id: 'show-timeline', label: 'Show on Timeline', icon: '◉' }, ({ type, resource, passages }) =>
    type === 'event' ? linkOf(resource) : passages && timelineLink(passages),
  ),
  {
    id: 'open-split',
    label: 'Open in Split',
    icon: '▢',
    takes: ({ link }) => link,
    take: ({ link }) => openInSplit(link),
  },
  {
    id: 'send-notebook',
    label: 'Send to Notebook',
    icon: '▢',
    takes: ({ name }) => name && window.BibleNotebook,
    async take(thing) {
      const { name, passages, text, word, source, link } = await withWord(thing);
      // The word comes from the completed thing, but whether it is a concordance entry is judged
      // by the thing as it was given.
      if (word && isLexiconEntry(thing)) window.BibleNotebook?.pushWord(word);
      else if (isVerse(thing)) window.BibleNotebook?.pushRef(passages, source);
      else window.BibleNotebook?.pushThing({ name, passages, text, source, link });
    },
  },
  {
    id: 'send-builder-tray',
    label: 'Send to Builder Tray',
    icon: '+',
    takes: ({ name }) => name && window.BuilderTray,
    take: collect,
  },
  {
    id: 'save-library',
    label: 'Save to My Library',
    icon: '★',
    // The library keeps verses: an event's first one would be somebody's bookmark without their having meant it.
    takes: (thing) => isVerse(thing) && window.ZanLibrary,
    take({ passages }) {
      const library = window.ZanLibrary;
      // A toggle would take away a bookmark that is already there, so it is called only where
      // there is none.
      if (!library?.has(passages, 'bookmark')) library?.toggleBookmark(passages);
      else void toastKept(library, phrase`${passages} is already in My Library`);
    },
  },
  {
    id: 'add-journey-study',
    label: 'Add to Journey study',
    icon: '⚑',
    takes: ({ name }) => name && window.JourneyStudies && window.StudyPicker,
    take: fileInStudy,
  },
  {
    id: 'save-message-bank',
    label: 'Save to Message Bank',
    icon: '✉',
    // Doesn't ask for window.MessageBank, since saveMessage loads it when it is missing.
    takes: ({ name }) => name,
    take: saveMessage,
  },
  {
    id: 'copy-link',
    label: 'Copy link',
    icon: '⚿',
    takes: ({ link }) => link,
    take: ({ link }) => copyLink(link),
  },
  {
    id: 'copy-text',
    label: 'Copy text',
    icon: '⎘',
    takes: ({ name }) => name,
    take: async (thing) => copyWhole(await completed(thing)),
  },
  {
    id: 'share-card',
    label: 'Share verse card',
    icon: '⭐',
    takes: (thing) => isVerse(thing) && window.QvVerseShare,
    async take(thing) {
      const { name, text } = await completed(thing);
      window.QvVerseShare?.share(name, text);
    },
  },
  {
    id: 'share-friend',
    label: 'Share to a friend',
    icon: '☺',
    takes: ({ resource, name }) => name && isEverybodys(resource) && window.QvFriends,
    async take(thing) {
      const { resource, type, name, passages, text, word, link } = await completed(thing);
      // The word's fields win over those of the same name in the resource's meta.
      const meta = { ...resource.meta, ...word };
      // The resource is spread first, so that the completed values replace its own.
      window.QvFriends?.openShareModal({ ...resource, type, title: name, ref: passages, text, link, meta });
    },
  },
  {
    id: 'email',
    label: 'Email',
    icon: '✉',
    takes: ({ name }) => name,
    async take(thing) {
      const whole = await completed(thing);
      const { address, isWhole } = letterAbout(whole);
      if (window.qvDesktop) window.qvDesktop.openExternal(address);
      else openAddress(address);
      // The notice comes only for a shortened mail. Its button copies the thing that was completed
      // for the mail, uncut.
      if (isWhole) return;
      const name = withEllipsis(whole.name, MOST_OF_NAME);
      toastAction(phrase`The mail has room only for the beginning of ${name}.`, 'Copy text', () =>
        copyWhole(whole),
      );
    },
  },
  {
    id: 'open-builder',
    label: 'Open in Builder',
    icon: '✎',
    // Documents and topics are opened by address and need no tray; everything else reaches the
    // builder through it.
    takes: ({ type, name }) => name && (type === 'doc' || type === 'topic' || window.BuilderTray),
    async take(thing) {
      const { type, name, link } = thing;
      if (type === 'doc') openAddress(link);
      else if (type === 'topic') openAddress(`/builder/#topic=${encodeURIComponent(name)}`);
      // The builder opens with its tray, where the thing waits for its place in the document.
      else {
        const item = await collect(thing);
        // Null means that the tray didn't keep the thing, and then the builder isn't opened.
        if (item !== null) window.BuilderTray?.openBuilder(item);
      }
    },
  },
];

/** How long a study may take that lies among the older ones. */
const OLDER_STUDY_MS = 3000;

/** In a notice. */
const MOST_OF_NAME = 60;

/** The same as actions of a menu, which know only the resource. */
export const catalogue: ResourceAction[] = destinations.map(({ takes, take, ...shown }) => ({
  ...shown,
  // The thing is made afresh from the resource for when and again for run, so nothing is carried
  // over from the one to the other.
  when: (resource) => Boolean(takes(thingOf(resource))),
  run: (resource) => take(thingOf(resource)),
}));

/** For those who look a passage up by themselves. */
const withWord = (thing: Thing) => (thing.word ? completed(thing) : thing);

/** Puts a thing into the Builder Tray, which tells the user. Null where it isn't kept. */
async function collect(thing: Thing) {
  // Only a word is completed here. A verse goes to the tray by its reference, without its text.
  const whole = await withWord(thing);
  const { resource, name, passages, word, source, link } = whole;
  const tray = window.BuilderTray;
  if (word && isLexiconEntry(thing)) return tray?.pushWord(word, source);
  if (isVerse(thing)) return tray?.pushVerse(passages, { source, canonical: resource.meta?.canonical });
  return tray?.pushText(name, wordsOfThing(whole), { source, link });
}

async function fileInStudy(thing: Thing): Promise<void> {
  // Must come before the first await, so that what the user does during the whole wait is noticed.
  const hasGoneOn = watchUser();
  const item = itemOfThing(await withWord(thing));
  const studies = window.JourneyStudies;
  // The search for the active study gets 3000 ms at most. After that the user is asked to choose,
  // as if there were no active study.
  const study = await waitAtMost(OLDER_STUDY_MS, studies?.seekActive());
  if (study) {
    addToStudy(study, item, (title) => phrase`Added to ${title}`);
  } else if (!hasGoneOn() || (await isStillWanted())) {
    const event = { ...item, title: item.label, meta: item.extra };
    // The chosen study becomes the active one, and the next thing is added to it without a
    // question.
    window.StudyPicker?.open(event, { onAdd: (id) => studies?.setActive(id) });
  }
}

async function saveMessage(thing: Thing): Promise<void> {
  // Both run side by side, so the user waits for the slower one and not for their sum. The script
  // is loaded only if the bank isn't there yet.
  const [whole] = await Promise.all([
    completed(thing),
    window.MessageBank ?? loadScript('/shared/message-bank.js'),
  ]);
  const { name, passages, text, link } = whole;
  // Read after the wait, because the script may only just have put it there.
  const bank = window.MessageBank;
  // Only a verse's title is shortened, and the duplicate check below compares this shortened form.
  const title = isVerse(thing) ? inWholePassages(name, MAX_MESSAGE_TITLE) : name;
  const body = isVerse(thing) ? withFirmNumbers(text) : wordsOfThing(whole);
  // Each tool numbers a passage's verses in its own way.
  const isAbout = ({ verseRefs }: Message) => verseRefs.some(({ ref }) => ref === passages);
  // A verse is recognised by its reference, as its text may be numbered differently. Anything else
  // must have the same body, compared without the space around it.
  const isSame = (other: Message) => (isVerse(thing) ? isAbout(other) : other.body === body.trim());
  // Title and content must both agree. The list leaves out archived messages, so an archived verse
  // can be saved again.
  if (bank?.list().some((other) => other.title === title && isSame(other))) {
    void toastKept(bank, phrase`${name} is already in the Message Bank`);
    return;
  }
  // A verse keeps its text with its reference. Another thing's passages are entered in groups made
  // by byChapter, without text.
  const verseRefs = isVerse(thing)
    ? [{ ref: passages, text }]
    : byChapter(readPassages(passages)).map((together) => ({ ref: writePassages(together) }));
  // The references of a verse lead back to it.
  const origin = isVerse(thing) ? '' : link;
  const message = bank?.compose({ title, body, verseRefs, link: origin, category: 'note' });
  // Without a bank, or if it composed nothing, the user is told that saving failed.
  if (message) void toastKept(bank, 'Saved to Message Bank');
  else toast('Could not save');
}

function copyWhole(thing: Thing): Promise<boolean> {
  const { resource, name, passages, text, link } = thing;
  const words = quotation(thing);
  if (isVerse(thing)) return copyPassage({ ref: passages, text }, words, 'Text copied');
  // The resource's own markup is preferred. Otherwise it is made from the words, with a link only
  // if friends can open it.
  const markup = resource.markup ?? markupOfProse(words, name, opensForFriends(link) ? link : '');
  return copyLinked(words, markup, 'Text copied');
}

/** The actions that this page offers for a resource. */
export function actionsFor(resource: Resource | null | undefined): ResourceAction[] {
  // A missing resource becomes an empty one, so the conditions needn't check for null.
  return catalogue.filter((action) => isOffered(action, resource ?? {}));
}

/**
 * A condition that throws, for example because a neighbouring tool is broken, costs the menu this
 * one action; the error is logged and the others are still offered.
 */
function isOffered(action: ResourceAction, resource: Resource): boolean {
  try {
    return action.when(resource);
  } catch (error) {
    console.error(`The action ${action.id} could not be offered:`, error);
    return false;
  }
}
