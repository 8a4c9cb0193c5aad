/*
 * Draws a devotional as a title stripe and a fixed row of parts: rich text fields, and a key verse
 * that is either shown or looked up. The verse object under change is held in beingChanged, for
 * the whole module. The button sets it and redraws, which puts the lookup row in place of the
 * verse. Escape, or leaving the row empty, clears it and redraws, and the stored verse shows
 * again.
 */
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { field } from '../core/contents';
import { DEVOTIONAL_PARTS } from '../core/kinds';
import { normDevotional } from '../core/normalise';
import type { Doc, VerseQuote } from '../core/types';
import { markActivePart } from '../documents/sections';
import { redraw } from '../documents/state';
import { stripe } from './controls';
import { richField } from './rich-field';
import { lookupRow } from './verses';

/**
 * A name is at once the key in DEVOTIONAL_PARTS and in doc.devotional, the end of the element's id
 * and what markActivePart gets, so it can't be changed here alone.
 */
const PARTS = [
  {
    name: 'openingThought',
    mark: '✦',
    prompt: 'Begin with a thought, quote, or observation that sets the tone…',
  },
  { name: 'keyVerse', mark: '📖' },
  {
    name: 'deeperLook',
    mark: '◉',
    prompt: 'Unpack the passage — context, original meaning, connections…',
  },
  { name: 'personalChallenge', mark: '→', prompt: 'What is God asking you to do or change this week?' },
  { name: 'prayer', mark: '✿', prompt: 'Close with a prayer or written response to God…' },
] as const;

/** The key verse for which another is being looked for. It stays stored until that is found. */
let beingChanged: VerseQuote | undefined;

export function devotionalView(doc: Doc) {
  doc.devotional ??= normDevotional({});
  const parts = PARTS.map((part) => {
    const label = phrase(DEVOTIONAL_PARTS[part.name]);
    const isPrayer = part.name === 'prayer';
    const content =
      part.name === 'keyVerse'
        ? keyVerseView(doc.devotional.keyVerse)
        : html`<div class="bx-dev-field-editor ${isPrayer ? 'bx-dev-field-editor-prayer' : ''}"
            id="dev_${part.name}" @focusin=${() => markActivePart(part.name)}
            ${richField(field(doc.devotional, part.name), { label, description: part.prompt })}></div>`;
    return html`<section class="bx-part bx-dev-field ${isPrayer ? 'bx-dev-field-prayer' : ''}">
      <h3 class="hub-eyebrow"><span class="bx-part-mark" aria-hidden="true">${part.mark}</span> ${label}</h3>
      ${content}
    </section>`;
  });
  return [stripe('Devotional', doc.title || phrase('Untitled Devotional')), parts];
}

function keyVerseView(verse: VerseQuote) {
  // Compared as objects: once a lookup has stored another one, that is shown although beingChanged
  // still holds the old.
  if (!verse.ref || verse === beingChanged) {
    const row = lookupRow({
      placeholder: 'Enter a verse reference, e.g. Romans 8:28',
      button: 'Look up',
      // Asked for late, since on the first drawing that field isn't in the page yet.
      editor: () => document.getElementById('dev_deeperLook')?._editor,
      take(doc, { asOne }) {
        doc.devotional.keyVerse = asOne;
        return true;
      },
    });
    return html`<div @keydown=${keepByEscape} @focusout=${keepByLeaving}>${row}</div>`;
  }
  const change = () => {
    beingChanged = verse;
    redraw();
    // The input exists only after the redraw has put the row there.
    document.querySelector<HTMLElement>('.bx-dev-field input')?.focus();
  };
  return html`<div class="bx-key-verse hub-edge hub-accent">
    <p class="hub-scripture">${verse.txt || '…'}</p>
    <div class="hub-actions">
      <strong>${verse.ref}</strong>
      <button type="button" class="hub-btn-text" @click=${change}>Change verse</button>
    </div>
  </div>`;
}

/** Whoever thinks better of it has the verse back. */
function keepVerse(): void {
  if (!beingChanged) return;
  endChangeOfKeyVerse();
  redraw();
}

function keepByEscape(event: KeyboardEvent): void {
  // Escape during composition belongs to the input method, and with no verse to go back to the key
  // is left alone.
  if (event.key !== 'Escape' || event.isComposing || !beingChanged) return;
  event.preventDefault();
  keepVerse();
}

/** A reference may be looked for in another window. A drawing that takes the row away is finished first. */
function keepByLeaving({ currentTarget, relatedTarget }: FocusEvent): void {
  const row = currentTarget as HTMLElement;
  // Going from the input to the button stays within the row; a null relatedTarget counts as
  // leaving it.
  const isLeft = document.hasFocus() && !row.contains(relatedTarget as Node | null);
  if (isLeft && !row.querySelector('input')?.value.trim()) queueMicrotask(keepVerse);
}

/** To be called when another document is shown: it shows the key verse that it has. */
export function endChangeOfKeyVerse(): void {
  // Draws nothing by itself: keepVerse and repaintDoc both draw afterwards.
  beingChanged = undefined;
}
