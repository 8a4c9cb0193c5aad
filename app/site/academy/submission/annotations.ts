/*
 * Reads, marks, stores and resolves the annotations of one submitted file. A selection becomes a
 * passage with its words, page and offsets; storing turns that into a database row, and marking
 * finds the row's words again in the rendered document. The list beside the paper is redrawn
 * through viewing.draw, while the marks live in the document itself and are changed by hand. The
 * document must therefore be rendered before anything is marked or selected.
 */
import { scrollToMiddle } from '../../lib/page/page';
import { findWords, type MakeMark, markInLayer, markInText } from '../core/marks';
import { findParagraphIndex, selectionAncestorWithClass } from '../core/places';
import { type Annotation, areaOf, type FeedbackReply, type Passage, type Viewing } from './viewing';

const FLASH_MS = 1800;
const COLUMNS =
  'id,file_path,file_name,page_number,anchor_text,char_start,char_end,comment,created_by,created_at,resolved';

export async function readAnnotations({ config }: Viewing): Promise<Annotation[]> {
  const { supabase, submissionId, filePath } = config;
  // Both filters are needed: one submission can have annotations on several file paths. Oldest
  // come first, and a query that fails gives an empty list.
  const rows = supabase.from('jx_doc_annotations').select(COLUMNS).eq('submission_id', submissionId);
  const { data } = await rows.eq('file_path', filePath).order('created_at', { ascending: true });
  return data ?? [];
}

function marksOf(viewing: Viewing, id: string): HTMLElement[] {
  // Each call of the maker builds a new element, so one annotation can own several marks. The id
  // is escaped because it stands inside a quoted selector.
  return [...areaOf(viewing).querySelectorAll<HTMLElement>(`mark[data-annot-id="${CSS.escape(id)}"]`)];
}

/** Marks the passage of an annotation, where the document has it. */
export function markPassage(viewing: Viewing, annotation: Annotation): void {
  const { id, anchor_text, comment, page_number, char_start, char_end, resolved } = annotation;
  const area = areaOf(viewing);
  const make: MakeMark = () => {
    const mark = document.createElement('mark');
    mark.className = `dv-annot${resolved ? ' resolved' : ''}`;
    mark.dataset.annotId = String(id);
    mark.title = comment;
    mark.addEventListener('click', () => activate(viewing, id));
    return mark;
  };
  // A Word file is searched by its words alone; the stored paragraph and offsets aren't used here.
  if (!viewing.isPdf) {
    const text = area.querySelector('#dvDocxContainer');
    if (text) markInText(text, anchor_text, make);
    return;
  }
  // Number keeps anything but a number out of the selector. A missing page becomes 0, and without
  // a matching layer nothing is marked.
  const layer = area.querySelector(`.dv-text-layer[data-page="${Number(page_number)}"]`);
  // Half a place would cut the passage short.
  const isWhole = char_start !== null && char_end !== null && char_start >= 0 && char_end > char_start;
  // Offsets of -1 and 5 fail the test above, so none are passed and the words alone decide.
  // Offsets of 10 and 42 are passed on as they are.
  if (layer)
    markInLayer(layer, anchor_text, make, isWhole ? { start: char_start, end: char_end } : undefined);
}

/**
 * Drawing has to come first: it puts the active class on the item that the next line looks for.
 */
export function activate(viewing: Viewing, id: string): void {
  viewing.active = id;
  viewing.draw();
  viewing.element.querySelector('.dv-sidebar-item.active')?.scrollIntoView({ block: 'nearest' });
}

export function goToAnnotation(viewing: Viewing, id: string): void {
  const [mark] = marksOf(viewing, id);
  // The passage may not be found in the document; its item in the list is activated all the same.
  if (mark) {
    scrollToMiddle(mark.firstElementChild ?? mark);
    mark.classList.add('active');
    setTimeout(() => mark.classList.remove('active'), FLASH_MS);
  }
  activate(viewing, id);
}

/** What is selected, and where it stands. Nothing for a selection without words. */
export function selectedPassage(
  viewing: Viewing,
): Omit<Passage, 'left' | 'top' | 'isSaving' | 'message'> | undefined {
  const selection = getSelection();
  const words = selection?.toString().trim();
  if (!selection || selection.isCollapsed || !words) return undefined;
  // The layer is the one where the selection began, so a drag across two pages counts for the
  // first one touched.
  const layer = selectionAncestorWithClass(selection.anchorNode, 'dv-text-layer');
  const text = viewing.isPdf ? layer : areaOf(viewing).querySelector('#dvDocxContainer');
  // A PDF takes the number from its layer, or 1 where there is none. A Word file takes the
  // paragraph's index, and 1 only if that comes back as null or undefined.
  const page = viewing.isPdf
    ? Number(layer?.dataset.page) || 1
    : text && findParagraphIndex(text, selection.anchorNode);
  // The offsets come from searching the text for the words, not from the selection's own ranges.
  // Without a match both are null, never just one.
  const span = findWords(text?.textContent ?? '', words);
  return { words, page: page ?? 1, start: span?.start ?? null, end: span?.end ?? null };
}

/** Stores an annotation, and the same words in the submission's feedback. */
export async function storeAnnotation(
  { config }: Viewing,
  { words, page, start, end }: Passage,
  comment: string,
): Promise<[Annotation, FeedbackReply | null]> {
  const { supabase, submissionId, filePath, fileName = '' } = config;
  // A session that can't be read doesn't stop the saving: the row then simply goes without
  // created_by.
  const answer = await supabase.auth.getSession().catch(() => undefined);
  const userId = answer?.data.session?.user.id;
  const row = {
    submission_id: submissionId,
    file_path: filePath,
    file_name: fileName,
    page_number: page,
    anchor_text: words,
    char_start: start,
    char_end: end,
    comment,
    ...(userId && { created_by: userId }),
  };
  const { data, error } = await supabase.from('jx_doc_annotations').insert(row).select(COLUMNS).single();
  // Thrown before the reply is built, because the reply needs the id of the stored row.
  if (error) throw error;
  const annotation: Annotation = data;
  const author = annotation.created_by ?? userId;
  const reply = {
    submission_id: submissionId,
    body: comment,
    annotation_id: annotation.id,
    reply_context: words,
    ...(author && { author_id: author }),
  };
  const replying = supabase.from('jx_feedback_replies').insert(reply);
  // An error here isn't thrown, as the annotation is already stored by now. The caller gets null
  // in place of the reply.
  const stored = await replying.select('id,author_id,body,annotation_id,reply_context,created_at').single();
  return [annotation, stored.data];
}

export async function resolveAnnotation(viewing: Viewing, annotation: Annotation): Promise<void> {
  const { resolving, config, signal } = viewing;
  const { id } = annotation;
  // While the id is in this set, the item's button is disabled and reads as saving.
  resolving.add(id);
  viewing.draw();
  const { error } = await config.supabase.from('jx_doc_annotations').update({ resolved: true }).eq('id', id);
  resolving.delete(id);
  if (signal.aborted) return;
  if (!error) {
    annotation.resolved = true;
    // The marks lie in the area that the template leaves empty, so drawing doesn't reach them and
    // the class is added here. After an error nothing changes, and the button can be pressed
    // again.
    for (const mark of marksOf(viewing, id)) mark.classList.add('resolved');
  }
  viewing.draw();
}
