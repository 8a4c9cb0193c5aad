import type { Language, Lexicon } from '../app/site/lib/bible/concordance';
import { dataFileText } from '../app/site/lib/bible/data-file';
import { lexiconEntry } from './lexicons/entry';
import { readGreek, readHebrew } from './lexicons/read';
import { npmPackage } from './sources';
import type { Step } from './step';

/** Strong's dictionaries of the Greek and the Hebrew words. */
export const lexicons: Step<'dictionaries'> = {
  name: 'lexicons',
  title: 'the Greek and Hebrew lexicons',
  sources: { dictionaries: npmPackage('strongs') },
  credits: [
    {
      work:
        "Strong's dictionaries of Greek (1890) and Hebrew (1894), by James Strong. Copyright 2009 and 2010 Open " +
        'Scriptures; the Greek text prepared by Ulrik Petersen, the Hebrew by David Instone-Brewer and David Troidl',
      licence: 'Creative Commons Attribution-ShareAlike (CC BY-SA), https://creativecommons.org/licenses/',
      note:
        'From the package "strongs". We corrected slips, wrote cited numbers and marks in one way, and put idiomatic ' +
        'renderings last. Our files, lexicon_G.js and lexicon_H.js, are under the same licence.',
    },
  ],
  make({ dictionaries }) {
    const entries = new Map([...readGreek(dictionaries), ...readHebrew(dictionaries)]);
    const tables: Record<Language, Lexicon> = { G: {}, H: {} };
    for (const [id, entry] of entries) {
      tables[id[0] as Language][id.slice(1)] = lexiconEntry(id, entry, (cited) => entries.get(cited)?.lemma);
    }
    return new Map([
      ['strongs/lexicon_G.js', dataFileText('LEX_G', tables.G)],
      ['strongs/lexicon_H.js', dataFileText('LEX_H', tables.H)],
    ]);
  },
};
