/*
 * Holds one category of a Bible word dictionary as plain data: a label and five entries running
 * from David's kingship through the temple and the exile to the remnant. Nothing is computed here;
 * the object is built once when the module loads and is then read by whatever imports it. An entry
 * moves from the original words and their meaning, through KJV renderings and references, to a
 * study note, an application and an assignment. Entries point to one another through display names
 * in seealso, so the wording of a headword is shared data. The import is type-only and vanishes at
 * run time, so this module loads nothing from the dictionary.
 */
import type { Category } from '../dictionary';

/**
 * The Category annotation makes the compiler reject a missing required field or a misspelt key,
 * but it can't check the facts inside strings. Links use the headword, not the id: Babylon lists
 * 'Captivity / Exile', while that entry's id is 'captivity', so renaming a headword means updating
 * every seealso that quotes it. The letter in strong follows lang, H for Hebrew and G for Greek.
 * Media is left out where there is none, as for David. A diagram carries a src path; a map carries
 * decimal degrees, north and east positive, and its title may differ from the headword, as Samaria
 * does under the exile.
 */
export const kingdom: Category = {
  label: 'Kingdom & Exile',
  entries: [
    {
      id: 'david',
      headword: 'David',
      words: [
        { lang: 'Hebrew', translit: 'David', strong: 'H1732' },
        { lang: 'Greek', translit: 'Dabid', strong: 'G1138' },
      ],
      pos: 'proper noun',
      meaning: 'Beloved; the son of Jesse, king of Israel.',
      kjv: "'David' (1 Sam. 16:13); as a title of the Messiah, 'son of David' (Matt. 1:1).",
      refs: [
        '1 Sam. 16:13',
        '2 Sam. 7:8-16',
        'Ps. 89:3-4',
        'Ezek. 34:23',
        'Matt. 22:42-45',
        'Acts 2:29-31',
        'Rev. 22:16',
      ],
      study:
        'No one else in Scripture bears the name. The turning point of his story is a play on the word house: he offers to build one for God, and God promises to build one, a dynasty, for him. Centuries after his death the prophets can call the coming king simply David.',
      apostolic:
        "How can David's son be David's Lord? Jesus left the question with the Pharisees and answers it on the Bible's last page: 'I am the root and the offspring of David' (Rev. 22:16), his maker as God and his descendant as man.",
      assignment: "How does Peter use David's tomb as an argument in Acts 2:25-36?",
      seealso: ['Christ / Messiah', 'Branch', 'Bethlehem', 'Psalm'],
    },
    {
      id: 'temple',
      headword: 'Temple',
      words: [
        { lang: 'Hebrew', translit: 'heykal', strong: 'H1964' },
        { lang: 'Greek', translit: 'naos', strong: 'G3485' },
        { lang: 'Greek', translit: 'hieron', strong: 'G2411' },
      ],
      pos: 'noun',
      meaning:
        "Hekal: a palace, or the great hall of God's house. Naos: the sanctuary itself. Hieron: the whole precinct.",
      kjv: "Hekal is 'temple' (Isa. 6:1) or 'palace' (1 Kgs. 21:1); both Greek words are 'temple' (John 2:14; John 2:19).",
      refs: [
        '1 Kgs. 6:2-3',
        '1 Kgs. 8:27-29',
        'Isa. 6:1',
        'Mal. 3:1',
        'John 2:14',
        'John 2:19-21',
        '1 Cor. 3:16',
        '1 Cor. 6:19',
        'Rev. 21:22',
      ],
      study:
        'Jesus taught and overturned tables in the hieron, the courts; only priests entered the naos. It is the second word that he uses for his body and Paul for the church. Solomon knew that no house could contain God, and asked that his name might be there.',
      apostolic:
        "God dwelt in the body of Jesus as he never had in cedar and stone. By his Spirit he now makes a sanctuary of the congregation and of each believer's body, which is Paul's reason for keeping both clean.",
      assignment:
        'Is the temple one person or many in 1 Cor. 3:16-17, and in 1 Cor. 6:19? What sin threatens it in each place?',
      seealso: ['Tabernacle', 'Veil', 'Jerusalem', 'Glory'],
      media: [
        {
          type: 'diagram',
          src: 'media/diagrams/temple.svg',
          title: "Solomon's Temple",
          caption: 'The house in plan, with the inner measures of 1 Kings 6.',
        },
      ],
    },
    {
      id: 'babylon',
      headword: 'Babylon',
      words: [
        { lang: 'Hebrew', translit: 'Babel', strong: 'H894' },
        { lang: 'Greek', translit: 'Babylon', strong: 'G897' },
      ],
      pos: 'proper noun',
      meaning: "The city on the Euphrates and its empire; in Revelation, the world's proud city at its last.",
      kjv: "'Babylon' (2 Kgs. 25:1; Matt. 1:11); 'BABYLON THE GREAT' (Rev. 17:5).",
      refs: ['2 Kgs. 25:8-11', 'Ps. 137:1', 'Isa. 13:19', 'Jer. 29:4-7', '1 Pet. 5:13', 'Rev. 18:2-4'],
      study:
        "In Hebrew it is the same name as Babel, so the city that burned the temple is the city of the tower. It fell to Cyrus in 539 BC, but the name outlived it. Peter's Babylon is widely taken for Rome, and John's gathers up every power that grows rich on luxury and on the souls of men.",
      apostolic:
        "God's people are told both to seek the peace of Babylon and to come out of her. Daniel managed the two together, serving the king faithfully while refusing his table and keeping his own hours of prayer.",
      assignment:
        'In Daniel 1, which Babylonian things do the four young men accept, and where do they draw the line?',
      seealso: ['Babel', 'Captivity / Exile', 'Separation', 'World'],
      media: [
        {
          type: 'map',
          title: 'Babylon',
          lat: 32.542,
          lng: 44.421,
          zoom: 6,
          caption: 'On the Euphrates, a little below its nearest approach to the Tigris.',
        },
      ],
    },
    {
      id: 'captivity',
      headword: 'Captivity / Exile',
      words: [
        { lang: 'Hebrew', translit: 'gowlah', strong: 'H1473' },
        { lang: 'Hebrew', translit: 'shebuwth', strong: 'H7622' },
      ],
      pos: 'noun',
      meaning:
        "Golah: removal from one's land, or the exiles as a body. Shebuth: captivity, or a lost condition to be restored.",
      kjv: "'captivity' (Jer. 29:14), 'captives' (Jer. 29:1), 'carried away' (Ezra 2:1), 'removing' (Ezek. 12:3).",
      refs: [
        'Deut. 30:3',
        '2 Kgs. 24:15-16',
        'Ezra 1:11',
        'Job 42:10',
        'Ps. 126:4',
        'Jer. 29:10-14',
        'Ezek. 1:1',
      ],
      study:
        "Most of the exiles were settlers under compulsion, who built houses and had elders of their own. The phrase to turn the captivity can mean to restore someone's fortunes in general: it is used of Job, who had never been carried anywhere.",
      apostolic:
        'Ezekiel saw the heavens opened among the captives, far from the temple. Chastening did not end the covenant, and it was to exiles that God promised a new heart and his own Spirit within them (Ezek. 36:26-27).',
      assignment:
        'To whom was Jer. 29:11 written, and how long were they told to wait? How should that shape our use of it?',
      seealso: ['Babylon', 'Remnant', 'Jehovah-shammah', 'Repentance'],
      media: [
        {
          type: 'map',
          title: 'Samaria',
          lat: 32.276,
          lng: 35.19,
          zoom: 8,
          caption:
            "The exile began in the north, where Assyria took Israel's capital well over a century before Jerusalem fell.",
        },
      ],
    },
    {
      id: 'remnant',
      headword: 'Remnant',
      words: [
        { lang: 'Hebrew', translit: 'sheeriyth', strong: 'H7611' },
        { lang: 'Greek', translit: 'leimma', strong: 'G3005' },
      ],
      pos: 'noun',
      meaning: 'What is left over; those who survive a judgment.',
      kjv: "'remnant' (2 Kgs. 19:31; Rom. 11:5), 'residue' (Isa. 44:17), 'posterity' (Gen. 45:7).",
      refs: ['Gen. 45:7', '2 Kgs. 19:30-31', 'Jer. 23:3', 'Mic. 7:18', 'Zeph. 3:13', 'Rom. 11:2-5'],
      study:
        'The word can describe the end of a log after the rest has been burned. In the prophets it is threat and comfort together: only a remnant will return, and a remnant certainly will. Isaiah gave the message to his son as a name, Shearjashub.',
      apostolic:
        "The remnant exists 'according to the election of grace' (Rom. 11:5), which leaves it nothing to be proud of. Elijah thought himself the only one left and was wrong by seven thousand.",
      assignment:
        'According to 2 Kgs. 19:30-31, what is a remnant preserved to do, and whose zeal brings it about?',
      seealso: ['Captivity / Exile', 'Election', 'Grace', 'Branch'],
    },
  ],
};
