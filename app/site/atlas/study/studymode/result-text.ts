/*
 * Writes a session as plain text, with a line for each missed question or a single line of praise
 * where there is none.
 */
import { phrase } from '../../../lib/page/translate';
import { shortened } from './questions';
import { answerOf, promptOf, type Session, scoreText } from './session';

export const PERFECT = 'Perfect score — nothing missed.';

/**
 * The title must stay alone on the first line, because addToJourney cuts that line off.
 */
export function resultText(session: Session): string {
  // A question asked by its reference has it in the prompt already, so it is added only where the
  // prompt lacks it.
  const missed = session.missed.map((question) => {
    const [prompt, { ref }] = [promptOf(question), question];
    const line = `• ${shortened(prompt, 120)} → ${answerOf(question)}`;
    return ref && !prompt.includes(ref) ? `${line} (${ref})` : line;
  });
  const review = missed.length > 0 ? [phrase('Missed:'), ...missed] : [phrase(PERFECT)];
  return [
    phrase`Atlas Study — ${phrase(session.label)}`,
    phrase`Score: ${scoreText(session)}`,
    '',
    ...review,
  ].join('\n');
}
