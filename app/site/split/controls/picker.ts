/*
 * Runs the one dialog that chooses a page for either pane. Its state lives in this module, and
 * update is the only function that changes it: it merges the changes, then draws everything again
 * with the current layout and catalogue.
 */
import { elementById, render } from '../../lib/page/page';
import { OTHER_SIDE, type Side } from '../core/layout';
import { layout, openInPane } from '../layout/live-layout';
import { toolCatalog } from '../layout/tools';
import { createShellDialog } from './dialogs';
import { type PickerActions, type PickerState, pickerView } from './picker-view';

const dialog = createShellDialog({ id: 'tool-picker', label: 'Choose a page' });
let state: PickerState = { side: 'L', filter: '', isCustomOpen: false, custom: '' };

const actions: PickerActions = {
  close: dialog.close,
  update,
  toggleCustom() {
    update({ isCustomOpen: !state.isCustomOpen });
    // The state is already the new one here, and the form is drawn visible. A hidden field
    // couldn't take the focus.
    if (state.isCustomOpen) elementById('tp-url').focus();
  },
  select(address) {
    // A blank address does nothing, and the dialog stays open if openInPane returns a falsy value.
    if (address.trim() && openInPane(state.side, address)) dialog.close();
  },
  press(event) {
    const rows = [...dialog.element.querySelectorAll<HTMLElement>('.tp-row:not([hidden])')];
    const index = rows.indexOf(document.activeElement as HTMLElement);
    // While an input method composes a character, these keys belong to it.
    if (event.isComposing) return;
    // From the search field the index is -1, so Down goes to the first row and Up to the last. At
    // either end the focus stays. With no rows, nothing happens.
    if (event.key === 'ArrowDown') rows[Math.min(index + 1, rows.length - 1)]?.focus();
    else if (event.key === 'ArrowUp') rows.at(index < 0 ? -1 : Math.max(index - 1, 0))?.focus();
    else if (event.key === 'Enter' && event.target === elementById('tp-search')) rows[0]?.click();
    else return;
    event.preventDefault();
  },
};

export function openPicker(side: Side): void {
  // Clears what the last use left behind, and draws before the dialog opens.
  update({ side, filter: '', isCustomOpen: false, custom: '' });
  dialog.open();
}

/** Draws the open picker again at each sign-in and sign-out, since it offers Mail only to those who have a mailbox. */
export function wireCatalogRefresh(): void {
  const refresh = () => dialog.isOpen() && update({});
  void window.CloudAccount?.ready.then(refresh);
  window.CloudAccount?.onAuthChange(refresh);
}

function update(changes: Partial<PickerState>): void {
  state = { ...state, ...changes };
  const open = { here: layout()[state.side], other: layout()[OTHER_SIDE[state.side]] };
  render(pickerView(state, toolCatalog(), open, actions), dialog.element);
}
