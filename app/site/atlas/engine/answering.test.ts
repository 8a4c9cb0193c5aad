/*
 * Asks for the places that answer a question, with made-up answers but the real timeline events
 * and built-in places. The rows cover the ways in which a place is found: by topic, by the event
 * or scene of a passage, by a name in its text, or by the event that a subject calls up. Empty
 * lists are as important as the others, since a wrong place is worse than none.
 */
import { expect, test } from 'vitest';
import { TIMELINE_EVENTS as events } from '../../bible/timeline-events';
import type { Answer } from '../../shared/quick-answers/answers';
import { BUILT_IN_PLACES } from '../sets/built-in';
import { eventPlaces } from '../thematic/event-anchors';
import { placesAnswering } from './answering';
import { indexEntry } from './places';

const index = BUILT_IN_PLACES.flatMap((place) => indexEntry(place) ?? []);

/**
 * The set is fixed to `ane`, and an event counts as anchored where eventPlaces has its id. Just
 * the names are kept, in the order found.
 */
const placesFor = (question: string, answers: Answer[]) =>
  placesAnswering(index, question, { answers, events, anchorOf: (id) => eventPlaces[id], set: 'ane' }).map(
    ({ name }) => name,
  );

// The wording decides as much as the answer. "Where is" Eden doesn't count as asking about an
// event, as "where did" or "where was" would. Jonah's row isn't a where-question, so a place named
// "Jonah" may stand; after "where did Jonah go" it would be dropped, as its name only repeats the
// question.
test.each<[string, Answer, string[]]>([
  ['where was Jesus born', { topic: 'BETHLEHEM', references: 40 }, ['Bethlehem']],
  ['where did Jesus die', { ref: 'Hebrews 9:28', text: '' }, ['Golgotha (traditional)']],
  ['where did Jesus walk on water', { ref: 'Matthew 14:22-33', text: '' }, ['Sea of Galilee']],
  ['where did Moses die', { ref: 'Deuteronomy 34:1-8', text: '' }, ['Plains of Moab / Nebo']],
  ['where did the walls fall', { ref: 'Joshua 6:20', text: '' }, ['Jericho']],
  ['where did Daniel live', { ref: 'Daniel 1:1', text: 'Nebuchadnezzar king of Babylon' }, ['Babylon']],
  ['how many days was Jonah in the whale', { topic: 'JONAH', references: 9 }, ['Jonah']],
  ['who denied Jesus', { ref: 'Matthew 26:69-74', text: '' }, ['Jerusalem (trials)']],
  ['quién bautizó a Jesús', { ref: 'Matthew 3:13-17', text: '' }, ['Bethabara / beyond Jordan']],
  ['the Lord’s last meal', { ref: 'Matthew 26:17-30', text: '' }, ['Jerusalem']],
  ['parable of the sower', { ref: 'Matthew 13:3-9', text: '' }, ['Sea of Galilee']],
  ['this too shall pass', { ref: 'Acts 2:38', text: '', isNearest: true }, []],
  ['where is the garden of Eden', { ref: 'Genesis 2:8-25', text: '' }, []],
  ['how do I forgive', { ref: 'Acts 2:38', text: '' }, []],
])('%s, answered by %o: %j', (question, answer, places) => {
  expect(placesFor(question, [answer])).toEqual(places);
});

test.each<[string, string, string, string[]]>([
  ['baptism', 'BAPTISM', 'Acts 2:38', ['Bethabara / beyond Jordan']],
  ['tongues', 'TONGUE', 'Acts 2:4', ['Jerusalem — Upper Room / Temple']],
  ['love', 'LOVE', '1 Peter 4:8', []],
])(
  'the subject %s has the place of an event that is called so, or told by its verses',
  (subject, topic, ref, places) => {
    // The text has no capital after its first word, so no place can be picked from it as a name.
    const text = `This is about ${subject}.`;
    expect(
      placesFor(subject, [
        { topic, references: 90 },
        { ref, text },
      ]),
    ).toEqual(places);
  },
);

test.each<[string, Answer, string]>([
  ['Zaccheus', { ref: 'Luke 19:1-10', text: '' }, 'Jericho'],
  ['Bartimeus', { ref: 'Mark 10:46-52', text: 'And they came to Jericho' }, 'Jericho'],
])('whoever is called %s is found where they are told of', (name, story, place) => {
  // The person's topic has to come first, since the first answer alone decides whether a name was
  // typed. Its title, ANYBODY, differs from the question on purpose: the place must come from the
  // story, whatever the spelling.
  expect(placesFor(name, [{ topic: 'ANYBODY', references: 1, isPerson: true }, story])).toEqual([place]);
});
