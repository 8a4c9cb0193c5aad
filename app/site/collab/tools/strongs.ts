import { asText } from '../../lib/basics/values';
import { completed } from '../../lib/links/completed';
import { meaningOf, thingOf } from '../../lib/links/thing';
import { phrase } from '../../lib/page/translate';
import type { QvCollab } from '../../shared/collab';
import { addPinButtons, pinAndTell, pinPassage, tellOfOthers } from '../core/pin-buttons';
import { passageIn, textIn } from '../core/text-in';

const SOURCE = "Strong's";

export function pinLexEntry(strong: string, lemma = '', gloss = ''): Promise<boolean> {
  const text = `${strong} ${lemma}${gloss && ` — ${gloss}`}`;
  return pinAndTell(
    { kind: 'strongs_entry', ref: strong, text, source: SOURCE },
    phrase`${strong} pinned to session`,
  );
}

export function pinVerseCard(ref: string, text = ''): Promise<boolean> {
  return pinPassage({ ref, text, source: SOURCE }, 'Verse pinned to session');
}

export function broadcastLookup(strong: string, lemma = ''): void {
  window.QvCollab?.broadcast('strongs_lookup', { strong, lemma });
}

/** Brings the session into the concordance. Answers with what ends that. */
export function joinStrongs(collab: QvCollab): () => void {
  /** The entry to which the user has followed somebody: that is no news to them. */
  let followed = '';

  const removeButtons = addPinButtons([
    {
      into: '.lex-card > .lex-actions',
      className: 'collab-lex-pin',
      look: 'lex-send',
      title: 'Pin this entry to collaboration session',
      async press(row) {
        const [id, lemma] = entryAround(row);
        const { word } = await completed(thingOf({ type: 'word', id }));
        await pinLexEntry(id, word?.lemma || lemma, meaningOf(word));
      },
      // An entry has a row of its own, which stays while its occurrences are narrowed and turned.
      onNew(row) {
        const [strong, lemma] = entryAround(row);
        if (strong !== followed) broadcastLookup(strong, lemma);
        followed = '';
      },
    },
    {
      into: '.vcard > .ref',
      className: 'collab-vcard-pin',
      look: 'nb-link',
      title: 'Pin to collaboration session',
      press: (row) => pinVerseCard(passageIn(row, '.bk'), textIn(row.parentElement, '.txt')),
    },
  ]);
  const stopTelling = tellOfOthers(collab, {
    strongs_lookup({ strong, lemma }, sender) {
      const id = asText(strong);
      const word = asText(lemma);
      return {
        message: phrase`${sender} is studying ${id}${word && ` (${word})`}`,
        follow() {
          followed = id;
          void window.loadStrong?.(id);
        },
      };
    },
  });
  return () => {
    removeButtons();
    stopTelling();
  };
}

function entryAround(row: HTMLElement): [strong: string, lemma: string] {
  const card = row.closest('.lex-card');
  return [textIn(card, '.lex-num'), textIn(card, '.lex-lemma')];
}
