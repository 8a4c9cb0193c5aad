import type { Resource } from '../../lib/links/resource';

/**
 * Friends, who of them is online, and what they send each other. What reads never fails: it gives an empty result.
 * What writes fails only with a short code as the error's message, and otherwise gives the service's response.
 */
export interface QvFriends {
  /** Begins to tell others that the user is online. The module does so itself at every sign-in. */
  init(): void;
  /** Calls back at once and at every change; the returned function unregisters. */
  onOnlineChange(listener: (online: OnlineSet) => void): () => void;
  getOnlineFriendIds(): OnlineSet;
  getOnlineFriendCount(): number;
  searchUsers(query: string): Promise<UserProfile[]>;
  /** Fails also when the service refuses. */
  sendRequest(addresseeId: string): Promise<ServiceResponse>;
  acceptRequest(friendshipId: string): Promise<ServiceResponse>;
  declineRequest(friendshipId: string): Promise<ServiceResponse>;
  cancelRequest(friendshipId: string): Promise<ServiceResponse>;
  removeFriend(friendshipId: string): Promise<ServiceResponse>;
  getFriends(options?: ListOptions): Promise<FriendEntry[]>;
  getPendingRequests(): Promise<{ sent: FriendRequest[]; received: FriendRequest[] }>;

  /** Checks nothing itself: read the response's `error`. */
  shareDocument(
    recipientId: string,
    docType: ShareDocType,
    snapshot: object,
    message?: string | null,
  ): Promise<ShareResponse>;
  /** Fails only before anything is sent. */
  shareWithFriends(
    recipientIds: string[],
    docType: ShareDocType,
    snapshot: object,
    message?: string | null,
  ): Promise<ShareResult>;
  /** Null for what is no resource, or names nothing. */
  buildResourceSnapshot(resource: ShareableResource, link?: string): ResourceSnapshot | null;
  /** Where a received snapshot opens; empty where it has no address that may become a link. */
  resourceShareUrl(snapshot: unknown): string;
  /** Opens the picker for a resource, a snapshot with a `schema`, or a payload. False where it can't be shared. */
  openShareModal(item: ShareableResource | SharePayload | { schema: string }, extra?: ShareExtras): boolean;
  shareResourceWithFriends(
    recipientIds: string[],
    resource: ShareableResource,
    message?: string | null,
    link?: string,
  ): Promise<ShareResult>;
  /** Sends to the recipients; without any it opens the picker, and tells whether it did. */
  shareResource(options: ResourceShare): Promise<ShareResult | boolean>;
  /** What waits for the user, newest first. */
  getInbox(options?: ListOptions): Promise<InboxItem[]>;
  /** Whether a share's sender hasn't taken it back. Fails where the service can't tell. */
  isStillShared(shareId: string): Promise<boolean>;
  /** Takes a share out of the inbox, whether it was kept or dismissed. */
  markImported(shareId: string): Promise<ServiceResponse>;
}

/** The dialog in which the user picks friends and sends them a copy of something. */
export interface QvShareWithFriend {
  open(options?: PickerOptions): void;
}

declare global {
  interface Window {
    QvFriends?: QvFriends;
    QvShareWithFriend?: QvShareWithFriend;
  }
}

export interface ListOptions {
  /** For a view that tells a list that couldn't be had from an empty one. */
  mayFail?: true;
}

export interface ServiceResponse {
  error: { message: string; code?: string } | null;
}

export interface ShareResponse extends ServiceResponse {
  /** Whether the same already waited for the friend, so that it wasn't sent again. */
  wasThere?: boolean;
}

/** Everybody who is online but the user, by id: friends and strangers alike. */
export type OnlineSet = Record<string, true>;

export interface UserProfile {
  user_id: string;
  full_name: string | null;
  avatar_url: string | null;
}

export interface FriendRequest {
  /** The friendship's id, not the friend's. */
  id: string;
  other_user_id: string;
  full_name: string;
  avatar_url: string | null;
  created_at: string;
}

export interface FriendEntry extends FriendRequest {
  status: string;
}

export type ShareDocType = 'notebook_note' | 'builder_doc' | 'explorer_research' | 'qv_resource';

/** The recipients who have a copy, and the others. */
export interface ShareResult {
  sent: string[];
  failed: string[];
  /** Those of `sent` for whom the same waited already: it is there once. */
  hadIt?: string[];
}

export interface ShareableResource extends Resource {
  title?: string;
  name?: string;
  body?: string;
  url?: string;
  link?: string;
}

/** A study resource as it travels to a friend. */
export interface ResourceSnapshot {
  schema: 'qv_resource_v1';
  type: string;
  id: string;
  ref: string;
  title: string;
  text: string;
  url: string;
  source: string;
  meta: Record<string, string>;
}

export interface PickerOptions {
  title?: string;
  snapshot?: object;
  /** Research, unless given. */
  docType?: ShareDocType;
  /** What the message field holds at first. */
  message?: string;
  /** Called once at least one friend has it. */
  onShared?(result: ShareResult): void;
}

export interface SharePayload extends PickerOptions {
  snapshot: object;
  docType: ShareDocType;
}

export interface ShareExtras extends Pick<PickerOptions, 'docType' | 'message' | 'onShared'> {
  link?: string;
}

export interface ResourceShare {
  resource?: ShareableResource;
  recipients?: string[];
  message?: string | null;
  link?: string;
}

export interface InboxItem {
  id: string;
  sender_id: string;
  sender_name: string;
  sender_avatar: string | null;
  doc_type: ShareDocType;
  /** Whatever the friend has sent: to be checked like all data from outside. */
  doc_snapshot: unknown;
  message: string | null;
  created_at: string;
}
