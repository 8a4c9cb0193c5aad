import { oneLine } from '../../lib/basics/wording';
import { missingOf, readPassages } from '../../lib/bible/references';
import { phrase } from '../../lib/page/translate';
import { listIn } from '../../lib/store/storage';
import { type Answer, EVIDENCE_FIRST } from '../core/deep/replies';
import { answerInFull } from '../core/in-full';
import { textOf } from '../core/text';
import type { ChatTurn } from '../core/types';

export const SOURCE_TOOL = 'Deep Research';
const TITLE_LENGTH = 80;

export interface Report {
  title: string;
  /** With the signs of its headings and bold text, which the notebook and the builder read. */
  body: string;
  /** The same as it reads on the page. */
  plain: string;
  refs: { ref: string; text: string; sourceTool: string }[];
}

/** An answer as it is copied, and as it goes to the notebook and the tray. */
export function turnPlainText(turn: Answer): Report {
  const question = oneLine(turn.q || turn.question);
  const verses = turn.claims.flatMap(({ scripture }) =>
    scripture.filter(({ ref }) => ref && !missingOf(readPassages(ref))),
  );
  // Whoever builds on an answer takes its claims, and not what others object to them.
  const handedOn = { ...turn, objections: [] };
  return {
    title: question
      ? phrase`Deep Research: ${question.slice(0, TITLE_LENGTH)}`
      : phrase('Deep Research report'),
    body: answerInFull(handedOn, String),
    plain: answerInFull(handedOn),
    refs: verses.map(({ ref, text }) => ({ ref, text, sourceTool: SOURCE_TOOL })),
  };
}

/** What is stored of a reply. Its lists stay as they came. */
export function turnOf(q: string, reply: Record<string, unknown>): Partial<ChatTurn> {
  const grounds = { sources: listIn(reply.sources), mode: textOf(reply.mode) || null };
  if (reply.answer_type !== EVIDENCE_FIRST) return { q, answer: textOf(reply.answer), ...grounds };
  return {
    q,
    answer_type: EVIDENCE_FIRST,
    thesis: textOf(reply.thesis),
    claims: listIn(reply.claims),
    objections: listIn(reply.objections),
    summary: textOf(reply.summary),
    ...grounds,
  };
}
