import { asText, asTime } from '../../../lib/basics/values';
import { parseMap } from '../../../lib/store/records';

/** The scores of all completed quizzes on one map set. They stay on this device. */
export interface StudyScore {
  best: number;
  attempts: number;
  last: number;
}

/** With what tells people which map it was, of how many questions, and when. The oldest lack that. */
export interface StoredScore extends StudyScore {
  label: string;
  total: number;
  at: number;
}

export const SCORES_KEY = 'qv_atlas_study_v1';

/** By map set. */
export function scoresIn(found: unknown): Record<string, StoredScore> {
  const count = (value: unknown) => (Number.isInteger(value) ? (value as number) : 0);
  return parseMap(found, ({ best, attempts, last, label, total, at }) => ({
    ...{ best: count(best), attempts: count(attempts), last: count(last) },
    ...{ label: asText(label), total: count(total), at: asTime(at) },
  }));
}
