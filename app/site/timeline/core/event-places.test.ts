/*
 * Holds the hand-written links from events to atlas places against the atlas's own data: that they
 * cover the expected events, that the named place exists on the named map and tells of the event's
 * passages, and that it lies near the event's own mark. Known exceptions are listed by id, so a
 * new event or a renamed place shows up here.
 */
import { expect, test } from 'vitest';
import { placesForPassage } from '../../atlas/core/passages';
import { indexEntry, placeNamed } from '../../atlas/engine/places';
import { BUILT_IN_PLACES } from '../../atlas/sets/built-in';
import { eventPlaces } from '../../atlas/thematic/event-anchors';
import { TIMELINE_EVENTS } from '../../bible/timeline-events';
import { withBookName } from './books';
import { EVENT_PLACES } from './event-places';

const index = BUILT_IN_PLACES.flatMap((place) => indexEntry(place) ?? []);

test('all events but nine have a place', () => {
  expect(EVENT_PLACES.size).toBe(97);
  expect(TIMELINE_EVENTS.flatMap(({ id }) => (EVENT_PLACES.has(id) ? [] : id)).join(' ')).toBe(
    'creation fall cain_abel enoch noahic_covenant bronze_serpent gideon inter_period hebrews_written',
  );
});

test('the place is on the map that is opened, and tells of the event; without one, the event has a mark', () => {
  // An event with no link at all passes here; one whose link has an empty place needs a mark of
  // its own.
  const astray = TIMELINE_EVENTS.filter(({ id, refs }) => {
    const { place = '', tool = '' } = EVENT_PLACES.get(id) ?? {};
    if (!place) return !eventPlaces[id] && EVENT_PLACES.has(id);
    const found = placeNamed(index, place, tool);
    const passages = refs.map(withBookName).join('; ');
    return found?.tool !== tool || !placesForPassage(passages, [found]).some(({ _score }) => _score > 1);
  });
  // Their places tell of the same in another chapter.
  const alike = ['abraham_call', 'hosea_prophecy', 'esther', 'paul_missionary'];
  // The exact list is compared, so an exception that no longer applies has to be taken out too.
  expect(astray.map(({ id }) => id)).toEqual(alike);
});

test("the place is where the event has its own mark, within a day's journey", () => {
  const away = [...EVENT_PLACES].flatMap(([id, { place, tool }]) => {
    const [mark, found] = [eventPlaces[id], place ? placeNamed(index, place, tool) : undefined];
    if (!mark || !found) return [];
    const [north, east] = [found.c[0] - mark[0], found.c[1] - mark[1]];
    // A degree of latitude is about 111 km, and one of longitude shrinks with the cosine of the
    // latitude: at 32° north it is about 94 km.
    const km = 111 * Math.hypot(north, east * Math.cos((mark[0] * Math.PI) / 180));
    return km > 30 ? `${id} leads to ${place}, ${Math.round(km)} km away` : [];
  });
  // Abraham was called in Ur first, and again in Haran.
  expect(away.filter((found) => !found.startsWith('abraham_call '))).toEqual([]);
});
