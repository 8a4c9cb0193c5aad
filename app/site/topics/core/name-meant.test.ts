/*
 * Looks up names as the atlas and the timeline write them in the topic index of the built site,
 * which has to exist first, and compares the name of the first topic found for each.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { SITE } from '../../../../tools/testing/built';
import { parseDataFile } from '../../lib/bible/data-file';
import { topicsForName } from './name-meant';

const index = parseDataFile<[]>(readFileSync(`${SITE}/sermon/topics_index.js`, 'utf8'), 'TOPIC_INDEX');

test.each([
  ['Ezion-geber', 'EZIONGABER (EZIONGEBER)'],
  ['Zechariah', 'ZECHARIAH (ZECHARIAS)'],
  ['Assur', 'ASSHUR'],
  ['Perea (beyond Jordan)', 'JORDAN'],
  ['Tigris (Hiddekel)', 'HIDDEKEL'],
  ['Second Temple', 'TEMPLE'],
  ['Waters of Merom', 'MEROM'],
  ['Ministry of Elisha', 'ELISHA'],
  ['Crossing the Red Sea', 'RED SEA'],
  ["King's Highway", undefined],
  ['Way of the Patriarchs', undefined],
  ['Via Maris', undefined],
  ['Hippos / Susita', undefined],
  ['Edessa (tradition)', undefined],
])('the topic for what the atlas or the timeline calls "%s" is %s', (name, topic) => {
  // An empty list has no first entry, so `undefined` in the table means that no topic is found.
  expect(topicsForName(index, name)[0]?.n).toBe(topic);
});
