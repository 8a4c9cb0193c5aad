/** What page storage has refused, and the open windows of a device tell each other instead, so that all go on from it. */

export interface Refused {
  /** Whose it is. */
  owner: string | null;
  key: string;
  text: string;
  /** Its name, and those of the values that it goes on from. */
  line: string[];
}

declare global {
  interface Window {
    /** The page's one way to the others, for all of its scripts. */
    __qvWindows?: Pick<BroadcastChannel, 'postMessage' | 'addEventListener'>;
  }
}

export function otherWindows(): NonNullable<Window['__qvWindows']> {
  window.__qvWindows ??= new BroadcastChannel('qv-refused');
  return window.__qvWindows;
}
