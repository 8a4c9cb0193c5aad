/*
 * Pairs twelve biblical places with the same lexical and study fields as the other categories, and
 * adds where each one lies. Every entry has a media list that opens with a map; five of them
 * follow it with a photograph. The two kinds of item are told apart by type: a map carries lat,
 * lng and zoom but no src, while an image carries src and no position, so a reader must test type
 * before using either set. Several entries name each other in seealso, as Jerusalem and Mount Zion
 * do, and the text must match the headword exactly, including the slash in 'Jacob / Israel'.
 */
import type { Category } from '../dictionary';

/**
 * Positions are decimal degrees, positive for north and east. Latitudes and longitudes here are
 * close in size, so swapped values still look plausible while marking another place. Captions can
 * check them, at about 69 miles to a degree of latitude: Jerusalem at 31.778 less Bethlehem at
 * 31.705 is 0.073, or some five miles, and Bethel at 31.926 lies 0.148 north, about ten. A map
 * title names the point shown, which may differ from the headword: Egypt is marked at Rameses and
 * Mount Sinai at Jebel Musa. The id 'calvary' shortens its headword, so ids cannot be derived from
 * headwords.
 */
export const places: Category = {
  label: 'Places & Geography',
  entries: [
    {
      id: 'jerusalem',
      headword: 'Jerusalem',
      words: [
        { lang: 'Hebrew', translit: 'Yeruwshalaim', strong: 'H3389' },
        { lang: 'Greek', translit: 'Hierousalem', strong: 'G2419' },
        { lang: 'Greek', translit: 'Hierosolyma', strong: 'G2414' },
      ],
      pos: 'proper noun',
      meaning: 'The city of David and of the temple; the name is commonly explained as foundation of peace.',
      kjv: "'Jerusalem' (Josh. 10:1), for both Greek spellings (Matt. 2:1; Matt. 23:37); in Ps. 76:2 it is 'Salem'.",
      refs: [
        '2 Sam. 5:6-7',
        'Ps. 122:6',
        'Isa. 2:3',
        'Matt. 2:1',
        'Matt. 23:37',
        'Luke 24:47',
        'Gal. 4:26',
        'Rev. 21:2',
      ],
      study:
        "The name is older than Israel's possession of the city and its origin is uncertain, though Psalm 122 plays on its likeness to shalom. Greek has a form that follows the Hebrew and another suited to Greek ears. The heavenly city is always given the first.",
      apostolic:
        "Repentance and remission of sins were to be preached in his name, 'beginning at Jerusalem' (Luke 24:47). The church measures its message by what was preached there first, in the city that had crucified him.",
      assignment: 'Acts 1:8 names widening circles. In which chapter of Acts does the gospel enter each?',
      seealso: ['Mount Zion', 'Temple', 'Pentecost', 'David'],
      media: [
        {
          type: 'map',
          title: 'Jerusalem',
          lat: 31.778,
          lng: 35.235,
          zoom: 8,
          caption: 'The city stands on the ridge of Judah, between the Great Sea and the Salt Sea.',
        },
        {
          type: 'image',
          src: 'media/images/jerusalem.jpg',
          title: 'Jerusalem from the Mount of Olives',
          caption: 'The temple mount, seen across the Kidron valley.',
        },
      ],
    },
    {
      id: 'mount-zion',
      headword: 'Mount Zion',
      words: [
        { lang: 'Hebrew', translit: 'Tsiyown', strong: 'H6726' },
        { lang: 'Greek', translit: 'Sion', strong: 'G4622' },
      ],
      pos: 'proper noun',
      meaning: 'The stronghold that David took; then the temple hill, the whole city, and its people.',
      kjv: "'Zion' in the Old Testament (2 Sam. 5:7), 'Sion' in the New (Heb. 12:22).",
      refs: ['2 Sam. 5:7', 'Ps. 2:6', 'Ps. 48:2', 'Ps. 132:13-14', 'Isa. 28:16', 'Heb. 12:22', '1 Pet. 2:6'],
      study:
        'The name travelled. It began on the low ridge south of the temple, followed the ark uphill, and came to mean Jerusalem as the place that God had chosen. It belongs mostly to poets and prophets. The western hill shown to visitors as Zion received the name much later.',
      apostolic:
        "'Ye are come unto mount Sion' (Heb. 12:22) is said to living believers. A congregation in a rented room already meets with the city of the living God, and is built on the stone that he laid there.",
      assignment: 'Heb. 12:18-24 describes two mountains. What is heard at each, and who may come near?',
      seealso: ['Jerusalem', 'Mount Sinai', 'David', 'Church'],
      media: [
        {
          type: 'map',
          title: 'The City of David',
          lat: 31.773,
          lng: 35.236,
          zoom: 9,
          caption: 'The first Zion was the narrow ridge above the Gihon spring, south of the temple.',
        },
      ],
    },
    {
      id: 'bethlehem',
      headword: 'Bethlehem',
      words: [
        { lang: 'Hebrew', translit: 'Beyth Lechem', strong: 'H1035' },
        { lang: 'Greek', translit: 'Bethleem', strong: 'G965' },
      ],
      pos: 'proper noun',
      meaning: 'House of bread; the town of David in Judah.',
      kjv: "'Bethlehem' (Mic. 5:2; Matt. 2:1); 'Bethlehemjudah' (Ruth 1:1) tells it from a town in Zebulun.",
      refs: ['Gen. 35:19', 'Ruth 1:1', '1 Sam. 16:1', 'Mic. 5:2', 'Matt. 2:1-6', 'Luke 2:4', 'John 7:42'],
      study:
        "The book of Ruth opens with a famine in the house of bread and ends there with the birth of David's grandfather. Micah uses the older name Ephratah and dwells on how small the place is: the coming ruler will arise from the village where the dynasty began, as if God were starting it afresh.",
      apostolic:
        "One verse gives the ruler a birthplace and goings forth 'from everlasting' (Mic. 5:2). As a man he came from a town in Judah; as God he had no beginning.",
      assignment:
        'The scribes of Matt. 2:4-6 knew the right town. What did they do with their knowledge, and what did the wise men do?',
      seealso: ['David', 'Kinsman-Redeemer', 'Virgin', 'Nazareth'],
      media: [
        {
          type: 'map',
          title: 'Bethlehem',
          lat: 31.705,
          lng: 35.207,
          zoom: 9,
          caption: 'Some five miles south of Jerusalem, where the farmland meets the wilderness of Judah.',
        },
      ],
    },
    {
      id: 'jordan',
      headword: 'Jordan',
      words: [
        { lang: 'Hebrew', translit: 'Yarden', strong: 'H3383' },
        { lang: 'Greek', translit: 'Iordanes', strong: 'G2446' },
      ],
      pos: 'proper noun',
      meaning: 'The descender: the river that falls from the foot of Hermon to the Salt Sea.',
      kjv: "'Jordan' (Josh. 3:17; Mark 1:9); 'the swelling of Jordan' (Jer. 12:5) is the thicket along its banks.",
      refs: ['Gen. 13:10', 'Josh. 3:15-17', '2 Kgs. 2:8', '2 Kgs. 5:10-14', 'Mark 1:5', 'Mark 1:9'],
      study:
        'For most of its course the river runs below the level of the sea. It carried no trade, and Scripture treats it chiefly as a border to be crossed: by Israel, by Elijah, by Elisha. In calling the nation out to it, John brought them back to the place where they had first entered the land.',
      apostolic:
        'Naaman was right that Damascus had better rivers. He was cleansed when he stopped arguing and dipped as he was told, which is a fair picture of baptism: the virtue is in the word of God, and faith goes down into the water.',
      assignment: 'Who persuades Naaman at each turn of 2 Kgs. 5:1-14, and what is their rank?',
      seealso: ['Baptism', 'Jericho', 'Galilee', 'Obedience'],
      media: [
        {
          type: 'map',
          title: 'The Jordan near Jericho',
          lat: 31.837,
          lng: 35.547,
          zoom: 9,
          caption: 'The fords by which Israel crossed, and by tradition the place where John baptized.',
        },
        {
          type: 'image',
          src: 'media/images/jordan.jpg',
          title: 'The Jordan',
          caption: 'The river between its thickets of reed and tamarisk.',
        },
      ],
    },
    {
      id: 'mount-sinai',
      headword: 'Mount Sinai',
      words: [
        { lang: 'Hebrew', translit: 'Siynay', strong: 'H5514' },
        { lang: 'Greek', translit: 'Sina', strong: 'G4614' },
      ],
      pos: 'proper noun',
      meaning: 'The mountain where the law was given, also called Horeb; the meaning of the name is unknown.',
      kjv: "'Sinai' (Exod. 19:18; Gal. 4:24); in Stephen's speech 'Sina' (Acts 7:30).",
      refs: ['Exod. 19:18-20', 'Exod. 24:16', 'Exod. 31:18', 'Neh. 9:13', 'Acts 7:38', 'Gal. 4:24-25'],
      study:
        'Israel arrives in Exodus 19 and does not leave until Numbers 10, so that less than a year fills a large part of the five books. Deuteronomy prefers the name Horeb. The mountain did not become a shrine, and its site is disputed; what Israel took from it was the covenant and the tent.',
      apostolic:
        "God came down in fire at Sinai and wrote on stone, while the people stood far off. At Pentecost the fire rested on each of them, and the writing is now 'in fleshy tables of the heart' (2 Cor. 3:3).",
      assignment: 'List the contrasts in 2 Cor. 3:6-18. Does Paul deny that the old covenant had glory?',
      seealso: ['Law', 'Covenant / Testament', 'Pentecost', 'Mount Zion'],
      media: [
        {
          type: 'map',
          title: 'Jebel Musa',
          lat: 28.539,
          lng: 33.975,
          zoom: 6,
          caption: 'The traditional site, in the granite mountains of the southern peninsula.',
        },
        {
          type: 'image',
          src: 'media/images/mount-sinai.jpg',
          title: 'The mountains of Sinai',
          caption: 'Bare granite ridges around the traditional summit.',
        },
      ],
    },
    {
      id: 'egypt',
      headword: 'Egypt',
      words: [
        { lang: 'Hebrew', translit: 'Mitsrayim', strong: 'H4714' },
        { lang: 'Greek', translit: 'Aigyptos', strong: 'G125' },
      ],
      pos: 'proper noun',
      meaning: 'Mizraim, the land of the Nile, and its people.',
      kjv: "'Egypt' (Gen. 12:10; Matt. 2:15), 'Egyptians' (Gen. 41:55), and as an ancestor 'Mizraim' (Gen. 10:6).",
      refs: ['Gen. 46:3-4', 'Exod. 20:2', 'Isa. 19:25', 'Isa. 31:1', 'Hos. 11:1', 'Matt. 2:15', 'Heb. 11:26'],
      study:
        "The Hebrew name has the form of a dual, often referred to Upper and Lower Egypt. The land plays three parts: a refuge in famine, the house of bondage, and the ally that kings trusted in place of God. Isaiah adds a fourth that no one expected, 'Egypt my people' (Isa. 19:25).",
      apostolic:
        "Israel left under the blood and was 'baptized unto Moses in the cloud and in the sea' (1 Cor. 10:2). Paul tells it as our own story, with a warning that many who came out still longed to go back.",
      assignment: 'What does Israel remember of Egypt in Num. 11:4-6, and what has it forgotten?',
      seealso: ['Passover', 'Redemption', 'World', 'Manna'],
      media: [
        {
          type: 'map',
          title: 'Rameses, in Goshen',
          lat: 30.799,
          lng: 31.834,
          zoom: 6,
          caption: 'Israel lived in the eastern delta of the Nile, and set out from Rameses.',
        },
      ],
    },
    {
      id: 'galilee',
      headword: 'Galilee',
      words: [
        { lang: 'Hebrew', translit: 'Galiyl', strong: 'H1551' },
        { lang: 'Greek', translit: 'Galilaia', strong: 'G1056' },
      ],
      pos: 'proper noun',
      meaning: 'A circuit or district; the northern hill country and its lake.',
      kjv: "'Galilee' (Josh. 20:7); 'Galilee of the nations' (Isa. 9:1) becomes 'Galilee of the Gentiles' (Matt. 4:15).",
      refs: ['1 Kgs. 9:11', 'Isa. 9:1-2', 'Matt. 4:12-16', 'Matt. 28:16', 'John 7:52', 'Acts 10:37'],
      study:
        'Ringed by foreign peoples, Galilee was among the first parts of Israel to be carried off by Assyria. Isaiah promises that the light will rise first where the darkness fell first. In the Gospels its people are known by their accent and thought little of in Jerusalem.',
      apostolic:
        "'Are not all these which speak Galilaeans?' (Acts 2:7). The Spirit's first witnesses were provincials, and no church need think itself too far from the centre for God to begin something there.",
      assignment: 'Why does Matthew quote Isaiah 9 just where he does, and where does his Gospel end?',
      seealso: ['Nazareth', 'Gentiles', 'Disciple', 'Jordan'],
      media: [
        {
          type: 'map',
          title: 'The Sea of Galilee',
          lat: 32.82,
          lng: 35.585,
          zoom: 10,
          caption: 'Capernaum, Bethsaida and Magdala lay around the northern shore.',
        },
        {
          type: 'image',
          src: 'media/images/galilee.jpg',
          title: 'The Sea of Galilee',
          caption: 'The lake, with the hills that enclose it.',
        },
      ],
    },
    {
      id: 'jericho',
      headword: 'Jericho',
      words: [
        { lang: 'Hebrew', translit: 'Yeriychow', strong: 'H3405' },
        { lang: 'Greek', translit: 'Hiericho', strong: 'G2410' },
      ],
      pos: 'proper noun',
      meaning: 'The oasis town of the lower Jordan valley; perhaps moon city, or place of fragrance.',
      kjv: "'Jericho' (Josh. 6:1; Luke 19:1); it is also called 'the city of palm trees' (Deut. 34:3).",
      refs: [
        'Josh. 2:1',
        'Josh. 6:20',
        'Josh. 6:26',
        '1 Kgs. 16:34',
        'Luke 10:30',
        'Luke 19:1-10',
        'Heb. 11:30-31',
      ],
      study:
        "A strong spring made Jericho the gate of Canaan from the east. It lies more than three thousand feet below Jerusalem, so the traveller in the parable really 'went down' (Luke 10:30). The town that Jesus passed through had grown up around Herod's palaces, a little south of the old mound.",
      apostolic:
        "The walls fell by faith, 'after they were compassed about seven days' (Heb. 11:30). Marching earned nothing, for God had already given the city; yet a faith that would not march would not have seen it fall.",
      assignment:
        'Rahab and Zacchaeus both lived in Jericho. What did each do that showed faith, and who else was blessed by it?',
      seealso: ['Jordan', 'Faith', 'Trumpet', 'Obedience'],
      media: [
        {
          type: 'map',
          title: 'Jericho',
          lat: 31.871,
          lng: 35.444,
          zoom: 9,
          caption: 'The mound of the old city, beside its spring north of the Salt Sea.',
        },
        {
          type: 'image',
          src: 'media/images/jericho.jpg',
          title: 'The oasis of Jericho',
          caption: 'Palms below the cliffs of the wilderness.',
        },
      ],
    },
    {
      id: 'bethel',
      headword: 'Bethel',
      words: [{ lang: 'Hebrew', translit: 'Beyth-El', strong: 'H1008' }],
      pos: 'proper noun',
      meaning: "House of God; Jacob's name for Luz.",
      kjv: "'Bethel' (Gen. 28:19); the same two words can be translated 'the house of God' (Judg. 20:18).",
      refs: ['Gen. 12:8', 'Gen. 28:16-19', 'Gen. 35:1-7', '1 Kgs. 12:28-29', 'Amos 5:4-5', 'Hos. 10:15'],
      study:
        'There was no building when Jacob named the place, only a stone and the discovery that God was there. Jeroboam later traded on the memory by setting up a calf. Hosea renames the shrine Bethaven, house of nothing, and Amos tells Israel to seek the LORD and stay away from Bethel.',
      apostolic:
        "Jesus put himself in the place of Jacob's ladder, with angels ascending and descending 'upon the Son of man' (John 1:51). He is the house of God; a spot where God once moved is no substitute for him.",
      assignment: "What does Jacob's household have to do in Gen. 35:1-4 before returning to Bethel?",
      seealso: ['Jacob / Israel', 'Altar', 'Temple', 'Son of Man'],
      media: [
        {
          type: 'map',
          title: 'Bethel',
          lat: 31.926,
          lng: 35.239,
          zoom: 8,
          caption: 'Usually placed at Beitin, on the ridge road ten miles north of Jerusalem.',
        },
      ],
    },
    {
      id: 'nazareth',
      headword: 'Nazareth',
      words: [{ lang: 'Greek', translit: 'Nazareth', strong: 'G3478' }],
      pos: 'proper noun',
      meaning: 'The village of Galilee in which Jesus grew up; the derivation is uncertain.',
      kjv: "'Nazareth' (Luke 4:16); in 'Jesus of Nazareth' (Acts 2:22) it usually renders an adjective, Nazarene.",
      refs: ['Matt. 2:23', 'Luke 1:26', 'Luke 2:51', 'Luke 4:16', 'John 1:45-46', 'Acts 10:38'],
      study:
        "The Old Testament never mentions it, and no prophet has the sentence 'He shall be called a Nazarene' (Matt. 2:23). Matthew may be hearing netser, the Branch of Isa. 11:1, or summing up the prophecies of a despised Messiah. Nazarite, a person under a vow, is a different word.",
      apostolic:
        "The apostles healed in the name of Jesus Christ of Nazareth, and he used the village's name of himself from heaven (Acts 22:8). The exalted Lord is the same man who was known there as the carpenter.",
      assignment: 'In Luke 4:16-30 the synagogue passes from wonder to fury. What does Jesus say in between?',
      seealso: ['Galilee', 'Branch', 'Jesus', 'Bethlehem'],
      media: [
        {
          type: 'map',
          title: 'Nazareth',
          lat: 32.702,
          lng: 35.298,
          zoom: 8,
          caption: 'In the hills of lower Galilee, midway between the lake and the coast.',
        },
      ],
    },
    {
      id: 'calvary',
      headword: 'Calvary / Golgotha',
      words: [
        { lang: 'Greek', translit: 'kranion', strong: 'G2898' },
        { lang: 'Greek', translit: 'Golgotha', strong: 'G1115' },
      ],
      pos: 'proper noun',
      meaning: 'The Skull: the place outside Jerusalem where Jesus was crucified.',
      kjv: "Kranion is 'Calvary' once (Luke 23:33) and otherwise 'skull', explaining 'Golgotha' (Matt. 27:33).",
      refs: ['Matt. 27:33', 'Mark 15:22', 'Luke 23:33', 'John 19:17-20', 'John 19:41', 'Heb. 13:12-13'],
      study:
        'Aramaic Golgotha, Greek kranion and Latin calvaria all say the same thing. The Gospels do not tell how the place got its name, and never call it a hill. They say that it was near the city, within sight of passers-by, and beside a garden with a new tomb.',
      apostolic:
        "He 'suffered without the gate' (Heb. 13:12), where the bodies of the sin offerings were burned. Hebrews draws the consequence at once: go out to him, and accept the reproach of being outside.",
      assignment: 'Gather the seven sayings from the cross out of the four Gospels. To whom is each spoken?',
      seealso: ['Cross', 'Blood', 'Jerusalem', 'Atonement'],
      media: [
        {
          type: 'map',
          title: 'Golgotha',
          lat: 31.779,
          lng: 35.23,
          zoom: 9,
          caption:
            "The ancient tradition points to a quarry just outside the city's north-western wall of that time.",
        },
      ],
    },
    {
      id: 'antioch',
      headword: 'Antioch',
      words: [{ lang: 'Greek', translit: 'Antiocheia', strong: 'G490' }],
      pos: 'proper noun',
      meaning:
        'The capital of Roman Syria, on the Orontes; also a city near Pisidia. Both were named for an Antiochus.',
      kjv: "'Antioch' (Acts 11:26); the other city is 'Antioch in Pisidia' (Acts 13:14).",
      refs: ['Acts 11:19-26', 'Acts 13:1-3', 'Acts 14:26-27', 'Acts 15:35', 'Gal. 2:11'],
      study:
        "It was one of the largest cities of the empire. The church there was begun by refugees whose names are not recorded, and who took the step of preaching to Greeks. Each of Paul's three journeys set out from it.",
      apostolic:
        'Antioch taught its converts for a year, sent relief to Judaea, and gave up two of its best teachers when the Holy Ghost asked for them. A church is shown to be apostolic by what it sends out as well as by what it holds fast.',
      assignment:
        'What can you learn of the origins of the five men in Acts 13:1, and what does that suggest about the church?',
      seealso: ['Christian', 'Gentiles', 'Fasting', 'Apostle'],
      media: [
        {
          type: 'map',
          title: 'Antioch of Syria',
          lat: 36.202,
          lng: 36.161,
          zoom: 6,
          caption: 'Inland from its port of Seleucia, where Barnabas and Saul took ship for Cyprus.',
        },
      ],
    },
  ],
};
