/**
 * What shared modules call of tools that a page may or may not have. A tool with a module of its own in the
 * shared folder declares itself there.
 */
interface Window {
  QvCollab?: {
    isActive?(): boolean;
    session?(): { title?: string | null; invite_code?: string | null } | null;
    isFacilitator?(): boolean;
    endSession?(): unknown;
    leaveSession?(): unknown;
    on?(event: string, listener: () => void): unknown;
  };
  QvCollabModals?: { showStart?(): void; showJoin?(): void };
  QvCollabPanel?: { open?(): void };
}
