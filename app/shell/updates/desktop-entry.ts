import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { homedir } from 'node:os';
import { dirname, join } from 'node:path';

/** On Linux, lists an installed release among its user's applications, wherever they have unpacked it. */
export function addDesktopEntry(root: string, name: string): void {
  if (process.platform !== 'linux') return;
  const data = process.env.XDG_DATA_HOME || join(homedir(), '.local/share');
  const file = join(data, 'applications/quorvel.desktop');
  // By the shell, since GNOME looks for a program whose path has a "%" under the escaped name.
  const program = `Exec=sh ${asArgument(join(root, 'quorvel'))}`;
  // What the user has changed in it stays.
  if (readIfThere(file).split('\n').includes(program)) return;
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, entry(root, name, program));
}

function entry(root: string, name: string, program: string): string {
  return `[Desktop Entry]
Type=Application
Name=${name}
Comment=Study the Bible
Icon=${asText(join(root, 'quorvel.png'))}
${program}
TryExec=${asText(join(root, 'quorvel'))}
StartupWMClass=${name}
Categories=Education;
`;
}

function readIfThere(file: string): string {
  try {
    return readFileSync(file, 'utf8');
  } catch {
    return '';
  }
}

const asText = (path: string) => path.replaceAll('\\', '\\\\');

/** A quoted argument of a command line, in which "%" begins a placeholder. */
function asArgument(path: string): string {
  return asText(`"${path.replace(/["`$\\]/g, '\\$&').replaceAll('%', '%%')}"`);
}
