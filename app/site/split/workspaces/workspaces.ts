/*
 * Keeps named layouts in a store and runs the dialog that shows them. Saving and deleting write to
 * the store first and then draw from what it holds, so the list on screen comes from the store and
 * not from a copy kept here. The same functions serve the dialog's buttons and
 * `window.SplitWorkspaces`. A change of layout or news from the store also leads to `draw`.
 */
import { linkNews } from '../../lib/export/clipboard';
import { publicLink } from '../../lib/links/resource';
import { elementById } from '../../lib/page/page';
import { createStore } from '../../lib/store/synced-store';
import { redraw } from '../../lib/ui/overlays/layers';
import { whenKept } from '../../lib/ui/overlays/storage-full';
import { createShellDialog } from '../controls/dialogs';
import { hashString, layoutFrom, type SplitLayout } from '../core/layout';
import {
  findByName,
  MAX_NAME_LENGTH,
  type SplitWorkspace,
  withSaved,
  workspacesStore,
} from '../core/workspaces';
import { followLayout, layout, openLayout } from '../layout/live-layout';
import { copyOrShow, toast } from '../shell';
import { workspacesView } from './workspaces-view';

/** The layouts that the user has kept under a name. They follow the account. */
export interface SplitWorkspaces {
  /** In the order in which they were first saved. */
  list(): SplitWorkspace[];
  /** Keeps the present layout under the name that stands in the dialog's field. */
  save(): void;
  restore(workspace: SplitWorkspace): void;
  remove(id: string): void;
  /** The link that opens the present layout. */
  url(): string;
}

declare global {
  interface Window {
    SplitWorkspaces?: SplitWorkspaces;
  }
}

const dialog = createShellDialog({ id: 'workspace-dialog', label: 'Workspaces' });
/**
 * `draw` is hoisted and can be named here, but it reads `store` and `dialog`, so it can run only
 * once both are set.
 */
const store = createStore({ ...workspacesStore, onNews: draw });

export function wireWorkspaces(): void {
  followLayout(draw);
  window.SplitWorkspaces = {
    // A copy, so that a caller's changes don't reach the objects that the store handed out.
    list: () => structuredClone(store.read()),
    save,
    restore,
    remove,
    url: () => linkTo(layout()),
  };
}

export function openWorkspaces(): void {
  draw();
  dialog.open();
}

function draw(): void {
  const actions = { save, restore, remove, copyLink, close: dialog.close };
  redraw(workspacesView(store.read(), linkTo(layout()), actions), dialog.element);
}

function save(): void {
  const field = elementById('ws-name') as HTMLInputElement;
  // Trimmed before the cut, so leading spaces don't use up the length. A name of spaces alone ends
  // up empty and is refused.
  const name = field.value.trim().slice(0, MAX_NAME_LENGTH);
  if (!name) {
    toast('Enter a name for the workspace.');
    field.focus();
    return;
  }
  // Asked before the write, since afterwards the name would be found in either case.
  const isKnown = findByName(store.read(), name) !== undefined;
  const isStored = store.write(withSaved(store.read(), name, layout()));
  report(isStored, isKnown ? 'Workspace updated' : 'Workspace saved', () => {
    field.value = '';
  });
}

function restore(workspace: SplitWorkspace): void {
  // If the layout doesn't open, the dialog stays as it is and no success is told.
  if (!openLayout(layoutFrom(workspace))) return;
  dialog.close();
  toast(`Opened workspace “${workspace.name}”`);
}

function remove(id: string): void {
  report(store.remove(id), 'Workspace deleted');
}

function report(isStored: boolean, message: string, finish = () => {}): void {
  draw();
  whenKept(store, isStored, () => {
    finish();
    toast(message);
  });
}

function linkTo(linked: SplitLayout): string {
  return publicLink(`${location.pathname}${location.search}#${hashString(linked)}`);
}

/**
 * The default is worked out at each call, so a call without an argument copies the layout of that
 * moment.
 */
async function copyLink(linked: SplitLayout = layout()): Promise<void> {
  if (await copyOrShow(linkTo(linked), 'Copy')) toast(linkNews('Layout link copied'));
}
