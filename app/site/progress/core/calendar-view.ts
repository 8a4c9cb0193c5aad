import { html, nothing, svg } from '../../lib/page/page';
import { type CalendarDay, monthBeginnings } from './calendar';
import { readableChart } from './chart-keys';

const GUTTER = 20;
const STEP = 15;
const KEYS = { ArrowUp: -1, ArrowDown: 1, ArrowLeft: -7, ArrowRight: 7 };

/** What differs between the calendars. Sizes are in the drawing's own units. */
export interface CalendarLook {
  /** Its name for those who can't see it. */
  label: string;
  /** The room above the first row, and a cell's side. */
  top: number;
  cell: number;
  /** The letters of the weekdays, from Sunday on; a row with an empty one has none. */
  letters: string[];
  /** Without it no month is named. */
  monthName?(date: Date): string;
  tooltip(day: CalendarDay): string;
  className(day: CalendarDay): string;
  /** A square's colour, where its class doesn't give it. */
  style?(day: CalendarDay): string | undefined;
}

/** Draws a calendar with a square for each day. Its styles are in reading-calendar.css. */
export function calendarView(days: CalendarDay[], look: CalendarLook) {
  const { label, top, cell, letters, monthName } = look;
  const x = ({ column }: CalendarDay) => GUTTER + column * STEP;
  const y = (row: number) => top + row * STEP;
  const width = GUTTER + ((days.at(-1)?.column ?? 0) + 1) * STEP;
  const square = (day: CalendarDay) =>
    svg`<rect data-mark class=${look.className(day)} x=${x(day)} y=${y(day.row)} width=${cell} height=${cell} rx="2"
      style=${look.style?.(day) ?? nothing}><title>${look.tooltip(day)}</title></rect>`;
  // The weekdays are a drawing of their own, which stays in sight where the calendar scrolls.
  const chart = html`<div class="qv-calendar-frame">
    <svg class="qv-weekdays" viewBox="0 0 ${GUTTER} ${y(7)}" style="flex-grow: ${GUTTER}" aria-hidden="true">
      ${letters.map((letter, row) => (letter ? svg`<text x="2" y=${y(row) + 10}>${letter}</text>` : nothing))}
    </svg>
    <svg class="qv-calendar" viewBox="${GUTTER} 0 ${width - GUTTER} ${y(7)}" style="flex-grow: ${width - GUTTER}"
      role="img" aria-label=${label}>
    ${monthName && monthBeginnings(days).map((day) => svg`<text x=${x(day)} y="9">${monthName(day.date)}</text>`)}
    ${days.map(square)}
    </svg>
  </div>`;
  return readableChart(chart, label, KEYS);
}
