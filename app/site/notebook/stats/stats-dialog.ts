/*
 * Shows the figures of the given notes in a dialog. openStats has statsOf compute them once, and
 * statsView turns the result into cards, streaks, two rankings and a bar for each month. Nothing
 * here recomputes them while the dialog is open, so it shows the notes as they were when it
 * opened.
 */
import { countOf } from '../../lib/basics/wording';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { openDialog } from '../../lib/ui/overlays/dialog';
import type { NotebookNote } from '../core/types';
import { type NotebookStats, type Ranking, statsOf } from './stats';

export function openStats(notes: NotebookNote[]): void {
  openDialog({
    title: 'Study Stats',
    boxClass: 'nb-stats',
    closeButton: false,
    escape: false,
    body: statsView(statsOf(notes)),
    foot: [{ label: 'Close', autofocus: true }],
  });
}

function statsView(stats: NotebookStats) {
  const card = (label: string, value: string | number) =>
    html`<div class="hub-card"><dt class="hub-eyebrow">${label}</dt><dd>${value}</dd></div>`;
  // The bar is a rounded percentage of the busiest month: 3 notes against a maxMonth of 4 give 75.
  // statsOf keeps maxMonth at 1 or more, so months without notes divide to 0, not NaN. The bar is
  // hidden from screen readers because the count stands beside it as text.
  const month = ({ label, count }: NotebookStats['months'][number]) => html`<li>
    <span>${label}</span>
    <progress max="100" value=${Math.round((count / stats.maxMonth) * 100)} aria-hidden="true"></progress>
    <span>${count}</span>
  </li>`;
  return html`<dl class="nb-stat-cards">
      ${card('Total Notes', stats.totalNotes)} ${card('Total Words', stats.totalWords.toLocaleString())}
      ${card('Avg Note Length', countOf(stats.avgWords, 'word'))} ${card('Most Active Folder', stats.topFolder)}
    </dl>
    <div class="hub-stats">
      <div><strong class="hub-accent">${stats.currentStreak}</strong> <small>Day Streak</small></div>
      <div><strong>${stats.longestStreak}</strong> <small>Longest Streak</small></div>
    </div>
    ${rankingView('Top Tags', stats.topTags, 'No tags yet.')}
    ${rankingView('Most Referenced Verses', stats.topRefs, 'No references yet.')}
    <h3 class="hub-eyebrow">Notes Per Month</h3>
    <ol class="hub-bars">${stats.months.map(month)}</ol>`;
}

/**
 * Keeps the order of the ranking, so ['faith', 3] in first place becomes the first chip, "faith
 * ×3". An empty ranking shows the hint instead.
 */
function rankingView(heading: string, ranking: Ranking, emptyText: string) {
  const chips = ranking.map(([name, count]) => html`<span class="hub-chip">${name} ×${count}</span>`);
  return html`<h3 class="hub-eyebrow">${heading}</h3>
    ${chips.length > 0 ? html`<div class="hub-chips">${chips}</div>` : html`<p class="hub-hint">${phrase(emptyText)}</p>`}`;
}
