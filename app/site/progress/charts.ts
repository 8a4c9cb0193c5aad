/*
 * Draws two charts of chapters read from daily counts: yearView as a calendar of squares,
 * weeksView as bars of seven days each. yearView supplies only the look and leaves the drawing to
 * calendarView, while weeksView draws its own SVG and passes it through readableChart. For the
 * bars, the counts must run from the oldest day to today.
 */
import { countOf, nounFor } from '../lib/basics/wording';
import { html, nothing, svg } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { calendarOf, dateBefore, sumOf } from './core/calendar';
import { calendarView } from './core/calendar-view';
import { readableChart } from './core/chart-keys';

const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** "Mar 5, 2026", in every language. */
export function fmtDate(date: Date): string {
  return `${MONTHS[date.getMonth()]} ${date.getDate()}, ${date.getFullYear()}`;
}

/**
 * No monthName is given, so no months are named and little room is needed above the first row. The
 * weekday letters are translated as one phrase, so a translation must keep them apart by single
 * spaces. A share of 0.5 gives an opacity of 60%; days without reading get no style.
 */
export function yearView(counts: number[]) {
  return calendarView(calendarOf(counts), {
    label: 'Chapters read on each day of the last 52 weeks',
    top: 2,
    cell: 13,
    letters: phrase('S M T W T F S').split(' '),
    tooltip: ({ date, count }) =>
      `${fmtDate(date)}: ${phrase(`${count} ${nounFor(count, 'chapter read', 'chapters read')}`)}`,
    className: ({ count }) => (count > 0 ? 'pg-day' : 'pg-day is-empty'),
    style: ({ count, share }) => (count > 0 ? `fill-opacity: ${Math.round(20 + 80 * share)}%` : undefined),
  });
}

/**
 * Tied to the drawing's fixed width: 8 + 12 × (28 + 8) = 440. Another number of weeks needs a new
 * viewBox, width and label as well.
 */
export const WEEKS = 12;
const HEIGHT = 100;
const BAR = 28;
const GAP = 8;

/** The chart of chapters by week. Its weeks are spans of seven days back from now, not those of the calendar. */
export function weeksView(dailyCounts: number[]) {
  const sums = Array.from({ length: WEEKS }, (_, week) => sumOf(dailyCounts.slice(7 * week, 7 * week + 7)));
  // At least 1, so that twelve empty weeks give bars of height 0 and not 0/0.
  const most = Math.max(1, ...sums);
  // Each bar is dated by the last day of its span: week 11 by today, week 0 by the day 77 days
  // earlier. SVG's y grows downwards, so a sum of 5 against a most of 10 is 50 high and starts at
  // y 50.
  function bar(sum: number, week: number) {
    const end = dateBefore(Date.now(), 7 * (WEEKS - 1 - week));
    const date = `${end.getMonth() + 1}/${end.getDate()}`;
    const x = GAP + week * (BAR + GAP);
    const height = Math.round((sum / most) * HEIGHT);
    return svg`<g data-mark>
      <title>${date}: ${phrase(countOf(sum, 'chapter'))}</title>
      <rect x=${x} y=${HEIGHT - height} width=${BAR} height=${height} rx="3"></rect>
      ${sum > 0 ? svg`<text class="pg-sum" x=${x + BAR / 2} y=${HEIGHT - height - 3}>${sum}</text>` : nothing}
      <text x=${x + BAR / 2} y="116">${date}</text>
    </g>`;
  }
  const label = 'Chapters read in each of the last 12 weeks';
  const chart = html`<svg class="pg-weeks" viewBox="0 0 440 120" width="440" height="120" role="img"
    aria-label="${phrase(label)}: ${sums.join(', ')}">${sums.map(bar)}</svg>`;
  return readableChart(chart, label, { ArrowLeft: -1, ArrowRight: 1 });
}
