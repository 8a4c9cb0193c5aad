/*
 * Lets a signed-in user open two sample papers, either to mark or to read. The page shows a
 * loading state until the account is ready, and starts again whenever the sign-in state changes.
 * `start` asks `papersOf` for the papers, which makes whatever is missing, and `show` replaces the
 * page's content at each stage under the same heading.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { messageOf } from '../../lib/basics/errors';
import { elementById, html, render } from '../../lib/page/page';
import { emptyState, failedState, loadingState } from '../../lib/ui/states';
import { docxOf, pdfOf } from '../core/samples';

const NAME = 'A class of the gallery';

interface Paper {
  id: string;
  title: string;
  file: string;
}

/** Papers that the user has handed in to a class of their own; made where there are none. */
async function papersOf(client: SupabaseClient): Promise<Paper[]> {
  const { data: classes } = await client.from('jx_kelderhalls').select('id').eq('name', NAME).throwOnError();
  // A function, so that a class is inserted only where the search by name has found none.
  const founding = () =>
    client.from('jx_kelderhalls').insert({ name: NAME }).select('id').single().throwOnError();
  const kelderhall_id = classes[0]?.id ?? (await founding()).data.id;
  // File names with the functions that make them. A document is built only when its paper isn't
  // there yet.
  const makers = { 'On Ruth.docx': () => docxOf('RUT'), 'On Philemon.pdf': () => pdfOf('PHM') };
  const papers = client.from('jx_submissions').select('id,title').eq('kelderhall_id', kelderhall_id);
  const { data: known } = await papers.throwOnError();
  const handIn = async ([title, make]: [string, () => Promise<Blob>]): Promise<Paper> => {
    // The title is what tells a paper from the others, so renaming an entry above hands in a new
    // one.
    const paper = known.find((other) => other.title === title);
    // The path isn't read from the row but put together again from id and title. It must keep the
    // same form as the path used for the upload below.
    if (paper) return { ...paper, file: `${paper.id}/${title}` };
    // The row comes before the file, because its new id is the first part of the file's path.
    const adding = client.from('jx_submissions').insert({ kelderhall_id, title }).select('id').single();
    const { data } = await adding.throwOnError();
    const file = `${data.id}/${title}`;
    const { error } = await client.storage.from('jx-submissions').upload(file, await make());
    // Storage hands its error back instead of throwing it, so it is thrown here to reach the
    // `catch` in `start`.
    if (error) throw error;
    return { id: data.id, title, file };
  };
  // Both papers are seen to at once, yet the result keeps the order of `makers`. If one fails, the
  // whole call fails.
  return Promise.all(Object.entries(makers).map(handIn));
}

function show(content: unknown): void {
  const head = html`<header class="hub-page-head"><hgroup>
    <h1>Papers to mark</h1>
    <p>Here you are both the teacher, who writes on a paper, and the student, who reads it.</p>
  </hgroup></header>`;
  render([head, content], elementById('submissionPage'));
}

async function start(): Promise<void> {
  const supabase = window.CloudAccount?.getSupabaseClient();
  if (!supabase || !window.CloudAccount?.isSignedIn()) {
    const signIn = () => window.CloudAccount?.openModal('signin');
    const actions = html`<button type="button" class="hub-btn-primary" @click=${signIn}>Sign in</button>`;
    return show(
      emptyState('Sign in, and two papers are handed in for you.', { title: 'Nobody is signed in', actions }),
    );
  }
  show(loadingState('Handing in…'));
  try {
    const papers = await papersOf(supabase);
    // Both buttons open the same file; `readOnly` alone tells the student's view from the
    // teacher's.
    const open = ({ id, title, file }: Paper, readOnly: boolean) =>
      window.DocViewer?.open({
        path: file,
        filePath: file,
        fileName: title,
        submissionId: id,
        readOnly,
        supabase,
      });
    const rows = papers.map(
      (paper) => html`<li class="hub-row">
        <span class="hub-row-main">${paper.title}</span>
        <button type="button" class="hub-btn-small" @click=${() => open(paper, false)}>Mark</button>
        <button type="button" class="hub-btn-small" @click=${() => open(paper, true)}>Read</button>
      </li>`,
    );
    show(html`<ul class="hub-list">${rows}</ul>`);
  } catch (error) {
    show(failedState(`The papers can’t be shown. ${messageOf(error)}`));
  }
}

show(loadingState());
window.CloudAccount?.onAuthChange(() => void start());
void window.CloudAccount?.ready.then(start);
