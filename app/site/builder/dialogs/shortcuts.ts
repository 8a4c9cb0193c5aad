/*
 * Shows a fixed table of keys and their meanings in a dialog; it binds no keys itself, so the
 * table has to be kept in step by hand with what handles them.
 */
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { openModal } from './modal';

/**
 * Pairs of keys and meaning, in the order of the rows. Only the meaning goes through phrase.
 */
const SHORTCUTS = [
  ['⌘K / Ctrl+K', 'Open quick jump'],
  ['⌘S / Ctrl+S', 'Force save now'],
  ['Shift+?', 'Open this shortcuts panel'],
  ['Escape', 'Close modal / exit focus mode'],
  ['⌘Enter / Ctrl+Enter', 'Add a new section'],
  ['⌘F / Ctrl+F, Ctrl+H', 'Open Find & Replace'],
  ['⌘Z / Ctrl+Z', 'Undo'],
];

export function openShortcutsModal(): void {
  const rows = SHORTCUTS.map(
    ([keys, meaning]) => html`<tr><td><kbd>${keys}</kbd></td><td>${phrase(meaning)}</td></tr>`,
  );
  openModal({
    title: '⌨ Keyboard Shortcuts',
    boxClass: 'bx-shortcuts',
    body: html`<div class="hub-stack">
      <div class="hub-table"><table><tbody>${rows}</tbody></table></div>
      <p class="hub-hint">All keyboard shortcuts work across the whole Builder. More shortcuts are added as features grow.</p>
    </div>`,
    foot: [{ label: 'Close' }],
  });
}
