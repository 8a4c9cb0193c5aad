/**
 * What shared modules call of tools that a page may or may not have. A tool with a module of its own in the
 * shared folder declares itself there.
 */
interface Window {
  QvCollabModals?: { showStart?(): void; showJoin?(): void };
  QvCollabPanel?: { open?(): void };
}
