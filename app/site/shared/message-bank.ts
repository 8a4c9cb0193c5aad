import {
  asPlainText,
  asResource,
  type ListOptions,
  listed,
  type MessageStats,
  matching,
  statsOf,
} from '../journey/core/message-lists';
import {
  CATEGORIES,
  copyOf,
  flagMark,
  type Message,
  type MessageDraft,
  type MessageFields,
  messagesStore,
  newMessage,
  stamped,
  withFields,
} from '../journey/core/messages';
import { openStore, replacing } from '../journey/core/open-store';
import type { MeaningOf } from '../lib/bible/passage-search';
import type { ShareableResource, ShareResult } from './friends/types';

/** The user's messages. What it hands out are copies. */
export interface MessageBank {
  /** Fulfils when the account's messages have come, or have been waited for long enough. */
  ready: Promise<void>;
  CATEGORIES: string[];
  /** Pinned ones first, then starred ones, then the most recently changed. */
  list(options?: ListOptions): Message[];
  get(id: string): Message | null;
  /** One that may be old, or still on its way from the account. Null once it surely isn't there. */
  seek(id: string): Promise<Message | null>;
  /** Whether all changes are kept, once that is certain. */
  isKept(): Promise<boolean>;
  /** Null where there is neither title nor body, and when there are 2,000 messages. */
  compose(draft?: MessageDraft): Message | null;
  update(id: string, fields?: MessageFields): Message | null;
  /** Gives back a message that was deleted while somebody changed it. */
  giveBack(message: Message, fields: MessageFields): Message;
  remove(id: string): boolean;
  /** These three set their flag, or take it away. */
  archive(id: string): Message | null;
  star(id: string): Message | null;
  pin(id: string): Message | null;
  /** `meaningOf` tells what else the query may mean, where a field knows it. */
  search(query?: string, options?: ListOptions, meaningOf?: MeaningOf): Message[];
  stats(): MessageStats;
  /** As plain text: these messages, or all that aren't archived. */
  export(ids?: string[]): string;
  toFriendResource(id: string): ShareableResource | null;
  /** Whether the friends' picker has opened. */
  shareMessageToFriends(id: string): boolean;
  /** Fails with "not_found" or "not_ready". */
  shareMessageWithFriends(id: string, recipientIds: string[], message?: string): Promise<ShareResult>;
  /** Calls back after every change; returns what unregisters it. */
  onChange(listener: () => void): () => void;
}

declare global {
  interface Window {
    MessageBank?: MessageBank;
  }
}

function createBank(): MessageBank {
  const store = openStore(messagesStore);
  const all = () => store.read().messages;
  const find = (id: string) => all().find((message) => message.id === id);

  function get(id: string): Message | null {
    const message = find(id);
    return message ? copyOf(message) : null;
  }

  function change(id: string, changed: (message: Message) => Message, removed?: string[]): Message | null {
    const message = find(id);
    if (message) store.save({ messages: replacing(all(), stamped(message, changed(message))) }, removed);
    return get(id);
  }

  function toggle(id: string, flag: 'starred' | 'pinned'): Message | null {
    const wasSet = find(id)?.[flag];
    return change(id, (message) => ({ ...message, [flag]: !wasSet }), wasSet ? [flagMark(id, flag)] : []);
  }

  function toFriendResource(id: string): ShareableResource | null {
    const message = find(id);
    return message ? asResource(message) : null;
  }

  return {
    ready: store.ready(),
    CATEGORIES: [...CATEGORIES],
    list: (options) => listed(all(), options ?? {}).map(copyOf),
    get,
    async seek(id) {
      await store.find(() => find(id));
      return get(id);
    },
    isKept: store.isKept,
    compose(draft) {
      const message = newMessage(draft ?? {});
      if (!message) return null;
      store.save({ messages: [message, ...all()] });
      return copyOf(message);
    },
    update: (id, fields) => change(id, (message) => withFields(message, fields ?? {})),
    giveBack(message, fields) {
      const back = stamped(message, withFields(message, fields));
      store.save({ messages: [back, ...all()] });
      return copyOf(back);
    },
    remove(id) {
      if (!find(id)) return false;
      store.save(store.read(), [id]);
      return true;
    },
    archive: (id) => change(id, (message) => ({ ...message, archived: !message.archived })),
    star: (id) => toggle(id, 'starred'),
    pin: (id) => toggle(id, 'pinned'),
    search: (query, options, meaningOf) =>
      matching(listed(all(), options ?? {}), query ?? '', meaningOf).map(copyOf),
    stats: () => statsOf(all()),
    export: (ids) => asPlainText(ids ? ids.flatMap((id) => find(id) ?? []) : listed(all())),
    toFriendResource,
    shareMessageToFriends(id) {
      const resource = toFriendResource(id);
      return resource !== null && (window.QvFriends?.openShareModal(resource) ?? false);
    },
    async shareMessageWithFriends(id, recipientIds, message) {
      const resource = toFriendResource(id);
      if (!resource) throw new Error('not_found');
      if (!window.QvFriends) throw new Error('not_ready');
      return window.QvFriends.shareResourceWithFriends(recipientIds, resource, message);
    },
    onChange: store.onChange,
  };
}

window.MessageBank ??= createBank();
