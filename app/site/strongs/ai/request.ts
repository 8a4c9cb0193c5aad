import { AskError, NO_ANSWER } from '../../lib/ask/request';
import { streamRecords } from '../../lib/ask/stream';
import type { LexiconEntry, OccurrencePair } from '../../lib/bible/concordance';
import type { StrongsId } from '../../lib/bible/lexicon';
import { verseText } from '../../lib/bible/verse-text';
import { phrase } from '../../lib/page/translate';
import { loadAvailableVerses } from '../data/files';
import { referenceOf } from '../data/verses';
import { sampleOf } from './answers';

const VERSE_LENGTH = 200;
const EMPTY: Outcome = { phase: 'refused', text: NO_ANSWER };

export type Outcome =
  | { phase: 'done'; text: string }
  /** The answer broke off, for this reason. */
  | { phase: 'unfinished'; text: string; reason: string }
  /** The service said that it had failed; or it wasn't reached. The text tells the user. */
  | { phase: 'refused' | 'unreachable'; text: string };

/** What both services are told of an entry. */
export async function studyRequest({ id, language }: StrongsId, entry: LexiconEntry, occ: OccurrencePair[]) {
  const { lemma = '', translit = '', pron = '', def = '', kjv = '', derivation = '' } = entry;
  const topVerses = (await loadAvailableVerses(sampleOf(occ))).map((verse) => ({
    ref: referenceOf(verse),
    text: verseText(verse.words).slice(0, VERSE_LENGTH),
  }));
  return {
    sid: id,
    lang: language,
    lemma,
    translit,
    pron,
    def,
    kjv,
    derivation,
    occurrences: occ.length,
    topVerses,
  };
}

/** Reads a service's answer to its end, and tells of the text so far on the way. */
export async function readAnswer(
  address: string,
  body: unknown,
  onText: (soFar: string) => void,
): Promise<Outcome> {
  let text = '';
  /** What has been read so far mustn't be taken from under one's eyes. */
  const endedBy = (phase: 'refused' | 'unreachable', reason: string): Outcome =>
    text.trim() ? { phase: 'unfinished', text, reason } : { phase, text: reason };
  try {
    for await (const record of streamRecords(address, body, { prefix: 'data: ' })) {
      if (record.type === 'done') return text.trim() ? { phase: 'done', text } : EMPTY;
      if (record.type === 'error')
        return endedBy('refused', phrase`Error: ${phrase(String(record.message ?? ''))}`);
      if (record.type !== 'chunk') continue;
      text += record.text ?? '';
      onText(text);
    }
    return text.trim() ? endedBy('refused', 'The answer broke off. Please try again.') : EMPTY;
  } catch (error) {
    if (!(error instanceof AskError)) throw error;
    const reason = error.kind === 'status' ? phrase`API error ${error.status}` : phrase(error.message);
    return endedBy('unreachable', phrase`Could not connect to AI: ${reason}`);
  }
}
