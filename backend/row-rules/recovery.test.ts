/*
 * Checks which past states of an account can be had back, and what becomes of the text of notes
 * that were locked later. A typical test saves data per tool, lets time pass by ageing the saved
 * rows, saves again and reads the save points, newest first. Since the clock itself never moves,
 * the order of save and wait is what builds the history. For locked notes, readable old versions
 * are withheld until a client seals them, and their texts are given out only for a limited time
 * and to a recent sign-in.
 */
import { expect, test } from 'vitest';
import { hash32 } from '../../app/site/lib/basics/hash';
import { service } from '../test-service';
import { authenticatorApp, newClient, signUp, type TestUser } from '../testing';

/**
 * Holds the service key; the test_ functions that age rows, fill the past or count versions are
 * called through it.
 */
const admin = newClient(service, service.serviceKey);

/**
 * Writes one row per tool and leaves the tools that are not named as they were, so a save point
 * can hold more than the last call wrote. The snapshot is asked for only after the rows are
 * stored.
 */
async function save({ id, client }: TestUser, saves: Record<string, unknown>): Promise<void> {
  const rows = Object.entries(saves).map(([tool, data]) => ({ user_id: id, tool, data }));
  expect((await client.from('user_saves').upsert(rows)).error).toBeNull();
  await client.rpc('qv_snapshot_account');
}

/** Lets time pass for the user's saves: "3 days". */
const wait = ({ id }: TestUser, time: string) => admin.rpc('test_age_saves', { p_user: id, p_by: time });

/**
 * Yields one of 31 names, notebook~00 to notebook~30. A hash with remainder 5 gives notebook~05;
 * the padding keeps the number at two digits.
 */
const partOfNote = (id: string) =>
  `notebook~${String(Number.parseInt(hash32(id), 36) % 31).padStart(2, '0')}`;

/**
 * Gives at most five states, the newest first. It throws on an error, so an empty list does mean
 * that there are no save points.
 */
async function savePoints({ client }: TestUser): Promise<unknown[]> {
  const { data, error } = await client
    .from('user_account_snapshots')
    .select('data')
    .order('snapshot_at', { ascending: false })
    .limit(5);
  if (error) throw error;
  return data.map((point) => point.data);
}

test('the latest save of a minute is in a save point, also one that nobody asked a snapshot for', async () => {
  const ann = await signUp(service);
  await save(ann, { notebook: 'first', accent: 1 });
  await wait(ann, '2 hours');
  await save(ann, { notebook: 'second' });
  // This write goes to the table directly, without the request for a snapshot that save makes. It
  // falls in the same minute as the text before it, so that text gets no save point of its own.
  await ann.client.from('user_saves').update({ data: 'of a closing page' }).eq('tool', 'notebook');
  await ann.client.from('user_saves').delete().eq('tool', 'accent');
  expect(await savePoints(ann)).toEqual([
    { notebook: 'of a closing page' },
    { notebook: 'first', accent: 1 },
  ]);
});

test('after a year of days, people can go back an hour, a day, three days, a week and a month', async () => {
  const ann = await signUp(service);
  await save(ann, { library: 'never changed', 'library~part': 'sealed' });
  // Each value is the number of days that will have passed since its save: 365 is followed by 365
  // waits of a day, 1 by a single one. The checks below can therefore read a value as an age.
  for (let day = 365; day > 0; day--) {
    await save(ann, { notebook: day });
    await wait(ann, '1 day');
  }
  await save(ann, { notebook: 'an hour ago' });
  await wait(ann, '61 minutes');
  await save(ann, { notebook: 'now' });

  const points = (await savePoints(ann)) as { notebook: unknown }[];
  const [hour, day, days, week, month] = points.map(({ notebook }) => notebook);
  expect([hour, day, days]).toEqual(['an hour ago', 1, 3]);
  // Older points are kept more sparsely, so the week and the month are only held to a range of
  // ages.
  expect(week).toSatisfy((age: number) => age >= 7 && age < 14);
  expect(month).toSatisfy((age: number) => age >= 28 && age < 62);
  expect(points[4]).toMatchObject({ library: 'never changed', 'library~part': 'sealed' });
  const { data } = await ann.client.from('user_account_snapshots').select('tools').order('snapshot_at');
  expect(data?.length).toBeLessThan(20);
  // The part library~part is not listed by itself; it counts under library.
  expect(data?.[0]?.tools).toEqual(['library', 'notebook']);
  const { data: versions } = await admin.rpc('test_versions_of', { p_user: ann.id });
  expect(versions, 'what never changed is kept once').toMatchObject({ library: 1 });
  // The notebook was saved 367 times, so most of its versions must have been dropped.
  expect(versions.notebook).toBeLessThan(40);
});

test('in the first hour of work, people can go back some minutes, and also half of that hour', async () => {
  const ann = await signUp(service);
  // Again the value is the age, now in minutes: 55 is saved first and 5 last before the final 0.
  // Of these twelve states five are offered, at 0, 5, 10, 20 and 40 minutes.
  for (let minutes = 55; minutes > 0; minutes -= 5) {
    await save(ann, { notebook: minutes });
    await wait(ann, '5 minutes');
  }
  await save(ann, { notebook: 0 });
  expect(await savePoints(ann)).toEqual([0, 5, 10, 20, 40].map((notebook) => ({ notebook })));
});

test('what was written and deleted within a minute can be had back', async () => {
  const ann = await signUp(service);
  const written = { notes: [{ id: 'n1', body: 'Ruth gleans until even. '.repeat(10) }] };
  await save(ann, { notebook: { notes: [] } });
  await save(ann, { notebook: written });
  await save(ann, { qv_removed_v1: { 'notebook/n1': { at: 1 } } });
  await save(ann, { notebook: { notes: [] } });
  // The match is exact, so this point holds no qv_removed_v1: it shows the account before the
  // removal was recorded.
  expect(await savePoints(ann)).toContainEqual({ notebook: written });
});

test('after a loss, people are first shown the moment before it, however many saves it took', async () => {
  const ann = await signUp(service);
  // Builds the record of removals with one entry per note: marks(2) has the keys notebook/n0 and
  // notebook/n1.
  const marks = (count: number) =>
    Object.fromEntries(Array.from({ length: count }, (_, n) => [`notebook/n${n}`, { at: n }]));
  await save(ann, { notebook: 'yesterday', 'notebook~01': 'older', library: 'x'.repeat(2000) });
  await wait(ann, '1 day');
  await save(ann, { notebook: 'two hours earlier' });
  await wait(ann, '2 hours');
  // The loss that follows takes four saves: one removal, forty removals, the emptied notebook and
  // the emptied library. None of the states in between may push this one from first place.
  await save(ann, { notebook: 'just before' });
  await save(ann, { qv_removed_v1: marks(1) });
  await save(ann, { qv_removed_v1: marks(40) });
  await save(ann, { notebook: 'emptied', 'notebook~01': 'emptied' });
  await save(ann, { library: 'emptied' });
  const notebooks = async () =>
    (await savePoints(ann)).map((point) => (point as { notebook: string }).notebook);
  expect(await notebooks()).toEqual(['just before', 'two hours earlier', 'yesterday']);
  // The point has to be whole. The library was emptied last, yet it appears here with its full
  // text.
  expect((await savePoints(ann))[0]).toMatchObject({ 'notebook~01': 'older', library: 'x'.repeat(2000) });

  await wait(ann, '3 days');
  await save(ann, { notebook: 'since' });
  // What had stood for three days now leads the list, while the text saved just now is not in it.
  expect(await notebooks()).toEqual(['emptied', 'just before', 'two hours earlier', 'yesterday']);
  // The record of removals is a string here instead of an object. The save must still go through,
  // which the check inside save confirms.
  await save(ann, { qv_removed_v1: 'broken' });
});

test('what stood there right before a restore is offered for two weeks, and hides no loss', async () => {
  const ann = await signUp(service);
  // The snapshot has to come before the save, as the save replaces the very state that is to be
  // kept.
  const restore = async (notebook: string) => {
    expect((await ann.client.rpc('qv_snapshot_before_restore')).error).toBeNull();
    await save(ann, { notebook });
  };
  const notebooks = async () =>
    (await savePoints(ann)).map((point) => (point as { notebook: string }).notebook);
  // The waits add up, so the first of these states ends up more than two and a half months old and
  // the last more than five days.
  for (const age of ['2 months', '2 weeks', '5 days']) {
    await save(ann, { notebook: age, library: 'x'.repeat(5000) });
    await wait(ann, age);
  }
  await save(ann, { notebook: 'before the loss' });
  await save(ann, { library: 'emptied' });
  await wait(ann, '4 days');
  await save(ann, { notebook: 'yesterday' });
  await wait(ann, '1 day');
  await save(ann, { notebook: 'this minute' });
  await restore('yesterday');
  await save(ann, { notebook: 'written since' });
  // Each round first keeps what the round before wrote. The last one, which writes try 19,
  // therefore keeps try 18, and that is the text expected below.
  for (let tries = 0; tries < 20; tries++) await restore(`try ${tries}`);
  expect(await notebooks()).toEqual(expect.arrayContaining(['this minute', 'try 18', 'before the loss']));
  const { data: versions } = await admin.rpc('test_versions_of', { p_user: ann.id });
  // The notebook was saved 28 times by now, so a run of restores must not keep a version for each
  // try.
  expect(versions.notebook).toBeLessThan(25);

  // Thirteen days and two hours stay within the two weeks. The loss is then over eighteen days old
  // and must still be offered.
  for (let day = 0; day < 13; day++) {
    await wait(ann, '1 day');
    await save(ann, { notebook: `day ${day}` });
  }
  await wait(ann, '2 hours');
  await save(ann, { notebook: 'now' });
  expect(await notebooks()).toEqual(expect.arrayContaining(['this minute', 'try 18', 'before the loss']));
  expect((await newClient(service).rpc('qv_snapshot_before_restore')).error).not.toBeNull();
});

/**
 * Each body has 300 characters, so the size of a notebook follows the number of its notes.
 */
const notes = (...ids: (string | number)[]) => ({
  notes: ids.map((id) => ({ id, body: 'grace '.repeat(50) })),
});
const many = Array.from({ length: 60 }, (_, index) => index);

// A case lists saves, each with the time that passes after it, and the id of the note to be found.
// In the first, the note is written 3 days and 26 hours before the end and deleted 26 hours before
// it. In the third, note 59 is missing from the first save on, so only the two weeks of history
// before it can give it back.
test.each<[string, [age: string, saves: Record<string, unknown>][], string]>([
  [
    'one note, written four days ago and deleted yesterday',
    [
      ['3 days', { notebook: notes(...many, 'lost') }],
      ['26 hours', { notebook: notes(...many) }],
    ],
    'lost',
  ],
  [
    'one note of the day before yesterday, though others were written since',
    [
      ['1 day', { notebook: notes(1, 2, 'lost', 3) }],
      ['20 hours', { notebook: notes(1, 2, 3) }],
      ['10 hours', { notebook: notes(1) }],
    ],
    'lost',
  ],
  [
    'notes that went a few at a time',
    [50, 40, 30, 20, 10].map((count) => ['6 hours', { notebook: notes(...many.slice(0, count)) }]),
    '59',
  ],
  [
    'all notes, though another tool was emptied after them',
    [
      ['1 day', { notebook: notes(1), qv_chat_sessions_v1: notes(...many) }],
      ['1 day', { qv_chat_sessions_v1: notes() }],
    ],
    '59',
  ],
])('days later people get back %s', async (_, days, id) => {
  const ann = await signUp(service);
  // Two weeks of full notebooks come first, so that the loss competes with older save points. The
  // changing accent makes every day differ.
  for (let day = 0; day < 14; day++) {
    await save(ann, { notebook: notes(...many), accent: day });
    await wait(ann, '1 day');
  }
  for (const [age, saves] of days) {
    await save(ann, saves);
    await wait(ann, age);
  }
  // Leaves the notebook alone, so the list is taken at the end of the case without adding to the
  // loss.
  await save(ann, { accent: 'today' });
  const points = (await savePoints(ann)) as { notebook: ReturnType<typeof notes> }[];
  expect(points.map(({ notebook }) => notebook.notes.some((note) => String(note.id) === id))).toContain(true);
});

test('a note that is locked is locked in every save point', async () => {
  const ann = await signUp(service);
  const note = (id: string, text: string) => ({ id, body: text, history: [{ body: text }] });
  const locked = { id: 'a', body: '__ENC__:{}', encrypted: true, history: [] };
  await save(ann, { notebook: { notes: [note('a', 'secret'), note('b', 'open')] } });
  await wait(ann, '2 days');
  await save(ann, { notebook: { notes: [note('a', 'secret, too')] } });
  await wait(ann, '2 hours');
  await save(ann, { notebook: { notes: [locked] } });
  // Locking reaches back: both older texts of note a, with their history, give way to the locked
  // note. Note b was deleted but not locked, so the oldest point still shows it open.
  expect(await savePoints(ann)).toEqual([
    { notebook: { notes: [locked] } },
    { notebook: { notes: [locked] } },
    { notebook: { notes: [locked, note('b', 'open')] } },
  ]);
  // The notes here are not a list of notes, though an encrypted flag is present. Such saves must
  // be accepted as well.
  for (const notes of [null, 7, [null], { id: 'a' }]) {
    await save(ann, { notebook: { notes, more: { encrypted: true } } });
  }
});

/** Seals what the account hands over, as pages do; gives what that was. */
async function seal({ client }: Pick<TestUser, 'client'>): Promise<unknown[]> {
  const { data } = await client.rpc('qv_versions_to_seal');
  for (const { id, data: packed, sealed } of data ?? []) {
    // The keys of sealed are the ids of the locked notes. The marker text lets a test see which
    // version was sealed and without which notes, as in "first without" and the id.
    const p_data = `${packed} without ${Object.keys(sealed)}`;
    expect((await client.rpc('qv_seal_version', { p_id: id, p_data })).error).toBeNull();
  }
  return (data ?? []).map((version: { data: unknown }) => version.data);
}

test('where an older note is locked, only the device that did it seals the past of its packed part', async () => {
  const ann = await signUp(service);
  const thief = { client: newClient(service) };
  await thief.client.auth.signInWithPassword(ann);
  await admin.rpc('test_age_sign_ins', { p_user: ann.id, p_by: '16 minutes' });
  // The refresh gives a new token, but the password was still shown sixteen minutes ago.
  await thief.client.auth.refreshSession();
  const id = 'nmm7irjun4kfmt';
  const part = partOfNote(id);
  await save(ann, { notebook: { notes: [] }, [part]: 'first', 'notebook~other': 'packed' });
  await wait(ann, '2 days');
  await save(ann, { [part]: 'second', 'notebook~other': 'packed anew' });
  await wait(ann, '2 hours');
  await save(ann, { notebook: { notes: [{ id, body: '__ENC__:{}', encrypted: true }] } });
  const partAt = async () => (await savePoints(ann)).map((point) => (point as Record<string, unknown>)[part]);
  // The text "second" is still what the account holds for this part, so it stays visible. Only
  // "first" exists solely in the past, and it is withheld as null.
  expect(await partAt(), 'told to be missing meanwhile').toEqual(['second', 'second', null]);

  expect(await seal(thief)).toEqual([]);
  expect(await seal(ann)).toEqual(['first']);
  await wait(ann, '2 hours');
  await save(ann, { [part]: 'envelope' });
  // Once the part is replaced, "second" belongs to the past too and turns null at both of its
  // points, while the sealed "first" is shown again.
  expect(await partAt()).toEqual(['envelope', null, null, `first without ${id}`]);
  // The answer is true while a version waits to be sealed, and false once that is done.
  expect((await ann.client.rpc('qv_snapshot_account')).data).toBe(true);
  expect(await seal(ann)).toEqual(['second']);
  expect((await ann.client.rpc('qv_snapshot_account')).data).toBe(false);
  const second = `second without ${id}`;
  expect(await partAt()).toEqual(['envelope', second, second, `first without ${id}`]);
});

test('what nobody could seal at once is told to be missing, until who has just shown the password seals it', async () => {
  // Takes the first two names that fall into part 5, so that both notes share one packed part.
  const ann = await signUp(service);
  const [id, later] = Array.from({ length: 1000 }, (_, index) => `n${index}`).filter(
    (name) => Number.parseInt(hash32(name), 36) % 31 === 5,
  );
  const part = 'notebook~05';
  const locked = (...ids: unknown[]) => ({ notes: ids.map((id) => ({ id, encrypted: true })) });
  const first = async () => (await savePoints(ann)).at(-1);
  await save(ann, { [part]: 'readable' });
  await wait(ann, '2 hours');
  // The lock and the new part arrive in one save, so the readable text is in the past at once and
  // has to be sealed.
  await save(ann, { notebook: locked(id), [part]: 'sealed' });
  expect(await first()).toEqual({ [part]: null });

  // Whoever sits at the device that locked the note has an hour, as a thief with an old sign-in has none.
  await admin.rpc('test_age_sign_ins', { p_user: ann.id, p_by: '16 minutes' });
  await ann.client.auth.refreshSession();
  const { data: waiting } = await ann.client.rpc('qv_versions_to_seal');
  expect(waiting).toHaveLength(1);
  // Two hours exceed the hour that the locking device has, so Ann's old sign-in gets nothing now.
  await wait(ann, '2 hours');
  await save(ann, { accent: 1 });
  expect(await seal(ann)).toEqual([]);
  const ben = await signUp(service);
  expect(await seal(ben)).toEqual([]);
  for (const { client } of [ann, ben]) {
    // Knowing the id of a version is not enough. The results are not looked at here; the null
    // further down shows that neither call had an effect.
    await client.rpc('qv_seal_version', { p_id: waiting[0].id, p_data: 'of a thief' });
  }
  await wait(ann, '10 days');
  await save(ann, { accent: 2 });
  expect(await first()).toEqual({ [part]: null });

  const returned = newClient(service);
  await returned.auth.signInWithPassword(ann);
  expect((await returned.rpc('qv_snapshot_account')).data).toBe(true);
  // A note that is locked while a device seals is to be sealed, too.
  const { data: asked } = await returned.rpc('qv_versions_to_seal');
  await save(ann, { notebook: locked(id, later) });
  // This answer was prepared before the second note was locked and would still contain its text.
  // It must not be taken, so the version stays missing until it is asked for again with both ids.
  await returned.rpc('qv_seal_version', { p_id: asked[0].id, p_data: `with the text of ${later}` });
  expect(await first()).toEqual({ [part]: null });
  expect(await seal({ client: returned })).toContain('readable');
  expect(await first()).toEqual({ [part]: `readable without ${id},${later}` });
});

test('what nobody has sealed in two weeks is gone for good', async () => {
  const ann = await signUp(service);
  const id = 'nmm7irjun4kfmt';
  const part = partOfNote(id);
  await save(ann, { [part]: 'readable' });
  await wait(ann, '2 hours');
  await save(ann, { notebook: { notes: [{ id, encrypted: true }] }, [part]: 'sealed' });
  await wait(ann, '14 days');
  expect(await seal(ann)).toEqual([]);
  await save(ann, { accent: 1 });
  // The save point itself remains, but its part stays null for good. The tables that held the
  // readable text must not name the user any longer.
  expect((await savePoints(ann)).at(-1)).toEqual({ [part]: null });
  const { data: tables } = await admin.rpc('test_tables_naming', { p_id: ann.id });
  expect(tables).not.toContain('private.versions_to_seal');
  expect(tables).not.toContain('private.texts_before_locks');
});

test('who has just shown the password has back what notes said before a thief locked them, for two weeks', async () => {
  const ann = await signUp(service);
  const id = 'nmm7irjun4kfmt';
  const part = partOfNote(id);
  const locked = (...ids: string[]) => ({
    notes: ids.map((id) => ({ id, body: '__ENC__:{}', encrypted: true })),
  });
  await save(ann, {
    notebook: {
      notes: [
        { id: 'a', body: 'grace' },
        { id: 'b', body: 'open' },
      ],
    },
    [part]: 'packed',
  });
  await wait(ann, '2 days');
  // Note a is overwritten two hours before it is locked, so its good text is found only at the
  // oldest point. Note b stays open and is later dropped without a lock.
  await save(ann, {
    notebook: {
      notes: [
        { id: 'a', body: 'rubbish' },
        { id: 'b', body: 'open' },
      ],
    },
  });
  await wait(ann, '2 hours');
  await save(ann, { notebook: locked('a', id), [part]: 'rubbish, too' });
  await seal(ann);
  expect(JSON.stringify(await savePoints(ann))).not.toContain('grace');

  const { data: points } = await ann.client.from('user_account_snapshots').select('id').order('snapshot_at');
  const textsAt = async (client = ann.client) => {
    const { data, error } = await client.rpc('qv_get_locked_texts', { p_id: points?.[0]?.id });
    return error ? error.message : data.map((text: { data: unknown }) => text.data);
  };
  // Only what was locked is given out: note a without note b, and the packed part as it stood at
  // that point.
  const found = [{ notes: [{ id: 'a', body: 'grace' }] }, 'packed'];
  expect(await textsAt()).toEqual(found);
  expect((await ann.client.rpc('qv_locked_texts')).data).toMatchObject([{ is_proven: true }]);
  const ben = await signUp(service);
  // Another user gets an empty list, not an error that would tell that the point exists.
  expect(await textsAt(ben.client)).toEqual([]);

  // An old sign-in, as a thief has it, gives nothing: neither with a new token nor with a second factor of his own.
  const refusal = 'Sign in again to have the texts of locked notes.';
  await admin.rpc('test_age_sign_ins', { p_user: ann.id, p_by: '16 minutes' });
  await ann.client.auth.refreshSession();
  expect(await textsAt()).toBe(refusal);
  const returned = newClient(service);
  await returned.auth.signInWithPassword(ann);
  // The proof belongs to the session: the new sign-in has the texts, while Ann's older client is
  // still refused afterwards.
  expect(await textsAt(returned)).toEqual(found);
  const { data: factor } = await ann.client.auth.mfa.enroll({ factorType: 'totp' });
  const code = authenticatorApp(factor?.totp.secret ?? '')();
  expect(
    (await ann.client.auth.mfa.challengeAndVerify({ factorId: factor?.id ?? '', code })).error,
  ).toBeNull();
  expect(await textsAt()).toBe(refusal);

  await wait(ann, '14 days');
  await save(ann, { accent: 1 });
  expect((await ann.client.rpc('qv_locked_texts')).data).toEqual([]);
});

test('what notes said before they were locked is in a save point that is offered for as long as it is promised', async () => {
  const ann = await signUp(service);
  const isPromised = async () => (await ann.client.rpc('qv_locked_texts')).data.length > 0;
  /** The locked notes that could be had back by any save point. */
  async function readable(): Promise<string[]> {
    const { data: points } = await ann.client.from('user_account_snapshots').select('id');
    const texts = await Promise.all(
      (points ?? []).map(({ id }) => ann.client.rpc('qv_get_locked_texts', { p_id: id })),
    );
    // Goes from the answers to their rows and on to the notes in each, then drops ids that several
    // points share.
    const found = texts.flatMap(({ data }) => data).flatMap(({ data }) => data.notes);
    return [...new Set(found.map(({ id }) => id))].sort();
  }
  const open = (id: string) => ({ id, body: 'grace '.repeat(100) });
  const locked = (id: string) => ({ id, body: '__ENC__:{}', encrypted: true });
  await save(ann, { notebook: { notes: [open('a'), open('b')] } });
  // With steps of 90 seconds each state stands for more than a minute. Note c is open for just one
  // such step.
  await wait(ann, '90 seconds');
  await save(ann, { notebook: { notes: [locked('a'), open('b')] } });
  await wait(ann, '90 seconds');
  // Written and locked between two other locks.
  await save(ann, { notebook: { notes: [locked('a'), open('b'), open('c')] } });
  await wait(ann, '90 seconds');
  await save(ann, { notebook: { notes: [locked('a'), open('b'), locked('c')] } });
  await wait(ann, '90 seconds');
  await save(ann, { notebook: { notes: [locked('a'), locked('b'), locked('c')] } });

  // The steps add up to 14 minutes, 2 hours and 13 days, which is just under two weeks. The extra
  // day after the loop passes that limit, and the promise has to end.
  for (const [step, count] of [
    ['70 seconds', 12],
    ['10 minutes', 12],
    ['1 day', 13],
  ] as const) {
    for (let n = 0; n < count; n++) {
      await wait(ann, step);
      // The library swings between 5000 and 100 characters, so every second save looks like a loss
      // and competes for a place among the save points.
      await save(ann, { library: 'x'.repeat(n % 2 ? 100 : 5000) });
    }
    expect(await readable(), `after steps of ${step}`).toEqual(['a', 'b', 'c']);
    expect(await isPromised()).toBe(true);
  }
  await wait(ann, '1 day');
  expect(await isPromised()).toBe(false);
});

test('what an older note said that was written and locked between two others is offered, also when the first lock is two weeks old', async () => {
  const ann = await signUp(service);
  const id = 'nmm7irjun4kfmt';
  const notebook = (...ids: string[]) => ({ notes: ids.map((id) => ({ id, encrypted: true })) });
  async function rest(days: number): Promise<void> {
    for (let day = 0; day < days; day++) {
      await wait(ann, '1 day');
      await save(ann, { library: 'x'.repeat(day % 2 ? 100 : 5000) });
    }
  }
  await save(ann, { notebook: notebook() });
  await rest(1);
  await save(ann, { notebook: notebook('a') });
  await rest(1);
  await save(ann, { [partOfNote(id)]: 'readable' });
  await rest(2);
  await save(ann, { notebook: notebook('a', id), [partOfNote(id)]: 'sealed' });
  await rest(3);
  await save(ann, { notebook: notebook('a', id, 'b') });
  // The first lock falls on day 1, the readable part on day 2, its lock on day 4 and the third
  // lock on day 7. The checks come on days 10 and 16, when the first lock is fifteen days old but
  // the one that matters only twelve.
  for (const days of [3, 6]) {
    await rest(days);
    const { data: points } = await ann.client.from('user_account_snapshots').select('id');
    const texts = await Promise.all(
      (points ?? []).map(({ id }) => ann.client.rpc('qv_get_locked_texts', { p_id: id })),
    );
    expect(JSON.stringify(texts), `after ${days} days`).toContain('readable');
  }
});

test('save points are their owner’s alone, and nobody writes them', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  await save(ann, { notebook: 'hers' });
  expect(await savePoints(ann)).toHaveLength(1);
  for (const client of [ben.client, newClient(service)]) {
    const { data } = await client.from('user_account_snapshots').select().eq('user_id', ann.id);
    expect(data ?? []).toEqual([]);
    expect(
      (
        await client
          .schema('private' as 'public')
          .from('save_versions')
          .select()
      ).data,
    ).toBeNull();
  }
  const points = () => ann.client.from('user_account_snapshots');
  const later = { snapshot_at: new Date().toISOString() };
  // Ann tries this with her own session, and on her own rows too. Each call has to fail with an
  // error; merely matching no row would not do.
  for (const { error } of [
    await points().insert({ user_id: ben.id, ...later }),
    await points().update(later).eq('user_id', ann.id),
    await points().delete().eq('user_id', ann.id),
  ]) {
    expect(error).not.toBeNull();
  }
  expect(await savePoints(ben)).toEqual([]);
});

test('where an account keeps very much of its past already, what stood for minutes is not added, and the older stays', async () => {
  const ann = await signUp(service);
  await save(ann, { notebook: 'an afternoon' });
  await wait(ann, '20 minutes');
  // Throws when the filling fails, as the test would otherwise go on with an ordinary past.
  await admin.rpc('test_fill_past', { p_user: ann.id }).throwOnError();
  for (let count = 0; count < 5; count++) {
    await save(ann, { notebook: `flood ${count}` });
    await wait(ann, '2 minutes');
  }
  // Two versions remain: the text that stood for twenty minutes, and flood 4, which is the current
  // one. The texts flood 0 to flood 3 stood for two minutes each and were not kept.
  expect((await admin.rpc('test_versions_of', { p_user: ann.id })).data).toEqual({ notebook: 2 });
  const { data } = await ann.client.from('user_account_snapshots').select('data').order('snapshot_at');
  expect(data?.map((point) => point.data)).toEqual([{ notebook: 'an afternoon' }, { notebook: 'flood 4' }]);
});
