import { isNowhere } from '../../lib/bible/absent-books';
import { tellingWords } from '../../lib/bible/filler';
import { loadScript } from '../../lib/page/load-script';
import { createOwnAnswers } from '../../topics/core/answers';
import type { PlaceSearch } from '../core/page';
import { atlas } from '../core/page-names';
import type { Point } from '../core/records';
import { asksOfEvent, placesAnswering, placesTold } from './answering';
import { isAbsent, isOnlyBegun } from './places';

function anchorOf(id: string): Point | undefined {
  const { eventPlaces = {}, eventPlacesInferred = {} } = window.ATLAS_EXTRA ?? {};
  return eventPlacesInferred[id] ? undefined : eventPlaces[id];
}

/** Who begins so may still be typing a place's name: "where is jer". Whatever else has small words is a sentence. */
const LOOKS_FOR = /^\W*(?:where|what|which|map|show|find)\b/i;

/** The search of every field of the atlas. */
export function createPlaceSearch(field: string, arrived: () => void): PlaceSearch {
  const answersFor = createOwnAnswers(field, arrived);

  /** The events tell where something happened. */
  function loadEvents(): void {
    void loadScript('/bible/timeline-events.js').then((isThere) => isThere && arrived());
  }

  /**
   * The places that are called so, also within a question, "where is Jericho"; those of a story or a book; or those that answer
   * the text. Where something happened, the answer comes first: a wall that fell is no place.
   */
  return (text) => {
    if (isNowhere(text)) return [];
    const [index, set] = [atlas.atlasBuildPlaceIndex(), atlas._atlasToolId];
    const called = () => atlas.atlasSearchPlaces(text, set);
    const named = () => {
      const words = tellingWords(text);
      const found = atlas.atlasSearchPlaces(words.join(' '), set);
      return LOOKS_FOR.test(text) ? found : found.filter((place) => !isOnlyBegun(place, words));
    };
    const told = () => placesTold(index, text, set);
    const answering = () => {
      const [answers, events = []] = [answersFor(text), window.TIMELINE_EVENTS];
      if (!window.TIMELINE_EVENTS) loadEvents();
      return answers && placesAnswering(index, text, { answers, events, anchorOf, set });
    };
    // The story of Eden only names other places.
    if (isAbsent(text)) return called();
    const ways = asksOfEvent(text) ? [answering, told, named] : [called, named, told, answering];
    for (const find of ways) {
      const found = find();
      if (!found || found.length > 0) return found;
    }
    return [];
  };
}
