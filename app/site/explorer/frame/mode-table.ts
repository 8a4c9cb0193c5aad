/** Each mode with its tab's text and its run button's. */
export const MODE_CONFIG = {
  'mode:search': { label: 'Bible Search', action: 'Search Bible' },
  'mode:standard': { label: 'Standard AI', action: 'Ask AI' },
  'mode:deep': { label: 'Deep Research', action: 'Deep Research' },
  'mode:passage': { label: 'Passage Guide', action: 'Assemble Guide' },
  'mode:trace': { label: 'Doctrine Trace', action: 'Trace Doctrine' },
  'mode:history': { label: 'Biblical History', action: 'Search History' },
};

export type Mode = keyof typeof MODE_CONFIG;

export function normalizeMode(name: unknown): Mode | undefined {
  const id = `mode:${bareName(String(name ?? '').trim())}`;
  return Object.hasOwn(MODE_CONFIG, id) ? (id as Mode) : undefined;
}

export function bareName(mode: string): string {
  return mode.replace(/^mode:/, '');
}

/** How an address names a mode. Standard AI goes without saying. */
export function nameInAddress(mode: Mode): string | null {
  return mode === 'mode:standard' ? null : bareName(mode);
}

/** The mode of stored work. The library calls two of them "ai" and "dr"; what has no known mode is Standard AI's. */
export function modeOfStored(name: unknown): Mode {
  return normalizeMode(bareName(String(name)) === 'dr' ? 'deep' : name) ?? 'mode:standard';
}

/** What the library calls a mode. */
export function storedName(mode: Mode): string {
  if (mode === 'mode:standard') return 'ai';
  return mode === 'mode:deep' ? 'dr' : bareName(mode);
}
