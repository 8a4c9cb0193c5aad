/*
 * Fills the progress page from `window.QvReadingProgress`, which another script puts there.
 * `start` looks for it a limited number of times; once it is found, the dashboard is drawn, then
 * redrawn after changes and at each new hour, and if it doesn't come, the boxes get an invitation
 * to read. What is drawn goes through `show`, which shares the set `loading` with
 * `renderNothingRead` to know which boxes still hold their first markup.
 */
import { debounced, onNewHour } from '../lib/basics/timing';
import { elementById, html, render, scrollBehavior, whenParsed } from '../lib/page/page';
import { noneYet, onceWhole } from '../lib/ui/none-yet';
import { closeRails } from '../lib/ui/rails';
import { BOOK_CHAPTERS, BOOK_NAMES, BOOK_ORDER } from './books';
import { fmtDate, WEEKS, weeksView, yearView } from './charts';
import { type Coverage, coverageView, type TopBook, topBooksView } from './coverage';

const LOOKS = 20;
const LOOK_EVERY_MS = 150;
const REDRAW_MS = 250;

/** The boxes that still hold what the page's markup says meanwhile. */
const loading = new Set([
  ...['heatmapWrap', 'covGrid', 'weeklyChartWrap', 'topBooksList'],
  ...['statStreak', 'statLongest', 'statChapters', 'statBooks'],
]);

function show(id: string, view: unknown): void {
  // `delete` is true just the first time, when the markup's own content has to go. Later the box
  // holds what `render` put there and has to update.
  if (loading.delete(id)) elementById(id).replaceChildren();
  render(view, elementById(id));
}

const renderHeatmap = (counts: number[]) => show('heatmapWrap', yearView(counts));
const renderCoverage = (coverage: Coverage) => show('covGrid', coverageView(coverage));
const renderWeeklyChart = (dailyCounts: number[]) => show('weeklyChartWrap', weeksView(dailyCounts));
const renderTopBooks = (topBooks: TopBook[]) => show('topBooksList', topBooksView(topBooks));

/**
 * Figures left out count as 0, so `{}` gives four zeros.
 */
function renderSummary({ current = 0, longest = 0, chapters = 0, books = 0 }): void {
  const figures = { statStreak: current, statLongest: longest, statChapters: chapters, statBooks: books };
  for (const [id, figure] of Object.entries(figures)) {
    const shown = onceWhole(() => figure, '—');
    show(id, shown);
  }
}

function renderDashboard(): void {
  const { QvReadingProgress: progress } = window;
  if (!progress) return;
  const coverage = progress.getCoverage();
  const books = Object.keys(coverage).length;
  renderSummary({ ...progress.getStreak(), chapters: progress.getTotalChapters(), books });
  renderHeatmap(progress.getWeeklyActivity(52));
  renderCoverage(coverage);
  renderWeeklyChart(progress.getWeeklyActivity(WEEKS));
  renderTopBooks(progress.getTopBooks(10));
}

function renderNothingRead(): void {
  renderSummary({});
  const actions = html`<a href="/read/">Open Reader →</a>`;
  // `renderSummary` has already taken the four figures out of `loading`, so the message goes to
  // the boxes still left.
  for (const id of [...loading]) show(id, noneYet('Start reading to see your progress.', { actions }));
}

function goToSection(hash: string, behavior: ScrollBehavior): void {
  const links = [...elementById('sectionLinks').querySelectorAll('a')];
  // A hash that no link has is left alone, so `elementById` is asked just for sections that the
  // links name.
  if (!links.some((link) => link.hash === hash)) return;
  for (const link of links) link.ariaCurrent = link.hash === hash ? 'true' : null;
  elementById(hash.slice(1)).scrollIntoView({ behavior });
}

function start(looksLeft = LOOKS): void {
  const { QvReadingProgress: progress } = window;
  if (!progress) {
    if (looksLeft > 1) setTimeout(() => start(looksLeft - 1), LOOK_EVERY_MS);
    else renderNothingRead();
    return;
  }
  renderDashboard();
  // Only now that all is drawn do the sections have their places.
  goToSection(location.hash, 'instant');
  // Changes in quick succession share a redraw.
  progress.onChange(debounced(REDRAW_MS, () => renderDashboard()));
  // The page may stay open overnight, and the streak and the calendar end with today.
  onNewHour(() => renderDashboard());
}

Object.assign(window, { BOOK_ORDER, BOOK_CHAPTERS, BOOK_NAMES, fmtDate });
Object.assign(window, { renderDashboard, renderHeatmap, renderCoverage, renderWeeklyChart, renderTopBooks });

elementById('sectionLinks').addEventListener('click', (event) => {
  const link = (event.target as Element).closest('a');
  if (!link) return;
  event.preventDefault();
  closeRails();
  goToSection(link.hash, scrollBehavior());
});
whenParsed(() => start());
