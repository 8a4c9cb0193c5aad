import { caughtUp } from '../../collab/core/live-stamp';
import { joinVersions, type Versions } from '../../lib/store/versions';
import type { Writers } from '../../lib/store/writers';
import { joinRichTextLists, joinRichTexts, type Settle } from './rich-text/join';
import { joinTyped } from './rich-text/join-typed';
import { isRichJSON } from './rich-text/tree';
import type { RichText } from './types';

type JoinTexts = (was: RichText, here: RichText, there: RichText, settle?: Settle) => RichText | undefined;

export interface Reconciled<Version> {
  doc: Version;
  /** Whether both have changed the same words, of which only `mine` are in the document. */
  hasConflict: boolean;
}

/**
 * Joins what was written here with what was written elsewhere, since the version that both began from. One text that both
 * have changed is joined by its paragraphs and sentences; what is being typed at this moment, in two windows, by its words.
 */
export function reconcile<Version extends { updated?: number; writers?: Writers }>(
  base: Version,
  mine: Version,
  theirs: Version,
  joinBoth: JoinTexts = joinTyped,
): Reconciled<Version> {
  let hasConflict = false;

  function joinWritten({ base, one, other }: Versions<unknown>): unknown {
    const both = joinMembers(base, one, other, joinBoth);
    hasConflict ||= both === undefined;
    return both ?? joinMembers(base, one, other, joinBoth, mineFirst);
  }

  const [here, there] = [caughtUp(mine, theirs), caughtUp(theirs, mine)];
  // Their time and writers stand: whoever saves the document gives it later ones.
  const { updated, writers } = theirs;
  const own = { ...here, updated, writers };
  const versions = { base: { ...base, updated, writers }, one: own, other: there, chosen: own };
  return { doc: joinVersions(versions, joinWritten), hasConflict };
}

/** What was written stays, whoever has taken it out. */
const mineFirst: Settle = (_, mine, theirs) => (mine.length > 0 ? mine : theirs);

/** Joins a text that both have changed, or a list of texts; nothing for anything else. */
export function joinMembers(
  was: unknown,
  here: unknown,
  there: unknown,
  joinBoth: JoinTexts,
  settle?: Settle,
): unknown {
  if (areTexts(was) && areTexts(here) && areTexts(there)) {
    const both = joinRichTextLists(was, here, there, joinBoth, settle);
    // A line that is being typed at this moment must not move.
    return joinBoth === joinRichTexts || both?.length === here.length ? both : undefined;
  }
  // Notes begin as plain text, or none, and whoever undoes it all comes back to that. Of a title, no version is a tree.
  const texts = [was ?? '', here, there];
  if (!areTexts(texts) || !texts.some(isRichJSON)) return undefined;
  const [before = '', mine = '', theirs = ''] = texts;
  return joinBoth(before, mine, theirs, settle);
}

const areTexts = (found: unknown): found is RichText[] =>
  Array.isArray(found) && found.every((text) => typeof text === 'string');
