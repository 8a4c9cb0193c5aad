import { counted } from '../../lib/basics/wording';
import { elementById, html, nothing, render, scrollBehavior } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { quotationView } from '../../lib/ui/verses-view';

interface ComparedVerse {
  /** The verse's reference as it is shown. Rows with the same one are one entry. */
  disp: string;
  txt: string;
  /** The sub-topic under which it was chosen. */
  sub: string;
}

const MAX_COMPARED = 4;

/** The verses to compare. They stay from topic to topic, until the view is closed. */
let compared: ComparedVerse[] = [];

/**
 * The button that adds a verse to the comparison. A topic has thousands of them, which are drawn once, and marked by
 * `markCompareButtons`.
 */
export function compareButton(disp: string, verse: () => ComparedVerse) {
  return html`<button type="button" class="hub-btn-text exp-cmp-btn" title="Add to comparison (max 4)"
    data-disp=${disp} @click=${() => toggle(verse())}>Compare</button>`;
}

export function markCompareButtons(within: Element): void {
  for (const button of within.querySelectorAll<HTMLElement>('.exp-cmp-btn')) {
    const isChosen = compared.some(({ disp }) => disp === button.dataset.disp);
    if (isChosen !== (button.ariaPressed === 'true')) button.textContent = isChosen ? '✓' : phrase('Compare');
    button.ariaPressed = String(isChosen);
    button.ariaDisabled = !isChosen && compared.length === MAX_COMPARED ? 'true' : null;
  }
}

function toggle(verse: ComparedVerse): void {
  const others = compared.filter(({ disp }) => disp !== verse.disp);
  if (others.length < compared.length) setCompared(others);
  else if (compared.length < MAX_COMPARED) setCompared([...compared, verse]);
}

export function clearComparison(): void {
  if (compared.length > 0) setCompared([]);
}

function setCompared(verses: ComparedVerse[]): void {
  compared = verses;
  markCompareButtons(elementById('subList'));
  renderCmpBar();
  if (verses.length === 0) closePanel();
  else if (document.getElementById('expCmpPanel')) renderCmpPanel();
}

function renderCmpBar(): void {
  const bar = document.getElementById('expCmpBar') ?? createBar();
  bar.hidden = compared.length === 0;
  render(
    html`<b role="status">${counted(compared.length, 'verse')} selected</b>
      <button type="button" class="hub-btn-primary" @click=${openPanel}>Compare side-by-side</button>
      <button type="button" class="hub-btn-quiet" @click=${clearComparison}>Clear</button>`,
    bar,
  );
}

function createBar(): HTMLElement {
  const bar = Object.assign(document.createElement('div'), {
    id: 'expCmpBar',
    className: 'hub-actions hub-floating-bar',
  });
  elementById('viewTopic').append(bar);
  return bar;
}

function openPanel(): void {
  closePanel();
  const panel = Object.assign(document.createElement('section'), {
    id: 'expCmpPanel',
    className: 'hub-card',
  });
  elementById('topicHead').after(panel);
  renderCmpPanel();
  // The top comes into sight: of a panel that is taller than the window, "nearest" would show the end.
  panel.scrollIntoView({ block: 'start', behavior: scrollBehavior() });
}

function closePanel(): void {
  document.getElementById('expCmpPanel')?.remove();
}

function renderCmpPanel(): void {
  const cell = ({ disp, txt, sub }: ComparedVerse) => html`<div class="exp-cmp-cell">
    <h4>${disp}</h4>
    <p class="hub-quote">${quotationView(disp, txt)}</p>
    ${sub ? html`<small>${sub}</small>` : nothing}
  </div>`;
  render(
    html`<header class="hub-head">
        <h3 class="hub-title">Verse Comparison</h3>
        <button type="button" class="hub-icon-btn hub-btn-small" title="Close comparison" aria-label="Close comparison"
          @click=${closePanel}>✕</button>
      </header>
      <div class="exp-cmp-grid">${compared.map(cell)}</div>`,
    elementById('expCmpPanel'),
  );
}
