import { asText } from '../../lib/basics/values';
import { completed } from '../../lib/links/completed';
import { thingOf } from '../../lib/links/thing';
import { recordIn } from '../../lib/store/storage';
import { MOST_VERSES } from '../../notebook/core/references/parse';
import { MAX_REF_LENGTH } from '../../shared/friends/core/share-limit';
import type { InboxItem } from '../../shared/friends/types';

/** A gift with the whole text of its passage. A long one is cut on its way, but whoever gets it has the Bible, too. */
export async function inFull(gift: InboxItem): Promise<InboxItem> {
  const snapshot = recordIn(gift.doc_snapshot);
  const { type } = snapshot;
  const ref = asText(snapshot.ref);
  if (gift.doc_type !== 'qv_resource' || type !== 'verse' || ref.length > MAX_REF_LENGTH) return gift;
  const whole = await completed(thingOf({ type, ref, text: asText(snapshot.text) }));
  const verses = whole.text.split('\n');
  const kept = verses.length > MOST_VERSES ? [...verses.slice(0, MOST_VERSES), '…'] : verses;
  return { ...gift, doc_snapshot: { ...snapshot, text: kept.join('\n') } };
}
