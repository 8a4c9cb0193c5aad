import { caughtUp } from '../../collab/core/live-stamp';
import type { Three } from '../../lib/store/join/places';
import { joinVersions, type Versions } from '../../lib/store/versions';
import type { Writers } from '../../lib/store/writers';
import { withJoinedNotes, withMovedNotes } from './rich-text/between-sections';
import { joinRichTextLists, joinRichTexts, type Settle } from './rich-text/join';
import { joinTyped, joinTypedLists } from './rich-text/join-typed';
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

  let versions: Three<Version> = [base, caughtUp(mine, theirs), caughtUp(theirs, mine)];
  if (joinBoth === joinTyped) versions = withoutMoves(versions);
  if (joinBoth === joinRichTexts) {
    const joined = withJoinedNotes(versions);
    hasConflict = !joined;
    versions = joined ?? withJoinedNotes(versions, mineFirst) ?? versions;
  }
  // Their time and writers stand: whoever saves the document gives it later ones.
  const { updated, writers } = theirs;
  const [was, one, other] = versions.map((version) => ({ ...version, updated, writers })) as Three<Version>;
  const doc = joinVersions({ base: was, one, other, chosen: one }, joinWritten);
  return { doc, hasConflict };
}

/** The versions with whatever one has moved in the same place in all of them: then only the words are left to join. */
function withoutMoves<Version extends { updated?: number; writers?: Writers }>(
  versions: Three<Version>,
): Three<Version> {
  const [base, mine, theirs] = versions;
  const [movedHere, movedThere] = [withMovedNotes(base, mine), withMovedNotes(base, theirs)];
  if (movedHere === base && movedThere === base) return versions;
  const follow = (version: Version, moved: Version) => reconcile(base, version, moved, joinRichTexts).doc;
  const [here, there] = [follow(mine, movedThere), follow(theirs, movedHere)];
  return [follow(movedHere, movedThere), here, there];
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
  // Of what one has deleted and brought back, nothing is known to have been there before.
  const before = was ?? (Array.isArray(here) ? [] : '');
  if (areTexts(before) && areTexts(here) && areTexts(there)) {
    return joinBoth === joinRichTexts
      ? joinRichTextLists(before, here, there, settle)
      : joinTypedLists(before, here, there, joinBoth, settle);
  }
  // Notes begin as plain text, or none, and whoever undoes it all comes back to that. Of a title, no version is a tree.
  const texts = [before, here, there];
  if (!areTexts(texts) || !texts.some(isRichJSON)) return undefined;
  const [first = '', mine = '', theirs = ''] = texts;
  return joinBoth(first, mine, theirs, settle);
}

const areTexts = (found: unknown): found is RichText[] =>
  Array.isArray(found) && found.every((text) => typeof text === 'string');
