import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { findBrowser } from '../app/shell/find-browser';

const hasApt = existsSync('/usr/bin/apt-get');
const system = hasApt && /^ID=(.*)$/m.exec(readFileSync('/etc/os-release', 'utf8'))?.[1];

/** Installs what draws the window. */
export function installBrowser(): void {
  install(missingBrowser());
}

/**
 * Installs the browser, and on Linux a screen that nobody sees, with a window manager. Where there is a browser
 * without any window, pages open in half the time.
 */
export function installForTests(): void {
  const packages = missingBrowser();
  if (process.platform === 'linux') {
    if (!existsSync('/usr/bin/Xvfb')) packages.push('xvfb');
    if (!existsSync('/usr/bin/openbox')) packages.push('openbox');
  }
  if (system === 'debian' && !existsSync('/usr/bin/chromium-headless-shell')) {
    packages.push('chromium-headless-shell');
  }
  install(packages);
}

function missingBrowser(): string[] {
  if (findBrowser()) return [];
  if (system === 'ubuntu') return ['chromium-browser'];
  // Where the kernel gives users no sandbox of their own, Debian's Chromium starts only with the one it packs apart.
  return system === 'debian' ? ['chromium', 'chromium-sandbox'] : ['chromium'];
}

/** Installs packages of Debian or Ubuntu. Where that can't be done, it says what to install. */
function install(packages: string[]): void {
  if (packages.length === 0) return;
  const names = packages.join(' ');
  const command = `apt-get install -y --no-install-recommends ${names}`;
  if (hasApt) {
    console.log(`Installing ${names}, which can take some minutes …`);
    // A fresh machine has no package lists, or old ones. What all this says would hide our own lines.
    const script = `(${command} 2>/dev/null || { apt-get update && ${command}; }) >/dev/null`;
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
