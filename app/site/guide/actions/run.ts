import { parseStrongsId } from '../../lib/bible/lexicon';
import { phrase } from '../../lib/page/translate';
import type { QvSplit } from '../../split/split';
import type { ActionParams } from './token';

/** Does the thing, and says what it did; null where it could do nothing. */
type Action = (params: ActionParams) => string | null;

/**
 * All that a reply can set going. The parameters come from outside: they name a verse, a word or a topic, and each
 * stays within its own part of an address.
 */
const ACTIONS = new Map<string, Action>([
  ['open_notebook', openNotebook],
  ['push_verse', pushVerse],
  ['navigate_reader', openReader],
  ['open_strongs', openStrongs],
  ['topic_search', searchTopic],
  ['open_morph_search', openMorphSearch],
]);

export const isAction = (type: string | null) => ACTIONS.has(type ?? '');

/** Runs the action that a reply asks for, and gives the words that confirm it. */
export function executeAction(type: string | null, params: ActionParams): string | null {
  try {
    return ACTIONS.get(type ?? '')?.(params) ?? null;
  } catch (error) {
    console.error('[Guide] action failed:', type, error);
    return null;
  }
}

function openNotebook(): string | null {
  if (!window.BibleNotebook) return null;
  window.BibleNotebook.open();
  return 'Notebook opened';
}

function pushVerse({ ref }: ActionParams): string | null {
  const tray = window.BuilderTray;
  const before = tray?.count();
  // The tray gives nothing where it can't keep the verse, and says why.
  if (!ref || !tray?.pushVerse(ref, 'Tovalin')) return null;
  return tray.count() === before
    ? phrase`${phrase(ref)} is already in the Builder Tray`
    : phrase`Added “${ref}” to Builder`;
}

function openReader({ ref }: ActionParams): string | null {
  if (!ref) return null;
  const query = encodeURIComponent(ref.replace(/\s+/g, ' ')).replaceAll('%20', '+').replaceAll('%3A', ':');
  return (
    openInPane(`/read/?ref=${query}`, phrase`Opening ${ref}`) ??
    goTo(`/read/#ref=${query}`, phrase`Opening ${ref} in Reader…`)
  );
}

function openStrongs({ id = '' }: ActionParams): string | null {
  const word = parseStrongsId(id);
  if (!word) return null;
  const [address, label] = [`/strongs/${word.id}/`, phrase`Opening Strong’s ${id}`];
  return openInPane(address, label) ?? goTo(address, `${label}…`);
}

function searchTopic({ topic }: ActionParams): string | null {
  if (!topic) return null;
  const [address, label] = [`/explorer/?q=${encodeURIComponent(topic)}`, phrase`Searching “${topic}”`];
  const inPane = openInPane(address, label);
  if (inPane || !window.ZanTopicExplorer) return inPane ?? goTo(address, phrase`${label} in Explorer…`);
  void window.ZanTopicExplorer.open(topic);
  return phrase`${label} in Topic Explorer`;
}

function openMorphSearch(params: ActionParams): string | null {
  if (window.QvSplit) {
    const isSent =
      paneHasMorphSearch(window.QvSplit) && window.QvSplit.sendAction('open_morph_search', params);
    return isSent ? 'Morph Search opened in focused pane' : null;
  }
  if (!window.QvMorphSearch) return null;
  window.QvMorphSearch.open();
  return 'Morph Search opened';
}

/** On the split page, things open in the pane that was last used. */
function openInPane(address: string, label: string): string | null {
  if (!window.QvSplit) return null;
  window.QvSplit.openInActivePane(address);
  return phrase`${label} in focused pane…`;
}

function goTo(address: string, label: string): string {
  location.assign(address);
  return label;
}

/** Only the reader has that search, and a pane doesn't say what became of a message. */
function paneHasMorphSearch(split: QvSplit): boolean {
  const frame = document.getElementById(`frame-${split.getActiveSide()}`);
  return frame instanceof HTMLIFrameElement && !!frame.contentWindow?.QvMorphSearch;
}
