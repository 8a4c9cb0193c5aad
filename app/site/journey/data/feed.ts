import { bindProxies } from './proxies';

interface Source {
  onChange?(listener: () => void): unknown;
}

const LOOK_EVERY_MS = 300;
/** What hasn't started by then isn't on this page. */
const LOOKS = 40;

/** Of the keys that other pages write, those that may be a source. */
const SOURCE_KEYS = /^(builder_tray$|bx_tray_v1$|bx_docs_v1$|qv_|zan_|bible_|cat_)/;

/** Calls back whenever a store has changed of which the timeline is made. */
export function followSources(changed: () => void): void {
  bindProxies(changed);
  const { ChatHistory, ActivityLog, JourneyStudies, MessageBank } = window;
  const started: (Source | undefined)[] = [ChatHistory, ActivityLog, JourneyStudies, MessageBank];
  for (const source of started) source?.onChange?.(changed);

  function followLater(find: () => Source | undefined, left = LOOKS): void {
    const source = find();
    if (source) source.onChange?.(changed);
    else if (left > 0) setTimeout(() => followLater(find, left - 1), LOOK_EVERY_MS);
  }
  followLater(() => window.CAT?.library);
  followLater(() => window.QvReadingProgress);
  followLater(() => window.ZanPlans);

  window.addEventListener('buildertray:changed', changed);
  window.addEventListener('storage', ({ key }) => SOURCE_KEYS.test(key ?? '') && changed());
}
