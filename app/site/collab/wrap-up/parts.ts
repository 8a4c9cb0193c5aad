/*
 * Turns what a session has brought into the rows of a dialog in which the user picks what to keep.
 * Each row carries its count, its wording, whether it starts ticked, and a `keep` that does the
 * saving and gives back the words to show. The saving itself lies in `keepNote`, `keepResearch`,
 * `keepCopies` and `keepUnsent`; what is here chooses their input and words the result. `keep`
 * rejects when its saving fails, and the caller then puts `complaint` before the reason.
 */
import { inOrder, studiesStore } from '../../journey/core/studies';
import { countOf } from '../../lib/basics/wording';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { createReader } from '../../lib/store/reader';
import { titleOf } from '../../my-library/core/title-and-address';
import { createDrafts } from '../core/drafts';
import type { CollabSession } from '../core/rows';
import { tellTakenBack } from '../resources/taken-back';
import { type SessionWork, withoutTakenBack } from './collect';
import { keepCopies } from './copies';
import { keepNote, keepResearch, keepUnsent, NEW_STUDY, noteTitle } from './save';
import { annotationsText, discussionText } from './texts';

const MAX_TITLE_LENGTH = 200;

/** One part of what a session has brought, which the user may keep. */
export interface WorkPart {
  name: 'annotations' | 'tray' | 'discussion' | 'builder' | 'drafts';
  /**
   * A part with 0 is left out of what `partsOf` returns, so it gets no row and is not saved.
   */
  count: number;
  title: string;
  hint: string;
  /**
   * Only the starting value is set here. The dialog changes it with the checkbox, and clears it
   * once the part is kept in an attempt where another one failed.
   */
  isTicked: boolean;
  /** Where it goes: a field, whose value `keep` is given. */
  control?: unknown;
  /** Gives the words that tell of it. */
  keep?(choice: string): string | Promise<string>;
  /** What stands before the reason when it fails. */
  complaint?: string;
}

/** The parts that there are, in the order in which they are saved. */
export function partsOf(session: CollabSession, work: SessionWork): WorkPart[] {
  const { annotations, tray, discussion, documents, common, names } = work;
  const documentCount = documents.length + common.length;
  const drafts = createDrafts(session.id).texts();
  const studies = inOrder(createReader(studiesStore)().studies);
  const parts: WorkPart[] = [
    {
      name: 'annotations',
      count: annotations.length,
      title: countOf(annotations.length, 'Session Annotation'),
      hint: 'Save all verse, word, and passage annotations to your Notebook',
      isTicked: true,
      control: html`<input id="qvwu-nb-title" maxlength=${MAX_TITLE_LENGTH} value=${noteTitle(session, 'Annotations')}
        placeholder="Notebook entry title…" aria-label="Title of the note" autocomplete="off">`,
      async keep(typed) {
        // An emptied field, or the suggested title left as it is, counts as no title of the user's
        // own: `keepNote` then keeps the title of an earlier note, or falls back to the suggested
        // one.
        await keepNote(session, 'Annotations', annotationsText(annotations, names), typed);
        return phrase`${countOf(annotations.length, 'annotation')} saved to Notebook`;
      },
      complaint: 'Notebook save failed',
    },
    {
      name: 'tray',
      count: tray.length,
      title: countOf(tray.length, 'Research Tray Item'),
      hint: 'Save pinned verses, words, and passages to a Journey Study',
      isTicked: true,
      control: html`<select id="qvwu-study-sel" aria-label="Journey Study">
        <option value=${NEW_STUDY}>+ Create new study folder</option>
        ${studies.map((study) => html`<option value=${study.id}>${titleOf('study', study.title)}</option>`)}
      </select>`,
      async keep(study) {
        // Something may have been taken back while the dialog stood open, so the tray is checked
        // again at the moment of saving. What has gone is told to the user and not filed.
        const present = await withoutTakenBack(work, session);
        for (const item of tray)
          if (!present.tray.includes(item)) tellTakenBack(item.ref, names.get(item.added_by) ?? 'Member');
        // With an empty tray `keepResearch` would still store a new, empty study, so it isn't
        // called. Its number counts distinct items in the study: two pins that end up as one item
        // count as 1.
        const count = present.tray.length > 0 ? await keepResearch(session, present, study) : 0;
        return phrase`${countOf(count, 'research item')} saved to Journey Study`;
      },
      complaint: 'Journey Study save failed',
    },
    {
      name: 'discussion',
      count: discussion.length,
      title: countOf(discussion.length, 'Discussion Post'),
      hint: 'Save the full discussion thread as a structured Notebook note',
      isTicked: false,
      async keep() {
        await keepNote(session, 'Discussion Thread', discussionText(discussion, names));
        return phrase`${countOf(discussion.length, 'discussion post')} saved to Notebook`;
      },
      complaint: 'Discussion save failed',
    },
    {
      name: 'builder',
      count: documentCount,
      title: countOf(documentCount, 'Builder Document'),
      hint: 'Save to your personal Builder — already in your account if you authored them',
      isTicked: true,
      async keep() {
        // Only `common` is handed on for copying, while the count also takes in `documents`: with
        // 2 of those and 1 in common the message says 3.
        const copies = await keepCopies(common, names);
        const rest = copies.some(({ isWhole }) => !isWhole)
          ? ' (what was written last follows when it can be had)'
          : '';
        return phrase`${countOf(documentCount, 'document')} saved to Builder${phrase(rest)}`;
      },
      complaint: 'Builder save failed',
    },
    {
      name: 'drafts',
      count: drafts.length,
      title: 'What You Were Still Writing',
      hint: 'Save to your Notebook what you had not sent when the session ended',
      isTicked: true,
      async keep() {
        // This reads the drafts anew, and forgets them only after the note is stored, so a failure
        // leaves them for another attempt.
        await keepUnsent(session);
        return 'What you were writing saved to Notebook';
      },
      complaint: 'Notebook save failed',
    },
  ];
  return parts.filter(({ count }) => count > 0);
}
