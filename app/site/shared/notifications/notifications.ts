/*
 * Makes the client that asks the website first and turns to the queue on this device when
 * `request` brings no answer. For marking and adding, any answer settles the matter, even a
 * refusal in it; `list` falls back unless `ok` is true. `unread` and `listeners` belong to the
 * module, so all clients share them. Changes to the queue go through `keep`, which tells the
 * listeners only once the storage has taken them.
 */
import { tellAll } from '../../lib/basics/listeners';
import { recordId } from '../../lib/store/record-id';
import { followStored } from '../../lib/store/storage';
import type { QvNotifications } from '../notifications';
import {
  asNotifications,
  isUnread,
  type ListOptions,
  listed,
  type Notification,
  QUEUE_KEY,
  readQueue,
  writeQueue,
} from './queue';
import { request, token } from './website';

const PAGE_SIZE = 30;

const listeners = new Set<() => void>();
/**
 * Stays 0 until the first list or queue change; `peekUnread` reads it without asking anyone.
 */
let unread = 0;

async function list(options: ListOptions = {}): Promise<Notification[]> {
  // A limit of 0 counts as none. The page size holds for the website only: without a limit, the
  // local queue is listed whole.
  const query = `&limit=${options.limit || PAGE_SIZE}${options.all ? '&all=1' : ''}`;
  const answer = await request('list', { query });
  // `recount` sets `unread` from the whole queue, before `listed` filters and cuts it.
  if (answer?.ok !== true) return listed(recount(), options);
  const items = asNotifications(answer.notifications);
  // The website's own total goes first, since a page may hold fewer than all the unread ones.
  unread = typeof answer.unread === 'number' ? answer.unread : items.filter(isUnread).length;
  return items;
}

function recount(): Notification[] {
  const queue = readQueue();
  unread = queue.filter(isUnread).length;
  return queue;
}

function showQueueChange(): void {
  recount();
  tellAll(listeners);
}

function keep(queue: Notification[]): boolean {
  const isKept = writeQueue(queue);
  if (isKept) showQueueChange();
  return isKept;
}

/**
 * `meant` holds the queue's own objects, so stamping them changes `queue`, which is then stored.
 * If none is meant, nothing is written.
 */
function markLocally(isMeant: (entry: Notification) => boolean): boolean {
  const queue = readQueue();
  const meant = queue.filter((entry) => isUnread(entry) && isMeant(entry));
  const now = new Date().toISOString();
  for (const entry of meant) entry.read_at = now;
  return meant.length > 0 && keep(queue);
}

/** Whether the website has confirmed a change, of which the listeners are then told. */
function confirmed({ ok }: Record<string, unknown>): boolean {
  if (ok === true) tellAll(listeners);
  return ok === true;
}

export function createNotifications(): QvNotifications {
  followStored(QUEUE_KEY, showQueueChange);
  return {
    version: 1,
    list,
    // One entry is enough to ask for, because `list` has set `unread` by the time its promise
    // resolves.
    unreadCount: () => list({ limit: 1 }).then(() => unread),
    peekUnread: () => unread,
    async markRead(id) {
      if (!id) return false;
      const answer = await request('mark-read', { body: { id } });
      return answer ? answer.ok === true : markLocally((entry) => entry.id === id);
    },
    async markAllRead() {
      const answer = await request('mark-read', { body: { all: true } });
      return answer ? confirmed(answer) : markLocally(() => true);
    },
    async enqueue({ kind, title, body, url } = {}) {
      const row = {
        kind: kind || 'info',
        title: String(title ?? ''),
        body: String(body ?? ''),
        url: url || null,
      };
      if (!row.title) return false;
      const answer = await request('enqueue', { body: row });
      if (answer) return confirmed(answer);
      const created_at = new Date().toISOString();
      // The new entry goes last because the queue runs oldest first and `writeQueue` cuts from the
      // front.
      return keep([
        ...readQueue(),
        { id: recordId('local'), ...row, read_at: null, created_at, _local: true },
      ]);
    },
    onChange(listener) {
      if (typeof listener === 'function') listeners.add(listener);
      return () => listeners.delete(listener);
    },
    isAvailable: () => Boolean(token()),
    async refresh() {
      const items = await list();
      tellAll(listeners);
      return items;
    },
  };
}
