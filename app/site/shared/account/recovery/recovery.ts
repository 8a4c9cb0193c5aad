import type { SupabaseClient } from '@supabase/supabase-js';
import { loadScript } from '../../../lib/page/load-script';
import { addStyle } from '../../../lib/page/page';
import { isRecord, listIn } from '../../../lib/store/storage';
import { createDialog } from '../../../lib/ui/overlays/dialog';
import { redraw } from '../../../lib/ui/overlays/layers';
import type { Account } from '../auth';
import { restoreTools } from '../sync/restore';
import css from './recovery.css';
import { type RecoveryActions, recoveryView, type SavePoint, type SavePoints } from './recovery-view';

const MAX_POINTS = 5;

/**
 * They bring stores that the page lacks. Years of sermons have no room to wait for their own page, and what changes with
 * every visit would always wait, and then trouble whoever signs out.
 */
const STORES = ['my-library-data', 'activity-log', 'reading-progress'].map((name) => `/shared/${name}.js`);

/** Lists the account's newest save points, each with a button that brings it back. A restore outlasts the dialog. */
export async function openRecoveryModal({ client, session, sync }: Account): Promise<void> {
  if (!client || !session) return;
  addStyle('acct-recovery-style', css);
  const dialog = createDialog({
    label: 'Data Recovery',
    escape: false,
    onClose: () => dialog.element.remove(),
  });
  let points: SavePoints = 'loading';
  const draw = () => redraw(recoveryView(points, actions), dialog.element);
  const actions: RecoveryActions = {
    async restore(point) {
      point.restore = 'underWay';
      draw();
      const [data] = await Promise.all([
        loadData(client, point),
        ...STORES.map((address) => loadScript(address)),
      ]);
      point.restore = data
        ? await restoreTools(sync, data)
        : { failed: point.tools, waiting: [], incomplete: [] };
      draw();
    },
    close: () => dialog.close(),
  };

  draw();
  dialog.open();
  points = await loadSavePoints(client, session.user.id);
  draw();
}

async function loadSavePoints(client: SupabaseClient, userId: string): Promise<SavePoint[] | 'failed'> {
  const { data, error } = await client
    .from('user_account_snapshots')
    .select('id, snapshot_at, tools')
    .eq('user_id', userId)
    .order('snapshot_at', { ascending: false })
    .limit(MAX_POINTS);
  if (Array.isArray(data)) return data.map((row) => ({ ...row, tools: listIn(row.tools).map(String) }));
  console.error('[Account] the snapshots could not be loaded', error);
  return 'failed';
}

/** Each tool's value, by its name. That is all of an account, so it comes only for the save point that is wanted. */
async function loadData(
  client: SupabaseClient,
  { id }: SavePoint,
): Promise<Record<string, unknown> | undefined> {
  const { data, error } = await client
    .from('user_account_snapshots')
    .select('data')
    .eq('id', id)
    .maybeSingle();
  if (isRecord(data?.data)) return data.data;
  console.error('[Account] the snapshot could not be loaded', error);
  return undefined;
}
