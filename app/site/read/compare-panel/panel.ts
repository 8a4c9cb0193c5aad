import { toggled } from '../../lib/basics/values';
import { addStyle, html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { choiceButtons } from '../../lib/ui/choices';
import {
  MAX_COMPARED,
  ON_THE_WEBSITE,
  readCompareVersions,
  saveCompareVersions,
  TRANSLATIONS,
} from '../core/compare';
import { keepInStudyRail } from '../core/study-rail';
import css from './compare-panel.css';
import { loadTexts, serviceRef, textOf } from './texts';

const AVAILABLE = new Map<string, string>(TRANSLATIONS.map(([id, , name]) => [id, name]));
const SHORT_NAMES = TRANSLATIONS.map(([, short]) => short).join(' · ');

const toExpand = html`<p class="hub-hint">Expand to load translations…</p>`;
const loading = html`<p class="hub-hint">Loading…</p>`;
const toChoose = html`<p class="hub-hint">Select translations above.</p>`;

/** Ids of translations, in the order in which the user chose them. */
let chosen = readCompareVersions();
/** The latest box, even when the reader has emptied its rail since: the next one is as open as this one was. */
let box: HTMLElement | undefined;

/** Adds a translation to the chosen ones, or takes it away. */
export function toggleVersion(id: string): void {
  const wanted = toggled(chosen, id);
  if (wanted.length <= MAX_COMPARED) chosen = wanted;
  saveCompareVersions(chosen);
  draw(toExpand);
  showTexts();
}

/** Sees to it that the box stands in the rail while a verse is selected. */
function keepBox(rail: HTMLElement): void {
  if (!window.state?.v) {
    box?.remove();
    box = undefined;
  } else if (!box?.isConnected) {
    const wasOpen = isOpen();
    box = document.createElement('div');
    box.id = 'qvCompareBox';
    draw(toExpand);
    box.firstElementChild?.toggleAttribute('open', wasOpen);
    rail.append(box);
  }
}

function isOpen(): boolean {
  return box?.querySelector('details')?.open ?? false;
}

async function showTexts(): Promise<void> {
  const { state } = window;
  if (!state?.v || !isOpen()) return;
  const asked = { box, chosen };
  const ref = serviceRef(state.bid, state.c, state.v);
  draw(loading);
  const isServed = await loadTexts(ref, chosen);
  if (box !== asked.box || chosen !== asked.chosen) return;
  const answer = isServed ? textsView(ref) : html`<p class="hub-hint">${phrase(ON_THE_WEBSITE)}</p>`;
  draw(chosen.length > 0 ? answer : toChoose);
}

function draw(results: unknown): void {
  if (!box) return;
  const toggle = (id: string) => window.QvComparePanel?.toggleVersion(id);
  render(
    html`<details id="qvCompareDet" class="hub-disclosure" @toggle=${showTexts}>
      <summary>⇄ Compare Translations <small>${SHORT_NAMES}</small></summary>
      <div class="compare-picker hub-chips" role="group" aria-label="Translations">${choiceButtons([...AVAILABLE], (id) => chosen.includes(id), toggle)}</div>
      <div id="qvCompareResults">${results}</div>
    </details>`,
    box,
  );
}

function textsView(ref: string) {
  return chosen.map((id) => {
    return html`<h4>${AVAILABLE.get(id) ?? id.toUpperCase()}</h4>
      <p class="compare-text hub-quote">${textOf(ref, id) || html`<em>Unavailable</em>`}</p>`;
  });
}

export function addComparePanel(): void {
  addStyle('qv-compare-css', css);
  keepInStudyRail(keepBox);
}
