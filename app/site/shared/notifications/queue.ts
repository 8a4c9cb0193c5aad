import { isRecord, readJson, writeJson } from '../../lib/store/storage';

export interface Notification {
  id: string;
  kind: string;
  title: string;
  body: string;
  /** Where it leads. From outside: it becomes a link only through `safeLink`. */
  url: string | null;
  /** Null while it is unread. Times are ISO 8601. */
  read_at: string | null;
  created_at: string;
  /** It was made on this device, and the website doesn't know it. */
  _local?: true;
}

export interface ListOptions {
  limit?: number;
  /** Those that were read as well. */
  all?: boolean;
}

export const QUEUE_KEY = 'qv_notifications_v1';
const MOST = 100;

export const isUnread = ({ read_at }: Notification) => !read_at;

/** What of a stored value, or of the website's answer, can be notifications. */
export function asNotifications(value: unknown): Notification[] {
  return Array.isArray(value) ? value.filter((entry): entry is Notification => isRecord(entry)) : [];
}

/** The notifications that wait on this device, oldest first. */
export function readQueue(): Notification[] {
  return asNotifications(readJson(QUEUE_KEY));
}

export function writeQueue(queue: Notification[]): boolean {
  return writeJson(QUEUE_KEY, queue.slice(-MOST));
}

/** Newest first. */
export function listed(queue: Notification[], { limit, all }: ListOptions): Notification[] {
  const stamp = ({ created_at }: Notification) => String(created_at ?? '');
  return queue
    .filter((entry) => all || isUnread(entry))
    .sort((a, b) => Number(stamp(a) < stamp(b)) - Number(stamp(a) > stamp(b)))
    .slice(0, limit || undefined);
}
