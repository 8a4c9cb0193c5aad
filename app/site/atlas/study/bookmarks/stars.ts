/*
 * Adds a star button to a place's popup and keeps all such buttons in step with the saved places.
 * The place's name, set and reference are written on the button itself, and both the click and the
 * marking read them back from there. Marking goes through the whole document, so it can be called
 * after any change.
 */
import type { Popup } from 'leaflet';
import { loadedSet } from '../../core/study/study-tool';
import { removeText, type SavedPlaces, saveText } from './saved-places';

const placeOf = ({ dataset: { loc = '', tool = '', ref = '' } }: HTMLElement) => ({ name: loc, tool, ref });

/** Puts a star into the popup of a place. */
export function addStar(popup: Popup, saved: SavedPlaces): void {
  const content = popup.getElement()?.querySelector('.leaflet-popup-content');
  // An event is no place that the atlas would find again.
  if (!content || content.querySelector('.atlas-bm-popup, .atlas-bookmark-btn, [data-qv-type="event"]'))
    return;
  const about = content.querySelector<HTMLElement>('[data-qv-id]')?.dataset;
  const textOf = (selector: string) => content.querySelector(selector)?.textContent.trim() ?? '';
  // The id on the element is preferred to the visible title, and a popup with neither gets no
  // star.
  const loc = about?.qvId?.trim() || textOf('.popup-title, .city-name');
  if (!loc) return;

  const star = Object.assign(document.createElement('button'), {
    type: 'button',
    className: 'atlas-bookmark-btn',
  });
  const ref = about?.qvRefs || about?.qvRef || textOf('.popup-ref, .city-ref');
  Object.assign(star.dataset, { loc, tool: about?.qvTool || loadedSet(), ref });
  // A double click would save the place and remove it again.
  star.addEventListener('click', ({ detail }) => detail < 2 && saved.toggle(placeOf(star)));
  const ownRow = () =>
    content.appendChild(Object.assign(document.createElement('div'), { className: 'atlas-bm-popup-row' }));
  // A row is created only where the popup has no row of actions to share.
  (content.querySelector('.popup-actions') ?? ownRow()).prepend(star);
  // The new button has neither sign nor label until this runs.
  markStars(saved);
}

export function markStars(saved: SavedPlaces): void {
  for (const star of document.querySelectorAll<HTMLElement>('.atlas-bookmark-btn')) {
    const place = placeOf(star);
    const isSaved = saved.find(place) !== undefined;
    star.textContent = isSaved ? '★' : '☆';
    star.ariaPressed = String(isSaved);
    star.title = isSaved ? removeText() : saveText();
    star.ariaLabel = isSaved ? `${removeText()} ${place.name}` : `${saveText()}: ${place.name}`;
  }
}
