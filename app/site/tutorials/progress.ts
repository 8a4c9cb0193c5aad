import { isRecord, readJson, readText, recordIn, removeKey, writeJson } from '../lib/store/storage';
import { asProgress, type TutorialProgress } from './core/progress';

const KEY = 'zan_academy_v1';
/** An older edition knew one tutorial, "Start Here": where in it the user was, and that they had finished it. */
const OLD_PLACE_KEY = 'zan_tour_v2';
const OLD_DONE_KEY = 'zan_tour_done_v2';

/** What storage refused. It lives as long as the page. */
let unkept: TutorialProgress | undefined;

/** As it stands now, whichever page wrote it last. */
export function readProgress(): TutorialProgress {
  if (unkept) return unkept;
  const found = readJson(KEY);
  return isRecord(found) ? asProgress(found) : fromOlderEdition();
}

/** Changes the record as it stands now, so that nothing is lost which another page has written since. */
export function changeProgress(change: (now: TutorialProgress) => Partial<TutorialProgress>): void {
  const now = readProgress();
  const next = { ...now, ...change(now) };
  unkept = writeJson(KEY, next) ? undefined : next;
}

export function forgetProgress(): void {
  changeProgress(() => asProgress({}));
  removeKey(OLD_PLACE_KEY);
  removeKey(OLD_DONE_KEY);
}

function fromOlderEdition(): TutorialProgress {
  const at = Date.now();
  const { idx } = recordIn(readJson(OLD_PLACE_KEY));
  return {
    ...asProgress({}),
    ...(typeof idx === 'number' && { active: { track: 'getting-started', step: idx, at } }),
    ...(readText(OLD_DONE_KEY) && { completed: { 'getting-started': { at, steps: 0 } } }),
  };
}
