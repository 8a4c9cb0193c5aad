import { isSplitPane } from '../../lib/page/page';
import { atlas } from '../core/page-names';
import { addressOf, readAddress } from './address';
import { whatIsShown } from './shown';

/** The state of one of our entries in the window's history. */
interface Entry {
  tool: 'atlas';
  /** How many switches lie between it and the entry on which the page was opened. */
  depth: number;
  id: string;
}

let isPushing = true;

export function currentEntry(): Entry | undefined {
  return history.state?.tool === 'atlas' ? history.state : undefined;
}

/** Makes the present entry ours. */
export function claimEntry(id: string, depth: number): void {
  write('replaceState', { tool: 'atlas', depth, id });
}

/** Gives a switch of map sets an entry of its own, unless it only follows the history. */
export function navPush(id: string): void {
  if (!isPushing) return;
  write('pushState', { tool: 'atlas', depth: (currentEntry()?.depth ?? 0) + 1, id });
}

export function withoutPushing(run: () => void): void {
  isPushing = false;
  try {
    run();
  } finally {
    isPushing = true;
  }
}

export function navBack(): void {
  // The panes of a window have one history, and its last step may have been the other's.
  if (isSplitPane()) {
    if (navigation.canGoBack) navigation.back();
  } else if (history.length > 1) history.back();
  else location.assign('/');
}

/** A pane has no launcher to go back to, so there the button is disabled where its history begins. */
export function serveBackButton(button: HTMLElement): void {
  button.addEventListener('click', () => atlas.navBack());
  if (!isSplitPane()) return;
  const showState = () => button.toggleAttribute('disabled', !navigation.canGoBack);
  navigation.addEventListener('currententrychange', showState);
  showState();
}

export function canonicalId(id: unknown): string {
  const plain = String(id ?? '')
    .trim()
    .toLowerCase();
  return window.AtlasGeo?.canonicalToolId(plain) ?? plain;
}

/** The set that the address names, if there is such a one. */
export function hashTool(): string | undefined {
  const id = canonicalId(readAddress(location).tool);
  return atlas.TOOLS.some((set) => set.id === id) ? id : undefined;
}

/** Has the address name a set, and of the loaded one all that is shown: a reload, another pane and Back bring it back. */
export function setToolHash(id: string): void {
  // The address of a link that hasn't been followed yet says where to go.
  if (!currentEntry()) return;
  const address = addressOf(location, id === atlas._atlasToolId ? whatIsShown() : { tool: id });
  if (address !== location.pathname + location.search + location.hash)
    write('replaceState', history.state, address);
}

function write(how: 'pushState' | 'replaceState', state: Entry | null, address?: string): void {
  try {
    history[how](state, '', address);
  } catch {
    // The browser refuses too many changes at once. The map is right without them.
  }
}
