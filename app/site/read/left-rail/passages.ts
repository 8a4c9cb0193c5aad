/*
 * Keeps the pinned chapters in a synced store and draws them above a fixed list of well-known
 * ones. The pin button adds or removes the reader's current chapter, and list and button are then
 * drawn anew from the store.
 */
import { chapterName } from '../../lib/bible/books';
import { bookName } from '../../lib/bible/shown-name';
import { html, render } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { createStore } from '../../lib/store/synced-store';
import { toast } from '../../lib/ui/overlays/notice';
import { type Chapter, passageId, pinsStore, withPinned } from '../core/kept-places';
import { element } from '../elements';
import { reader } from '../page-names';

const store = createStore({ ...pinsStore, onNews: redraw });

/** Well-known chapters by the key of their name. */
const QUICK: [key: string, bid: string, c: number][] = [
  ['inTheBeginning', 'GEN', 1],
  ['tenCommandments', 'EXO', 20],
  ['theShema', 'DEU', 6],
  ['lordMyShepherd', 'PSA', 23],
  ['sufferingServant', 'ISA', 53],
  ['signOfProphet', 'JON', 1],
  ['sermonOnMount', 'MAT', 5],
  ['greatCommission', 'MAT', 28],
  ['theNewBirth', 'JHN', 3],
  ['iAmTheWay', 'JHN', 14],
  ['dayOfPentecost', 'ACT', 2],
  ['gentilesReceiveSpirit', 'ACT', 10],
  ['lifeInSpirit', 'ROM', 8],
  ['unityOneGod', 'EPH', 4],
  ['fulnessGodhead', 'COL', 2],
  ['newHeavenEarth', 'REV', 21],
];

export function initPassages(): void {
  element('btnPinChap').addEventListener('click', togglePin);
  redraw();
}

function redraw(): void {
  renderQuick();
  updatePinBtn();
}

const place = ({ bid, c }: Chapter) => chapterName(bid, c, bookName(bid));
const isPinned = () => store.read().some((pin) => passageId(pin) === passageId(reader.state));

function togglePin(): void {
  const { bid, c } = reader.state;
  // This has to be read before the store changes, as the toast names what was done; afterwards
  // isPinned() would give the opposite.
  const wasPinned = isPinned();
  const isKept = wasPinned
    ? store.remove(passageId(reader.state))
    : store.write(withPinned(store.read(), reader.state));
  if (isKept) toast(`${phrase(wasPinned ? 'Unpinned' : 'Pinned')} ${place({ bid, c })}`);
  redraw();
}

/**
 * The answer depends on the reader's chapter, so this has to run after a change of chapter, too.
 */
export function updatePinBtn(): void {
  const button = element('btnPinChap');
  button.classList.toggle('pinned', isPinned());
  button.ariaPressed = String(isPinned());
}

/** Draws the pinned chapters, the newest first, then the well-known ones. */
export function renderQuick(): void {
  // Nothing is sorted here: the order is the store's own. A pinned John 3 is listed twice, once as
  // pinned and once among the well-known chapters.
  const pinned = store.read().map((chapter) => entry(chapter, place(chapter), phrase('Pinned')));
  // The key is its own fallback, so a missing translation would show as "reader.quick.theShema".
  const quick = QUICK.map(([key, bid, c]) =>
    entry({ bid, c }, t(`reader.quick.${key}`, `reader.quick.${key}`), place({ bid, c })),
  );
  render([pinned, quick], element('quick'));
}

function entry({ bid, c }: Chapter, label: string, caption: string) {
  return html`<button type="button" class="rail-entry hub-row compact" @click=${() => reader.goToBook(bid, c)}>
    <span class="hub-row-main">${label}</span> <small>${caption}</small>
  </button>`;
}
