import type { Doc } from 'yjs';
import { fromBase64, toBase64 } from '../../lib/basics/base64';
import { hash32 } from '../../lib/basics/hash';
import { asText, asTime } from '../../lib/basics/values';
import { isNumberOf, numberNamed } from '../../lib/live/writers';
import { recordIn } from '../../lib/store/storage';
import type { Writers } from '../../lib/store/writers';

type Library = typeof import('yjs');

/** A version of a document that has come another way than by its text. */
export interface Version {
  /** The device that has written it. */
  by: string;
  /** When that was. Later versions of a device have all that its earlier ones had. */
  at: number;
  /** Which versions of other devices it has taken in, as far as that is certain. */
  seen?: Writers;
}

/** What was brought into the text from a version. */
interface Brought extends Omit<Version, 'seen'> {
  update: string;
}

/**
 * The versions of the owner's devices that were brought into a text, and what each has changed there. So the next one of the
 * same device changes only what it has beyond that, whichever page brings it: the device itself, too, when it joins.
 */
export function createVersions(Y: Library, doc: Doc, ownerId: string) {
  const kept = doc.getMap<Brought>('versions');
  /** What this page has brought for its own device, and how many of its versions the text knew by then. */
  let own: { by: string; count: number; bring(): void } | undefined;

  /** Those of a device. Nobody but the owner can name any. */
  const all = () =>
    [...kept._map].flatMap(([name, item]): Brought[] => {
      if (item.deleted || !isNumberOf(ownerId, item.id.client)) return [];
      const { by, at, update } = recordIn(kept.get(name));
      return [{ by: asText(by), at: asTime(at), update: asText(update) }];
    });
  const of = (device: string) => all().filter(({ by }) => by === device);

  return {
    isKnown: ({ by, at }: Version) => of(by).some((known) => known.at >= at),
    hasAny: () => all().length > 0,
    /** Writes a version into the text. `past` is that as its device knew it, but for what was brought in already. */
    bring({ by, at, seen = {} }: Version, past: Doc, write: () => void): void {
      const isIn = (known: Brought) => known.by === by || (seen[known.by] ?? -1) >= known.at;
      for (const { update } of all().filter(isIn)) Y.applyUpdate(past, fromBase64(update));
      // Two pages that bring the same write it under one number, so that it counts once.
      const before = toBase64(Y.encodeSnapshot(Y.snapshot(past)));
      const number = numberNamed(ownerId, hash32(`${by} ${at} ${before}`));
      past.clientID = number;
      past.once('update', (update) => {
        Y.applyUpdate(doc, update);
        kept.set(String(number), { by, at, update: toBase64(update) });
      });
      past.transact(write);
    },
    /**
     * Is told how the latest version of a device is brought again. `isOwn` says that this page writes in the text for that
     * device from now on.
     */
    follow(by: string, bring: () => void, isOwn: boolean): void {
      if (isOwn || own?.by === by) own = { by, bring, count: of(by).length };
    },
    /** To be called when others have written. Somebody may have brought the same at the same moment. */
    settle(): void {
      if (!own || of(own.by).length === own.count) return;
      own.bring();
      own.count = of(own.by).length;
    },
  };
}
