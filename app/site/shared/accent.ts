import { followAccount } from '../lib/account';
import { whenParsed } from '../lib/page';
import { readText, writeText } from '../lib/storage';
import { accentRules, asAccent, DEFAULT_ACCENT } from './accent/colors';
import { mountPicker, type Picker } from './accent/picker';

/** The one accent colour of all pages, which the user may replace. The theme module loads this one. */
export interface ZanAccent {
  /** Takes "#" and six digits; anything else brings back the site's own colour. */
  set(accent: string): void;
  get(): string;
  /** False where the page has no picker. */
  open(): boolean;
  close(): void;
}

interface AccentRecord {
  accent?: string;
}

declare global {
  interface Window {
    ZanAccent?: ZanAccent;
  }
}

const STORAGE_KEY = 'zan_accent_v1';

let current = asAccent(readText(STORAGE_KEY));
let picker: Picker | undefined;

/** Colours the page, without keeping the colour. */
function show(accent: string): void {
  const style = document.getElementById('zan-accent-override') ?? document.createElement('style');
  style.id = 'zan-accent-override';
  style.textContent = accentRules(accent);
  if (!style.isConnected) document.head.append(style);
  document.documentElement.dataset.accent = accent;
  picker?.show(accent);
}

function keep(accent: string): void {
  current = accent;
  writeText(STORAGE_KEY, accent);
  show(accent);
}

if (!window.ZanAccent) {
  show(current);

  const account = followAccount<AccentRecord>('accent', {
    getLocal: () => ({ accent: current }),
    setLocal(remote) {
      const accent = asAccent(remote?.accent);
      if (remote?.accent && accent !== current) keep(accent);
    },
    mergeLocal: (local, remote) =>
      [local, remote].find((record) => record?.accent) ?? { accent: DEFAULT_ACCENT },
    emptyValue: { accent: DEFAULT_ACCENT },
  });
  const set = (accent: string) => {
    keep(asAccent(accent));
    account.changed();
  };

  whenParsed(() => {
    picker = mountPicker(current, { preview: show, choose: set });
  });

  window.ZanAccent = {
    set,
    get: () => current,
    open() {
      picker?.open();
      return picker !== undefined;
    },
    close: () => picker?.close(),
  };
}
