import { newDoc } from '../../../builder/core/new-doc';
import { type Docs, openDocs } from '../../../builder/core/store/docs';
import { hash32 } from '../../../lib/basics/hash';
import { waitAtMost } from '../../../lib/basics/timing';
import { readReferences } from '../../../lib/bible/references';
import { createVerseLoader, textOfPassages } from '../../../lib/bible/verse-loader';
import { openAddress } from '../../../lib/links/open';
import { linkOf } from '../../../lib/links/resource';
import { phrase } from '../../../lib/page/translate';
import { keepsNew } from '../../../lib/store/new-record';
import { toastFailure } from '../../../lib/ui/overlays/notice';
import { freshNote } from '../../../notebook/core/notes';
import { cardsFor } from '../../../notebook/core/references/quoted';
import { type Notebook, openNotebook } from '../../../notebook/core/store';
import type { PlanSession } from '../../core/plans/records';

/** How long the older notes and documents may take, of which one may be the task's. */
const OLDER_MS = 3000;

const { load } = createVerseLoader('/sermon/');
let notebook: Notebook | undefined;
let docs: Docs | undefined;

/** What a session asks for, as it is taken along. A week that is built anew has other tasks under the same ids. */
function taskOf(planId: string, { id, title, passage, instruction, prompt, query }: PlanSession) {
  const says = instruction || prompt || query;
  return { key: `plan:${hash32(JSON.stringify([planId, id, title, passage]))}`, title, passage, says };
}

type Task = ReturnType<typeof taskOf>;

/** Opens the note or document that was begun for a session, or else a new one with its task and passage. */
export async function openWriting(planId: string, session: PlanSession): Promise<void> {
  const task = taskOf(planId, session);
  const address = await (session.type === 'note' ? noteFor(task) : documentFor(task));
  if (address) openAddress(address);
  else toastFailure(phrase('Could not save'));
}

/**
 * What was begun for a task. Two devices may each have begun it before they heard of each other: then it is the one in which more is
 * written.
 */
function begunFor<R extends { madeFor?: string }>(
  { key }: Task,
  records: R[],
  writtenIn: (record: R) => unknown,
): R | undefined {
  const lengthOf = (record: R) => JSON.stringify(writtenIn(record)).length;
  return records.filter(({ madeFor }) => madeFor === key).sort((a, b) => lengthOf(b) - lengthOf(a))[0];
}

async function noteFor(task: Task): Promise<string | undefined> {
  const { key, title, passage, says } = task;
  notebook ??= openNotebook();
  await waitAtMost(OLDER_MS, notebook.whole());
  const present = notebook.load().notes.filter(({ status }) => status !== 'archived');
  const known = begunFor(task, present, ({ body }) => body);
  if (known) return linkOf({ type: 'note', id: known.id });
  // Without the Bible's text, a task can be begun all the same.
  const refs = await cardsFor(readReferences(passage)).catch(() => []);
  const { note } = notebook.add(
    freshNote({
      title: title || passage,
      body: says && `> ${says}\n\n`,
      refs: refs.map((card) => ({ ...card, addedAt: Date.now() })),
      madeFor: key,
    }),
  );
  return (await keepsNew(notebook, note.id)) ? linkOf({ type: 'note', id: note.id }) : undefined;
}

async function documentFor(task: Task): Promise<string | undefined> {
  const { key, title, passage, says } = task;
  docs ??= openDocs();
  await waitAtMost(OLDER_MS, docs.whole());
  const known = begunFor(task, docs.load(), ({ sections }) => sections);
  if (known) return linkOf({ type: 'doc', id: known.id });
  const txt = await textOfPassages(passage, load).catch(() => '');
  const begun = newDoc('study');
  const [first, ...others] = begun.sections;
  const { doc, isKept } = await docs.add({
    ...begun,
    title: title || passage,
    mainText: phrase(passage),
    sections: [{ ...first, notes: says, verses: txt ? [{ ref: passage, txt }] : [] }, ...others],
    madeFor: key,
  });
  return isKept ? linkOf({ type: 'doc', id: doc.id }) : undefined;
}
