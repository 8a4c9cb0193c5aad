/*
 * Checks the quiz from building questions to scoring and the text of the result, with small
 * hand-made places and routes. Questions and options come out shuffled, so the tests sort them or
 * look them up by answer before comparing. Expected options follow from which names are excluded
 * and from how many the map's own set has left.
 */
import { expect, test } from 'vitest';
import { jStop, type PlaceIndexEntry, type Point } from '../../core/records';
import { buildQuestions, withoutAnswer } from './questions';
import { resultText } from './result-text';
import { newSession, withAnswer } from './session';
import { outOfOrder } from './worksheet';

/**
 * The coordinates are all zero, so the distance of a click depends on the clicked spot alone.
 */
const place = (name: string, ref: string, tool = 'own'): PlaceIndexEntry => ({
  name,
  ref,
  tool,
  c: [0, 0],
  k: '',
});
const questionsOn = (index: PlaceIndexEntry[]) =>
  buildQuestions({ tool: 'own', index, routes: [], popupNote: () => '', placesOf: () => [] });

test('each name is asked once, by a real reference or on the map, and only one option is right', () => {
  // Edessa's reference links to no verse, so it can only be asked on the map. Parthia is from
  // another set and shares the verse of Media and Elam, so it is no option for either. The own set
  // has three names, one short of four, which is why Ur is drawn in.
  const questions = questionsOn([
    place('Media', 'Acts 2:9'),
    place('Media', 'Acts 2:9'),
    place('Elam', 'Acts 2:9'),
    place('Edessa', '(church tradition)'),
    place('Parthia', 'Acts 2:9', 'other'),
    place('Ur', 'Gen. 11:28', 'other'),
  ]);
  const asked = questions.map((one) => (one.kind === 'mcq' ? one.options.toSorted().join() : one.kind));
  expect(asked.sort()).toEqual(['Edessa,Elam,Ur', 'Edessa,Media,Ur', 'locate']);
});

test('a set with four names needs no other, and one without places has no session', () => {
  // The verses differ, from Acts 1:1 to 1:4, so that none of the four rules out another.
  const own = ['A', 'B', 'C', 'D'].map((name, verse) => place(name, `Acts 1:${verse + 1}`));
  const questions = questionsOn([place('Ur', 'Gen. 11:28', 'other'), ...own]);
  expect(questions.map((one) => one.kind === 'mcq' && one.options.toSorted().join(''))).toEqual(
    Array(4).fill('ABCD'),
  );
  expect(questionsOn([place('Ur', 'Gen. 11:28', 'other')])).toEqual([]);
});

test('no wrong option is the same place, or named in the verses', () => {
  const questions = questionsOn([
    place('Hebron / Mamre', 'Gen. 13:18'),
    place('Machpelah / Hebron', 'Gen. 23:1–20'),
    place('Perga', 'Acts 13:13; 14:25'), // "when Paul and his company loosed from Paphos"
    place('Paphos', 'Acts 13:6–12'),
  ]);
  const options = Object.fromEntries(
    questions.flatMap((one) => (one.kind === 'mcq' ? [[one.answer, one.options.toSorted()]] : [])),
  );
  // Machpelah / Hebron is missing because it shares the name Hebron.
  expect(options['Hebron / Mamre']).toEqual(['Hebron / Mamre', 'Paphos', 'Perga']);
  // Paphos is missing because the table of names has it under Perga's exact reference. With four
  // names in the own set, no other fills the gap.
  expect(options.Perga).toEqual(['Hebron / Mamre', 'Machpelah / Hebron', 'Perga']);
});

test('no wrong option lies in the same place, or holds it', () => {
  const [bethabara, perea] = ['Bethabara / beyond Jordan', 'Perea (beyond Jordan)'];
  // The first two share the name "beyond Jordan", and Macedonia holds Thessalonica. Each place is
  // thus left with the two of the other pair.
  const questions = questionsOn([
    place(bethabara, 'John 1:28–34; Matt. 3:13–17; Mark 1:9–11; Luke 3:21–22'),
    place(perea, 'Matt. 19:1–22; John 10:40–42'),
    place('Thessalonica', 'Acts 17:1–9'),
    place('Macedonia', 'Acts 20:1–2; 2 Cor. 7:5–7'),
  ]);
  const wrong = questions.flatMap((one) =>
    one.kind === 'mcq' ? [[one.answer, one.options.filter((name) => name !== one.answer).sort()]] : [],
  );
  expect(Object.fromEntries(wrong)).toEqual({
    [bethabara]: ['Macedonia', 'Thessalonica'],
    [perea]: ['Macedonia', 'Thessalonica'],
    Thessalonica: [bethabara, perea],
    Macedonia: [bethabara, perea],
  });
});

test("a hint tells of the question's own passage, or there is none", () => {
  const index = [place('Judea', 'Acts 2:9'), place('Judea', 'Acts 8:1–4'), place('Egypt', 'Acts 2:10')];
  const data = [jStop('Judea', [0, 0], 'Acts 8:1–4', 'Scattered by persecution.')];
  const material = { tool: 'own', index, popupNote: () => '', placesOf: () => [] };
  // Judea has two entries but is asked once, and the shuffle decides by which reference. Repeating
  // the build gives both a chance to come up.
  for (let round = 0; round < 20; round++) {
    // The route has a single stop, too few for a question of its own, so it serves only as a
    // source of notes.
    const routes = [{ key: 'a', label: 'Spread', color: '', ref: '', data }];
    const hints = buildQuestions({ ...material, routes }).map((one) =>
      one.kind === 'order' || one.answer !== 'Judea' ? '' : `${one.ref}: ${one.note}`,
    );
    expect(['Acts 2:9: ', 'Acts 8:1–4: Scattered by persecution.']).toContain(hints.find(Boolean));
  }
});

test('only a journey is put in order', () => {
  const route = {
    key: 'a',
    label: 'Letters',
    color: '',
    ref: '',
    data: [jStop('A', [0, 0], '', ''), jStop('B', [0, 0], '', '')],
  };
  // Without places, the routes are the only possible source of questions.
  const material = { tool: 'own', index: [], popupNote: () => '', placesOf: () => [] };
  expect(buildQuestions({ ...material, routes: [route] })).toHaveLength(1);
  expect(buildQuestions({ ...material, routes: [{ ...route, isNoJourney: true }] })).toEqual([]);
});

/**
 * A reference without a verse leaves locating as the only way to ask, so the session has exactly
 * one question of that kind.
 */
const locating = () => newSession('own', 'Own', questionsOn([place('Edessa', '(tradition)')]));

test.each([
  [0.43, 1, 'You clicked within 0.4 km of the target.'],
  [1.9, 1, 'You clicked within 2 km of the target.'],
  [2.1, 0, 'You clicked 2 km away.'],
])('a click %f km from the place scores %i, and a second nothing', (km, score, distance) => {
  // A degree on the equator is about 111.195 km, so 0.43 km becomes about 0.0039 degrees. Both 1.9
  // and 2.1 km are shown as 2 but score differently, which pins the score to the distance before
  // rounding.
  const spot: Point = [0, km / 111.195];
  // The second click is right on the place, and would raise the score of the 2.1 km case if it
  // counted.
  expect(withAnswer(withAnswer(locating(), { spot }), { spot: [0, 0] })).toMatchObject({
    score,
    verdict: { distance },
  });
});

test('the note on a session lists what was skipped', () => {
  expect(resultText(withAnswer(locating(), 'skipped'))).toBe(
    'Atlas Study — Own\nScore: 0 / 1 (0%)\n\nMissed:\n• Locate: Edessa → Edessa ((tradition))',
  );
  const [question] = questionsOn([place('Assur', 'Gen. 2:14')]);
  // A lone place has no other name to offer and so comes out as a question to locate. It is given
  // the other kind here to reach the wording for a choice.
  const missed = question?.kind === 'locate' ? [{ ...question, kind: 'mcq' as const, options: [] }] : [];
  expect(resultText({ ...locating(), missed })).toMatch(/• Which place: Gen\. 2:14 → Assur$/);
});

test.each([[['A', 'B']], [['B', 'A']], [['A', 'B', 'C']]])('the worksheet does not give %j away', (stops) => {
  // Two stops have just one other order, so the result for them is fixed.
  expect(outOfOrder(stops)).not.toEqual(stops);
  expect(outOfOrder(stops).sort()).toEqual(stops.toSorted());
});

// The cases cover a possessive, two names in one answer, a name that begins a longer word, and the
// article, which stays although the answer has it.
test.each([
  ['Jerusalem (entry)', "At his entry Jerusalem's people sang.", "At his entry ____'s people sang."],
  ['Derbe / Lystra', 'From Derbe to Lystra and Iconium.', 'From ____ to ____ and Iconium.'],
  ['Dan', 'Daniel never saw Dan.', 'Daniel never saw ____.'],
  ['The Negev (South country)', 'The dry Negev.', 'The dry ____.'],
])("a hint doesn't give %s away", (answer, hint, shown) => {
  expect(withoutAnswer(hint, answer)).toBe(shown);
});
