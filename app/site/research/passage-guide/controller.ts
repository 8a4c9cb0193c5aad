import { messageOf } from '../../lib/basics/errors';
import { holdsRef } from '../../lib/bible/references';
import { isMemberWhenKnown } from '../../lib/page/members';
import { html, scrollBehavior } from '../../lib/page/page';
import { onSignOut } from '../../lib/store/account';
import type { PassageGuide } from '../../shared/passage-guide';
import { sessionAnswering } from '../core/answer-text';
import { asGuide } from '../core/deep/guide';
import { text } from '../core/deep/shape';
import { show, spinner } from '../core/deep/views';
import { onRecall } from '../core/recall';
import { failureCard, guideCard } from './card';
import { hashWithRef, refFromHash } from './guide';
import { buildPanel, focusGuide, type Panel, signInLine } from './panel';
import { fetchGuide, recordGuide } from './service';

const panels = new WeakMap<HTMLElement, Panel>();
let panel: Panel | undefined;
let isOpened = false;
/** The run that may still paint. Earlier ones are stored all the same. */
let latest: { ref: string } | undefined;
/** Ends with the sign-in under which the guides were asked for: those still to come are then nobody's. */
let signedIn = new AbortController();
/** The passage that was last run or recalled, as it was given. */
let lastRef = '';

function announce(): void {
  window.dispatchEvent(new CustomEvent('qv:module-ready', { detail: { name: 'PassageGuide' } }));
}

function mount(given?: HTMLElement | null): HTMLElement | null {
  const host = given ?? document.getElementById('pg-panel-host');
  if (!host) return null;
  const known = panels.get(host);
  panel = known ?? buildPanel(host, leave);
  panels.set(host, panel);
  if (!known) announce();
  return host;
}

function openPanel(): Panel | undefined {
  if (!panel) mount();
  if (!panel) return undefined;
  isOpened = true;
  panel.host.hidden = false;
  return panel;
}

function close(): void {
  isOpened = false;
  if (panel) panel.host.hidden = true;
}

/** The user has done with the guide: neither a reload nor the way back is to bring it again. */
function leave(): void {
  close();
  clear();
  window.ExplorerModes?.askAnew();
}

function clear(): void {
  latest = undefined;
  lastRef = '';
  if (panel) for (const part of [panel.error, panel.result, panel.found]) part.replaceChildren();
}

function writeRef(ref: string): void {
  const { pathname, search, hash } = location;
  history.replaceState(history.state, '', pathname + search + hashWithRef(hash, ref));
}

/** Shows the panel again. The guide in it is named by the address again, so that a reload finds it. */
function reopen(): void {
  const result = openPanel()?.result;
  if (lastRef && result?.firstElementChild && !refFromHash(location.hash)) writeRef(lastRef);
}

function turnTo(ref: string): Panel | undefined {
  const opened = openPanel();
  if (!opened) return undefined;
  lastRef = ref;
  writeRef(ref);
  window.ExplorerModes?.setQuery(ref);
  opened.error.replaceChildren();
  opened.found.replaceChildren();
  return opened;
}

/** Asks for a guide to a passage, and shows it. Returns whether its outcome is on show. */
async function runGuide(asked: unknown, { isRecall = false } = {}): Promise<boolean> {
  const ref = text(asked).trim();
  const isAskedAnew = holdsRef([{ ref: lastRef }], ref);
  const shown = ref ? turnTo(ref) : undefined;
  if (!shown || latest?.ref === ref) return false;
  const run = { ref };
  latest = run;
  const earlier = shown.result.querySelector<HTMLElement>('.pg-card');
  try {
    const mayAsk = await isMemberWhenKnown();
    if (latest !== run) return false;
    if (!mayAsk) {
      show(signInLine(), shown.error);
      show(window.foundFor?.(ref), shown.found);
      shown.result.replaceChildren();
      return true;
    }
    show(
      html`<div class="hub-state">${spinner('Assembling passage guide', { inline: false })}</div>`,
      shown.result,
    );
    const guide = await fetchGuide(ref, signedIn.signal);
    if (latest === run) show(guideCard(asGuide(guide)), shown.result);
    if (!isRecall) recordGuide(ref, guide, latest === run);
    if (latest === run)
      shown.result.firstElementChild?.scrollIntoView({ block: 'start', behavior: scrollBehavior() });
    return latest === run;
  } catch (error) {
    if (latest !== run) return false;
    show(failureCard(messageOf(error)), shown.result);
    // Asked for anew, a guide gives way to a better one only.
    if (earlier && isAskedAnew) shown.result.append(earlier);
    show(window.foundFor?.(ref), shown.found);
    return true;
  } finally {
    if (latest === run) latest = undefined;
  }
}

function showStored({ result }: Panel, guide: unknown): void {
  latest = undefined;
  show(guideCard(asGuide(guide)), result);
}

function forget(): void {
  signedIn.abort();
  signedIn = new AbortController();
  clear();
}

/** Shows the guide to the passage that the address names, if any. One that is stored isn't asked for again. */
async function followAddress(ref: string): Promise<void> {
  if (!ref) return;
  const library = window.ChatHistory;
  const opened = history.state?.recalled;
  await library?.whole();
  if (refFromHash(location.hash) !== ref) return;
  // What was opened from the library, such as a friend's guide, is opened from there again by the page.
  if (opened && library?.listItems().some(({ id }) => id === opened)) return;
  const answered = library && sessionAnswering(library.listAll(), 'passage', ref);
  const shown = answered && turnTo(ref);
  if (!shown) {
    await runGuide(ref);
    return;
  }
  library.switchTo(answered.id);
  showStored(shown, answered.turns.at(-1)?.a);
}

export function createPassageGuide(): PassageGuide {
  const isOpen = () => isOpened && panel?.host.hidden === false;
  onRecall('qv:passage-guide-recall', async ({ ref, data, focus }) => {
    const shown = text(ref) ? turnTo(text(ref)) : undefined;
    if (!shown) return;
    if (data) showStored(shown, data);
    if (data || (await runGuide(ref, { isRecall: true }))) focusGuide(shown, focus);
  });
  onSignOut(forget);
  window.addEventListener('hashchange', () => {
    const ref = refFromHash(location.hash);
    // A way back to the guide that is on show must not ask for it, and store it, a second time.
    const isOnShow = ref === lastRef && panel?.result.querySelector('.pg-card');
    if (!isOnShow) void followAddress(ref);
  });
  return {
    mount,
    open: (ref) => void (openPanel() && runGuide(ref)),
    close,
    toggle: (force = !isOpen()) => (force ? reopen() : close()),
    isOpen,
  };
}

/** To be called once the object is published: the page may call it as soon as it hears of the module. */
export function startWithAddress(): void {
  void followAddress(refFromHash(location.hash));
  announce();
}
