/*
 * Builds the notes panel from the saved notes, the draft and two marks, and has no state of its
 * own. Typed text leaves through actions.type at each input and comes back as the draft at the
 * next drawing. Adding, removing and showing go through the actions too, while a note's two send
 * buttons hand it straight to the Notebook or the Builder.
 */
import { linkOf } from '../../../lib/links/resource';
import { fieldValue, html, nothing } from '../../../lib/page/page';
import { t } from '../../../lib/page/translate';
import { ignoreSecondClick } from '../../../lib/ui/double-click';
import { goOnByKey } from '../../../lib/ui/go-on-by-key';
import { noneYet } from '../../../lib/ui/none-yet';
import { stayInText } from '../../../lib/ui/stay-in-text';
import { typedDirection, typedView } from '../../../lib/writing/turning';
import { ownHistory, shownText } from '../../../lib/writing/written-field';
import { keysAround, noteHabits } from '../../../notebook/core/views/text-keys';
import { mapPanelHead } from '../../core/map-panel';
import { atlas } from '../../core/page-names';
import { sendToBuilder, sendToNotebook } from '../../core/study/hand-off';
import { type MapNote, noteId } from '../../core/study/stores';
import { placeNamed } from '../../engine/places';

/**
 * There is no time in a draft; ts is set when the note is saved.
 */
export type MapNoteDraft = Pick<MapNote, 'loc' | 'text'>;

export interface NoteActions {
  /**
   * Gets only the field that changed, so the receiver has to merge it into the draft.
   */
  type(change: Partial<MapNoteDraft>): void;
  /**
   * Is handed no text: the receiver takes the note from the draft, which is why both fields must
   * report each input.
   */
  add(): void;
  remove(note: MapNote): void;
  show(note: MapNote): void;
  /**
   * Gets the state that is wanted, not the one that was.
   */
  setPinsOn(isOn: boolean): void;
  close(): void;
}

export interface NotesState {
  /** The id of the note that a link has led to. */
  linked: string;
  /**
   * The checkbox sends the opposite of this value and doesn't read its own. The caller therefore
   * has to draw again after each change, or the next click would send the same value twice.
   */
  arePinsOn: boolean;
}

/** The form stands under the notes. */
export function notesPanelView(
  notes: MapNote[],
  draft: MapNoteDraft,
  { linked, arePinsOn }: NotesState,
  actions: NoteActions,
) {
  // The linked note is found by its id at each drawing, so the mark stays with it when notes
  // before it are added or removed.
  const list = notes.map((note) => itemView(note, noteId(note) === linked, actions));
  return html`${mapPanelHead('My Map Notes', actions.close, { id: 'notesClose', label: 'Close' })}
    <div id="notesBody" class="atlas-panel-body" @click=${ignoreSecondClick}>
      <div id="notesList" class="hub-list">
        ${list.length > 0 ? list : noneYet('No notes yet. Add one below.', { compact: true })}
      </div>
    </div>
    <div class="atlas-notes-form" @click=${ignoreSecondClick} @mousedown=${stayInText} @keydown=${keysAround(actions.add)}>
      <input ${ownHistory()} type="text" id="notesLoc" placeholder="Location name (e.g. Jerusalem)" aria-label="Location name" autocomplete="off"
        .value=${shownText(draft.loc)} @input=${(event: Event) => actions.type({ loc: fieldValue(event) })}
        @keydown=${goOnByKey((place) => place.parentElement?.querySelector('textarea'))}>
      <textarea id="notesText" rows="3" placeholder="Your personal study note…" aria-label="Note" ${noteHabits()}
        .value=${shownText(draft.text)} @input=${(event: Event) => actions.type({ text: fieldValue(event) })}></textarea>
      <button type="button" id="notesAdd" class="hub-btn-primary" @click=${actions.add}>+ Add Note</button>
      <label class="hub-check">
        <input type="checkbox" id="notesPinsToggle" .checked=${arePinsOn} @change=${() => actions.setPinsOn(!arePinsOn)}>
        Place pins
      </label>
    </div>`;
}

/** Where the place of a note opens; nothing for one that the maps don't know. */
function linkToPlace(loc: string): string | undefined {
  // Called from the click handlers, so the index is looked up when a note is sent and not for each
  // note at each drawing. The place is free text, so finding nothing is an ordinary result, and
  // the note then goes without a link.
  const place = placeNamed(atlas.atlasBuildPlaceIndex(), loc, atlas._atlasToolId);
  // The link takes the name from the index, not the one typed, and names the map on which the
  // place was found.
  return place && linkOf({ type: 'place', id: place.name, meta: { tool: place.tool } });
}

/**
 * The class and aria-current are more than looks: the code that scrolls to a linked note selects
 * by both. For the other notes the attribute is left out altogether, so that the selector can't
 * match them.
 */
function itemView(note: MapNote, isLinked: boolean, actions: NoteActions) {
  const { loc, text } = note;
  // Both hand-offs use this title; a note on Ur is sent as 'Atlas note — Ur'.
  const title = `Atlas note — ${loc}`;
  // One text serves as the button's label and its tooltip, so the two can't differ.
  const show = t('atlas.notes.jumpToPlace', 'Show on map');
  return html`<div class="atlas-note-item" aria-current=${isLinked || nothing}>
    <div class="atlas-note-loc hub-title">${loc}</div>
    <div class="atlas-note-text hub-typed" dir=${typedDirection(text)}>${typedView(text)}</div>
    <div class="hub-actions">
      <button type="button" class="hub-btn-text" title="Send this note to the Notebook"
        @click=${() => sendToNotebook(title, text, linkToPlace(loc))}>＋ Notebook</button>
      <button type="button" class="hub-btn-text" title="Send this note to the Builder Tray"
        @click=${() => sendToBuilder(title, text, linkToPlace(loc))}>＋ Builder</button>
      <button type="button" class="hub-btn-text" title=${show} data-loc=${loc} @click=${() => actions.show(note)}>${show}</button>
    </div>
    <button type="button" class="atlas-note-del hub-icon-btn hub-btn-small" aria-label="Delete note"
      @click=${() => actions.remove(note)}>✕</button>
  </div>`;
}
