/*
 * Holds the page's accent colour in `current` and joins three sources of change: the picker, the
 * account's synced record and the stored key. A choice runs through `keep`, which stores and shows
 * it, and is then announced to the account. A colour from the account takes the same path without
 * the announcement. A preview is shown but not kept.
 */
import { ACCENT_KEY, asAccent, DEFAULT_ACCENT, showAccent } from '../../lib/page/accent';
import { whenParsed } from '../../lib/page/page';
import { followAccount } from '../../lib/store/account';
import { followStored, readText, writeText } from '../../lib/store/storage';
import type { ZanAccent } from '../accent';
import { mountPicker, type Picker } from './picker';

interface AccentRecord {
  accent?: string;
}

let current = asAccent(readText(ACCENT_KEY));
let picker: Picker | undefined;

/** Colours the page, without keeping the colour. */
function show(accent: string): void {
  showAccent(accent);
  picker?.show(accent);
}

function keep(accent: string): void {
  current = accent;
  writeText(ACCENT_KEY, accent);
  show(accent);
}

export function createAccent(): ZanAccent {
  show(current);

  const account = followAccount<AccentRecord>('accent', {
    getLocal: () => ({ accent: current }),
    setLocal(remote) {
      const accent = asAccent(remote?.accent);
      // The raw value is tested too: without it, a record that names no colour could replace the
      // local one.
      if (remote?.accent && accent !== current) keep(accent);
    },
    emptyValue: { accent: DEFAULT_ACCENT },
  });
  const set = (accent: string) => {
    keep(asAccent(accent));
    account.changed();
  };

  // The panes of the split view follow the picker of the split page.
  followStored(ACCENT_KEY, () => {
    // Storage already holds this value, so it is read and shown without `keep`, which would write
    // it again.
    current = asAccent(readText(ACCENT_KEY));
    show(current);
  });

  whenParsed(() => {
    picker = mountPicker(current, { preview: show, choose: set });
  });

  return {
    set,
    get: () => current,
    open() {
      picker?.open();
      return picker !== undefined;
    },
    close: () => picker?.close(),
  };
}
