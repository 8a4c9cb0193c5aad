/*
 * Builds the lexicon files from the strongs package and the numbered verses. The step's make
 * counts how the text renders each word, reads both dictionaries, and has lexiconEntry turn each
 * source entry into the one that the pages show. The meanings and the lexicon words are then drawn
 * from the finished tables, so they must come after the loop.
 */
import { books } from '../app/site/lib/bible/books';
import type { Language, Lexicon } from '../app/site/lib/bible/concordance';
import { dataFileText } from '../app/site/lib/bible/data-file';
import { readBook, verseFiles } from './bible';
import { meaningsOf } from './lexicons/meanings';
import { countRenderings } from './lexicons/renderings';
import { lexiconWords } from './lexicons/words';
import { npmPackage } from './sources';
import type { Step } from './step';

/** Strong's dictionaries of the Greek and the Hebrew words. */
export const lexicons: Step<'dictionaries' | 'verses'> = {
  name: 'lexicons',
  title: 'the Greek and Hebrew lexicons',
  sources: { dictionaries: npmPackage('strongs'), verses: verseFiles },
  credits: [
    {
      work:
        "Strong's dictionaries of Greek (1890) and Hebrew (1894), by James Strong. Copyright 2009 and 2010 Open " +
        'Scriptures; the Greek text prepared by Ulrik Petersen, the Hebrew by David Instone-Brewer and David Troidl',
      licence: 'Creative Commons Attribution-ShareAlike (CC BY-SA), https://creativecommons.org/licenses/',
      note:
        'From the package "strongs". We corrected slips, wrote cited numbers and marks in one way, and put the most ' +
        'frequent renderings first. Our files, lexicon_G.js and lexicon_H.js, are under the same licence.',
    },
  ],
  async make({ dictionaries, verses }) {
    const { lexiconEntry } = await import('./lexicons/entry');
    const { readGreek, readHebrew } = await import('./lexicons/read');
    const text = books.flatMap((book) => readBook(verses, book));
    const counts = countRenderings(text);
    // Here a token is merely put in small letters, so that forms such as "love" and "loved" are
    // counted apart.
    const forms = countRenderings(text, (token) => token.toLowerCase());
    // Both languages must be in one map before the loop: an entry can cite one that comes later or
    // in the other language, as G2424 cites H3091.
    const entries = new Map([...readGreek(dictionaries), ...readHebrew(dictionaries)]);
    const tables: Record<Language, Lexicon> = { G: {}, H: {} };
    for (const [id, entry] of entries) {
      // 'G26' goes into tables.G under '26'. A cited number without an entry gives no lemma and
      // stays bare.
      tables[id[0] as Language][id.slice(1)] = lexiconEntry(
        id,
        entry,
        (cited) => entries.get(cited)?.lemma,
        counts.get(id),
        forms.get(id),
      );
    }
    return new Map([
      ['strongs/lexicon_G.js', dataFileText('LEX_G', tables.G)],
      ['strongs/lexicon_H.js', dataFileText('LEX_H', tables.H)],
      ['strongs/meanings.js', dataFileText('MEANINGS', meaningsOf(tables))],
      ['strongs/lexicon_words.js', dataFileText('LEXICON_WORDS', lexiconWords(tables, counts))],
    ]);
  },
};
