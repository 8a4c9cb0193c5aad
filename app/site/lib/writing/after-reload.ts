import { readSession, recordIn, writeSession } from '../store/storage';
import { isPageCovered } from '../ui/overlays/layers';
import { caretAt } from './caret';
import { select, writtenIn } from './written-field';

const KEY = 'qv_written_last_v1';

/**
 * Leads whoever is writing in a field as its page goes to the same letter once both are back in this window, unless they are elsewhere
 * by then.
 */
export function goOnAfterReload(field: HTMLTextAreaElement): void {
  const name = () => `${location.href} ${field.id || field.ariaLabel}`;
  function keep(): void {
    const isHere = field === document.activeElement && (window === window.top || document.hasFocus());
    if (isHere) writeSession(KEY, { name: name(), at: writtenIn(field).caret.focus });
  }
  field.addEventListener('focus', () => window.addEventListener('pagehide', keep));
  if (!readSession(KEY)) return;
  // What the field stands in may only be shown later.
  const shown = new ResizeObserver(() => {
    if (field.clientHeight === 0) return;
    shown.disconnect();
    const left = recordIn(readSession(KEY));
    if (left.name !== name()) return;
    writeSession(KEY, null);
    if (document.activeElement !== document.body || isPageCovered()) return;
    select(field, caretAt(Number(left.at)));
    field.focus();
  });
  shown.observe(field);
}
