import { meantVerses } from '../../lib/bible/meant-verses';
import { type Answer, type AnswerSources, answersTo } from './answers';
import { answerWith, MOST_ANSWERS, passageOf } from './as-answers';

/** The verses for a text, to choose from: those among its answers, and then others that have its very words. */
export function versesTo(text: string, sources: AnswerSources): Answer[] {
  const answers = answersTo(text, sources).filter((answer) => 'ref' in answer);
  const isAnswer = (ref: string) => answers.some((answer) => answer.ref === ref);
  const others = meantVerses(text, sources.rowsOf, sources.aids)
    .filter(({ isQuoted }) => isQuoted)
    .slice(0, MOST_ANSWERS)
    .map(passageOf)
    .map(answerWith(sources))
    .filter(({ ref }) => !isAnswer(ref));
  return [...answers, ...others].slice(0, MOST_ANSWERS);
}
