import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { BROWSER } from '../app/settings';
import { findBrowser } from '../app/shell/find-browser';

const hasApt = existsSync('/usr/bin/apt-get');

/** Installs what draws the window. */
export function installBrowser(): void {
  install(missingBrowser());
}

/** Installs the browser, and on Linux a screen that nobody sees, with a window manager. */
export function installForTests(): void {
  install([...missingBrowser(), ...missingDisplay()]);
}

function missingBrowser(): string[] {
  if (BROWSER || findBrowser()) return [];
  const isUbuntu = hasApt && /^ID=ubuntu$/m.test(readFileSync('/etc/os-release', 'utf8'));
  return [isUbuntu ? 'chromium-browser' : 'chromium'];
}

function missingDisplay(): string[] {
  if (process.platform !== 'linux') return [];
  const programs = { xvfb: '/usr/bin/Xvfb', openbox: '/usr/bin/openbox' };
  return Object.entries(programs).flatMap(([name, program]) => (existsSync(program) ? [] : [name]));
}

/** Installs packages of Debian or Ubuntu. Where that can't be done, it says what to install. */
function install(packages: string[]): void {
  if (packages.length === 0) return;
  const names = packages.join(' ');
  const command = `apt-get install -y --no-install-recommends ${names}`;
  if (hasApt) {
    console.log(`Installing ${names} …`);
    // A fresh machine has no package lists, or old ones.
    const script = `${command} || { apt-get update && ${command}; }`;
    // Only in a terminal is there someone to type a password.
    const asRoot = process.getuid?.() === 0 ? '' : process.stdin.isTTY ? 'sudo' : 'sudo -n';
    const result = spawnSync(`${asRoot} env DEBIAN_FRONTEND=noninteractive sh -c '${script}'`, {
      shell: true,
      stdio: 'inherit',
    });
    if (result.status === 0) return;
  }
  console.log(`This machine lacks ${names}. (For the browser, Google Chrome or Microsoft Edge will do too.)`);
  if (hasApt) console.log(`To install: sudo ${command}`);
}
