/*
 * Sends chosen works to the session one by one and collects those that failed, each with a reason
 * to show. For each work the row is stored first, and only then do the tray and the broadcasts
 * tell of it. A work that others may write in is also set aside before and marked with its row
 * after.
 */
import { messageOf } from '../../lib/basics/errors';
import type { QvCollab } from '../../shared/collab';
import { isTooLargeToShare, TOO_LARGE_TO_SHARE } from '../../shared/friends/core/share-limit';
import { SHARE_KINDS } from '../core/kinds';
import type { OwnWork, ShareMode } from './own-work';

export interface Choice {
  work: OwnWork;
  mode: ShareMode;
}

/** Why something isn't shared. */
export interface Refusal extends Choice {
  reason: string;
}

/** Shares one thing after the other, and fulfils with those that the session didn't get. */
export async function shareAll(collab: QvCollab, choices: Choice[]): Promise<Refusal[]> {
  const refused: Refusal[] = [];
  for (const choice of choices) {
    // Caught for each work by itself, so one failure doesn't keep the later ones from being
    // shared.
    try {
      await share(collab, choice);
    } catch (error) {
      refused.push({ ...choice, reason: messageOf(error, 'Please try again.') });
    }
  }
  return refused;
}

/** Whoever hears of a share can open it: the row, which holds its text, comes first. */
async function share(collab: QvCollab, { work, mode }: Choice): Promise<void> {
  const { type, id, title } = work;
  const { rowType, trayLabel, source } = SHARE_KINDS[type];
  const snapshot = work.snapshot(mode);
  // Thrown before anything is set aside or sent. shareAll turns it into the reason of the refusal.
  if (isTooLargeToShare(snapshot)) throw new Error(TOO_LARGE_TO_SHARE);
  // Has to come before the row exists, for from then on others can change the text.
  if (mode === 'collaborate') work.setAside?.();
  const row = await collab.shareResource({
    resourceType: rowType,
    resourceId: id,
    title,
    shareMode: mode,
    snapshot,
  });
  if (mode === 'collaborate') work.noteSharing?.(row.id);

  const shared = { type, id, title, mode };
  // Where the two times differ, the row had been shared before, and no second item goes into the
  // tray.
  const isNew = row.changed_at === row.shared_at;
  if (isNew)
    collab
      .trayAdd({
        kind: 'shared_resource',
        ref: title,
        label: `${trayLabel} ${mode === 'collaborate' ? '(Collaborate)' : '(Read-only)'}`,
        source,
        meta: { type, mode, title, resourceId: id },
      })
      // It is listed among what is shared all the same.
      .catch(() => {});
  collab.broadcast('resource_shared', { ...shared, sharedBy: ownName(collab) });
  collab.broadcast('resource_shared_confirmed', { ...shared, dbRowId: row.id });
  // Snapshots of some kinds have no sections, and an empty list would give the others nothing to
  // show.
  if (mode === 'collaborate' && 'sections' in snapshot && snapshot.sections.length > 0) {
    collab.broadcast('builder_draft_update', { docId: id, sections: snapshot.sections });
  }
}

function ownName(collab: QvCollab): string {
  // An empty name counts as none, so the next one is tried: the account's, then the participant's,
  // then a fixed wording.
  const { display_name: name } = window.CloudAccount?.getUser()?.user_metadata ?? {};
  return name || collab.participant()?.display_name || 'A participant';
}
