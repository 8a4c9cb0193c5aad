/*
 * Checks the table of event places against the timeline's events and the atlas's own data. The
 * first test compares ids, the second looks up each name as the atlas would, and the third
 * measures how far the result lies from the known site. The last two share one index of all
 * places.
 */
import { expect, test } from 'vitest';
import { indexEntry, placeNamed } from '../atlas/engine/places';
import { BUILT_IN_PLACES } from '../atlas/sets/built-in';
import { eventPlaces, eventPlacesInferred } from '../atlas/thematic/event-anchors';
import { THEMATIC } from '../atlas/thematic/thematic';
import { TIMELINE_EVENTS } from '../bible/timeline-events';
import { EVENT_PLACES } from './event-places';

/**
 * Each place takes the id of its set along, by which a lookup can prefer one set.
 */
const thematic = THEMATIC.flatMap(({ set }) => set.places.map((place) => ({ ...place, tool: set.id })));
/**
 * Places without an index entry drop out here.
 */
const index = [...BUILT_IN_PLACES, ...thematic].flatMap((place) => indexEntry(place) ?? []);

test('all events but nine have a place', () => {
  // An id entered under two sets counts once, as the map keeps the last.
  expect(EVENT_PLACES.size).toBe(97);
  expect(TIMELINE_EVENTS.flatMap(({ id }) => (EVENT_PLACES.has(id) ? [] : id)).join(' ')).toBe(
    'creation fall cain_abel enoch noahic_covenant bronze_serpent gideon inter_period hebrews_written',
  );
});

test('the atlas finds each in the set that is named, or else at its true site in another', () => {
  const elsewhere = [...EVENT_PLACES].flatMap(([id, { place, tool }]) => {
    const found = placeNamed(index, place, tool);
    // A place found nowhere is listed as well, with no name.
    return found?.tool === tool ? [] : [[id, found?.name]];
  });
  // These are the names found, not those asked for: "Mount Carmel" leads to "Carmel — Elijah's
  // Contest".
  expect(Object.fromEntries(elsewhere)).toEqual({
    // No map has Ararat.
    flood: undefined,
    conquest: 'Jericho',
    samson: 'Philistia',
    david_goliath: 'Valley of Elah',
    temple_built: 'Jerusalem',
    elijah: "Carmel — Elijah's Contest",
    zephaniah: 'Jerusalem',
    habakkuk: 'Jerusalem',
    obadiah: 'Edom',
    haggai: 'Second Temple',
    malachi: 'Second Temple',
    john_baptist_birth: 'Judean Hill Country',
    transfiguration: 'Mt. of Transfiguration (tradition)',
    great_commission: 'Galilee (commission)',
    paul_conversion: 'Damascus',
    jerusalem_council: 'Jerusalem',
    john_revelation: 'Patmos',
  });
});

test('the place found is where the event happened', () => {
  const far = [...EVENT_PLACES].filter(([id, { place, tool }]) => {
    const found = placeNamed(index, place, tool)?.c;
    const site = eventPlaces[id];
    // Without two points there is nothing to measure, and an inferred site proves nothing.
    if (!found || !site || id in eventPlacesInferred) return false;
    // Offsets of 0.3 and 0.5 make about 0.58, which is too far.
    return Math.hypot(found[0] - site[0], found[1] - site[1]) > 0.5;
  });
  // Abraham was called in Ur, and again in Haran; the sea is named at the camp before it; no map has Saul's Gibeah.
  expect(far.map(([id]) => id).toSorted()).toEqual(['abraham_call', 'exodus_egypt', 'saul_reign']);
});
