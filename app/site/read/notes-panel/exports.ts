/*
 * Turns the panel's rows into the text of a Markdown or CSV file. Nothing is fetched here:
 * `versesOf` has to answer at once, so the caller loads the marked verses first. Markdown groups
 * the rows by kind, while CSV keeps them in the order given.
 */
import { isoDate } from '../../lib/basics/dates';
import { countOf, oneLine } from '../../lib/basics/wording';
import { englishName } from '../../lib/bible/books';
import { csvText } from '../../lib/export/csv';
import { phrase } from '../../lib/page/translate';
import type { Filters, NotesPanelRow } from './rows';

/**
 * Sets the order of the sections. A kind that is not listed here would be counted in the total but
 * have no section.
 */
const GROUPS: [kind: NotesPanelRow['kind'], title: string][] = [
  ['note', 'Notes'],
  ['highlight', 'Highlights'],
  ['bookmark', 'Bookmarks'],
];

/** What a marked verse says. */
type VersesOf = (row: NotesPanelRow) => string;

export function toMarkdown(rows: NotesPanelRow[], filters: Filters, now: Date, versesOf: VersesOf): string {
  // The indent keeps the quoted verses inside their list item. Where there are none, the empty
  // text is filtered out and no bare quote mark is left.
  const entryOf = (row: NotesPanelRow) => [listItem(row), versesOf(row)].filter(Boolean).join('\n  > ');
  const groups = GROUPS.flatMap(([kind, title]) => {
    const group = rows.filter((row) => row.kind === kind);
    return group.length > 0 ? [`## ${phrase(title)} (${group.length})`, '', ...group.map(entryOf), ''] : [];
  });
  return [
    `# Quorvel — ${phrase('Notes & Highlights')}`,
    '',
    `_${phrase`Exported ${isoDate(now)}`} · ${filterSummary(filters)} · ${phrase(countOf(rows.length, 'item'))}_`,
    '',
    ...groups,
  ].join('\n');
}

/**
 * Filters that are not set are left out: type "all" with the search " love " gives `type=all,
 * search="love"`.
 */
function filterSummary({ type, book, tag, search }: Filters): string {
  const wanted = search.trim();
  return [
    `type=${type}`,
    book && `book=${englishName(book)}`,
    tag && `tag=${tag}`,
    wanted && `search="${wanted}"`,
  ]
    .filter(Boolean)
    .join(', ');
}

function listItem({ kind, ref, color, text, tags }: NotesPanelRow): string {
  // A highlight without a colour is called yellow here, while the CSV leaves its column empty.
  const colour = kind === 'highlight' ? ` _(${phrase(color || 'yellow')})_` : '';
  const words = oneLine(text);
  return `- **${phrase(ref)}**${colour}${words && ` — ${words}`}${tags.length > 0 ? `  · ${phrase('tags')}: ${tags.join(', ')}` : ''}`;
}

export function toCsv(rows: NotesPanelRow[], versesOf: VersesOf): string {
  return csvText([
    ['type', 'ref', 'color', 'tags', 'note', 'updated', 'verses'],
    ...rows.map((row) => [
      row.kind,
      phrase(row.ref),
      row.color,
      row.tags.join('|'),
      row.text,
      row.at ? new Date(row.at).toISOString() : '',
      versesOf(row),
    ]),
  ]);
}
