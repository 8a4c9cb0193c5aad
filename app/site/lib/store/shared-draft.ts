import { askBeforeLeaving } from '../page/leaving';
import { sameJson } from './json';
import { followStored, keepDraftJson, readJson, recordIn } from './storage';
import { withOvertaking } from './typing';

/** The texts of a form that is being filled in. They outlast the page, with their time, and all windows have the same. */
export interface SharedDraft<Draft> {
  read(): Draft;
  keep(typed: Draft): void;
  /** Takes over what another window has written. Draws nothing. */
  refresh(): void;
  /** Leaves nothing here for the next user. */
  forget(): void;
}

/**
 * `onNews` hears when the texts have become other ones than were typed here. The `text` is what the user would miss: while
 * storage refuses it, the page has the only copy, and isn't left without a question.
 */
export function createSharedDraft<Draft extends Record<keyof Draft, string> & { text: string }>(
  key: string,
  parse: (found: Record<string, unknown>) => Draft,
  onNews: () => void,
): SharedDraft<Draft> {
  const stored = () => parse(recordIn(readJson(key)));
  /** As it was last read or written here. */
  let known = stored();
  let own = known;

  /** What was typed, with what another window has written meanwhile. */
  function joined(typed: Draft): Draft {
    const saved = stored();
    const join = (name: keyof Draft) =>
      typed[name] === known[name]
        ? saved[name]
        : withOvertaking({ typed: typed[name], before: known[name] }, saved[name]);
    return parse(
      Object.fromEntries((Object.keys(saved) as (keyof Draft)[]).map((name) => [name, join(name)])),
    );
  }

  function refresh(): void {
    own = joined(own);
    known = stored();
  }

  followStored(key, () => {
    const before = own;
    refresh();
    if (!sameJson(own, before)) onNews();
  });

  askBeforeLeaving(() => own.text.trim() !== '' && own.text !== stored().text);

  return {
    read: () => own,
    refresh,
    keep(typed) {
      const wasRefused = !sameJson(own, known);
      own = joined(typed);
      const isDone = Object.values(own).every((text) => text === '');
      if (keepDraftJson(key, { ...own, at: Date.now() }, { isDone, wasRefused })) known = own;
      if (!sameJson(own, typed)) onNews();
    },
    forget() {
      known = parse({});
      own = known;
    },
  };
}
