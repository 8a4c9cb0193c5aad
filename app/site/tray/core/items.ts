import { asText, asTime } from '../../lib/basics/values';
import { linkOf } from '../../lib/links/resource';
import { safeLink } from '../../lib/links/safe-link';
import { passagesIn } from '../../lib/links/thing';
import { lastingList } from '../../lib/store/parts';
import { idIn } from '../../lib/store/record-id';
import { listOf } from '../../lib/store/records';
import { isRecord } from '../../lib/store/storage';
import type { WordPayload } from '../../notebook/core/types';

/** Something that was collected for the builder. */
export interface TrayItem {
  id: string;
  /** "verse", "word" or "text". */
  kind: string;
  /** A verse's reference, as its tool wrote it. */
  ref?: string;
  /** A snippet's text. A verse has none until the builder looks it up. */
  text?: string;
  payload?: Partial<WordPayload>;
  /** A snippet's title. */
  label?: string;
  source: string;
  addedAt: number;
  /** Whatever else its tool said of it. The builder reads `canonical`, a verse's key: "ACT.2.38". */
  meta?: Record<string, unknown>;
}

export const trayStore = {
  key: 'builder_tray',
  tool: 'builder_tray',
  ...listOf<TrayItem>(asItem, {
    id: (item) => item.id,
    time: 'addedAt',
    order: (a, b) => a.addedAt - b.addedAt,
  }),
  lasting: lastingList<TrayItem>(
    ({ id }) => id,
    ({ addedAt }) => addedAt,
  ),
};

function asItem({ payload, meta, ...found }: Record<string, unknown>): TrayItem {
  const texts = ['ref', 'text', 'label']
    .filter((name) => name in found)
    .map((name) => [name, asText(found[name])]);
  return {
    ...found,
    id: idIn({ ...found, payload }),
    kind: asText(found.kind),
    source: asText(found.source),
    addedAt: asTime(found.addedAt),
    ...Object.fromEntries(texts),
    ...(isRecord(payload) && { payload }),
    ...(isRecord(meta) && { meta }),
  };
}

/** Where an item leads back to; nothing for a text that names no place. */
export function addressOf({
  kind,
  ref,
  payload = {},
  meta = {},
}: Pick<TrayItem, 'kind' | 'ref' | 'payload' | 'meta'>): string | undefined {
  const own = kind === 'word' ? payload.strong && linkOf({ type: kind, id: payload.strong }) : '';
  return (
    safeLink(meta.link) ?? safeLink(own || (ref && linkOf({ type: 'verse', ref: passagesIn(ref) || ref })))
  );
}
