import type { ContentString, ID, Item, Text as SharedText, Snapshot } from 'yjs';
import { fromBase64 } from '../../../lib/basics/base64';
import { sentencesOf } from '../../../lib/live/same-words';
import type { Said } from '../../../lib/live/updates';
import { deletionsBy, isNumberOf } from '../../../lib/live/writers';
import { isLaterVersion } from './compare';

type Library = typeof import('yjs');
type Deletions = Snapshot['ds'];
interface Letter {
  letter: string;
  id: ID;
}

/**
 * What is deleted in a text that was in the state `then` as its session ended. Of their own last words, each deletes what they
 * like, and of others' none. A sentence in which others have written since is corrected at most: they go on with the old one.
 */
export function lastDeletions(Y: Library, texts: SharedText[], then: Snapshot, said: Said[]): Deletions {
  const deletionsTo = (extent: Map<number, number>) =>
    said.flatMap(({ update, by }) => {
      try {
        return [{ by, deletions: deletionsBy(Y, by, fromBase64(update), extent) }];
      } catch {
        // Nothing of it was taken in.
        return [];
      }
    });
  const own = deletionsTo(new Map()).map(({ deletions }) => deletions);
  const gone = Y.mergeDeleteSets([then.ds, ...own]);
  const sentences = texts.flatMap((text) => sentencesIn(Y, text, gone));
  const isLast = ({ client, clock }: ID) => clock >= (then.sv.get(client) ?? 0);
  const counting = deletionsTo(then.sv).map(({ by, deletions }) => {
    const isTorn = (sentence: Letter[]) =>
      sentence.some(({ id }) => isLast(id) && !isNumberOf(by, id.client)) &&
      !isLaterVersion(textOf(sentence), textOf(sentence.filter(({ id }) => !Y.isDeleted(deletions, id))));
    return without(Y, deletions, sentences.filter(isTorn).flat());
  });
  return Y.mergeDeleteSets([gone, ...counting]);
}

/** So many wrong letters may stand there as a session ends, and be taken back a moment later. */
const LONGEST_SLIP = 2;

/**
 * Whether something of a text that stood there in the state `then` is among what is deleted. Otherwise words have only come to it,
 * or somebody has corrected a word while they typed their last ones, after the state `end`.
 */
export function hasLost(
  Y: Library,
  text: SharedText,
  then: Snapshot,
  deletions: Deletions,
  end = then,
): boolean {
  const isIn = ({ sv }: Snapshot, { client, clock }: ID) => clock < (sv.get(client) ?? 0);
  const lost = sentencesIn(Y, text, then.ds)
    .flat()
    .filter(({ id }) => isIn(then, id) && Y.isDeleted(deletions, id));
  return lost.filter(({ id }) => isIn(end, id)).length > LONGEST_SLIP || /\S\s+\S/.test(textOf(lost));
}

const textOf = (letters: Letter[]) => letters.map(({ letter }) => letter).join('');

function sentencesIn(Y: Library, text: SharedText, gone: Deletions): Letter[][] {
  const letters: Letter[] = [];
  for (let item: Item | null = text._start; item; item = item.right) {
    const { client, clock } = item.id;
    const { str = '' } = item.content as Partial<ContentString>;
    for (const [index, letter] of str.split('').entries()) {
      const id = Y.createID(client, clock + index);
      if (!Y.isDeleted(gone, id)) letters.push({ letter, id });
    }
  }
  let end = 0;
  return sentencesOf(textOf(letters)).map(({ length }) => {
    end += length;
    return letters.slice(end - length, end);
  });
}

/** The deletions but for some letters. A stretch may claim any length, so it is cut at those, and not gone through. */
function without(Y: Library, deletions: Deletions, letters: Letter[]): Deletions {
  const rest = Y.createDeleteSet();
  for (const [client, ranges] of deletions.clients) {
    const staying = letters.flatMap(({ id }) => (id.client === client ? id.clock : [])).sort((a, b) => a - b);
    const going = ranges.flatMap(({ clock, len }) => {
      const end = clock + len;
      const cuts = [...staying.filter((at) => at >= clock && at < end), end];
      return cuts.map((cut, index) => {
        const start = (cuts[index - 1] ?? clock - 1) + 1;
        return { clock: start, len: cut - start };
      });
    });
    const left = going.filter(({ len }) => len > 0);
    if (left.length > 0) rest.clients.set(client, left);
  }
  return rest;
}
