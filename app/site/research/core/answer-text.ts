import { oneLine } from '../../lib/basics/wording';
import { readPassages, sameFor } from '../../lib/bible/references';
import { isRecord, listIn } from '../../lib/store/storage';
import { labelOf } from './deep/verse-keys';
import { textOf } from './text';
import type { ChatSession, ChatTurn } from './types';

type Found = Record<string, unknown>;

/** The answers that are stored as records: which of their members are read, in this order, and what follows in each. */
const GUIDE = {
  sections: 'verses context structure keywords xrefs doctrine application questions sermon witnesses'.split(
    ' ',
  ),
  lists: ['refs', 'points', 'scripture'],
};
const EVIDENCE = {
  sections: ['thesis', 'claims', 'objections', 'summary'],
  lists: ['scripture', 'corpus'],
};
const TRACE = { sections: ['summary', 'stages'], lists: ['verses', 'witnesses'] };

/** The members of such records that are written for people, as their keys and codes aren't. */
const PROSE =
  `text book_overview literary_context audience_setting lemma translit gloss short_def point application
  thesis heading title era summary snippet claim objection response quote`.split(/\s+/);

/** A turn's answer as text. A guide, a trace or an evidence answer is quoted by what it says. */
export function answerOf(turn: Partial<ChatTurn>): string {
  const { a, answer, trace } = turn;
  if (isRecord(a)) return proseOf(a, GUIDE) || textOf(a.ref);
  if (isRecord(trace)) return proseOf(trace, TRACE);
  return textOf(a) || textOf(answer) || proseOf(turn, EVIDENCE);
}

function proseOf(found: Found, { sections, lists }: typeof GUIDE): string {
  const linesOf = (part: unknown): string[] => {
    if (Array.isArray(part)) return part.flatMap(linesOf);
    if (!isRecord(part)) return [textOf(part)];
    const verse = labelOf({ ref: textOf(part.ref), canonical: textOf(part.canonical) });
    const own = [verse, ...PROSE.map((member) => textOf(part[member]))].filter(Boolean);
    return [own.join(' '), ...lists.flatMap((member) => linesOf(listIn(part[member])))];
  };
  return sections
    .flatMap((section) => linesOf(found[section]))
    .filter(Boolean)
    .join('\n');
}

/**
 * The first of these sessions whose answer is that of a mode to this very question. A passage is the same however it was typed,
 * and the guide to it may tell of a longer one, by which it is known from then on.
 */
export function sessionAnswering(sessions: ChatSession[], mode: string, q: string): ChatSession | undefined {
  const plain = (question: unknown) => oneLine(textOf(question)).toLowerCase();
  const passageOf = (question: unknown) => sameFor(readPassages(textOf(question)));
  const [asked, passage] = [plain(q), passageOf(q)];
  const isAsked = (question: unknown) =>
    plain(question) === asked || (passage !== '' && passageOf(question) === passage);
  return sessions.find((session) => {
    const last = session.turns.at(-1);
    if (session.mode !== mode || !last) return false;
    const isThis = isAsked(last.q) || (isRecord(last.a) && isAsked(last.a.ref));
    return isThis && answerOf(last) !== '';
  });
}
