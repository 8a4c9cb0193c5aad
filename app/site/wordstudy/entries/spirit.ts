/*
 * Supplies one category of a Bible word-study dictionary as a single typed object literal, with no
 * functions and no logic. Each entry carries its source-language words, a short meaning, samples
 * of KJV renderings, verse references, two paragraphs of commentary and a question for the reader.
 * Entries relate to one another through the strings in seealso, which name headwords and not ids.
 * The import is type-only and is erased when compiled, so this module does not load the dictionary
 * module at run time, and an import in the opposite direction would not create a runtime cycle
 * through this line.
 */
import type { Category } from '../dictionary';

/**
 * Cross-references repeat a headword exactly, so renaming one means editing the entries that cite
 * it: 'Holy Ghost / Holy Spirit' appears in the seealso of seven others here. The id can differ
 * from a slug of the headword, as 'interpretation' does for 'Interpretation of Tongues'. Some
 * seealso names, such as 'Born Again', have no entry in this category. Keep words an array even
 * for a single term, and match the Strong's prefix to lang: G4151 is Greek, H7307 Hebrew. Each
 * refs list runs in Bible order, so a new Luke verse goes between Matthew and Acts.
 */
export const spirit: Category = {
  label: 'Spirit & Gifts',
  entries: [
    {
      id: 'holy-ghost',
      headword: 'Holy Ghost / Holy Spirit',
      words: [
        { lang: 'Greek', translit: 'pneuma', strong: 'G4151' },
        { lang: 'Greek', translit: 'hagios', strong: 'G40' },
        { lang: 'Hebrew', translit: 'ruwach', strong: 'H7307' },
      ],
      pos: 'title',
      meaning: 'Wind, breath, spirit; God himself, present and at work.',
      kjv: "Pneuma is 'Ghost' (Acts 2:4), 'Spirit' (John 4:24) and 'wind' (John 3:8); ruach is 'Spirit' (Gen. 1:2), 'wind' (Gen. 8:1) and 'breath' (Ezek. 37:5).",
      refs: [
        'Gen. 1:2',
        'Ezek. 36:27',
        'Joel 2:28-29',
        'John 7:38-39',
        'Acts 2:4',
        'Acts 2:38',
        'Acts 19:2',
        'Rom. 8:9-11',
        '2 Cor. 3:17',
      ],
      study:
        'Ghost is simply the older English for spirit, and the Greek is the same under both. In each language one word serves for moving air and for unseen life, which Ezekiel 37 and John 3 turn to account. The Spirit speaks and can be grieved, and to lie to him is to lie to God.',
      apostolic:
        'God is holy and God is a Spirit; the Holy Ghost is that one God giving himself to live in people. Paul calls him the Spirit of God and the Spirit of Christ in a single verse, and expects believers to know whether they have received him.',
      assignment: 'By how many names is the one who dwells in the believer called in Rom. 8:9-11?',
      seealso: ['Comforter', 'Tongues', 'Filled', 'Pentecost', 'Born Again'],
    },
    {
      id: 'anointing',
      headword: 'Anointing',
      words: [
        { lang: 'Hebrew', translit: 'mashach', strong: 'H4886' },
        { lang: 'Greek', translit: 'chrisma', strong: 'G5545' },
      ],
      pos: 'verb/noun',
      meaning: 'To smear with oil, and so consecrate; the endowment of the Spirit that the oil signified.',
      kjv: "'anoint' (Exod. 30:30), 'anointed' (Isa. 61:1); chrisma is 'unction' (1 John 2:20) and 'anointing' (1 John 2:27).",
      refs: [
        'Exod. 30:30-32',
        '1 Sam. 16:13',
        'Ps. 45:7',
        'Isa. 61:1',
        'Luke 4:18',
        '2 Cor. 1:21',
        '1 John 2:20',
        '1 John 2:27',
      ],
      study:
        'Oil was poured on priests, kings and the furniture of the tabernacle, and the recipe might not be copied. With David the sign and the Spirit came together. The noun chrisma occurs only in 1 John, where those who have it are set against the antichrists.',
      apostolic:
        'We often speak of the anointing as something that comes on a preacher. John says that ordinary believers have it, that it stays, and that its effect is to keep them in the truth they heard at first.',
      assignment:
        'For what tasks is the speaker anointed in Isa. 61:1-3, and where does Jesus stop reading in Luke 4:18-20?',
      seealso: ['Christ / Messiah', 'Holy Ghost / Holy Spirit', 'Healing', 'Antichrist'],
    },
    {
      id: 'comforter',
      headword: 'Comforter',
      words: [{ lang: 'Greek', translit: 'parakletos', strong: 'G3875' }],
      pos: 'title',
      meaning: "One called to another's side: a helper, an advocate.",
      kjv: "'Comforter' four times in John (John 14:16); 'advocate' once (1 John 2:1).",
      refs: ['John 14:16-18', 'John 14:26', 'John 15:26', 'John 16:7-14', '1 John 2:1'],
      study:
        'The word was used of a friend who spoke up for someone in court. Comfort in older English still had its sense of strengthening. What this helper does is to teach, remind, testify and convict, and there is little about soothing. Another Comforter implies that they had one already.',
      apostolic:
        "Having promised another, Jesus says, 'I will not leave you comfortless: I will come to you' (John 14:18). Apostolic teaching finds the difference in the manner of his presence: he had been with them in flesh and would be in them as Spirit.",
      assignment: 'Why is it better for the disciples that Jesus should go away, according to John 16:7-15?',
      seealso: ['Holy Ghost / Holy Spirit', 'Promise', 'Witness', 'Mediator'],
    },
    {
      id: 'tongues',
      headword: 'Tongues',
      words: [{ lang: 'Greek', translit: 'glossa', strong: 'G1100' }],
      pos: 'noun',
      meaning: 'The tongue; a language; speech in a language that the speaker has not learned.',
      kjv: "'tongue' (James 3:5), 'other tongues' (Acts 2:4); in 'unknown tongue' (1 Cor. 14:2) the translators supplied the adjective.",
      refs: [
        'Isa. 28:11',
        'Mark 16:17',
        'Acts 2:4-11',
        'Acts 10:44-46',
        'Acts 19:6',
        '1 Cor. 12:10',
        '1 Cor. 14:2-5',
        '1 Cor. 14:27-28',
        '1 Cor. 14:39',
      ],
      study:
        'At Pentecost the languages were recognised by visitors, and the subject was the works of God. At Corinth no one present understood, and the speech was prayer and thanksgiving. In both the person does the speaking while the Spirit gives the utterance, and Paul assumes that a speaker can keep silent.',
      apostolic:
        'Apostolic churches hold tongues to be the first outward sign of receiving the Holy Ghost, as it was the proof that satisfied Peter at Caesarea. They distinguish that sign from the gift used in the assembly, which not all have and which needs an interpreter.',
      assignment:
        'How did the onlookers know that the Spirit had been given in Acts 2, Acts 10 and Acts 19? What is implied in Acts 8:17-18?',
      seealso: [
        'Holy Ghost / Holy Spirit',
        'Pentecost',
        'Interpretation of Tongues',
        'Spiritual Gifts',
        'Babel',
      ],
    },
    {
      id: 'pentecost',
      headword: 'Pentecost',
      words: [{ lang: 'Greek', translit: 'pentekoste', strong: 'G4005' }],
      pos: 'proper noun',
      meaning: 'The fiftieth day; the Greek name of the feast of weeks.',
      kjv: "'Pentecost' (Acts 2:1); the Old Testament calls it 'the feast of weeks' (Deut. 16:10).",
      refs: ['Lev. 23:15-17', 'Deut. 16:9-11', 'Acts 2:1-4', 'Acts 2:16-17', 'Acts 20:16', '1 Cor. 16:8'],
      study:
        'Seven weeks were counted from the first sheaf at passover time, and then two loaves of the new wheat were offered. It was a pilgrim feast, which accounts for the crowd from every nation. Jewish tradition came to keep it as the anniversary of Sinai, though the law does not say so.',
      apostolic:
        "The church began on a day of firstfruits, and firstfruits promise more of the same. Years afterward Peter's test of a Gentile household was that the Holy Ghost fell on them 'as on us at the beginning' (Acts 11:15).",
      assignment: 'The crowd asks two questions in Acts 2:12 and Acts 2:37. How does Peter answer each?',
      seealso: ['Holy Ghost / Holy Spirit', 'Tongues', 'Promise', 'Mount Sinai', 'Church'],
    },
    {
      id: 'spiritual-gifts',
      headword: 'Spiritual Gifts',
      words: [{ lang: 'Greek', translit: 'charisma', strong: 'G5486' }],
      pos: 'noun',
      meaning: 'A gift of grace; an ability that God gives for the good of others.',
      kjv: "'gifts' (1 Cor. 12:4), 'spiritual gift' (Rom. 1:11), 'free gift' (Rom. 5:16).",
      refs: [
        'Rom. 6:23',
        'Rom. 12:6-8',
        '1 Cor. 1:7',
        '1 Cor. 12:4-11',
        '1 Cor. 12:31',
        '2 Tim. 1:6',
        '1 Pet. 4:10',
      ],
      study:
        'Charisma is formed from charis, grace, and is used of eternal life and of the single state as well as of prophecy. The lists differ, and put giving and showing mercy beside miracles. The gift of the Holy Ghost in Acts is another word, dorea, and is the Spirit himself.',
      apostolic:
        'The gifts are for the church until the Lord comes, and should be desired. They are no measure of maturity, since Corinth lacked none of them and was still carnal.',
      assignment:
        'Compare the lists in Rom. 12:6-8, 1 Cor. 12:8-10 and 1 Pet. 4:10-11. What purpose is stated with each?',
      seealso: ['Edify', 'Love / Charity', 'Tongues', 'Healing', 'Discerning of Spirits'],
    },
    {
      id: 'power',
      headword: 'Power',
      words: [
        { lang: 'Greek', translit: 'dynamis', strong: 'G1411' },
        { lang: 'Greek', translit: 'exousia', strong: 'G1849' },
      ],
      pos: 'noun',
      meaning: 'Dynamis: ability, might, a mighty deed. Exousia: the right to act, authority.',
      kjv: "Dynamis is 'power' (Acts 1:8), 'miracles' (Acts 2:22), 'virtue' (Mark 5:30); exousia is 'power' (Matt. 28:18) or 'authority' (Matt. 7:29).",
      refs: [
        'Matt. 28:18',
        'Luke 9:1',
        'Luke 10:19',
        'Luke 24:49',
        'Acts 1:7-8',
        '1 Cor. 2:4-5',
        '2 Cor. 12:9',
        'Eph. 3:20',
      ],
      study:
        'The KJV often has one English word for the two, even in adjoining verses: the Father keeps the times in his own authority, and the disciples will receive ability. Dynamite was named from dynamis in the nineteenth century and throws no light on it; Paul is not thinking of explosions.',
      apostolic:
        'The power promised with the Holy Ghost is for being witnesses. It is not at our disposal, as Simon learned when he offered money, and it is most at home in people who know their weakness.',
      assignment:
        'Use the concordance to see which word stands behind each power in Luke 10:19. How does the promise read then?',
      seealso: ['Holy Ghost / Holy Spirit', 'Witness', 'Right Hand', 'Healing'],
    },
    {
      id: 'filled',
      headword: 'Filled',
      words: [
        { lang: 'Greek', translit: 'pletho', strong: 'G4130' },
        { lang: 'Greek', translit: 'pleroo', strong: 'G4137' },
      ],
      pos: 'verb',
      meaning: 'To be made full, and so governed by what fills.',
      kjv: "'filled' (Acts 2:4; Eph. 5:18); both verbs also speak of time or prophecy 'accomplished' (Luke 2:6) or 'fulfilled' (Matt. 1:22).",
      refs: ['Luke 1:15', 'Acts 2:4', 'Acts 4:8', 'Acts 4:31', 'Acts 9:17', 'Acts 13:52', 'Eph. 5:18'],
      study:
        "Luke's people are filled with wrath, fear or envy, and each time it takes charge of them. When they are filled with the Holy Ghost, the next thing is nearly always that they speak. Paul's command is in the present tense, which suits a continuing state.",
      apostolic:
        'Peter was filled at Pentecost, again before the council, and again in a prayer meeting. One who has received the Spirit need not doubt that experience in order to ask for a fresh supply.',
      assignment:
        'What follows from being filled in Eph. 5:18-21, and which of those things would you not have expected?',
      seealso: ['Holy Ghost / Holy Spirit', 'Fulness', 'Tongues', 'Psalm'],
    },
    {
      id: 'fruit-of-the-spirit',
      headword: 'Fruit of the Spirit',
      words: [{ lang: 'Greek', translit: 'karpos', strong: 'G2590' }],
      pos: 'noun',
      meaning: 'What a tree or field yields; the outcome that shows what something is.',
      kjv: "'fruit' (Gal. 5:22), 'fruits' (Matt. 7:16).",
      refs: [
        'Matt. 7:16-20',
        'John 15:1-8',
        'Rom. 6:22',
        'Gal. 5:22-23',
        'Eph. 5:9',
        'Phil. 1:11',
        'Heb. 12:11',
      ],
      study:
        'The flesh has works and the Spirit has fruit, something grown and not manufactured. The noun is singular, though Greek often uses it so for a whole crop. Most of the nine qualities can only be practised on other people, and Paul wrote them to churches that were biting and devouring one another.',
      apostolic:
        "Gifts are divided among the members, but all of this is expected in each. Speaking with tongues marks the Spirit's arrival; the evidence that he has been given the run of the house is a character like Christ's.",
      assignment: "In John 15:1-8, what is the husbandman's part and what is the branch's?",
      seealso: ['Love / Charity', 'Peace', 'Patience / Longsuffering', 'Temperance', 'Flesh'],
    },
    {
      id: 'earnest',
      headword: 'Earnest',
      words: [{ lang: 'Greek', translit: 'arrhabon', strong: 'G728' }],
      pos: 'noun',
      meaning: 'A first instalment that binds the giver to pay the rest.',
      kjv: "'earnest' (2 Cor. 1:22; 2 Cor. 5:5; Eph. 1:14).",
      refs: ['Gen. 38:17-18', 'Rom. 8:23', '2 Cor. 1:21-22', '2 Cor. 5:5', 'Eph. 1:13-14'],
      study:
        "Traders carried this Semitic word into Greek; its Hebrew form is the 'pledge' (Gen. 38:17) that Tamar asked of Judah. In Greek contracts it is a part of the price itself, paid in advance. Paul uses it only of the Spirit, and twice together with the seal that marks ownership.",
      apostolic:
        'The best hour that a believer has known in the Holy Ghost is a sample of the inheritance, the same in kind and small in proportion. It is meant to make us sure and to keep us unsatisfied.',
      assignment: 'In 2 Cor. 5:1-5, of what precisely is the Spirit the guarantee?',
      seealso: ['Promise', 'Holy Ghost / Holy Spirit', 'Redemption', 'Hope'],
    },
    {
      id: 'interpretation',
      headword: 'Interpretation of Tongues',
      words: [
        { lang: 'Greek', translit: 'hermeneia', strong: 'G2058' },
        { lang: 'Greek', translit: 'diermeneuo', strong: 'G1329' },
      ],
      pos: 'verb/noun',
      meaning: 'Putting into understood words; translating or explaining.',
      kjv: "'interpretation' (1 Cor. 12:10), 'interpret' (1 Cor. 14:13); the verb is also 'expounded' (Luke 24:27).",
      refs: ['Luke 24:27', 'Acts 9:36', '1 Cor. 12:10', '1 Cor. 14:5', '1 Cor. 14:13', '1 Cor. 14:26-28'],
      study:
        'The verb is used for giving the Greek of the name Tabitha, and for Jesus opening the Scriptures on the road to Emmaus. It may thus be a rendering or the sense. As a gift it is obtained by prayer and not by study, and it raises a tongue to the usefulness of prophecy.',
      apostolic:
        "A message to the congregation is unfinished until it is understood. Paul's limits, two or at most three, in turn, with one interpreting, are given as the Lord's commandments and do not quench the Spirit.",
      assignment: 'Which people is Paul concerned for in 1 Cor. 14:16-17 and 1 Cor. 14:23-25?',
      seealso: ['Tongues', 'Spiritual Gifts', 'Edify', 'Prophet'],
    },
    {
      id: 'discerning-of-spirits',
      headword: 'Discerning of Spirits',
      words: [{ lang: 'Greek', translit: 'diakrisis', strong: 'G1253' }],
      pos: 'noun',
      meaning: 'Distinguishing one thing from another; judging between.',
      kjv: "'discerning' (1 Cor. 12:10), 'discern' (Heb. 5:14), 'disputations' (Rom. 14:1).",
      refs: [
        'Acts 16:16-18',
        '1 Cor. 12:10',
        '1 Cor. 14:29',
        '1 Thess. 5:19-21',
        'Heb. 5:14',
        '1 John 4:1-3',
      ],
      study:
        "In Paul's list it follows prophecy as interpretation follows tongues, and its verb is used for judging what the prophets say. The question is the source of an utterance or act: God, an evil spirit, or the speaker's own mind. Hebrews uses the word for a skill that all may gain by practice.",
      apostolic:
        'The girl at Philippi said nothing untrue, and Paul still knew what spoke in her. Such insight is given to protect and to set free; a habit of suspecting people is no gift of the Spirit.',
      assignment: 'What tests does 1 John 4:1-6 put into the hands of every believer?',
      seealso: ['Spiritual Gifts', 'Prophet', 'Antichrist', 'Doctrine'],
    },
    {
      id: 'healing',
      headword: 'Healing',
      words: [
        { lang: 'Greek', translit: 'iaomai', strong: 'G2390' },
        { lang: 'Greek', translit: 'iama', strong: 'G2386' },
      ],
      pos: 'verb/noun',
      meaning: 'To cure, to make whole; a cure.',
      kjv: "'healed' (1 Pet. 2:24), 'made whole' (Matt. 15:28); the noun only in 'gifts of healing' (1 Cor. 12:9).",
      refs: [
        'Matt. 8:8',
        'Luke 9:2',
        'Acts 9:34',
        'Acts 10:38',
        '1 Cor. 12:9',
        'James 5:14-16',
        '1 Pet. 2:24',
      ],
      study:
        'The verb is a favourite of Luke the physician. In Corinthians both nouns are plural, gifts of healings, as if each cure were a separate present. The New Testament also records, without embarrassment, that Trophimus was left sick and that Timothy was often unwell.',
      apostolic:
        "Peter's words were, 'Jesus Christ maketh thee whole' (Acts 9:34). The church anoints and prays in that name expecting him to act, and lays no blame on the sufferer who still waits.",
      assignment:
        'In James 5:13-16, what is the part of the sick person, of the elders, of the church and of the Lord?',
      seealso: ['Jehovah-rapha', 'Spiritual Gifts', 'Laying On of Hands', 'Elder'],
    },
  ],
};
