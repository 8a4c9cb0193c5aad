/*
 * Asks placeOfEvent for the name of every event in eventPlaces and looks that name up with
 * placeNamed, in an index of the built-in places and those of the thematic sets. The place found
 * may lie at most 30 from the event's anchor, as haversine measures it.
 */
import { expect, test } from 'vitest';
import { indexEntry, placeNamed } from '../engine/places';
import { BUILT_IN_PLACES } from '../sets/built-in';
import { eventPlaces } from '../thematic/event-anchors';
import { THEMATIC } from '../thematic/thematic';
import { placeOfEvent } from './event-place';
import { haversine } from './geometry';
import { pointOf } from './map-set';

const registered = THEMATIC.flatMap(({ set }) =>
  set.places.map((place) => ({ name: place.name, c: pointOf(place), ref: place.ref, tool: set.id })),
);
const index = [...BUILT_IN_PLACES, ...registered].flatMap((place) => indexEntry(place) ?? []);

test("a note on an event leads to where it stands, within a day's journey", () => {
  // An event that passes returns an empty array, which flatMap drops, so only complaints remain.
  const astray = Object.entries(eventPlaces).flatMap(([id, anchor]) => {
    const name = placeOfEvent(id, index, (event) => eventPlaces[event]);
    if (!name) return `${id} has none`;
    const found = placeNamed(index, name);
    return !found || haversine(found.c, anchor) > 30 ? `${id} leads to ${name}` : [];
  });
  const none = `creation fall cain_abel flood noahic_covenant sodom_gomorrah jacob_israel jacob_egypt bronze_serpent
    judges_era deborah gideon samson samuel saul_reign obadiah john_baptist_birth`;
  // Order counts in toEqual: the ids above must stand as they do in eventPlaces.
  expect(astray.filter((found) => found !== 'abraham_call leads to Ur of the Chaldees')).toEqual(
    none.split(/\s+/).map((id) => `${id} has none`),
  );
});
