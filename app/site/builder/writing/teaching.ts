/*
 * Draws a teaching outline: introduction, numbered points with their own verses, conclusion and
 * review questions. `teachingView` first completes the document where parts are missing, since the
 * drawing counts on at least one point and on a list of questions. The texts write through fields
 * that are bound to the outline's objects. The questions work as one list by way of an `Entries`
 * object, which their key, paste, drop, cut and drag handlers share.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { stayInText } from '../../lib/ui/stay-in-text';
import { field, fieldsOf } from '../core/contents';
import { normTeachingOutline, normTeachingPoint } from '../core/normalise';
import type { Doc, RichText, TeachingOutline, TeachingPoint } from '../core/types';
import { changed, markDirty } from '../documents/saving';
import { addSection, markActivePart } from '../documents/sections';
import { currentDoc } from '../documents/state';
import { tellOfRemoval } from '../documents/undo';
import { acrossEntries } from './across-entries';
import { addButton, pointActions, stripe, titleInput } from './controls';
import { beginEntry, type Entries, entryKeys, noteLeaving, partLines } from './entries';
import { richField } from './rich-field';
import { signButton } from './sign-button';
import { addVerseRow, verseChips } from './verses';

const pointsOf = (doc: Doc) => doc.teachingOutline.points;
const cardOf = (pointId: string) => document.getElementById(`tp_${pointId}`);

export function teachingView(doc: Doc) {
  doc.teachingOutline ??= normTeachingOutline({});
  const outline = doc.teachingOutline;
  // One blank question, so that there is a line to write in. Unlike the first point below, this
  // alone doesn't mark the document for saving.
  if (!Array.isArray(outline.reviewQuestions)) outline.reviewQuestions = [''];
  if (outline.points.length === 0) {
    // A document without points gets its first while it is being drawn. It is marked for saving
    // without a redraw, as the `repeat` below takes it in already.
    outline.points.push(normTeachingPoint());
    markDirty(doc.id);
  }
  return html`${stripe('Teaching Outline', doc.title || phrase('Untitled Teaching'))}
    ${textPart(outline, 'introduction', 'Introduction', 'Set the context — introduce the topic, scripture background, and central question…')}
    <div class="hub-head">
      <h3 class="hub-eyebrow">TEACHING POINTS</h3>
      ${addButton('+ Add Point', addSection)}
    </div>
    ${repeat(outline.points, ({ id }) => id, card)}
    ${textPart(outline, 'conclusion', 'Conclusion', 'Summarize the main takeaway and close with an application or call to action…')}
    ${questionsView(outline.reviewQuestions)}`;
}

function textPart(
  outline: TeachingOutline,
  name: 'introduction' | 'conclusion',
  label: string,
  description: string,
) {
  return html`<section class="bx-part">
    <h3 class="hub-eyebrow">${label}</h3>
    <div class="bx-to-block-editor" ${richField(field(outline, name), { label: phrase(label), description })}></div>
  </section>`;
}

function card(point: TeachingPoint, index: number) {
  const { id, verses } = point;
  // A function rather than an editor, because the card isn't on the page yet when this runs; the
  // verse field calls it when a reference is submitted.
  const editor = () => cardOf(id)?.querySelector<HTMLElement>('.bx-to-block-editor')?._editor;
  const body = richField(field(point, 'body'), {
    label: phrase(`Teaching point ${index + 1}`),
    description: 'Expand this point — explanation, illustrations, applications…',
    drops: point,
  });
  return html`<section class="hub-card bx-point bx-to-point" id="tp_${id}" data-tpid=${id} @focusin=${() => markActivePart(id)} @mousedown=${stayInText}>
    <div class="bx-point-head">
      <span class="hub-badge hub-accent">${index + 1}</span>
      ${titleInput('bx-to-point-title-in', 'Teaching point title…', field(point, 'title'))}
      ${pointActions({ id, pointsOf, deleteTitle: 'Delete', question: 'Delete this teaching point?' })}
    </div>
    <div class="bx-to-block-editor" ${body}></div>
    <h4 class="hub-eyebrow">Scripture Support</h4>
    ${verseChips(verses)} ${addVerseRow(id, 'Add scripture support (e.g. Acts 2:38)', editor)}
  </section>`;
}

function questionsView(questions: RichText[]) {
  const entries: Entries = {
    // Read anew at each access: an undo or a switch of document may put another array in the place
    // of `questions`, and the handlers run long after this drawing.
    get texts() {
      return currentDoc()?.teachingOutline.reviewQuestions ?? [];
    },
    editors: () => document.querySelectorAll('.bx-to-question-editor'),
    isNumbered: true,
  };
  const remove = (index: number) => () => {
    // The last question stays: with two, the first click removes one, and a second click does
    // nothing, so it leaves no change and gives no notice.
    if (questions.length < 2) return;
    questions.splice(index, 1);
    changed();
    tellOfRemoval('Question removed');
  };
  const rows = fieldsOf(questions).map((question, index) => {
    const sign = `${index + 1}.`;
    const text = richField(question, { label: phrase(`Review question ${index + 1}`), sign });
    return html`<div class="bx-line bx-to-question" @mousedown=${stayInText}>
      <span class="bx-line-mark">${sign}</span>
      <div class="bx-to-question-editor" @keydown=${entryKeys(entries, index)} @paste=${partLines(entries, index)} @drop=${partLines(entries, index)}
        @cut=${noteLeaving(entries, index)} @dragstart=${noteLeaving(entries, index)} ${text}></div>
      <div class="bx-block-actions" @click=${ignoreSecondClick}>${signButton('✕', 'Remove', remove(index))}</div>
    </div>`;
  });
  // A new question begins at the present count: with two questions, at 0 and 1, the third begins
  // at 2.
  return html`<section class="bx-part">
    <h3 class="hub-eyebrow">REVIEW QUESTIONS</h3>
    <div class="bx-lines"><div class="bx-entries" ${acrossEntries(entries)}>${rows}</div> ${addButton('+ Add question', () => beginEntry(entries, questions.length))}</div>
  </section>`;
}
