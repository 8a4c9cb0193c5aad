import { opensForFriends } from '../../lib/links/resource';
import { headingIn, isReceivedBefore } from '../../shared/friends/core/gift';
import type { NotebookNote, NoteRef } from './types';

/** A note with what a friend said to its owner beside its text. In those that came earlier, it stands in there. */
export function withGiftBeside<Note extends NotebookNote>(note: Note): Note {
  // Its owner may have made it a quotation.
  const text = note.body.replace(/^> (?=From |De )/, '');
  const heading = headingIn(text);
  // An earlier version of the text may have come back since.
  const isSaid = isReceivedBefore(note) || note.gift?.includes(heading);
  if (!heading || !isSaid) return note;
  return { ...note, gift: note.gift ?? heading, body: text.slice(heading.length).replace(/^ *\n{0,2}/, '') };
}

/** A note without what a friend said to its owner, when they sent it: whatever is made of it may be meant for many. */
export const withoutGift = <Note extends NotebookNote>(note: Note): Note => ({
  ...withGiftBeside(note),
  // Not merely missing: what the text itself begins with isn't taken for such words.
  gift: '',
});

/**
 * A note as others get it. What a friend said to its owner, when they sent it, stays behind, and so do links into the owner's
 * own tools: with a card that is nothing but such a link.
 */
export function noteForOthers<Note extends NotebookNote>(note: Note): Note {
  return { ...withoutGift(note), refs: note.refs.flatMap(cardForOthers) };
}

function cardForOthers(card: NoteRef): NoteRef[] {
  if (!card.link || opensForFriends(card.link)) return [card];
  const { link: _, ...text } = card;
  return text.text ? [text] : [];
}
