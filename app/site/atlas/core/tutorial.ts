/*
 * Lays out the atlas's guided tour as data: a heading block, then an overview, a run of steps and
 * a closing, in listed order. A step pairs a selector for a part of the page with the text told
 * about it, so the ids here have to match those of the atlas page. Where a selector names two
 * elements, either of them can match. Two steps speak of the card of a place, which needs an open
 * popup, and so they pass openPopup as `before`.
 */
import { closing, overview, step } from '../../tutorials/core/steps';
import type { TutorialTrack } from '../../tutorials/core/tracks';

/** The popup of a place, if none is open. */
function openPopup(): unknown {
  // An open card with actions is kept, so going from the marker step to the actions step doesn't
  // swap the place. A popup without that block doesn't count, and a place is opened all the same.
  if (document.querySelector('.popup-actions')) return false;
  // Without the core there are no layers, and the empty object lets the next line end in undefined
  // instead of throwing.
  const places = window.AtlasCore?.getPlaceLayers() ?? {};
  // A set without Jerusalem gives its first layer: of Tyre and Sidon, in that order, Tyre opens.
  return (places.Jerusalem ?? Object.values(places)[0])?.openPopup();
}

export const tutorial: TutorialTrack = {
  title: 'Biblical Atlas',
  subtitle: 'See every place and route on the map',
  category: 'Language',
  icon: '◈',
  minutes: 6,
  page: 'atlas',
  url: '/atlas/',
  steps: [
    overview(
      'The map canvas',
      '#map',
      'Drag the map to travel, and turn the mouse wheel or pinch to come closer. Press a dot to learn what happened there; on a journey, numbers give the order of the stops.',
    ),
    step(
      'Choose a themed map',
      '#btnAtlasTools',
      'Each map tells one story, from the Exodus to the journeys of Paul. Choose one here, and its places and routes are drawn for you.',
    ),
    step(
      'Search for a place',
      '#atlasPlaceSearch, #btnAtlasTools',
      'If you know the name, you needn’t search the map: the menu of maps has a field for it. Type <i>Bethany</i>, and the map goes there.',
    ),
    step(
      'Open a marker',
      '.leaflet-popup-content',
      'A press on a dot tells you what the place was and what happened there. The references in it open the passage in the Reader.',
      { placement: 'left', before: openPopup },
    ),
    step(
      'Act on a place',
      '.popup-actions',
      'Under each place, you find what you can do with it: save it, write a note or send it to the Builder. <b>Study this place</b> looks up more about it.',
      { placement: 'left', before: openPopup },
    ),
    step(
      'Keep place notes',
      '#notesAdd, #btnAtlasToolSheet',
      'A note on a place stays with it, and you find all of them under <b>Notes</b> in the tools. From there you can return to the place, or send the note to your Notebook.',
    ),
    step(
      'Atlas tools',
      '#btnAtlasToolSheet',
      'Follow a journey stop by stop with <b>Tour</b>, or measure how far it was from Nazareth to Bethlehem. With <b>Where</b>, you name a passage and see its places.',
    ),
    step(
      'The place index',
      '#atlasPlaceResults, #btnAtlasTools',
      'What you type in the menu of maps is looked up among the places of all maps. Choose one from the list, and the map moves to it.',
      { placement: 'top' },
    ),
    closing(
      'Open the map the next time a passage names a town. What the name itself means is in the <a href="/wordstudy/?tour=wordstudy">Word Study Lexicon</a>, and a place can go straight into a sermon in the <a href="/builder/?tour=builder">Builder</a>.',
    ),
  ],
};
