import { asText } from '../../lib/basics/values';
import { completed } from '../../lib/links/completed';
import { thingOf, wordName } from '../../lib/links/thing';
import { phrase } from '../../lib/page/translate';
import type { QvCollab } from '../../shared/collab';
import { strongsIds } from '../../wordstudy/core/resource';
import { addPinButtons, pinAndTell, tellOfOthers } from '../core/pin-buttons';

/** Pins an entry with its Greek and Hebrew words, which the lexicon has. */
export async function pinWordEntry(headword: string, summary = ''): Promise<boolean> {
  const entry = window.CURRENT_ENTRY;
  const numbers = entry?.words.flatMap(strongsIds) ?? [];
  const things = await Promise.all(numbers.map((id) => completed(thingOf({ type: 'word', id }))));
  const originals = things.map(({ word }) => wordName({ ...word, gloss: '' }));
  return pinAndTell(
    {
      kind: 'word_study',
      ref: headword,
      text: [...originals, summary || headword].join('\n'),
      source: 'Word Study',
      meta: { id: entry?.id },
    },
    phrase`"${headword}" pinned to session`,
  );
}

export function broadcastWordEntry(id: string, headword = ''): void {
  window.QvCollab?.broadcast('wordstudy_entry', { id, headword });
}

/** Brings the session into the dictionary. Answers with what ends that. */
export function joinWordStudy(collab: QvCollab): () => void {
  const removeButtons = addPinButtons([
    {
      into: '.ws-entry-actions',
      className: 'collab-ws-pin',
      look: 'hub-btn-small',
      title: 'Pin this word study to collaboration session',
      async press() {
        const entry = window.CURRENT_ENTRY;
        if (!entry) return;
        const { id, headword, meaning } = entry;
        if (await pinWordEntry(headword, meaning)) broadcastWordEntry(id, headword);
      },
    },
  ]);
  const stopTelling = tellOfOthers(collab, {
    wordstudy_entry: ({ id, headword }, sender) => ({
      message: phrase`${sender} is studying "${asText(headword)}"`,
      follow: () => window.loadEntry?.(asText(id)),
    }),
  });
  return () => {
    removeButtons();
    stopTelling();
  };
}
