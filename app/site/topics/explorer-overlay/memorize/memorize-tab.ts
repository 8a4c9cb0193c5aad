/*
 * Keeps a list of verses to learn and shows one of them as a card whose text can be veiled, above
 * the whole list. The store holds the verses with their texts, while `card` holds what is on
 * screen: a position, the verse found there, and whether it is revealed. Actions change one or the
 * other and then draw, and the draw brings the two into line before it builds the view.
 */
import { holdsRef } from '../../../lib/bible/references';
import { html } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { changeTime } from '../../../lib/store/latest';
import { createStore } from '../../../lib/store/synced-store';
import { ignoreSecondClick } from '../../../lib/ui/double-click';
import { noneYet } from '../../../lib/ui/none-yet';
import { quotationView } from '../../../lib/ui/verses-view';
import { type MemorizeEntry, memorizeForm } from '../../core/memorize';
import { say } from '../sending';
import type { ShowTab } from '../types';
import { NO_SUCH_VERSE, textToKeep } from '../verses';
import { referenceForm, tabOf } from '../views';

export interface Memorize {
  show: ShowTab;
  /** Whether the list holds the verse now, and will keep it. */
  add(ref: string): Promise<boolean>;
  /** Adds a verse from where the list isn't seen, and so tells the user. */
  addAndTell(ref: string): Promise<void>;
  /** Turns to a verse's card, however old it is. */
  showVerse(ref: string): Promise<void>;
}

/** The card that is shown. */
interface Card {
  position: number;
  /** The verse that it shows, before which older ones may still arrive. */
  ref?: string;
  isRevealed: boolean;
}

interface Actions {
  add(ref: string): unknown;
  remove(ref: string): void;
  turnTo(position: number, isRevealed?: boolean): void;
}

const KEY = 'zan_eov_mem_v1';

/** Verses to learn, one card at a time. */
export function createMemorize(): Memorize {
  const { show, draw } = tabOf(() => {
    const list = store.read();
    // The card follows its verse, not its number: if an older verse arrives in front of the one at
    // position 2, that one is found at 3 and stays in view. A card with no verse yet, or whose
    // verse is gone, goes by its position, and one past the end falls back to 0.
    const place = list.findIndex(({ ref }) => ref === card.ref);
    if (place >= 0) card.position = place;
    else if (card.position >= list.length) card.position = 0;
    // Noted for the next draw; undefined when the list is empty.
    card.ref = list[card.position]?.ref;
    return memorizeView(list, card, { add, remove, turnTo });
  });
  const store = createStore({ key: KEY, tool: KEY, ...memorizeForm, onNews: draw });
  const holds = (ref: string) => holdsRef(store.read(), ref);
  let card: Card = { position: 0, isRevealed: false };

  function turnTo(position: number, isRevealed = false): void {
    // The new card has no `ref`, so the draw goes by the position. With the old `ref` it would
    // jump straight back to the verse shown before.
    card = { position, isRevealed };
    draw();
    document.querySelector('.zan-eov-flashcard')?.scrollIntoView({ block: 'nearest' });
  }

  async function add(ref: string): Promise<boolean> {
    // No text is fetched for a verse that the list already has.
    const txt = holds(ref) ? undefined : await textToKeep(ref);
    // The verse may have been added during the wait, so the list is asked again to avoid a
    // duplicate. An empty text is not undefined: that verse is added, and its card shows a message
    // in place of the words.
    if (txt === undefined || holds(ref)) return holds(ref);
    const list = store.read();
    const isKept = store.write([...list, { ref, txt, streak: 0, added: changeTime(list.at(-1)?.added) }]);
    draw();
    return isKept;
  }

  function remove(ref: string): void {
    store.remove(ref);
    // Goes back to the first card, veiled or revealed as the removed one's card was.
    card = { position: 0, isRevealed: card.isRevealed };
    draw();
  }

  return {
    show,
    add,
    async addAndTell(ref) {
      if (holds(ref)) say(phrase`${ref} is already in ${phrase('Memorize')}`);
      else if (await add(ref)) say(phrase`Added ${ref} to Memorize`);
    },
    async showVerse(ref) {
      // A plain false would count as a find, so it is turned into undefined.
      const isThere = await store.find((list) => list.some((entry) => entry.ref === ref) || undefined);
      // The position comes from a fresh read, since the list may have changed during the wait.
      if (isThere) turnTo(store.read().findIndex((entry) => entry.ref === ref));
      else say('This verse isn’t among those to memorize');
    },
  };
}

function memorizeView(list: MemorizeEntry[], card: Card, actions: Actions) {
  const shown = list[card.position];
  const form = referenceForm({
    fieldId: 'eovMemIn',
    placeholder: 'Add a verse to memorize, e.g. Rom 8:28',
    buttonId: 'eovMemAdd',
    label: 'Add',
    empties: true,
    onSubmit: actions.add,
  });
  return html`${form}${
    shown
      ? [cardView(shown, list.length, card, actions), listView(list, actions)]
      : noneYet('No verses yet. Add above, or tap ◎ Memorize on a verse in any topic.')
  }`;
}

function cardView(
  { ref, txt }: MemorizeEntry,
  count: number,
  { position, isRevealed }: Card,
  { turnTo }: Actions,
) {
  // Prev and Next go round in a circle: of 5 cards, Prev from 0 gives (0 + 4) % 5 = 4, and Next
  // from 4 gives 0. `count` is at least 1, because a card is drawn only for a verse in the list.
  return html`<section class="hub-card zan-eov-flashcard">
    <h3 class="hub-title">${ref} <small>${position + 1} / ${count}</small></h3>
    <p class="hub-scripture ${isRevealed ? '' : 'zan-eov-veiled'}" aria-hidden=${!isRevealed}>${txt ? quotationView(ref, txt) : phrase(NO_SUCH_VERSE)}</p>
    <div class="hub-actions">
      <button type="button" @click=${() => turnTo((position + count - 1) % count)}>← Prev</button>
      <button type="button" class="hub-btn-primary" @click=${() => turnTo(position, !isRevealed)}>${isRevealed ? 'Hide' : 'Reveal'}</button>
      <button type="button" @click=${() => turnTo((position + 1) % count)}>Next →</button>
      <button type="button" @click=${() => turnTo(Math.floor(Math.random() * count))}>⇄ Shuffle</button>
    </div>
  </section>`;
}

function listView(list: MemorizeEntry[], { turnTo, remove }: Actions) {
  const row = ({ ref }: MemorizeEntry, position: number) => html`<li class="hub-row">
    <span class="hub-row-main">${ref}</span>
    <button type="button" class="hub-btn-small" @click=${() => turnTo(position)}>Study</button>
    <button type="button" class="hub-icon-btn hub-btn-small" title="Remove" aria-label="Remove ${ref}"
      @click=${() => remove(ref)}>✕</button>
  </li>`;
  return html`<ul class="hub-list" @click=${ignoreSecondClick}>${list.map(row)}</ul>`;
}
