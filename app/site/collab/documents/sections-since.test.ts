/*
 * Checks what a reader gets from the saved edits of a shared text once the session is over. Live
 * texts are written in directly, without a connection, and their edits become the rows that a
 * stubbed service answers with. `readSharedText` puts these together again, and the sections are
 * compared as lines of title and words.
 */
import { afterEach, expect, test, vi } from 'vitest';
import * as Y from 'yjs';
import { plainText } from '../../builder/core/rich-text/plain';
import type { CollabResource } from '../core/rows';
import { readSharedText } from './documents';
import { createLiveText, type LiveText, type SectionHead } from './text/live-text';

afterEach(() => vi.unstubAllGlobals());

const head = (id: string, title = id): SectionHead => ({ id, type: 'point', title, verses: [] });
const SECTIONS = ['intro', 'end'].map((id) => ({ ...head(id), notes: 'Abide.' }));
const RESOURCE = {
  id: 'row',
  owner_id: 'ann',
  snapshot: { sections: SECTIONS },
} as unknown as CollabResource;

/** The text as the service gives it after the session, by what each writer's page has saved. */
async function readAfterwards(writers: Record<string, LiveText>, late: string[] = [], reader = 'ben') {
  const rows = Object.entries(writers).map(([writer_id, live]) => ({
    writer_id,
    page: late.includes(writer_id) ? 'last page' : 'page',
    save: 1,
    edits: live.since(),
    outline: writer_id === 'ann' ? live.outline() : null,
  }));
  // Each step of the query gives back the query itself, so the filters don't matter here. Only
  // `range` is replaced below, by an object whose `abortSignal` resolves to the rows.
  const query = { select: () => query, eq: () => query, order: () => query, range: () => query };
  const answer = { abortSignal: async () => ({ data: rows, error: null, status: 200 }) };
  Object.assign(query, { range: () => answer });
  vi.stubGlobal('window', { CloudAccount: { getSupabaseClient: () => ({ from: () => query }) } });
  const text = await readSharedText(Y, RESOURCE, reader);
  return text.heads().map(({ id, title }) => `${title}: ${plainText(text.notes(id))}`);
}

test('a copy has what was written in a section that came during the session, also by who wrote there alone, or late', async () => {
  const open = (user: string) => createLiveText(Y, { id: 'row', sections: SECTIONS }, user, 'ann');
  const [ann, ben, cara] = [open('ann'), open('ben'), open('cara')];
  // This outline leaves out “intro”, so that section is missing from the lines expected below. The
  // other two writers must take it before they can write in “prayer” and “amen”.
  ann.setHeads([head('prayer', 'A prayer'), head('end', 'The end'), head('amen')]);
  for (const live of [ben, cara]) live.takeOutline(ann.outline());
  ben.writePlain('prayer', 'Ben prays.');
  ben.writePlain('end', 'Abide. Ben');
  cara.writePlain('amen', 'Amen.');
  const all = ['A prayer: Ben prays.', 'The end: Abide. Ben', 'amen: Amen.'];
  // Ann's row comes last although it alone has the outline: edits in the new sections have to
  // survive being read before it.
  expect(await readAfterwards({ ben, cara, ann })).toEqual(all);
  expect(await readAfterwards({ ben, cara, ann }, ['cara'])).toEqual(all);
});

test('the owner has what somebody writes after the end beside her own last words, which come by her account', async () => {
  const open = (user: string) => createLiveText(Y, { id: 'row', sections: SECTIONS }, user, 'ann');
  const [ann, ben] = [open('ann'), open('ben')];
  ann.writePlain('end', 'Abide. Ann.');
  ben.apply({ update: ann.since(), by: 'ann' });
  ben.writePlain('end', 'Abide. Ann. Ben.');
  // Ann reads as the owner here, so of “Abide. Ann. Ben.” her own late “Ann.” is left out and
  // Ben's words stay.
  expect(await readAfterwards({ ann, ben }, ['ann', 'ben'], 'ann')).toContain('end: Abide. Ben.');
});
