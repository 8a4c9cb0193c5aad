import { expect, test } from 'vitest';
import { asSearched } from './searched';

test.each([
  ['ελεος', 'Ἔλεος θέλω'],
  ['λογοσ', 'ὁ λόγος'],
  ['חסד', 'כִּי חֶסֶד חָפַצְתִּי'],
  ['חֶסֶד', 'חסד'],
  ['hesed', 'Ḥesed'],
  ["lord's", 'the LORD’s'],
])('"%s" is found in "%s"', (typed, text) => {
  expect(asSearched(text)).toContain(asSearched(typed));
});
