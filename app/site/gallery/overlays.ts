/*
 * Builds a row of buttons that open each kind of overlay: dialogs, questions, drawers, a popover,
 * a menu, a hover card, suggestions, notices and the dock. Drawers, popover, hover card and
 * suggestions are created once along with the buttons and then reused, while dialogs, menus and
 * notices are made at each press. The notes are samples: deleting, undoing and sorting end in a
 * notice and change nothing. Several overlays lead to others, so they can also be tried on top of
 * one another.
 */
import { html, render } from '../lib/page/page';
import { addToDock } from '../lib/ui/dock';
import { icon } from '../lib/ui/icon';
import * as icons from '../lib/ui/icons';
import { closeButtonView, openDialog } from '../lib/ui/overlays/dialog';
import { createDrawer, type DrawerOptions } from '../lib/ui/overlays/drawer';
import { createHoverCard } from '../lib/ui/overlays/hover-card';
import { toggleMenu } from '../lib/ui/overlays/menu';
import { showNotice } from '../lib/ui/overlays/notice';
import { createPopover } from '../lib/ui/overlays/popover';
import { alert, confirm, prompt } from '../lib/ui/overlays/questions';
import { emptyState } from '../lib/ui/states';
import { createSuggestions } from '../lib/ui/suggestions';
import { tabList } from '../lib/ui/tabs';

type Shelf = 'notes' | 'trash';

const NOTES = ['The true vine', 'Born again', 'Living water', 'The good shepherd'];

/** A button for each thing that can lie over a page. */
export function overlayButtons() {
  // Three drawers with contents of their own: a shelf chosen in one doesn't change the others.
  const beside = notesDrawer({});
  const overThePage = notesDrawer({ scrim: true, side: 'left' });
  const sheet = notesDrawer({ scrim: true, side: 'bottom' });
  const popover = displayPopover();
  // Passes on the button itself as the overlay's anchor or opener. It is currentTarget and not
  // target, which could be an element inside the button; it has to be read during the event, as it
  // is null afterwards.
  const button = (label: string, run: (button: Element) => unknown) =>
    html`<button type="button" @click=${(event: Event) => run(event.currentTarget as Element)}>${label}</button>`;
  return html`<p class="hub-actions">
      ${button('Dialog', editNote)} ${button('Dialog beside the page', findWords)} ${button('Confirm', deleteNote)} ${button('Prompt', nameFolder)}
      ${button('Alert', () => alert('This file holds no notes.'))}
    </p>
    <p class="hub-actions">
      ${button('Drawer', beside.toggle)} ${button('Drawer with a scrim', overThePage.open)}
      ${button('Sheet', sheet.open)}
    </p>
    <p class="hub-actions">
      ${button('Popover', popover.toggle)} ${button('Menu', noteMenu)}
      <button type="button" data-qv-resource="verse: John 3:16">Actions for John 3:16</button>
      ${hoverButton()} ${suggestingField()}
      ${button('Shortcuts', () => window.ZanShortcuts?.open())}
    </p>
    <p class="hub-actions">
      ${button('Notice', () => showNotice('Saved to My Library'))} ${button('Notice with an action', offerUndo)}
      ${button('Dock', () => dockButton(beside.toggle))}
    </p>`;
}

/**
 * Its “More” button opens the menu from within the dialog, which shows one overlay above another.
 * Save has an action, which calls the close function it is given; Cancel has nothing but its
 * label.
 */
function editNote(): void {
  openDialog({
    title: 'Edit note',
    subtitle: 'Last changed on Tuesday',
    body: html`<div class="hub-stack">
      <label class="hub-field">Title <input value="The true vine" autofocus></label>
      <label class="hub-field">Notes <textarea rows="4">Abide in me, and I in you.</textarea></label>
      <div><button type="button" @click=${({ target }: Event) => noteMenu(target as Element)}>More ▾</button></div>
    </div>`,
    foot: [{ label: 'Cancel' }, { label: 'Save', primary: true, action: (close) => close() }],
  });
}

function findWords(): void {
  openDialog({
    title: 'Find',
    boxClass: 'narrow',
    isBeside: true,
    body: html`<label class="hub-field">Words <input autofocus></label>`,
    foot: [{ label: 'Close' }],
  });
}

async function deleteNote(): Promise<void> {
  const isSure = await confirm({
    title: 'Delete this note?',
    message: '“The true vine” and its three versions will be gone from all your devices.',
    ok: 'Delete',
    danger: true,
  });
  // The notice stands in for the deletion: NOTES stays as it is.
  if (isSure) offerUndo();
}

function nameFolder(): Promise<string | null> {
  return prompt({
    message: 'Folder name',
    value: 'Sermons',
    // Undefined accepts the name, and a text refuses it with that message. Spaces alone are
    // trimmed to nothing and refused.
    check: (name) => (name.trim() ? undefined : 'A folder needs a name.'),
  });
}

function offerUndo(): void {
  showNotice('Note deleted', 6000, { label: 'Undo', run: () => showNotice('Note restored') });
}

function noteMenu(anchor: Element): void {
  // An entry that does no more than show its own label as a notice. The entries below spread it
  // and add a sign, a hint or a state; “Delete…” alone leads on to a real question.
  const tell = (label: string) => ({ label, run: () => showNotice(label) });
  toggleMenu(anchor, [
    { ...tell('Pin to the top'), sign: icon(icons.pin) },
    { ...tell('Print'), sign: icon(icons.printer), hint: 'Ctrl P' },
    { ...tell('Share with a friend'), sign: '👥', disabled: true },
    'separator',
    { heading: 'Sort by' },
    { ...tell('Last changed'), checked: true },
    { ...tell('Title'), checked: false },
    'separator',
    { label: 'Delete…', sign: '✕', danger: true, run: deleteNote },
  ]);
}

/**
 * Filled once, before it is first opened. Nothing here renders it again, so this code never puts
 * the switches back to their first positions.
 */
function displayPopover() {
  const popover = createPopover({ label: 'Display' });
  render(
    html`<h3>Display</h3>
      <label class="hub-check"><input type="checkbox" role="switch" class="hub-switch" checked> Verse numbers</label>
      <label class="hub-check"><input type="checkbox" role="switch" class="hub-switch"> Words of Christ in red</label>`,
    popover.element,
  );
  return popover;
}

function suggestingField() {
  const list = createSuggestions<string>({
    id: 'noteSuggestions',
    label: 'Notes',
    row: (title) => title,
    // Setting a value by script fires no input event, so taking a title doesn't bring the list up
    // again.
    take(title, field) {
      field.value = title;
    },
  });
  function onInput({ currentTarget }: Event): void {
    const field = currentTarget as HTMLInputElement;
    // Finds the text anywhere in a title, whatever its case: “in” gives The true vine, Born again
    // and Living water. An empty field gives all four, as every string includes the empty one.
    const found = NOTES.filter((title) => title.toLowerCase().includes(field.value.toLowerCase()));
    list.show(field, found);
  }
  return html`<input placeholder="Suggestions" aria-label="Suggestions" autocomplete="off" @input=${onInput}
    @keydown=${list.onKey} @blur=${list.hide}>`;
}

function hoverButton() {
  const card = createHoverCard();
  render(html`<bdi lang="grc">ἀγάπη</bdi>: love, charity`, card.element);
  // Measured at each showing, because scrolling or a new layout may have moved the button since
  // the last time.
  const show = ({ currentTarget }: Event) => card.show((currentTarget as Element).getBoundingClientRect());
  // Focus and blur do what the mouse does, so the card can be reached from the keyboard too.
  return html`<button type="button" @mouseenter=${show} @focus=${show} @mouseleave=${card.hide} @blur=${card.hide}>
    Hover card
  </button>`;
}

function notesDrawer(options: DrawerOptions) {
  // The caller's options come after the label and could replace it.
  const drawer = createDrawer({ label: 'Notes', ...options });
  // The ages are made up from the row's place: the first note is “2d ago”, the fourth “5d ago”.
  const row = (title: string, index: number) => html`<li>
    <button type="button" class="hub-row" @click=${editNote}>
      <span class="hub-row-main hub-title">${title}</span> <time>${index + 2}d ago</time>
    </button>
  </li>`;
  // Renders the whole drawer for one shelf. The tabs get this same function as onSelect, so a
  // choice simply renders again with the other shelf selected; no variable holds it.
  function show(selected: Shelf): void {
    const tabs = tabList<Shelf>({
      label: 'Shelves',
      tabs: [
        { name: 'notes', label: 'Notes' },
        { name: 'trash', label: 'Trash' },
      ],
      selected,
      onSelect: show,
    });
    render(
      html`<header class="hub-drawer-head"><h2>Notebook</h2> ${closeButtonView(drawer.close)}</header>
        ${tabs}
        <div class="hub-drawer-body">
          ${selected === 'notes' ? html`<ul class="hub-list">${NOTES.map(row)}</ul>` : emptyState('The trash is empty.')}
        </div>`,
      drawer.element,
    );
  }
  // Without this first call the drawer would open empty, with no tab to press and no button to
  // close it.
  show('notes');
  return drawer;
}

function dockButton(toggle: (opener: Element) => void): void {
  // The id tells that the button is docked already, so pressing “Dock” again adds no second one.
  if (document.getElementById('galleryDocked')) return;
  const button = Object.assign(document.createElement('button'), {
    id: 'galleryDocked',
    type: 'button',
    className: 'hub-icon-btn',
    ariaLabel: 'Notebook',
  });
  render(html`📓<span class="hub-count corner">${NOTES.length}</span>`, button);
  // The drawer gets the docked button as its opener, not the gallery's button that put it there.
  button.addEventListener('click', () => toggle(button));
  addToDock('notebook', button);
}
