/*
 * Puts a relay between the page and the true service and checks that the page sends it nothing but
 * questions of identity. `startThief` notes each request and socket in `heard`, which the tests
 * read only after the page has shown its warning. Since the relay passes on true answers, the page
 * can tell it only by the address that was signed.
 */
import { once } from 'node:events';
import { createServer, type IncomingMessage, request, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, onTestFinished, test } from 'vitest';
import { signUp } from '../../../../../backend/testing';
import { openModule } from '../../../../../tools/testing/page';
import { service, signedIn, withAccount } from '../../../../../tools/testing/service';

const SCRIPTS = ['shared/safe-storage', 'shared/account', 'shared/library'];

/** Another program at the service's port, which passes all that it hears on to the true one. */
async function startThief() {
  const heard: string[] = [];
  const pass = (req: IncomingMessage, res: ServerResponse) => {
    heard.push(`${req.method} ${req.url}`);
    const { headers, method } = req;
    const onward = request(service.origin + req.url, { method, headers }, (answer) => {
      answer.pipe(res.writeHead(answer.statusCode ?? 500, answer.headers));
    });
    req.pipe(onward);
  };
  // Requests for a web socket don't reach `pass`, so they are noted here and then cut off.
  const server = createServer(pass).on('upgrade', ({ url }, socket) => {
    heard.push(`socket ${url}`);
    socket.destroy();
  });
  // Port 0 lets the system pick a free one, which is known only once the server listens.
  await once(server.listen(0, '127.0.0.1'), 'listening');
  onTestFinished(() => {
    server.close();
    // `close` alone stops new connections but leaves those in use open.
    server.closeAllConnections();
  });
  const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  return { address: { ...service, origin }, heard };
}

test('whoever has taken the service’s port hears no password, and the user reads why', async () => {
  const { address, heard } = await startThief();
  const { email, password } = await signUp(service);
  const page = await openModule(SCRIPTS, withAccount({}, address));
  await page.evaluate(() => window.CloudAccount?.openModal());
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Email').fill(email);
  await dialog.getByLabel('Password').first().fill(password);
  await page.keyboard.press('Enter');
  // Waiting for the message makes sure that the attempt is over before `heard` is judged.
  await dialog.getByText('Another program has taken the place of your account service').waitFor();
  expect(heard.filter((request) => !request.startsWith('GET /identity'))).toEqual([]);
});

test('whoever has taken it later hears neither token nor notebook, nor when the page closes', async () => {
  const { address, heard } = await startThief();
  // The sign-in happens at the true service. Only its storage goes to the page that talks to the
  // relay.
  const { storage } = await signedIn(await signUp(service));
  const page = await openModule(SCRIPTS, withAccount({ storage }, address));
  await page.evaluate(() => window.CloudAccount?.ready);
  await page.evaluate(() => window.ZanLibrary?.toggleHighlight('John 3:16'));
  // A highlight leaves a change to save. Three seconds take the page past the two after which
  // `keepProven` asks again.
  await page.clock.runFor(3000);
  await page.locator('#acctBtn').click();
  await page.locator('.hub-danger', { hasText: 'Another program has taken the place' }).waitFor();
  // Leaving the page sets off the last save, which must not reach the relay either.
  await page.goto('about:blank');
  expect(heard.filter((request) => !request.startsWith('GET /identity'))).toEqual([]);
  // Without this, a page that never called at all would pass as well.
  expect(heard.some((request) => request.startsWith('GET /identity'))).toBe(true);
});
