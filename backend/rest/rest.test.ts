/*
 * Sends requests through the client library to the test service and checks filters, written rows,
 * refusals and the limits on text; splitList alone is called directly. The tests share one
 * signed-up user and the rows 1 to 4 that beforeAll inserts. They rely on those four staying as
 * they are, so a test that writes to test_verses takes its rows away again or expects them to be
 * refused or skipped.
 */
import { beforeAll, expect, test } from 'vitest';
import { service } from '../test-service';
import { newClient, signUp, type TestUser } from '../testing';
import { splitList } from './conditions';

let user: TestUser;
const verses = () => user.client.from('test_verses');
/**
 * The builder sends its request when it is awaited, so a filter may hand it on unsent.
 */
type Filter = (query: ReturnType<ReturnType<typeof verses>['select']>) => PromiseLike<{ data: unknown }>;

beforeAll(async () => {
  user = await signUp(service);
  // Row 3 has a comma, quotes and parentheses, which are signs of the filter language. Row 4 has
  // no ref, so comparisons with it give null.
  const { error } = await verses().insert([
    { id: 1, ref: 'Gen 1:1', words: ['a "quoted", word', 'back\\slash'], note: { z: 1, a: ['cut \ud83d'] } },
    { id: 2, ref: 'Gen 1:2', read_at: '2026-01-01T00:00:00Z' },
    { id: 3, ref: 'Joh 3:16, "so (loved)"' },
    { id: 4, seen: true },
  ]);
  if (error) throw error;
});
// Each entry has a title, the ids expected and the filter. Neq leaves out row 4, whose ref is
// null. The time 01:00 at +00:30 is 00:30 UTC, half an hour after the read_at of row 2. Of the ids
// 4, 3, 2, 1, range(1, 2) skips one and takes two: 3 and 2.
test.each<[string, number[], Filter]>([
  ['eq with signs of the language', [3], (query) => query.eq('ref', 'Joh 3:16, "so (loved)"')],
  ['in with the same', [1, 3], (query) => query.in('ref', ['Gen 1:1', 'Joh 3:16, "so (loved)"'])],
  ['in an empty list', [], (query) => query.in('id', [])],
  ['neq passes over nothing', [1, 3], (query) => query.neq('ref', 'Gen 1:2')],
  ['is null', [1, 3, 4], (query) => query.is('read_at', null)],
  ['is true', [4], (query) => query.is('seen', true)],
  ['not', [2], (query) => query.not('read_at', 'is', null)],
  ['like', [1, 2], (query) => query.like('ref', 'Gen%')],
  ['ilike', [3], (query) => query.ilike('ref', '%JOH%')],
  ['bounds', [2, 3], (query) => query.gt('id', 1).lte('id', 3)],
  ['a time', [2], (query) => query.lt('read_at', '2026-01-01T01:00:00+00:30')],
  [
    'or with parentheses and quotes',
    [2, 3],
    (query) => query.or('ref.eq."Joh 3:16, \\"so (loved)\\"",and(id.gt.1,id.lt.3)'),
  ],
  ['order, limit and offset', [3, 2], (query) => query.order('id', { ascending: false }).range(1, 2)],
  ['nulls last', [2, 1, 3, 4], (query) => query.order('read_at', { nullsFirst: false }).order('id')],
])('filter: %s', async (_, ids, filter) => {
  const { data } = await filter(verses().select('id'));
  expect(data).toEqual(ids.map((id) => ({ id })));
});

test('values come back as they were sent, with the members of an object in their order', async () => {
  const { data } = await verses().select('words,note').eq('id', 1).single();
  expect(JSON.stringify(data)).toBe(
    JSON.stringify({ words: ['a "quoted", word', 'back\\slash'], note: { z: 1, a: ['cut \ud83d'] } }),
  );
});

test('counts come with the rows or without them', async () => {
  // The count is of all rows that match, though the limit lets only one through.
  const counted = await verses().select('id', { count: 'exact' }).limit(1);
  expect(counted).toMatchObject({ count: 4, data: [{ id: 1 }] });
  expect(await verses().select('id', { count: 'exact', head: true }).is('seen', true)).toMatchObject({
    count: 1,
    data: null,
  });
});

test('a row that is there already is overwritten, kept or refused, as the caller says', async () => {
  const row = { id: 10, ref: 'Rev 1:1', seen: true };
  await verses().insert(row);
  expect((await verses().insert(row)).error?.code).toBe('23505');
  // Id 11 is new, but its ref is that of row 10: the insertion is skipped and returns no row.
  const ignored = await verses()
    .upsert({ id: 11, ref: 'Rev 1:1' }, { onConflict: 'ref', ignoreDuplicates: true })
    .select();
  expect(ignored.data).toEqual([]);
  // This one conflicts on the id. Seen isn't sent and so stays true.
  const merged = await verses().upsert({ id: 10, ref: 'Rev 1:2' }).select('ref,seen').single();
  expect(merged.data).toEqual({ ref: 'Rev 1:2', seen: true });

  expect((await verses().update({ ref: 'Rev 1:3' }).eq('id', 10).select('ref')).data).toEqual([
    { ref: 'Rev 1:3' },
  ]);
  expect((await verses().delete().eq('id', 10).select('id')).data).toEqual([{ id: 10 }]);
  expect((await verses().select().eq('id', 10).single()).error?.code).toBe('PGRST116');
  expect((await verses().delete()).error?.code, 'a slip that would empty the table').toBe('21000');
});

// Columns are looked up in the catalog and operators in a fixed list. Values travel as parameters,
// so "1 or 1=1" reaches PostgreSQL as one text that is no number.
test.each<[string, Filter]>([
  ['column', (query) => query.eq('id = 1; drop table test_verses; --', 1)],
  ['order', (query) => query.order('id; drop table test_verses; --')],
  ['selection', () => verses().select('id, (select encrypted_password from auth.users)')],
  ['related table', () => verses().select('id, users(*)')],
  ['group', (query) => query.or('id.eq.1) or (1=1')],
  ['operator', (query) => query.filter('id', '= 1 or 1 =', 1)],
  ['value', (query) => query.eq('id', '1 or 1=1')],
  ['list', (query) => query.in('id', ["1}'; drop table test_verses; --"])],
])('SQL in a %s is refused as what it claims to be', async (_, filter) => {
  expect(await filter(verses().select('id'))).toMatchObject({ data: null, status: 400 });
});

// The deletions here name every row with an id above 0, so one that ran in spite of its refusal
// would show when the rows are compared with those from before.
test.each<[string, () => PromiseLike<{ error: unknown }>]>([
  ['a limit on a deletion', () => verses().delete().gt('id', 0).order('id').limit(1)],
  ['a limit on an update', () => verses().update({ seen: false }).gt('id', 0).limit(1)],
  ['a most of affected rows', () => verses().delete().gt('id', 0).setHeader('Prefer', 'max-affected=1')],
  ['a trial run', () => verses().delete().gt('id', 0).rollback()],
  ['a plan', () => verses().delete().gt('id', 0).explain()],
  ['a count of changed rows', () => verses().delete({ count: 'exact' }).gt('id', 0)],
  ['a filter on an insertion', () => verses().insert({ id: 20 }).eq('id', 21)],
  ['defaults for what a row lacks', () => verses().insert([{ id: 20 }], { defaultToNull: false })],
  ['a filter on a procedure', () => user.client.rpc('qv_get_my_profile').eq('username', 'Lydia')],
  ['a limit on a procedure', () => user.client.rpc('qv_get_my_profile').limit(0)],
  ['a procedure by GET', () => user.client.rpc('qv_get_my_profile', {}, { get: true })],
  ['an unknown direction', () => verses().select().order('id.sideways')],
  ['another format', () => verses().select().csv()],
  ['another schema', () => user.client.schema('auth').from('test_verses').select()],
])('%s is refused, not passed over', async (_, ask) => {
  const before = await verses().select().order('id');
  expect((await ask()).error).toMatchObject({ code: 'not_supported' });
  expect((await verses().select().order('id')).data).toEqual(before.data);
});

test('an empty list of rows is inserted like any other', async () => {
  expect(await verses().insert([])).toMatchObject({ error: null, status: 201 });
  expect(await verses().upsert([]).select()).toMatchObject({ error: null, data: [] });
});

test('nothing outside the public schema can be asked for', async () => {
  // Asks with the service key, so that a refusal is not for want of a sign-in.
  const admin = newClient(service, service.serviceKey);
  expect(
    (
      await admin
        .schema('auth' as 'public')
        .from('users')
        .select()
    ).status,
  ).toBe(404);
  expect((await admin.from('auth.users').select()).status).toBe(404);
  expect((await admin.rpc('pg_read_file', { filename: '/etc/passwd' })).status).toBe(404);
  // Plain objects inherit a member of this name; the catalog's Map has no such key.
  expect((await admin.rpc('constructor')).status).toBe(404);
});

test('a column that is asked for many times comes once', async () => {
  const { data } = await verses()
    .select(`id,${Array(20).fill('ref')}`)
    .eq('id', 1);
  expect(data).toEqual([{ id: 1, ref: 'Gen 1:1' }]);
});

test('a search that would go through too much text is refused, and a short one goes through it', async () => {
  const body = `${'a'.repeat(1_500_000)} Amen`;
  const comments = () => user.client.from('test_comments');
  const rows = [body, null, body].map((body, index) => ({ id: 100 + index, author_id: user.id, body }));
  await comments().insert(rows);
  const search = (pattern: string) => comments().select('id').ilike('body', pattern);
  // The pattern has 183 letters and each body 1,500,005. At 183 a letter, the two bodies cost
  // about 549 million.
  expect((await search(`%${'a'.repeat(180)}b%`)).error?.message).toContain('too much text');
  // A pattern of five letters is charged at the least rate, 10: about 30 million for both bodies.
  // The row without a body matches nothing.
  expect((await search('%amen')).data).toEqual([{ id: 100 }, { id: 102 }]);
});

test('one request asks many things of no long text, nor of what is put together for it', async () => {
  const ann = await signUp(service);
  const text = 'a'.repeat(3_000_000);
  await ann.client.from('user_saves').insert({ user_id: ann.id, tool: 'notebook', data: text });
  await ann.client.from('test_comments').insert({ id: 300, author_id: ann.id, body: text });
  for (const [table, question] of [
    ['user_account_snapshots', 'data.not.is.null'],
    ['test_comments', 'body.gte.a'],
  ] as const) {
    const ask = (times: number) =>
      ann.client
        .from(table)
        .select('id')
        .or(`and(${Array(times).fill(question)})`);
    // For the comment, three comparisons of 3,000,000 letters at 10 each cost 90 million, and
    // thirty cost 900 million. Thirty-one exceed MOST_COMPARISONS, which is checked before any
    // filter becomes SQL.
    expect((await ask(3)).data).toHaveLength(1);
    expect((await ask(30)).error?.message).toContain('too much text');
    expect((await ask(31)).error?.message).toContain('too many filters');
  }
});

// The quote in 5" has no partner, so the comma behind it still parts two items. Items keep their
// quotes; unquote takes them off.
test('a list ends where it should, whatever quotes stand in it', () => {
  expect(splitList('(a,"b,c",d(e,f),"g\\",h",5" of rain,i)')).toEqual([
    'a',
    '"b,c"',
    'd(e,f)',
    '"g\\",h"',
    '5" of rain',
    'i',
  ]);
  // Nothing closes the first quote. If each of the million behind it started its own search to the
  // end, the time would grow with the square of the length.
  expect(splitList(`("${'\\"'.repeat(1_000_000)})`)).toHaveLength(1);
});

test('what would take long to read or to write at once is refused, and goes in parts', async () => {
  const body = 'a'.repeat(3_000_000);
  const comments = () => user.client.from('test_comments');
  const rows = Array.from({ length: 15 }, (_, index) => ({ id: 200 + index, author_id: user.id }));
  await comments().insert(rows);
  const write = (from: number, to: number) => comments().update({ body }).gte('id', from).lt('id', to);
  // Fifteen bodies are 45 million letters in one statement; the parts below have 9 million each.
  expect((await write(200, 215)).error?.message).toContain('too much text');
  for (let id = 200; id < 215; id += 3) expect((await write(id, id + 3)).error).toBeNull();

  const read = (from: number) => comments().select().gte('id', from);
  // Reading costs 16 a letter: fifteen bodies come to 720 million, the eight from 207 to 214 to
  // 384 million.
  expect((await read(200)).error?.message).toContain('too much text');
  expect((await read(207)).data).toHaveLength(8);
  await comments().delete().gte('id', 200);
});
