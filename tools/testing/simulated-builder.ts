import { vi } from 'vitest';
import * as Yjs from 'yjs';
import { plainText } from '../../app/site/builder/core/rich-text/plain';
import type { Doc } from '../../app/site/builder/core/types';
import type { EditorHandle } from '../../app/site/builder/page-names';
import { addAwaited } from '../../app/site/collab/core/awaited-copies';
import { noteShared } from '../../app/site/collab/core/live-stamp';
import { textOf } from '../../app/site/collab/documents/text/compare';
import { notesOf, type Run, runsOf } from '../../app/site/collab/documents/text/runs';
import { cutRuns } from '../../app/site/collab/documents/text/shared-text';
import { positionAfterSameWords } from '../../app/site/lib/live/text-edit';
import { caretAt, type MoveCaret } from '../../app/site/lib/writing/caret';
import { onPage, type Page } from './simulated-devices';

const lettersOf = (notes: string) => textOf(runsOf(notes));

/** The text as an editor reads it from the page: a plain text's new lines have become breaks. */
const readAgain = (runs: Run[]) =>
  notesOf(
    runs.flatMap(({ text, attributes }) =>
      text.split(/(\u2028)/).map((piece) => ({
        text: piece,
        attributes: piece === '\u2028' ? { ...attributes, break: '1' } : attributes,
      })),
    ),
  );

/** What the builder asks of a browser beside the page's window. */
const PARTS = {
  document: {
    createTreeWalker() {},
    addEventListener() {},
    querySelectorAll: () => [],
    getElementById: (id: string) => window.document.getElementById(id),
  },
  MutationObserver: class {
    observe() {}
    disconnect() {}
  },
  HTMLTextAreaElement: class {},
};

/** What a page of the builder has, without a browser. */
export const windowOf = (page: Page<unknown>) => page.window as unknown as Window;

/**
 * Opens the builder on a simulated page: its real stores, its documents in memory, and the session's part in them. A single
 * editor stands in the place of all that it shows: that of the first section of the document `id`. The caret is after `place`.
 */
export async function openBuilder(page: Page<unknown>, id: string, place: string) {
  for (const [name, part] of Object.entries(PARTS)) vi.stubGlobal(name, part);
  // Each page has modules of its own.
  vi.resetModules();
  const centre = new EventTarget();
  const shown = { notes: '', caret: 0 };
  const editor = {
    caret: () => shown.caret,
    selected: () => caretAt(shown.caret),
    receive(notes: string, move: MoveCaret) {
      put(readAgain(runsOf(notes)), move(caretAt(shown.caret)).focus);
      saving.markDirty(id);
    },
  } as EditorHandle;
  const elements: Record<string, unknown> = {
    editorInner: centre,
    metaSaved: { classList: { toggle() {} } },
  };
  Object.assign(page.window, {
    setTimeout: globalThis.setTimeout,
    document: { getElementById: (name: string) => elements[name] ?? { _editor: editor } },
    Y: Yjs,
  });
  const [saving, history, { state, findDoc, drawBy }, { builderData, snapshots }, { restore }, copies] =
    await onPage(page, () =>
      Promise.all([
        import('../../app/site/builder/documents/saving'),
        import('../../app/site/builder/documents/history'),
        import('../../app/site/builder/documents/state'),
        import('../../app/site/builder/documents/stores'),
        import('../../app/site/builder/documents/restore'),
        import('../../app/site/collab/wrap-up/copies'),
        import('../../app/site/shared/collab-documents'),
      ]),
    );
  const doc = () => findDoc(id) as Doc;
  const notesNow = () => doc()?.sections[0]?.notes ?? '';

  function put(notes: string, caret: number): void {
    const [section] = doc().sections;
    if (section) section.notes = notes;
    Object.assign(shown, { notes, caret });
  }

  onPage(page, () => {
    const BX_App = { docs: () => state.docs, doc, markDirty: saving.markDirty, _state: state };
    Object.assign(page.window, { BX_Data: builderData, BX_Snapshots: snapshots, BX_App });
    drawBy(() => {
      history.settle();
      const [before, after] = [lettersOf(shown.notes), lettersOf(notesNow())];
      if (before !== after)
        shown.caret = shown.notes
          ? positionAfterSameWords(before, after, shown.caret)
          : after.indexOf(place) + place.length;
      shown.notes = notesNow();
    });
    state.currentId = id;
    builderData.onRemoteDocsUpdate(saving.takeNews);
    saving.takeNews();
  });

  return {
    /** Types a letter at the caret, or over words that are selected. */
    type: (letter: string, over = '') =>
      onPage(page, () => {
        const runs = runsOf(notesNow());
        const at = over ? textOf(runs).indexOf(over) : shown.caret;
        const rest = cutRuns(runs, at + over.length);
        const typed = [...cutRuns(runs, 0, at), { text: letter, attributes: {} }, ...rest];
        put(readAgain(typed), at + letter.length);
        saving.markDirty();
        centre.dispatchEvent(new Event('input'));
      }),
    text: () => plainText(notesNow()),
    /** What is typed next is a step of its own. */
    beginStep: () => onPage(page, history.beginStep),
    /** Takes back the last step. */
    undo: () =>
      onPage(page, () => {
        history.goStep('undo');
        saving.changed();
        centre.dispatchEvent(new Event('input'));
      }),
    /** The window closes, unless it has to ask before: then this gives false. */
    leave: () =>
      onPage(page, () => {
        saving.saveOnLeaving();
        const isFree = page.window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
        return isFree && page.window.dispatchEvent(new Event('pagehide'));
      }),
    /** Puts the caret after some words. */
    click(words: string): void {
      const letters = lettersOf(notesNow());
      shown.caret = letters.indexOf(words) + words.length;
    },
    /** Takes a snapshot that says something else. */
    keep: (notes: string) =>
      onPage(page, () => {
        const { sections, ...rest } = doc();
        return snapshots.push(
          id,
          { ...rest, sections: sections.map((section) => ({ ...section, notes })) },
          'Kept',
        );
      }),
    /** Restores the latest snapshot whose name begins so, which the user has looked at since `seenAt`. */
    restore: (name: string, seenAt: number) =>
      onPage(page, () => {
        const snapshot = snapshots.forDoc(id).find((one) => one.name.startsWith(name));
        return restore(id, snapshot?.id ?? '', seenAt);
      }),
    /** Has the document look for what was written last in its text, as on a page that shows the wrap-up. */
    awaitLastWords: (row: string) => onPage(page, () => copies.awaitLastWords([{ row, copy: id, next: 0 }])),
    /** The same on a device that was beside the session. */
    bringLastWords: (row: string) =>
      onPage(page, () => {
        addAwaited([{ row, copy: id, next: 0 }]);
        return copies.completeCopies();
      }),
    /** Shares the document as it is, and gives what was shared. */
    share: (row: string, enteredAt?: number) =>
      onPage(page, () => {
        saving.saveAll();
        const shared = structuredClone(doc());
        noteShared(doc(), row, shared, enteredAt);
        saving.saveAll(doc());
        return shared;
      }),
  };
}
