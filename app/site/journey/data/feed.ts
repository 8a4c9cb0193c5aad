interface Source {
  onChange?(listener: () => void): unknown;
}

const LOOK_EVERY_MS = 300;
/** What hasn't started by then isn't on this page. */
const LOOKS = 40;

/** Calls back on the changes of the modules that the summary asks. The stores tell of their own. */
export function followModules(changed: () => void): void {
  function follow(find: () => Source | undefined, left = LOOKS): void {
    const source = find();
    if (source) source.onChange?.(changed);
    else if (left > 0) setTimeout(() => follow(find, left - 1), LOOK_EVERY_MS);
  }
  follow(() => window.JourneyStudies);
  follow(() => window.QvReadingProgress);
  follow(() => window.CAT?.library);
}
