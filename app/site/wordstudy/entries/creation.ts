/*
 * Holds the creation and early Genesis subjects, from the verb 'create' to Babel, as a static
 * group of dictionary records under one label. Each record moves from the original words, through
 * their meaning and KJV renderings, to study notes and a closing question. The type import is
 * erased on compilation, so loading this data does not load the dictionary module, and that module
 * could import the group without creating a runtime cycle. Cross-references join the records by
 * headword, both inside the group and outside it, as when the flood points to 'Covenant /
 * Testament'.
 */
import type { Category } from '../dictionary';

/**
 * The Category annotation makes the compiler check the whole literal, so a misspelt field name or
 * a missing required field fails the build; the contents of the strings are not checked.
 * Transliterations in words may differ from the spelling in the prose: 'demuwth' is the listed
 * form, while the kjv text says 'demuth', so a search for one misses the other. Letter case can
 * matter too, since the record for Adam lists Hebrew 'adam' (H120) and Greek 'Adam' (G76). The
 * refs array is a selection, not an index of citations: 'create' cites Eccl. 12:1 in kjv but omits
 * it from refs.
 */
export const creation: Category = {
  label: 'Creation & Beginnings',
  entries: [
    {
      id: 'create',
      headword: 'Create',
      words: [
        { lang: 'Hebrew', translit: 'bara', strong: 'H1254' },
        { lang: 'Greek', translit: 'ktizo', strong: 'G2936' },
      ],
      pos: 'verb',
      meaning: 'To bring into being; in Greek also to found, as one founds a city.',
      kjv: "Mostly 'create' or 'created' (Gen. 1:1); 'Creator' (Eccl. 12:1; Rom. 1:25); 'make' of a new thing (Num. 16:30).",
      refs: ['Gen. 1:1', 'Gen. 1:27', 'Ps. 51:10', 'Isa. 45:18', 'Eph. 2:10', 'Col. 1:16', 'Rev. 4:11'],
      study:
        'Men make and form, but wherever bara means to create, its subject is God. The verb does not of itself say that no material was used: man is both created and formed of the dust. That the worlds came from nothing visible is taught by whole sentences, such as Heb. 11:3.',
      apostolic:
        "The LORD says that he 'stretcheth forth the heavens alone' (Isa. 44:24), and Paul says that all things were created by Christ. The two statements leave room for one Creator only, and it is he who makes the believer new.",
      assignment:
        'Bara is used at three points in Genesis 1. What appears for the first time at each of them?',
      seealso: ['Beginning', 'Image of God', 'Word', 'Regeneration'],
    },
    {
      id: 'beginning',
      headword: 'Beginning',
      words: [
        { lang: 'Hebrew', translit: 'reshiyth', strong: 'H7225' },
        { lang: 'Greek', translit: 'arche', strong: 'G746' },
      ],
      pos: 'noun',
      meaning: 'What is first, whether in time or in rank; an origin, a chief part.',
      kjv: "'beginning' (Gen. 1:1; John 1:1); the Hebrew also 'firstfruits' (Lev. 2:12) and 'principal thing' (Prov. 4:7); the Greek also 'principalities' (Rom. 8:38).",
      refs: ['Gen. 1:1', 'Prov. 1:7', 'Isa. 46:10', 'John 1:1', 'Col. 1:18', 'Rev. 3:14', 'Rev. 21:6'],
      study:
        "Reshith is akin to the word for head, and arche is the ordinary term for rule as well as for a start. A beginning may therefore be the first of a series or the source of the whole. When Christ is 'the beginning of the creation of God' (Rev. 3:14), the same book's use of the title for God himself points to the second sense.",
      apostolic:
        'John opens with the first words of Genesis on purpose. When everything else began, the Word already was; what began at Bethlehem was his life among us as a man.',
      assignment: 'Set Gen. 1:1-5 beside John 1:1-5 and underline the words they share. What does John add?',
      seealso: ['Create', 'Word', 'Alpha and Omega', 'Firstborn'],
    },
    {
      id: 'adam',
      headword: 'Adam / Man',
      words: [
        { lang: 'Hebrew', translit: 'adam', strong: 'H120' },
        { lang: 'Greek', translit: 'Adam', strong: 'G76' },
        { lang: 'Greek', translit: 'anthropos', strong: 'G444' },
      ],
      pos: 'noun',
      meaning: 'A human being; mankind; and, as a name, the first man.',
      kjv: "'man' in most places (Gen. 1:26; Matt. 4:4); 'Adam' where the translators heard a name (Gen. 2:19; Rom. 5:14); 'persons' (Num. 31:28).",
      refs: ['Gen. 1:26-27', 'Gen. 2:7', 'Gen. 5:2', 'Ps. 8:4', 'Rom. 5:14', '1 Cor. 15:45'],
      study:
        "Genesis plays on the sound: the adam is formed from the adamah, the ground, and returns to it. The word covers both sexes, for God 'called their name Adam' (Gen. 5:2). Because one term serves for the man and for the race, his story can be told as the story of us all.",
      apostolic:
        "Jesus is 'the last Adam' (1 Cor. 15:45), and so truly a man, with a human mind and will as well as a body. Whatever we confess about his deity must leave that standing, since it was as a man that he obeyed where the first man fell.",
      assignment: 'From Rom. 5:12-21 make two columns: what came by the one man, and what by the other.',
      seealso: ['Image of God', 'Soul', 'Son of Man', 'Sin'],
    },
    {
      id: 'image-of-god',
      headword: 'Image of God',
      words: [
        { lang: 'Hebrew', translit: 'tselem', strong: 'H6754' },
        { lang: 'Hebrew', translit: 'demuwth', strong: 'H1823' },
        { lang: 'Greek', translit: 'eikon', strong: 'G1504' },
      ],
      pos: 'noun',
      meaning: 'A figure that represents someone; a likeness.',
      kjv: "Tselem is 'image' (Gen. 1:27), often of idols (Num. 33:52); demuth is 'likeness' (Gen. 1:26); eikon is always 'image' (Matt. 22:20).",
      refs: ['Gen. 1:26-27', 'Gen. 5:3', 'Gen. 9:6', 'Rom. 8:29', '2 Cor. 4:4', 'Col. 1:15', 'Col. 3:10'],
      study:
        'Israel was forbidden to carve an image of God, who had already set a living one in the world. Genesis does not define the likeness, but joins it at once to dominion. It survives the fall, being the reason why murder is punished. Image and likeness change places in Gen. 5:3, so they are hardly two separate endowments.',
      apostolic:
        "After 'Let us make man' (Gen. 1:26) the narrative continues in the singular: God created man in his own image. Apostolic teachers read the plural as the speech of majesty or deliberation, and find the image perfectly shown in one man, Jesus Christ.",
      assignment: 'What does James 3:9 conclude from the likeness of God about the way we speak of people?',
      seealso: ['Adam / Man', 'Express Image', 'Invisible', 'Create'],
    },
    {
      id: 'soul',
      headword: 'Soul',
      words: [
        { lang: 'Hebrew', translit: 'nephesh', strong: 'H5315' },
        { lang: 'Greek', translit: 'psyche', strong: 'G5590' },
      ],
      pos: 'noun',
      meaning: 'A breathing creature; its life; the self with its appetites and feelings.',
      kjv: "'soul' (Gen. 2:7), 'life' (Lev. 17:11), 'creature' (Gen. 1:21), 'persons' (Gen. 14:21); the Greek is 'soul' or 'life' (Matt. 16:25-26).",
      refs: [
        'Gen. 2:7',
        'Lev. 17:11',
        'Ps. 42:1',
        'Ezek. 18:4',
        'Matt. 10:28',
        'Matt. 16:25-26',
        '1 Thess. 5:23',
      ],
      study:
        'Adam is not said to have been given a soul: he became one, and the animals are described by the same phrase. Most often the word means the whole living person. Yet Jesus can distinguish it from the body as something that men cannot kill, so no single gloss will serve in every verse.',
      apostolic:
        "'About three thousand souls' (Acts 2:41) were added at Pentecost, and they were people with homes, goods and habits, all of which changed. The gospel lays claim to the entire person.",
      assignment:
        'In Matt. 16:25-26 one Greek word is rendered in two ways. How does the saying read with the same word throughout?',
      seealso: ['Adam / Man', 'Blood', 'Eternal Life', 'Holy Ghost / Holy Spirit'],
    },
    {
      id: 'sabbath',
      headword: 'Sabbath',
      words: [
        { lang: 'Hebrew', translit: 'shabbath', strong: 'H7676' },
        { lang: 'Greek', translit: 'sabbaton', strong: 'G4521' },
      ],
      pos: 'noun',
      meaning: 'A ceasing from work; the seventh day; in Greek also the week that it closes.',
      kjv: "'sabbath' (Exod. 20:8); the Greek is also 'week' in the phrase 'the first day of the week' (Matt. 28:1).",
      refs: ['Exod. 16:23', 'Exod. 20:8-11', 'Exod. 31:13', 'Deut. 5:15', 'Mark 2:27-28', 'Col. 2:16-17'],
      study:
        'The verb, to cease, is used of God in Gen. 2:2; the noun first appears with the manna. Exodus grounds the command in creation, Deuteronomy in the release from slavery. The day was a sign between the LORD and Israel, and servants and cattle had a right to it as well.',
      apostolic:
        "Paul counts sabbath days among the shadows whose body is Christ. The rest they pictured is offered in 'Come unto me' (Matt. 11:28), and Apostolic preaching has long joined it to the rest and refreshing of Isa. 28:11-12.",
      assignment:
        'Read Heb. 4:1-11. Which rests does the writer rule out before he names the one that remains?',
      seealso: ['Create', 'Law', 'Manna', 'Peace'],
    },
    {
      id: 'serpent',
      headword: 'Serpent',
      words: [
        { lang: 'Hebrew', translit: 'nachash', strong: 'H5175' },
        { lang: 'Greek', translit: 'ophis', strong: 'G3789' },
      ],
      pos: 'noun',
      meaning: 'A snake; as a figure, a cunning enemy, and above all Satan.',
      kjv: "'serpent' throughout (Gen. 3:1; Num. 21:9; Rev. 12:9).",
      refs: [
        'Gen. 3:1',
        'Gen. 3:14-15',
        'Num. 21:8-9',
        '2 Kgs. 18:4',
        'John 3:14',
        '2 Cor. 11:3',
        'Rev. 12:9',
      ],
      study:
        "Genesis introduces the serpent among the creatures that God had made, never as a rival deity; it is Revelation that says outright who 'that old serpent' (Rev. 12:9) is. The figure is not always evil: a serpent of brass brought healing, and disciples are told to be as wise as serpents.",
      apostolic:
        "The first temptation began by questioning what God had said. Paul fears the same method in the church, where minds may be drawn from 'the simplicity that is in Christ' (2 Cor. 11:3); the defence is to know the word exactly.",
      assignment:
        "Compare God's command in Gen. 2:16-17 with its retelling in Gen. 3:1-5. What is added, dropped or denied?",
      seealso: ['Eden', 'Seed', 'Sin', 'Cross'],
    },
    {
      id: 'flood',
      headword: 'Flood',
      words: [
        { lang: 'Hebrew', translit: 'mabbuwl', strong: 'H3999' },
        { lang: 'Greek', translit: 'kataklysmos', strong: 'G2627' },
      ],
      pos: 'noun',
      meaning: "The deluge of Noah's days.",
      kjv: "Both words are always 'flood' (Gen. 6:17; Matt. 24:38), but the same English also stands for rivers and torrents (Josh. 24:2).",
      refs: [
        'Gen. 6:17',
        'Gen. 7:17',
        'Gen. 9:11',
        'Ps. 29:10',
        'Matt. 24:38-39',
        '1 Pet. 3:20-21',
        '2 Pet. 2:5',
      ],
      study:
        'Mabbul is reserved for one event. Outside Genesis it occurs only in Ps. 29:10, where the LORD sits enthroned over it. The story is told as creation undone and begun again: the deep returns, a wind passes over it, dry land appears, and a family is told to multiply.',
      apostolic:
        "Peter sees in the eight souls 'saved by water' (1 Pet. 3:20) a figure of baptism. The water lay between an old world and a new one, and he is careful to add that its power now is the resurrection of Jesus Christ.",
      assignment:
        'In Matt. 24:37-39, what were people doing before the flood, and what exactly was their fault?',
      seealso: ['Baptism', 'Covenant / Testament', 'Judgment', 'Coming of the Lord'],
    },
    {
      id: 'firmament',
      headword: 'Firmament',
      words: [{ lang: 'Hebrew', translit: 'raqiya', strong: 'H7549' }],
      pos: 'noun',
      meaning: 'An expanse, something spread out; the vault of the sky.',
      kjv: "Always 'firmament' (Gen. 1:6), a word that the translators took from the Latin Bible.",
      refs: ['Gen. 1:6-8', 'Gen. 1:14', 'Gen. 1:20', 'Ps. 19:1', 'Ezek. 1:22-26', 'Dan. 12:3'],
      study:
        'The related verb is used for beating gold into thin plates (Exod. 39:3). Readers differ on how much of that picture the noun keeps. Genesis describes the sky as it is seen from the ground, with lights set in it and birds flying across its face, and is concerned with who made it and why.',
      apostolic:
        'The nations worshipped sun, moon and stars. Genesis hangs them up as lamps and does not even name the two great ones, so the first page of the Bible already teaches that worship belongs to one God.',
      assignment:
        'Psalm 19 turns at its seventh verse from the sky to the law. What can the second tell that the first cannot?',
      seealso: ['Heaven', 'Create', 'Glory'],
    },
    {
      id: 'eden',
      headword: 'Eden',
      words: [{ lang: 'Hebrew', translit: 'Eden', strong: 'H5731' }],
      pos: 'proper noun',
      meaning: 'Delight; the region in which God planted the garden.',
      kjv: "'Eden' (Gen. 2:8), often in 'the garden of Eden' (Gen. 2:15).",
      refs: ['Gen. 2:8', 'Gen. 2:15', 'Gen. 3:23-24', 'Isa. 51:3', 'Ezek. 28:13', 'Ezek. 36:35', 'Joel 2:3'],
      study:
        'The garden lay in Eden, and later took its name. Two of its four rivers are known, the Hiddekel or Tigris and the Euphrates, but the site cannot be fixed. The prophets use the name as the opposite of a wilderness. Greek translators called the garden a paradeisos, a park, which gave us the word paradise.',
      apostolic:
        "The worst of the exile from Eden was the loss of God's company. Scripture ends with the tree of life open again and his servants seeing his face, and the indwelling Spirit is the present beginning of that return.",
      assignment: 'List what Rev. 22:1-5 takes up from Genesis 2 and 3. What is there no longer?',
      seealso: ['Adam / Man', 'Serpent', 'Tabernacle', 'Eternal Life'],
    },
    {
      id: 'babel',
      headword: 'Babel',
      words: [
        { lang: 'Hebrew', translit: 'Babel', strong: 'H894' },
        { lang: 'Hebrew', translit: 'balal', strong: 'H1101' },
      ],
      pos: 'proper noun',
      meaning: 'The city of the tower; Genesis explains its name by balal, to mix or confound.',
      kjv: "'Babel' twice (Gen. 10:10; Gen. 11:9), elsewhere 'Babylon' (2 Kgs. 17:24). The verb is 'confound' (Gen. 11:7), but usually 'mingled' (Exod. 29:40).",
      refs: ['Gen. 10:10', 'Gen. 11:4', 'Gen. 11:7-9', 'Gen. 12:2', 'Acts 2:6'],
      study:
        "The city's own people understood its name as gate of the god. Genesis answers with a pun, and with irony: the top was to reach heaven, yet the LORD has to come down to see it. The builders feared being scattered and wanted a name; they got the scattering, and a name they had not chosen.",
      apostolic:
        'At Pentecost a crowd is again confounded over language, this time because everyone understands. God gathers the nations without erasing their tongues, around a name that he has given and men have not made.',
      assignment:
        'Who is to make the name great in Gen. 11:4, and who in Gen. 12:2? What follows in each case?',
      seealso: ['Babylon', 'Tongues', 'Pentecost', 'Name'],
    },
  ],
};
