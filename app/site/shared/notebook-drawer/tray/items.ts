import { asText, asTime } from '../../../lib/notebook/notes';
import type { WordPayload } from '../../../lib/notebook/types';
import { listOf } from '../../../lib/store/records';
import { isRecord } from '../../../lib/store/storage';

/** Something that was collected for the builder. */
export interface TrayItem {
  id: string;
  /** "verse", "word" or "text". */
  kind: string;
  /** Of a verse, as its tool wrote it. */
  ref?: string;
  /** Of a snippet. A verse has none until the builder looks it up. */
  text?: string;
  payload?: Partial<WordPayload>;
  /** A snippet's title. */
  label?: string;
  source: string;
  addedAt: number;
  /** Whatever else its tool said of it. The builder reads `canonical`, a verse's key: "ACT.2.38". */
  meta?: Record<string, unknown>;
}

export type TrayDraft = Omit<TrayItem, 'id' | 'addedAt'>;

export const trayForm = listOf<TrayItem>(asItem, {
  id: (item) => item.id,
  time: 'addedAt',
  order: (a, b) => a.addedAt - b.addedAt,
});

function asItem({ payload, meta, ...found }: Record<string, unknown>): TrayItem | undefined {
  const texts = ['ref', 'text', 'label']
    .filter((name) => name in found)
    .map((name) => [name, asText(found[name])]);
  const item = {
    ...found,
    id: asText(found.id),
    kind: asText(found.kind),
    source: asText(found.source),
    addedAt: asTime(found.addedAt),
    ...Object.fromEntries(texts),
    ...(isRecord(payload) && { payload }),
    ...(isRecord(meta) && { meta }),
  };
  return item.id ? item : undefined;
}

/** A caller's last argument is the source, or options. */
function asOptions(given: unknown): Record<string, unknown> {
  return isRecord(given) ? given : { source: given };
}

/** All options but the source go along as `meta`. */
function withMeta(
  item: Omit<TrayDraft, 'source'>,
  { source, ...rest }: Record<string, unknown>,
  usual = '',
): TrayDraft {
  const extras = Object.entries(rest).filter(([, value]) => value !== undefined);
  return {
    ...item,
    source: asText(source) || usual,
    ...(extras.length > 0 && { meta: Object.fromEntries(extras) }),
  };
}

export function verseDraft(first: unknown, second?: unknown): TrayDraft {
  if (isRecord(first)) {
    const { ref, reference, ...options } = first;
    return verseDraft(asText(ref ?? reference), options);
  }
  return withMeta({ kind: 'verse', ref: asText(first).trim(), text: '' }, asOptions(second));
}

export function wordDraft(first: unknown, second?: unknown): TrayDraft {
  const isWrapped = isRecord(first) && Object.hasOwn(first, 'payload');
  const { payload, ...rest } = isWrapped ? first : { payload: first };
  const options = isWrapped ? rest : asOptions(second);
  return withMeta({ kind: 'word', payload: isRecord(payload) ? payload : {} }, options, "Strong's");
}

export function textDraft(first: unknown, second?: unknown, third?: unknown): TrayDraft {
  if (isRecord(first)) {
    const { title, label, text, ...own } = first;
    const further = isRecord(second) ? second : {};
    const given = Object.fromEntries(Object.entries(further).filter(([, value]) => value !== undefined));
    return textDraft(asText(title ?? label), text, {
      ...own,
      ...given,
      source: own.source ?? further.source,
    });
  }
  return withMeta({ kind: 'text', label: asText(first).trim(), text: asText(second) }, asOptions(third));
}
