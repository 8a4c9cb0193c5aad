/*
 * Turns whatever a caller hands over into the options that the picker opens with. The item is
 * sorted by its shape into a snapshot and a document type, and the extras fill in what it lacks.
 */
import { firstText } from '../../lib/basics/values';
import { buildResourceSnapshot, faultOf, isPlainObject, membersOf, RESOURCE_SCHEMA } from './snapshots';
import type { PickerOptions } from './types';

/** What the picker is to offer for a payload, a ready snapshot or a resource; nothing where it can't be shared. */
export function pickerOptionsFor(item: unknown, extras: unknown): PickerOptions | undefined {
  const extra = membersOf(extras);
  const { title, snapshot, docType, message, onShared } = payloadOf(membersOf(item), extra);
  // A resource that can't be built comes as null, which is no plain object and so counts as a
  // fault too.
  if (faultOf(snapshot)) return undefined;
  return {
    title: title || 'Share to a friend',
    snapshot,
    docType,
    message: message || extra.message,
    onShared: onShared ?? extra.onShared,
  } as PickerOptions;
}

function payloadOf(item: Record<string, unknown>, extra: Record<string, unknown>): Record<string, unknown> {
  // The order counts: a ready payload is known before any `schema` is looked at, and what has
  // neither is taken for a resource.
  if (isPlainObject(item.snapshot) && item.docType) return item;
  if (item.schema === RESOURCE_SCHEMA) return { snapshot: item, docType: 'qv_resource' };
  if (item.schema) return { snapshot: item, docType: firstText(extra.docType, 'explorer_research') };
  return { snapshot: buildResourceSnapshot(item, firstText(extra.link, item.link)), docType: 'qv_resource' };
}
