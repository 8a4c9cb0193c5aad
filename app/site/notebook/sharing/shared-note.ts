/*
 * Puts a published note, for reading only, where the notebook's editor would be. The page is first
 * stripped of the notebook's own parts and shows a loading state; then the outcome of one request
 * replaces it, either the note or one of three failures. The note's view sets the body first and
 * then the cards that the body doesn't already hold.
 */
import { isRefusal } from '../../lib/basics/errors';
import { cutAtLists } from '../../lib/bible/references';
import { readerLink } from '../../lib/links/resource';
import { elementById, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { isRecord } from '../../lib/store/storage';
import { failedState, loadingState } from '../../lib/ui/states';
import { cardsBeside } from '../core/references/cards';
import { cardLink, nameOfCard, passagesOf } from '../core/references/parse';
import { asNote } from '../core/store/parse';
import type { NotebookNote, NoteRef } from '../core/types';
import { versesOf } from '../core/views/cards';
import { markdownView } from '../core/views/markdown-view';
import { copyLinks } from '../core/views/preview';

/** Shows a published note in the place of the notebook, which is neither shown nor touched. */
export async function showSharedNote(id: string): Promise<void> {
  const show = (view: unknown) => render(view, elementById('nb-editor'));
  elementById('nb-main').classList.add('no-left', 'is-shared');
  // These parts are removed rather than hidden, so a later change of classes can't bring them
  // back.
  for (const part of document.querySelectorAll('#nb-sidebar, #btnStats, [data-rail-toggle]')) part.remove();
  show(loadingState('Loading shared note…'));
  show(await outcomeOf(id));
}

async function outcomeOf(id: string) {
  // A page without the account's code and a connection that yields no client end alike, in the
  // advice to refresh.
  const client = await window.CloudAccount?.connect();
  if (!client) return failedState('Please refresh the page.', { title: 'Could not load this note.' });
  const { data, status } = await client.rpc('qv_get_shared_note', { p_id: id }).single();
  if (isRecord(data)) return sharedNoteView(asNote(data));
  // The order matters: a record wins, then a status that is no refusal counts as trouble on the
  // way, such as a broken connection. Only a refusal says that the note is gone.
  if (!isRefusal(status)) return failedState('Failed to load shared note.');
  return failedState('This link may have expired or been removed.', { title: 'Note not found.' });
}

/** A passage is headed in capitals. Of a Greek word, those would lose the accents. */
function cardView(card: NoteRef) {
  // A card may have no address; its name then stands as plain text.
  const [name, address] = [nameOfCard(card), cardLink(card)];
  return html`<li class="hub-edge">
    <strong class=${passagesOf(card) ? 'hub-eyebrow' : 'hub-ref'}>${address ? html`<a href=${address}>${name}</a>` : name}</strong>
    <p class="hub-quote hub-typed">${versesOf(card)}</p>
  </li>`;
}

/**
 * Stretches of plain text pass through as they are, and only the references found among them
 * become links to the reader.
 */
const withLinks = (words: string) =>
  cutAtLists(words).map((part) =>
    typeof part === 'string' ? part : html`<a href=${readerLink(part.text)}>${part.text}</a>`,
  );

function sharedNoteView({ title, folder, tags = [], body, refs }: NotebookNote) {
  // A card whose passage and text already stand in the body is left out here, so it isn't shown
  // twice.
  const cards = cardsBeside(body, refs);
  return html`<article class="nb-shared hub-stack">
    <h1>${title || phrase('Untitled')}</h1>
    ${folder ? html`<p class="hub-hint">📁 ${folder}</p>` : nothing}
    ${tags.length > 0 ? html`<div class="hub-chips">${tags.map((tag) => html`<span class="hub-chip">${tag}</span>`)}</div>` : nothing}
    ${body.trim() ? html`<div class="nb-shared-body hub-card nb-preview" @copy=${copyLinks}>${markdownView(body, withLinks)}</div>` : nothing}
    ${cards.length > 0 ? html`<h2>Scriptures</h2><ul class="hub-stack hub-list">${cards.map(cardView)}</ul>` : nothing}
    <footer class="hub-hint">Shared via <a href="/">Quorvel</a></footer>
  </article>`;
}
