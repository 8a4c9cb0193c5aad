import { escapeRegExp } from '../../../lib/basics/markup';
import { headingIn, isReceivedBefore } from '../../../shared/friends/core/earlier-gift';
import { ownVersions } from '../history';
import { hashBody } from '../text/hash-body';
import { countNoteWords } from '../text/word-count';
import type { NotebookNote } from '../types';

/**
 * A note with what a friend said to its owner beside its text, where it came with that in there. Its first version tells which
 * words were theirs; without one, all between the quotation marks are. A locked note can't tell until it is open.
 */
export function withGiftBeside(note: NotebookNote): NotebookNote {
  if (!isReceivedBefore(note) || note.encrypted) return note;
  const { body, history } = note;
  const [first = { ts: note.updatedAt, body }] = ownVersions(note);
  const heading = headingIn(first.body, first.ts === note.createdAt);
  const [sender] = heading.split('“');
  // Somebody may have corrected what their friend wrote.
  const gift = [heading, headingIn(body)].find(
    (words) => words.startsWith(`${sender}“`) && without(body, words) !== undefined,
  );
  if (!gift) return { ...note, gift: '' };
  const versions = history?.map((version) => {
    const text = without(version.body, gift);
    return text === undefined ? version : { ...version, body: text, wc: countNoteWords(text) };
  });
  const text = without(body, gift) ?? body;
  return {
    ...note,
    gift,
    body: text,
    ...(versions && { history: versions }),
    // What the assistant has made of the text still belongs to it.
    ...(note.aiBodyHash === hashBody(body) && { aiBodyHash: hashBody(text) }),
  };
}

/** The owner may have made a line a quotation, an item of a list or a heading since. */
const SIGNS = '[>#*+_\\d. -]*';

/** A text without a heading's lines, and with all that its owner has written before, between and behind them. */
function without(text: string, heading: string): string | undefined {
  const lines = heading.split('\n').filter((line) => line.trim());
  const own: string[] = [];
  let end = 0;
  for (const [index, line] of lines.entries()) {
    const find = (start: string) => {
      const place = new RegExp(`${start}${escapeRegExp(line)}[*_]*`, 'gm');
      place.lastIndex = end;
      return place.exec(text);
    };
    // Somebody may have written before it in its line. A single word may be their own.
    const found = find(`^${SIGNS}`) ?? (/[ ”]/.test(line) ? find('') : null);
    if (!found && index === 0) return undefined;
    if (!found) continue;
    own.push(text.slice(end, found.index));
    end = found.index + found[0].length;
  }
  return [...own, text.slice(end)].reduce(joined);
}

/** Two pieces of a text, as far apart as either was from what stood between them. */
function joined(one: string, other: string): string {
  const [, start = '', rest = ''] = /^ *(\n*)(.*)$/s.exec(other) ?? [];
  // A quotation's empty lines have its sign.
  if (/^[>\s]*$/.test(one)) return start.slice(2) + rest;
  const text = one.replace(/\n*$/, '');
  const end = one.slice(text.length);
  return text + (start.length > end.length ? start : end) + rest;
}
