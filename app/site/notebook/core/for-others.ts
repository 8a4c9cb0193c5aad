import { plainTitle } from '../../collab/core/copy-title';
import { asText } from '../../lib/basics/values';
import { opensForFriends } from '../../lib/links/resource';
import { parseList } from '../../lib/store/records';
import { crossRefSection } from './references/cross-references';
import { asCard } from './store/parse';
import type { NotebookNote, NoteCrossRef, NoteRef } from './types';

/**
 * A note without what a friend said to its owner, when they sent it, and what its title says of the session that it was kept
 * from: whatever is made of it may be meant for many.
 */
export const forMany = <Note extends NotebookNote>(note: Note): Note => ({
  ...note,
  title: plainTitle(note),
  gift: '',
});

/**
 * A note as others get it. What is only for its owner stays behind, and so do links into the owner's own tools: with a card
 * that is nothing but such a link. Its cross-references are part of its text, where every Quorvel shows them.
 */
export function noteForOthers<Note extends NotebookNote>(note: Note): Note {
  // Nothing can be added to an envelope.
  const section = note.encrypted ? '' : crossRefSection(note);
  return {
    ...forMany(note),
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

/** A note's cross-references as such, to go beside it: an earlier Quorvel knows only those in its text. */
export function crossRefsForOthers({ crossRefs }: { crossRefs?: unknown }): { crossRefs?: NoteCrossRef[] } {
  const sent = parseList(crossRefs, (card) => ({ ...asCard(card), reason: asText(card.reason) }));
  return sent.length > 0 ? { crossRefs: sent } : {};
}

/** A note that came from others, with the cross-references that came beside it in the place of those at the end of its text. */
export function withCrossRefs<Note extends NotebookNote>(note: Note, sent: { crossRefs?: unknown }): Note {
  const { crossRefs = [] } = crossRefsForOthers(sent);
  const parts = note.body.split('\n\n');
  // Their heading is in the sender's language.
  const [heading, ...lines] = parts.splice(-crossRefs.length - 1);
  const areThere =
    heading?.startsWith('## ') && lines.length > 0 && lines.every((line) => line.startsWith('**'));
  return areThere ? { ...note, body: parts.join('\n\n'), crossRefs } : note;
}
