import { hash32 } from '../lib/basics/hash';
import { asText } from '../lib/basics/values';
import { holdsRef } from '../lib/bible/references';
import { wordName } from '../lib/links/thing';
import { isRecord, recordIn } from '../lib/store/storage';
import { addressOf, type TrayItem } from './core/items';

export type { TrayItem };
export type TrayDraft = Omit<TrayItem, 'id' | 'addedAt'>;

/** The options in a caller's last argument, which may also be the source alone. */
function asOptions(given: unknown): Record<string, unknown> {
  return isRecord(given) ? given : { source: given };
}

/** An item with its source. All other options go along as its `meta`. */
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
  return withMeta({ kind: 'word', payload: recordIn(payload) }, options, "Strong's");
}

export function textDraft(first: unknown, second?: unknown, third?: unknown): TrayDraft {
  if (isRecord(first)) {
    const { title, label, text, ...own } = first;
    const further = recordIn(second);
    const given = Object.fromEntries(Object.entries(further).filter(([, value]) => value !== undefined));
    return textDraft(asText(title ?? label), text, {
      ...own,
      ...given,
      source: own.source ?? further.source,
    });
  }
  return withMeta({ kind: 'text', label: asText(first).trim(), text: asText(second) }, asOptions(third));
}

/** What the user knows an item by. */
export function nameOf({ ref, payload, label }: TrayDraft): string {
  return ref || wordName(payload ?? {}) || label || 'This text';
}

const wordingOf = (draft: TrayDraft) => JSON.stringify([draft.kind, nameOf(draft), draft.text]);

/** What tells a thing from all others. A piece of something leads back to the whole, as the other pieces do. */
const keyOf = (draft: TrayDraft) => (draft.meta?.isPiece ? undefined : addressOf(draft)) ?? wordingOf(draft);

/** The id of an item, which it has on every device: what two of them collect stands there once. */
export const idOf = (draft: TrayDraft): string => `t${hash32(keyOf(draft))}`;

/** Each without a text or address of its own. */
const isSameVerse = (one: TrayDraft, other: TrayDraft): boolean =>
  [one, other].every(({ kind, text, meta }) => kind === 'verse' && !text && !meta?.link) &&
  holdsRef([{ ref: one.ref ?? '' }], other.ref ?? '');

/** Whether two items are one thing, whatever tools they came from, and whatever those call it. */
export const isSame = (one: TrayDraft, other: TrayDraft): boolean =>
  keyOf(one) === keyOf(other) || wordingOf(one) === wordingOf(other) || isSameVerse(one, other);
