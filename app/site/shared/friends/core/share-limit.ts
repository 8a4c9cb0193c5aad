/** The size of a snapshot's JSON text in UTF-8 that the service takes. */
const SHARE_MAX_BYTES = 256 * 1024;

export const TOO_LARGE_TO_SHARE = 'This item is too large to share (256 KB max).';

/**
 * Whether a snapshot is more than the service takes. One that can't be written down, since it holds itself, is endless.
 */
export function isTooLargeToShare(snapshot: unknown): boolean {
  try {
    const size = new TextEncoder().encode(JSON.stringify(snapshot)).length;
    return size === 0 || size > SHARE_MAX_BYTES;
  } catch {
    return true;
  }
}
