/*
 * Draws the quick points: a preaching title, then a card for each point with its title, bullets
 * and verses. Every bullet has an editor of its own, and the handlers from entries.ts split, join
 * and remove bullets through the Entries object made here. Focus within a card is noted, so that a
 * verse looked up there finds the bullet last used. Tab is handled here too, before the editor
 * gets it.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { stayInText } from '../../lib/ui/stay-in-text';
import { isBeingLeft, ownsTabKey } from '../../lib/writing/tab-key';
import { field, fieldsOf, type RichField } from '../core/contents';
import { normQuickPoint } from '../core/normalise';
import type { Doc, QuickPoint } from '../core/types';
import { settle } from '../documents/history';
import { addSection, markActivePart } from '../documents/sections';
import { currentDoc } from '../documents/state';
import { acrossEntries } from './across-entries';
import { addButton, pointActions, titleInput } from './controls';
import { beginEntry, type Entries, entryKeys, noteLeaving, partLines } from './entries';
import { focusEditor, richField } from './rich-field';
import { addVerseRow, verseChips } from './verses';

const BULLET = '.bx-qp-bullet-editor';

/** The bullet of each card that last had the focus: an added verse goes there too. */
const lastBullets = new WeakMap<Element, HTMLElement>();

const pointsOf = (doc: Doc) => doc.quickPoints;
const cardOf = (pointId: string) => document.getElementById(`qp_${pointId}`);
/**
 * Looks the point up by id at each access, so handlers drawn earlier still reach the list of the
 * open document after an undo. It must give the stored array and no copy, because replace splices
 * into it. For a point that is gone it gives a fresh empty list, and what is put there is lost.
 */
const entriesOf = ({ id }: QuickPoint): Entries => ({
  get texts() {
    return currentDoc()?.quickPoints.find((point) => point.id === id)?.bullets ?? [];
  },
  // In page order, so that a bullet's place here matches its index in texts.
  editors: () => cardOf(id)?.querySelectorAll(BULLET) ?? [],
});

export function quickPointsView(doc: Doc) {
  // The first point is stored with the next change, and is no part of that: an undo leaves it.
  if (doc.quickPoints.length === 0) {
    doc.quickPoints.push(normQuickPoint());
    settle();
  }
  // Keyed by id, so a moved point takes its card along, editors included, and only its number is
  // drawn anew.
  return html`<label class="bx-stripe">
      <span class="hub-eyebrow hub-accent">PREACHING TITLE</span>
      ${titleInput('bx-qp-title-in', 'e.g. The Power of the New Birth', field(doc, 'preachingTitle'), 'Preaching title')}
    </label>
    ${repeat(doc.quickPoints, ({ id }) => id, card)}
    ${addButton('+ Add Point', addSection, 'bx-add-block')}`;
}

function card(point: QuickPoint, index: number) {
  const { id, bullets, verses } = point;
  // Read when the verse row asks, since focus moves on without a redraw. It is undefined until a
  // bullet of this card has had the focus.
  const lastEditor = () => {
    const shown = cardOf(id);
    return shown ? lastBullets.get(shown)?._editor : undefined;
  };
  const onFocus = (event: FocusEvent) => {
    rememberBullet(event);
    markActivePart(id);
  };
  // The id is what cardOf looks for. Index 0 gives Point 01, index 9 Point 10.
  return html`<section class="hub-card bx-point bx-qp-card" id="qp_${id}" data-pid=${id} @focusin=${onFocus} @mousedown=${stayInText}>
    <div class="bx-point-head">
      <span class="hub-badge hub-accent">Point ${String(index + 1).padStart(2, '0')}</span>
      ${titleInput('bx-qp-card-title-in', 'Point title…', field(point, 'title'))}
      ${pointActions({ id, pointsOf, deleteTitle: 'Delete point', question: 'Delete this point?' })}
    </div>
    <div class="bx-lines">
      <div class="bx-entries" ${acrossEntries(entriesOf(point))}>${fieldsOf(bullets).map((bullet, at) => bulletRow(point, bullet, at))}</div>
      ${addButton('+ note', () => beginEntry(entriesOf(point), bullets.length))}
    </div>
    <h3 class="hub-eyebrow">Scripture</h3>
    ${verseChips(verses)} ${addVerseRow(id, 'Add verse (e.g. John 3:16)', lastEditor)}
  </section>`;
}

/**
 * Focus on the card's title or verse row matches no bullet and leaves the entry as it was, which
 * is how the last bullet outlasts the move to the verse row.
 */
function rememberBullet({ target, currentTarget }: FocusEvent): void {
  const bullet = (target as Element).closest<HTMLElement>(BULLET);
  if (bullet) lastBullets.set(currentTarget as Element, bullet);
}

/**
 * Rows are matched by position and not by key: when the first of three bullets goes, the first
 * editor is given the second text, and the last row disappears.
 */
function bulletRow(point: QuickPoint, bullet: RichField, index: number) {
  function onTab(event: KeyboardEvent): void {
    const { key, shiftKey, ctrlKey, metaKey, target } = event;
    // After an Escape, Shift+Tab leads to the buttons above the text.
    const isForButtons = shiftKey && isBeingLeft(target as HTMLElement);
    // entryKeys calls this first, on the way down to the editor. Other keys pass through to its
    // own handling.
    if (key === 'Tab' && !ctrlKey && !metaKey && !isForButtons) goToBullet(event, shiftKey ? -1 : 1);
  }
  const entries = entriesOf(point);
  const text = richField(bullet, { label: phrase(`Note ${index + 1}`), drops: point, sign: '•' });
  return html`<div class="bx-line">
    <span class="bx-line-mark" aria-hidden="true">•</span>
    <div class="bx-qp-bullet-editor" @keydown=${entryKeys(entries, index, onTab)} @paste=${partLines(entries, index)} @drop=${partLines(entries, index)}
        @cut=${noteLeaving(entries, index)} @dragstart=${noteLeaving(entries, index)} ${text}></div>
  </div>`;
}

/**
 * These bullets have no levels, and nobody means a letter by Tab. So it leaves whoever is writing where they are, and only parts their words: in
 * another bullet, the next ones would join those there. It leads on whoever goes through the page.
 */
function goToBullet(event: KeyboardEvent, step: 1 | -1): void {
  // The editor would type it.
  event.stopPropagation();
  const bullet = event.currentTarget as HTMLElement;
  const bullets = [...(bullet.closest('.bx-qp-card')?.querySelectorAll<HTMLElement>(BULLET) ?? [])];
  const isWriting = ownsTabKey(event.target as HTMLElement);
  // With three bullets, a step on from index 2 or back from index 0 finds none; the default then
  // stands, and the browser leads out of the list.
  const next = isWriting ? undefined : bullets[bullets.indexOf(bullet) + step];
  if (next || isWriting) event.preventDefault();
  const { text = '', at = 0 } = bullet._editor?.place() ?? {};
  // With the caret right behind a word, Tab puts in one space. Behind a space or at the start of
  // the text it adds nothing, nor does Shift+Tab.
  if (isWriting && step > 0 && /\S$/.test(text.slice(0, at))) document.execCommand('insertText', false, ' ');
  // Does nothing for a writer, for whom next is undefined.
  focusEditor(next);
}
