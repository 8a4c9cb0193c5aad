import { waitAtMost } from '../../lib/basics/timing';
import { toast } from '../../lib/ui/overlays/notice';
import { noLongerShared } from '../../shared/friends/core/taken-back';
import { answerOf } from '../core/answer';
import type { CollabResource } from '../core/rows';

const ANSWERS_WITHIN_MS = 3000;

/**
 * Something shared as it is now, or nothing where its owner has taken it back: the page may have missed either. Without an answer,
 * it is as the page knows it.
 */
export async function asSharedNow(resource: CollabResource): Promise<CollabResource | undefined> {
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client) return resource;
  const row = client.from('gw_collab_shared_resources').select().eq('id', resource.id);
  const found = answerOf<CollabResource[]>(row);
  const rows = await waitAtMost(
    ANSWERS_WITHIN_MS,
    found.catch(() => undefined),
  );
  return rows ? rows[0] : resource;
}

export const tellTakenBack = (title: string, ownerName: string) => toast(noLongerShared(ownerName, title));
