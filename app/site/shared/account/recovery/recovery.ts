/*
 * Shows a dialog of save points and runs the restore that the user picks. The dialog opens in its
 * loading state, is drawn again once the list has arrived, and from then on after each progress
 * report. Its state lives in the variables of one call, which the drawing and the actions share. A
 * restore writes its progress, then its outcome, into the save point itself, so the next drawing
 * shows it.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { finishBeforeLeaving } from '../../../lib/page/leaving';
import { addStyle } from '../../../lib/page/page';
import { listIn } from '../../../lib/store/storage';
import { createDialog } from '../../../lib/ui/overlays/dialog';
import { redraw } from '../../../lib/ui/overlays/layers';
import type { Account } from '../auth';
import { openAllStores } from '../left-behind';
import { readOlderRecords } from '../sync/restore';
import { type LockedTexts, lockedTexts } from './locked-texts';
import css from './recovery.css';
import { type RecoveryActions, recoveryView, type SavePoint, type SavePoints } from './recovery-view';
import { restorePoint } from './under-way';

const MAX_POINTS = 5;

/** Lists the account's newest save points, each with a button that brings it back. A restore outlasts the dialog. */
export async function openRecoveryModal(account: Account): Promise<void> {
  const { client, session } = account;
  if (!client || !session) return;
  addStyle('acct-recovery-style', css);
  const dialog = createDialog({
    label: 'Data Recovery',
    escape: false,
    onClose: () => dialog.element.remove(),
  });
  let points: SavePoints = 'loading';
  let locked: LockedTexts | undefined;
  // Read when a restore starts, so a later change of the choice doesn't reach one that is already
  // running.
  let withLocked = false;
  const draw = () => redraw(recoveryView(points, locked, actions), dialog.element);
  const actions: RecoveryActions = {
    async restore(point) {
      // What an earlier try has brought back is no news to this one.
      const hadChanged = point.restore && 'failed' in point.restore && point.restore.hasChanged;
      const show = (share: number) => {
        point.restore = { share };
        draw();
      };
      // Drawn at once, since restorePoint may first wait for its lock and reports nothing until
      // the tools' turn comes.
      show(0);
      const restored = restorePoint(account, { point: point.id, withLocked }, show);
      // Without a result, all tools of the point count as failed.
      const result = (await finishBeforeLeaving(restored, 'Data recovery, which is still under way')) ?? {
        hasChanged: false,
        failed: point.tools,
        waiting: [],
        incomplete: [],
        unsaved: [],
      };
      // If a first try changed something but failed in part, and the second changes nothing, false
      // || true still gives true.
      point.restore = { ...result, hasChanged: result.hasChanged || hadChanged === true };
      draw();
    },
    chooseLocked(isWanted) {
      withLocked = isWanted;
    },
    close: () => dialog.close(),
  };

  draw();
  dialog.open();
  // The third result is dropped, but waiting for it keeps the list in its loading state until all
  // stores are open, as restorePoint requires.
  [points, locked] = await Promise.all([
    loadSavePoints(client, session.user.id),
    lockedTexts(client),
    openAllStores().then(() => readOlderRecords(account.sync)),
  ]);
  draw();
}

async function loadSavePoints(client: SupabaseClient, userId: string): Promise<SavePoint[] | 'failed'> {
  const { data, error } = await client
    .from('user_account_snapshots')
    .select('id, snapshot_at, tools, precedes_restore')
    .eq('user_id', userId)
    .order('snapshot_at', { ascending: false })
    .limit(MAX_POINTS);
  // An empty list is a valid answer, distinct from 'failed'.
  if (Array.isArray(data)) return data.map((row) => ({ ...row, tools: listIn(row.tools).map(String) }));
  console.error('[Account] the snapshots could not be loaded', error);
  return 'failed';
}
