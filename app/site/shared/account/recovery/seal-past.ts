import type { SupabaseClient } from '@supabase/supabase-js';
import { type PartsDatabase, partsDatabase } from '../../../lib/store/parts-database';
import { listIn, parseJson, recordIn } from '../../../lib/store/storage';

interface Version {
  id: string;
  /** A part of the notebook, packed. */
  data: unknown;
  /** The notes of that part that are locked by now, by their ids. */
  sealed: Record<string, unknown>;
}

/**
 * A note that is locked must be locked in the account's earlier versions, too. Those of older notes are packed, so the
 * service can't do it: it hands them to the device that has locked one, and keeps none that doesn't come back.
 */
export async function sealThePast(client: SupabaseClient, parts = partsDatabase()): Promise<void> {
  const { data } = await client.rpc('qv_versions_to_seal');
  const versions = listIn(data) as Version[];
  for (const version of versions) {
    // One that can't be read can't be sealed, and goes.
    const p_data = await sealed(version, parts).catch(() => null);
    const { error } = await client.rpc('qv_seal_version', { p_id: version.id, p_data });
    if (error) throw error;
  }
  if (versions.length > 0) await sealThePast(client, parts);
}

async function sealed(
  { data, sealed }: Version,
  { pack, unpack }: Pick<PartsDatabase, 'pack' | 'unpack'>,
): Promise<string> {
  const notebook = recordIn(parseJson(await unpack(String(data))));
  // A note that was locked in that version already has what was written in it since.
  const notes = listIn(notebook.notes).map((note) => {
    const { id, encrypted } = recordIn(note);
    return encrypted === true ? note : (sealed[String(id)] ?? note);
  });
  return pack(JSON.stringify({ ...notebook, notes }));
}
