/*
 * Draws the four figures of the dashboard: streak, chapters, notes and highlights. tiles reads the
 * statistics once and describes each tile with its link, figure, label and line. renderStats draws
 * the tiles without their figures, puts a placeholder where a place is empty, and lets the numbers
 * count up once allArrived resolves.
 */
import { elementById, html } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { allArrived } from '../../lib/store/arrival';
import { onceWhole } from '../../lib/ui/none-yet';
import { animateNumber } from '../count-up';
import { KJV_TOTAL_CHAPTERS, readStats } from '../sources';
import { daysText } from '../words';
import { draw } from './parts';

/**
 * Zero bookmarks give a general line instead of a count, and one has its own text because the
 * plural form would not fit.
 */
function bookmarksText(n: number): string {
  if (n === 0) return t('dashboard.stats.allTime', 'All-time');
  if (n === 1) return t('dashboard.stats.bookmark', '1 bookmark');
  return t('dashboard.stats.bookmarks', '{n} bookmarks', { n });
}

function tiles() {
  const { streak, longest, chapters, readCount, coveragePct, notes, highlights, bookmarks } = readStats();
  // The tile's figure is chapters, but its line uses readCount, a separate statistic, against the
  // total.
  const coverage = { read: readCount, all: KJV_TOTAL_CHAPTERS, pct: coveragePct };
  return [
    {
      id: 'dbxStatStreak',
      href: '/progress/#summary',
      figure: streak,
      label:
        streak === 1
          ? t('dashboard.stats.streakOne', 'Day streak')
          : t('dashboard.stats.streak', 'Day streak'),
      line:
        longest > 0
          ? t('dashboard.stats.best', 'Best {days}', { days: daysText(longest) })
          : t('dashboard.stats.startToday', 'Start today'),
    },
    {
      id: 'dbxStatChapters',
      href: '/progress/#coverage',
      figure: chapters,
      label:
        chapters === 1
          ? t('dashboard.stats.chapter', 'Chapter read')
          : t('dashboard.stats.chapters', 'Chapters read'),
      line: t('dashboard.stats.coverage', '{read} of {all} · {pct}%', coverage),
    },
    {
      id: 'dbxStatNotes',
      href: notes > 0 ? '/my-library/?kind=note,verse_note' : '/notebook/',
      figure: notes,
      label: notes === 1 ? t('dashboard.stats.note', 'Note') : t('dashboard.stats.notes', 'Notes'),
      line:
        notes > 0
          ? t('dashboard.stats.inLibrary', 'In My Library')
          : t('dashboard.setup.note', 'Write a note'),
    },
    {
      id: 'dbxStatHighlights',
      href: highlights > 0 ? '/my-library/?kind=highlight' : '/my-library/',
      figure: highlights,
      label:
        highlights === 1
          ? t('dashboard.stats.highlight', 'Highlight')
          : t('dashboard.stats.highlights', 'Highlights'),
      line: bookmarksText(bookmarks),
    },
  ];
}

export function renderStats(): void {
  const all = tiles();
  // The strong element is left empty in the template, because its text is written from outside:
  // first the placeholder, then each frame of the count.
  draw(
    'dbxStats',
    all.map(
      ({ id, href, label, line }) =>
        html`<a class="dbx-stat" href=${href}><strong id=${id}></strong> <span>${label}</span> <small>${onceWhole(() => line)}</small></a>`,
    ),
  );
  // Fills only an empty place. On a redraw the number already shown stays, and animateNumber
  // counts on from it: from 3 to 4, not from 0. The placeholder itself is no number, so a count
  // that begins there starts at 0.
  for (const { id } of all) elementById(id).textContent ||= '…';
  void allArrived().then(() => {
    for (const { id, figure } of all) animateNumber(elementById(id), figure);
  });
}
