/*
 * Uploads, links, reads and deletes files in one shared service, through the storage client and,
 * where status, headers or an unfinished body matter, through plain requests. Accounts are signed
 * up afresh in the tests that need them, and keep their files in a folder named by their id, since
 * the row rules refuse them other places. The client with the service key does what no account
 * may.
 */
import { once } from 'node:events';
import { existsSync, readdirSync, utimesSync, writeFileSync } from 'node:fs';
import { type OutgoingHttpHeaders, request } from 'node:http';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { service } from './test-service';
import { newClient, signUp } from './testing';

const admin = newClient(service, service.serviceKey);
test('anyone hears a recording of a public bucket, from any place in it, and nobody else adds one', async () => {
  const recordings = admin.storage.from('bible-audio');
  await recordings.upload('JHN/3.mp3', 'first take');
  await recordings.upload('JHN/3.mp3', new Blob(['In the beginning'], { type: 'audio/mpeg' }), {
    upsert: true,
  });
  const address = recordings.getPublicUrl('JHN/3.mp3').data.publicUrl;
  expect(address).toBe(`${service.origin}/storage/v1/object/public/bible-audio/JHN/3.mp3`);
  const head = await fetch(address, { method: 'HEAD' });
  expect([head.status, head.headers.get('content-type')]).toEqual([200, 'audio/mpeg']);
  // "In the " fills bytes 0 to 6, so the range starts at the "b" and, having no end, runs to byte
  // 15.
  const part = await fetch(address, { headers: { Range: 'bytes=7-' } });
  expect([part.status, await part.text()]).toEqual([206, 'beginning']);
  expect((await fetch(address.replace('3.mp3', '4.mp3'), { method: 'HEAD' })).status).toBe(404);

  const { client } = await signUp(service);
  expect((await client.storage.from('bible-audio').upload('JHN/4.mp3', 'noise')).error).toBeTruthy();
});

test("a file opens to its owner and, for a while, to whoever has the owner's link", async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const path = `${ann.id}/On grace & faith.txt`;
  const [hers, his] = [ann, ben].map(({ client }) => client.storage.from('test-essays'));
  await hers?.upload(path, 'By grace');
  expect(await (await hers?.download(path))?.data?.text()).toBe('By grace');
  expect((await his?.download(path))?.error).toBeTruthy();
  // makeLink looks the file up with the caller's own rights before it signs anything.
  expect((await his?.createSignedUrl(path, 600))?.error).toBeTruthy();
  expect((await fetch(`${service.origin}/storage/v1/object/public/test-essays/${path}`)).status).toBe(404);

  const link = (await hers?.createSignedUrl(path, 600))?.data?.signedUrl ?? '';
  expect(await (await fetch(link)).text()).toBe('By grace');
  // The token still names the old path, and a link counts only when both agree.
  expect((await fetch(link.replace('grace', 'works'))).status).toBe(400);
  // Signed properly, but it expired a second before it was made.
  const old = (await hers?.createSignedUrl(path, -1))?.data?.signedUrl ?? '';
  expect((await fetch(old)).status).toBe(400);

  // The row rules keep the row out of his delete, which removes nothing and reports no error.
  expect((await his?.remove([path]))?.data).toEqual([]);
  expect((await hers?.remove([path]))?.data).toHaveLength(1);
  // The token is still good, so this gets past the 400; the row is gone, hence the 404.
  expect((await fetch(link)).status).toBe(404);
});

test('a page that somebody has uploaded does nothing in the name of the service', async () => {
  const { id, client } = await signUp(service);
  const essays = client.storage.from('test-essays');
  await essays.upload(`${id}/a.html`, new Blob(['<script>alert(1)</script>'], { type: 'text/html' }));
  const link = (await essays.createSignedUrl(`${id}/a.html`, 600)).data?.signedUrl ?? '';
  expect((await fetch(link)).headers.get('content-security-policy')).toBe('sandbox');
});

test('the contents of files that nobody has any more go, but not one that is just being uploaded', async () => {
  const folder = join(service.dataFolder, 'files');
  const { id, client } = await signUp(service);
  const path = `${id}/kept.txt`;
  await client.storage.from('test-essays').upload(path, 'By grace');
  for (const name of ['old', 'new']) writeFileSync(join(folder, name), 'x');
  const longAgo = new Date(Date.now() - 2 * 3_600_000);
  // Two hours exceed the one hour of LEAST_AGE_MS. The content of kept.txt is aged too, so only
  // its row saves it, while "new" has no row and is saved by its age alone.
  for (const name of readdirSync(folder))
    if (name !== 'new') utimesSync(join(folder, name), longAgo, longAgo);
  await service.tidy();
  expect([existsSync(join(folder, 'old')), existsSync(join(folder, 'new'))]).toEqual([false, true]);
  expect((await client.storage.from('test-essays').download(path)).error).toBeNull();
});

test('one account fills no disk with its files, and has room again once some are deleted', async () => {
  const { id, client } = await signUp(service);
  const essays = client.storage.from('test-essays');
  const add = async (name: string) => (await essays.upload(`${id}/${name}`, 'By grace')).error?.message;
  expect(await add('one')).toBeUndefined();
  // This is 53,687,091,200 bytes, given to the procedure as a number, so the test needn't upload
  // them. After that even the 8 bytes of "By grace" are too many.
  await admin.rpc('test_resize_files', { p_user: id, p_bytes: 50 * 2 ** 30 }).throwOnError();
  expect(await add('two')).toContain('50 gigabytes');
  await essays.remove([`${id}/one`]);
  expect(await add('two')).toBeUndefined();
});

test('of a file that somebody may not upload nothing is read, and a form has one file', async () => {
  const { id, client } = await signUp(service);
  const { data } = await client.auth.getSession();
  const ask = async (path: string, headers: OutgoingHttpHeaders, body = '') => {
    const call = request(`${service.origin}/storage/v1/object/test-essays/${path}`, {
      method: 'POST',
      headers: { Authorization: `Bearer ${data.session?.access_token}`, ...headers },
    });
    onTestFinished(() => void call.destroy());
    call.on('error', () => {});
    // The request is never ended. With 50,000,000 bytes announced and one sent, an answer can come
    // only if the service doesn't wait for the body.
    call.write(body || 'x');
    const [{ statusCode }] = await once(call, 'response');
    return statusCode;
  };
  // Less than the 52,428,800 bytes of MAX_FILE_BYTES, so the size is no ground for refusal.
  expect(await ask('elsewhere/x.pdf', { 'Content-Length': 50_000_000 })).toBe(403);
  const part = '--b\r\nContent-Disposition: form-data; name="a"; filename="a"\r\n\r\n\r\n';
  const crowded = part.replace('\r\n\r\n', `\r\n${'x:\r\n'.repeat(5000)}\r\n`);
  // 100 parts make more than the 10 pieces allowed. The crowded form has only three, but its 5,000
  // lines of 4 bytes put over 20,000 bytes of headers above one part, where 8,192 may stand.
  for (const parts of [part.repeat(100), crowded]) {
    const form = `${parts}--b--\r\n`;
    const headers = { 'Content-Type': 'multipart/form-data; boundary=b', 'Content-Length': form.length };
    expect(await ask(`${id}/x.pdf`, headers, form)).toBe(413);
  }
});

test('what the service does not do with files and buckets is refused', async () => {
  for (const { error } of [
    await admin.storage.deleteBucket('test-essays'),
    await admin.storage.from('test-essays').list(),
  ]) {
    expect(error?.message).toContain("doesn't support");
  }
});
