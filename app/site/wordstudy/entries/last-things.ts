/*
 * Supplies the dictionary's category on the end of the age as a single constant, with fifteen
 * entries from the day of the LORD to the second death. It is static content without logic, so a
 * change here alters what readers see and not how anything runs. Each entry pairs Hebrew or Greek
 * words with their KJV renderings, then builds on them in the study, apostolic and assignment
 * texts, so a change to one word can leave the prose below it out of step. The entries lean on one
 * another through seealso, and those links need not be mutual: Hell points to Heaven, but Heaven
 * does not point back.
 */
import type { Category } from '../dictionary';

/**
 * Matching by headword depends on exact capitals and punctuation: 'Day of the LORD' and 'Coming of
 * the Lord' differ in the last word, and the latter's id is just 'coming'. The words list may hold
 * one item or several, in either language order; Wrath puts Greek first. Its translit spellings
 * differ from those in the prose, so searching for 'sheowl' misses 'Sheol'. Each refs list follows
 * Bible order, so a new verse belongs in its place, not at the end. It is a selection, not an
 * index: the Crown assignment cites 1 Pet. 5:4, which its refs omit. Text containing apostrophes
 * sits in double quotes to avoid escaping.
 */
export const lastThings: Category = {
  label: 'Last Things & Judgment',
  entries: [
    {
      id: 'day-of-the-lord',
      headword: 'Day of the LORD',
      words: [
        { lang: 'Hebrew', translit: 'yowm', strong: 'H3117' },
        { lang: 'Greek', translit: 'hemera', strong: 'G2250' },
      ],
      pos: 'noun',
      meaning: 'The time when God steps in openly to judge and to save.',
      kjv: "'the day of the LORD' (Isa. 13:6); in Paul also 'the day of Jesus Christ' (Phil. 1:6).",
      refs: [
        'Isa. 13:6',
        'Joel 2:31',
        'Amos 5:18-20',
        'Zeph. 1:14-15',
        'Mal. 4:5',
        'Phil. 1:6',
        '1 Thess. 5:2',
        '2 Pet. 3:10',
      ],
      study:
        "Day here is an occasion, as in the day of battle. Amos's hearers looked forward to it and were told that it would be darkness for them. The prophets apply the phrase to a plague of locusts and to the fall of Babylon or Jerusalem, each a rehearsal of the last.",
      apostolic:
        'What the prophets called the day of Jehovah, Paul calls the day of the Lord Jesus. Joel places the outpouring of the Spirit before it, and so the time in which we live is the time for calling on his name.',
      assignment:
        'Why is the day delayed, according to 2 Pet. 3:8-14, and how should those who expect it live?',
      seealso: ['Coming of the Lord', 'Judgment', 'Wrath', 'Jehovah / LORD'],
    },
    {
      id: 'judgment',
      headword: 'Judgment',
      words: [
        { lang: 'Hebrew', translit: 'mishpat', strong: 'H4941' },
        { lang: 'Greek', translit: 'krisis', strong: 'G2920' },
        { lang: 'Greek', translit: 'bema', strong: 'G968' },
      ],
      pos: 'noun',
      meaning: "A judge's decision; the justice that he upholds; bema is the platform where he sits.",
      kjv: "Mishpat is 'judgment' (Eccl. 12:14) and 'right' (Gen. 18:25); krisis is 'judgment' (Heb. 9:27) and 'condemnation' (John 5:24); bema is 'judgment seat' (2 Cor. 5:10).",
      refs: [
        'Gen. 18:25',
        'Eccl. 12:14',
        'Amos 5:24',
        'John 5:22-29',
        'Acts 17:31',
        '2 Cor. 5:10',
        'Heb. 9:27',
        'Rev. 20:12',
      ],
      study:
        "In the Old Testament judgment is often what the widow longs for, and where the KJV says to do judgment we would say justice. That is why the trees rejoice when God comes to judge the earth. The bema was no mere prize stand; Pilate sat on one, and Paul had been brought before Gallio's.",
      apostolic:
        'All judgment is committed to the one who died for the accused. Those who are in him are free from condemnation, and will still give an account of what they did with their lives.',
      assignment: 'What is tested in 1 Cor. 3:11-15, and what may be lost even by one who is saved?',
      seealso: ['Day of the LORD', 'Justify', 'Wrath', 'Second Death'],
    },
    {
      id: 'hell',
      headword: 'Hell',
      words: [
        { lang: 'Hebrew', translit: 'sheowl', strong: 'H7585' },
        { lang: 'Greek', translit: 'haides', strong: 'G86' },
        { lang: 'Greek', translit: 'geenna', strong: 'G1067' },
      ],
      pos: 'noun',
      meaning: 'Sheol and Hades: the realm of the dead. Gehenna: the place of final punishment.',
      kjv: "Sheol is 'hell' (Ps. 16:10), 'grave' (Gen. 37:35) or 'pit' (Num. 16:30); Hades is 'hell' (Acts 2:27), once 'grave' (1 Cor. 15:55); Gehenna is 'hell' (Matt. 10:28).",
      refs: [
        'Gen. 37:35',
        'Ps. 16:10',
        'Matt. 10:28',
        'Mark 9:43-48',
        'Luke 16:23',
        'Acts 2:27-31',
        'Rev. 1:18',
        'Rev. 20:13-14',
      ],
      study:
        'One English word covers two different things. Jacob expected to go down to Sheol, and Christ was not left in Hades, which is itself destroyed at the end. Gehenna takes its name from the valley of Hinnom, where children had been burned to Molech; all but one of its uses are in sayings of Jesus.',
      apostolic:
        'The plainest warnings come from the one who went to the cross to make them unnecessary, and he spoke most of them to disciples and religious men. They should be preached as he gave them, and without relish.',
      assignment:
        'Look up which word is used in Matt. 5:22, Matt. 16:18 and Acts 2:31. How does it affect each verse?',
      seealso: ['Second Death', 'Judgment', 'Resurrection', 'Heaven'],
    },
    {
      id: 'heaven',
      headword: 'Heaven',
      words: [
        { lang: 'Hebrew', translit: 'shamayim', strong: 'H8064' },
        { lang: 'Greek', translit: 'ouranos', strong: 'G3772' },
      ],
      pos: 'noun',
      meaning: 'The sky; the place of the stars; the dwelling of God.',
      kjv: "'heaven' (Gen. 1:1; Matt. 6:9), 'air' (Matt. 6:26), 'sky' (Matt. 16:2).",
      refs: [
        'Gen. 1:1',
        '1 Kgs. 8:27',
        'Isa. 66:1',
        'Matt. 6:9-10',
        'Acts 1:11',
        'Phil. 3:20',
        '1 Pet. 1:4',
        'Rev. 21:1-3',
      ],
      study:
        "The Hebrew is always plural in form, so heaven and heavens are the translators' choice. Jews also used the word to avoid naming God, as the prodigal does in 'I have sinned against heaven' (Luke 15:18). It is his throne, and yet cannot contain him.",
      apostolic:
        "Paul's description of the life after death is short: to be with Christ. The last picture in the Bible is of the holy city coming down and God dwelling with men on a new earth.",
      assignment:
        'What is absent from the city of Revelation 21, and what takes the place of temple and sun?',
      seealso: ['Firmament', 'Kingdom of God', 'Hope', 'Jerusalem'],
    },
    {
      id: 'trumpet',
      headword: 'Trumpet',
      words: [
        { lang: 'Hebrew', translit: 'showphar', strong: 'H7782' },
        { lang: 'Greek', translit: 'salpinx', strong: 'G4536' },
      ],
      pos: 'noun',
      meaning: "The ram's horn, or a metal horn, blown as a signal.",
      kjv: "'trumpet' (Exod. 19:16; Matt. 24:31), 'cornet' (Ps. 98:6), 'trump' (1 Cor. 15:52).",
      refs: [
        'Exod. 19:16-19',
        'Lev. 25:9',
        'Isa. 27:13',
        'Joel 2:1',
        'Matt. 24:31',
        '1 Cor. 14:8',
        '1 Cor. 15:52',
        '1 Thess. 4:16',
      ],
      study:
        "The shofar has few notes and was made to be heard far off. It announced God's descent on Sinai, the jubilee, a new king and an approaching enemy, and Isaiah expects a great one to call the exiles home. The priests' silver trumpets of Numbers 10 have a different Hebrew name.",
      apostolic:
        'The last trump gathers up all those meanings at once. Until it sounds the church has its own signal to give, and an uncertain sound prepares no one.',
      assignment: 'What did the trumpet proclaim in Lev. 25:8-13, and how does that enrich 1 Cor. 15:52?',
      seealso: ['Caught Up', 'Coming of the Lord', 'Watchman', 'Resurrection'],
    },
    {
      id: 'wrath',
      headword: 'Wrath',
      words: [
        { lang: 'Greek', translit: 'orge', strong: 'G3709' },
        { lang: 'Hebrew', translit: 'aph', strong: 'H639' },
      ],
      pos: 'noun',
      meaning: 'Anger; in God, his settled opposition to evil.',
      kjv: "Orge is 'wrath' (Rom. 1:18) or 'anger' (Mark 3:5); aph is 'anger' (Ps. 103:8), and literally 'nostrils' (Gen. 2:7).",
      refs: [
        'Ps. 30:5',
        'Ps. 103:8',
        'Nah. 1:3',
        'John 3:36',
        'Rom. 1:18',
        'Rom. 5:9',
        '1 Thess. 1:10',
        'Rev. 6:16-17',
      ],
      study:
        'Hebrew places anger in the nose, and slow to anger is literally long of nostrils. Scripture says that God is love, and never that he is wrath; it is provoked, and has an object. In Romans 1 it works by letting people have what they have chosen, before the day when it is fully revealed.',
      apostolic:
        "Revelation speaks of 'the wrath of the Lamb' (Rev. 6:16), so the judge and the refuge are the same. Because vengeance is safe in his hands, believers can leave it there.",
      assignment: 'Three times in Rom. 1:24-28 God gives people up. To what, and in response to what?',
      seealso: ['Propitiation', 'Judgment', 'Day of the LORD', 'Mercy'],
    },
    {
      id: 'coming',
      headword: 'Coming of the Lord',
      words: [{ lang: 'Greek', translit: 'parousia', strong: 'G3952' }],
      pos: 'noun',
      meaning: 'Presence; an arrival, especially the state visit of a ruler.',
      kjv: "'coming' (1 Thess. 4:15); of Paul's own person, 'presence' (Phil. 2:12).",
      refs: [
        'Matt. 24:3',
        'Matt. 24:27',
        'Acts 1:11',
        '1 Cor. 15:23',
        '1 Thess. 4:15',
        'James 5:7-8',
        '2 Pet. 3:4',
        '1 John 2:28',
      ],
      study:
        'Paul uses parousia for the arrival of Titus, and cities used it for a visit of the emperor, when roads were mended and coins struck. The phrase second coming is not in the Bible, though Heb. 9:28 comes close. Of the Gospels only Matthew has the word, and he compares the event to lightning.',
      apostolic:
        "'This same Jesus' (Acts 1:11) will come, bodily and visibly. The apostles set no date, and nearly every time they mention it they draw a conclusion about patience, purity or comfort.",
      assignment:
        'Every chapter of 1 Thessalonians ends near this subject. What use is made of it each time?',
      seealso: ['Caught Up', 'Day of the LORD', 'Revelation', 'Hope'],
    },
    {
      id: 'caught-up',
      headword: 'Caught Up',
      words: [{ lang: 'Greek', translit: 'harpazo', strong: 'G726' }],
      pos: 'verb',
      meaning: 'To seize and carry off suddenly.',
      kjv: "'caught up' (1 Thess. 4:17), 'caught away' (Acts 8:39), 'pluck' (John 10:28), 'take him by force' (John 6:15).",
      refs: [
        'John 10:28-29',
        'John 14:3',
        'Acts 8:39',
        '1 Cor. 15:51-52',
        '2 Cor. 12:2-4',
        '1 Thess. 4:13-18',
        'Rev. 12:5',
      ],
      study:
        "The Latin Bible's rendering gave us the word rapture. The verb is used of a wolf with a sheep and of soldiers pulling Paul out of a mob; it tells of superior strength and says nothing of secrecy or timing. Paul brings it up to assure mourners that their dead will not be left out.",
      apostolic:
        "Apostolic believers differ on where this stands in the order of last things. They agree on the end of the sentence, 'so shall we ever be with the Lord' (1 Thess. 4:17), and on the need to be ready.",
      assignment:
        'Put the events of 1 Thess. 4:16-17 in order. What does Paul tell his readers to do with them?',
      seealso: ['Coming of the Lord', 'Trumpet', 'Resurrection', 'Tribulation'],
    },
    {
      id: 'resurrection',
      headword: 'Resurrection',
      words: [{ lang: 'Greek', translit: 'anastasis', strong: 'G386' }],
      pos: 'noun',
      meaning: 'A standing up again; the raising of the dead in the body.',
      kjv: "'resurrection' (John 11:25); 'rising again' (Luke 2:34).",
      refs: [
        'Dan. 12:2',
        'John 5:28-29',
        'John 11:25',
        'Acts 4:33',
        'Acts 24:15',
        'Rom. 6:5',
        '1 Cor. 15:12-22',
        'Phil. 3:10',
      ],
      study:
        'Many Greeks believed that the soul survives; it was this word that made the Athenians laugh. Martha expected it for everyone at the last day. What no one expected was that one man should rise ahead of the rest, as the first sheaf of the harvest. A spiritual body is one animated by the Spirit, and is no ghost.',
      apostolic:
        "God raised him up, and Jesus said of the temple of his body, 'I will raise it up' (John 2:19). The Spirit who did it lives in believers, so that they walk in newness of life before their own graves are opened.",
      assignment: "What would follow if Christ were not risen? List Paul's answers in 1 Cor. 15:14-19.",
      seealso: ['Quicken', 'Firstborn', 'Gospel', 'Eternal Life'],
    },
    {
      id: 'antichrist',
      headword: 'Antichrist',
      words: [{ lang: 'Greek', translit: 'antichristos', strong: 'G500' }],
      pos: 'noun',
      meaning: 'One who opposes Christ, or puts himself in his place.',
      kjv: "'antichrist' (1 John 2:22), 'antichrists' (1 John 2:18).",
      refs: ['Matt. 24:24', '2 Thess. 2:3-8', '1 John 2:18-22', '1 John 4:2-3', '2 John 1:7'],
      study:
        "The word is found only in John's letters, and not in Revelation. His readers had heard that one was coming; he tells them that there are many already, teachers who had left the church. The figure is commonly identified with Paul's man of sin and with the beast.",
      apostolic:
        'The mark that John gives is a denial that Jesus Christ has come in the flesh. Holding fast to the incarnation is a better safeguard than guessing at names in the news.',
      assignment: 'What do the antichrists deny in 1 John 2:18-27, and what two things protect the believer?',
      seealso: ['Discerning of Spirits', 'Anointing', 'Manifest', 'Christ / Messiah'],
    },
    {
      id: 'tribulation',
      headword: 'Tribulation',
      words: [{ lang: 'Greek', translit: 'thlipsis', strong: 'G2347' }],
      pos: 'noun',
      meaning: 'Pressure; distress that bears down from outside.',
      kjv: "'tribulation' (John 16:33), 'affliction' (2 Cor. 4:17), 'trouble' (2 Cor. 1:8), and of childbirth 'anguish' (John 16:21).",
      refs: [
        'Matt. 24:21',
        'John 16:33',
        'Acts 14:22',
        'Rom. 5:3',
        'Rom. 8:35',
        '2 Cor. 4:17',
        'Rev. 1:9',
        'Rev. 7:14',
      ],
      study:
        'Of its forty-five uses only a few concern the great distress of the end. The rest describe the common lot of Christians: prison, poverty, slander, anxiety for friends. It is what the world does to the saints, and should be kept distinct from the wrath of God.',
      apostolic:
        'Paul told new converts that they must pass through much of it, and Luke calls this confirming their souls. A gospel that promises exemption leaves people unready.',
      assignment: 'Trace the chain in Rom. 5:3-5. What keeps it from ending in disappointment?',
      seealso: ['Patience / Longsuffering', 'Hope', 'Wrath', 'Caught Up'],
    },
    {
      id: 'revelation',
      headword: 'Revelation',
      words: [{ lang: 'Greek', translit: 'apokalypsis', strong: 'G602' }],
      pos: 'noun',
      meaning: 'An uncovering; the disclosure of a truth or a person.',
      kjv: "'revelation' (Gal. 1:12), 'appearing' (1 Pet. 1:7), 'manifestation' (Rom. 8:19), 'coming' (1 Cor. 1:7).",
      refs: ['Rom. 8:19', '1 Cor. 1:7', 'Gal. 1:12', 'Eph. 1:17', '2 Thess. 1:7', '1 Pet. 1:13', 'Rev. 1:1'],
      study:
        "In English apocalypse has come to mean catastrophe, but the Greek means taking off a veil. Used of the Lord's return, it implies that he reigns already and will then be seen to. The last book's title is singular, and its first words name its subject and giver, Jesus Christ.",
      apostolic:
        'Flesh and blood did not show Peter who Jesus is, and Paul prays that believers may have the spirit of revelation in the knowledge of him. Such light opens what is written and never contradicts it.',
      assignment: 'What three things does Paul want the Ephesians to see in Eph. 1:17-19?',
      seealso: ['Mystery', 'Vision', 'Coming of the Lord', 'Manifest'],
    },
    {
      id: 'hope',
      headword: 'Hope',
      words: [{ lang: 'Greek', translit: 'elpis', strong: 'G1680' }],
      pos: 'noun',
      meaning: 'Expectation of good; the thing expected.',
      kjv: "'hope' (Rom. 8:24); once 'faith', where we are told to hold fast our profession (Heb. 10:23).",
      refs: [
        'Rom. 5:5',
        'Rom. 8:24-25',
        'Rom. 15:13',
        'Col. 1:27',
        'Titus 2:13',
        'Heb. 6:18-19',
        '1 Pet. 1:3',
        '1 John 3:3',
      ],
      study:
        "We say I hope when we are unsure. In the apostles the thing is unseen and still future, but as certain as the one who promised it, and so it can be called an anchor. Paul's description of the pagan world is that it had none.",
      apostolic:
        "The blessed hope is a person's appearing. John says that whoever has it purifies himself, which gives a way to tell hope from curiosity about the future.",
      assignment:
        'On what two unchangeable things does hope rest in Heb. 6:13-20, and where is the anchor fixed?',
      seealso: ['Faith', 'Coming of the Lord', 'Earnest', 'Patience / Longsuffering'],
    },
    {
      id: 'crown',
      headword: 'Crown',
      words: [
        { lang: 'Greek', translit: 'stephanos', strong: 'G4735' },
        { lang: 'Greek', translit: 'diadema', strong: 'G1238' },
      ],
      pos: 'noun',
      meaning: 'Stephanos: a wreath of victory or honour. Diadema: the band of a king.',
      kjv: "Both are 'crown': the wreath (2 Tim. 4:8), and in the plural the diadem (Rev. 19:12).",
      refs: [
        'Matt. 27:29',
        '1 Cor. 9:25',
        '1 Thess. 2:19',
        '2 Tim. 4:8',
        'James 1:12',
        'Rev. 2:10',
        'Rev. 4:10',
        'Rev. 19:12',
      ],
      study:
        "The winner at the games near Corinth received a wreath that was withering before he got home. This is the word for the believer's reward, and also for the crown of thorns. In the crown of life or of righteousness, the second noun probably tells what the prize consists of.",
      apostolic:
        "Paul's crown was the people he had won. The elders in heaven show what rewards are finally for, when they cast theirs before the throne.",
      assignment: 'To whom is a crown promised in 2 Tim. 4:8, James 1:12 and 1 Pet. 5:4?',
      seealso: ['Judgment', 'Temperance', 'Patience / Longsuffering', 'Glory'],
    },
    {
      id: 'second-death',
      headword: 'Second Death',
      words: [
        { lang: 'Greek', translit: 'thanatos', strong: 'G2288' },
        { lang: 'Greek', translit: 'deuteros', strong: 'G1208' },
      ],
      pos: 'noun',
      meaning: 'The final ruin that follows the judgment.',
      kjv: "'the second death', four times in Revelation (Rev. 2:11; Rev. 20:6; Rev. 20:14; Rev. 21:8).",
      refs: ['Matt. 10:28', 'Rev. 2:10-11', 'Rev. 20:6', 'Rev. 20:14-15', 'Rev. 21:8'],
      study:
        'John explains the phrase himself as the lake of fire. It is found also in the Aramaic paraphrases read in the synagogue, for exclusion from the world to come. Its first mention is a comfort, spoken to a church whose members were about to be killed: this one cannot hurt you.',
      apostolic:
        'Two verses before its last mention God offers the water of life freely to anyone who thirsts. The warning is written so that no reader need come to it.',
      assignment:
        'Who heads the list in Rev. 21:8, and why might that be, in a book written to the persecuted?',
      seealso: ['Hell', 'Judgment', 'Eternal Life', 'Resurrection'],
    },
  ],
};
