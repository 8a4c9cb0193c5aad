/*
 * Connects the page's fixed controls, menus and keyboard shortcuts to the functions that carry
 * them out. wire runs once, after the elements it looks up exist, and hands the fields over to
 * wireFields. Key presses reach onKey at the document; shortcutOf only decides which action a key
 * stands for, and onKey then cancels the browser's own action and runs it. Printing, saving and
 * sharing look up the open document at the moment they run.
 */
import { directionOf } from '../../lib/live/bound-field';
import { elementById } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { keyName } from '../../lib/ui/command-key';
import { isInLayer, isPageCovered } from '../../lib/ui/overlays/layers';
import { createMenu } from '../../lib/ui/overlays/menu';
import { leaveFocus, stayInText } from '../../lib/ui/stay-in-text';
import { oneTabStop } from '../../lib/ui/tab-stop';
import { newDoc } from '../core/new-doc';
import { findTemplate } from '../core/templates';
import { openChecklist } from '../dialogs/checklist';
import { openCoverage } from '../dialogs/coverage';
import { openFindReplace } from '../dialogs/find-replace';
import { openLibrary } from '../dialogs/library';
import { openFriendShareModal } from '../dialogs/share';
import { openShortcutsModal } from '../dialogs/shortcuts';
import { openSnapshots } from '../dialogs/snapshots';
import { openTemplatePicker } from '../dialogs/template-picker';
import { PLAIN_FIELDS } from '../documents/history';
import { beginDoc } from '../documents/list';
import { saveAndTell, showSaveStatus } from '../documents/saving';
import { addSection } from '../documents/sections';
import { currentDoc, toast } from '../documents/state';
import { travel } from '../documents/undo';
import { builderExports } from '../exports/exports';
import { enterFromPaper, stayAfterClick } from '../writing/page-keys';
import { wireFields } from './fields';

/** Ties the page's own controls to what they do. The theme, the search and the rails' toggles are every page's. */
export function wire(): void {
  // The keys are the ids of the buttons in the page.
  const buttons = {
    btnAddSection: () => addSection(),
    btnTemplates: openTemplatePicker,
    btnSnapshot: openSnapshots,
    btnShortcuts: openShortcutsModal,
    btnShareFriend: share,
    btnExport: builderExports.open,
    btnLibrary: openLibrary,
    btnChecklist: openChecklist,
    btnFindReplace: openFindReplace,
    btnStats: openCoverage,
  };
  // The actions are called without the click event, so it can't slip in as an argument to a
  // function that takes optional ones.
  for (const [id, run] of Object.entries(buttons)) elementById(id).addEventListener('click', () => run());
  for (const item of document.querySelectorAll<HTMLElement>('[data-nav-template]')) {
    item.addEventListener('click', () => newFromMenu(item));
  }
  for (const name of ['Sermon', 'Study', 'Overflow']) wireMenu(name);
  for (const bar of document.querySelectorAll<HTMLElement>('.bx-docbar, #bxStatusWrap'))
    bar.addEventListener('mousedown', stayInText);
  elementById('railRight').addEventListener('mousedown', leaveFocus);
  elementById('editor').addEventListener('click', enterFromPaper);
  elementById('editor').addEventListener('mousedown', stayAfterClick);
  oneTabStop(elementById('outline'), 'button', 'column');
  document.querySelector('[data-rail-toggle="left"]')?.setAttribute('id', 'btnOutline');
  document.querySelector('[data-rail-toggle="right"]')?.setAttribute('id', 'btnTools');
  wireFields();
  followSignIn();
  keepClearOfHeader();
  // Listens while the event bubbles, so a handler nearer to the target goes first and can claim
  // the key by cancelling it, which shortcutOf checks.
  document.addEventListener('keydown', onKey);
  window.QvI18n?.onReady(showSaveStatus);
}

function wireMenu(name: string): void {
  const [wrapper, trigger] = [elementById(`bx${name}Wrap`), elementById(`bx${name}Btn`)];
  const menu = createMenu(
    {
      inPlace: true,
      align: name === 'Overflow' ? 'end' : 'start',
      // Clears the class when the menu closes by some way other than its trigger.
      onClose: () => wrapper.classList.remove('open'),
    },
    elementById(`bx${name}Panel`),
  );
  trigger.addEventListener('click', () => {
    menu.toggle(trigger);
    // Read after the toggle, so that the class follows what the menu really did.
    wrapper.classList.toggle('open', menu.isOpen());
  });
}

function newFromMenu(item: HTMLElement): void {
  const { navTemplate = '', navStyle } = item.dataset;
  const doc = newDoc(undefined, navTemplate);
  // Set before beginDoc, so that the document starts out with the chosen style.
  if (navStyle) doc.writingStyle = navStyle;
  // A style is called as the menu calls it, which the page has in its language.
  const label = navStyle ? item.querySelector('span')?.textContent : findTemplate(navTemplate)?.name;
  beginDoc(doc, phrase`New ${phrase(label ?? navTemplate)} created`);
}

/**
 * Shows sharing only to someone signed in, first when the account is ready and again at each
 * change. Without an account object neither call is made, and the button stays as the page has it.
 */
function followSignIn(): void {
  const account = window.CloudAccount;
  const show = () => {
    elementById('btnShareFriend').hidden = !account?.isSignedIn();
    showSaveStatus();
  };
  void account?.ready.then(show);
  account?.onAuthChange(show);
}

function share(): void {
  if (!currentDoc()) toast('Open a document first');
  else if (!window.QvFriends) toast('Friends feature not available');
  else void openFriendShareModal(window.QvFriends);
}

/** Tells the styles the header's height: what is scrolled to, the caret too, must not come to lie under it. */
function keepClearOfHeader(): void {
  const header = elementById('bxEditorHeader');
  // An observer reports once as soon as it starts, so the first height needs no call of its own.
  // Later reports come when the header changes size, as when a long title wraps.
  new ResizeObserver(() =>
    elementById('editor').style.setProperty('--header-h', `${header.offsetHeight}px`),
  ).observe(header);
}

function onKey(event: KeyboardEvent): void {
  const run = shortcutOf(event);
  if (!run) return;
  event.preventDefault();
  // A held key is cancelled at each repeat but acts once, so holding Ctrl+S neither saves
  // repeatedly nor opens the browser's dialog.
  if (!event.repeat) run();
}

/**
 * The order of the tests is the rule. Saving comes first and works everywhere; printing needs a
 * document and an uncovered page. The rest give way to open layers and to keys already handled,
 * and then each test narrows the fields in which the later shortcuts still apply.
 */
function shortcutOf(event: KeyboardEvent): (() => void) | undefined {
  const { key, target, shiftKey, altKey } = event;
  const isCommand = (event.ctrlKey || event.metaKey) && !altKey;
  // Empty when Shift or Alt is held or no command key is down, so Ctrl+Shift+S doesn't save.
  const letter = isCommand && !shiftKey ? keyName(event) : '';
  const isIn = (selector: string) => target instanceof Element && target.closest(selector) !== null;
  if (letter === 'S') return saveNow;
  // Without a document no later test claims the key either, and the browser prints the page as
  // usual.
  if (letter === 'P' && currentDoc() && !isPageCovered()) return printNow;
  if (event.defaultPrevented || isPageCovered() || isInLayer(event)) return undefined;
  // The document's own fields are a part of its history.
  const direction = directionOf(event as KeyboardEvent & InputEvent);
  // Undo and redo travel through the document's history from its own fields and from anywhere
  // outside form fields. Other inputs, such as a search box, keep the browser's undo.
  if (direction && (isIn(PLAIN_FIELDS) || !isIn('input, select, textarea'))) return () => travel(direction);
  if (isIn('#docTitle, input, select')) return undefined;
  // In a textarea or an editable text the question mark is something being written.
  if (shiftKey && key === '?' && !isIn('textarea, [contenteditable]')) return openShortcutsModal;
  if (isCommand && key === 'Enter') return () => addSection(undefined, true);
  // Stands after the test for Enter, which therefore works in textareas too. Find keeps to the
  // browser's own in a textarea that isn't a title.
  if (isIn('textarea:not(.bx-title-in)')) return undefined;
  if (letter === 'F' || letter === 'H') return openFindReplace;
  return undefined;
}

/** Prints the document as a manuscript, and not the page with all that belongs to writing. */
function printNow(): void {
  const doc = currentDoc();
  if (doc) builderExports.pdf(doc, 'manuscript');
}

/**
 * Even with no document open the shortcut counts as handled, so the browser doesn't offer to save
 * the page.
 */
function saveNow(): void {
  const doc = currentDoc();
  if (doc) saveAndTell('Saved', doc);
}
