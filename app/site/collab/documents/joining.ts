import { openSnapshots } from '../../builder/core/store/snapshots';
import type { Doc } from '../../builder/core/types';
import { after } from '../../lib/basics/timing';
import { changeTime } from '../../lib/store/latest';
import { deviceName, lastWriting, type Writers } from '../../lib/store/writers';
import { toast } from '../../lib/ui/overlays/notice';
import type { LiveDocument } from './documents';
import { hasComeSoFar, hasMet, joinCopy } from './stamp';
import type { Version } from './versions';

/**
 * How long the others, or the account, have to tell of words that a copy has and the session's text lacks. Brought in earlier,
 * they would be there twice.
 */
export const PATIENCE_MS = 10_000;
const LOOK_MS = 100;
/** Longer than the builder waits before it saves. */
export const SETTLES_MS = 1000;

/**
 * Waits until a copy can be joined with the session's text: one that is ahead of it until the others have told the rest,
 * and one that has never met it until the account brings a version that has.
 */
export async function whenTold(document: LiveDocument, copy: () => Doc | undefined): Promise<void> {
  const deadline = Date.now() + PATIENCE_MS;
  const isClear = (doc = copy()) => !doc || saysTheSame(document, doc) || hasComeSoFar(document, doc);
  while (!isClear() && Date.now() < deadline) await after(LOOK_MS);
}

/** Joins the copy that a page finds. The words of one that has never met the session's text become a snapshot. */
export function joinStored(document: LiveDocument, doc: Doc, version = ownVersion(doc), isOwn = false): void {
  if (hasMet(document, doc)) {
    joinCopy(document, doc, version, isOwn);
  } else if (!saysTheSame(document, doc)) {
    (window.BX_Snapshots ?? openSnapshots()).push(doc.id, doc, 'Before the session’s text');
    toast('The session has a later text of this document. Yours is under Snapshots.');
  }
}

/** What this device says now, be it stored or not. */
export function ownVersion({ writers = {} }: Doc): Version {
  const by = deviceName();
  return { by, at: changeTime(writers[by]), seen: writers };
}

/** Which device has stored a version that comes from elsewhere: the one that the copy here hadn't heard so much of. */
export function storedVersion({ writers = {} }: Doc, known: Writers = {}): Version {
  const news = Object.entries(writers).filter(([by, ts]) => ts > (known[by] ?? 0));
  const { by, ts } = lastWriting(news.length > 0 ? Object.fromEntries(news) : writers);
  // What comes from elsewhere is said to have met what it is only about to be joined with.
  return { by, at: ts, ...(by === deviceName() && { seen: writers }) };
}

const saysTheSame = (document: LiveDocument, { sections }: Doc) =>
  sections.every(({ id, notes }) => document.holds(id, notes));
