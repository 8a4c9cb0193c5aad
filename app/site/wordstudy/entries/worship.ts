/*
 * Supplies the entries on worship and prayer as one typed constant, in the same shape as the other
 * categories, so that the same view and export code can handle them. Nothing is computed here: the
 * annotation makes the compiler check the fields, while the truth of a Strong's number or a
 * reference rests on the text alone. Some seealso names lead to entries of this category and
 * others out of it, as Praise does to Psalm, so renaming a headword means looking for its name in
 * the other categories too.
 */
import type { Category } from '../dictionary';

/**
 * The words of an entry share one pos and one meaning, so these must cover them all. Praise has
 * three words and its meaning therefore names each in turn ('Halal: …', 'Yadah: …', 'Aineo: …');
 * Fasting pairs a verb with a noun and has pos 'verb/noun'. Adding a word usually means extending
 * both. The words are drawn and exported in the order given here. A reference may be a verse, a
 * range or a whole chapter ('Ps. 150'), and the same string serves as the chip's text and as the
 * source of its reader link, so keep the abbreviations uniform.
 */
export const worship: Category = {
  label: 'Worship & Prayer',
  entries: [
    {
      id: 'worship',
      headword: 'Worship',
      words: [
        { lang: 'Hebrew', translit: 'shachah', strong: 'H7812' },
        { lang: 'Greek', translit: 'proskyneo', strong: 'G4352' },
      ],
      pos: 'verb',
      meaning: 'To bow down, to prostrate oneself in homage.',
      kjv: "'worship' (Ps. 95:6; John 4:24); the Hebrew is also 'bowed' (Gen. 23:7) and 'made obeisance' (Gen. 37:7).",
      refs: [
        'Gen. 22:5',
        'Exod. 34:14',
        'Job 1:20',
        'Ps. 95:6',
        'Matt. 4:10',
        'Matt. 28:9',
        'John 4:23-24',
        'Rev. 22:8-9',
      ],
      study:
        'Both words describe a posture, and can be used of respect paid to a man. Music is not part of their meaning: Abraham worships on the way to Moriah, and Job on the day that he loses his children. Where the homage is religious, Peter and the angel both refuse it.',
      apostolic:
        'Jesus said that God alone is to be worshipped, and he let his disciples hold him by the feet and worship him. We do so in spirit and in truth, with neither offered as a substitute for the other.',
      assignment: 'Compare Acts 10:25-26 and Rev. 22:8-9 with Matt. 14:33. What accounts for the difference?',
      seealso: ['Praise', 'God', 'Glory', 'Fear of the LORD'],
    },
    {
      id: 'praise',
      headword: 'Praise',
      words: [
        { lang: 'Hebrew', translit: 'halal', strong: 'H1984' },
        { lang: 'Hebrew', translit: 'yadah', strong: 'H3034' },
        { lang: 'Greek', translit: 'aineo', strong: 'G134' },
      ],
      pos: 'verb',
      meaning: 'Halal: to boast of, to celebrate. Yadah: to acknowledge, to thank. Aineo: to extol.',
      kjv: "'praise' (Ps. 150:6; Luke 19:37); halal is also 'boast' (Ps. 34:2), yadah 'give thanks' (Ps. 136:1) and 'confess' (Ps. 32:5).",
      refs: ['Gen. 29:35', '2 Chr. 20:21-22', 'Ps. 34:1-3', 'Ps. 150', 'Luke 19:37', 'Acts 2:47', 'Acts 3:8'],
      study:
        "Hallelujah is a plural command, praise ye Jah, so it is addressed to other people. Praise in the Psalms is public and gives reasons, usually beginning with for. Judah's name comes from yadah. The several Hebrew verbs stand in parallel so freely that they cannot be sorted into separate gestures.",
      apostolic:
        'The Psalms call for shouting, clapping, lifted hands, instruments and dancing, and Apostolic worship takes them at their word. Paul and Silas show that it needs no favourable circumstances.',
      assignment: 'Psalm 150 says where, why, how and by whom. Which of the four gets the most room?',
      seealso: ['Worship', 'Thanksgiving', 'Psalm', 'Glory'],
    },
    {
      id: 'prayer',
      headword: 'Prayer',
      words: [
        { lang: 'Greek', translit: 'proseuche', strong: 'G4335' },
        { lang: 'Greek', translit: 'deesis', strong: 'G1162' },
        { lang: 'Greek', translit: 'enteuxis', strong: 'G1783' },
      ],
      pos: 'noun',
      meaning:
        'Proseuche: address to God. Deesis: a plea arising from need. Enteuxis: a petition brought to a ruler.',
      kjv: "'prayer' (Phil. 4:6), 'supplication' (Eph. 6:18), 'intercessions' (1 Tim. 2:1).",
      refs: [
        'Matt. 6:9-13',
        'Matt. 21:13',
        'Acts 1:14',
        'Acts 6:4',
        'Acts 12:5',
        'Eph. 6:18',
        'Phil. 4:6',
        '1 Tim. 2:1',
        'James 5:16',
      ],
      study:
        'The first word is kept for God, while the others could be used of asking a man. Paul heaps them up for fulness more than to classify. At Philippi the first seems to name the meeting place by the river. Its frequent companion in Acts and the letters is a verb meaning to keep at it.',
      apostolic:
        'The church was praying when the Spirit came, and met every later crisis in the same way, often aloud and together. When we do not know what to ask, the Spirit makes intercession within us.',
      assignment:
        'In Acts 4:24-31, how much of the prayer is about God and how much is request? What do they not ask for?',
      seealso: ['Fasting', 'Incense', 'Abba', 'Thanksgiving'],
    },
    {
      id: 'fasting',
      headword: 'Fasting',
      words: [
        { lang: 'Greek', translit: 'nesteuo', strong: 'G3522' },
        { lang: 'Greek', translit: 'nesteia', strong: 'G3521' },
      ],
      pos: 'verb/noun',
      meaning: 'Going without food, especially in order to seek God.',
      kjv: "'fast' (Matt. 6:16), 'fasting' (Acts 14:23); 'the fast' (Acts 27:9) is the day of atonement.",
      refs: [
        'Isa. 58:6-7',
        'Joel 2:12',
        'Matt. 4:2',
        'Matt. 6:16-18',
        'Matt. 9:15',
        'Luke 2:37',
        'Acts 13:2-3',
        'Acts 14:23',
      ],
      study:
        'The law appointed one day a year for afflicting the soul; the Pharisee of the parable kept two a week. Scripture joins fasting to mourning, repentance and urgent prayer. Jesus gives no schedule, but he says when ye fast, and expects it once the bridegroom has been taken away.',
      apostolic:
        "Fasting puts God under no obligation; it clears the attention of those who want him. The first missionaries were called while the church's leaders were fasting, and were sent off with more of it.",
      assignment: 'Why does God ignore the fast of Isa. 58:3-5, and what does he choose in its place?',
      seealso: ['Prayer', 'Temperance', 'Humility', 'Antioch'],
    },
    {
      id: 'thanksgiving',
      headword: 'Thanksgiving',
      words: [{ lang: 'Greek', translit: 'eucharistia', strong: 'G2169' }],
      pos: 'noun',
      meaning: 'Gratitude put into words.',
      kjv: "'thanksgiving' (Phil. 4:6), 'giving of thanks' (Eph. 5:4), 'thankfulness' (Acts 24:3).",
      refs: [
        'Ps. 100:4',
        'Luke 17:15-18',
        '2 Cor. 4:15',
        '2 Cor. 9:11-12',
        'Eph. 5:4',
        'Phil. 4:6',
        'Col. 2:7',
        '1 Tim. 4:4',
      ],
      study:
        'The word has charis, grace, at its centre: what comes down as grace goes back as thanks. Paul opens most of his letters with it, and traces the ruin of the nations to their not being thankful. Because Jesus gave thanks over the bread, the supper came in time to be called the eucharist.',
      apostolic:
        'Requests are to be made with thanksgiving, before any answer is in sight. Paul also prescribes it as the replacement for foul and foolish talk, as though a mouth could not do both.',
      assignment:
        'Ten are cleansed in Luke 17:11-19. What does the one who returns receive that the nine do not hear?',
      seealso: ['Praise', 'Prayer', 'Grace', "Lord's Supper"],
    },
  ],
};
