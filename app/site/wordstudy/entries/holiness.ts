/*
 * Holds one category of a Bible word-study dictionary as plain data: a label and an array of
 * entries, with no functions and nothing computed on load. Each entry takes a headword from its
 * Greek or Hebrew words, through their King James renderings and verse references, to study notes,
 * an application and a closing question. Entries are tied together by the text of their
 * cross-references, not by object links, so a reader has to match strings to follow one. The
 * import is type-only and is erased when compiled, so this module loads nothing from the
 * dictionary module at run time and cannot form a runtime import cycle with it.
 */
import type { Category } from '../dictionary';

/**
 * The Category annotation makes the compiler check every literal here, but not the strings inside.
 * Cross-references in seealso repeat a headword, not an id: 'Love / Charity' under world matches
 * the entry whose id is 'love', so rewording a headword means updating each seealso that quotes
 * it. Links need not be mutual: modesty lists 'Temperance', while temperance does not list
 * 'Modesty'. Ids are unique within this array. Strong's numbers keep their prefix in step with
 * lang, G for Greek and H for Hebrew, and refs follow Bible book order. The const fixes only the
 * binding; importers share one mutable object.
 */
export const holiness: Category = {
  label: 'Holiness & Christian Living',
  entries: [
    {
      id: 'holiness',
      headword: 'Holiness / Sanctification',
      words: [
        { lang: 'Greek', translit: 'hagiasmos', strong: 'G38' },
        { lang: 'Hebrew', translit: 'qodesh', strong: 'H6944' },
      ],
      pos: 'noun',
      meaning: 'The state of being set apart for God, and the purity that befits it.',
      kjv: "Hagiasmos is five times 'holiness' (Heb. 12:14) and five times 'sanctification' (1 Thess. 4:3); qodesh is 'holy' (Exod. 3:5), 'holiness' (Exod. 28:36) and 'sanctuary' (Ps. 150:1).",
      refs: [
        'Exod. 3:5',
        'Exod. 28:36',
        'Ps. 29:2',
        'Rom. 6:22',
        '1 Cor. 1:30',
        '1 Thess. 4:3-7',
        'Heb. 12:14',
        '1 Pet. 1:15-16',
      ],
      study:
        'Ground, days and pots can be holy, so the first idea is belonging to God; the opposite is common. Because of what he is like, belonging to him is also moral. Holy, saint, hallow and sanctify are one family in Greek, and believers are called saints before they are told to behave as such.',
      apostolic:
        "Holiness is the Spirit's work and our pursuit. It reaches the heart, the tongue, the body and its dress, and it is the fruit of being saved and never the price.",
      assignment:
        'Leviticus 19 begins with a call to be holy. Which areas of ordinary life does the chapter go on to touch?',
      seealso: ['Holy One', 'Separation', 'Modesty', 'Holy Ghost / Holy Spirit'],
    },
    {
      id: 'love',
      headword: 'Love / Charity',
      words: [
        { lang: 'Greek', translit: 'agape', strong: 'G26' },
        { lang: 'Greek', translit: 'agapao', strong: 'G25' },
        { lang: 'Greek', translit: 'phileo', strong: 'G5368' },
        { lang: 'Hebrew', translit: 'ahab', strong: 'H157' },
      ],
      pos: 'noun/verb',
      meaning: "Devotion that seeks another's good; affection.",
      kjv: "Agape is 'love' (1 John 4:8) and 'charity' (1 Cor. 13:13); phileo is 'love' (John 21:17) and 'kiss' (Luke 22:47); ahab is 'love' (Deut. 6:5).",
      refs: [
        'Lev. 19:18',
        'Deut. 6:5',
        'John 3:16',
        'John 5:20',
        'John 13:35',
        'John 21:15-17',
        'Rom. 5:5-8',
        '1 Cor. 13',
        '1 John 4:8-10',
      ],
      study:
        'Agape is not by itself a word for divine love. Its verb, agapao, says that God so loved the world, but also that Demas loved it; and phileo is used of the Father loving the Son. What gives Christian love its meaning is an event, as John says: herein is love, that he sent his Son. Charity in the KJV is this word, and does not mean alms.',
      apostolic:
        'Paul put his chapter on love in the middle of his teaching on spiritual gifts. The love of God is poured into the heart by the same Holy Ghost, and without it tongues are so much noise.',
      assignment:
        'Which fault of the Corinthians, known from the rest of the letter, lies behind each phrase of 1 Cor. 13:4-7?',
      seealso: ['Lovingkindness', 'Fruit of the Spirit', 'Spiritual Gifts', 'Fellowship'],
    },
    {
      id: 'peace',
      headword: 'Peace',
      words: [
        { lang: 'Hebrew', translit: 'shalowm', strong: 'H7965' },
        { lang: 'Greek', translit: 'eirene', strong: 'G1515' },
      ],
      pos: 'noun',
      meaning: 'Wholeness and well-being; harmony between those who might be at odds.',
      kjv: "'peace' (Num. 6:26; John 14:27); shalom is also 'well' (2 Kgs. 4:26), 'welfare' (Gen. 43:27) and 'prosperity' (Ps. 35:27).",
      refs: [
        'Num. 6:26',
        'Isa. 9:6',
        'Isa. 26:3',
        'Jer. 6:14',
        'John 14:27',
        'Rom. 5:1',
        'Eph. 2:14-17',
        'Phil. 4:7',
      ],
      study:
        "Shalom is so much wider than the absence of fighting that David can ask after the shalom of the war (2 Sam. 11:7). The 'perfect peace' of Isa. 26:3 is the word said twice. False prophets also said it twice, over a wound that they had not treated.",
      apostolic:
        'The Prince of Peace made peace by his blood, and in the same act broke down the wall between Jew and Gentile. A church cannot claim the one and keep up walls of its own.',
      assignment:
        'How does the peace of Rom. 5:1 differ from that of Phil. 4:6-7, and which depends on the other?',
      seealso: ['Jehovah-shalom', 'Reconciliation', 'Fruit of the Spirit', 'Sabbath'],
    },
    {
      id: 'humility',
      headword: 'Humility',
      words: [
        { lang: 'Greek', translit: 'tapeinophrosyne', strong: 'G5012' },
        { lang: 'Hebrew', translit: 'anavah', strong: 'H6038' },
      ],
      pos: 'noun',
      meaning: 'Lowliness of mind; a true estimate of oneself before God.',
      kjv: "'humility' (Prov. 15:33; 1 Pet. 5:5), 'lowliness of mind' (Phil. 2:3), 'meekness' (Zeph. 2:3).",
      refs: [
        'Prov. 15:33',
        'Prov. 22:4',
        'Acts 20:19',
        'Phil. 2:3',
        'Col. 2:23',
        'Col. 3:12',
        '1 Pet. 5:5-6',
      ],
      study:
        'To Greek moralists a low mind was a servile one and no virtue. The Hebrew is related to the word for the poor and afflicted, who have only God to look to. Colossians knows a counterfeit, a show of self-abasement that leaves a man puffed up.',
      apostolic:
        "Peter, who had seen Jesus tie on a towel, says to be 'clothed with humility' (1 Pet. 5:5). Those who have received much truth have the most need of it, since all they have was given.",
      assignment: 'What does Jesus know about himself in John 13:3, and what does he do next?',
      seealso: ['Form of God', 'Deacon / Minister', 'Grace', 'Modesty'],
    },
    {
      id: 'separation',
      headword: 'Separation',
      words: [
        { lang: 'Hebrew', translit: 'badal', strong: 'H914' },
        { lang: 'Greek', translit: 'aphorizo', strong: 'G873' },
      ],
      pos: 'verb',
      meaning: 'To divide one thing from another; to mark off for a purpose.',
      kjv: "Badal is 'divided' (Gen. 1:4), 'severed' (Lev. 20:26), 'put difference' (Lev. 10:10); aphorizo is 'separate' (2 Cor. 6:17).",
      refs: [
        'Gen. 1:4',
        'Lev. 10:10',
        'Lev. 20:24-26',
        'Acts 13:2',
        'Rom. 1:1',
        '2 Cor. 6:14-18',
        'Gal. 2:12',
      ],
      study:
        'Creation proceeds by separating, and the priests were to carry on the work of telling things apart. The word has a to as well as a from: Paul is separated unto the gospel. It can also be a sin, as when Peter separated himself from Gentile brethren for fear of criticism.',
      apostolic:
        "God gives the reason himself: 'that ye should be mine' (Lev. 20:26). A separated life withdraws from what is unclean while staying within reach of people, as Jesus did at the tables of sinners.",
      assignment:
        'What kind of separation does Paul require in 1 Cor. 5:9-13, and what kind does he say he never meant?',
      seealso: ['Holiness / Sanctification', 'World', 'Babylon', 'Church'],
    },
    {
      id: 'modesty',
      headword: 'Modesty',
      words: [
        { lang: 'Greek', translit: 'kosmios', strong: 'G2887' },
        { lang: 'Greek', translit: 'aidos', strong: 'G127' },
        { lang: 'Greek', translit: 'sophrosyne', strong: 'G4997' },
      ],
      pos: 'adjective',
      meaning:
        'Kosmios: well-ordered, becoming. Aidos: a sense of what is shameful. Sophrosyne: soundness of mind.',
      kjv: "'modest', 'shamefacedness' and 'sobriety' (1 Tim. 2:9); kosmios is also 'of good behaviour' (1 Tim. 3:2).",
      refs: ['Acts 26:25', '1 Tim. 2:8-10', '1 Tim. 3:2', 'Heb. 12:28', '1 Pet. 3:3-5'],
      study:
        "Paul's examples are of display: elaborate hair, gold, pearls and expense. Shamefacedness was first printed shamefastness, being held fast by a sense of honour, and has nothing to do with a downcast look. The same adjective is required of a bishop, so the virtue is not for women only.",
      apostolic:
        'Apostolic people take these verses as instruction for today, and dress so as neither to expose the body nor to advertise wealth. The apostles spend as many words on what to put on: good works, and a meek and quiet spirit.',
      assignment:
        'What do 1 Tim. 2:9-10 and 1 Pet. 3:3-4 both set aside, and what does each put in its place?',
      seealso: ['Holiness / Sanctification', 'Temperance', 'Humility', 'World'],
    },
    {
      id: 'temperance',
      headword: 'Temperance',
      words: [{ lang: 'Greek', translit: 'enkrateia', strong: 'G1466' }],
      pos: 'noun',
      meaning: "Self-control; mastery of one's appetites.",
      kjv: "'temperance' (Acts 24:25; Gal. 5:23; 2 Pet. 1:6).",
      refs: ['Prov. 25:28', 'Acts 24:25', '1 Cor. 9:25-27', 'Gal. 5:22-23', '2 Pet. 1:5-6'],
      study:
        "The English word was later narrowed to drink, but the Greek covers every desire, and its verb describes an athlete in training. Paul chose it as a subject before Felix, who had taken another man's wife, and Felix trembled.",
      apostolic:
        "Philosophers prized it as a man's own achievement; Paul lists it as fruit of the Spirit. One sign of being under God's control is that a person has gained control of himself.",
      assignment:
        'It is fruit in Galatians and something to be added with diligence in 2 Peter. How do both apply to one habit of yours?',
      seealso: ['Fruit of the Spirit', 'Flesh', 'Fasting', 'Patience / Longsuffering'],
    },
    {
      id: 'flesh',
      headword: 'Flesh',
      words: [{ lang: 'Greek', translit: 'sarx', strong: 'G4561' }],
      pos: 'noun',
      meaning: 'The substance of the body; human nature in its frailty; that nature as it resists God.',
      kjv: "'flesh' (John 1:14; Gal. 5:17); 'carnal' (Rom. 8:7).",
      refs: ['Matt. 26:41', 'John 1:14', 'John 3:6', 'Rom. 7:18', 'Rom. 8:3-9', 'Gal. 2:20', 'Gal. 5:16-24'],
      study:
        'Few words depend more on context. The Word was made flesh without sin, and Paul lives in the flesh by faith; yet they that are in the flesh cannot please God. The bad sense is not the body as such, for its works include envy and strife, and Paul counts his religious record under it.',
      apostolic:
        "Rules can restrain the flesh but cannot cure it. The promise is, 'Walk in the Spirit, and ye shall not fulfil the lust of the flesh' (Gal. 5:16), and the order of the two clauses matters.",
      assignment: 'Sort the works of the flesh in Gal. 5:19-21 into groups. Which group is the longest?',
      seealso: ['Sin', 'Fruit of the Spirit', 'Manifest', 'Circumcision'],
    },
    {
      id: 'world',
      headword: 'World',
      words: [{ lang: 'Greek', translit: 'kosmos', strong: 'G2889' }],
      pos: 'noun',
      meaning: 'An ordered whole: the creation, mankind, or human society organised without God.',
      kjv: "'world' (John 3:16); once, in its oldest sense of arrangement, 'adorning' (1 Pet. 3:3).",
      refs: [
        'John 1:10',
        'John 3:16',
        'John 16:33',
        'John 17:14-18',
        'James 4:4',
        '1 John 2:15-17',
        '1 John 5:4',
      ],
      study:
        "John can use it in three senses in a sentence: he was in the world, the world was made by him, and the world knew him not. Where the KJV has 'conformed to this world' (Rom. 12:2) or 'the end of the world' (Matt. 28:20), the Greek is aion, the age.",
      apostolic:
        'God loved the world and we are told not to love it; the one love gives itself for people, the other wants what they have. John locates worldliness in desire and pride, where no list of forbidden places can fully reach it.',
      assignment:
        'Compare the three things in 1 John 2:16 with what Eve saw in Gen. 3:6. Where do you meet each today?',
      seealso: ['Separation', 'Flesh', 'Babylon', 'Love / Charity'],
    },
    {
      id: 'conscience',
      headword: 'Conscience',
      words: [{ lang: 'Greek', translit: 'syneidesis', strong: 'G4893' }],
      pos: 'noun',
      meaning: "Knowledge shared with oneself; the inward witness that judges one's conduct.",
      kjv: "'conscience' (Acts 24:16); in 'no more conscience of sins' (Heb. 10:2) it means consciousness.",
      refs: [
        'Acts 24:16',
        'Rom. 2:15',
        '1 Cor. 8:7-12',
        '1 Tim. 1:19',
        '1 Tim. 4:2',
        'Heb. 9:14',
        '1 Pet. 3:21',
      ],
      study:
        "Hebrew says instead that David's heart smote him. Conscience is a witness and not the lawgiver: it can be weak, defiled or seared, and Paul's was clear while he persecuted the church. Even so he will not have anyone pushed into acting against it.",
      apostolic:
        'Only the blood of Christ purges the conscience, and Peter connects a good one with baptism. After that it is to be taught by Scripture, kept tender, and respected in a brother whose scruples differ.',
      assignment: 'In 1 Corinthians 8, who is right about the meat, and who is asked to give way?',
      seealso: ['Blood', 'Baptism', 'Holiness / Sanctification', 'Law'],
    },
    {
      id: 'patience',
      headword: 'Patience / Longsuffering',
      words: [
        { lang: 'Greek', translit: 'hypomone', strong: 'G5281' },
        { lang: 'Greek', translit: 'makrothymia', strong: 'G3115' },
      ],
      pos: 'noun',
      meaning: 'Hypomone: endurance under a load. Makrothymia: slowness to anger.',
      kjv: "Hypomone is 'patience' (Heb. 12:1) or 'patient continuance' (Rom. 2:7); makrothymia is mostly 'longsuffering' (Gal. 5:22).",
      refs: ['Luke 8:15', 'Rom. 5:3-4', 'Col. 1:11', 'Heb. 6:12', 'Heb. 12:1', 'James 1:3-4', '2 Pet. 3:15'],
      study:
        'As a rule the first bears with circumstances and the second with people. Neither is mere waiting, since a race can be run with patience. Job is the example of it, although he complained at length: what he did not do was let go.',
      apostolic:
        "Paul prays that the Colossians may be strengthened with all might, and the purpose of so much power is 'all patience and longsuffering with joyfulness' (Col. 1:11). Lasting is as much the Spirit's work as a miracle is.",
      assignment: 'What does each of the three examples in James 5:7-11 have to wait for?',
      seealso: ['Tribulation', 'Hope', 'Fruit of the Spirit', 'Temperance'],
    },
  ],
};
