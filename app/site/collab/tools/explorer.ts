/*
 * Lets verses and topics of the explorer be pinned to the session, and tells the others what is
 * searched for. Searches are noticed at the query box and the run button, and go out with their
 * mode. To follow somebody's search, the page sets the mode, fills the box and clicks the same
 * button, while a flag keeps that click from being broadcast again.
 */
import { asText } from '../../lib/basics/values';
import { dotted } from '../../lib/basics/wording';
import { inFull } from '../../lib/bible/references';
import { phrase } from '../../lib/page/translate';
import type { QvCollab } from '../../shared/collab';
import { addPinButtons, pinAndTell, pinPassage, tellOfOthers } from '../core/pin-buttons';
import { passageIn, textIn } from '../core/text-in';

const SOURCE = 'Explorer';
const DEFAULT_MODE = 'mode:standard';
/** Enter and a click so close to each other are one search. */
const SAME_SEARCH_MS = 250;

export function pinVerse(ref: string, text = ''): Promise<boolean> {
  return pinPassage({ ref, text, source: SOURCE }, 'Verse pinned to session');
}

/** Pins a topic, or a part of the one that is open. Many topics have parts of one name: "Key verses". */
export function pinTopic(name: string, count = 0, passages = ''): Promise<boolean> {
  const topic = new URLSearchParams(location.search).get('topic') ?? name;
  // With the topic 'Faith' open, its part 'Key verses' is pinned under both names, while 'Faith'
  // itself isn't named twice. Without a topic in the address, the name counts as the topic.
  const ref = topic === name ? name : dotted(topic, name);
  const text = [`${ref} (${count} references)`, inFull(passages)].filter(Boolean).join('\n');
  return pinAndTell({ kind: 'topic', ref, text, source: SOURCE, meta: { topic } }, 'Topic pinned to session');
}

export function broadcastSearch(query: string, mode = DEFAULT_MODE): void {
  window.QvCollab?.broadcast('explorer_search', { query, mode });
}

/** Brings the session into the explorer. Answers with what ends that. */
export function joinExplorer(collab: QvCollab): () => void {
  const queryBox = document.querySelector<HTMLInputElement>('#qbox');
  const runButton = document.querySelector<HTMLElement>('#qRunBtn');
  let isFollowing = false;
  let last = { search: '', time: 0 };

  function announce(): void {
    const query = queryBox?.value.trim();
    const mode = window.ExplorerModes?.getMode();
    const search = `${mode} ${query}`;
    // Enter at 0 ms and a click at 100 ms with the same mode and query are one search; a click at
    // 250 ms counts as a new one. The mode is part of the comparison, so the same words in another
    // mode are announced at once.
    const isSame = search === last.search && Date.now() - last.time < SAME_SEARCH_MS;
    if (query && !isFollowing && !isSame) broadcastSearch(query, mode);
    // Remembered even if nothing was sent, so a repeat right after a followed search stays quiet
    // too.
    last = { search, time: Date.now() };
  }
  const announceEnter = ({ key, isComposing, repeat }: KeyboardEvent) => {
    // An Enter that only ends the composing of a character, or comes from a key held down, starts
    // no announcement.
    if (key === 'Enter' && !isComposing && !repeat) announce();
  };
  // Capturing lets these run before the elements' bubbling listeners, so the box is read before
  // those can change it. The removal below must name capture too, or the listeners would stay.
  queryBox?.addEventListener('keydown', announceEnter, { capture: true });
  runButton?.addEventListener('click', announce, { capture: true });

  const removeButtons = addPinButtons([
    {
      // In a topic, and in a search of the Bible; the row that leads to a typed reference has no text.
      into: ':is(.exp-verse-row, .exp-hit:has(> .hub-quote)) > .hub-actions',
      className: 'exp-collab-pin-btn',
      title: 'Pin to session',
      press: ({ parentElement: row }) =>
        pinVerse(passageIn(row, '.exp-verse-ref'), textIn(row, '.hub-quote')),
    },
    {
      into: '.exp-sub-head',
      className: 'exp-collab-pin-topic',
      title: 'Pin topic to session',
      press(head) {
        const verses = [...(head.parentElement?.querySelectorAll('.exp-verse-ref') ?? [])];
        const passages = verses.map(({ textContent }) => textContent).join('; ');
        // parseInt reads the leading number, so '12 verses' gives 12; a count without one gives
        // NaN, which becomes 0.
        return pinTopic(textIn(head, 'span'), Number.parseInt(textIn(head, '.count'), 10) || 0, passages);
      },
    },
  ]);
  const stopTelling = tellOfOthers(collab, {
    explorer_search({ query, mode }, sender) {
      const text = asText(query);
      return {
        message: phrase`${sender} searched: “${text}”`,
        follow() {
          // The mode comes first: if it can't be set, the user's own query stays in the box and no
          // search is run.
          if (!queryBox || !window.ExplorerModes?.setMode(asText(mode) || DEFAULT_MODE)) return;
          queryBox.value = text;
          isFollowing = true;
          // click runs the listeners before it returns, so announce sees the flag while it is up.
          runButton?.click();
          isFollowing = false;
        },
      };
    },
  });
  return () => {
    queryBox?.removeEventListener('keydown', announceEnter, { capture: true });
    runButton?.removeEventListener('click', announce, { capture: true });
    removeButtons();
    stopTelling();
  };
}
