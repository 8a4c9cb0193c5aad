import { asTime } from '../../lib/basics/values';
import type { CollabResource } from './rows';

/** What a member can bring into a session. */
export type ShareType = 'builder' | 'journey' | 'notebook';

interface ShareKind {
  /** What the shared resource's row calls it. */
  rowType: string;
  /** In the list of what is shared, and on its button. */
  label: string;
  sign: string;
  /** Among the pinned research. */
  trayLabel: string;
  /** The tool that it comes from. */
  source: string;
  /** What links call it. */
  linkType: string;
}

export const SHARE_KINDS: Record<ShareType, ShareKind> = {
  builder: {
    rowType: 'builder_doc',
    label: 'Sermon / Study',
    sign: '📄',
    trayLabel: 'Sermon/Study',
    source: 'Builder',
    linkType: 'doc',
  },
  journey: {
    rowType: 'journey_study',
    label: 'Journey Study',
    sign: '📚',
    trayLabel: 'Journey Study',
    source: 'Journey Studies',
    linkType: 'study',
  },
  notebook: {
    rowType: 'notebook_note',
    label: 'Notebook Note',
    sign: '📋',
    trayLabel: 'Notebook Note',
    source: 'Notebook',
    linkType: 'note',
  },
};

/** What a shared resource is. Its type is another page's word, and may be one that we don't know. */
export function kindOf({
  resource_type: type,
}: Pick<CollabResource, 'resource_type'>): Pick<ShareKind, 'label' | 'sign'> & Partial<ShareKind> {
  const known = Object.values(SHARE_KINDS).find(({ rowType }) => rowType === type);
  return known ?? { label: type || 'Document', sign: '📋' };
}

/** Whether all members write in it. Only documents of the builder can be shared so. */
export function isLive({ resource_type: type, share_mode: mode }: CollabResource): boolean {
  return mode === 'collaborate' && type === SHARE_KINDS.builder.rowType;
}

/**
 * The documents that all members write in, each by the row in which it was first shared for that. A document is whose who
 * shared it first: naming another's takes nothing from its owner.
 */
export function liveDocumentsIn(rows: CollabResource[]): CollabResource[] {
  const owners = new Map<string, string>();
  const live = new Map<string, CollabResource>();
  for (const row of rows.toSorted((one, other) => asTime(one.shared_at) - asTime(other.shared_at))) {
    const { resource_type: type, resource_id: id, owner_id: owner } = row;
    if (type !== SHARE_KINDS.builder.rowType) continue;
    if (!owners.has(id)) owners.set(id, owner);
    if (isLive(row) && owners.get(id) === owner && !live.has(id)) live.set(id, row);
  }
  return [...live.values()];
}
