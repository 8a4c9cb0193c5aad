import { spawn } from 'node:child_process';
import { join } from 'node:path';
import type { Readable, Writable } from 'node:stream';
import { hasGraphicsCard } from '../display';
import { browserCommand, rememberCommand } from './browser-command';
import { dropForeignLock } from './other-computer';
import { connect, type Session } from './pipe';
import { writePreferences } from './preferences';

export interface BrowserOptions {
  program: string;
  /** Folder of the browser's own files, page storage among them. */
  profile: string;
  switches: string[];
}

export interface Browser {
  /** The browser as a whole. */
  main: Session;
  /** One of its pages. */
  session(id: string): Session;
  /** Fulfils when the process has ended; all page storage is on the disk then. */
  ended: Promise<void>;
  end(): void;
  /** Ends it at once, before it has shown anything. */
  kill(): void;
}

const UNUSED_FEATURES = [
  'Translate',
  'MediaRouter',
  'OptimizationHints',
  'OptimizationGuideModelDownloading',
  'AutofillServerCommunication',
  'NetworkTimeServiceQuerying',
  // A process in waiting for the next site, which never comes: all pages are of one.
  'SpareRendererForSitePerProcess',
];

/** Keeps from the user what the browser shows, fetches and asks for its own purposes. */
const QUIET = [
  'no-first-run',
  'no-default-browser-check',
  'no-pings',
  'noerrdialogs',
  'hide-crash-restore-bubble',
  'disable-search-engine-choice-screen',
  'disable-sync',
  'disable-default-apps',
  'disable-component-update',
  'disable-background-networking',
  'disable-domain-reliability',
  'disable-field-trial-config',
  'disable-breakpad',
  'disable-client-side-phishing-detection',
  'disable-extensions',
  'disable-component-extensions-with-background-pages',
  `disable-features=${UNUSED_FEATURES.join(',')}`,
  // No switch of their own keeps it from asking these.
  'host-resolver-rules=MAP accounts.google.com ~NOTFOUND, MAP update.googleapis.com ~NOTFOUND',
  // No bars above the page, such as the one that calls the switch above unsupported.
  'test-type',
  'password-store=basic',
  'use-mock-keychain',
];

/** Going back loads a page anew, so that it shows what other pages have stored since. */
const FRESH_PAGES = 'disable-back-forward-cache';

/** On Linux, Chromium reads aloud with the system's voices only when it is told to. */
const VOICES = 'enable-speech-dispatcher';

/** Page storage goes to the disk within seconds. Else it may wait a minute, and a crash would take that along. */
const PROMPT_SAVING = 'enable-aggressive-domstorage-flushing';

/** Without a graphics card the browser draws by itself, but only after it has tried the drivers: the window waits. */
const DRAWING = hasGraphicsCard ? [] : ['disable-gpu'];

/** The browser asks GTK for its dialogs and colours only; without this, that would look for the drivers as well. */
const GTK = { GDK_GL: 'disable' };

/** For a browser that root starts: its sandbox refuses to work. */
const AS_ROOT = ['no-sandbox'];

const TIME_TO_END = 5000;

/** What the browser is always started with. */
export function usualSwitches(profile: string): string[] {
  const asRoot = process.getuid?.() === 0 ? AS_ROOT : [];
  const all = [
    `user-data-dir=${profile}`,
    ...QUIET,
    FRESH_PAGES,
    VOICES,
    PROMPT_SAVING,
    ...DRAWING,
    ...asRoot,
  ];
  return all.map((name) => `--${name}`);
}

export function startBrowser({ program, profile, switches }: BrowserOptions): Browser {
  dropForeignLock(profile);
  writePreferences(profile);
  const own = ['--remote-debugging-pipe', ...usualSwitches(profile), ...switches.map((name) => `--${name}`)];
  const commandFile = join(profile, '..', 'browser-command.json');
  const command = browserCommand(program, commandFile);
  const browser = spawn(command.program, [...command.switches, ...own], {
    env: { ...process.env, ...command.env, ...GTK },
    stdio: ['ignore', 'ignore', 'pipe', 'pipe', 'pipe'],
    // Apart from the terminal, whose end would strike it before it has saved. It ends by itself when its pipe closes.
    detached: true,
  });
  const session = connect(browser.stdio[3] as Writable, browser.stdio[4] as Readable);
  const main = session();
  if (command.program === program) {
    // It answers once the browser runs in the place of a script.
    main
      .send('Browser.getVersion')
      .then(() => rememberCommand(program, browser.pid, own[0] ?? '', commandFile));
  }

  let lastWords = '';
  browser.stderr?.on('data', (text) => {
    lastWords = (lastWords + text).slice(-2000);
  });
  const ended = new Promise<void>((fulfil) => {
    const fail = (why: string) => {
      console.error(why);
      process.exitCode = 1;
    };
    browser.on('error', ({ message }) => {
      fail(`The browser could not start: ${message}`);
      fulfil();
    });
    browser.on('exit', (code) => {
      if (code !== 0) fail(`The browser failed (${code}):\n${lastWords}`);
      fulfil();
    });
  });

  return {
    main,
    session,
    ended,
    end() {
      main.send('Browser.close');
      const limit = setTimeout(() => browser.kill('SIGKILL'), TIME_TO_END);
      ended.then(() => clearTimeout(limit));
    },
    kill() {
      browser.removeAllListeners('exit');
      browser.kill('SIGKILL');
    },
  };
}
