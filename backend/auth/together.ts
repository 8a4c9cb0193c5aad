/**
 * Does for many at once what each asks for: whoever asks while it is being done for others is among the next. `work` gives
 * the results in the order of what was asked.
 */
export function together<Asked, Result>(work: (all: Asked[]) => Promise<Result[]>) {
  let next: { all: Asked[]; results: Promise<Result[]> } | undefined;
  let last: Promise<unknown> = Promise.resolve();

  function gather() {
    const all: Asked[] = [];
    const results = last.then(() => {
      next = undefined;
      return work(all);
    });
    last = results.catch(() => {});
    return { all, results };
  }

  return async (asked: Asked): Promise<Result> => {
    next ??= gather();
    const { all, results } = next;
    const place = all.push(asked) - 1;
    return (await results)[place] as Result;
  };
}
