import { escapeRegExp } from '../../../lib/basics/markup';
import { oneLine, withEllipsis } from '../../../lib/basics/wording';
import { namesIn } from '../../core/names';
import type { PlaceIndexEntry, RouteDef } from '../../core/records';
import { refPieces } from '../../core/ref-links';
import { ALSO_NAMED, belongTogether } from './also-named';

interface AboutPlace {
  ref: string;
  /** The place's name. */
  answer: string;
  /** A hint; may be empty. */
  note: string;
  place: PlaceIndexEntry;
}

export type ChoiceQuestion = AboutPlace & { kind: 'mcq'; options: string[] };
export type LocateQuestion = AboutPlace & { kind: 'locate' };
export type OrderQuestion = { kind: 'order'; ref: string; label: string; stops: string[] };
export type AtlasStudyQuestion = ChoiceQuestion | LocateQuestion | OrderQuestion;

/** What a session is made of. */
export interface Material {
  tool: string;
  /** The places of all sets. */
  index: PlaceIndexEntry[];
  routes: RouteDef[];
  /** What the place's popup says of it. */
  popupNote(place: PlaceIndexEntry): string;
  /** The places that have a verse of the reference. */
  placesOf(ref: string): PlaceIndexEntry[];
}

const MAX_QUESTIONS = 8;
const MAX_ORDER_QUESTIONS = 2;
const MAX_STOPS = 8;
const OPTIONS = 4;
const MAX_HINT = 220;

export function shuffled<T>(list: readonly T[]): T[] {
  const rest = [...list];
  return list.flatMap(() => rest.splice(Math.floor(Math.random() * rest.length), 1));
}

/** The text on one line, and of this length at most. */
export function shortened(text: string, length: number): string {
  return withEllipsis(oneLine(text), length, length - 1);
}

/** The hint with a blank for each name that the answer holds. */
export function withoutAnswer(hint: string, answer: string): string {
  const name = /\p{Lu}[\p{L}-]+/gu;
  const telling = new Set(answer.match(name));
  return hint.replace(name, (word) => (word !== 'The' && telling.has(word) ? '____' : word));
}

/** A session's questions: first routes to put in order, then places to name, then places to find; no place twice. */
export function buildQuestions(material: Material): AtlasStudyQuestion[] {
  const places = material.index.filter(({ name, tool }) => name && tool === material.tool);
  const questions: AtlasStudyQuestion[] = orderQuestions(material.routes);
  const asked = new Set<string>();

  function fill(
    candidates: PlaceIndexEntry[],
    ask: (about: AboutPlace) => AtlasStudyQuestion | undefined,
  ): void {
    for (const place of shuffled(candidates)) {
      if (questions.length >= MAX_QUESTIONS || asked.has(place.name)) continue;
      const question = ask({ ref: place.ref, answer: place.name, note: hintFor(place, material), place });
      if (!question) continue;
      questions.push(question);
      asked.add(place.name);
    }
  }

  // "(church tradition)" points at no place.
  const referenced = places.filter(({ ref }) => refPieces(ref).some(({ target }) => target));
  fill(referenced, (about) => choiceQuestion(about, material));
  fill(places, (about) => ({ kind: 'locate', ...about }));
  return shuffled(questions);
}

function orderQuestions(routes: RouteDef[]): OrderQuestion[] {
  return routes
    .filter(({ isNoJourney }) => !isNoJourney)
    .map(({ label, ref, data }): OrderQuestion => {
      return {
        kind: 'order',
        label: label || 'Route',
        ref,
        stops: data.map(({ name }) => name).filter(Boolean),
      };
    })
    .filter(({ stops }) => stops.length >= 2 && stops.length <= MAX_STOPS)
    .slice(0, MAX_ORDER_QUESTIONS);
}

/** Whether two names have a place in common, as "Return to Antioch" and "Antioch (Syria)". */
export function areAlike(place: string, other: string): boolean {
  const holds = (name: string, part: string) => new RegExp(`\\b${escapeRegExp(part)}\\b`).test(name);
  return (
    namesIn(place).some((part) => holds(other, part)) || namesIn(other).some((part) => holds(place, part))
  );
}

/**
 * A choice between names. The wrong ones come from the same set, unless it has too few names, and none of them fits the
 * reference too, is named in its verses, or could be mistaken for the right one.
 */
function choiceQuestion(about: AboutPlace, { index, tool, placesOf }: Material): ChoiceQuestion | undefined {
  const fitting = [about.place, ...placesOf(about.ref), ...index.filter(({ ref }) => ref === about.ref)];
  const named = ALSO_NAMED.get(about.ref) ?? [];
  const isRightToo = (name: string) =>
    fitting.some((place) => areAlike(name, place.name)) ||
    belongTogether(name, about.answer) ||
    namesIn(name).some((part) => named.includes(part));
  const namesOf = (places: PlaceIndexEntry[]) => [...new Set(places.map(({ name }) => name).filter(Boolean))];
  const own = namesOf(index.filter((place) => place.tool === tool));
  const others = own.length < OPTIONS ? namesOf(index) : [];
  const pool = [own, others].flatMap((names) => shuffled(names.filter((name) => !isRightToo(name))));
  const options = [about.answer, ...new Set(pool)].slice(0, OPTIONS);
  return options.length >= 2 ? { kind: 'mcq', ...about, options: shuffled(options) } : undefined;
}

/** The hint for a place: the note on this very visit. Another's would tell of another passage, and so of other places. */
function hintFor(place: PlaceIndexEntry, { routes, popupNote }: Material): string {
  const visit = routes
    .flatMap(({ data }) => data)
    .find(({ name, ref, note }) => name === place.name && ref === place.ref && note);
  return shortened(visit?.note ?? popupNote(place), MAX_HINT);
}
