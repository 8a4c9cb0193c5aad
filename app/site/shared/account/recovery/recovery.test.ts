import { gunzipSync, gzipSync } from 'node:zlib';
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { newClient, signUp, type TestUser } from '../../../../../backend/testing';
import { asksBeforeLeaving, openModule, openPage } from '../../../../../tools/testing/page';
import { lookAgain, service, settle, signedIn } from '../../../../../tools/testing/service';
import { partOf } from '../../../lib/store/parts';

const note = { t: 'God so loved', m: 1 };
const highlight = {
  id: 'h',
  type: 'highlight',
  ref: 'John 3:16',
  color: 'blue',
  note: '',
  tool: 'read',
  at: 1,
};
const saves = { library: { items: [highlight], recent: [] }, bible_notes: { 'JHN.3.16': note } };

/** An account that held these tools yesterday, and holds them still. */
async function userWith(data: Record<string, unknown>): Promise<TestUser> {
  const user = await signUp(service);
  const rows = Object.entries(data).map(([tool, value]) => ({ user_id: user.id, tool, data: value }));
  await user.client.from('user_saves').insert(rows);
  await newClient(service, service.serviceKey).rpc('test_age_saves', { p_user: user.id, p_by: '1 day' });
  return user;
}

async function openReader(user: TestUser): Promise<Page> {
  const page = await openPage('/read/#b=JHN&c=3', await signedIn(user));
  await settle(page);
  return page;
}

const kept = (page: Page) =>
  page.evaluate(() => [window.ZanLibrary?.list('highlight')[0]?.color, window.QvNotesAPI?.text('JHN.3.16')]);

async function deleteBoth(page: Page): Promise<void> {
  await expect.poll(() => kept(page)).toEqual(['blue', note.t]);
  await page.evaluate(() => {
    window.ZanLibrary?.toggleHighlight('John 3:16');
    window.QvNotesAPI?.remove('JHN.3.16');
  });
  await settle(page);
}

async function openRecovery(page: Page) {
  await page.locator('#acctBtn').click();
  await page.getByRole('button', { name: 'Data recovery' }).click();
  return page.getByRole('dialog', { name: 'Data Recovery' });
}

test('deleted highlights and notes are back on both devices, and stay', async () => {
  const user = await userWith({ ...saves, accent: { accent: '#225588' } });
  const [home, office] = [await openReader(user), await openReader(user)];
  await home.evaluate(() => window.ZanAccent?.set('#118833'));
  await deleteBoth(home);
  await lookAgain(office);
  expect(await kept(office)).toEqual([undefined, '']);

  const yesterday = (await openRecovery(home)).getByRole('listitem').last();
  await yesterday.getByText('Full Account — 3 tools').waitFor();
  const refuse = (route: Route) => route.fulfill({ status: 500, json: { message: 'broken' } });
  await home.route('**/qv_get_account_snapshot*', refuse, { times: 1 });
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  await yesterday.getByText(/Could not be restored: .*Highlights and bookmarks/).waitFor();
  await home.route('**/user_saves*bible_notes*', (route) => route.abort(), { times: 1 });
  await yesterday.getByRole('button', { name: 'Retry' }).click();
  await yesterday.getByText('Could not be restored: Verse notes.').waitFor();
  await yesterday.getByRole('button', { name: 'Retry' }).click();
  await yesterday.getByRole('button', { name: '✓ All Restored', disabled: true }).waitFor();

  for (const page of [office, home, office]) {
    await lookAgain(page);
    expect(await kept(page)).toEqual(['blue', note.t]);
    expect(await page.evaluate(() => localStorage.zan_accent_v1)).toBe('#225588');
  }

  await home.getByRole('button', { name: 'Close', exact: true }).click();
  const again = (await openRecovery(home)).getByRole('listitem').last();
  await again.getByRole('button', { name: 'Restore All' }).click();
  await again.getByRole('button', { name: 'Nothing to restore', disabled: true }).waitFor();
});

test('tools that the page doesn’t have are restored with My Library’s stores, or by the page that has them', async () => {
  const user = await userWith({
    ...saves,
    zan_rp_sessions_v1: [{ bid: 'RUT', chapter: 1, ts: 1 }],
    split_workspaces: [{ id: 'w1', name: 'Acts Study', ts: 1, L: '/read/', R: '/atlas/', r: 50 }],
  });
  const reader = await openReader(user);
  await deleteBoth(reader);
  await user.client.from('user_saves').update({ data: [] }).eq('tool', 'split_workspaces');
  const page = await reader.context().newPage();
  await page.route('**/plain/', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: '<meta charset="utf-8"><body><script src="/shared/account.js"></script>',
    }),
  );
  await page.goto('/plain/');
  const yesterday = (await openRecovery(page)).getByRole('listitem').last();
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  await yesterday.getByText('on this device: Split workspaces.').waitFor();

  await expect.poll(() => kept(reader)).toEqual(['blue', note.t]);
  await settle(reader);
  expect(await kept(await openReader(user))).toEqual(['blue', note.t]);
  await page.goto('/split/');
  await expect.poll(() => page.evaluate(() => localStorage.qv_split_workspaces_v1)).toContain('Acts Study');
});

test('older notes are back though no recent one was ever saved', async () => {
  const note = { id: 'old', title: 'Grace upon grace', body: 'John 1:16', updatedAt: 1 };
  const part = gzipSync(JSON.stringify({ notes: [note] })).toString('base64');
  const user = await userWith({ 'notebook~05': part });
  await user.client.from('user_saves').delete().eq('tool', 'notebook~05');
  const page = await openPage('/notebook/', await signedIn(user));
  await settle(page);
  const yesterday = (await openRecovery(page)).getByRole('listitem').last();
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  await yesterday.getByRole('button', { name: '✓ All Restored' }).waitFor();
  await page.getByText('Grace upon grace').first().waitFor();
});

test('a restore whose window is closed goes on with the next page', async () => {
  const user = await userWith(saves);
  const page = await openReader(user);
  await deleteBoth(page);
  const yesterday = (await openRecovery(page)).getByRole('listitem').last();
  const isHeld = new Promise<void>((resolve) => {
    void page.route('**/user_saves*bible_notes*', () => resolve());
  });
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  await isHeld;
  expect(await asksBeforeLeaving(page)).toBe(true);
  const next = await page.context().newPage();
  await page.close();

  // What the device has is back, however long the account takes.
  const refuse = (route: Route) => (route.request().method() === 'GET' ? route.continue() : route.abort());
  await next.route('**/rest/v1/user_saves*', refuse);
  await next.goto('/read/#b=JHN&c=3');
  await next.getByText('Data recovery was cut short, and is complete now.').waitFor();
  expect(await kept(next)).toEqual(['blue', note.t]);
  expect(await next.evaluate(() => localStorage.qv_restoring_v1)).toBeUndefined();
});

test('one locked note costs no other its past, and its own text is nowhere', async () => {
  const user = await signUp(service);
  const text = (id: string) => `${id === 'n3' ? 'secret' : id} ${'and the word '.repeat(120)}`;
  const notes = Array.from({ length: 150 }, (_, index) => ({
    id: `n${index}`,
    title: `Note ${index}`,
    body: text(`n${index}`),
    updatedAt: index + 1,
  }));
  const storage = { bible_study_notebook_v1: JSON.stringify({ version: 1, folders: [], notes }) };
  const page = await openPage('/notebook/', await signedIn(user, { storage }));
  /** Lets the older notes go into their parts, and those into the account. */
  const rest = async () => {
    for (let seconds = 0; seconds < 25; seconds++) await page.clock.runFor(1000);
    await settle(page);
  };
  const partsAfterOpening = async () => {
    await settle(page);
    await page.reload();
    await rest();
    return (await user.client.from('user_saves').select('tool').like('tool', 'notebook~%')).data;
  };
  /** Changes the notebook, and gives the texts that it had. */
  const notebook = (change?: 'lock' | 'delete') =>
    page.evaluate((change) => {
      type Notebook = { notes: { id: string; body: string }[] };
      type Store = { read(): Notebook; write(value: Notebook, removed: string[]): void };
      const store = (window.__qvStores as Map<string, unknown>).get('bible_study_notebook_v1') as Store;
      const { notes, ...rest } = store.read();
      const ids = notes.map(({ id }) => id);
      const sealed = { body: '__ENC__:{}', encrypted: true, history: [], updatedAt: Date.now() };
      const withLocked = notes.map((note) => (note.id === 'n3' ? { ...note, ...sealed } : note));
      if (change === 'delete') store.write({ ...rest, notes: [] }, ids);
      if (change === 'lock') store.write({ ...rest, notes: withLocked }, []);
      return Object.fromEntries(notes.map(({ id, body }) => [id, body]));
    }, change);
  // A notebook that opens before the account has answered keeps all notes together until it opens again.
  await expect.poll(partsAfterOpening, { timeout: 150_000 }).not.toEqual([]);
  await newClient(service, service.serviceKey).rpc('test_age_saves', { p_user: user.id, p_by: '1 day' });
  await notebook('lock');
  await rest();
  await notebook('delete');
  await rest();
  expect(await notebook()).toEqual({});

  const yesterday = (await openRecovery(page)).getByRole('listitem').last();
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  await yesterday.getByRole('button', { name: '✓ All Restored' }).waitFor();
  const bodies = notes.map(({ id, body }) => [id, id === 'n3' ? '__ENC__:{}' : body]);
  expect(await notebook()).toEqual(Object.fromEntries(bodies));

  const { data } = await user.client.from('user_account_snapshots').select('data');
  expect(JSON.stringify(data)).not.toContain('secret');
  const packed = (data ?? [])
    .flatMap((point) => Object.entries(point.data))
    .filter(([name]) => name.includes('~'));
  expect(packed).not.toEqual([]);
  for (const [, part] of packed)
    expect(gunzipSync(Buffer.from(String(part), 'base64')).toString()).not.toMatch(/secret/);
});

test.each(['sign-out', 'night'])('a %s right after a lock leaves nothing to seal', async (end) => {
  const [id] = Array.from({ length: 100 }, (_, n) => `n${n}`).filter(
    (name) => partOf('notebook', name) === 'notebook~05',
  );
  const note = { id, title: 'Grace upon grace', body: 'secret', updatedAt: 1 };
  const packed = (notes: object[]) => gzipSync(JSON.stringify({ notes })).toString('base64');
  const user = await userWith({ 'notebook~05': packed([note, { ...note, id: 'other' }]) });
  await user.client
    .from('user_saves')
    .update({ data: packed([note]) })
    .eq('tool', 'notebook~05');
  const page = await openPage('/notebook/', await signedIn(user));
  await settle(page);
  await page.getByText('Grace upon grace').first().waitFor();
  if (end === 'night') await page.route('**/qv_versions_to_seal*', (route) => route.abort());
  await page.evaluate((id) => {
    type Notebook = { notes: { id: string }[] };
    type Store = { read(): Notebook; write(value: Notebook, removed: string[]): void };
    const store = (window.__qvStores as Map<string, unknown>).get('bible_study_notebook_v1') as Store;
    const { notes, ...rest } = store.read();
    const sealed = { body: '__ENC__:{}', encrypted: true, history: [], updatedAt: Date.now() };
    store.write(
      { ...rest, notes: notes.map((note) => (note.id === id ? { ...note, ...sealed } : note)) },
      [],
    );
  }, id);
  const admin = newClient(service, service.serviceKey);
  const tables = async () => (await admin.rpc('test_tables_naming', { p_id: user.id })).data;
  if (end === 'sign-out') {
    await page.evaluate(() => window.CloudAccount?.signOut());
  } else {
    await settle(page);
    expect(await tables()).toContain('private.versions_to_seal');
    await admin.rpc('test_age_sign_ins', { p_user: user.id, p_by: '9 hours' });
    await page.evaluate(() => window.CloudAccount?.getSupabaseClient()?.auth.refreshSession());
    const next = await page.context().newPage();
    await page.close();
    await admin.rpc('test_age_saves', { p_user: user.id, p_by: '9 hours' });
    await next.goto('/notebook/');
    await settle(next);
    // The first save after an hour ends what the sign-in may seal.
    await next.waitForFunction(() => window.ZanAccent);
    await next.evaluate(() => window.ZanAccent?.set('#118833'));
    await settle(next);
    await expect.poll(tables).not.toContain('private.versions_to_seal');
  }
  expect(await tables()).toContain('private.texts_before_locks');
  expect(await tables()).not.toContain('private.versions_to_seal');
});

test('notes that a thief has locked come back readable, for who has just signed in', async () => {
  const notes = ['Grace upon grace', 'Ruth gleans'].map((body, n) => ({
    id: `n${n}`,
    title: body,
    body,
    updatedAt: 1,
  }));
  const user = await userWith({ notebook: { version: 1, activeNoteId: null, folders: [], notes } });
  const locked = notes.map((note) => ({ ...note, body: '__ENC__:{}', encrypted: true, updatedAt: 2 }));
  const notebook = { version: 1, activeNoteId: null, folders: [], notes: locked };
  await user.client.from('user_saves').update({ data: notebook }).eq('tool', 'notebook');
  const page = await openPage('/notebook/', await signedIn(user));
  await settle(page);
  const dialog = await openRecovery(page);
  await dialog.getByRole('checkbox', { name: /before they were locked/ }).check();
  await dialog.getByRole('listitem').first().getByRole('button', { name: 'Restore All' }).click();
  await dialog.getByText('Try an earlier save point.').waitFor();
  await dialog.getByRole('listitem').last().getByRole('button', { name: 'Restore All' }).click();
  await dialog.getByRole('button', { name: '✓ All Restored' }).waitFor();
  await dialog.getByRole('button', { name: 'Close' }).click();
  await page.getByText('Ruth gleans (before it was locked)').first().click();
  await expect.poll(() => page.locator('#nb-body').inputValue()).toBe('Ruth gleans');

  const later = await openPage('/notebook/', await signedIn(user));
  await settle(later);
  const stillOpen = await openRecovery(later);
  await stillOpen.getByRole('checkbox', { name: /before they were locked/ }).check();
  await newClient(service, service.serviceKey).rpc('test_age_sign_ins', { p_user: user.id, p_by: '1 hour' });
  await later.evaluate(() => window.CloudAccount?.getSupabaseClient()?.auth.refreshSession());
  await stillOpen.getByRole('button', { name: 'Restore All' }).last().click();
  await stillOpen.getByText('Nothing to restore').waitFor();
  await stillOpen.getByText(/For what notes said before .* sign out and in again/).waitFor();
  await stillOpen.getByRole('button', { name: 'Close' }).click();
  await (await openRecovery(later)).getByText(/sign out and in again/).waitFor();
});

test('a save that has failed for good leads to the dialog, which tells no snapshots from no answer', async () => {
  const scripts = ['shared/safe-storage', 'shared/account', 'shared/library'];
  const page = await openModule(scripts, await signedIn(await signUp(service)));
  await settle(page);
  const dialog = await openRecovery(page);
  await dialog.getByText('No account snapshots yet.').waitFor();
  await page.keyboard.press('Escape');
  await dialog.getByRole('button', { name: 'Close' }).click();

  await page.route('**/rest/v1/**', (route) => route.fulfill({ status: 500, json: { message: 'broken' } }));
  await page.evaluate(() => window.ZanLibrary?.toggleHighlight('John 3:16'));
  const hasGivenUp = async () => {
    await page.clock.fastForward(30_000);
    return page.evaluate(() => window.CloudAccount?.getSyncStatus().permanentFailure);
  };
  await expect.poll(hasGivenUp, { interval: 200 }).toBe(true);
  await page.locator('#acctBtn').click();
  await page.getByRole('button', { name: 'View recovery' }).click();
  await dialog.getByText('Failed to load snapshots.').waitFor();
});
