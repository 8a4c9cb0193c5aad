import { readText, writeText } from './storage';

/** Stands in page storage for the removals to come: people remove things just when it is full. */
export const MARKS_ROOM_KEY = 'qv_removals_room_v1';
const ROOM = 4000;
/** More than most marks need. */
const STEP = 200;

const leave = (length: number) => writeText(MARKS_ROOM_KEY, '-'.repeat(length));
const roomLeft = () => readText(MARKS_ROOM_KEY)?.length ?? 0;

export function keepRoomForMarks(): void {
  if (roomLeft() < ROOM) leave(ROOM);
}

/**
 * Keeps what tells of a removal, where there is no other room. Without that, the next window would take what was removed for
 * something that this one has merely missed, and put it back.
 */
export function keepInTheirRoom(keep: () => boolean): boolean {
  for (let left = roomLeft(); left > 0; ) {
    left = Math.max(0, left - STEP);
    if (!leave(left)) return false;
    if (keep()) return true;
  }
  return false;
}

/**
 * Whether page storage takes a shorter text in the place of a longer one. A full disk doesn't: whoever gave something up to make
 * room there would have lost it for nothing.
 */
export const takesLess = () => leave(Math.max(0, roomLeft() - 1));
