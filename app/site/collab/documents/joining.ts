import { openSnapshots } from '../../builder/core/store/snapshots';
import type { Doc, DocSection } from '../../builder/core/types';
import { toast } from '../../lib/ui/overlays/notice';
import type { LiveDocument } from './documents';
import { hasComeSoFar, writtenSince } from './stamp';

/** How long the others have to tell how a text stands that this device hasn't met in the session. */
const PATIENCE_MS = 3000;
const LOOK_MS = 100;
/** Longer than the builder waits before it saves. */
export const AGREE_MS = 1000;

/** Held by the one page that keeps the user's copy of the document in step. */
export const lockOf = ({ id }: LiveDocument) => `qv-collab-copy:${id}`;

/** Without a state that both have agreed on, or where the copy is ahead of it, the text is first asked for. */
export async function whenTold(document: LiveDocument, copy: () => Doc | undefined): Promise<void> {
  const deadline = Date.now() + PATIENCE_MS;
  const isAhead = (doc = copy()) => doc !== undefined && !hasComeSoFar(document, doc);
  while ((isAhead() || !(document.hasAgreed() || document.wasTold())) && Date.now() < deadline)
    await new Promise((resolve) => setTimeout(resolve, LOOK_MS));
}

/**
 * Takes in what the user has written in their copy by themselves, from the state `from`. Where it can't be told from what
 * others have written, the session's text counts, and the copy becomes a snapshot.
 */
export function joinBranch(
  document: LiveDocument,
  doc: Doc,
  sections: DocSection[],
  from: string | undefined,
): void {
  if (document.joinBranch(sections, from)) return;
  (window.BX_Snapshots ?? openSnapshots()).push(doc.id, doc, 'Before the session’s text');
  toast('The session has a later text of this document. Yours is under Snapshots.');
}

/** Joins the copy that a page finds. Words that nobody has told, as after a crash, count as written by themselves. */
export function joinStored(document: LiveDocument, doc: Doc): void {
  const sections = hasComeSoFar(document, doc) ? writtenSince(document, doc) : doc.sections;
  joinBranch(document, doc, sections, document.agreed(doc.liveText));
}
