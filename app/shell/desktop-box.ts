import { spawnSync } from 'node:child_process';

/** The programs with which Linux desktops show a text; each has one of them. */
const BOXES = [
  ['zenity', '--info', '--no-markup', '--text'],
  ['kdialog', '--msgbox'],
  ['xmessage', '-center'],
];

/** Shows a text where neither a window of ours nor a terminal can. False where the desktop has no such program. */
export function showDesktopBox(text: string): boolean {
  return BOXES.some(([program = '', ...options]) => {
    const { status } = spawnSync(program, [...options, text], { stdio: 'ignore' });
    return status !== null;
  });
}
