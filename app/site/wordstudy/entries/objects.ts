/*
 * Describes the furnishings of the tabernacle and related types, such as the manna and the rock,
 * as twelve plain data records. The entries lean on one another more than in law.ts: Tabernacle
 * points to Altar, Laver, Veil and Ark of the Covenant, all of them headwords in this same array.
 * Four records add a media list with a diagram, and the others leave the property out instead of
 * giving an empty list, so code that reads media must allow for undefined. The array is not
 * alphabetical; it begins with the tent as a whole, and sorting it would lose that sequence.
 */
import type { Category } from '../dictionary';

/**
 * Rows in words do not always stand in the same relation. Under shewbread, lechem and paniym
 * together form one Hebrew phrase, bread of the face, while under rock, tsuwr and sela are two
 * separate words for the same kind of thing; laver and scapegoat have one Hebrew row and no Greek.
 * A diagram's src is a relative path with no leading slash, and its file name cannot be worked out
 * from the id: 'ark-of-the-covenant' uses ark.svg. Captions also mark what the drawing assumes, as
 * with the altar's grate, so redrawing a diagram means checking its caption too.
 */
export const objects: Category = {
  label: 'Bible Objects & Types',
  entries: [
    {
      id: 'tabernacle',
      headword: 'Tabernacle',
      words: [
        { lang: 'Hebrew', translit: 'mishkan', strong: 'H4908' },
        { lang: 'Greek', translit: 'skene', strong: 'G4633' },
      ],
      pos: 'noun',
      meaning: 'A dwelling place, a tent; the sanctuary that Israel carried through the wilderness.',
      kjv: "'tabernacle' (Exod. 25:9; Heb. 9:2); also 'dwellings' (Ps. 87:2) and 'habitations' (Luke 16:9).",
      refs: [
        'Exod. 25:8-9',
        'Exod. 40:34-35',
        'Lev. 26:11-12',
        'John 1:14',
        'Heb. 8:2-5',
        'Heb. 9:1-11',
        'Rev. 21:3',
      ],
      study:
        'Mishkan is from the verb to dwell, and states the purpose of the whole: God would live in a tent among people who lived in tents. It had one entrance, on the east. The metals grow more precious, and those admitted fewer, from the court to the inmost room.',
      apostolic:
        "The Word 'dwelt among us' (John 1:14), literally pitched his tent. Apostolic teachers also trace the way of salvation in the furniture: death at the altar, washing at the laver, and the presence of God within.",
      assignment: 'Walk from the gate to the ark with Exod. 40:17-33. What do you pass, and in what order?',
      seealso: ['Altar', 'Laver', 'Veil', 'Ark of the Covenant', 'Temple'],
      media: [
        {
          type: 'diagram',
          src: 'media/diagrams/tabernacle.svg',
          title: 'Plan of the Tabernacle',
          caption: 'The court was a hundred cubits by fifty, and was entered from the east.',
        },
      ],
    },
    {
      id: 'ark-of-the-covenant',
      headword: 'Ark of the Covenant',
      words: [
        { lang: 'Hebrew', translit: 'arown', strong: 'H727' },
        { lang: 'Greek', translit: 'kibotos', strong: 'G2787' },
      ],
      pos: 'noun',
      meaning: 'A chest; the gilded box that held the tables of the covenant.',
      kjv: "'ark' (Exod. 25:10; Heb. 9:4); the Hebrew is also 'chest' (2 Kgs. 12:9) and Joseph's 'coffin' (Gen. 50:26).",
      refs: [
        'Exod. 25:10-16',
        'Num. 10:33-35',
        'Josh. 3:11',
        '1 Sam. 4:3-11',
        '2 Sam. 6:6-7',
        'Jer. 3:16',
        'Heb. 9:4',
        'Rev. 11:19',
      ],
      study:
        "Noah's ark and the basket of Moses have another Hebrew name, though Greek uses one word for Noah's and this. Where a heathen shrine had its idol, Israel had a box with God's words in it and an empty space above. Jeremiah foresees a day when no one will miss it.",
      apostolic:
        'Israel once carried the ark into battle in place of repenting, and lost both. The presence of God cannot be handled as a charm; it rests in Christ, who had the law within his heart.',
      assignment: 'What went wrong in 2 Sam. 6:1-7, and what had David learned by 1 Chr. 15:12-15?',
      seealso: ['Mercy Seat', 'Tabernacle', 'Covenant / Testament', 'Manna'],
      media: [
        {
          type: 'diagram',
          src: 'media/diagrams/ark.svg',
          title: 'The Ark and the Mercy Seat',
          caption: 'The measures are those of Exodus 25; the form of the cherubim is not described.',
        },
      ],
    },
    {
      id: 'mercy-seat',
      headword: 'Mercy Seat',
      words: [
        { lang: 'Hebrew', translit: 'kapporeth', strong: 'H3727' },
        { lang: 'Greek', translit: 'hilasterion', strong: 'G2435' },
      ],
      pos: 'noun',
      meaning: 'The golden cover of the ark; the place of atonement.',
      kjv: "'mercy seat' (Exod. 25:17), 'mercyseat' (Heb. 9:5); the Greek is also 'propitiation' (Rom. 3:25).",
      refs: [
        'Exod. 25:17-22',
        'Lev. 16:2',
        'Lev. 16:14-15',
        'Num. 7:89',
        'Rom. 3:25',
        'Heb. 4:16',
        'Heb. 9:5',
      ],
      study:
        'The Hebrew is formed from the verb to atone and says nothing of sitting; the English comes from Tyndale, who followed Luther. It was a slab of pure gold, of one piece with its cherubim. It lay between the presence above and the law beneath, and once a year was sprinkled with blood.',
      apostolic:
        "'There I will meet with thee' (Exod. 25:22). The old meeting place was hidden from all but one man; Paul says that God has set forth the new one in public, and it is Jesus.",
      assignment:
        'What happened at the mercy seat according to Num. 7:89, and what according to Lev. 16:14? How are the two connected?',
      seealso: ['Ark of the Covenant', 'Propitiation', 'Atonement', 'Veil'],
    },
    {
      id: 'altar',
      headword: 'Altar',
      words: [
        { lang: 'Hebrew', translit: 'mizbeach', strong: 'H4196' },
        { lang: 'Greek', translit: 'thysiasterion', strong: 'G2379' },
      ],
      pos: 'noun',
      meaning: 'A place of slaughter and sacrifice.',
      kjv: "'altar' for both words (Gen. 8:20; Heb. 13:10), of sacrifice and of incense alike (Luke 1:11).",
      refs: [
        'Gen. 8:20',
        'Gen. 12:7-8',
        'Exod. 20:24-25',
        'Exod. 27:1-8',
        'Lev. 6:13',
        '1 Kgs. 18:30',
        'Matt. 5:23-24',
        'Heb. 13:10',
      ],
      study:
        'Both words are built on the verb to sacrifice. The patriarchs marked their journeys with altars of earth and stone. That of the tabernacle was of wood and brass, the largest of its furnishings and the first that a worshipper met; its fire was never to go out.',
      apostolic:
        "'We have an altar' (Heb. 13:10), the sacrifice of Christ. When Apostolic people call the place of prayer an altar, they mean that something is to be given up there, beginning with the sins of which one repents.",
      assignment:
        'Where does Abraham build altars in Genesis 12 and 13, and during which episode is none mentioned?',
      seealso: ['Sacrifice', 'Tabernacle', 'Repentance', 'Laver'],
      media: [
        {
          type: 'diagram',
          src: 'media/diagrams/altar.svg',
          title: 'The Brasen Altar',
          caption: 'Five cubits square and three high; the place of the grate is one reading of Exodus 27.',
        },
      ],
    },
    {
      id: 'candlestick',
      headword: 'Candlestick',
      words: [
        { lang: 'Hebrew', translit: 'menowrah', strong: 'H4501' },
        { lang: 'Greek', translit: 'lychnia', strong: 'G3087' },
      ],
      pos: 'noun',
      meaning: 'A stand for oil lamps.',
      kjv: "'candlestick' (Exod. 25:31; Rev. 1:20), although no candles were burned on it.",
      refs: [
        'Exod. 25:31-40',
        'Lev. 24:2-4',
        'Zech. 4:2-6',
        'Matt. 5:15',
        'Rev. 1:12-13',
        'Rev. 1:20',
        'Rev. 2:5',
      ],
      study:
        'It was hammered from a talent of gold into the likeness of an almond tree in flower, with a shaft and six branches. No measurements are given. It stood on the south side of a room without windows, and a priest had to trim and fill its lamps every day.',
      apostolic:
        "Zechariah saw one fed directly from living trees, and was told, 'Not by might, nor by power, but by my spirit' (Zech. 4:6). A church is such a stand: it holds up a light that it does not produce, and it can be removed.",
      assignment:
        'Why is the candlestick of Ephesus in danger in Rev. 2:1-5, in spite of all that is praised there?',
      seealso: ['Tabernacle', 'Church', 'Anointing', 'Shewbread'],
      media: [
        {
          type: 'diagram',
          src: 'media/diagrams/candlestick.svg',
          title: 'The Golden Candlestick',
          caption:
            'Seven lamps on a shaft and six branches, each branch with three bowls like almond blossoms.',
        },
      ],
    },
    {
      id: 'veil',
      headword: 'Veil',
      words: [
        { lang: 'Hebrew', translit: 'paroketh', strong: 'H6532' },
        { lang: 'Greek', translit: 'katapetasma', strong: 'G2665' },
      ],
      pos: 'noun',
      meaning: 'The curtain that shut off the most holy place.',
      kjv: "Spelled 'vail' in the Old Testament (Exod. 26:33) and 'veil' in the New (Matt. 27:51).",
      refs: [
        'Exod. 26:31-33',
        'Lev. 16:2',
        '2 Chr. 3:14',
        'Matt. 27:51',
        'Heb. 6:19',
        'Heb. 9:3-8',
        'Heb. 10:19-20',
      ],
      study:
        "It was woven of blue, purple, scarlet and linen, with cherubim like those who guarded Eden. The Hebrew word is used of nothing else; the covering on Moses' face is another. It protected the priests as much as it excluded them, and taught that the way in was not yet open.",
      apostolic:
        "Hebrews explains the veil as 'his flesh' (Heb. 10:20). His humanity both housed the glory and hid it, and when it was torn in death the way to God stood open.",
      assignment: 'Three exhortations follow from the opened way in Heb. 10:19-25. What are they?',
      seealso: ['Tabernacle', 'High Priest', 'Mercy Seat', 'Flesh'],
    },
    {
      id: 'shewbread',
      headword: 'Shewbread',
      words: [
        { lang: 'Hebrew', translit: 'lechem', strong: 'H3899' },
        { lang: 'Hebrew', translit: 'paniym', strong: 'H6440' },
        { lang: 'Greek', translit: 'prothesis', strong: 'G4286' },
      ],
      pos: 'noun',
      meaning: 'Bread of the face, or presence; in Greek, the loaves that are set forth.',
      kjv: "'shewbread' (Exod. 25:30; Matt. 12:4); prothesis is elsewhere 'purpose' (Rom. 8:28).",
      refs: ['Exod. 25:23-30', 'Lev. 24:5-9', '1 Sam. 21:6', 'Matt. 12:3-4', 'John 6:35', 'Heb. 9:2'],
      study:
        'Twelve loaves lay on a golden table on the north side of the holy place, and were changed each sabbath. Other nations set out food for their gods to eat. Here the priests ate it, and the loaves kept the twelve tribes continually before the face of the one who fed them.',
      apostolic:
        "The priests' food had first lain a week in the presence of God, which is a good rule for those who teach. Jesus cited David's eating of it to show that holy things were given for mercy's sake.",
      assignment:
        'What argument does Jesus build on the shewbread in Matt. 12:1-8, and what does he claim for himself?',
      seealso: ['Tabernacle', 'Manna', 'Candlestick', "Lord's Supper"],
    },
    {
      id: 'incense',
      headword: 'Incense',
      words: [
        { lang: 'Hebrew', translit: 'qetoreth', strong: 'H7004' },
        { lang: 'Greek', translit: 'thymiama', strong: 'G2368' },
      ],
      pos: 'noun',
      meaning: 'Fragrant smoke; the blend of spices burned to make it.',
      kjv: "'incense' (Ps. 141:2; Luke 1:10), 'perfume' (Exod. 30:35), 'odours' (Rev. 5:8).",
      refs: [
        'Exod. 30:7-9',
        'Exod. 30:34-38',
        'Lev. 16:12-13',
        'Num. 16:46-48',
        'Ps. 141:2',
        'Luke 1:9-11',
        'Rev. 5:8',
        'Rev. 8:3-4',
      ],
      study:
        "It was burned morning and evening on a small golden altar just before the veil, and no one might make the blend for his own enjoyment. While the priest offered it the people prayed outside. Scripture itself supplies the meaning, 'the prayers of saints' (Rev. 5:8).",
      apostolic:
        'The coals for the incense came from the altar of sacrifice, and prayer still takes its fire from Calvary. Revelation shows such prayers kept in golden bowls; none has been mislaid.',
      assignment: 'Where does Aaron stand with the censer in Num. 16:46-48, and for whom?',
      seealso: ['Prayer', 'Altar', 'High Priest', 'Tabernacle'],
    },
    {
      id: 'manna',
      headword: 'Manna',
      words: [
        { lang: 'Hebrew', translit: 'man', strong: 'H4478' },
        { lang: 'Greek', translit: 'manna', strong: 'G3131' },
      ],
      pos: 'noun',
      meaning: 'The bread given in the wilderness, named from the question, What is it?',
      kjv: "'manna' (Exod. 16:15; John 6:31); it is also called 'the corn of heaven' (Ps. 78:24).",
      refs: [
        'Exod. 16:14-21',
        'Exod. 16:31-35',
        'Num. 11:6-9',
        'Deut. 8:3',
        'Josh. 5:12',
        'John 6:31-35',
        'John 6:49-51',
        'Rev. 2:17',
      ],
      study:
        'It had to be gathered early, could not be hoarded except before the sabbath, and stopped when Israel ate the produce of Canaan. Moses says that it was a lesson as well as a meal: God let them hunger and then fed them, to teach them that man lives by his word.',
      apostolic:
        "The fathers ate it and died, Jesus said, and offered himself as the living bread. He too must be received day by day; last year's experience will not keep.",
      assignment: 'What does the crowd want in John 6:26-35, and how does Jesus correct their quotation?',
      seealso: ['Shewbread', 'Sabbath', 'Word', 'Eternal Life'],
    },
    {
      id: 'rock',
      headword: 'Rock',
      words: [
        { lang: 'Hebrew', translit: 'tsuwr', strong: 'H6697' },
        { lang: 'Hebrew', translit: 'sela', strong: 'H5553' },
        { lang: 'Greek', translit: 'petra', strong: 'G4073' },
      ],
      pos: 'noun',
      meaning: 'A cliff or mass of living rock; a title of God as refuge.',
      kjv: "'rock' (Exod. 17:6; Matt. 7:24); of God, 'Rock' (Deut. 32:4), and tsur also 'strength' (Ps. 19:14).",
      refs: [
        'Exod. 17:6',
        'Num. 20:8-12',
        'Deut. 32:4',
        'Ps. 18:2',
        'Ps. 18:31',
        'Isa. 44:8',
        'Matt. 7:24-25',
        'Matt. 16:18',
        '1 Cor. 10:4',
      ],
      study:
        "Think of a crag on which a hunted man is out of reach, as David often was. The title is so much God's own that in Isa. 44:8, where the Hebrew says there is no Rock, the KJV simply puts God. The rock at Horeb is tsur and the one at Kadesh sela, but the psalms use the two side by side.",
      apostolic:
        "'Who is a rock save our God?' asks David (Ps. 18:31), and Paul says, 'that Rock was Christ' (1 Cor. 10:4). Struck once, he gives the water of the Spirit to all who come.",
      assignment:
        'What was Moses told to do in Exod. 17:6 and in Num. 20:8, and what does God say his fault was?',
      seealso: ['Church', 'Christ / Messiah', 'Manna', 'God'],
    },
    {
      id: 'laver',
      headword: 'Laver',
      words: [{ lang: 'Hebrew', translit: 'kiyowr', strong: 'H3595' }],
      pos: 'noun',
      meaning: 'A round basin; the vessel at which the priests washed.',
      kjv: "'laver' (Exod. 30:18); also 'pan' (1 Sam. 2:14) and Solomon's 'scaffold' (2 Chr. 6:13).",
      refs: [
        'Exod. 30:17-21',
        'Exod. 38:8',
        'Exod. 40:30-32',
        '1 Kgs. 7:38',
        'Eph. 5:26',
        'Titus 3:5',
        'Heb. 10:22',
      ],
      study:
        'It stood between the altar and the tent, and was cast from the bronze mirrors given by the women who assembled at the door. Its size is not recorded. Priests were bathed all over once, at their consecration, and afterward washed hands and feet here whenever they served.',
      apostolic:
        "They were to wash 'that they die not' (Exod. 30:20), so the laver was no ornament. Apostolic teaching sees baptism in its place between the sacrifice and the sanctuary, and in its daily use the cleansing of the word.",
      assignment:
        'Which two preparations for drawing near does Heb. 10:22 name, and to which two objects in the court do they answer?',
      seealso: ['Wash', 'Baptism', 'Altar', 'Tabernacle'],
    },
    {
      id: 'scapegoat',
      headword: 'Scapegoat',
      words: [{ lang: 'Hebrew', translit: 'azazel', strong: 'H5799' }],
      pos: 'noun',
      meaning: 'Azazel: the goat that goes away, or the place or power to which it is sent.',
      kjv: "'scapegoat', four times in one chapter (Lev. 16:8; Lev. 16:10; Lev. 16:26).",
      refs: ['Lev. 16:7-10', 'Lev. 16:20-22', 'Ps. 103:12', 'Isa. 53:6', 'John 1:29', 'Heb. 9:28'],
      study:
        "Tyndale coined the English, meaning the goat that escapes. The Hebrew is obscure, and has been taken as removal, as a rocky place, or as the name of a desert demon. The rite is clear however that is settled: all Israel's sins were confessed over the animal, and it carried them off to a land not inhabited.",
      apostolic:
        'Two goats made one sin offering, because one could not show both the price paid and the sin gone. Christ does both, and what he has carried away should not be fetched back.',
      assignment:
        "The people could not see what was done with the first goat's blood. What could they see of the second, and why might they need to?",
      seealso: ['Atonement', 'Remission / Forgiveness', 'Lamb of God', 'High Priest'],
    },
  ],
};
