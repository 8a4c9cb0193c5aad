/*
 * Checks the shape of a received snapshot, then hands it to the notebook, the sermon builder or
 * the research store, depending on its document type. Whichever store takes it, the caller gets
 * one word for the outcome, and an error thrown on the way is logged and becomes 'failed'.
 */
import { readDoc } from '../../builder/core/normalise';
import { openDocs } from '../../builder/core/store/docs';
import type { Doc } from '../../builder/core/types';
import { isRecord } from '../../lib/store/storage';
import { openResearch } from '../../research/core/store';
import { withFurtherGift } from '../../shared/friends/core/gift';
import type { InboxItem } from '../../shared/friends/types';
import { type Import, keepNote, keptIf } from '../core/keep-note';
import { isKnownDoc, isOfUsualShape, receivedDoc } from '../core/received';

/** Puts a share into the store of its tool, once however often it is tried or sent. */
export async function importShare(share: InboxItem): Promise<Import> {
  try {
    // The await matters: without it, a rejected promise would pass this catch and reach the
    // caller.
    return await keep(share);
  } catch (error) {
    console.error('A share could not be imported:', error);
    return 'failed';
  }
}

function keep(share: InboxItem): Import | Promise<Import> {
  const { doc_type, doc_snapshot: snapshot } = share;
  if (!isRecord(snapshot) || !isOfUsualShape(snapshot)) return 'failed';
  switch (doc_type) {
    case 'notebook_note':
    case 'qv_resource':
      return keepNote(share);
    case 'builder_doc':
      return keepDoc(receivedDoc(share, snapshot), !!share.message);
    case 'explorer_research':
      return keepResearch(share);
    default:
      return 'failed';
  }
}

async function keepDoc(doc: Doc, hasWords: boolean): Promise<Import> {
  // Reading a snapshot fills in missing parts, so a small one can grow; the finished sermon is
  // measured again.
  if (!isOfUsualShape(doc)) return 'failed';
  const docs = openDocs();
  // The id comes from the share's own, so a second try at the same share ends here.
  if (docs.stored().some(({ id }) => id === doc.id)) return 'kept';
  const known = docs.stored().find((other) => isKnownDoc(other, doc));
  if (!known) return keptIf((await docs.add(doc)).isKept);
  const own = readDoc(known);
  const { gift: said = '' } = own;
  const gift = hasWords ? withFurtherGift(said, doc.gift) : said;
  // With no message, or none that adds to the gift, both texts are equal and the store is not
  // written.
  if (gift === said) return 'known';
  return docs.save({ ...own, gift }) || (await docs.isKept()) ? 'renewed' : 'failed';
}

function keepResearch({ doc_snapshot, sender_name, message, created_at }: InboxItem): Import {
  const research = openResearch();
  const taken = research.importShared(doc_snapshot, {
    senderName: sender_name,
    message,
    sharedAt: created_at,
  });
  if (!taken) return 'failed';
  if (taken.isNew) return taken.isKept && taken.isRenewed ? 'renewed' : keptIf(taken.isKept);
  return research.write({ saved: research.saved() }) ? 'known' : 'failed';
}
