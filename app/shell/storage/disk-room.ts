import { statfsSync } from 'node:fs';
import type { MessageBox } from '../../host/shell';

type DiskRoom = 'enough' | 'little' | 'none';

const MB = 2 ** 20;
const LITTLE = 240 * MB;
/**
 * The browser needs room to tidy its page storage up. After one write that failed it keeps nothing more until it starts
 * again, and after eight it begins with an empty storage, so it mustn't come to the first.
 */
const RESERVE = 24 * MB;

interface RoomListener {
  /** Shows a box when the room gets less. */
  warn(box: MessageBox): void;
  onFull(): void;
  /** There is room again. */
  onRoom(): void;
}

/**
 * Makes what looks how much room a folder's disk has, and tells of changes. A disk that has just refused something is
 * full, whatever it says: the user's share of it may be.
 */
export function watchRoom(folder: string, { warn, onFull, onRoom }: RoomListener) {
  let room: DiskRoom = 'enough';
  return (hasRefused: boolean): DiskRoom => {
    const before = room;
    room = hasRefused ? 'none' : roomIn(folder);
    if (room === before) return room;
    if (room === 'none' || (room === 'little' && before === 'enough')) warn(WARNINGS[room]);
    if (room === 'none') onFull();
    else if (before === 'none') onRoom();
    return room;
  };
}

function roomIn(folder: string): DiskRoom {
  const room = bytesLeft(folder);
  if (room < RESERVE) return 'none';
  return room < LITTLE ? 'little' : 'enough';
}

export function bytesLeft(folder: string): number {
  try {
    const { blocks, bavail, bsize } = statfsSync(folder);
    if (blocks > 0) return bavail * bsize;
  } catch {}
  // Some file systems don't tell.
  return Number.POSITIVE_INFINITY;
}

const WARNINGS: Record<Exclude<DiskRoom, 'enough'>, MessageBox> = {
  little: {
    kind: 'warning',
    title: 'Your disk is almost full',
    message: 'Your disk is almost full',
    detail: 'Please make some room soon. Once the disk is full, Quorvel can no longer save what you write.',
    buttons: ['OK'],
  },
  none: {
    kind: 'warning',
    title: 'Your disk is full',
    message: 'Your disk is full',
    detail:
      'Quorvel can save nothing more. Leave what you are writing open, and make some room: then it will be saved.',
    buttons: ['OK'],
  },
};
