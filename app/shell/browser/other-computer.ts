import { readlinkSync, rmSync, statfsSync } from 'node:fs';
import { hostname } from 'node:os';
import { join } from 'node:path';

/** What the browser holds its profile with: a link that names the computer and the process. */
const LOCK = 'SingletonLock';

/** File systems through which another computer may use the folder at this moment: NFS, SMB, FUSE, 9P, AFS, Ceph, Lustre. */
const SHARED = [
  0x6969, 0x517b, 0xff534d42, 0xfe534d42, 0x65735546, 0x01021997, 0x5346414f, 0x00c36400, 0x0bd00bd0,
];

/**
 * A folder that was copied while Quorvel was open, as a backup does, brings along the lock of the browser there, and the
 * one here would refuse to start. On a disk of this computer, no other one can hold it.
 */
export function dropForeignLock(profile: string): void {
  try {
    const holder = readlinkSync(join(profile, LOCK)).replace(/-\d+$/, '');
    // Only Linux tells a file system by these numbers.
    const isOurs = process.platform === 'linux' && !SHARED.includes(statfsSync(profile).type >>> 0);
    if (holder !== hostname() && isOurs) rmSync(join(profile, LOCK));
  } catch {
    // There is no lock.
  }
}
