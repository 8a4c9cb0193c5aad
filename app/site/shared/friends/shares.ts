/*
 * Sends snapshots to friends as rows of `document_shares` and reads back those meant for the user.
 * Sending checks everything first, then inserts one row per recipient and gathers the outcomes.
 * The inbox takes the rows without an `imported_at`, joins the senders' profiles and passes each
 * snapshot through `asToldHere`. `markImported` sets that time, which takes the share out of the
 * next inbox.
 */
import { safeLink } from '../../lib/links/safe-link';
import { asToldHere } from './as-told-here';
import { connection, ownId, profilesOf, readyClient } from './client';
import { faultOf, isDocType, membersOf, resourceFromShare } from './snapshots';
import type { InboxItem, QvFriends, ServiceResponse, ShareResponse } from './types';

const shares = () => readyClient().from('document_shares');

export const shareDocument: QvFriends['shareDocument'] = async (
  recipient_id,
  doc_type,
  doc_snapshot,
  message,
) => {
  const share = { sender_id: ownId(), recipient_id, doc_type, doc_snapshot, message: message || null };
  // An insert without an error that gives no row back means the share was there already. On an
  // error `data` is null, so `wasThere` is false.
  const { data, error } = await shares().insert(share).select('id');
  // The service keeps no second copy of what the friend has yet to look at.
  return { error, wasThere: data?.length === 0 };
};

export const shareWithFriends: QvFriends['shareWithFriends'] = async (ids, docType, snapshot, message) => {
  if (!connection()) throw new Error('not_signed_in');
  if (!Array.isArray(ids)) throw new Error('invalid_recipients');
  // Empty ids and repeats drop out: `['a', 'a', '', null, 'b']` leaves `a` and `b`. `names` keeps
  // the places of `ids`, which the comparison by index relies on.
  const names = ids.map((id) => String(id ?? ''));
  const recipients = ids.filter((id, index) => names[index] && names.indexOf(String(id)) === index);
  if (recipients.length === 0) throw new Error('no_recipients');
  const fault = isDocType(docType) ? faultOf(snapshot) : 'invalid_doc_type';
  if (fault) throw new Error(fault);

  // A rejected call and a missing `window.QvFriends` both come out as undefined, which counts as
  // failed below, so one friend's failure doesn't end the sending to the others.
  const send = (id: string) =>
    window.QvFriends?.shareDocument(id, docType, snapshot, message).catch(() => undefined);
  const responses = await Promise.all(recipients.map(send));
  // Works by place: `responses` has the order of `recipients`.
  const whose = (isMeant: (response?: ShareResponse) => unknown) =>
    recipients.filter((_, index) => isMeant(responses[index]));
  // `hadIt` overlaps with `sent`, since a share that was there already comes without an error.
  return {
    sent: whose((response) => response && !response.error),
    failed: whose((response) => !response || response.error),
    hadIt: whose((response) => response?.wasThere),
  };
};

export function resourceShareUrl(snapshot: unknown): string {
  // The `url` in the snapshot is used only where no link can be made from the resource, and only
  // as `safeLink` returns it; without either the result is empty.
  return window.QvLinks?.of(resourceFromShare(snapshot)) || (safeLink(membersOf(snapshot).url) ?? '');
}

/** Even the largest are no more together than the service reads out at once. */
const SHARES_AT_ONCE = 50;

/** What friends have sent and the user has yet to look at, the newest first. */
async function waitingShares() {
  // The second sort key settles shares of the same `created_at`; without it their order could
  // differ from one answer to the next.
  const query = shares()
    .select('id, sender_id, doc_type, doc_snapshot, message, created_at')
    .eq('recipient_id', ownId())
    .is('imported_at', null)
    .order('created_at', { ascending: false })
    .order('id');
  const waiting: NonNullable<Awaited<typeof query>['data']> = [];
  // An answer that isn't full is the last.
  for (let from = 0; from === waiting.length; from += SHARES_AT_ONCE) {
    // With 70 shares, 50 are held after the first answer and `from` is 50, so it goes on; after
    // the second, `from` is 100 against 70, and the loop ends. With exactly 50, an empty second
    // answer ends it.
    const { data, error } = await query.range(from, from + SHARES_AT_ONCE - 1);
    if (error) throw error;
    waiting.push(...data);
  }
  // One that comes meanwhile moves the others on.
  return waiting.filter(({ id }, place) => place === waiting.findIndex((share) => share.id === id));
}

export async function loadInbox(): Promise<InboxItem[]> {
  const { client } = connection() ?? {};
  if (!client) return [];
  const data = await waitingShares();
  const senders = await profilesOf(
    client,
    data.map(({ sender_id }) => sender_id),
  );
  const snapshots = await Promise.all(data.map(({ doc_snapshot }) => asToldHere(doc_snapshot)));
  // `doc_snapshot` comes after `...share` so that the converted one replaces the one received.
  return data.map(({ id, sender_id, ...share }, at) => ({
    id,
    sender_id,
    sender_name: senders.get(sender_id)?.full_name || 'A friend',
    sender_avatar: senders.get(sender_id)?.avatar_url || null,
    ...share,
    doc_snapshot: snapshots[at],
  }));
}

export async function isStillShared(id: string): Promise<boolean> {
  const { data, error } = await shares().select('id').eq('id', id);
  // A query that failed throws, so `false` means that the service answered and found no such row.
  if (error) throw error;
  return data.length > 0;
}

export async function markImported(id: string): Promise<ServiceResponse> {
  const response = await shares()
    .update({ imported_at: new Date().toISOString() })
    .match({ id, recipient_id: ownId() });
  // The service takes its notice as read.
  window.dispatchEvent(new Event('qv:notices-read'));
  return response;
}
