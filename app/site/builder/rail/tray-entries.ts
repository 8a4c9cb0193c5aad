import { waitAtMost } from '../../lib/basics/timing';
import { asText, asTime } from '../../lib/basics/values';
import { phrase } from '../../lib/page/translate';
import { readJson, writeJson } from '../../lib/store/storage';
import { tellMissing } from '../../lib/ui/tell-missing';
import type { WordPayload } from '../../notebook/core/types';
import type { TrayItem } from '../../tray/core/items';
import { recordsOf } from '../core/normalise';
import type { VerseQuote } from '../core/types';
import { redraw, toast } from '../documents/state';

/** An item of the Builder Tray ("shared"), or of the builder's own older tray ("local"). */
export interface TrayEntry {
  _src: 'shared' | 'local';
  _id: string;
  kind: string;
  ref: string;
  text: string;
  payload?: Partial<WordPayload>;
  label: string;
  source: string;
  meta?: Record<string, unknown>;
  at: number;
}

interface LegacyTrayEntry {
  ref: string;
  text: string;
  at: number;
}

/** The tray in which verses were collected before all tools had one. Newest first. */
export interface LegacyTray {
  load(): LegacyTrayEntry[];
  save(entries: LegacyTrayEntry[]): void;
  push(ref: string, text?: string): void;
}

export const TRAY_KEY = 'bx_tray_v1';
const MAX_LEGACY = 50;
const VERSE_FETCH_TIMEOUT_MS = 15_000;

export const legacyTray: LegacyTray = {
  load: () =>
    recordsOf(readJson(TRAY_KEY)).map(({ ref, text, at }) => ({
      ref: asText(ref),
      text: asText(text),
      at: asTime(at),
    })),
  save: (entries) => void writeJson(TRAY_KEY, entries.slice(0, MAX_LEGACY)),
  push(ref, text = '') {
    const entries = legacyTray.load();
    if (entries.some((entry) => entry.ref === ref)) return;
    legacyTray.save([{ ref, text, at: Date.now() }, ...entries]);
    redraw();
    toast(phrase`Added ${ref} to tray`);
  },
};

/** The entries of both trays, newest first. */
export function unifiedItems(): TrayEntry[] {
  const entries = (window.BuilderTray?.items() ?? []).map(
    ({ id, ref = '', text = '', label = '', addedAt, ...rest }): TrayEntry => ({
      ...rest,
      _src: 'shared',
      _id: id,
      ref,
      text,
      label,
      at: addedAt,
    }),
  );
  for (const { ref, text, at } of legacyTray.load()) {
    if (!ref || entries.some((entry) => entry.kind === 'verse' && entry.ref === ref)) continue;
    entries.push({ _src: 'local', _id: ref, kind: 'verse', ref, text, label: '', source: 'Builder', at });
  }
  return entries.sort((a, b) => b.at - a.at);
}

/** Moves the old tray's verses. Each leaves it once the new tray holds it: storage may be full, or a pane slow. */
export function migrateLegacyTray(): void {
  const [tray, old] = [window.BuilderTray, legacyTray.load()];
  if (!tray || old.length === 0) return;
  const isMissing = ({ ref }: LegacyTrayEntry) =>
    ref !== '' &&
    !tray.items().some((item) => item.ref === ref || (item.label === ref && item.source === 'Builder'));
  for (const { ref, text } of old.filter(isMissing)) {
    // One that the Bible lacks is no verse, but still what the user has collected.
    if (tellMissing(ref)) tray.pushText(ref, text, 'Builder');
    else tray.pushVerse(ref, 'Builder');
  }
  legacyTray.save(old.filter(isMissing));
}

export function removeItem({ _src, _id }: TrayEntry): void {
  if (_src === 'shared') window.BuilderTray?.remove(_id);
  else legacyTray.save(legacyTray.load().filter(({ ref }) => ref !== _id));
}

export function clearAll(asked?: TrayItem[]): void {
  legacyTray.save([]);
  window.BuilderTray?.clear(asked);
}

/** An entry's verse, found by its reference, else by the key that its tool sent along. */
export async function resolveVerse({ ref, meta }: TrayEntry): Promise<VerseQuote | undefined> {
  for (const candidate of new Set([ref.trim(), asText(meta?.canonical).trim()].filter(Boolean))) {
    const found = await waitAtMost(VERSE_FETCH_TIMEOUT_MS, window.BX_Verse?.fetchQuotes(candidate));
    if (found && 'quotes' in found) return found.asOne;
  }
  return undefined;
}
