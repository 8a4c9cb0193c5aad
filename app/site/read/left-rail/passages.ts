import { html, render } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { followStored, keepJson } from '../../lib/store/storage';
import { toast } from '../../lib/ui/overlays/notice';
import { bookName } from '../chapter/loaded-books';
import { type Chapter, readPlaces } from '../core/stored-places';
import { element } from '../elements';
import { reader } from '../page-names';

const STORAGE_KEY = 'qv_pinned_passages_v1';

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
  followStored(STORAGE_KEY, redraw);
  redraw();
}

function redraw(): void {
  renderQuick();
  updatePinBtn();
}

/** Chapters that the user pinned, the newest first. */
function loadPinned(): Chapter[] {
  return readPlaces(STORAGE_KEY);
}

function isCurrent({ bid, c }: Chapter): boolean {
  return bid === reader.state.bid && c === reader.state.c;
}

function togglePin(): void {
  const { bid, c } = reader.state;
  const pinned = loadPinned();
  const others = pinned.filter((chapter) => !isCurrent(chapter));
  const wasPinned = others.length < pinned.length;
  const isKept = keepJson(STORAGE_KEY, wasPinned ? others : [{ bid, c }, ...pinned]);
  if (isKept) toast(`${wasPinned ? 'Unpinned' : 'Pinned'} ${bookName(bid)} ${c}`);
  redraw();
}

export function updatePinBtn(): void {
  const isPinned = loadPinned().some(isCurrent);
  const button = element('btnPinChap');
  button.classList.toggle('pinned', isPinned);
  button.ariaPressed = String(isPinned);
}

/** Draws the pinned chapters, then the well-known ones. */
export function renderQuick(): void {
  const place = ({ bid, c }: Chapter) => `${bookName(bid)} ${c}`;
  const pinned = loadPinned().map((chapter) => entry(chapter, place(chapter), 'Pinned'));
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
