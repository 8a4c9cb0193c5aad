/*
 * Builds the HTML strings of the map's popups. popupHtml looks for a city card by title and hands
 * over to cityPopupHtml if there is one; otherwise it lays out a plain popup. Both share the views
 * for the note, the apostolic focus and the buttons, which stay templates until markupOf turns the
 * finished whole into a string. The buttons carry the place in data attributes, and the tool's id
 * is read from atlas each time they are built.
 */
import { oneLine } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { markupOf } from '../core/markup-of';
import { atlas } from '../core/page-names';
import type { CityMediaEntry } from '../core/records';
import { primaryRef, refLinksView } from '../core/ref-links';
import { archetypeFor, keyFromSrc } from '../core/scenery';
import { CITY_MEDIA, cityKeyFor } from './city-media';

export function refLinks(ref: string): string {
  return markupOf(refLinksView(ref ?? ''));
}

export function popupHtml(title: string, ref = '', note = '', apostolic = ''): string {
  const media = CITY_MEDIA[cityKeyFor(title) ?? ''];
  if (media) return cityPopupHtml(media, title, ref, note, apostolic);
  return markupOf(html`<div class="popup-title">${title}</div>
    ${ref ? html`<div class="popup-ref">${refLinksView(ref)}</div>` : nothing}
    ${noteView(title, note)} ${apostolicView(apostolic)} ${placeActions(title, ref, note, apostolic)}`);
}

export function cityPopupHtml(
  media: CityMediaEntry,
  title: string,
  ref = '',
  note = '',
  apostolic = '',
): string {
  const { poster, display, blurb, _kb = 0 } = media;
  // A note that only repeats the blurb is dropped, or the card and the builder's text would both
  // say it twice.
  const ownNote = oneLine(note) === oneLine(blurb) ? '' : note;
  // Readers see the card's display name, while the buttons get the title that the popup was asked
  // for.
  return markupOf(html`<div class="city-popup">
    <div class="city-media" data-scenery=${archetypeFor(keyFromSrc(poster))}>
      <img loading="lazy" decoding="async" class="city-still kb${_kb}" src=${poster} alt=${display}>
    </div>
    <div class="city-text">
      <div class="city-name">${display}</div>
      ${ref ? html`<div class="city-ref">${refLinksView(ref)}</div>` : nothing}
      <div class="city-blurb" data-about=${display}>${blurb}</div>
    </div>
    <div class="city-footer">
      ${noteView(display, ownNote)}
      ${apostolicView(apostolic)} ${placeActions(title, ref, [blurb, ownNote].filter(Boolean).join('\n'), apostolic)}
    </div>
  </div>`);
}

export function popupActionsBar(
  title: string,
  ref = '',
  strong = '',
  builderLabel = '',
  builderText = '',
): string {
  // No separate text is passed on, so the first button gets none. Without a label there is no
  // builder button either.
  return markupOf(actionsView(title ?? '', ref, strong, builderLabel, builderText));
}

/** What the builder's tray gets of a place. */
export function builderParts(note = '', apostolic = '', ref = ''): string {
  // Empty parts fall out before the join, so they leave no blank line and no label without its
  // value. A note and a reference without an apostolic focus give the note and, on the next line,
  // the reference.
  return [note, apostolic && phrase`Apostolic focus: ${apostolic}`, ref && phrase`Reference: ${ref}`]
    .filter(Boolean)
    .join('\n');
}

function noteView(place: string, note: string) {
  if (!note) return nothing;
  // The first line stands plain, and further ones follow in italics, each after a break.
  const [first, ...further] = note.split('\n');
  return html`<div class="popup-note" data-about=${place}>${first}${further.map((line) => html` <br><em>${line}</em>`)}</div>`;
}

function apostolicView(text: string) {
  return text
    ? html`<div class="popup-apostolic hub-edge hub-accent"><b>Apostolic focus:</b> ${text}</div>`
    : nothing;
}

function placeActions(title: string, ref: string, note: string, apostolic: string) {
  const builderText = builderParts(note, apostolic, ref);
  // The builder's text includes the reference. The last argument leaves it out, since the first
  // button carries references in attributes of their own.
  return actionsView(title, ref, '', `Atlas: ${title}`, builderText, builderParts(note, apostolic));
}

/** The buttons under a popup's text. Other tools read the place from the first one. */
function actionsView(
  name: string,
  fullRef: string,
  strong: string,
  builderLabel: string,
  builderText: string,
  text = '',
) {
  // Both place buttons get this primary reference; the full one goes only to the first, as
  // data-qv-refs.
  const ref = primaryRef(fullRef ?? '');
  const tool = atlas._atlasToolId;
  // Made in any case, but placed only when there is a label.
  const builderButton = html`<button type="button" class="popup-builder-btn" title="Add to Builder"
    data-label=${builderLabel} data-text=${builderText}>＋ Builder</button>`;
  return html`<div class="popup-actions">
    <button type="button" class="atlas-qv-btn" title="Actions" aria-label="Actions for ${name}" aria-haspopup="menu"
      aria-expanded="false" data-qv-type="place" data-qv-id=${name} data-qv-ref=${ref} data-qv-tool=${tool}
      data-qv-strong=${strong || nothing} data-qv-refs=${fullRef || nothing} data-qv-text=${text || nothing}>⋯</button>
    <button type="button" class="popup-study-btn" title="Study this place" data-qv-type="place" data-qv-id=${name}
      data-qv-ref=${ref} data-qv-tool=${tool} data-qv-strong=${strong || nothing}>Study this place</button>
    <button type="button" class="atlas-note-place-btn" title="Add a note for this place" data-loc=${name}
      data-i18n="atlas.notes.noteThisPlace">＋ Note</button>
    <button type="button" class="atlas-copy-coords" title="Copy coordinates"
      data-i18n="atlas.copyCoords">Copy coords</button>
    ${builderLabel ? builderButton : nothing}
  </div>`;
}
