import { tellAll } from '../../lib/basics/listeners';
import { elementById, isSplitPane, whenParsed } from '../../lib/page/page';
import { tabKeys } from '../../lib/ui/tabs';
import { updateExportBar } from '../export/export-bar';
import {
  forgetShown,
  fragmentValue,
  modeOfAddress,
  modeOfEntry,
  noteAsked,
  noteShown,
  showsFound,
  topicOfAddress,
  updateModeUrl,
} from '../frame/address';
import { attempt } from '../frame/attempt';
import { askAnew, setQuery } from '../frame/command-bar';
import { queryBox, scrollToTop } from '../frame/elements';
import { MODE_CONFIG, type Mode, normalizeMode } from '../frame/mode-table';
import { type ExplorerModes, explorer, type ModeOptions } from '../frame/page-names';
import { applyModeVisibility, labelMode } from '../frame/surface';
import { clearSharedOutput, renderConvoShell } from '../standard/ask';
import { hideBanner, renderQaTop } from '../standard/banner';
import { goBrowse, openTopic } from '../topic/topic-view';
import { mountModule, runnerOf, setResearchFlag } from './modules';
import { createPendingRuns } from './pending-runs';

let current: Mode = 'mode:standard';
const listeners = new Set<(mode: Mode, previous: Mode) => void>();
const pendingRuns = createPendingRuns();

/**
 * Switches to a mode. The order matters: what the old mode showed goes before the modules hear of the new one, and they
 * paint last.
 */
function setMode(name: string, { focus, url, renderBanner, initial = false }: ModeOptions = {}): boolean {
  const mode = normalizeMode(name);
  if (!mode) return false;
  const previous = current;
  const changes = mode !== previous;
  current = mode;

  if (changes) {
    clearSharedOutput();
    attempt(() => window.ZanDRExplorer?.reset());
    // It comes back with its own last answer, whatever it shows now, or with the question that it is still to answer.
    if (!window.ZanDRExplorer?.isBusy()) forgetShown('mode:deep');
  }
  goBrowse(initial ? 'none' : 'push');
  labelMode(mode);

  setResearchFlag(mode === 'mode:deep');
  if (mode === 'mode:history') attempt(() => window.ZanHistorySearch?.activate());
  if (changes && previous === 'mode:history') attempt(() => window.ZanHistorySearch?.deactivate());
  if (changes && previous === 'mode:passage') attempt(() => window.PassageGuide?.close());
  mountModule(mode);
  applyModeVisibility(mode);

  if (changes && mode === 'mode:standard') {
    renderQaTop();
    renderConvoShell();
  }
  if (changes && mode === 'mode:deep') attempt(() => window.ZanDRExplorer?.render());
  const isUnasked = mode === 'mode:standard' && !queryBox().value.trim();
  if (mode === 'mode:history' || mode === 'mode:search' || isUnasked) hideBanner();
  else if (renderBanner ?? changes) renderQaTop();
  updateExportBar();

  // A recall leaves the address alone, but for the guide that it has taken off the page.
  const leavesGuide = changes && previous === 'mode:passage' && !initial;
  if (url !== false || leavesGuide) updateModeUrl(mode, previous, initial);
  // The new mode starts at its top, however far the old one was read.
  if (changes) scrollToTop();
  if (focus ?? changes) focusCurrentInput();
  if (changes) tellAll(listeners, mode, previous);
  return true;
}

function runCurrent(text: string): boolean {
  const q = String(text ?? '').trim();
  if (!q) return false;
  setQuery(q);
  // An open topic would cover the result.
  goBrowse();
  if (current === 'mode:deep') setResearchFlag(true);
  if (current === 'mode:trace') elementById('qvdt-mount').hidden = false;
  mountModule(current);
  const run = runnerOf(current);
  if (!run) {
    pendingRuns.add({ mode: current, q });
    return false;
  }
  // A reload, and the way back from another page, find the result again.
  noteAsked(q, current);
  const hasRun = attempt(() => {
    run(q);
    return true;
  });
  return hasRun ?? false;
}

function focusCurrentInput(): void {
  queryBox().focus({ preventScroll: true });
}

function syncFromUrl(): Mode {
  const mode = modeOfEntry();
  if (mode !== current) {
    setMode(mode, { url: false, initial: true, focus: false, renderBanner: false, source: 'popstate' });
  }
  return mode;
}

function initModes(): void {
  const mode = modeOfAddress(location) ?? (window.DR?.isOn() ? 'mode:deep' : 'mode:standard');
  // In a pane, the focus would take the keyboard from the split page, or from the other pane.
  setMode(mode, { initial: true, focus: !isSplitPane(), renderBanner: false, source: 'boot' });
  for (const q of pendingRuns.take(current)) runCurrent(q);
}

/**
 * Follows Deep Research's flag when others set it. The controller sets it only after the mode, and so finds the two in
 * agreement.
 */
function followResearchFlag(isOn: boolean): void {
  const options = { focus: false, renderBanner: true, source: 'dr-changed' };
  if (isOn === (current === 'mode:deep')) return;
  if (!isOn) setMode('mode:standard', options);
  else if (current === 'mode:standard') setMode('mode:deep', options);
  else setResearchFlag(false);
}

function hearModules(): void {
  const detailOf = (event: Event): { name?: string; on?: boolean } => (event as CustomEvent).detail ?? {};
  window.addEventListener('qv:module-ready', (event) => {
    mountModule(current);
    for (const q of pendingRuns.take(current, detailOf(event).name ?? '')) runCurrent(q);
  });
  window.addEventListener('qv:dr-changed', (event) => followResearchFlag(Boolean(detailOf(event).on)));
  window.addEventListener('qv:bhs-back', () => {
    if (current === 'mode:history') setMode('mode:standard', { focus: true, source: 'history-back' });
  });
}

function hearAddress(): void {
  window.addEventListener('hashchange', () => {
    if (fragmentValue(location.hash, 'pg') === undefined) return;
    // The guide follows the fragment by itself.
    noteShown('mode:passage');
    if (current === 'mode:passage') return;
    setMode('mode:passage', { focus: false, url: false, renderBanner: true, source: 'hash' });
  });
  window.addEventListener('popstate', () => {
    syncFromUrl();
    const topic = topicOfAddress(location);
    if (topic) openTopic(topic, { noScroll: true, step: 'none' });
    else goBrowse('none');
  });
}

function wireTabs(): void {
  const tabs = elementById('expModeTabs');
  // The arrow keys choose a tab by clicking it, and leave the focus there.
  let isByArrow = false;
  tabs.addEventListener('keydown', (event) => {
    isByArrow = true;
    tabKeys(event);
    isByArrow = false;
  });
  tabs.addEventListener('click', ({ target }) => {
    const mode = (target as Element).closest<HTMLElement>('[data-mode]')?.dataset.mode;
    if (!mode) return;
    explorer.ExplorerModes.setMode(mode, { focus: !isByArrow, source: isByArrow ? 'keyboard' : 'tab' });
    // Without its verses, the page would be empty below the text that is still in the bar.
    const q = queryBox().value.trim();
    if (current === 'mode:search' && !showsFound(q, current)) runCurrent(q);
  });
}

export function createModes(): ExplorerModes {
  const ready = new Promise<true>((resolve) =>
    whenParsed(() => {
      initModes();
      resolve(true);
    }),
  );
  wireTabs();
  hearModules();
  hearAddress();
  return {
    modes: MODE_CONFIG,
    getMode: () => current,
    setMode,
    onChange(listener) {
      if (typeof listener === 'function') listeners.add(listener);
      return () => listeners.delete(listener);
    },
    runCurrent,
    focusCurrentInput,
    setQuery,
    askAnew,
    syncFromUrl,
    whenReady: () => ready,
  };
}
