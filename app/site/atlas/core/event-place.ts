import { EVENT_PLACES } from '../../timeline/core/event-places';
import type { PlaceIndexEntry, Point } from './records';

/** The place of an event, by a name that the atlas finds again. Some stand where none of its maps has one. */
export function placeOfEvent(
  id: string,
  index: PlaceIndexEntry[],
  anchorOf: (id: string) => Point | undefined,
): string | undefined {
  const anchor = anchorOf(id);
  const isHere = (spot?: Point) => anchor !== undefined && String(spot) === String(anchor);
  const own = EVENT_PLACES.get(id)?.place || index.find(({ c }) => isHere(c))?.name;
  // Sinai's events share a spot that is no place's, but one of them says what it is called.
  return own ?? [...EVENT_PLACES].find(([other, { place }]) => place && isHere(anchorOf(other)))?.[1].place;
}
