import { opensForFriends } from '../../lib/links/resource';
import { crossRefSection } from './references/cross-references';
import type { NotebookNote, NoteRef } from './types';

/** A note without what a friend said to its owner, when they sent it: whatever is made of it may be meant for many. */
export const withoutGift = <Note extends NotebookNote>(note: Note): Note => ({ ...note, gift: '' });

/**
 * A note as others get it. What a friend said to its owner, when they sent it, stays behind, and so do links into the owner's
 * own tools: with a card that is nothing but such a link. Its cross-references are part of its text, where every Quorvel shows them.
 */
export function noteForOthers<Note extends NotebookNote>(note: Note): Note {
  // Nothing can be added to an envelope.
  const section = note.encrypted ? '' : crossRefSection(note);
  return {
    ...withoutGift(note),
    body: section ? `${note.body.trimEnd()}\n\n${section}`.trimStart() : note.body,
    refs: note.refs.flatMap(cardForOthers),
    crossRefs: [],
  };
}

function cardForOthers(card: NoteRef): NoteRef[] {
  if (!card.link || opensForFriends(card.link)) return [card];
  const { link: _, ...text } = card;
  return text.text ? [text] : [];
}
