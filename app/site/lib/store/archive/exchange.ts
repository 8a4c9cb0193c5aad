import type { PartRow, PartsAccount } from '../archive';
import { isSameTime } from '../latest';
import { partsDatabase } from '../parts-database';
import { MOST_RECENT } from '../sizes';
import type { Contents } from './contents';
import type { Part, Shelf } from './shelf';

/** Other devices may come between so often. */
const MAX_TRIES = 8;

/** Brings the parts here and in the account together. `settle` takes in what came from there. */
export async function exchangeParts<T>(
  account: PartsAccount,
  shelf: Shelf,
  { valueWith }: Contents<T>,
  settle: (rows?: Map<string, PartRow>) => Promise<void>,
): Promise<void> {
  for (let tries = 0; tries < MAX_TRIES; tries++) {
    await settle();
    const times = await account.times();
    const news = [...times].filter(([name, time]) => !isSameTime(shelf.parts().get(name)?.follows, time));
    if (news.length > 0) await settle(await account.read(news.map(([name]) => name)));
    const save = async ({ before, ...part }: Part) => {
      const packed = await partsDatabase().pack(JSON.stringify(valueWith(part.records)));
      const follows = await account.save(part.name, packed, times.has(part.name) ? part.follows : null);
      // Others may yet go on from that. After a change of all, it would be as much as the parts themselves.
      const isShort = before && JSON.stringify(before).length <= MOST_RECENT;
      const saved = { ...part, ...(isShort && { before }), isChanged: false };
      return follows !== undefined && shelf.write({ ...saved, follows }, false);
    };
    const unsaved = [...shelf.parts().values()].filter(
      ({ name, isChanged }) => isChanged || !times.has(name),
    );
    if ((await Promise.all(unsaved.map(save))).every(Boolean)) return;
  }
  throw new Error('Other devices went on saving parts.');
}
