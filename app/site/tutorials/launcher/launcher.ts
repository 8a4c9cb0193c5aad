/*
 * Offers the tutorials on a page whose address toolPage links with a track, and does nothing
 * elsewhere. The caller passes in what a press does. Each call adds a button with the same id, so
 * one call per page is enough.
 */
import { addStyle } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { toolPage } from '../core/pages';
import css from './launcher.css';

/** Sections without a tool to learn. */
const WITHOUT = [
  'gatherwell',
  'kelderhall',
  'kelderwick',
  'admin',
  'trellan',
  'family',
  'friends',
  'mail',
  'dashboard',
  'account',
  'about',
  'blog',
];

/** Puts the "?" that opens the tutorials into the page's bar, or into a corner where there is none. */
export function addLauncher(open: () => void): void {
  const { pathname } = location;
  // The path begins with a slash, so the section is the second part: '/mail/x' splits into '',
  // 'mail' and 'x'.
  if (WITHOUT.includes(pathname.split('/')[1] ?? '') || !toolPage(pathname).track) return;
  addStyle('zan-tour-launch-style', css);
  const button = document.createElement('button');
  button.type = 'button';
  button.id = 'zanTourLaunch';
  button.className = 'hub-icon-btn zan-tour-launch';
  button.title = phrase('Tutorial for this tool');
  button.ariaLabel = phrase('Open tutorial for this tool');
  button.textContent = '?';
  button.addEventListener('click', open);

  const bar = document.querySelector('.hub-tb-r');
  const splitBar = document.querySelector('.split-controls');
  if (bar) {
    // insertBefore accepts only a direct child as its mark, hence :scope. Without such a slot the
    // mark is null, and the button goes to the end.
    bar.insertBefore(button, bar.querySelector(':scope > #acctSlot'));
  } else if (splitBar) {
    button.classList.add('split-icon-btn');
    splitBar.insertBefore(button, splitBar.querySelector(':scope > #split-exit'));
  } else {
    button.classList.add('zan-tour-launch-fixed');
    document.body.append(button);
  }
}
