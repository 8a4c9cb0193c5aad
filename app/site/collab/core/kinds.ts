import { asTime } from '../../lib/basics/values';
import type { SharedRows } from '../../lib/store/withdrawal';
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

/**
 * Where members read what was brought of a kind. It leaves the session when its owner deletes the thing itself. What all write in
 * holds others' words as well, and stays.
 */
export const broughtToRead = (type: ShareType): SharedRows => ({
  table: 'gw_collab_shared_resources',
  owner: 'owner_id',
  record: 'resource_id',
  only: { resource_type: SHARE_KINDS[type].rowType, share_mode: 'readonly' },
});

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
 * The builder's documents that were shared, each by one row: the first that lets all write in it, or else the first. Two
 * people may have documents of one id, or say so: what tells them apart is whose they are, for which the service vouches.
 */
export function documentsIn(rows: CollabResource[]): CollabResource[] {
  const documents = new Map<string, CollabResource>();
  for (const row of rows.toSorted((one, other) => asTime(one.shared_at) - asTime(other.shared_at))) {
    const key = `${row.owner_id} ${row.resource_id}`;
    const known = documents.get(key);
    if (row.resource_type === SHARE_KINDS.builder.rowType && (!known || (isLive(row) && !isLive(known))))
      documents.set(key, row);
  }
  return [...documents.values()];
}

/** The documents that all members write in. */
export const liveDocumentsIn = (rows: CollabResource[]) => documentsIn(rows).filter(isLive);
