/*
 * Lets two simulated devices work on one document, and checks that neither loses or doubles a
 * sentence of the other. The first tests type letter by letter with pauses from a seeded random
 * source, let the devices meet, and compare the texts on both sides. The later ones leave out the
 * typing: they build a base, a received version and a local one by hand and pass them to the
 * binding's mergeLocal and setLocal, so that one certain order of events is tried.
 */
import { expect, test, vi } from 'vitest';
import { randomNumbers } from '../../../../tools/testing/by-seed';
import { openBuilder } from '../../../../tools/testing/simulated-builder';
import { onPage } from '../../../../tools/testing/simulated-devices';
import { openTwoDevices } from '../../../../tools/testing/two-devices';
import { stampFor, stampIn } from '../../collab/core/live-stamp';
import { plainText } from '../core/rich-text/plain';
import { paragraph, parseInitialContent, type RichNode, withBlocks } from '../core/rich-text/tree';
import { openDocs } from '../core/store/docs';
import type { Doc } from '../core/types';

// What only draws has nothing to draw on here.
vi.mock('../../lib/ui/overlays/notice', () => ({ showNotice() {}, showNoticeAs() {}, toast() {} }));
// Vitest moves these mocks above the imports, so the modules under test get the empty functions
// from the start.
vi.mock('./word-count', () => ({ updateWordCount() {} }));

/** More evenings find rarer faults: EVENINGS=100 ./test builder/documents/two-devices */
const evenings = Array.from({ length: Number(process.env.EVENINGS) || 3 }, (_, index) => index + 1);

/** A paragraph, and after which of its words each of the two goes on. */
const places = [
  ['Ruth gleans. Boaz sees her.', 'Ruth gleans.', 'Boaz sees her.'],
  ['Ruth gleans, and Boaz sees her', '', 'sees her'],
] as const;
/**
 * Each place is tried on each evening: two places and three evenings make six cases.
 */
const cases = places.flatMap((place) => evenings.map((seed) => [...place, seed] as const));

test.each(cases)('“%s” while answers are slow: “%s”, “%s”, evening %i', async (notes, one, other, seed) => {
  // Pauses come from the seed in the test's name, so a failing evening can be run again with the
  // same numbers.
  const random = randomNumbers(seed);
  const { home, away, meet, rest } = openTwoDevices(() => openDocs(undefined, () => {}));
  await meet();
  const sections = [{ id: 's', notes }];
  onPage(home, () => home.stores.add({ id: 'd', sections }));
  await meet();
  const atHome = await openBuilder(home, 'd', one);
  const onTrain = await openBuilder(away, 'd', other);
  await meet();
  // Slowed only now, so that both begin from the same text and only the typing meets late answers.
  for (const { device } of [home, away]) device.network = 'slow';

  const sentences = [1, 2, 3, 4].map((day) => [
    `At home she wrote of field ${day}.`,
    `On the train she read of harvest ${day}.`,
  ]);
  for (const both of sentences) {
    for (const [index, { type }] of [atHome, onTrain].entries()) {
      // With nothing before the caret, the space goes behind the sentence and parts it from the
      // text that follows. Elsewhere it goes in front, because the caret stands directly behind a
      // word or a full stop.
      for (const letter of index === 0 && !one ? `${both[index]} ` : ` ${both[index]}`) {
        type(letter);
        // The sixth power makes most pauses short and a few long: 0.5 gives about 40 + 39 ms,
        // while 0.9 gives about 40 + 1329 ms. So letters come both in bursts and after an answer
        // has had time to arrive.
        await rest(40 + random() ** 6 * 2500);
      }
      await rest(random() * 2500);
    }
  }
  await meet();
  const [first, last] = [0, 1].map((side) => sentences.map((both) => both[side]).join(' '));
  // For the first place this is “Ruth gleans.”, the four sentences from home, “Boaz sees her.” and
  // the four from the train. For the second, the first part is empty, and the trim takes off the
  // space that the join leaves before it.
  const whole = [one, first, notes.slice(one.length).trim(), last].join(' ').trim();
  expect([atHome.text(), onTrain.text()]).toEqual([whole, whole]);
});

test.each(evenings)(
  'what is written anew stands once, among what another device does there, evening %i',
  async (seed) => {
    const random = randomNumbers(seed);
    const pick = <Item>(items: Item[]) => items[Math.floor(random() * items.length)] as Item;
    const { home, away, meet, rest } = openTwoDevices(() => openDocs(undefined, () => {}));
    await meet();
    // The sentence that is written anew at home, as it stands now. Together with the list below it
    // is what the text must hold at the end, beside “Wash.”.
    let own = 'He was angry.';
    const theirs = ['Elisha sent word.'];
    const notes = withBlocks('', [paragraph('Elisha sent word.'), paragraph(`Wash. ${own}`)]);
    onPage(home, () => home.stores.add({ id: 'd', sections: [{ id: 's', notes }] }));
    await meet();
    const atHome = await openBuilder(home, 'd', own);

    /** Puts a point or a paragraph anywhere, or a sentence behind another of theirs or in its place. */
    function changeAway(sentence: string): void {
      // Loaded anew for each change, so that it builds on what has reached this device by now.
      const doc = away.stores.load()[0] as Doc;
      const [section] = doc.sections as [Doc['sections'][number]];
      const { content = [] } = parseInitialContent(section.notes);
      // One more than the number of blocks, so that the new block can also land behind the last
      // one.
      const at = Math.floor(random() * (content.length + 1));
      const withBlock = (block: RichNode) => withBlocks('', content.toSpliced(at, 0, block));
      const point = { type: 'bulletList', content: [{ type: 'listItem', content: [paragraph(sentence)] }] };
      const known = pick(theirs);
      const goneOn = section.notes.replace(known, `${known} ${sentence}`);
      const writtenAnew = section.notes.replace(known, sentence);
      // All four outcomes are worked out first and one is drawn. The draws for place and sentence
      // are therefore used up in each case, also where the outcome has no need of them.
      section.notes = pick([withBlock(point), withBlock(paragraph(sentence)), goneOn, writtenAnew]);
      // The sentence that was replaced is no longer expected. In the other three outcomes it stays
      // beside the new one.
      if (section.notes === writtenAnew) theirs.splice(theirs.indexOf(known), 1);
      theirs.push(sentence);
      away.stores.save(doc);
    }

    const wordings = [
      'Naaman turned away.',
      'He was in a rage.',
      'They spoke.',
      'He went.',
      'He dipped in Jordan.',
    ];
    for (const next of wordings.map((words) => `${words} `)) {
      const pause = 50 + random() * 100;
      for (const [at, letter] of [...next].entries()) {
        // The first letter takes the place of the whole former sentence, and the others follow it.
        // From the second wording on, the former one includes the space that was typed after it.
        atHome.type(letter, at === 0 ? own : '');
        await rest(pause);
        // The place in the wording and the wording's length make each sentence unlike the others,
        // as the five wordings all differ in length. Without that, a doubled sentence couldn't be
        // told from two changes. It has no full stop but its last, so the match below counts it as
        // one.
        if (random() < 0.1)
          onPage(away, () => changeAway(`Gehazi ran ${theirs.length} ${at} ${next.length}.`));
      }
      await rest(random() * 1000);
      own = next;
    }
    await meet();
    const text = atHome.text();
    // Sorted, because chance decides where the other device's sentences stand. Comparing whole
    // lists shows a sentence that was lost as well as one that stands twice.
    expect(text.match(/[^.\s][^.]*\./g)?.sort(), text).toEqual(['Wash.', own.trim(), ...theirs].sort());
    expect(plainText(onPage(away, () => away.stores.load()[0]?.sections[0]?.notes ?? ''))).toBe(text);
  },
);

test.each(evenings)(
  'what is written in the midst of a line leaves the next sentence as another device has it, evening %i',
  async (seed) => {
    const random = randomNumbers(seed);
    const { home, away, meet, rest } = openTwoDevices(() => openDocs(undefined, () => {}));
    await meet();
    // Follows the sentence behind the caret as the other device last wrote it, since each change
    // must find the former wording to replace it.
    let theirs = 'The captain was clean.';
    const notes = withBlocks('', [paragraph(`She stood. ${theirs} Gehazi ran.`)]);
    onPage(home, () => home.stores.add({ id: 'd', sections: [{ id: 's', notes }] }));
    await meet();
    const atHome = await openBuilder(home, 'd', 'She stood.');

    function changeAway(sentence: string): void {
      const doc = away.stores.load()[0] as Doc;
      const [section] = doc.sections as [Doc['sections'][number]];
      section.notes = section.notes.replace(theirs, sentence);
      away.stores.save(doc);
      theirs = sentence;
    }

    const wordings = [
      'The captain was healed.',
      'He went home.',
      'Naaman went home to his wife.',
      'Amen to that.',
    ];
    // Begins with a space, as it is typed directly behind “She stood.”, and has a full stop in its
    // midst, so the words pass through states that end in a whole sentence and others that break
    // off.
    const own = ' Elisha believed in the Jordan. So he sent word (Luke 4:27) to the king.';
    for (const letter of own) {
      atHome.type(letter);
      // Whoever thinks about how to go on has the half sentence saved.
      await rest(random() < 0.1 ? 8000 : 50 + random() * 100);
      // Each device draws for itself after each letter, so one may be cut off while the other
      // still sends.
      for (const device of [home.device, away.device])
        if (random() < 0.1) device.network = random() < 0.5 ? 'none' : 'good';
      // With 72 letters this comes to three or four changes on average. Once the four wordings are
      // used up, the sentence is replaced by itself, which leaves the text as it is.
      if (random() < 0.05) onPage(away, () => changeAway(wordings.shift() ?? theirs));
    }
    await meet();
    const there = plainText(onPage(away, () => away.stores.load()[0]?.sections[0]?.notes ?? ''));
    const whole = `She stood.${own} ${theirs} Gehazi ran.`;
    // The space that was typed before a sentence may be there beside the next one's.
    expect([atHome.text(), there].map((text) => text.replace(/ +/g, ' '))).toEqual([whole, whole]);
  },
);

test('a version that a document has met takes nothing back that was joined since', async () => {
  const { home, meet } = openTwoDevices(() => openDocs(undefined, () => {}));
  await meet();
  const theme = onPage(home, () => {
    const { stores: docs, sync } = home;
    const binding = sync.bindings.get('sermon_builder_docs');
    void docs.add({ id: 'd', title: 'Ruth' });
    const doc = docs.load()[0] as Doc;
    // Kept from before the theme is saved, so it can come in later as a version that this device
    // has already met.
    const received = docs.stored();
    docs.save({ ...doc, theme: 'Harvest' });
    // Another row had the theme before, and knew nothing of this version.
    const base = docs.stored().map((joined) => ({ ...joined, updated: 1, writers: { train: 1 } }));
    // Compared with the base alone, the received version seems to have taken the theme out,
    // because the base has it and the local version still does. The theme must stay all the same.
    binding?.setLocal(binding.mergeLocal?.(docs.stored(), received, base), { base, received });
    return docs.load()[0]?.theme;
  });
  expect(theme).toBe('Harvest');
});

test('what an older Quorvel has changed, which notes no writers, is joined', async () => {
  const { home, meet } = openTwoDevices(() => openDocs(undefined, () => {}));
  await meet();
  const [title, theme] = onPage(home, () => {
    const { stores: docs, sync } = home;
    const binding = sync.bindings.get('sermon_builder_docs');
    void docs.add({ id: 'd', title: 'Ruth' });
    const doc = docs.load()[0] as Doc;
    // Measured against this base, the received version differs in its theme and the local one in
    // its title, so both changes can stand side by side.
    const base = docs.stored().map((one) => ({ ...one, updated: 1, writers: undefined }));
    const received = base.map((one) => ({ ...one, theme: 'Harvest', updated: 2 }));
    docs.save({ ...doc, title: 'Ruth and Boaz' });
    binding?.setLocal(binding.mergeLocal?.(docs.stored(), received, base), { base, received });
    return [docs.load()[0]?.title, docs.load()[0]?.theme];
  });
  expect([title, theme]).toEqual(['Ruth and Boaz', 'Harvest']);
});

/** A document as a session's text said it in some state. */
function saying(notes: string, state: string, enteredAt = 1): Partial<Doc> {
  // The same sections go into the document and into its stamp, so that the stamp fits the notes it
  // is given with.
  const sections = [{ id: 's', notes: JSON.stringify(parseInitialContent(notes)) }] as Doc['sections'];
  return { sections, live: {}, liveText: stampFor('row', { sections }, state, { enteredAt }) };
}

/** What becomes of a document that has left a shared text on this device, when another one's version of it comes. */
async function joinAfterLeaving(left: Partial<Doc>, theirs: Partial<Doc>): Promise<Doc> {
  const { home, meet } = openTwoDevices(() => openDocs(undefined, () => {}));
  await meet();
  const docs = home.stores;
  return onPage(home, () => {
    void docs.add({ id: 'd', ...saying('Abide.', 'first') });
    const doc = docs.load()[0] as Doc;
    // Read before the local change is saved, so that it is the last state that both versions have
    // in common.
    const base = docs.stored();
    // Clearing live is what makes this device one that has left the shared text.
    docs.save({ ...doc, ...left, live: undefined });
    const later = { ...theirs, updated: doc.updated + 1 };
    // The way through JSON makes copies that share nothing with the base, and drops a live that is
    // undefined, so that the key is absent.
    const received = base.map((one) => JSON.parse(JSON.stringify({ ...one, ...later })));
    const binding = home.sync.bindings.get('sermon_builder_docs');
    binding?.setLocal(binding.mergeLocal?.(docs.stored(), received, base), { base, received });
    return docs.load()[0] as Doc;
  });
}

test('half a sentence with which a device has closed a shared text isn’t beside the whole one when the user is back in that', async () => {
  // Entered at 2, so later than the half sentence, which has the default of 1.
  const whole = saying('Abide. In me. Ben begins.', 'whole', 2);
  const joined = await joinAfterLeaving(saying('Abide. Ben be', 'half'), whole);
  expect(plainText(joined.sections[0]?.notes ?? '')).toBe('Abide. In me. Ben begins.');
  // The session's text is taken as it stands, with its stamp, and the document counts as being in
  // it again.
  expect([joined.live, stampIn(joined, 'row')?.state]).toEqual([{}, 'whole']);
});

test.each([
  ['has left the text, too', undefined],
  ['is still in the text', {}],
])(
  'a sentence in whose midst a session ended stands once, though another device that %s has more or less of it',
  async (_, live) => {
    // Each part begins with the one before it, so whichever two meet, the longer holds all that
    // the shorter says.
    const parts = [
      'Abide. So that',
      'Abide. So that the fruit should r',
      'Abide. So that the fruit should remain.',
    ];
    // Nine pairs, among them those in which both sides have the same words. Each gets devices of
    // its own from joinAfterLeaving, so no pair sees what another has left.
    for (const here of parts)
      for (const there of parts) {
        const joined = await joinAfterLeaving(saying(here, 'here'), { ...saying(there, 'there'), live });
        const more = here.length > there.length ? here : there;
        expect(plainText(joined.sections[0]?.notes ?? ''), `“${here}” and “${there}”`).toBe(more);
      }
  },
);
