/*
 * Supplies the dictionary's words about prophecy as one constant object, with a label and an
 * ordered array of entries. Each entry moves from the source word to its sense, its King James
 * renderings, references, two paragraphs of comment, a question, and names of related entries.
 * Nothing here is computed or fetched, so an importer gets the finished data as soon as the module
 * loads. The entries are tied together only by the text in seealso, which repeats another entry's
 * headword and not its id. The import is type-only and is erased from the emitted JavaScript, so
 * this module adds no runtime dependency on the dictionary module.
 */
import type { Category } from '../dictionary';

/**
 * The Category annotation makes the compiler check every entry here, so a misspelt field is
 * reported at this literal; the wording of a seealso name needs checking by eye. Renaming a
 * headword means changing each list that repeats it: 'Watchman' is named by both Prophet and
 * Burden. Links are written per direction, since Burden points to Watchman but Watchman does not
 * point back. Names such as 'Trumpet' are not headwords in this array, so a search confined to it
 * would not find them. Transliterations can differ from the prose: words has 'chazown' where study
 * says Chazon.
 */
export const prophets: Category = {
  label: 'Prophets & Prophecy',
  entries: [
    {
      id: 'prophet',
      headword: 'Prophet',
      words: [
        { lang: 'Hebrew', translit: 'nabiy', strong: 'H5030' },
        { lang: 'Greek', translit: 'prophetes', strong: 'G4396' },
      ],
      pos: 'noun',
      meaning: 'A spokesman for God.',
      kjv: "'prophet' (Deut. 18:18; Acts 3:22), of false claimants as well as true (Jer. 23:16).",
      refs: [
        'Exod. 7:1',
        'Deut. 18:18-22',
        'Jer. 1:5',
        'Amos 3:7',
        'Acts 3:22',
        'Acts 11:27-28',
        '1 Cor. 14:29',
      ],
      study:
        "The plainest definition is an illustration: Aaron is Moses' prophet because he says to Pharaoh what Moses gives him. Foretelling is part of the work, but more of it is calling the present generation back to the covenant. Abraham is the first to be given the title, and his task there is to pray.",
      apostolic:
        "God has set prophets in the church, and 'let the other judge' (1 Cor. 14:29) is part of the same order. A congregation should neither despise prophesying nor accept any word that departs from Scripture.",
      assignment:
        'Deut. 13:1-3 and Deut. 18:21-22 give two tests of a prophet. Why is the second not enough alone?',
      seealso: ['Vision', 'Burden', 'Watchman', 'Spiritual Gifts'],
    },
    {
      id: 'vision',
      headword: 'Vision',
      words: [
        { lang: 'Hebrew', translit: 'chazown', strong: 'H2377' },
        { lang: 'Greek', translit: 'horama', strong: 'G3705' },
      ],
      pos: 'noun',
      meaning: 'Something that God causes a person to see; a prophetic revelation.',
      kjv: "'vision' (Prov. 29:18; Acts 16:9); of the burning bush, 'sight' (Acts 7:31).",
      refs: ['1 Sam. 3:1', 'Prov. 29:18', 'Isa. 1:1', 'Hab. 2:2-3', 'Acts 10:17', 'Acts 16:9-10'],
      study:
        "Chazon can head a whole book of sermons, so it means the message as much as the picture. 'Where there is no vision' (Prov. 29:18) speaks of a lack of revelation, as the second half of the verse shows by naming the law. It is not about a leader's plans for the future.",
      apostolic:
        'The visions of Acts mostly send someone to someone else: Ananias to Saul, Peter to Cornelius, Paul to Macedonia. Even the angel who appeared to Cornelius left the preaching of the gospel to a man.',
      assignment: 'By what steps does Peter come to understand his vision in Acts 10:9-35?',
      seealso: ['Prophet', 'Revelation', 'Gentiles'],
    },
    {
      id: 'burden',
      headword: 'Burden',
      words: [{ lang: 'Hebrew', translit: 'massa', strong: 'H4853' }],
      pos: 'noun',
      meaning: 'A load that is lifted; an utterance taken up by a prophet, usually of doom.',
      kjv: "'burden' of a beast (Exod. 23:5) and of a prophet (Nah. 1:1); 'prophecy' (Prov. 30:1); 'song' (1 Chr. 15:22).",
      refs: ['Num. 11:11', 'Isa. 13:1', 'Jer. 23:33-36', 'Nah. 1:1', 'Hab. 1:1', 'Mal. 1:1'],
      study:
        "Massa is from the verb to lift, whether a pack or the voice, and scholars differ on whether the oracle is thought of as heavy. Jeremiah's hearers evidently made a joke of the double sense, asking what the burden was today, until God forbade them the expression.",
      apostolic:
        "We speak of a burden for souls, which is a good thing under a borrowed name. The prophet's burden was a word from God, and Jeremiah warns against giving that dignity to one's own feelings.",
      assignment:
        "Habakkuk's burden begins as a complaint. What does he ask, and where has he arrived by Hab. 3:17-19?",
      seealso: ['Prophet', 'Watchman', 'Prayer'],
    },
    {
      id: 'watchman',
      headword: 'Watchman',
      words: [{ lang: 'Hebrew', translit: 'tsaphah', strong: 'H6822' }],
      pos: 'noun',
      meaning: 'One who looks out from a height and reports what is coming.',
      kjv: "'watchman' (Ezek. 3:17), 'watch' (Hab. 2:1), 'look up' (Ps. 5:3).",
      refs: ['2 Sam. 18:24-27', 'Isa. 52:8', 'Isa. 56:10', 'Jer. 6:17', 'Ezek. 33:6-7', 'Hab. 2:1'],
      study:
        "The word is a participle: one who is peering out. He had no power to make the city act, and answered only for seeing and sounding. Good news was his business too, for Isaiah's watchmen are the first to sing when the LORD returns to Zion.",
      apostolic:
        "Paul has Ezekiel's charge in mind when he says, 'I am pure from the blood of all men' (Acts 20:26). His ground is that he kept back no part of the counsel of God.",
      assignment:
        "In Ezek. 33:1-11, where does the watchman's responsibility end, and what does God say that he himself desires?",
      seealso: ['Prophet', 'Trumpet', 'Bishop / Overseer', 'Preach'],
    },
  ],
};
