import { oneLine } from '../../lib/basics/wording';
import { phrase } from '../../lib/page/translate';
import { listIn } from '../../lib/store/storage';
import { type Answer, EVIDENCE_FIRST } from '../core/deep/replies';
import { textOf } from '../core/text';
import type { ChatTurn } from '../core/types';

export const SOURCE_TOOL = 'Deep Research';
const TITLE_LENGTH = 80;

export interface Report {
  title: string;
  body: string;
  refs: { ref: string; text: string; sourceTool: string }[];
}

/** An answer as it is copied, and as it goes to the notebook and the tray. */
export function turnPlainText(turn: Answer): Report {
  const question = oneLine(turn.q || turn.question);
  const isEvidence = turn.answer_type === EVIDENCE_FIRST;
  const claims = isEvidence ? turn.claims : [];
  const versesOf = ({ scripture }: Answer['claims'][number]) => scripture.filter(({ ref }) => ref);
  const evidence = [
    turn.thesis,
    ...claims.flatMap((claim) => [
      claim.claim && `• ${claim.claim}`,
      ...versesOf(claim).map(({ ref, text }) => `   ${ref}${text && ` — ${text}`}`),
    ]),
    turn.summary && phrase`Summary: ${turn.summary}`,
  ];
  const sources = turn.sources.map(
    ({ doc_title, ordinal }) => doc_title && phrase`Source: ${doc_title + (ordinal && ` §${ordinal}`)}`,
  );
  return {
    title: question
      ? phrase`Deep Research: ${question.slice(0, TITLE_LENGTH)}`
      : phrase('Deep Research report'),
    body: [...(isEvidence ? evidence : [turn.answer]), ...sources].filter(Boolean).join('\n\n').trim(),
    refs: claims.flatMap(versesOf).map(({ ref, text }) => ({ ref, text, sourceTool: SOURCE_TOOL })),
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
