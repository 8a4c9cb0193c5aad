/*
 * Supplies one category of study entries as plain data, a label and a list, with no logic of its
 * own. The entry view draws these fields and the export texts write them out, so wording changed
 * here changes on the page, in the Markdown, in the PDF and in the shared or collected text alike.
 * The entries carry no cat, although the view and the exports read one from an entry, so it has to
 * be added before an entry reaches them. The import is for the type alone and leaves nothing
 * behind at run time.
 */
import type { Category } from '../dictionary';

/**
 * An id is more than a label: it stands in the entry's address and is the key by which the user's
 * note is fetched, so changing 'vanity' would break links already shared and part a note from its
 * entry. Only refs become reference chips and links; a verse cited inside kjv or study, such as
 * Ps. 107:27 under Wisdom, gets none unless it is listed in refs too. The seealso names are
 * written as headwords, capitals included ('Fear of the LORD'), and hold one way only: Vanity
 * names Wisdom, but Wisdom does not name Vanity.
 */
export const wisdom: Category = {
  label: 'Poetry & Wisdom',
  entries: [
    {
      id: 'wisdom',
      headword: 'Wisdom',
      words: [
        { lang: 'Hebrew', translit: 'chokmah', strong: 'H2451' },
        { lang: 'Greek', translit: 'sophia', strong: 'G4678' },
      ],
      pos: 'noun',
      meaning: 'Skill, in a craft or in living; insight that knows what to do.',
      kjv: "'wisdom' almost everywhere (Prov. 4:7; James 1:5); sailors in a storm are 'at their wits' end' (Ps. 107:27).",
      refs: [
        'Exod. 31:3',
        '1 Kgs. 3:28',
        'Job 28:28',
        'Prov. 8:1',
        'Prov. 9:10',
        '1 Cor. 1:24',
        'James 3:17',
      ],
      study:
        'The first people said to be filled with chokmah are the tailors and metalworkers of the tabernacle. Proverbs applies the same practical skill to speech, money and friendship. The noun is feminine, and the poet makes her a woman calling in the street, with Folly as her rival.',
      apostolic:
        "Apostolic teaching reads Wisdom in Proverbs 8 as God's own attribute, poetically given a voice, rather than a second person at his side. That wisdom is embodied in Christ crucified, and is given to any who ask.",
      assignment: 'Take a decision that lies before you and try it by each of the marks in James 3:17.',
      seealso: ['Fear of the LORD', 'Word', 'Wonderful Counsellor', 'Spiritual Gifts'],
    },
    {
      id: 'fear-of-the-lord',
      headword: 'Fear of the LORD',
      words: [
        { lang: 'Hebrew', translit: 'yirah', strong: 'H3374' },
        { lang: 'Greek', translit: 'phobos', strong: 'G5401' },
      ],
      pos: 'noun',
      meaning: 'Dread or awe; toward God, the reverence that governs conduct.',
      kjv: "'fear' (Prov. 1:7; Acts 9:31); the Greek is also 'terror' (2 Cor. 5:11).",
      refs: ['Exod. 20:20', 'Ps. 19:9', 'Prov. 1:7', 'Prov. 8:13', 'Isa. 11:2-3', 'Acts 9:31', '2 Cor. 7:1'],
      study:
        'Moses uses both senses in one verse: the people are not to fear, for God has come so that his fear may be before them (Exod. 20:20). One kind runs from God and the other from sin. Respect is too weak a word for the second, yet it is called clean and a fountain of life.',
      apostolic:
        'The churches multiplied while walking in the fear of the Lord and the comfort of the Holy Ghost. Luke sees no tension between them, and worship that has lost either one has lost something apostolic.',
      assignment:
        'Collect five proverbs that name the fear of the LORD. What does each say that it leads to?',
      seealso: ['Wisdom', 'Holiness / Sanctification', 'Worship', 'Judgment'],
    },
    {
      id: 'vanity',
      headword: 'Vanity',
      words: [
        { lang: 'Hebrew', translit: 'hebel', strong: 'H1892' },
        { lang: 'Greek', translit: 'mataiotes', strong: 'G3153' },
      ],
      pos: 'noun',
      meaning: 'A breath or vapour; what is fleeting, or empty of result.',
      kjv: "'vanity' (Eccl. 1:2; Rom. 8:20), 'vain' (Prov. 31:30), and of idols 'vanities' (Deut. 32:21).",
      refs: ['Ps. 39:5', 'Ps. 144:4', 'Eccl. 1:2', 'Eccl. 12:8', 'Jer. 2:5', 'Rom. 8:20', 'Eph. 4:17'],
      study:
        'Conceit has nothing to do with it. Hebel, which is also the name of Abel, is a puff of breath, and about half its uses are in Ecclesiastes. The Preacher applies it to what passes quickly and to what cannot be grasped or explained; he does not say that nothing matters.',
      apostolic:
        "Creation was made subject to vanity 'in hope' (Rom. 8:20). Because Christ is risen, there is one kind of labour of which the Preacher's verdict is untrue (1 Cor. 15:58).",
      assignment:
        'What does the Preacher try in Ecclesiastes 2, and what does he nevertheless call a gift from the hand of God?',
      seealso: ['Wisdom', 'Hope', 'World', 'Resurrection'],
    },
    {
      id: 'psalm',
      headword: 'Psalm',
      words: [
        { lang: 'Hebrew', translit: 'mizmowr', strong: 'H4210' },
        { lang: 'Greek', translit: 'psalmos', strong: 'G5568' },
      ],
      pos: 'noun',
      meaning: 'A song sung to a stringed instrument.',
      kjv: "'Psalm' in the headings of fifty-seven psalms; in the New Testament 'psalm' (Acts 13:33) and 'psalms' (Eph. 5:19).",
      refs: ['Ps. 23:1', 'Ps. 98:1', 'Luke 24:44', 'Acts 13:33', '1 Cor. 14:26', 'Eph. 5:19', 'Col. 3:16'],
      study:
        "Both words come from verbs for plucking strings. Mizmor is found only in the headings; the Hebrew name of the whole book is Praises, although laments are its largest group. Paul's psalms, hymns and spiritual songs overlap, and should not be pressed into three exact kinds.",
      apostolic:
        "Singing follows directly on 'be filled with the Spirit' (Eph. 5:18). It is addressed to the Lord and also teaches the congregation, so a church should weigh the words of its songs as it weighs a sermon.",
      assignment:
        'Divide Psalm 13 into complaint, request and trust, then write a prayer of your own in that order.',
      seealso: ['Praise', 'David', 'Worship', 'Thanksgiving'],
    },
  ],
};
