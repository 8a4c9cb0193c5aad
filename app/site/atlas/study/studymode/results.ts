import { addToStudy } from '../../../journey/core/add-to-study';
import { percentOf } from '../../../lib/basics/values';
import { phrase } from '../../../lib/page/translate';
import { recordId } from '../../../lib/store/record-id';
import { createStore } from '../../../lib/store/synced-store';
import { toast } from '../../../lib/ui/overlays/notice';
import { sendToNotebook } from '../../core/study/hand-off';
import {
  resultAddress,
  resultTitle,
  type StoredScore,
  type StudyScore,
  scoresStore,
} from '../../core/study/scores';
import { shortened } from './questions';
import { resultText } from './result-text';
import { answerOf, promptOf, type Session, scoreText } from './session';

export type AtlasStudyResult = ReturnType<typeof resultOf>;

const store = createStore(scoresStore);

export function scoreOf(tool: string): StudyScore {
  return store.read()[tool] ?? { best: 0, attempts: 0, last: 0 };
}

/** A record that may still be on its way from the account. */
export const savedScore = (tool: string): Promise<StoredScore | undefined> =>
  store.find((scores) => scores[tool]);

/** Gives the new record, also where storage didn't take it. */
export function recordScore({ tool, label, score, questions }: Session): StudyScore {
  const { best, attempts } = scoreOf(tool);
  const record: StoredScore = {
    ...{ best: Math.max(best, score), attempts: attempts + 1, last: score },
    ...{ label, total: questions.length, at: Date.now() },
  };
  store.write({ ...store.read(), [tool]: record });
  return record;
}

/** The result of a session, with what My Library needs to list it. */
export function resultOf(session: Session) {
  const { tool, label, score, questions, missed } = session;
  return {
    id: recordId('study'),
    title: resultTitle(label),
    preview: scoreText(session),
    url: resultAddress(tool),
    tool,
    label,
    score,
    total: questions.length,
    pct: percentOf(score, questions.length),
    at: Date.now(),
    missed: missed.map((question) => ({
      prompt: shortened(promptOf(question), 120),
      answer: answerOf(question),
    })),
  };
}

export function sendResult(session: Session): void {
  sendToNotebook(resultTitle(session.label), resultText(session));
}

export function addToJourney({ tool, label: map }: Session): void {
  const [label, source, extra] = [resultTitle(map), 'Atlas Study', { url: resultAddress(tool) }];
  const study = window.JourneyStudies?.getActive();
  if (study) {
    addToStudy(
      study,
      { kind: 'study', ref: '', label, source, extra },
      (title) => phrase`Added to “${title}”`,
    );
  } else if (window.StudyPicker) {
    window.StudyPicker.open(
      { title: label, kind: 'study', source, meta: extra },
      { onAdd: (id) => window.JourneyStudies?.setActive(id) },
    );
    toast('Choose a study to add this result');
  } else {
    toast('No active study available');
  }
}
