/*
 * Keeps the marks of a live session up to date in the builder while the user works in a document.
 * What may alter them, be it the session's events, the builder's own redrawing or the user leaving
 * a field, leads to one scheduled draw, which reads the current state anew instead of being handed
 * what changed. Joining starts the listeners, and the function it answers with ends them and
 * clears the marks. The button at the end pins a verse to the session's research.
 */
import { addStyle } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { toast } from '../../lib/ui/overlays/notice';
import type { QvCollab } from '../../shared/collab';
import type { SectionLocks } from '../core/events';
import { addPinButtons, type PinButton, pinPassage } from '../core/pin-buttons';
import { passageIn } from '../core/text-in';
import { createAddedVerses } from './added-verses';
import styles from './builder.css';
import { drawMarks, removeMarks } from './marks';
import { createSharedDocs } from './shared-docs';
import { createSuggestions } from './suggestions';
import { tellWriting } from './writing';

const PINNED_MS = 2000;

/** Shows in the builder who is where in the document, and what they suggest. Answers with what ends that. */
export function joinBuilder(collab: QvCollab): () => void {
  addStyle('qv-collab-builder-style', styles);
  const ownId = collab.participant()?.user_id;
  /** Where others are writing. */
  let locks: SectionLocks = {};
  let frame = 0;
  // The arrow puts off reading `suggestions`, which exists only from the next line on.
  const shared = createSharedDocs(collab, () => void suggestions.load());
  const suggestions = createSuggestions(collab, shared, schedule);
  const addedVerses = createAddedVerses(collab, shared);

  // Three changes before the next frame still make one draw, as each call cancels the frame that
  // waited.
  function schedule(): void {
    cancelAnimationFrame(frame);
    frame = requestAnimationFrame(draw);
  }

  // Runs only in a frame, thus after `observer` below is set. Unless its own nodes are taken out
  // of the observer's records, one draw could call for the next without end.
  function draw(): void {
    addedVerses.announce();
    drawMarks({
      row: (shared.own() ?? shared.original())?.id,
      locks,
      present: collab.presenceList().filter(({ userId }) => userId !== ownId),
      suggestionsFor: suggestions.viewOf,
      pendingFor: suggestions.pendingOf,
    });
    // What was added here is no change of the builder's.
    observer.takeRecords();
  }

  const observer = new MutationObserver(schedule);
  for (const id of ['editorInner', 'outline']) {
    const part = document.getElementById(id);
    if (part) observer.observe(part, { childList: true, subtree: true });
  }

  // What the user has written may be suggested once they leave the field.
  document.addEventListener('focusout', schedule);
  const endings = [
    () => document.removeEventListener('focusout', schedule),
    tellWriting(collab, shared),
    addPinButtons([VERSE_PIN]),
    collab.onSectionLocks((held) => {
      locks = Object.fromEntries(Object.entries(held).filter(([, { userId }]) => userId !== ownId));
      schedule();
    }),
    collab.onPresence(schedule),
    collab.onParticipants(schedule),
    collab.onVerseInsert(({ byName, verseRef }) => {
      if (byName && verseRef) toast(phrase`${byName} added ${verseRef}`);
    }),
    addedVerses.stop,
    shared.stop,
    suggestions.stop,
  ];
  schedule();

  // The observer and the waiting frame end first, since either could bring marks back after they
  // are removed.
  return () => {
    observer.disconnect();
    cancelAnimationFrame(frame);
    for (const end of endings) end();
    removeMarks();
  };
}

const VERSE_PIN: PinButton = {
  into: '.bx-verse-chip-actions',
  className: 'qv-collab-pin-btn',
  look: 'hub-icon-btn hub-btn-small',
  label: '☆',
  title: 'Pin to session research',
  async press({ parentElement: chip }, button) {
    const ref = passageIn(chip, '.bx-verse-chip-ref');
    // The words on show are "(loading…)" until they are known.
    const text = chip?.querySelector<HTMLElement>('.bx-verse-chip-txt')?.title;
    const item = { ref, text, source: 'Builder', meta: { ref } };
    // A falsy answer leaves the button as it was; otherwise it looks pinned for 2000 ms.
    if (!(await pinPassage(item, 'Verse pinned to session'))) return;
    button.classList.add('pinned');
    setTimeout(() => button.classList.remove('pinned'), PINNED_MS);
  },
};
