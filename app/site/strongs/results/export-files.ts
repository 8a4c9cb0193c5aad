import { isoDate } from '../../lib/basics/dates';
import { countOf } from '../../lib/basics/wording';
import { csvCell } from '../../lib/export/csv';
import { phrase } from '../../lib/page/translate';
import { type LoadedVerse, referenceOf, textAround } from '../data/verses';

export type ExportFormat = 'csv' | 'md';

export interface ExportedList {
  /** What the list is of: an entry's id, or a query in quotes. */
  label: string;
  /** What people call that entry: "G26 · ἀγάπη (agápē) — love". */
  word?: string | undefined;
  scope: string;
  /** How many were found, which is more than `verses` when some couldn't be loaded. */
  count: number;
  /** What is to be said of that count; or nothing. */
  remark: string;
  verses: LoadedVerse[];
  date: Date;
}

export function exportFile(format: ExportFormat, list: ExportedList) {
  const stem = list.label.replace(/[^A-Za-z\d]+/g, '_').replace(/^_|_$/g, '') || 'strongs';
  const lines = format === 'md' ? markdownLines(list) : csvLines(list);
  return {
    name: `strongs-${stem}-occurrences.${format}`,
    text: `${lines.join('\n')}\n`,
    type: `text/${format === 'md' ? 'markdown' : 'csv'};charset=utf-8`,
  };
}

function markdownLines({ label, word = label, scope, count, remark, verses, date }: ExportedList): string[] {
  return [
    `# ${phrase`Strong’s ${word}`} — ${phrase(countOf(count, 'occurrence'))}`,
    '',
    `_${phrase`Scope: ${scope}`} · ${phrase`exported ${isoDate(date)}`}_`,
    '',
    ...(remark ? [remark, ''] : []),
    ...verses.map((verse) => {
      const tag = verse.strongs[verse.ti];
      return `- **${phrase(referenceOf(verse))}**${tag ? ` (${tag})` : ''} — ${textAround(verse)}`;
    }),
  ];
}

function csvLines({ verses }: ExportedList): string[] {
  const line = (verse: LoadedVerse) =>
    [referenceOf(verse), verse.words[verse.ti], verse.strongs[verse.ti], textAround(verse)]
      .map((cell = '') => csvCell(cell, { alwaysQuoted: true }))
      .join();
  return ['Reference,Word,Strongs,Text', ...verses.map(line)];
}
