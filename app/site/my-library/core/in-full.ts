import { asText } from '../../lib/basics/values';
import { readReferences } from '../../lib/bible/references';
import { completed } from '../../lib/links/completed';
import { thingOf } from '../../lib/links/thing';
import { recordIn } from '../../lib/store/storage';
import { MOST_VERSES } from '../../notebook/core/references/parse';
import { cardsFor, withPassages } from '../../notebook/core/references/quoted';
import { MAX_REF_LENGTH } from '../../shared/friends/core/share-limit';
import type { InboxItem } from '../../shared/friends/types';
import { isLexiconWord } from './received';

/**
 * A gift with the words of its passages. A long one is cut on its way, and an event or a place names them alone; but whoever
 * gets it has the Bible, too.
 */
export async function inFull(gift: InboxItem): Promise<InboxItem> {
  const snapshot = recordIn(gift.doc_snapshot);
  const [ref, text] = [asText(snapshot.ref), asText(snapshot.text)];
  if (gift.doc_type !== 'qv_resource' || !ref || ref.length > MAX_REF_LENGTH || isLexiconWord(snapshot))
    return gift;
  const whole = snapshot.type === 'verse' ? await wholePassage(ref, text) : await withVerses(ref, text);
  return { ...gift, doc_snapshot: { ...snapshot, text: whole } };
}

async function wholePassage(ref: string, text: string): Promise<string> {
  const whole = await completed(thingOf({ type: 'verse', ref, text }));
  const verses = whole.text.split('\n');
  return (verses.length > MOST_VERSES ? [...verses.slice(0, MOST_VERSES), '…'] : verses).join('\n');
}

async function withVerses(ref: string, text: string): Promise<string> {
  const cards = await cardsFor(readReferences(ref)).catch((error) => {
    console.error(`The verses of ${ref} could not be looked up:`, error);
    return [];
  });
  return withPassages(text, ref, cards);
}
