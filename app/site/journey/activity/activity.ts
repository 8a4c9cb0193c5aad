/*
 * Draws the filter chips and, below them, a timeline whose events are grouped by day. A chosen
 * chip stores its kinds, rewinds the growing list and draws anew, and the growing list is handed
 * the same drawing function. The filter and the list are kept in the module, so they outlast each
 * drawing.
 */
import { grouped } from '../../lib/basics/grouped';
import { elementById, html } from '../../lib/page/page';
import { type Choice, filterChips } from '../../lib/ui/choices';
import { type GrowingList, growingList } from '../../lib/ui/growing-list';
import { noneYet } from '../../lib/ui/none-yet';
import { dayLabel } from '../core/dates';
import { drawList } from '../core/views/parts';
import type { TimelineEvent } from '../data/types';
import { timelineItem } from './event-row';

/** The filters, each with the kinds of events that it keeps, and its label. */
const FILTERS = [
  ['all', 'All'],
  ['notebook_note,note', 'Notes'],
  ['reader_open', 'Reader'],
  ['chat', 'Explorer'],
  ['wordstudy,strongs', 'Words'],
  ['tray_add', 'Tray'],
  ['atlas_open', 'Atlas'],
  ['passage_guide', 'Passage'],
  ['sermon_edit', 'Sermons'],
  ['reading_plan', 'Plans'],
  ['saved_topic', 'Topics'],
].map(([kinds = '', label]): Choice<string> => [kinds, label, { 'data-kind': kinds }]);
const MAX_EVENTS = 250;

const EVENTS_AT_ONCE = 40;

let filter = 'all';
let growing: GrowingList | undefined;

export function renderActivity(): void {
  // A chip's value holds its kinds with commas between them: "wordstudy,strongs" becomes two
  // kinds, and "all" an empty list.
  const kinds = filter === 'all' ? [] : filter.split(',');
  const events = window.JourneyData?.timeline({ kinds, limit: MAX_EVENTS }) ?? [];
  // Made at the first drawing and then kept, for choose has to rewind the same list that is drawn
  // here.
  growing ??= growingList(EVENTS_AT_ONCE, null, renderActivity);
  // Grouping comes after begin, so a day's section holds just those of its events that begin lets
  // through.
  const timeline =
    events.length > 0
      ? html`<div>${[...grouped(growing.begin(events), ({ ts }) => dayLabel(ts))].map(day)}</div>`
      : noneYet('Open Reader, Explorer, or Word Study — your activity shows up here as you study.', {
          title: 'No activity yet',
        });
  drawList(
    html`${filterChips('Filter activity', FILTERS, filter, choose)} ${timeline}`,
    elementById('jnActivity'),
  );
  // This has to follow the drawing, which makes the last day's list. Without events there is no
  // such list, and followEnd gets null.
  growing.followEnd(elementById('jnActivity').querySelector('.jn-day:last-child > ul'));
}

function choose(kinds: string): void {
  filter = kinds;
  growing?.rewind();
  renderActivity();
}

function day([label, events]: [string, TimelineEvent[]]) {
  return html`<section class="jn-day">
    <h2 class="hub-eyebrow">${label}</h2>
    <ul class="hub-list">${events.map(timelineItem)}</ul>
  </section>`;
}
