import { expect, test } from 'vitest';
import { TIMELINE_EVENTS as events } from '../../bible/timeline-events';
import type { Answer } from '../../shared/quick-answers/answers';
import { BUILT_IN_PLACES } from '../sets/built-in';
import { eventPlaces } from '../thematic/event-anchors';
import { placesAnswering } from './answering';
import { indexEntry } from './places';

const index = BUILT_IN_PLACES.flatMap((place) => indexEntry(place) ?? []);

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
  ['where is the garden of Eden', { ref: 'Genesis 2:8-25', text: '' }, []],
  ['how do I forgive', { ref: 'Acts 2:38', text: '' }, []],
])('%s, answered by %o: %j', (question, answer, places) => {
  const found = placesAnswering(index, question, {
    answers: [answer],
    events,
    anchorOf: (id) => eventPlaces[id],
    set: 'ane',
  });
  expect(found.map(({ name }) => name)).toEqual(places);
});
