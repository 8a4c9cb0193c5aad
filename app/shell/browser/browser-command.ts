import { readdirSync, readFileSync, readlinkSync, statfsSync, statSync, writeFileSync } from 'node:fs';

/** How the browser is started: the program, its first switches, and what it expects in its environment. */
export interface BrowserCommand {
  program: string;
  switches: string[];
  env: Record<string, string>;
}

/**
 * Debian's Chromium is started by a script, which asks two dozen programs for its switches. That takes a tenth of the
 * whole start, and comes to the same each time.
 */
const SCRIPT = '/usr/bin/chromium';
const BEHIND_SCRIPT = '/usr/lib/chromium/chromium';
const SCRIPT_SETTINGS = '/etc/chromium.d';

interface Remembered extends BrowserCommand {
  /** Changes with the script, its settings and the browser. */
  state: string;
}

/** The way around the script, where it has been gone before; else the program as it is. */
export function browserCommand(program: string, file: string): BrowserCommand {
  const plain = { program, switches: [], env: {} };
  if (program !== SCRIPT) return plain;
  try {
    const { state, ...command }: Remembered = JSON.parse(readFileSync(file, 'utf8'));
    if (state !== stateOfScript()) return plain;
    // The one thing that the script decides anew each time: the browser fails without shared memory.
    const switches = isShortOfSharedMemory() ? ['--disable-dev-shm-usage'] : [];
    return { ...command, switches: [...command.switches, ...switches] };
  } catch {
    return plain;
  }
}

/** Notes what the script has made of our command, whose first switch is named. */
export function rememberCommand(program: string, pid: number | undefined, first: string, file: string): void {
  if (program !== SCRIPT) return;
  try {
    const read = (name: string) => readFileSync(`/proc/${pid}/${name}`, 'utf8').split('\0');
    if (readlinkSync(`/proc/${pid}/exe`) !== BEHIND_SCRIPT) return;
    const [, ...all] = read('cmdline');
    const variables = read('environ').filter((line) => /^CHROME_(WRAPPER|DESKTOP|VERSION_EXTRA)=/.test(line));
    const command: Remembered = {
      state: stateOfScript(),
      program: BEHIND_SCRIPT,
      switches: all.slice(0, all.indexOf(first)),
      env: Object.fromEntries(variables.map((line) => line.split(/=(.*)/s).slice(0, 2))),
    };
    writeFileSync(file, JSON.stringify(command));
  } catch {
    // Then the next start takes the script again.
  }
}

function stateOfScript(): string {
  const settings = readdirSync(SCRIPT_SETTINGS).map((name) => `${SCRIPT_SETTINGS}/${name}`);
  return [SCRIPT, BEHIND_SCRIPT, ...settings]
    .map((path) => `${path} ${statSync(path).size} ${statSync(path).mtimeMs}`)
    .join('\n');
}

function isShortOfSharedMemory(): boolean {
  const { bavail, bsize } = statfsSync('/dev/shm');
  return bavail * bsize < 4 * 2 ** 30;
}
