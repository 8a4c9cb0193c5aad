/** Of a snapshot's JSON text in UTF-8. The service has the same limit. */
const SHARE_MAX_BYTES = 256 * 1024;

export const TOO_LARGE_TO_SHARE = 'This item is too large to share (256 KB max).';

/** What can't be written down, such as a value that holds itself, is endless. */
export function isTooLargeToShare(snapshot: unknown): boolean {
  try {
    const size = new TextEncoder().encode(JSON.stringify(snapshot)).length;
    return size === 0 || size > SHARE_MAX_BYTES;
  } catch {
    return true;
  }
}
