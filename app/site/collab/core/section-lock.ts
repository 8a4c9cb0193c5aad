import type { QvCollab } from '../../shared/collab';

/** The others forget a lock after 12 seconds. */
const RENEW_MS = 5000;
const IDLE_MS = 10_000;
/** Whoever leaves a field for a moment is still at it. */
const GRACE_MS = 2500;

export type SectionLock = ReturnType<typeof createSectionLock>;

/** Tells the others in which section the user is writing, for as long as that is so. It is one section at a time. */
export function createSectionLock(collab: Pick<QvCollab, 'lockSection' | 'releaseSection'>) {
  let held: { docId: string; sectionId: string; at: number } | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function release(): void {
    clearTimeout(timer);
    if (held) collab.releaseSection(held.docId, held.sectionId);
    held = undefined;
  }

  function releaseAfter(ms: number): void {
    clearTimeout(timer);
    timer = setTimeout(release, ms);
  }

  return {
    /** To be called when the user comes to the section, and with every key. */
    take(docId: string, sectionId: string): void {
      if (held && (held.docId !== docId || held.sectionId !== sectionId)) release();
      if (!held || Date.now() - held.at >= RENEW_MS) {
        held = { docId, sectionId, at: Date.now() };
        collab.lockSection(docId, sectionId);
      }
      releaseAfter(IDLE_MS);
    },
    /** To be called when the user has left the section. */
    leave: () => releaseAfter(GRACE_MS),
    release,
  };
}
