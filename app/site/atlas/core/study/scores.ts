import { asText, asTime } from '../../../lib/basics/values';
import { mapOf } from '../../../lib/store/records';
import type { StoreParts } from '../../../lib/store/synced-store';

/** The scores of all completed quizzes on one map set. */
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

/** What a map set's result is called in other tools, and where it opens. */
export const resultTitle = (label: string) => `Atlas study — ${label}`;
export const resultAddress = (tool: string) => `/atlas/#tool=${encodeURIComponent(tool)}&quiz=1`;

const count = (value: unknown) => (Number.isInteger(value) ? (value as number) : 0);

/** By map set. */
export const scoresStore: StoreParts<Record<string, StoredScore>> = {
  key: 'qv_atlas_study_v1',
  tool: 'qv_atlas_study_v1',
  ...mapOf<StoredScore>(
    ({ best, attempts, last, label, total, at }) => ({
      ...{ best: count(best), attempts: count(attempts), last: count(last) },
      ...{ label: asText(label), total: count(total), at: asTime(at) },
    }),
    {
      time: 'at',
      join: (later, earlier) => ({
        ...later,
        best: Math.max(later.best, earlier.best),
        attempts: Math.max(later.attempts, earlier.attempts),
      }),
    },
  ),
};
