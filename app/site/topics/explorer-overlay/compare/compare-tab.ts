/*
 * Keeps a short list of verses in the device's storage and draws them as columns beside one
 * another. Storage is the one source of truth: adding, removing and drawing each read the list
 * afresh, and nothing but the queue of pending additions is held in memory. An addition waits for
 * the one before it, fetches the verse text, checks the list, writes it back and redraws. The view
 * gets its add and remove actions as parameters, so it knows nothing of storage.
 */
import { holdsRef } from '../../../lib/bible/references';
import { html } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { parseList } from '../../../lib/store/records';
import { followStored, keepJson, readJson } from '../../../lib/store/storage';
import { ignoreSecondClick } from '../../../lib/ui/double-click';
import { emptyState } from '../../../lib/ui/states';
import { quotationView } from '../../../lib/ui/verses-view';
import { say, sendToBible, sendToBuilder } from '../sending';
import type { ShowTab } from '../types';
import { NO_SUCH_VERSE, textToKeep } from '../verses';
import { referenceForm, tabOf, verseAction } from '../views';

/**
 * One stored column; the text is kept with the reference, so drawing the list needs no verse
 * files.
 */
interface CompareEntry {
  /** As it was entered. */
  ref: string;
  /**
   * Empty when there is no text to show, in which case the column says that the verse is
   * unavailable.
   */
  txt: string;
}

export interface Compare {
  show: ShowTab;
  /** Whether the verse was added. */
  add(ref: string): Promise<boolean>;
  /** Adds a verse from where the list isn't seen, and so tells the user. */
  addAndTell(ref: string): Promise<void>;
}

/** The verses to compare belong to the device, not to the account: they are a desk, not a shelf. */
const KEY = 'zan_eov_compare_v1';
const MAX_VERSES = 4;

function readList(): CompareEntry[] {
  // Entries without a textual reference yield undefined and drop out, while a missing or odd text
  // becomes an empty one and the entry stays.
  const entries = parseList(readJson(KEY), ({ ref, txt }) =>
    typeof ref === 'string' ? { ref, txt: typeof txt === 'string' ? txt : '' } : undefined,
  );
  // Cuts off a stored list that is too long, which the test for a full list in addNext relies on.
  return entries.slice(0, MAX_VERSES);
}

const holds = (ref: string) => holdsRef(readList(), ref);

/** Up to four verses side by side. */
export function createCompare(): Compare {
  // The list is read inside the callback, so each drawing shows what is stored at that moment.
  const { show, draw } = tabOf(() => compareView(readList(), add, remove));
  /** The last adding. The next waits for it, so that verses stand in the order in which they were asked for. */
  let lastAdded = Promise.resolve(true);

  function add(ref: string): Promise<boolean> {
    // A failure becomes false here; a rejected promise left in the chain would make every later
    // addition be skipped.
    lastAdded = lastAdded.then(() => addNext(ref)).catch(() => false);
    return lastAdded;
  }

  async function addNext(ref: string): Promise<boolean> {
    // The text is fetched before the list is read. From there to the writing nothing is awaited,
    // so no other addition in this window can slip in between and be overwritten.
    const txt = await textToKeep(ref);
    // Undefined means that there is nothing to keep; an empty text passes, and is stored.
    if (txt === undefined || holds(ref)) return false;
    const list = readList();
    // Equality is enough, since readList returns no more than MAX_VERSES entries.
    if (list.length === MAX_VERSES) {
      say('Compare holds 4 verses. Remove one to add another.');
      return false;
    }
    const isKept = keepJson(KEY, [...list, { ref, txt }]);
    draw();
    return isKept;
  }

  // Compares the stored wording exactly, which is what the column's button hands over.
  function remove(ref: string): void {
    keepJson(
      KEY,
      readList().filter((entry) => entry.ref !== ref),
    );
    draw();
  }

  followStored(KEY, draw);
  return {
    show,
    add,
    async addAndTell(ref) {
      // Asked first because add answers false for a verse already listed, and the user would then
      // be told nothing. A full list is told by addNext.
      if (holds(ref)) say(phrase`${ref} is already in ${phrase('Compare')}`);
      else if (await add(ref)) say(phrase`Added ${ref} to Compare`);
    },
  };
}

/**
 * The grid ignores a second click because removing a column moves its neighbour under the pointer,
 * where a double click would remove that one too.
 */
function compareView(list: CompareEntry[], add: (ref: string) => unknown, remove: (ref: string) => void) {
  const column = ({ ref, txt }: CompareEntry) => html`<section class="hub-card zan-eov-column">
    <header class="hub-head">
      <h3 class="hub-title">${ref}</h3>
      <button type="button" class="hub-icon-btn hub-btn-small" title="Remove" aria-label="Remove ${ref}"
        @click=${() => remove(ref)}>✕</button>
    </header>
    <p class="hub-quote">${txt ? quotationView(ref, txt) : phrase(NO_SUCH_VERSE)}</p>
    <footer class="hub-actions">
      ${verseAction('⌂ Open', () => sendToBible(ref))} ${verseAction('▼ To Builder', () => sendToBuilder(ref))}
    </footer>
  </section>`;
  return html`${referenceForm({
    fieldId: 'eovCmpIn',
    placeholder: 'Add a verse, e.g. John 3:16 or 1 Cor 13:4-7',
    buttonId: 'eovCmpAdd',
    label: 'Add',
    empties: true,
    onSubmit: add,
  })}
    <p class="hub-hint">Compare up to 4 verses side by side. Tap ⇄ Compare on any verse in a topic to add it.</p>
    ${
      list.length > 0
        ? html`<div class="hub-cards zan-eov-grid" @click=${ignoreSecondClick}>${list.map(column)}</div>`
        : emptyState('No verses to compare yet. Add one above or hit ⇄ Compare on a verse.')
    }`;
}
