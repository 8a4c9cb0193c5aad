import { sameJson } from '../../lib/store/json';
import { isRecord, recordIn } from '../../lib/store/storage';
import { joinTextLists, joinTexts } from './rich-text/join';
import { isRichJSON } from './rich-text/tree';
import type { RichText } from './types';

export interface Reconciled<Version> {
  doc: Version;
  /** Whether both have changed one text, of which only `mine` is in the document. */
  hasConflict: boolean;
}

/**
 * Joins what was written here with what was written elsewhere, since the version that both began from. One text that both
 * have changed is joined by its paragraphs and sentences, unless it is being typed at this moment.
 */
export function reconcile<Version extends { updated?: number }>(
  base: Version,
  mine: Version,
  theirs: Version,
  joinsTexts = false,
): Reconciled<Version> {
  let hasConflict = false;

  function join(was: unknown, here: unknown, there: unknown): unknown {
    if (sameJson(here, was)) return there;
    if (sameJson(there, was) || sameJson(here, there)) return here;
    // A part that one has deleted and the other written in stays.
    if (here === undefined || there === undefined) return here ?? there;
    if (isRecord(here) && isRecord(there)) {
      const members = Object.keys({ ...here, ...there });
      const earlier = recordIn(was);
      return Object.fromEntries(members.map((name) => [name, join(earlier[name], here[name], there[name])]));
    }
    const [before, ours, others] = [was, here, there].map(byId);
    if (before && ours && others) {
      return orderOf(before, ours, others).flatMap(
        (id) => join(before.get(id), ours.get(id), others.get(id)) ?? [],
      );
    }
    const both = joinWritten(was, here, there);
    hasConflict ||= both === undefined;
    return both ?? here;
  }

  function joinWritten(was: unknown, here: unknown, there: unknown): unknown {
    if (areTexts(was) && areTexts(here) && areTexts(there)) {
      const both = joinTextLists(was, here, there, joinsTexts);
      // A line that is being typed at this moment must not move.
      return joinsTexts || both?.length === here.length ? both : undefined;
    }
    if (!joinsTexts || !isRichJSON(here) || !isRichJSON(there)) return undefined;
    return joinTexts(String(was ?? ''), String(here), String(there));
  }

  const { updated } = theirs;
  return { doc: join({ ...base, updated }, { ...mine, updated }, theirs) as Version, hasConflict };
}

const areTexts = (found: unknown): found is RichText[] =>
  Array.isArray(found) && found.every((text) => typeof text === 'string');

type Parts = Map<unknown, unknown>;

/** A list's parts by their ids; nothing for a list whose entries can't be told apart. */
function byId(list: unknown): Parts | undefined {
  if (!Array.isArray(list) || !list.every(isRecord)) return undefined;
  const parts = new Map(list.map((part) => [part.id ?? part.ref, part]));
  return parts.size === list.length ? parts : undefined;
}

/** The ids in the order of the one who has changed it. A part that only the other has follows its neighbour there. */
function orderOf(before: Parts, ours: Parts, others: Parts): unknown[] {
  const [leading, second] = sameJson([...ours.keys()], [...before.keys()]) ? [others, ours] : [ours, others];
  const order = [...leading.keys()];
  let place = 0;
  for (const id of second.keys()) {
    if (!order.includes(id)) order.splice(place, 0, id);
    place = order.indexOf(id) + 1;
  }
  return order;
}
