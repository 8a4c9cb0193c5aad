/*
 * Holds the rules of the quiz as functions that take a session and return the next one, without
 * touching the page or the map. newSession leads into nextQuestion, withAnswer judges the question
 * shown, and nextQuestion clears the verdict for the one after it. A step that isn't allowed gives
 * back the same session, so callers needn't check first. The wording of answers and prompts is
 * here too, since judging and reporting both rest on it.
 */
import { percentOf } from '../../../lib/basics/values';
import { phrase } from '../../../lib/page/translate';
import { haversine } from '../../core/geometry';
import type { Point } from '../../core/records';
import { type AtlasStudyQuestion, shortened, shuffled } from './questions';

/** A chosen name, the stops in the user's order, a spot of the map, or giving up. */
export type Answer = { choice: string } | { order: string[] } | { spot: Point } | 'skipped';

export interface Verdict {
  isRight: boolean;
  lead: string;
  choice?: string;
  /** How near a click has come. */
  distance?: string;
}

export interface Session {
  /** The map set that it was made for, whichever is loaded meanwhile. */
  tool: string;
  label: string;
  questions: AtlasStudyQuestion[];
  /** Of the question that is shown; after the last, their number. */
  index: number;
  score: number;
  /**
   * An answered question ends up either here or in the score, so the two together give the number
   * answered.
   */
  missed: AtlasStudyQuestion[];
  /** The stops of an order question, as the user has them now. */
  arrangement: string[];
  /** Once the question has been answered. */
  verdict?: Verdict;
}

const NEAR_KM = 2;

export function newSession(tool: string, label: string, questions: AtlasStudyQuestion[]): Session {
  // Starting at -1 lets nextQuestion step to 0 and lay out the stops of a first order question as
  // it does for later ones.
  return nextQuestion({ tool, label, questions, index: -1, score: 0, missed: [], arrangement: [] });
}

export function nextQuestion(session: Session): Session {
  const index = session.index + 1;
  // Undefined after the last question, which leaves the arrangement empty.
  const question = session.questions[index];
  return {
    ...session,
    index,
    verdict: undefined,
    arrangement: question?.kind === 'order' ? shuffled(question.stops) : [],
  };
}

/** The first answer counts. */
export function withAnswer(session: Session, answer: Answer): Session {
  const question = session.questions[session.index];
  if (!question || session.verdict) return session;
  const verdict = judge(question, answer);
  return verdict.isRight
    ? { ...session, verdict, score: session.score + 1 }
    : { ...session, verdict, missed: [...session.missed, question] };
}

export function withStopMoved(session: Session, from: number, to: number): Session {
  const { arrangement, verdict } = session;
  // The two stops change places and the rest stay: A, B, C moved from 0 to 2 gives C, B, A. An
  // index outside the list finds undefined and returns below, where the method with would throw.
  const [moved, other] = [arrangement[from], arrangement[to]];
  if (verdict || moved === undefined || other === undefined) return session;
  return { ...session, arrangement: arrangement.with(from, other).with(to, moved) };
}

function judge(question: AtlasStudyQuestion, answer: Answer): Verdict {
  const name = answerOf(question);
  // Has to come first, because the operator in throws on a string.
  if (answer === 'skipped')
    return { isRight: false, lead: phrase`Skipped — the marker for ${name} is highlighted.` };
  if ('order' in answer) {
    const isRight = answer.order.join(' → ') === name;
    return { isRight, lead: isRight ? 'Correct order!' : 'Correct order:' };
  }
  if ('choice' in answer) {
    const isRight = answer.choice === name;
    return {
      isRight,
      choice: answer.choice,
      lead: isRight ? phrase`Correct — ${name}.` : phrase`The answer is ${name}.`,
    };
  }
  // A question without a place can't be met by a click: the distance is infinite, so it counts as
  // wrong.
  const km = 'place' in question ? haversine(answer.spot, question.place.c) : Infinity;
  // One decimal below a kilometre, none above: 0.84 reads 0.8, and 1.6 reads 2. The test against
  // NEAR_KM takes the unrounded distance, and exactly 2 is still right.
  const shown = km.toFixed(km < 1 ? 1 : 0);
  return km <= NEAR_KM
    ? {
        isRight: true,
        lead: phrase`Yes — ${name} is here.`,
        distance: phrase`You clicked within ${shown} km of the target.`,
      }
    : {
        isRight: false,
        lead: phrase`The correct marker for ${name} is highlighted.`,
        distance: phrase`You clicked ${shown} km away.`,
      };
}

/**
 * judge compares with this very text, so the choices and the joined stops must be spelled and
 * separated in the same way.
 */
export function answerOf(question: AtlasStudyQuestion): string {
  return question.kind === 'order' ? question.stops.join(' → ') : question.answer;
}

/** A question in one line. */
export function promptOf(question: AtlasStudyQuestion): string {
  if (question.kind === 'order') return phrase`Order: ${phrase(question.label)}`;
  if (question.kind === 'locate') return phrase`Locate: ${question.answer}`;
  return phrase`Which place: ${shortened(question.ref || question.note || '—', 90)}`;
}

export function scoreText({ score, questions: { length } }: Session): string {
  return `${score} / ${length} (${percentOf(score, length)}%)`;
}
