/*
 * Drives a real browser window through the shell, with pages from a small local server, and checks
 * what pages, keys and a second start bring about. The tests share one running application, one
 * profile folder and the list of requests, and they run in order: what one leaves in the page or
 * the profile is there for the next. Those that quit put a newly opened application in its place,
 * which the final cleanup then quits. `process.exit` is replaced throughout, as the shell ends
 * with it and would take the test runner along.
 */
import { once } from 'node:events';
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, describe, expect, onTestFinished, test, vi } from 'vitest';
import { APPLICATION } from '../../tools/testing/built';
import type { MenuRole } from '../host/shell';
import { findBrowser } from './find-browser';
import { createShell } from './shell';
import { hasScreen, openScreen } from './test-screen';
import type { BrowserWindow } from './window/window';

if (!hasScreen) console.warn('The window is not tested: there is no screen. Install xvfb and openbox.');

/**
 * The load event waits for the frame, so a request for `/loaded` tells that page and frame are
 * both there. The ids serve the scripts below as global variables. No frame is called `result`, so
 * sending the form asks for a new window. A command line would replace `$(date)`, which shows
 * whether the address passes through one unquoted.
 */
const PAGE = `<!doctype html><title>Page</title>
  <a id="outside" href="https://example.org/?q=$(date)#part">Another site</a>
  <a id="second" href="/second" target="_blank">In a new window</a>
  <form id="form" target="result"></form>
  <iframe name="pane" src="/frame"></iframe>
  <script>onload = () => fetch('/loaded')</script>`;

const eventually = (check: () => unknown) => vi.waitFor(check, { timeout: 10_000 });

describe.skipIf(!hasScreen)('the window', () => {
  const folder = mkdtempSync(join(tmpdir(), 'quorvel-window-'));
  const opened = join(folder, 'opened');
  const downloads = join(folder, 'downloads');
  const opener = join(folder, 'open.sh');
  // Stands in for the system's opener and adds a line with its arguments to a file at each call.
  writeFileSync(opener, `#!/bin/sh\necho "$@" >> ${opened}`, { mode: 0o755 });

  const requests: string[] = [];
  const server = createServer(({ url = '' }, response) => {
    requests.push(url);
    response.setHeader('Content-Type', 'text/html');
    // The browser may keep the frame for a year. A new request for it after a restart therefore
    // shows that the old cache was left aside.
    if (url === '/frame') response.setHeader('Cache-Control', 'max-age=31536000');
    response.end(url === '/' ? PAGE : '');
  });
  let closeScreen: () => void;
  let application: Awaited<ReturnType<typeof openApplication>>;

  beforeAll(async () => {
    vi.spyOn(process, 'exit').mockReturnValue(undefined as never);
    closeScreen = await openScreen();
    await once(server.listen(0, '127.0.0.1'), 'listening');
    // Needs the port, so the server must listen first; and the browser reads its preferences when
    // it starts, so they must be written before.
    writeUsedProfile();
    application = await openApplication();
  }, 30_000);

  afterAll(async () => {
    await application.quit();
    closeScreen();
    server.close();
    // Tries again when the folder isn't empty yet, as a browser that is just ending may still
    // write into it.
    rmSync(folder, { recursive: true, maxRetries: 5 });
  });

  /** A profile in which the browser has once refused a download, and remembers it. */
  function writeUsedProfile(): void {
    const profile = join(folder, 'user data/browser/Default');
    const refused = { [`http://127.0.0.1:${(server.address() as AddressInfo).port},*`]: { setting: 2 } };
    const preferences = {
      download: { default_directory: downloads },
      profile: { content_settings: { exceptions: { automatic_downloads: refused } } },
    };
    for (const path of [profile, downloads]) mkdirSync(path, { recursive: true });
    writeFileSync(join(profile, 'Preferences'), JSON.stringify(preferences));
  }

  /** Opens the first page and treats other addresses as the host does. */
  async function openApplication(build = 'first') {
    const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
    const shell = createTestShell(build);
    const onWindowRequest = vi.fn();
    await shell.requestSingleInstanceLock();
    // Must come before `openWindow`, which takes the flag and a copy of the switches as they are
    // at that moment.
    shell.denyPermissions();
    const window = shell.openWindow({
      title: 'Quorvel',
      width: 1440,
      height: 900,
      minWidth: 1000,
      minHeight: 680,
      background: '#050505',
      onClosed() {},
      onWindowRequest,
      // An address under the server's origin may load in the window. Any other, such as a
      // `mailto:`, goes to the opener, and `false` keeps the window where it is.
      onNavigate(address) {
        if (!address.startsWith(origin)) shell.openExternal(address);
        return address.startsWith(origin);
      },
    }) as BrowserWindow;
    // Drops what an earlier application asked for, or its `/loaded` would end the wait below at
    // once.
    requests.length = 0;
    window.load(`${origin}/`);
    await eventually(() => expect(requests).toContain('/loaded'));

    return {
      shell,
      window,
      onWindowRequest,
      /** Runs a script in the page, as if the user had just clicked there. */
      async run(expression: string) {
        // Waits for a promise and brings back its value as JSON, so scripts must end in something
        // that can be copied. Where a script below would yield a function, `void` drops it.
        const evaluation = { expression, awaitPromise: true, returnByValue: true, userGesture: true };
        const { result } = await window.send('Runtime.evaluate', evaluation);
        return result.value;
      },
      async quit() {
        // Forgets earlier exits, as one of them would satisfy the check before this application
        // has closed.
        vi.mocked(process.exit).mockClear();
        shell.quit();
        await eventually(() => expect(process.exit).toHaveBeenCalled());
      },
    };
  }

  // All these shells use the same user data, so a second one meets the lock of the first, and a
  // new build finds what the old one stored.
  function createTestShell(build: string) {
    return createShell({
      name: 'Quorvel',
      userData: join(folder, 'user data'),
      browser: findBrowser() || '',
      openCommand: opener,
      build,
      overlay: readFileSync(`${APPLICATION}/overlay.js`, 'utf8'),
    });
  }

  test('answers the pages, in their frames too, and leaves them no other way to the host', async () => {
    const { shell, run } = application;
    shell.handle('qv:open-external', (_sender, address) => typeof address);
    shell.handle('qv:home', () => {
      throw new Error('There is no launcher.');
    });
    expect(await run('qvDesktop.openExternal(7)')).toBe('number');
    expect(await run('frames[0].qvDesktop.openExternal("a")')).toBe('string');
    // What a handler throws reaches the page as a rejected promise, with its message.
    expect(await run('qvDesktop.home().catch(String)')).toBe('Error: There is no launcher.');
    // The binding of the overlay script has such a name, but belongs to a world of its own, so the
    // page must not find it.
    expect(await run('Object.getOwnPropertyNames(window).filter((name) => /quorvel/i.test(name))')).toEqual(
      [],
    );
  });

  test('stays on its page when a link leads elsewhere, and hands the address on as it is', async () => {
    const { run } = application;
    // A newly loaded page would not have this variable, so finding it at the end proves that the
    // page was never left.
    await run('window.stayed = true');
    await run('outside.click()');
    // The first address must be in the file before the second is sent: two openers running at once
    // could write in either order.
    await eventually(() => expect(existsSync(opened)).toBe(true));
    await run('location.assign("mailto:anna@example.org")');
    await eventually(() =>
      expect(readFileSync(opened, 'utf8')).toBe(
        `https://example.org/?q=$(date)#part\nmailto:anna@example.org\n`,
      ),
    );
    expect(await run('window.stayed')).toBe(true);
  });

  test('leaves requests for new windows to the host', async () => {
    const { run, onWindowRequest } = application;
    await run('second.click()');
    expect(await run('window.open("/third")')).toBe(null);
    expect(await run('frames[0].open("mailto:anna@example.org")')).toBe(null);
    // What the page can't see coming, the browser opens at first.
    await run('form.action = "/fourth"; form.submit()');
    await eventually(() => expect(onWindowRequest).toHaveBeenCalledTimes(4));
    // Joining puts commas between the calls, so the pattern checks their order too. The question
    // mark after `/fourth` comes from sending a form without fields.
    expect(onWindowRequest.mock.calls.join()).toMatch(
      /^http:.*\/second,http:.*\/third,mailto:anna@example.org,http:.*\/fourth\?$/,
    );
    expect(requests).toEqual(expect.not.arrayContaining(['/second', '/third', '/fourth?']));
  });

  test('opens no empty window, whatever its name', async () => {
    const { run, window, onWindowRequest } = application;
    onWindowRequest.mockClear();
    expect(await run('[open(), open("", ""), open("", "print"), frames[0].open("", "print")]')).toEqual(
      Array(4).fill(null),
    );
    // The fifth request. A form gets past `window.open`, so the browser may open a window first;
    // the checks below wait until it is gone and the page has the focus again.
    await run('form.action = "about:blank"; form.target = "empty"; form.submit()');
    await eventually(() => expect(onWindowRequest).toHaveBeenCalledTimes(5));
    await eventually(async () => {
      const { targetInfos } = await window.send('Target.getTargets');
      expect(targetInfos.filter(({ type }) => type === 'page')).toHaveLength(1);
      expect(await run('document.hasFocus()')).toBe(true);
    });
  });

  test('lets pages and frames reach each other by name', async () => {
    const { run } = application;
    expect(await run('frames[0].open("", "_top") === window')).toBe(true);
    // The frame in the page bears the name `pane`, so this loads the address there and gives back
    // that frame, where a new window would give `null`.
    expect(await run('open("/in-pane", "pane") === frames[0]')).toBe(true);
    await eventually(() => expect(requests).toContain('/in-pane'));
  });

  test('opens in a pane what is asked for there, and leaves the page around it', async () => {
    const { run, onWindowRequest } = application;
    onWindowRequest.mockClear();
    // The caller gets `null` as for a refused window, yet the frame itself goes to the address and
    // the host hears nothing of it. From the top page, the same call is left to the host.
    expect(await run('frames[0].open("/beside")')).toBe(null);
    await eventually(async () => expect(await run('frames[0].location.pathname')).toBe('/beside'));
    expect(await run('location.pathname')).toBe('/');
    expect(onWindowRequest).not.toHaveBeenCalled();
  });

  test('saves every file of one export', async () => {
    await application.run(`for (const download of ['notes.csv', 'verses.csv']) {
      const href = URL.createObjectURL(new Blob([download]));
      Object.assign(document.createElement('a'), { href, download }).click();
    }`);
    // The profile holds a refusal of automatic downloads for this very origin, and both files must
    // arrive all the same. Comparing the whole folder also waits until no partial download is left
    // in it.
    await eventually(() => expect(readdirSync(downloads).sort()).toEqual(['notes.csv', 'verses.csv']));
  });

  test('refuses whatever a page asks for, but lets it copy', async () => {
    const { run } = application;
    expect(await run('Notification.requestPermission()')).toBe('denied');
    expect(await run('navigator.permissions.query({ name: "camera" }).then(({ state }) => state)')).toBe(
      'denied',
    );
    // A refusal would come back as its error text and so show in the failed test.
    expect(await run('navigator.clipboard.writeText("John 3:16").then(() => "copied", String)')).toBe(
      'copied',
    );
  });

  test('comes back when the application is started again', async () => {
    const { shell, window } = application;
    shell.on('secondInstance', () => window.focus());
    const { windowId } = await window.send('Browser.getWindowForTarget');
    await window.send('Browser.setWindowBounds', { windowId, bounds: { windowState: 'minimized' } });
    // The second start must find the window minimized, or its return would prove nothing.
    await eventually(() => expect(window.isMinimized).toBe(true));
    expect(await createTestShell('first').requestSingleInstanceLock()).toBe(false);
    await eventually(() => expect(window.isMinimized).toBe(false));
  });

  test('does not get smaller than its pages can bear', async () => {
    const { window } = application;
    const { windowId } = await window.send('Browser.getWindowForTarget');
    await window.send('Browser.setWindowBounds', { windowId, bounds: { width: 1200, height: 300 } });
    await eventually(async () => {
      const { bounds } = await window.send('Browser.getWindowForTarget');
      // The height of 300 is raised to the `minHeight` of 680, while the width of 1200 lies above
      // its minimum of 1000 and stays.
      expect(bounds).toMatchObject({ width: 1200, height: 680 });
    });
  });

  test('loads a page that crashed again', async () => {
    requests.length = 0;
    // Not awaited, because a crashed page may never answer. The list was emptied before, so
    // `/loaded` can only come from loading again.
    application.window.send('Page.crash');
    await eventually(() => expect(requests).toContain('/loaded'));
  });

  /** Chooses the one item of the one menu, by keys. */
  async function choose(role: MenuRole): Promise<void> {
    const { shell, window, run } = application;
    shell.setMenu([{ label: 'Menu', items: [{ role }] }]);
    // By the time this is answered, the menu is there.
    await run('0');
    for (const key of ['F10', 'ArrowDown', 'Enter']) {
      await window.send('Input.dispatchKeyEvent', { type: 'keyDown', key, code: key });
      await window.send('Input.dispatchKeyEvent', { type: 'keyUp', key, code: key });
    }
  }

  test('zooms from its menu as the browser does', async () => {
    const { run } = application;
    const width = await run('innerWidth');
    await choose('zoomIn');
    // The width counts in CSS pixels, which grow with the zoom: at 110 %, 1200 of them become
    // about 1090.
    await eventually(async () => expect(await run('innerWidth')).toBeLessThan(width));
  });

  test('edits from its menu as the keys do', async () => {
    const { window, run } = application;
    const words = () => run('field.value');
    await run(`document.body.insertAdjacentHTML('beforeend', '<input id="field">'); field.focus()`);
    await window.send('Input.insertText', { text: 'Grace' });
    await window.send('Input.insertText', { text: ' and peace' });
    await choose('selectAll');
    // After typing, the cursor stands at 15, the end of the text; a start of 0 shows that the
    // selection has been made. Each step waits for its effect, since the next one builds on it.
    await eventually(async () => expect(await run('field.selectionStart')).toBe(0));
    await choose('cut');
    await eventually(async () => expect(await words()).toBe(''));
    await choose('undo');
    await eventually(async () => expect(await words()).toBe('Grace and peace'));
    await choose('redo');
    await eventually(async () => expect(await words()).toBe(''));
    await choose('paste');
    await eventually(async () => expect(await words()).toBe('Grace and peace'));

    // After a script has written into it, the browser knows nothing to undo, but the page may.
    await run(`field.value = 'Mercy'; field.onkeydown = (event) => {
      if (event.ctrlKey && event.key === 'z') field.value = 'undone by the page';
    }`);
    // Undo must reach the page as the keys Ctrl+Z, or the field would keep `Mercy`.
    await choose('undo');
    await eventually(async () => expect(await words()).toBe('undone by the page'));
  });

  test('shows messages one after another', async () => {
    const { shell, window, run } = application;
    const box = { kind: 'info', title: 'Update', message: 'Ready', buttons: ['Restart', 'Later'] } as const;
    // Both boxes are asked for at once and differ in their default button alone. Enter presses
    // that button, so the answers 0 and then 1 show that they came in the order of asking.
    const answers = [0, 1].map((defaultButton) =>
      shell.showMessage({ ...box, buttons: [...box.buttons], defaultButton }),
    );
    for (const [button, answer] of answers.entries()) {
      // By the time this is answered, the box has been drawn.
      await run('0');
      await window.send('Input.dispatchKeyEvent', { type: 'keyDown', key: 'Enter', code: 'Enter' });
      expect(await answer).toBe(button);
    }
  });

  test('stays when the user cancels leaving, and tells a start that waited so', async () => {
    const { shell, window, run } = application;
    // Browsers ask before leaving only where the user has acted on the page; the user gesture in
    // `run` counts as that.
    await run('void (onbeforeunload = (event) => event.preventDefault())');
    // The browser complains of each answer that comes before its question.
    const log = vi.spyOn(console, 'error').mockImplementation(() => {});
    onTestFinished(() => log.mockRestore());
    const stayed = vi.fn();
    shell.quit().then(stayed);
    // This start is told of its refusal only after the pending quit is settled, so it must begin
    // while the question is open.
    const second = createTestShell('first').requestSingleInstanceLock();
    await eventually(() => {
      window.send('Page.handleJavaScriptDialog', { accept: false });
      expect(stayed).toHaveBeenCalled();
    });
    // Relies on no earlier test having quit, since the calls aren't cleared here.
    expect(process.exit).not.toHaveBeenCalled();
    expect(await second).toBe(false);
    // Otherwise the next quit would be held up by the same question.
    expect(await run('onbeforeunload = null')).toBe(null);
  });

  test('keeps what a page stored right before the application quit, but no page of another build', async () => {
    const { shell, run, quit } = application;
    const question = shell.showMessage({ kind: 'info', title: '', message: '', buttons: ['Yes', 'No'] });
    await run('localStorage.setItem("note", "John 3:16")');
    await quit();
    // Quitting answers a box still open, here with `No`, the button at 1, so nobody waits for it
    // forever.
    expect(await question).toBe(1);

    application = await openApplication('second');
    // Opening emptied the list, so this request belongs to the second build, which didn't take the
    // frame from the cache of the first.
    expect(requests).toContain('/frame');
    expect(await application.run('localStorage.getItem("note")')).toBe('John 3:16');
  });

  test('asks nothing when the system ends it', async () => {
    const { shell, run } = application;
    await run('void (onbeforeunload = (event) => event.preventDefault())');
    // Leaving must skip the question but still let the page store its last changes. `Amen`
    // replaces the note of the test before, so reading it later proves that this ran and was kept.
    await run('void (onpagehide = () => localStorage.setItem("note", "Amen"))');
    vi.mocked(process.exit).mockClear();
    shell.quitUnasked();
    await eventually(() => expect(process.exit).toHaveBeenCalled());

    // Reads the note from a fresh start, and gives the cleanup a running application to quit.
    application = await openApplication('second');
    expect(await application.run('localStorage.getItem("note")')).toBe('Amen');
  });
});
