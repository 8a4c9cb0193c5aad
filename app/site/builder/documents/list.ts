/*
 * Changes which document is open and which ones the list holds. Each change ends in a save and a
 * redraw. Where a document is opened or added, the writer's place in the one they leave is noted
 * first, and their place in the new one is looked up last, once it is drawn.
 */
import { elementById } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { branchOf, copyOfDoc, newDoc } from '../core/new-doc';
import type { Doc, DocType } from '../core/types';
import { keepPlaceInCopy, keepWriterPlace, returnToText } from './return';
import { removeDoc, saveAll, saveAndTell } from './saving';
import { currentDoc, findDoc, makeCurrent, redraw, state } from './state';

export function openDoc(id: string): void {
  if (!findDoc(id)) return;
  keepWriterPlace();
  makeCurrent(findDoc(id));
  saveAll();
  redraw();
  returnToText();
}

/** Puts a new document first, and opens it. */
export function addDoc(doc: Doc, message: string): void {
  keepWriterPlace();
  state.docs.unshift(doc);
  makeCurrent(doc);
  saveAndTell(message, doc);
  redraw();
  returnToText();
}

/** Likewise, and waits for its title: what is typed next takes the place of the template's name. */
export function beginDoc(doc: Doc, message: string): void {
  addDoc(doc, message);
  const title = elementById('docTitle') as HTMLTextAreaElement;
  // addDoc ends by leading the focus into the text, so the title can only be taken after it.
  title.focus();
  title.select();
}

export function newBlank(type: DocType): void {
  beginDoc(
    newDoc(type, type === 'study' ? 'blank-study' : 'blank-sermon'),
    phrase`New ${phrase(type)} created`,
  );
}

export function duplicateDoc(id: string): void {
  const doc = findDoc(id);
  if (!doc) return;
  const copy = copyOfDoc(doc);
  // The copy gets the place that was last kept, and while the original is open that may be out of
  // date.
  if (doc === currentDoc()) keepWriterPlace();
  keepPlaceInCopy(doc, copy);
  addDoc(copy, 'Duplicated');
}

export function sendSectionToNewDoc(sectionId: string): void {
  const doc = currentDoc();
  const section = doc?.sections.find(({ id }) => id === sectionId);
  if (doc && section) addDoc(branchOf(doc, section), phrase`Section branched into new ${phrase(doc.type)}`);
}

export function deleteDoc(id: string): void {
  if (!findDoc(id)) return;
  removeDoc(id);
  saveAndTell('Deleted');
  redraw();
}
