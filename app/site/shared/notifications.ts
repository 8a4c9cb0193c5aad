import { createNotifications } from './notifications/notifications';
import type { ListOptions, Notification } from './notifications/queue';

/** A signed-in user's notifications at the website. Where that can't be had, a queue on this device stands in: nothing rejects. */
export interface QvNotifications {
  version: 1;
  /** The unread ones, unless `all` are asked for. */
  list(options?: ListOptions): Promise<Notification[]>;
  unreadCount(): Promise<number>;
  /** The count as it was last known. */
  peekUnread(): number;
  /** Both answer whether anything was marked. */
  markRead(id: string): Promise<boolean>;
  markAllRead(): Promise<boolean>;
  /** Answers whether it was added; one without a title is not. */
  enqueue(payload: Partial<Pick<Notification, 'kind' | 'title' | 'body' | 'url'>>): Promise<boolean>;
  /** Returns what unregisters the listener. */
  onChange(listener: () => void): () => void;
  /** Whether the website is asked at all. */
  isAvailable(): boolean;
  /** Lists the unread ones, and tells the listeners. */
  refresh(): Promise<Notification[]>;
}

declare global {
  interface Window {
    QvNotifications?: QvNotifications;
  }
}

window.QvNotifications ??= createNotifications();
