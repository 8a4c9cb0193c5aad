/*
 * Holds the fixed reading matter of the word-study dictionary as one typed constant: instructions
 * for use, a method of study, common errors, links to related tools, and abbreviations. Nothing is
 * computed here, and the one import is a type, which leaves nothing behind at run time. The
 * instructions describe how the search, the language buttons, the entries and the private notes
 * behave, so a change to that behaviour has to be carried into the wording as well.
 */
import type { FrontMatter } from './dictionary';

/**
 * The annotation makes the type check report a missing or misspelled property here. One array
 * element is one paragraph. The guide runs from reading the passage, through gathering the senses
 * and choosing one, to teaching it, so its order carries the argument. An element of errors opens
 * with the error's name, then a spaced hyphen, then the explanation; a new one should keep that
 * shape. The addresses in lexTools start with a slash and so follow whatever host serves the site;
 * the first two differ only in tab, gk for Greek and hb for Hebrew. In abbrev the abbreviation is
 * the key, so it can have one meaning only.
 */
export const frontMatter: FrontMatter = {
  title: 'Interactive Expository Word-Study Dictionary',
  subtitle: "A whole-Bible, Strong's-keyed companion for responsible word study",
  howToUse: [
    "Begin with the English word that you met in your reading. Type it into the search box, or browse by category or by letter. The search also takes a whole Strong's number, such as G26, or a reference as the entries write it, such as Acts 2:38, and it looks through your own notes. The language buttons narrow every list to the entries that have a Hebrew or a Greek word.",
    "An entry names the words behind its headword, gives their basic meaning, and shows how the King James Version renders them. A Strong's number opens the lexicon with every occurrence of that word, and a reference opens the passage. Most key references contain one of the entry's words; some are listed because they treat the same subject. Words in single quotes are quoted from the KJV.",
    "The Word-Study Note tells what can be learned from the word's use. The Apostolic Focus applies it from the standpoint of Apostolic, or Oneness Pentecostal, teaching; the two are kept apart so that you can see where the evidence of the word ends and doctrine begins. The assignment sends you back to the text. Write what you find under My Note, where it stays private unless you export or share the entry.",
  ],
  guide: [
    'Read the passage first, the whole paragraph and if possible the whole book. Then choose a word on which the sense turns, or one that the writer repeats, or one that translations render differently. Most words in most verses mean just what the English says, and a study that confirms this has not been wasted.',
    'Find the word behind the English and read its other occurrences, beginning with the same book and the same writer. Sort them into senses as you go. Notice what the word is paired with and what it is set against, for that often defines it better than a lexicon can. With a New Testament word, ask also what the Old Testament had taught its first readers to hear in it.',
    "Return to your verse and ask which one of those senses the sentence requires. A Strong's number identifies the dictionary form only: it does not show tense, case or idiom, and the list of renderings is a record of what the translators did, not a menu to choose from. If your result appears in no translation and no commentary, suspect your result.",
    'Build doctrine on sentences and on the agreement of many passages, never on one word alone. Say that a matter is uncertain when it is. When you teach, give the hearers the meaning rather than the Greek, and show them in their own Bibles how it can be seen, so that they go home trusting the Scriptures more and not less.',
  ],
  errors: [
    'The root fallacy - A word means what people used it to mean, not what its parts once meant: ekklesia is an assembly, whatever a calling out may suggest.',
    'Totality transfer - A word has several senses but seldom more than one at a time, so not everything that the lexicon lists under kosmos can be read into John 3:16.',
    'Reading back - A later meaning or an English descendant explains nothing, and dynamis had been power for many centuries before anyone named dynamite after it.',
    'Overdrawn synonyms - Writers vary their words for the sake of style, so a difference between agape and phileo, or logos and rhema, has to be shown from the passage.',
    'Trusting the English - One English word may stand for several originals, as hell does, and one original for several English words, as aphesis does for remission and forgiveness.',
    'Mistaking the word for the subject - A truth can be present where its usual term is absent, and the parable of the prodigal son teaches grace without once naming it.',
  ],
  lexTools: [
    { name: "Strong's Concordance — Greek Lexicon", url: '/strongs/?tab=gk' },
    { name: "Strong's Concordance — Hebrew Lexicon", url: '/strongs/?tab=hb' },
    { name: 'Word Study Dictionary', url: '/wordstudy/' },
    { name: 'Rozedoroz Aduzi', url: '/atlas/' },
  ],
  abbrev: {
    G: "a Greek Strong's number (New Testament)",
    H: "a Hebrew Strong's number (Old Testament)",
    KJV: 'the King James Version',
    LXX: 'the Septuagint, the Greek Old Testament',
    BLB: 'an online Bible lexicon outside this application (external reference)',
    'cf.': 'compare',
  },
};
