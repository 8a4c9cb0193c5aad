/*
 * Holds `numbersElsewhere` to the built site's data: an entry whose number the text never bears
 * must name only numbers that the text does bear, or be one of nine known exceptions. The ids are
 * gathered over both lexicons before anything is asserted, so a failure lists all of them.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { SITE } from '../../../../tools/testing/built';
import type { Lexicon, OccurrenceFile, StrongsManifest } from '../../lib/bible/concordance';
import { parseDataFile } from '../../lib/bible/data-file';
import { numbersElsewhere } from './elsewhere';

const read = (path: string) => readFileSync(`${SITE}/strongs/${path}`, 'utf8');

test('a word without occurrences names the numbers under which the text has it', () => {
  const manifest = parseDataFile<StrongsManifest>(read('idx/strong_manifest.js'), 'STRONGM');
  const inText = new Set(
    (['G', 'H'] as const).flatMap((language) =>
      manifest[language].flatMap(({ file }) =>
        Object.keys(JSON.parse(read(file)) as OccurrenceFile).map((number) => language + number),
      ),
    ),
  );
  const lost: string[] = [];
  const nowhere: string[] = [];
  for (const language of ['G', 'H'] as const) {
    const lexicon = parseDataFile<Lexicon>(read(`lexicon_${language}.js`), `LEX_${language}`);
    // Integer-like keys come in ascending order, and G before H: the joined string of exceptions
    // relies on it.
    for (const [number, entry] of Object.entries(lexicon)) {
      const id = language + number;
      if (inText.has(id)) continue;
      const elsewhere = numbersElsewhere(id, entry);
      if (elsewhere.length === 0) nowhere.push(id);
      // One absent number is enough, even beside others that are present.
      if (elsewhere.some((other) => !inText.has(other))) lost.push(`${id}: ${elsewhere}`);
    }
  }
  expect(lost).toEqual([]);
  // Parts of words ("dys-"), and names in the notes below the letters.
  expect(nowhere.join(' ')).toBe('G1418 G2858 G3390 G3505 G3818 G4007 G4452 G4458 G5104');
});
