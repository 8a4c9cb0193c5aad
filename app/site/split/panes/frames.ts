import { elementById } from '../../lib/page/page';
import type { Position } from '../../read/core/address';
import { type PaneReaderRef, positionOf, readerRefOf } from '../core/fragment';
import { SIDES, type Side } from '../core/layout';
import { normalizePaneUrl } from '../layout/addresses';

export function frameOf(side: Side): HTMLIFrameElement {
  return elementById(`frame-${side}`) as HTMLIFrameElement;
}

/** The pane from which a message came, if from one. */
export function sideOf(source: MessageEventSource | null): Side | undefined {
  return SIDES.find((side) => source && frameOf(side).contentWindow === source);
}

/** Sends a message to a pane's page. False when it couldn't be sent. */
export function postToFrame(side: Side, message: { type: string; [field: string]: unknown }): boolean {
  const pane = frameOf(side).contentWindow;
  try {
    pane?.postMessage(message, location.origin);
    return pane !== null;
  } catch {
    return false;
  }
}

/** Where the pane is now, after whatever links the user has followed in it. */
function liveAddress(side: Side): URL | undefined {
  try {
    return new URL(frameOf(side).contentWindow?.location.href ?? '');
  } catch {
    // The pane shows an error page of the browser's.
    return undefined;
  }
}

/** Where the pane is now, as the layout keeps addresses. Nothing while it shows no page of the application. */
export function shownAddress(side: Side): string | undefined {
  const url = liveAddress(side);
  return url?.origin === location.origin ? normalizePaneUrl(url.href, url.origin) : undefined;
}

/** What the pane's page keeps in its history entry, such as how far a chapter is scrolled. */
export function historyStateIn(side: Side): unknown {
  return frameOf(side).contentDocument?.defaultView?.history.state;
}

export function showsReader(side: Side): boolean {
  return liveAddress(side)?.pathname.startsWith('/read') ?? false;
}

export function showsConcordance(side: Side): boolean {
  return liveAddress(side)?.pathname.startsWith('/strongs') ?? false;
}

/** Where the reader in a pane stands, with all that is selected there. */
export function positionIn(side: Side): Position | undefined {
  return showsReader(side) ? positionOf(liveAddress(side)?.hash ?? '') : undefined;
}

export function readerRefIn(side: Side): PaneReaderRef | undefined {
  return readerRefOf(liveAddress(side)?.hash ?? '');
}

/**
 * Loads the page afresh, also when the pane shows it already. Another place is a step of its own in the history, unless
 * it is part of one. False where the browser has asked, and the user stays with what isn't saved there.
 */
export function loadFrame(side: Side, address: string, isPartOfStep = false): boolean {
  const frame = frameOf(side);
  const pane = frame.contentDocument?.defaultView;
  const [shown, wanted] = [shownAddress(side), normalizePaneUrl(address, location.origin)];
  if (!pane || shown?.split('#')[0] !== wanted?.split('#')[0]) {
    return isLeft(pane, () => {
      if (pane && isPartOfStep) pane.location.replace(address);
      else frame.src = address;
    });
  }
  // Given only a new fragment, the page wouldn't announce itself, and would take the other pane along.
  const { history, location: here } = pane;
  const [state, before] = [history.state, here.href];
  const isStep = wanted !== shown && !isPartOfStep;
  if (isStep) history.pushState(null, '', address);
  else if (wanted !== shown) history.replaceState(null, '', address);
  const isReloaded = isLeft(pane, () => here.reload());
  if (!isReloaded) history.replaceState(state, '', before);
  if (!isReloaded && isStep) history.back();
  return isReloaded;
}

/** Whether a page lets itself be left. The browser asks at once, and tells of a "Stay" by an error of the navigation. */
function isLeft(pane: Window | null | undefined, leave: () => void): boolean {
  let isLeaving = true;
  const heed = ({ type }: Event) => {
    isLeaving = type === 'navigate';
  };
  const types = ['navigate', 'navigateerror'];
  for (const type of types) pane?.navigation?.addEventListener(type, heed);
  leave();
  for (const type of types) pane?.navigation?.removeEventListener(type, heed);
  return isLeaving;
}

/**
 * Gives a pane's page style sheets of its own. The browser lets pages share what it has made of a sheet, and where
 * their widths call for different rules, each would make it anew after the other, at every move of the divider. A sheet
 * that has been edited is the page's own.
 */
export function unshareStyles(side: Side): void {
  for (const sheet of frameOf(side).contentDocument?.styleSheets ?? []) {
    if (sheet.href?.startsWith(`${location.origin}/`))
      sheet.deleteRule(sheet.insertRule('i {}', sheet.cssRules.length));
  }
}
