/** The size of a snapshot's JSON text in UTF-8 that the service takes. */
const SHARE_MAX_BYTES = 256 * 1024;

/** The longest reference that goes to a friend, in letters. */
export const MAX_REF_LENGTH = 200;

/** The longest message that the service takes along. */
export const MAX_MESSAGE_LENGTH = 2000;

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
