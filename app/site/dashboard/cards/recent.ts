/*
 * Draws two lists: recent activity and the latest marks in the library. renderRecent takes events
 * from the dashboard data, renderLibrary merges highlights and bookmarks by time, and each cuts
 * its list to a few rows before building them. Both show a text of their own when there is nothing
 * to list.
 */
import type { LibraryItem } from '../../highlights/core/items';
import type { EventKind, TimelineEvent } from '../../journey/data/types';
import { dotted } from '../../lib/basics/wording';
import { readerLink } from '../../lib/links/resource';
import { html } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { latestFirst } from '../../lib/store/latest';
import { noneYet } from '../../lib/ui/none-yet';
import { getDashboard, libraryItems } from '../sources';
import { agoText } from '../words';
import { draw, invitation, sign, twoLines } from './parts';

const SHOWN_EVENTS = 6;
const SHOWN_MARKS = 3;

/**
 * The Record type makes the compiler ask for an icon whenever a kind is added to EventKind.
 */
const EVENT_ICONS: Record<EventKind, string> = {
  reader_open: '⌂',
  passage_guide: '◫',
  atlas_open: '◈',
  note: '✎',
  notebook_note: '✎',
  tray_add: '⬦',
  chat: '✧',
  reading_plan: '▮',
  sermon_edit: '✦',
  saved_topic: '◈',
  message: '✉',
  apologetics: '✧',
  wordstudy: '⌕',
  strongs: '#',
};

function eventRow({ kind, title, ref, source, ts, url }: TimelineEvent) {
  // The event's own address wins over one made from its Bible reference. With neither, the row is
  // drawn as plain text without a link.
  const href = url || (ref && readerLink(ref));
  // The fallbacks cover events with gaps: an unlisted kind gets the clock-like sign, and a missing
  // title gives way to the reference, then to the kind.
  const parts = [
    sign(EVENT_ICONS[kind] ?? '◷'),
    twoLines(title || ref || kind || 'Activity', dotted(phrase(source || kind), agoText(ts))),
  ];
  return href
    ? html`<li><a class="hub-row" href=${href}>${parts}<span class="hub-hint" aria-hidden="true">›</span></a></li>`
    : html`<li class="hub-row">${parts}</li>`;
}

export function renderRecent(): void {
  const events = getDashboard()?.recentActivity ?? [];
  const dated = events.filter(({ ts }) => ts);
  // Events without a time are used only if no event has one. Of eight events with two dated, just
  // those two are shown; with none dated, the first six are.
  const shown = (dated.length > 0 ? dated : events).slice(0, SHOWN_EVENTS);
  const none = t('dashboard.activity.empty', 'Nothing here yet — start reading to build your history.');
  draw('dbxActivity', shown.length > 0 ? shown.map(eventRow) : html`<li>${noneYet(none)}</li>`);
}

function markRow({ type, ref, note, at }: LibraryItem) {
  // The first text names the kind beside the time; the second stands in where the mark has no
  // note.
  const [kind, stand] =
    type === 'bookmark'
      ? [t('dashboard.library.bookmark', 'Bookmark'), t('dashboard.library.bookmarked', 'Bookmarked verse')]
      : [
          t('dashboard.library.highlight', 'Highlight'),
          t('dashboard.library.highlighted', 'Highlighted verse'),
        ];
  return html`<li><a class="hub-row" href=${readerLink(ref)}>
    <span class="hub-row-main">
      <span class="hub-title">${ref}</span>
      <span class="dbx-mark-note hub-excerpt">${note || stand}</span>
      <small>${dotted(kind, agoText(at))}</small>
    </span>
  </a></li>`;
}

export function renderLibrary(): void {
  // Sorting comes before the cut to three, so the newest marks win whichever list they come from.
  const items = latestFirst([...libraryItems('highlight'), ...libraryItems('bookmark')], ({ at }) => at);
  draw(
    'dbxLibrary',
    items.length > 0
      ? html`<ul class="hub-list">${items.slice(0, SHOWN_MARKS).map(markRow)}</ul>`
      : invitation(
          t('dashboard.library.empty', 'Your library is empty'),
          t(
            'dashboard.library.emptySub',
            'Highlight or bookmark a verse in the Reader and it will appear here.',
          ),
          { label: t('dashboard.library.emptyLink', 'Open the Reader →'), href: '/read/' },
        ),
  );
}
