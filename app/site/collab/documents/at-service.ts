import { throttled } from '../../lib/basics/timing';
import { answerOf } from '../core/answer';
import type { CollabResource } from '../core/rows';
import type { LiveText, Outline } from './live-text';

/** While somebody writes, the service gets the text as often as that. */
const STORE_MS = 20_000;

const table = () => {
  const client = window.CloudAccount?.getSupabaseClient();
  if (!client) throw new Error('Not connected.');
  return client.from('gw_collab_texts');
};

interface TextRow {
  writer_id: string;
  edits: string;
  outline: unknown;
}

/** Brings a text up to what has been written in it, as each writer's page has last told the service. */
export async function refreshText(text: LiveText, { id, owner_id }: CollabResource): Promise<void> {
  const columns = 'writer_id, edits, outline';
  const rows = await answerOf<TextRow[]>(table().select(columns).eq('resource_id', id));
  for (const { writer_id, edits, outline } of rows) {
    text.apply(edits);
    if (writer_id === owner_id) text.takeOutline(outline);
  }
}

/** Keeps a text at the service, for whoever comes late or is elsewhere at the end. */
export function createStoring(
  { id, session_id }: CollabResource,
  told: () => { edits: string; outline?: Outline | undefined },
) {
  let isDue = false;

  async function store(): Promise<void> {
    if (!isDue) return;
    isDue = false;
    try {
      const row = { resource_id: id, session_id, ...told() };
      await answerOf(table().upsert(row, { onConflict: 'resource_id,writer_id' }));
    } catch (error) {
      isDue = true;
      console.warn('[QvCollab] a text could not be kept at the service:', error);
    }
  }
  const soon = throttled(STORE_MS, store);

  return {
    /** To be called with each change. What others write, they keep: it only goes along at the end. */
    change({ isOwn }: { isOwn: boolean }): void {
      isDue = true;
      if (isOwn) soon();
    },
    /** Keeps it now, if it has changed. */
    store,
    end: soon.cancel,
  };
}
