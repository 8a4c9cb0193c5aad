import { opensForFriends } from '../../lib/links/resource';
import type { NotebookNote, NoteRef } from './types';

/** A note without what a friend said to its owner, when they sent it: whatever is made of it may be meant for many. */
export const withoutGift = <Note extends NotebookNote>(note: Note): Note => ({ ...note, gift: '' });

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
