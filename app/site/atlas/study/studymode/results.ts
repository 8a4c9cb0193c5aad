/*
 * Keeps what is left of a finished quiz, and passes it on. The score goes into a store with one
 * entry for each map set, where recordScore joins it to the earlier ones; resultOf makes the entry
 * for a list of results. For the notebook and for a journey's study the same text, title and
 * address are used, so a result reads alike wherever it lands.
 */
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

/**
 * Derived from resultOf, so a field added there is part of the type at once.
 */
export type AtlasStudyResult = ReturnType<typeof resultOf>;

const store = createStore(scoresStore);

/**
 * A map set without an entry gives zeros, so that callers can count on from there without a check.
 */
export function scoreOf(tool: string): StudyScore {
  return store.read()[tool] ?? { best: 0, attempts: 0, last: 0 };
}

/** A record that may still be on its way from the account. */
export const savedScore = (tool: string): Promise<StoredScore | undefined> =>
  store.find((scores) => scores[tool]);

/** Gives the new record, also where storage didn't take it. */
export function recordScore({ tool, label, score, questions }: Session): StudyScore {
  // With a best of 7 after two attempts, a score of 5 gives best 7, attempts 3 and last 5.
  const { best, attempts } = scoreOf(tool);
  const record: StoredScore = {
    ...{ best: Math.max(best, score), attempts: attempts + 1, last: score },
    ...{ label, total: questions.length, at: Date.now() },
  };
  // The whole store is written, so the other map sets' scores have to be copied along or they
  // would be lost.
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
  sendToNotebook(resultTitle(session.label), resultText(session), resultAddress(session.tool));
}

export function addToJourney(session: Session): void {
  const { tool, label: map } = session;
  // The item's label says already what it is a result of.
  const note = resultText(session).replace(/^.*\n/, '');
  // Label and address together are what an earlier item is found by below. In another form they
  // would no longer match the items already in a study.
  const [label, source, extra] = [resultTitle(map), 'Atlas Study', { url: resultAddress(tool) }];
  const study = window.JourneyStudies?.getActive();
  if (study) {
    // A map's results are one item, which gives way to one with the new result on top.
    const known = study.items.find((item) => item.label === label && item.extra?.url === extra.url);
    // False or undefined where the study has no such item, or where its note holds this result
    // already. The list of items then stays as it is.
    const isNew = known && !known.note.includes(note);
    if (isNew) window.JourneyStudies?.removeItem(study.id, known.id);
    const results = isNew && known.note ? `${note}\n\n${known.note}` : note;
    // The study was fetched before removeItem, so the old item is taken out of this copy as well.
    const others = study.items.filter((item) => !isNew || item !== known);
    addToStudy(
      { ...study, items: others },
      { kind: 'study', ref: '', label, source, extra, note: results },
      (title) => phrase`Added to “${title}”`,
    );
  } else if (window.StudyPicker) {
    window.StudyPicker.open(
      { title: label, kind: 'study', source, meta: extra, note },
      { onAdd: (id) => window.JourneyStudies?.setActive(id) },
    );
    toast('Choose a study to add this result');
  } else {
    toast('No active study available');
  }
}
