/*
 * Supplies the patriarch and covenant part of a word-study dictionary as one constant object,
 * built once when the module loads. Its label titles the group, and its entries array holds one
 * record per subject, from Abraham to the promise. Each record carries the Hebrew or Greek words
 * with their Strong's numbers, then a gloss, the KJV renderings, references, two prose notes, an
 * assignment and cross-references. Nothing is computed here. The records are tied together by the
 * headword text that they quote in seealso, and those links reach subjects in the creation and
 * Godhead groups too.
 */
import type { Category } from '../dictionary';

/**
 * A seealso item repeats the target's headword, not its id: the covenant record has id 'covenant',
 * but Abraham points to it as 'Covenant / Testament'. Renaming a headword therefore means changing
 * each seealso that quotes it, here and in the other groups, because plain strings give no compile
 * error when they stop matching. Links need not run both ways: Jacob lists Isaac, while Isaac does
 * not list Jacob. The media array appears on the covenant record alone, so code reading entries
 * must cope with its absence. The words array may hold a single item, as for 'promise', which has
 * just a Greek one.
 */
export const covenant: Category = {
  label: 'Covenant & Patriarchs',
  entries: [
    {
      id: 'abraham',
      headword: 'Abraham',
      words: [
        { lang: 'Hebrew', translit: 'Abraham', strong: 'H85' },
        { lang: 'Greek', translit: 'Abraam', strong: 'G11' },
      ],
      pos: 'proper noun',
      meaning: 'Father of a multitude; the name that God gave to Abram.',
      kjv: "'Abraham' in both Testaments (Gen. 17:5; Matt. 1:1); until then he is 'Abram' (Gen. 12:1).",
      refs: [
        'Gen. 12:1-3',
        'Gen. 15:6',
        'Gen. 17:5',
        'Gen. 22:18',
        'John 8:56-58',
        'Rom. 4:3',
        'Gal. 3:14',
        'Heb. 11:8',
      ],
      study:
        'Abram means high father. The longer name is explained by its likeness in sound to ab hamon, father of a multitude, and it was given to a man of ninety-nine whose wife had no child. He had to answer to the promise for a year before he could hold it in his arms.',
      apostolic:
        "Paul names 'the blessing of Abraham' and 'the promise of the Spirit' in one breath (Gal. 3:14). Gentiles who receive the Holy Ghost are heirs of the oldest promise, and are to walk in the steps of a faith that obeyed.",
      assignment:
        "Paul cites Gen. 15:6 in Romans 4, and James cites it in James 2. Which moment of Abraham's life has each in view?",
      seealso: ['Covenant / Testament', 'Faith', 'Seed', 'Isaac', 'Promise'],
    },
    {
      id: 'isaac',
      headword: 'Isaac',
      words: [
        { lang: 'Hebrew', translit: 'Yitschaq', strong: 'H3327' },
        { lang: 'Greek', translit: 'Isaak', strong: 'G2464' },
      ],
      pos: 'proper noun',
      meaning: 'He laughs; the son promised to Abraham and Sarah.',
      kjv: "'Isaac' in both Testaments (Gen. 17:19; Gal. 4:28).",
      refs: [
        'Gen. 17:17-19',
        'Gen. 18:12',
        'Gen. 21:6',
        'Gen. 22:2',
        'Rom. 9:7',
        'Gal. 4:28',
        'Heb. 11:17-19',
      ],
      study:
        "The verb behind the name runs through his story. Abraham laughs at the promise, Sarah laughs behind the tent door, and at the birth she says, 'God hath made me to laugh' (Gen. 21:6). Even Ishmael's mocking is a form of the same word.",
      apostolic:
        "Believers are children of promise 'as Isaac was' (Gal. 4:28), born when nature had nothing left to offer. The new birth cannot be inherited from godly parents or produced by effort; God must do it.",
      assignment:
        'According to Heb. 11:17-19, how did Abraham reconcile the command to offer Isaac with the promise about him?',
      seealso: ['Abraham', 'Jehovah-jireh', 'Only Begotten', 'Promise'],
    },
    {
      id: 'jacob',
      headword: 'Jacob / Israel',
      words: [
        { lang: 'Hebrew', translit: 'Yaaqob', strong: 'H3290' },
        { lang: 'Hebrew', translit: 'Yisrael', strong: 'H3478' },
        { lang: 'Greek', translit: 'Iakob', strong: 'G2384' },
      ],
      pos: 'proper noun',
      meaning: 'Jacob: one who takes by the heel, a supplanter. Israel: he strives, or rules, with God.',
      kjv: "'Jacob' (Gen. 25:26; Rom. 9:13) and 'Israel' (Gen. 32:28), each for the man and for the nation.",
      refs: [
        'Gen. 25:26',
        'Gen. 27:36',
        'Gen. 32:27-28',
        'Gen. 35:10',
        'Isa. 43:1',
        'Hos. 12:3-4',
        'Heb. 11:21',
      ],
      study:
        "He got his father's blessing by giving a false name. At the Jabbok he is asked his name again, tells the truth, and receives another. Unlike Abram, the old name is never dropped: the prophets set Jacob and Israel side by side, and God is content to be called the God of Jacob.",
      apostolic:
        'Jacob prevailed when he was lamed and could only hold on. Hosea says that he wept and made supplication, which is still how people meet God at an altar and leave it walking differently.',
      assignment:
        "Compare Jacob's vow in Gen. 28:20-22 with his prayer in Gen. 32:9-12. What have twenty years changed?",
      seealso: ['Bethel', 'Birthright', 'Election', 'Isaac'],
    },
    {
      id: 'covenant',
      headword: 'Covenant / Testament',
      words: [
        { lang: 'Hebrew', translit: 'beriyth', strong: 'H1285' },
        { lang: 'Greek', translit: 'diatheke', strong: 'G1242' },
      ],
      pos: 'noun',
      meaning: 'A solemn bond confirmed by oath; in Greek, a settlement made by one party, such as a will.',
      kjv: "Berith is 'covenant' (Gen. 15:18) or 'league' (Josh. 9:6); diatheke is 'covenant' (Heb. 8:8) or 'testament' (Matt. 26:28).",
      refs: [
        'Gen. 9:13',
        'Gen. 15:18',
        'Exod. 24:8',
        'Ps. 89:3-4',
        'Jer. 31:31-34',
        'Matt. 26:28',
        'Heb. 9:15-17',
      ],
      study:
        'In Hebrew one cuts a covenant, as Abram cut the animals in Genesis 15. The Greek translators passed over the usual word for a contract between equals and chose one in which the giver sets the terms. The English reader should know that the new covenant and the new testament are the same phrase.',
      apostolic:
        'Jeremiah promised two things, sins remembered no more and the law written in the heart. Peter offers both at Pentecost: the remission of sins and the gift of the Holy Ghost.',
      assignment:
        'For the covenants with Noah, Abraham and Israel at Sinai, find the promise, the obligation and the sign.',
      seealso: ['Abraham', 'Blood', 'Circumcision', 'Mediator', 'Promise'],
      media: [
        {
          type: 'diagram',
          src: 'media/diagrams/covenants.svg',
          title: 'The Covenants',
          caption: 'Five covenants in their order, each with its promise and its token.',
        },
      ],
    },
    {
      id: 'circumcision',
      headword: 'Circumcision',
      words: [
        { lang: 'Hebrew', translit: 'muwl', strong: 'H4135' },
        { lang: 'Greek', translit: 'peritome', strong: 'G4061' },
      ],
      pos: 'noun',
      meaning: 'A cutting around: the token in the flesh of the covenant with Abraham.',
      kjv: "The verb is 'circumcise' (Deut. 10:16); the noun 'circumcision' names the rite (John 7:22) or the Jewish people (Gal. 2:9).",
      refs: [
        'Gen. 17:10-11',
        'Deut. 10:16',
        'Deut. 30:6',
        'Jer. 4:4',
        'Rom. 2:28-29',
        'Rom. 4:11',
        'Col. 2:11-12',
      ],
      study:
        'The inward meaning is as old as Moses, who first commands Israel to circumcise their hearts and later promises that God will do it for them. Lips and ears can be uncircumcised too. Paul builds on the order of events: Abraham was counted righteous in Genesis 15 and received the sign in Genesis 17.',
      apostolic:
        "Colossians joins 'the circumcision made without hands' (Col. 2:11) to burial with Christ in baptism. Apostolic teaching therefore treats baptism as the entrance to the covenant, in which God does the cutting away and the candidate comes in faith.",
      assignment:
        'What did the council of Acts 15 decide about circumcision, and what evidence did Peter bring?',
      seealso: ['Covenant / Testament', 'Baptism', 'Abraham', 'Flesh'],
    },
    {
      id: 'seed',
      headword: 'Seed',
      words: [
        { lang: 'Hebrew', translit: 'zera', strong: 'H2233' },
        { lang: 'Greek', translit: 'sperma', strong: 'G4690' },
      ],
      pos: 'noun',
      meaning: 'What is sown; offspring, whether one descendant or all of them.',
      kjv: "'seed' of plants (Gen. 1:11) and of people (Gen. 22:18; Gal. 3:16); 'child' (Lev. 22:13); 'issue' (Matt. 22:25).",
      refs: ['Gen. 3:15', 'Gen. 4:25', 'Gen. 22:17-18', '2 Sam. 7:12', 'Rom. 1:3', 'Gal. 3:16', 'Gal. 3:29'],
      study:
        "Like the English word offspring, zera is singular in form whether it means one child, as Seth, or a people like the stars. Paul knows both uses: he narrows the seed to Christ in Gal. 3:16, and widens it to all who are Christ's before the chapter ends.",
      apostolic:
        'The deliverer is the seed of the woman, of Abraham and of David. His flesh was taken from our own stock and did not come down from heaven, so that he is kin to those he redeems.',
      assignment:
        'Follow the promise through Gen. 3:15, Gen. 22:18 and 2 Sam. 7:12. How does the line narrow each time?',
      seealso: ['Abraham', 'David', 'Promise', 'Virgin'],
    },
    {
      id: 'melchizedek',
      headword: 'Melchizedek',
      words: [
        { lang: 'Hebrew', translit: 'Malkiy-Tsedeq', strong: 'H4442' },
        { lang: 'Greek', translit: 'Melchisedek', strong: 'G3198' },
      ],
      pos: 'proper noun',
      meaning: 'King of righteousness; the king of Salem and priest who blessed Abram.',
      kjv: "'Melchizedek' in the Old Testament (Gen. 14:18), 'Melchisedec' in Hebrews (Heb. 5:6).",
      refs: ['Gen. 14:18-20', 'Ps. 110:4', 'Heb. 5:6', 'Heb. 7:1-3', 'Heb. 7:17'],
      study:
        "He has three verses in Genesis and one in the Psalms. Hebrews argues from his name, his city and the silence of the record: in a book of genealogies he has none, and no death is reported. He is 'made like unto the Son of God' (Heb. 7:3), which is the language of comparison.",
      apostolic:
        'Under the law the throne belonged to Judah and the altar to Levi. In Jesus the two offices meet, and because he lives for ever his priesthood passes to no successor.',
      assignment:
        "How does Heb. 7:4-10 prove from a tithe and a blessing that this priesthood is greater than Levi's?",
      seealso: ['High Priest', 'Most High', 'Abraham', 'Jerusalem'],
    },
    {
      id: 'birthright',
      headword: 'Birthright',
      words: [
        { lang: 'Hebrew', translit: 'bekowrah', strong: 'H1062' },
        { lang: 'Greek', translit: 'prototokia', strong: 'G4415' },
      ],
      pos: 'noun',
      meaning: 'The rank and the larger inheritance of the eldest son.',
      kjv: "'birthright' (Gen. 25:31; Heb. 12:16); 'the right of the firstborn' (Deut. 21:17); of animals, 'firstlings' (Gen. 4:4).",
      refs: ['Gen. 25:31-34', 'Gen. 27:36', 'Deut. 21:17', '1 Chr. 5:1-2', 'Heb. 12:16'],
      study:
        "The law gave the eldest a double portion, but the right could be sold, as by Esau, or forfeited, as by Reuben. In Hebrew bekorah, birthright, and berakah, blessing, have the same consonants in a different order, and Esau's complaint in Gen. 27:36 rings one against the other.",
      apostolic:
        'Hebrews calls Esau profane, a man to whom nothing was sacred when he was hungry. An inheritance in the truth is seldom renounced outright; it is traded for something small that can be had at once.',
      assignment: "Gen. 25:34 tells Esau's part in five quick verbs. What does their pace say about him?",
      seealso: ['Firstborn', 'Jacob / Israel', 'Adoption'],
    },
    {
      id: 'lovingkindness',
      headword: 'Lovingkindness',
      words: [{ lang: 'Hebrew', translit: 'chesed', strong: 'H2617' }],
      pos: 'noun',
      meaning: 'Loyal love: kindness that keeps faith and goes beyond what is owed.',
      kjv: "Most often 'mercy' (Ps. 136:1); also 'kindness' (2 Sam. 9:1), 'lovingkindness' (Ps. 63:3) and 'goodness' (Exod. 34:6).",
      refs: [
        'Exod. 34:6-7',
        'Ruth 3:10',
        '2 Sam. 9:1',
        'Ps. 63:3',
        'Ps. 136',
        'Lam. 3:22',
        'Hos. 6:6',
        'Mic. 6:8',
      ],
      study:
        'Chesed is something one does, usually for a person to whom one is bound and who cannot help himself. It is often paired with truth, that is, reliability. No English word holds both the warmth and the steadfastness, which is why the translators needed so many.',
      apostolic:
        'When the LORD proclaimed his name to Moses, he said that he abounds in this. A people who bear his name should be known for it, since he desires it more than sacrifice.',
      assignment:
        "Read 2 Samuel 9 with 1 Sam. 20:14-15. What does David's kindness owe to an oath, and where does it exceed it?",
      seealso: ['Mercy', 'Covenant / Testament', 'Grace', 'Love / Charity'],
    },
    {
      id: 'kinsman-redeemer',
      headword: 'Kinsman-Redeemer',
      words: [{ lang: 'Hebrew', translit: 'gaal', strong: 'H1350' }],
      pos: 'verb/noun',
      meaning: 'To act as next of kin: to buy back a relative or his land, or to avenge his blood.',
      kjv: "'redeem' (Lev. 25:25), 'redeemer' (Job 19:25), 'kinsman' (Ruth 3:12), and 'avenger' of blood (Num. 35:12).",
      refs: ['Exod. 6:6', 'Lev. 25:25', 'Lev. 25:47-49', 'Ruth 3:9', 'Ruth 4:4-6', 'Job 19:25', 'Isa. 44:6'],
      study:
        'The goel stepped in when a member of the family had lost land, freedom or life. He needed the relationship, the means and the will; the nearer kinsman in Ruth drew back at the cost. When God takes this title in Isaiah, he is calling Israel his own family.',
      apostolic:
        "The Redeemer of Isa. 44:6 says that beside him there is no God. To do a kinsman's part he did not send a stranger: he took flesh and blood himself, and is not ashamed to call us brethren.",
      assignment: 'In Ruth 4:1-10, why is the nearer kinsman first willing and then unwilling?',
      seealso: ['Redemption', 'Saviour', 'Bethlehem', 'Seed'],
    },
    {
      id: 'promise',
      headword: 'Promise',
      words: [{ lang: 'Greek', translit: 'epangelia', strong: 'G1860' }],
      pos: 'noun',
      meaning: 'An announcement of what one will do; a pledge, and the thing pledged.',
      kjv: "'promise' (Acts 2:39); in the plural, of the things sworn to the fathers, 'the promises' (Rom. 9:4).",
      refs: ['Luke 24:49', 'Acts 1:4', 'Acts 2:33', 'Acts 2:39', 'Rom. 4:20-21', '2 Cor. 1:20', 'Gal. 3:18'],
      study:
        'Hebrew has no special verb for promising: God simply speaks, and that is enough. In the New Testament this noun is nearly always used of him. Paul sets it against law, because what rests on a promise depends on the giver and what rests on a law depends on the doer.',
      apostolic:
        'From the end of Luke to Acts 2 the promise is one definite gift, the Holy Ghost. Peter extends it to his hearers, their children and all that are afar off, and sets no date at which it lapses.',
      assignment:
        'Read Luke 24:49, Acts 1:4, Acts 2:33 and Acts 2:39 in order. Who gives the promise, and who may have it?',
      seealso: ['Abraham', 'Covenant / Testament', 'Holy Ghost / Holy Spirit', 'Earnest'],
    },
  ],
};
