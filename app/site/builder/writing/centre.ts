import { keyed } from 'lit-html/directives/keyed.js';
import { isMember } from '../../lib/page/members';
import { elementById, html, render } from '../../lib/page/page';
import { takesLetters } from '../../lib/ui/field-keys';
import { noneYet } from '../../lib/ui/none-yet';
import { emptyState, loadingState } from '../../lib/ui/states';
import { giftView } from '../../shared/friends/core/gift-view';
import { type Layout, layoutOf } from '../core/contents';
import type { Doc } from '../core/types';
import { surfaces } from '../documents/history';
import { newBlank } from '../documents/list';
import { changed } from '../documents/saving';
import { currentDoc, findDoc, state } from '../documents/state';
import { devotionalView, endChangeOfKeyVerse } from './devotional';
import { quickPointsView } from './quick-points';
import { goOnInField, isBelow } from './rich-field';
import { lookUpMissingTexts } from './section-verses';
import { sectionsView } from './sections';
import { teachingView } from './teaching';

const VIEWS: Record<Layout, (doc: Doc) => unknown> = {
  sections: sectionsView,
  quickpoints: quickPointsView,
  devotional: devotionalView,
  teaching: teachingView,
};

let shownId: string | undefined;

/** Draws the centre, and asks for the texts that verses lack. */
export function renderDoc(doc: Doc | null, layout?: Layout): void {
  repaintDoc(doc, layout);
  if (doc && layoutOf(doc) === 'sections') lookUpMissingTexts(doc);
}

/** Draws the centre. Only what has changed changes on screen: the writer's caret and undo stay. */
export function repaintDoc(doc = currentDoc(), layout?: Layout): void {
  if (doc?.id !== shownId) endChangeOfKeyVerse();
  const focused = document.hasFocus() && document.activeElement;
  const heirs = focused ? textsAround(focused) : [];
  const view = doc && [
    giftView(doc.gift, (gift) => putGift(doc.id, gift)),
    VIEWS[layout ?? layoutOf(doc)](doc),
  ];
  render(doc ? keyed(doc.id, view) : emptyView(), elementById('editorInner'));
  // A block that changes its place loses the focus on the way. Where a field is gone, the writer goes on in a text beside it.
  const isLost = focused instanceof HTMLElement && document.activeElement === document.body;
  if (isLost && focused.isConnected) focused.focus();
  else if (isLost && takesLetters(focused))
    goOnInField(heirs.find((text) => text.isConnected) ?? surfaces()[0]);
  if (shownId && doc?.id !== shownId) elementById('editor').scrollTop = 0;
  shownId = doc?.id;
}

/** The texts above a text or a title, the nearest first. Any other field has been answered, and those below it come next. */
function textsAround(field: Element): HTMLElement[] {
  const isAnswered = !field.matches('.bx-title-in, .bx-editor-content');
  const texts = surfaces().filter((text) => isBelow(text, field) === isAnswered);
  return isAnswered ? texts : texts.reverse();
}

function putGift(id: string, gift: string): void {
  Object.assign(findDoc(id) ?? {}, { gift });
  changed(id);
}

function emptyView() {
  if (state.isOpening) return loadingState('Opening your document…');
  if (state.isMissing) return missingView();
  return noneYet('Pick a template, or create a blank document. Everything auto-saves.', {
    title: 'Start something new',
    className: 'bx-empty',
    actions: html`
      <button type="button" class="hub-btn-primary" @click=${() => window.BX_App?.openTemplatePicker()}>Start from template</button>
      <button type="button" @click=${() => newBlank('sermon')}>Blank sermon</button>
      <button type="button" @click=${() => newBlank('study')}>Blank study</button>`,
  });
}

function missingView() {
  const mayCome = SUPABASE_URL
    ? 'It was deleted, or has yet to come from your other device.'
    : 'It may have been deleted.';
  const text = isMember()
    ? mayCome
    : 'It may have been deleted. If it is in your account, it opens when you sign in.';
  return emptyState(text, { title: 'This document isn’t here', className: 'bx-empty' });
}

/** On paper a verse that stands in the text needn't stand below it as well. */
export function markQuotedVerses(): void {
  for (const chip of document.querySelectorAll<HTMLElement>('#editorInner .bx-verse-chip')) {
    const quoted = chip.closest('section')?.querySelectorAll<HTMLElement>('.bx-verse-inline') ?? [];
    chip.classList.toggle(
      'is-quoted',
      [...quoted].some(({ dataset }) => dataset.ref === chip.dataset.ref),
    );
  }
}
