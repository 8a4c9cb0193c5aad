import { opensForFriends } from '../../lib/links/resource';
import { headingIn, isReceivedBefore } from '../../shared/friends/core/gift';
import type { NotebookNote, NoteRef } from './types';

/** A note with what a friend said to its owner beside its text. In those that came earlier, it stands in there. */
export function withGiftBeside<Note extends NotebookNote>(note: Note): Note {
  const { body } = note;
  const gift = isReceivedBefore(note) ? headingIn(body) : note.gift;
  const start = gift ? `\n${body}\n`.indexOf(`\n${gift}\n`) : -1;
  if (!gift || start < 0) return note;
  const text = body.slice(0, start) + body.slice(start + gift.length).replace(/^\n{1,2}/, '');
  return { ...note, gift, body: text };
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
