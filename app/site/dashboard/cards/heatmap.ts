/*
 * Draws the reading calendar for the last twelve weeks with a sentence that sums up the latest
 * seven days. The same counts feed both, and the sentence is used twice: as visible text and
 * inside the label of the calendar.
 */
import { dateWriter } from '../../lib/basics/dates';
import { t } from '../../lib/page/translate';
import { calendarOf, sumOf } from '../../progress/core/calendar';
import { calendarView } from '../../progress/core/calendar-view';
import { getWeeklyCounts } from '../sources';
import { chaptersText } from '../words';
import { draw } from './parts';

const LEVELS = 5;
const shortDate = dateWriter({ weekday: 'short', month: 'short', day: 'numeric' });
const shortMonth = dateWriter({ month: 'short' });

export function renderHeatmap(): void {
  const counts = getWeeklyCounts(12);
  const chapters = chaptersText(sumOf(counts.slice(-7)));
  const summary = t('dashboard.heatmap.summary', '{chapters} in the last 7 days', { chapters });
  // The translation is one string of three letters parted by spaces; a shorter one leaves the rest
  // empty. Below, they fall on the second, fourth and sixth rows.
  const [monday = '', wednesday = '', friday = ''] = t('dashboard.heatmap.letters', 'M W F').split(' ');
  draw('dbxHeatmapSummary', summary);
  draw(
    'dbxHeatmap',
    calendarView(calendarOf(counts), {
      label: t('dashboard.heatmap.label', 'Reading activity for the last 12 weeks. {summary}.', { summary }),
      top: 14,
      cell: 12,
      letters: ['', monday, '', wednesday, '', friday],
      monthName: (date) => shortMonth(date.getTime()),
      tooltip: ({ date, count }) => `${shortDate(date.getTime())} — ${chaptersText(count)}`,
      // Rounding up gives even the smallest share level 1: a share of 0.5 gives 2.5 and so is-l3,
      // a share of 1 gives is-l5.
      className: ({ count, share }) =>
        `dbx-hm-cell ${count > 0 ? `is-l${Math.ceil(share * LEVELS)}` : 'is-empty'}`,
    }),
  );
}
