/*
 * Gathers the names, titles and doctrinal terms for God and Christ into one labelled group of
 * dictionary records. It is pure data with no functions: importing code receives the finished
 * object and reads its entries in array order, which runs from the general words for God, through
 * titles and compound names, to terms such as 'Godhead' and 'Mediator'. The records lean heavily
 * on one another through seealso, where the exact headword serves as the link text. Their prose
 * also presents an Apostolic reading beside the language notes, each in its own field.
 */
import type { Category } from '../dictionary';

/**
 * A Strong's number does not identify a record: H410 occurs under 'god', 'mighty-god' and, joined
 * with another, 'el-shaddai'. The strong field can hold two numbers, as in 'H410 / H7706' beside
 * 'el / Shadday', so code that parses it must split on the slash before treating it as one code.
 * Language cannot be inferred from the prefix either, since 'attiyq' is marked Aramaic yet
 * numbered H6268. Word order varies, with Greek first under 'jesus' and Hebrew first under 'god'.
 * The const keyword fixes the binding only; importers share one object, so sorting entries in
 * place would reorder it for all of them.
 */
export const godhead: Category = {
  label: 'Godhead & Oneness',
  entries: [
    {
      id: 'god',
      headword: 'God',
      words: [
        { lang: 'Hebrew', translit: 'elohiym', strong: 'H430' },
        { lang: 'Hebrew', translit: 'el', strong: 'H410' },
        { lang: 'Greek', translit: 'theos', strong: 'G2316' },
      ],
      pos: 'noun',
      meaning: 'The Deity; the same words serve for the so-called gods of the nations.',
      kjv: "'God' (Gen. 1:1; John 1:1), 'gods' (Exod. 20:3); Elohim is also 'judges' (Exod. 21:6), 'angels' (Ps. 8:5) and 'goddess' (1 Kgs. 11:5).",
      refs: ['Gen. 1:1', 'Deut. 4:35', 'Isa. 45:5', 'Isa. 45:22', 'John 4:24', 'John 20:28', '1 Cor. 8:4-6'],
      study:
        'Elohim is plural in form, but used of the true God it regularly takes a singular verb. The same plural is applied to a single idol, such as Dagon, and to Moses before Pharaoh (Exod. 7:1). It expresses greatness, and the form by itself tells nothing about number within God.',
      apostolic:
        "God is a Spirit, and there is none else beside him. Thomas, a Jew who had confessed that all his life, said to the risen Jesus, 'My Lord and my God' (John 20:28), and was not corrected.",
      assignment:
        'Count the ways in which Isaiah 45 says that there is no other God. What invitation rests on it?',
      seealso: ['One', 'Jehovah / LORD', 'Godhead', 'Father'],
    },
    {
      id: 'one',
      headword: 'One',
      words: [
        { lang: 'Hebrew', translit: 'echad', strong: 'H259' },
        { lang: 'Greek', translit: 'heis', strong: 'G1520' },
      ],
      pos: 'adjective',
      meaning: 'The numeral one; a single one, the only one, the first.',
      kjv: "'one' (Deut. 6:4; Mark 12:29); the Hebrew is also 'first' (Gen. 1:5) and 'alone' (Isa. 51:2).",
      refs: [
        'Deut. 6:4',
        'Zech. 14:9',
        'Mal. 2:10',
        'Mark 12:29-32',
        'John 10:30',
        'Gal. 3:20',
        'Eph. 4:4-6',
        'James 2:19',
      ],
      study:
        'Echad behaves like the English numeral. It can count a thing that has parts, as one cluster or one flesh, but then the parts lie in the noun and not in the number; it can equally mean solitary (Eccl. 4:8). In John 10:30 the Greek is neuter, as it is of believers in John 17:22, so context must say what oneness is meant.',
      apostolic:
        'Jesus called the confession of one Lord the first of all the commandments. Apostolic faith takes it in its plain sense: God is one, without division of persons, and that one God has come to us in Christ.',
      assignment:
        'In Mark 12:28-34, how does the scribe restate the commandment, and what does Jesus think of his answer?',
      seealso: ['God', 'Godhead', 'Jehovah / LORD', 'Father'],
    },
    {
      id: 'jehovah',
      headword: 'Jehovah / LORD',
      words: [
        { lang: 'Hebrew', translit: 'Yehovah', strong: 'H3068' },
        { lang: 'Hebrew', translit: 'Yahh', strong: 'H3050' },
      ],
      pos: 'proper name',
      meaning:
        'The personal name of the God of Israel, written with the four letters YHWH and linked to the verb to be.',
      kjv: "'LORD' in capitals some 6,500 times (Gen. 2:4); 'JEHOVAH' standing alone in four verses (Exod. 6:3); the short form once 'JAH' (Ps. 68:4).",
      refs: [
        'Exod. 3:15',
        'Exod. 6:3',
        'Exod. 34:5-6',
        'Ps. 68:4',
        'Ps. 83:18',
        'Isa. 12:2',
        'Isa. 42:8',
        'Joel 2:32',
      ],
      study:
        "Out of reverence Jewish readers said Adonai, Lord, wherever the name stood, and the scribes marked it with that word's vowels. Jehovah joins the consonants of the one to the vowels of the other; the older sound was probably Yahweh. The short form is heard in hallelujah and in names like Elijah.",
      apostolic:
        'The apostles take texts about Jehovah and apply them to Jesus without apology. His is the way that John prepared, the name on which Joel says to call, and the name at which every knee shall bow.',
      assignment:
        'Compare Isa. 40:3 with Matt. 3:3, and Isa. 45:23 with Phil. 2:10-11. Who is meant in each?',
      seealso: ['I AM', 'Lord / Adonai', 'Jesus', 'Name'],
    },
    {
      id: 'lord',
      headword: 'Lord / Adonai',
      words: [
        { lang: 'Hebrew', translit: 'Adonay', strong: 'H136' },
        { lang: 'Greek', translit: 'kyrios', strong: 'G2962' },
      ],
      pos: 'title',
      meaning: 'Master, owner, sovereign.',
      kjv: "Adonai is 'Lord' (Isa. 6:1); kyrios is 'Lord' (Acts 2:36), 'masters' (Eph. 6:9) and, as a courtesy, 'Sir' (John 4:11).",
      refs: [
        'Gen. 15:2',
        'Isa. 6:1',
        'Luke 6:46',
        'Acts 2:36',
        'Acts 9:5',
        'Rom. 10:9',
        '1 Cor. 12:3',
        'Eph. 4:5',
      ],
      study:
        'Kyrios runs from a polite address to the word by which Greek-speaking Jews read the divine name, so each passage must show how much is meant. In the Old Testament the printer helps: LORD in capitals is the name Jehovah, while Lord is this title or its plainer form, adon.',
      apostolic:
        "Saul asked the voice from heaven, 'Who art thou, Lord?' and was answered, 'I am Jesus' (Acts 9:5). His next question was what he should do, for calling Jesus Lord is empty without that.",
      assignment:
        'The woman of John 4 and Thomas in John 20 address Jesus with the same Greek word. What shows how much each means by it?',
      seealso: ['Jehovah / LORD', 'Jesus', 'Confess', 'Right Hand'],
    },
    {
      id: 'jesus',
      headword: 'Jesus',
      words: [
        { lang: 'Greek', translit: 'Iesous', strong: 'G2424' },
        { lang: 'Hebrew', translit: 'Yehowshuwa', strong: 'H3091' },
      ],
      pos: 'proper name',
      meaning: 'Jehovah saves, or Jehovah is salvation; the Greek form of Joshua.',
      kjv: "'JESUS' (Matt. 1:21); twice it means Joshua the son of Nun (Acts 7:45; Heb. 4:8). The Hebrew is 'Joshua' or 'Jehoshua' (Num. 13:16).",
      refs: [
        'Num. 13:16',
        'Matt. 1:21',
        'Luke 1:31',
        'Acts 2:38',
        'Acts 4:10-12',
        'Phil. 2:9-11',
        'Col. 3:17',
      ],
      study:
        "Yehoshua was shortened after the exile to Yeshua, and passed into Greek as Iesous. It was a common name. What is new is the angel's reason for it: the name says that Jehovah saves, and the child is to bear it because he himself will save his people from their sins.",
      apostolic:
        'Others bore the name as a testimony; he is what it says. The apostles preached, healed and baptized in it, writing it in Greek for Greeks, so its power lies in the one it names and in faith toward him, whatever the language.',
      assignment: 'List all that is done or suffered in the name of Jesus in Acts 2 to 5.',
      seealso: ['Name', 'Christ / Messiah', 'Saviour', 'Jehovah / LORD', 'Baptism'],
    },
    {
      id: 'christ',
      headword: 'Christ / Messiah',
      words: [
        { lang: 'Hebrew', translit: 'mashiyach', strong: 'H4899' },
        { lang: 'Greek', translit: 'Christos', strong: 'G5547' },
        { lang: 'Greek', translit: 'Messias', strong: 'G3323' },
      ],
      pos: 'title',
      meaning: 'The anointed one; the promised king.',
      kjv: "Mashiach is 'anointed' (Ps. 2:2) and twice 'Messiah' (Dan. 9:25-26); the Greek is 'Christ' (Matt. 16:16) and twice 'Messias' (John 1:41).",
      refs: ['1 Sam. 24:6', 'Ps. 2:2', 'Dan. 9:25-26', 'Matt. 16:16', 'Luke 24:26', 'John 1:41', 'Acts 2:36'],
      study:
        "Priests and kings were the LORD's anointed, and once even Cyrus the Persian. As the throne of David failed, the word gathered the hope of a king to come. Christ is therefore an office before it is a name, and the scandal of the gospel was that this king should be crucified.",
      apostolic:
        "To be anointed is to receive, and the title belongs to our Lord as a man, whom God anointed with the Holy Ghost and with power. Paul gives the other half: 'God was in Christ' (2 Cor. 5:19).",
      assignment: 'In Matt. 16:13-23 Peter has the right title. What has he still to learn about it?',
      seealso: ['Jesus', 'Anointing', 'David', 'Son of God'],
    },
    {
      id: 'name',
      headword: 'Name',
      words: [
        { lang: 'Hebrew', translit: 'shem', strong: 'H8034' },
        { lang: 'Greek', translit: 'onoma', strong: 'G3686' },
      ],
      pos: 'noun',
      meaning: 'What a person is called; hence his reputation, his authority, himself as he is known.',
      kjv: "'name' (Exod. 20:7; Acts 4:12); the Hebrew is also 'renown' (Gen. 6:4) and 'fame' (1 Kgs. 4:31).",
      refs: [
        'Exod. 20:7',
        'Deut. 12:5',
        'Prov. 18:10',
        'Zech. 14:9',
        'Matt. 28:19',
        'John 5:43',
        'John 17:6',
        'Acts 4:12',
      ],
      study:
        "Where God puts his name he is present, and what has his name called over it is his property. To act in a name is to act with its owner's authority. It was spoken aloud but was never a charm, as the sons of Sceva found when they used it without knowing him (Acts 19:13-16).",
      apostolic:
        "Matt. 28:19 speaks of one name, of the Father, and of the Son, and of the Holy Ghost. Wherever Acts records the name used in baptism, it is the name of Jesus, and Apostolic churches take that as the apostles' own understanding of the command.",
      assignment:
        'Write out Acts 2:38, Acts 8:16, Acts 10:48 and Acts 19:5. What varies in the wording, and what does not?',
      seealso: ['Jesus', 'Baptism', 'Jehovah / LORD', 'Remission / Forgiveness'],
    },
    {
      id: 'father',
      headword: 'Father',
      words: [
        { lang: 'Hebrew', translit: 'ab', strong: 'H1' },
        { lang: 'Greek', translit: 'pater', strong: 'G3962' },
      ],
      pos: 'title',
      meaning:
        'One who begets; an ancestor, founder or protector; God as the source and guardian of his people.',
      kjv: "'father' (Gen. 2:24); of God, 'Father' (Matt. 6:9); 'The everlasting Father' (Isa. 9:6).",
      refs: ['Deut. 32:6', 'Isa. 9:6', 'Isa. 63:16', 'Mal. 2:10', 'Matt. 6:9', 'John 14:9-11', '1 Cor. 8:6'],
      study:
        'The Old Testament calls God Father sparingly, as the maker and redeemer of the nation and the patron of its king. On the lips of Jesus it becomes the usual way to speak of him, more than a hundred times in John alone. It is a term of relationship, and always implies a child.',
      apostolic:
        "'He that hath seen me hath seen the Father' (John 14:9), and the reason given is that the Father dwells in him. Apostolic teaching finds the distinction between Father and Son in the incarnation: the eternal Spirit, and the true man in whom he lives and who prays to him.",
      assignment: 'What does Philip ask in John 14:8, and on what two grounds does Jesus ask to be believed?',
      seealso: ['Son of God', 'Abba', 'God', 'One'],
    },
    {
      id: 'son-of-god',
      headword: 'Son of God',
      words: [
        { lang: 'Greek', translit: 'huios', strong: 'G5207' },
        { lang: 'Hebrew', translit: 'ben', strong: 'H1121' },
      ],
      pos: 'title',
      meaning:
        'A son by birth, likeness or appointment; of Jesus, the one who stands in that relation to God uniquely.',
      kjv: "'Son of God' (Luke 1:35); both words are also 'children' (Gen. 3:16; Matt. 5:9).",
      refs: [
        'Exod. 4:22',
        '2 Sam. 7:14',
        'Ps. 2:7',
        'Luke 1:35',
        'John 20:31',
        'Rom. 1:3-4',
        'Gal. 4:4',
        'Heb. 1:1-5',
      ],
      study:
        "Angels, Israel, the king and Adam are all called sons of God, and Hebrew uses son of for whatever shares a thing's character. The title thus said Messiah to Nathanael. Jesus filled it with more, until his hearers understood that he was making himself equal with God (John 5:18).",
      apostolic:
        "Gabriel says that the child is conceived by the Holy Ghost and 'therefore' (Luke 1:35) shall be called the Son of God. Apostolic teaching keeps the title for God as manifest in flesh: the Son was born, grew and died, while the deity in him is eternal.",
      assignment:
        'In Heb. 1:1-9, which statements about the Son speak of something received, and which of what only God can be?',
      seealso: ['Father', 'Only Begotten', 'Son of Man', 'Virgin'],
    },
    {
      id: 'son-of-man',
      headword: 'Son of Man',
      words: [
        { lang: 'Hebrew', translit: 'ben', strong: 'H1121' },
        { lang: 'Hebrew', translit: 'adam', strong: 'H120' },
        { lang: 'Greek', translit: 'huios', strong: 'G5207' },
        { lang: 'Greek', translit: 'anthropos', strong: 'G444' },
      ],
      pos: 'title',
      meaning: "A human being; after Daniel's vision, the one who receives the everlasting kingdom.",
      kjv: "'son of man' of any mortal (Ps. 8:4) and of Ezekiel (Ezek. 2:1); 'Son of man' of Jesus (Mark 10:45).",
      refs: ['Ps. 8:4', 'Ezek. 2:1', 'Dan. 7:13-14', 'Mark 2:10', 'Mark 10:45', 'Mark 14:62', 'Acts 7:56'],
      study:
        "It is Jesus' usual name for himself, and hardly anyone else uses it. The phrase could pass as a modest way of saying a man, until he quoted Daniel to the high priest and was condemned for it. So it cannot be taken simply as the lowly counterpart of Son of God.",
      apostolic:
        "The one who will judge the world has been tired, hungry and homeless in it. Authority to judge is given him 'because he is the Son of man' (John 5:27).",
      assignment:
        "Sort Mark's sayings about the Son of man under present authority, suffering and future glory. Which group is largest?",
      seealso: ['Adam / Man', 'Son of God', 'Ancient of Days', 'Coming of the Lord'],
    },
    {
      id: 'word',
      headword: 'Word',
      words: [
        { lang: 'Greek', translit: 'logos', strong: 'G3056' },
        { lang: 'Hebrew', translit: 'dabar', strong: 'H1697' },
        { lang: 'Greek', translit: 'rhema', strong: 'G4487' },
      ],
      pos: 'noun (title)',
      meaning: 'Something said, with the thought that it expresses; in Hebrew also a matter or deed.',
      kjv: "'word' (Ps. 33:6), 'Word' (John 1:1); dabar is also 'thing' (Gen. 18:14), logos 'saying' (1 Tim. 1:15) and 'account' (Matt. 12:36).",
      refs: [
        'Ps. 33:6',
        'Ps. 107:20',
        'Isa. 55:11',
        'John 1:1',
        'John 1:14',
        '1 Pet. 1:23-25',
        '1 John 1:1',
        'Rev. 19:13',
      ],
      study:
        "Greek thinkers used logos for the reason that orders the world, but John's first line leads back to Genesis, where God speaks and it is done. Logos and rhema overlap widely; the popular division into a written and a personally spoken word does not survive a look at 1 Pet. 1:23-25.",
      apostolic:
        "A man's word is with him and is his own self expressed. So Apostolic teaching understands the Word as God's mind and self-disclosure, no other than God, which in the fulness of time 'was made flesh' (John 1:14).",
      assignment:
        'Note each was and each was made in John 1:1-14. Which belongs to the Word from the beginning, and where does that change?',
      seealso: ['Beginning', 'Manifest', 'Wisdom', 'Create'],
    },
    {
      id: 'i-am',
      headword: 'I AM',
      words: [
        { lang: 'Hebrew', translit: 'hayah', strong: 'H1961' },
        { lang: 'Greek', translit: 'eimi', strong: 'G1510' },
      ],
      pos: 'title',
      meaning: 'The verb to be in the first person, used by God as his name.',
      kjv: "'I AM THAT I AM' (Exod. 3:14); in John 'I am' (John 8:58), or 'I am he' with the last word supplied (John 8:24).",
      refs: ['Exod. 3:14', 'Isa. 43:10', 'John 6:35', 'John 8:24', 'John 8:58', 'John 18:5-6'],
      study:
        "Ehyeh is the form that two verses earlier is translated 'I will be' with thee (Exod. 3:12): the name promises presence as well as being. Ego eimi can be everyday Greek, and the man born blind says it of himself. In John 8:58 the contrast with Abraham, who came to be, lifts it out of the everyday.",
      apostolic:
        'His hearers took up stones because they understood him. Jesus speaks as the God of the bush, and makes believing it a matter of life and death.',
      assignment:
        'Find the seven sayings in John where Jesus adds a picture to I am. What need does each one meet?',
      seealso: ['Jehovah / LORD', 'Jesus', 'Alpha and Omega'],
    },
    {
      id: 'emmanuel',
      headword: 'Emmanuel',
      words: [
        { lang: 'Hebrew', translit: 'Immanuwel', strong: 'H6005' },
        { lang: 'Greek', translit: 'Emmanouel', strong: 'G1694' },
      ],
      pos: 'title (prophecy)',
      meaning: 'God with us.',
      kjv: "'Immanuel' in Isaiah (Isa. 7:14), 'Emmanuel' in Matthew (Matt. 1:23); translated 'God is with us' (Isa. 8:10).",
      refs: ['Isa. 7:14', 'Isa. 8:8', 'Isa. 8:10', 'Matt. 1:22-23', 'Matt. 28:20'],
      study:
        "The name is a short sentence, first given as a sign to a frightened king who preferred the help of Assyria. It grows as Isaiah goes on: the land is Immanuel's land, and soon a child is called The mighty God. No one in the Gospels uses it as a form of address; it tells what his coming means.",
      apostolic:
        "Matthew stops to translate the name so that no reader will miss it. In this child God himself has come, and the book closes with the same assurance in his own voice: 'I am with you alway' (Matt. 28:20).",
      assignment: 'What is Ahaz afraid of in Isa. 7:1-14, and why is his pious refusal of a sign rebuked?',
      seealso: ['Virgin', 'Mighty God', 'Manifest', 'Jehovah-shammah'],
    },
    {
      id: 'saviour',
      headword: 'Saviour',
      words: [
        { lang: 'Hebrew', translit: 'yasha', strong: 'H3467' },
        { lang: 'Greek', translit: 'soter', strong: 'G4990' },
      ],
      pos: 'title',
      meaning: 'One who rescues and keeps safe.',
      kjv: "'saviour' (Isa. 43:11), 'Saviour' (Luke 2:11); of the judges, 'deliverer' (Judg. 3:9).",
      refs: ['Judg. 3:9', 'Isa. 43:11', 'Isa. 45:21', 'Hos. 13:4', 'Luke 1:47', 'Luke 2:11', 'Titus 2:13'],
      study:
        'The Hebrew is a participle of the verb to save, used for the champions whom God raised up and supremely for himself. Greek cities gave the title soter to gods and emperors. It is rare in the Gospels and thickest in Titus and 2 Peter.',
      apostolic:
        "'Beside me there is no saviour' (Isa. 43:11), says the LORD, and the angel announces a Saviour born in Bethlehem. Both are true because Jesus is that LORD come to save.",
      assignment:
        'Each chapter of Titus calls both God and Christ our Saviour. Find the three pairs. What do you conclude?',
      seealso: ['Jesus', 'Salvation', 'Kinsman-Redeemer', 'Jehovah / LORD'],
    },
    {
      id: 'lord-of-hosts',
      headword: 'LORD of Hosts',
      words: [
        { lang: 'Hebrew', translit: 'tsaba', strong: 'H6635' },
        { lang: 'Greek', translit: 'sabaoth', strong: 'G4519' },
      ],
      pos: 'title (compound)',
      meaning: "Jehovah of armies: of Israel's ranks, the stars and the angels.",
      kjv: "'LORD of hosts' (1 Sam. 17:45); twice left untranslated, 'Lord of Sabaoth' (Rom. 9:29; James 5:4).",
      refs: ['1 Sam. 1:11', '1 Sam. 17:45', 'Ps. 24:10', 'Ps. 46:7', 'Isa. 6:3-5', 'Zech. 4:6', 'James 5:4'],
      study:
        'The title is absent from the books of Moses, and the first person to pray by it is a childless woman. It is most frequent, for their length, in the prophets after the exile, when Judah had no army at all. Sabaoth has no connection with sabbath.',
      apostolic:
        'Isaiah saw the King, the LORD of hosts; John, quoting that chapter, says that he saw the glory of Christ and spoke of him (John 12:41). The commander of all armies chooses to work by his Spirit.',
      assignment:
        'Whose cry reaches the Lord of sabaoth in James 5:1-6, and why might James choose that title?',
      seealso: ['Jehovah / LORD', 'Glory', 'Mighty God'],
    },
    {
      id: 'most-high',
      headword: 'Most High',
      words: [
        { lang: 'Hebrew', translit: 'elyown', strong: 'H5945' },
        { lang: 'Greek', translit: 'hypsistos', strong: 'G5310' },
      ],
      pos: 'title',
      meaning: 'The highest; God as supreme over all powers.',
      kjv: "'most high God' (Gen. 14:18), 'the most High' (Ps. 91:1), 'the Highest' (Luke 1:32); of a pool or gate, 'upper' (Isa. 7:3).",
      refs: [
        'Gen. 14:18-22',
        'Deut. 32:8',
        'Ps. 83:18',
        'Ps. 91:1',
        'Isa. 14:14',
        'Luke 1:32-35',
        'Acts 7:48',
      ],
      study:
        'Elyon is a title that outsiders could understand, and it is heard from Melchizedek, Balaam and the slave girl at Philippi. A pagan might mean by it only the chief of many gods. Abram accepts the title but puts the name of the LORD in front of it.',
      apostolic:
        'The king of Babylon said that he would climb up and be like the most High. The Most High himself went the other way, and his power overshadowed a girl in Nazareth.',
      assignment: 'According to Luke 6:35, how are the children of the Highest to be recognised?',
      seealso: ['Melchizedek', 'God', 'El Shaddai / Almighty'],
    },
    {
      id: 'holy-one',
      headword: 'Holy One',
      words: [
        { lang: 'Hebrew', translit: 'qadowsh', strong: 'H6918' },
        { lang: 'Greek', translit: 'hagios', strong: 'G40' },
      ],
      pos: 'title',
      meaning: 'He who is set apart from all that is created and all that is unclean.',
      kjv: "'the Holy One of Israel' (Isa. 1:4); 'the Holy One of God' (Mark 1:24); of his people, 'saints' (Ps. 34:9).",
      refs: ['Isa. 6:3', 'Isa. 12:6', 'Isa. 43:3', 'Isa. 57:15', 'Hos. 11:9', 'Mark 1:24', 'Acts 3:14'],
      study:
        "This is Isaiah's own name for God, used some twenty-five times by the man who had heard the seraphim. It joins distance and nearness, since the Holy One is of Israel. In Hosea holiness is even the reason for mercy: he will not destroy, because he is God and not man.",
      apostolic:
        "Peter told Jerusalem, 'ye denied the Holy One' (Acts 3:14), giving Jesus a title that his hearers knew from Isaiah. When he touched a leper, cleanness spread instead of defilement.",
      assignment: 'What two dwellings has God in Isa. 57:15, and what does he do in the second?',
      seealso: ['Holiness / Sanctification', 'Saviour', 'Jehovah / LORD'],
    },
    {
      id: 'glory',
      headword: 'Glory',
      words: [
        { lang: 'Hebrew', translit: 'kabowd', strong: 'H3519' },
        { lang: 'Greek', translit: 'doxa', strong: 'G1391' },
      ],
      pos: 'noun',
      meaning: "Weight, worth, honour; the visible splendour of God's presence.",
      kjv: "'glory' (Exod. 40:34; John 1:14) and 'honour' (Prov. 25:2; John 5:41); the Greek also 'praise' (John 12:43).",
      refs: [
        'Exod. 33:18-19',
        'Exod. 40:34',
        'Isa. 40:5',
        'Isa. 42:8',
        'John 1:14',
        '2 Cor. 3:18',
        '2 Cor. 4:6',
      ],
      study:
        "Kabod is from the root for heavy, and can mean a man's wealth. Doxa in ordinary Greek meant opinion or repute, and took on radiance by being used to translate it. To give God glory adds nothing to him; it acknowledges his weight. Shekinah is a later Jewish term, not found in the Bible.",
      apostolic:
        "God will not give his glory to another, yet it shines 'in the face of Jesus Christ' (2 Cor. 4:6). He is therefore not another, and those who keep looking at him are changed.",
      assignment: "Moses asks to see God's glory in Exod. 33:18. What is he shown and told in Exod. 34:5-7?",
      seealso: ['Tabernacle', 'Transfiguration', 'Express Image', 'Worship'],
    },
    {
      id: 'right-hand',
      headword: 'Right Hand',
      words: [
        { lang: 'Hebrew', translit: 'yamiyn', strong: 'H3225' },
        { lang: 'Greek', translit: 'dexios', strong: 'G1188' },
      ],
      pos: 'noun',
      meaning: 'The stronger hand; a figure for power, and for the place of highest honour.',
      kjv: "'right hand' (Ps. 110:1; Acts 2:33); the Hebrew is also 'south' (Ps. 89:12), as one faces the sunrise.",
      refs: ['Exod. 15:6', 'Ps. 16:8', 'Ps. 110:1', 'Matt. 26:64', 'Acts 2:33', 'Acts 7:55-56', 'Heb. 10:12'],
      study:
        "God's right hand shatters enemies, plants a vine and holds up the faint. The language is not that of position: in Psalm 110 the king sits at the LORD's right hand, and four verses later the Lord is at his. No verse of the Old Testament is echoed more often in the New than the first of that psalm.",
      apostolic:
        "God is a Spirit and has no side to sit on. Jesus at 'the right hand of power' (Matt. 26:64) is the glorified man, holding all the authority of God, and seated because his sacrifice is finished.",
      assignment: 'In Acts 7:55-59, what exactly is Stephen said to see, and on whom does he call?',
      seealso: ['Lord / Adonai', 'High Priest', 'Power', 'Invisible'],
    },
    {
      id: 'lamb-of-god',
      headword: 'Lamb of God',
      words: [
        { lang: 'Greek', translit: 'amnos', strong: 'G286' },
        { lang: 'Greek', translit: 'arnion', strong: 'G721' },
        { lang: 'Hebrew', translit: 'seh', strong: 'H7716' },
      ],
      pos: 'title',
      meaning: 'A young sheep; Christ as the victim that God provides.',
      kjv: "'Lamb of God' (John 1:29); 'Lamb' throughout Revelation (Rev. 5:6); seh is 'lamb' (Gen. 22:7) or 'sheep' (Exod. 22:1).",
      refs: [
        'Gen. 22:7-8',
        'Exod. 12:3-5',
        'Isa. 53:7',
        'John 1:29',
        'Acts 8:32',
        '1 Pet. 1:19',
        'Rev. 5:6',
        'Rev. 22:3-4',
      ],
      study:
        "John the Baptist's phrase may recall the passover, the daily offering and Isaiah's silent sufferer all at once. Amnos is used four times, always of Christ as a sacrifice. Revelation keeps to arnion, and its Lamb bears the marks of slaughter while he conquers, shepherds and reigns.",
      apostolic:
        "The Lamb is our Lord in the humanity that could bleed and die. At the end there is one throne of God and of the Lamb, and his servants see 'his face' and bear 'his name' (Rev. 22:4).",
      assignment:
        'In Rev. 5:5-6, what is John told to look for, and what does he see? What does that say about victory?',
      seealso: ['Passover', 'Sacrifice', 'Blood', 'Jehovah-jireh'],
    },
    {
      id: 'shepherd',
      headword: 'Shepherd',
      words: [
        { lang: 'Hebrew', translit: 'raah', strong: 'H7462' },
        { lang: 'Greek', translit: 'poimen', strong: 'G4166' },
      ],
      pos: 'title',
      meaning: 'One who pastures and guards a flock; a common figure for a king.',
      kjv: "'shepherd' (Ps. 23:1; John 10:11); the verb is 'feed' (Isa. 40:11); Jeremiah's rulers are 'pastors' (Jer. 23:1).",
      refs: [
        'Gen. 48:15',
        'Ps. 23:1',
        'Isa. 40:10-11',
        'Ezek. 34:11-16',
        'John 10:11',
        'Heb. 13:20',
        '1 Pet. 2:25',
      ],
      study:
        'Rulers all over the ancient East called themselves shepherds, so the word speaks of government as well as tenderness. In Ezekiel 34 God dismisses those who have fed on the flock, and makes two promises: he will search for the sheep himself, and he will set David over them.',
      apostolic:
        "Ezekiel's two promises meet in 'one shepherd' (John 10:16), who is both the LORD of the twenty-third psalm and the son of David. He adds what no prophet had asked of a shepherd, that he should choose to die for the sheep.",
      assignment:
        'List the failures of the shepherds in Ezek. 34:4. Where in the Gospels does Jesus do each thing they left undone?',
      seealso: ['Pastor', 'David', 'Lamb of God', 'Jehovah / LORD'],
    },
    {
      id: 'firstborn',
      headword: 'Firstborn',
      words: [
        { lang: 'Hebrew', translit: 'bekowr', strong: 'H1060' },
        { lang: 'Greek', translit: 'prototokos', strong: 'G4416' },
      ],
      pos: 'noun (title)',
      meaning: 'The eldest son; hence the heir, the first in rank.',
      kjv: "'firstborn' (Exod. 4:22; Col. 1:15); 'firstbegotten' (Heb. 1:6); 'first begotten' (Rev. 1:5).",
      refs: ['Exod. 4:22', 'Ps. 89:27', 'Luke 2:7', 'Rom. 8:29', 'Col. 1:15-18', 'Heb. 1:6', 'Rev. 1:5'],
      study:
        "The rank could be conferred apart from the order of birth. David was the youngest of his house, yet God says, 'I will make him my firstborn' (Ps. 89:27). Paul gives his own explanation of the title in Colossians: all things were created by him, and he is to have the preeminence.",
      apostolic:
        'The title does not make Christ the first creature. It makes him head of a family, the first to rise immortal from the dead, with many brethren to be conformed to his likeness.',
      assignment:
        'Firstborn stands twice in Col. 1:15-18. Over what is he first each time, and what reason is given?',
      seealso: ['Birthright', 'Only Begotten', 'Resurrection', 'Beginning'],
    },
    {
      id: 'high-priest',
      headword: 'High Priest',
      words: [
        { lang: 'Hebrew', translit: 'kohen', strong: 'H3548' },
        { lang: 'Greek', translit: 'archiereus', strong: 'G749' },
      ],
      pos: 'title',
      meaning: 'The chief of those who minister at the altar, who alone entered the most holy place.',
      kjv: "Kohen is 'priest' (Lev. 21:10); archiereus is 'high priest' (Heb. 4:14) and in the plural 'chief priests' (Matt. 2:4).",
      refs: [
        'Exod. 28:29',
        'Lev. 16:32-33',
        'Ps. 110:4',
        'Heb. 2:17',
        'Heb. 4:14-16',
        'Heb. 7:25-27',
        'Heb. 9:11-12',
      ],
      study:
        'A prophet speaks to the people for God; a priest goes to God for the people, and Aaron carried their names on his shoulders and over his heart. In the New Testament only Hebrews gives Jesus the title, and it dwells as much on his sympathy as on his sacrifice.',
      apostolic:
        "A high priest is 'taken from among men' (Heb. 5:1). Our Lord's prayers, tears and intercession belong to his real humanity, and are the reason why the tempted may come boldly.",
      assignment: 'How many differences between Jesus and the sons of Aaron can you find in Heb. 7:23-28?',
      seealso: ['Mediator', 'Melchizedek', 'Atonement', 'Veil'],
    },
    {
      id: 'el-shaddai',
      headword: 'El Shaddai / Almighty',
      words: [{ lang: 'Hebrew', translit: 'el / Shadday', strong: 'H410 / H7706' }],
      pos: 'title (compound)',
      meaning: 'God Almighty; the name by which he appeared to the patriarchs.',
      kjv: "'the Almighty God' (Gen. 17:1), 'God Almighty' (Exod. 6:3); Shaddai alone is 'the Almighty' (Ps. 91:1).",
      refs: ['Gen. 17:1', 'Gen. 28:3', 'Gen. 35:11', 'Exod. 6:3', 'Ruth 1:20-21', 'Job 5:17', 'Ps. 91:1'],
      study:
        'The derivation is unknown. It has been traced to words for overpowering, for a mountain and for the breast, and the rabbis heard in it he who is enough; none of these is firm enough to preach on. Usage is clearer: in Genesis it goes with the promise of children, and thirty-one of its forty-eight uses are in Job.',
      apostolic:
        "The name was given when Abram's body was as good as dead, together with a command to walk before God and be perfect. The power that keeps the promise also makes the holy life possible; and in Rev. 1:8 the one who is to come calls himself the Almighty.",
      assignment:
        'What does Naomi lay to the charge of the Almighty in Ruth 1:20-21, and how does the book answer her?',
      seealso: ['God', 'Abraham', 'Most High', 'Alpha and Omega'],
    },
    {
      id: 'jehovah-jireh',
      headword: 'Jehovah-jireh',
      words: [{ lang: 'Hebrew', translit: 'Yehovah yireh', strong: 'H3070' }],
      pos: 'title',
      meaning: 'The LORD will see, and so will provide.',
      kjv: "'Jehovahjireh' (Gen. 22:14); the verb in it is rendered 'provide' (Gen. 22:8).",
      refs: ['Gen. 22:8', 'Gen. 22:13-14', '2 Chr. 3:1', 'Rom. 8:32'],
      study:
        'It is strictly the name of a place. The verb is the common one for seeing, used as we say that someone will see to a matter. Abraham names the mountain after what God did there and says nothing of his own obedience. Chronicles gives the name Moriah to the hill of the temple.',
      apostolic:
        "What was provided was a substitute. The name may be trusted for daily bread, but by Paul's road: he that spared not his own Son will with him freely give us all things.",
      assignment:
        'Isaac asks for a lamb and a ram is found. Where does Scripture take up his question again?',
      seealso: ['Isaac', 'Lamb of God', 'Sacrifice', 'Jehovah / LORD'],
    },
    {
      id: 'jehovah-rapha',
      headword: 'Jehovah-rapha',
      words: [
        { lang: 'Hebrew', translit: 'Yehovah', strong: 'H3068' },
        { lang: 'Hebrew', translit: 'rapha', strong: 'H7495' },
      ],
      pos: 'title',
      meaning: 'The LORD who heals; the verb means to mend or make whole.',
      kjv: "'the LORD that healeth thee' (Exod. 15:26); the verb is also 'physicians' (Gen. 50:2) and 'repaired' (1 Kgs. 18:30).",
      refs: ['Exod. 15:26', 'Ps. 103:3', 'Ps. 147:3', 'Isa. 53:5', 'Jer. 17:14', 'Hos. 14:4'],
      study:
        "The compound is a modern shorthand for God's sentence at Marah, I am the LORD your healer. The first thing mended there was the water. The verb is used for bodies, a broken altar, a land, broken hearts and backsliding: whatever is put back as it should be.",
      apostolic:
        'Jesus forgave the paralysed man and raised him from his bed, doing both halves of Ps. 103:3 in one room. The church brings sickness and sin to the same Lord.',
      assignment:
        'What condition goes with the promise in Exod. 15:22-27, and what does Israel find at the next camp?',
      seealso: ['Healing', 'Jehovah / LORD', 'Salvation'],
    },
    {
      id: 'jehovah-nissi',
      headword: 'Jehovah-nissi',
      words: [{ lang: 'Hebrew', translit: 'Yehovah nissiy', strong: 'H3071' }],
      pos: 'title',
      meaning: 'The LORD is my banner.',
      kjv: "'Jehovahnissi' (Exod. 17:15), the name of the altar that Moses built at Rephidim.",
      refs: ['Exod. 17:8-16', 'Num. 21:8', 'Ps. 60:4', 'Isa. 11:10', 'John 12:32'],
      study:
        "A nes was a signal pole raised on a height, to which scattered people could rally; the word is used for the pole of the brasen serpent and for Isaiah's 'ensign' (Isa. 11:10). Moses had held up a rod all day while Joshua fought, and the altar makes sure that neither rod nor sword gets the credit.",
      apostolic:
        'Isaiah says that the root of Jesse will stand as that ensign and the Gentiles will seek him. The church has one rallying point, Christ lifted up, and gathers no one for long around anything else.',
      assignment:
        'What do Joshua, Moses, Aaron and Hur each contribute in Exod. 17:8-13? Whose hands could you hold up?',
      seealso: ['LORD of Hosts', 'Altar', 'Cross', 'Jehovah / LORD'],
    },
    {
      id: 'jehovah-shalom',
      headword: 'Jehovah-shalom',
      words: [{ lang: 'Hebrew', translit: 'Yehovah shalowm', strong: 'H3073' }],
      pos: 'title',
      meaning: 'The LORD is peace.',
      kjv: "'Jehovahshalom' (Judg. 6:24), the name of Gideon's altar at Ophrah.",
      refs: ['Judg. 6:22-24', 'Num. 6:26', 'Isa. 9:6', 'Eph. 2:14'],
      study:
        "Midian still held the land when Gideon built this altar. The fear that had been lifted was another: he had seen the angel of the LORD and expected to die, and was told, 'Peace be unto thee' (Judg. 6:23). That same night he was sent to pull down the altar of Baal.",
      apostolic:
        "Paul says of Christ what Gideon said of Jehovah, 'he is our peace' (Eph. 2:14). Peace with God comes first, and may be the beginning of a conflict with everything else that claims our worship.",
      assignment: "Trace Gideon's fears through Judges 6 and 7. How does God meet each one?",
      seealso: ['Peace', 'Altar', 'Jehovah / LORD', 'Reconciliation'],
    },
    {
      id: 'jehovah-tsidkenu',
      headword: 'Jehovah-tsidkenu',
      words: [{ lang: 'Hebrew', translit: 'Yehovah tsidqenuw', strong: 'H3072' }],
      pos: 'title',
      meaning: 'The LORD our righteousness.',
      kjv: "Translated, and printed in capitals: 'THE LORD OUR RIGHTEOUSNESS' (Jer. 23:6).",
      refs: ['Jer. 23:5-6', 'Jer. 33:16', '1 Cor. 1:30', '2 Cor. 5:21', 'Phil. 3:9'],
      study:
        "Judah's last king was Zedekiah, whose name means the LORD is my righteousness and whose reign belied it. Jeremiah turns the name round and gives it to the king to come. Ten chapters later the city is called by it too, taking the name of her king.",
      apostolic:
        'A descendant of David bears the name of Jehovah, and shares what it says with his people. They stand before God in a righteousness that they have received, and are then expected to live like it.',
      assignment: 'What does Paul give up in Phil. 3:4-9, and what does he want in its place?',
      seealso: ['Branch', 'Justify', 'Impute', 'Jehovah / LORD'],
    },
    {
      id: 'jehovah-shammah',
      headword: 'Jehovah-shammah',
      words: [{ lang: 'Hebrew', translit: 'Yehovah shammah', strong: 'H3074' }],
      pos: 'title',
      meaning: 'The LORD is there.',
      kjv: "Translated 'The LORD is there' (Ezek. 48:35); the Hebrew is given in the margin.",
      refs: ['Ezek. 10:18', 'Ezek. 43:4-7', 'Ezek. 48:35', 'Matt. 18:20', 'Rev. 21:3'],
      study:
        'These are the last words of Ezekiel, and the name of a city. The prophet had watched the glory leave the temple by stages and go out toward the east. After nine chapters of measurements, the one thing that he finally says of the new city is who lives in it.',
      apostolic:
        "The best that can be reported of any church is what Paul hopes a visitor will say, 'that God is in you of a truth' (1 Cor. 14:25). Order and beauty are for the sake of that.",
      assignment:
        'Follow the glory through Ezek. 9:3, Ezek. 10:18, Ezek. 11:23 and Ezek. 43:4. By which way does it return?',
      seealso: ['Emmanuel', 'Glory', 'Temple', 'Captivity / Exile'],
    },
    {
      id: 'ancient-of-days',
      headword: 'Ancient of Days',
      words: [{ lang: 'Aramaic', translit: 'attiyq', strong: 'H6268' }],
      pos: 'title',
      meaning: 'One advanced in days; God as the judge who was before all kingdoms.',
      kjv: "'the Ancient of days', three times in one chapter (Dan. 7:9; Dan. 7:13; Dan. 7:22).",
      refs: ['Dan. 7:9-10', 'Dan. 7:13-14', 'Dan. 7:22', 'Ps. 90:2', 'Rev. 1:13-14'],
      study:
        'This part of Daniel is written in Aramaic. Four beasts have risen, each for its season, when a court is set and one takes his seat who has outlasted them all. The white hair is the dignity of age with none of its weakness; the throne is on fire.',
      apostolic:
        'Daniel sees one like the Son of man brought before the Ancient of days. John sees a single figure, like the Son of man and with hair white as wool, and Apostolic readers find there both the manhood and the deity of Jesus.',
      assignment: 'Which features of Rev. 1:12-16 come from Daniel 7, and to whom does each belong there?',
      seealso: ['Son of Man', 'Judgment', 'Alpha and Omega'],
    },
    {
      id: 'branch',
      headword: 'Branch',
      words: [
        { lang: 'Hebrew', translit: 'tsemach', strong: 'H6780' },
        { lang: 'Hebrew', translit: 'netser', strong: 'H5342' },
      ],
      pos: 'title (prophecy)',
      meaning: 'A sprout, new growth from the ground or from a stump.',
      kjv: "Tsemach is 'Branch' (Jer. 23:5), 'BRANCH' (Zech. 6:12) and 'bud' (Isa. 61:11); netser is 'Branch' (Isa. 11:1).",
      refs: ['Isa. 4:2', 'Isa. 11:1', 'Isa. 11:10', 'Jer. 23:5', 'Jer. 33:15', 'Zech. 3:8', 'Zech. 6:12-13'],
      study:
        "The English suggests a limb on a healthy tree, but both words mean a shoot. Isaiah sees the royal house felled to the stump of Jesse, as though David had never reigned, and something green coming out of it. By Zechariah's day the word has become a name.",
      apostolic:
        "In one chapter the Messiah grows out of Jesse's roots and is himself the root of Jesse. He springs from the family that sprang from him.",
      assignment:
        'The Branch is called king, servant and man in Jer. 23:5, Zech. 3:8 and Zech. 6:12. What is his work in each?',
      seealso: ['David', 'Jehovah-tsidkenu', 'Nazareth', 'Christ / Messiah'],
    },
    {
      id: 'wonderful-counsellor',
      headword: 'Wonderful Counsellor',
      words: [
        { lang: 'Hebrew', translit: 'pele', strong: 'H6382' },
        { lang: 'Hebrew', translit: 'yaats', strong: 'H3289' },
      ],
      pos: 'title (prophecy)',
      meaning: 'A wonder, something beyond human power; and one who plans and advises.',
      kjv: "'Wonderful, Counsellor' (Isa. 9:6); pele is elsewhere mostly 'wonders' (Exod. 15:11), and the verb also 'purposed' (Isa. 14:24).",
      refs: ['Exod. 15:11', 'Ps. 77:14', 'Isa. 9:6', 'Isa. 11:2', 'Isa. 25:1', 'Isa. 28:29', 'Col. 2:3'],
      study:
        "The KJV prints two names; since the other three in the verse are pairs, many read these as one, a wonder of a counsellor. Pele is a noun, used almost wholly of the acts of God. The counsel meant is a king's strategy, which Judah had sorely lacked in Ahaz.",
      apostolic:
        "Isaiah later says of the LORD of hosts that he is 'wonderful in counsel' (Isa. 28:29). The child has the same praise because the same wisdom is in him, and he needs no adviser.",
      assignment: 'Whose counsel does Judah take in Isa. 30:1-3, and what comes of it?',
      seealso: ['Mighty God', 'Wisdom', 'Emmanuel'],
    },
    {
      id: 'mighty-god',
      headword: 'Mighty God',
      words: [
        { lang: 'Hebrew', translit: 'el', strong: 'H410' },
        { lang: 'Hebrew', translit: 'gibbowr', strong: 'H1368' },
      ],
      pos: 'title (prophecy)',
      meaning: 'El Gibbor: God the champion.',
      kjv: "'The mighty God' (Isa. 9:6); gibbor is also 'mighty man' (Judg. 11:1) and 'champion' (1 Sam. 17:51).",
      refs: ['Deut. 10:17', 'Ps. 24:8', 'Isa. 9:6', 'Isa. 10:20-21', 'Jer. 32:18', 'Zeph. 3:17'],
      study:
        "Gibbor is the word for a warrior, such as David's mighty men. Some would soften the child's name to godlike hero, but Isaiah uses the identical phrase in the next chapter for the LORD, the Holy One of Israel, to whom the remnant returns.",
      apostolic:
        'A child is born, and he is the mighty God and the everlasting Father. Apostolic preaching returns to this verse so often because it holds the true humanity and the undivided deity together in one name.',
      assignment:
        'For whom does the mighty God use his strength in Deut. 10:17-19, and what is Israel to learn from it?',
      seealso: ['Wonderful Counsellor', 'Father', 'Emmanuel', 'God'],
    },
    {
      id: 'godhead',
      headword: 'Godhead',
      words: [
        { lang: 'Greek', translit: 'theotes', strong: 'G2320' },
        { lang: 'Greek', translit: 'theiotes', strong: 'G2305' },
        { lang: 'Greek', translit: 'theios', strong: 'G2304' },
      ],
      pos: 'noun',
      meaning: 'Deity: the state of being God, or the divine nature.',
      kjv: "'Godhead' three times, for three related words (Acts 17:29; Rom. 1:20; Col. 2:9); theios is also 'divine' (2 Pet. 1:4).",
      refs: ['Acts 17:29', 'Rom. 1:20', 'Col. 2:8-10', '2 Pet. 1:3-4'],
      study:
        'The English ending is the old form of -hood, as in manhood; the word does not mean a group or council. In Romans theiotes is the divine quality that can be inferred from creation. In Colossians Paul chooses theotes, which is commonly taken as the stronger term, deity itself.',
      apostolic:
        "'In him dwelleth all the fulness of the Godhead bodily' (Col. 2:9). Apostolic teaching puts it this way: the Godhead is in Jesus, rather than Jesus being one part of the Godhead.",
      assignment:
        'Take Col. 2:9 a word at a time. What would be lost without all, without dwelleth, without bodily?',
      seealso: ['Fulness', 'God', 'One', 'Manifest'],
    },
    {
      id: 'fulness',
      headword: 'Fulness',
      words: [{ lang: 'Greek', translit: 'pleroma', strong: 'G4138' }],
      pos: 'noun',
      meaning: 'That which fills; the full measure, with nothing lacking.',
      kjv: "'fulness' (Col. 1:19), 'fulfilling' (Rom. 13:10), and of a patch, the 'piece that filled it up' (Mark 2:21).",
      refs: ['John 1:16', 'Gal. 4:4', 'Eph. 1:23', 'Eph. 3:19', 'Eph. 4:13', 'Col. 1:19', 'Col. 2:9'],
      study:
        'Pleroma is used for the contents of a basket, the completion of a period and the full number of the Gentiles. Later sects made it their term for a whole ladder of divine beings. Whether or not that had begun at Colosse, the believers there were being offered something in addition to Christ.',
      apostolic:
        "Paul's next words are 'ye are complete in him' (Col. 2:10), using the verb of this noun. Whoever has Jesus has no other portion of God to look for elsewhere.",
      assignment: 'What supplements are being urged in Col. 2:16-23, and why are they needless?',
      seealso: ['Godhead', 'Filled', 'Body of Christ'],
    },
    {
      id: 'manifest',
      headword: 'Manifest',
      words: [{ lang: 'Greek', translit: 'phaneroo', strong: 'G5319' }],
      pos: 'verb',
      meaning: 'To make visible or known what was there but hidden.',
      kjv: "'manifest' (1 Tim. 3:16), 'manifested' (1 John 1:2), 'appear' (Col. 3:4), 'shewed' (John 21:1).",
      refs: [
        'John 2:11',
        'John 17:6',
        'Col. 3:4',
        '1 Tim. 3:16',
        '1 Pet. 1:20',
        '1 John 1:2',
        '1 John 3:5-8',
      ],
      study:
        "The verb is used for Christ's first coming, his appearances after the resurrection and his return. It implies nothing unreal, for John has handled the life that was manifested. In 1 Tim. 3:16 the text behind the KJV reads God, where the oldest copies have who; the nearest person named is the living God.",
      apostolic:
        'Apostolic believers prefer this scriptural word when they speak of Father, Son and Holy Ghost. They do not mean masks put on in turn: God did not cease to fill heaven when he was manifest in the flesh.',
      assignment: 'For what purposes was he manifested, according to 1 John 3:5, 1 John 3:8 and 1 John 4:9?',
      seealso: ['Mystery', 'Word', 'Invisible', 'Flesh'],
    },
    {
      id: 'only-begotten',
      headword: 'Only Begotten',
      words: [{ lang: 'Greek', translit: 'monogenes', strong: 'G3439' }],
      pos: 'adjective',
      meaning: 'Only-born; the only one of its kind.',
      kjv: "'only begotten' (John 3:16); of other people's children, 'only' (Luke 7:12) and 'only child' (Luke 9:38).",
      refs: ['Luke 7:12', 'John 1:14', 'John 1:18', 'John 3:16-18', 'Heb. 11:17', '1 John 4:9'],
      study:
        'Luke uses it three times for an only child who is dead or in danger, where it tells how much stands to be lost. Isaac is so called although Abraham had other sons, being the one child of promise. Whether the second half of the word speaks of birth or of kind is debated; the uniqueness is plain either way.',
      apostolic:
        'God has many children by the new birth, and one who was conceived by the Holy Ghost in a virgin. Apostolic teaching refers the begetting to that event in time, and measures the love of God by the giving of this Son.',
      assignment: 'Read Gen. 22:2 with John 3:16. Which words does the one seem to have lent to the other?',
      seealso: ['Son of God', 'Isaac', 'Firstborn', 'Virgin'],
    },
    {
      id: 'alpha-and-omega',
      headword: 'Alpha and Omega',
      words: [{ lang: 'Greek', translit: 'Alpha / Omega', strong: 'G1 / G5598' }],
      pos: 'title',
      meaning: 'The first and last letters of the Greek alphabet; the beginning and the end.',
      kjv: "'Alpha and Omega', four times and only in Revelation (Rev. 1:8; Rev. 1:11; Rev. 21:6; Rev. 22:13).",
      refs: ['Isa. 44:6', 'Isa. 48:12', 'Rev. 1:8', 'Rev. 1:17-18', 'Rev. 21:6-7', 'Rev. 22:13'],
      study:
        "Naming the two ends takes in all that lies between, as we say from A to Z. The title puts into Greek letters what the LORD says in Isaiah, 'I am the first, and I am the last' (Isa. 44:6), where it is his proof that there is no other God.",
      apostolic:
        "There cannot be two who are first. In Revelation the title is spoken by the Almighty and by the one who was dead and is alive, and the last speaker to claim it goes on to say, 'I Jesus' (Rev. 22:16).",
      assignment:
        'Who is speaking in Rev. 1:8, Rev. 21:6 and Rev. 22:13? Give your evidence from the verses around each.',
      seealso: ['Beginning', 'I AM', 'El Shaddai / Almighty', 'Ancient of Days'],
    },
    {
      id: 'mediator',
      headword: 'Mediator',
      words: [{ lang: 'Greek', translit: 'mesites', strong: 'G3316' }],
      pos: 'noun',
      meaning: 'One who stands in the middle, to bring two parties together or to guarantee their agreement.',
      kjv: "Always 'mediator', of Moses (Gal. 3:19) and of Christ (1 Tim. 2:5).",
      refs: ['Job 9:32-33', 'Gal. 3:19-20', '1 Tim. 2:5-6', 'Heb. 8:6', 'Heb. 9:15', 'Heb. 12:24'],
      study:
        "Job longed for a 'daysman' (Job 9:33) who could lay a hand on both himself and God, and the Greek Old Testament uses this word there. Moses mediated by carrying messages. Hebrews three times joins the word to the new covenant, which Christ secures by his death.",
      apostolic:
        "Paul names the mediator with care: 'the man Christ Jesus' (1 Tim. 2:5). His sinless manhood is the meeting place of the one God and ourselves, and no saint or minister is needed in between.",
      assignment: 'How do one God and one mediator support the call to pray for all men in 1 Tim. 2:1-7?',
      seealso: ['High Priest', 'Covenant / Testament', 'Reconciliation', 'One'],
    },
    {
      id: 'person',
      headword: 'Person / Substance',
      words: [{ lang: 'Greek', translit: 'hypostasis', strong: 'G5287' }],
      pos: 'noun',
      meaning: 'What stands under a thing: its reality; also firm confidence.',
      kjv: "'person' once (Heb. 1:3), 'substance' once (Heb. 11:1), otherwise 'confidence' (Heb. 3:14) or 'confident' (2 Cor. 9:4).",
      refs: ['2 Cor. 9:4', '2 Cor. 11:17', 'Heb. 1:3', 'Heb. 3:14', 'Heb. 11:1'],
      study:
        "In the fourth century hypostasis became the technical term for each of three persons in God. That sense should not be read back into Hebrews, where it means God's real being. Where the KJV says that God is no respecter of persons, the Greek is a different word, built on face.",
      apostolic:
        'The one verse that uses this word of God uses it in the singular, and calls the Son its express image. Apostolic teachers therefore decline to speak of persons in the Godhead, and keep to the terms that the apostles used.',
      assignment: 'Try reality and then confidence in each of the five verses. Which fits where?',
      seealso: ['Express Image', 'Godhead', 'Faith', 'One'],
    },
    {
      id: 'express-image',
      headword: 'Express Image',
      words: [{ lang: 'Greek', translit: 'charakter', strong: 'G5481' }],
      pos: 'noun',
      meaning: 'The mark left by a die or seal; an exact impression.',
      kjv: "'express image', in its only occurrence (Heb. 1:3).",
      refs: ['John 12:45', 'John 14:9', 'Col. 1:15', 'Heb. 1:1-3'],
      study:
        "Charakter first named the engraver's tool and then the stamp on a coin, which shows line for line what is on the die. Express is used in its old sense of pressed out. It stands beside a second picture, the brightness that streams from a light.",
      apostolic:
        'The die is hidden and the coin passes from hand to hand. In the Son, God has stamped his own being on a human life, so that there is no sterner or different God behind the back of Jesus.',
      assignment:
        'Heb. 1:2-3 says seven things about the Son. List them, and note which concern creation and which redemption.',
      seealso: ['Person / Substance', 'Image of God', 'Invisible', 'Glory'],
    },
    {
      id: 'form-of-god',
      headword: 'Form of God',
      words: [{ lang: 'Greek', translit: 'morphe', strong: 'G3444' }],
      pos: 'noun',
      meaning: 'The form in which something truly presents itself.',
      kjv: "'form' in all three places (Mark 16:12; Phil. 2:6; Phil. 2:7).",
      refs: ['Mark 16:12', 'Phil. 2:5-8', 'Isa. 53:12', '2 Cor. 8:9'],
      study:
        "The form of God is matched by the form of a servant, and he was a servant in earnest. 'Made himself of no reputation' (Phil. 2:7) is literally emptied himself. Paul does not say that he emptied something out; he explains the verb by what was taken on.",
      apostolic:
        'Jesus did not stop being God in order to become man. He declined to insist on his rights, and Paul tells it to settle a matter of church life: let each esteem others better than themselves.',
      assignment:
        'Count the steps downward in Phil. 2:6-8. What would the first of them look like in your own situation?',
      seealso: ['Humility', 'Manifest', 'Godhead', 'Cross'],
    },
    {
      id: 'mystery',
      headword: 'Mystery',
      words: [{ lang: 'Greek', translit: 'mysterion', strong: 'G3466' }],
      pos: 'noun',
      meaning: 'A secret; a purpose of God once hidden and now disclosed.',
      kjv: "'mystery' (Eph. 3:3), 'mysteries' (Matt. 13:11).",
      refs: ['Matt. 13:11', 'Rom. 16:25-26', '1 Cor. 15:51', 'Eph. 3:3-6', 'Col. 1:26-27', '1 Tim. 3:16'],
      study:
        'In English a mystery is what cannot be explained. In Paul it is what could not have been guessed, and it keeps company with verbs of revealing and preaching. The pagan cults swore their initiates to silence; he asks prayer for boldness to tell his secret to everyone.',
      apostolic:
        "Scripture never calls the number of God a mystery. The great mystery is that he was manifest in the flesh, and its sequel is 'Christ in you, the hope of glory' (Col. 1:27).",
      assignment: 'State in a sentence each the secret disclosed in Rom. 11:25, 1 Cor. 15:51 and Eph. 3:6.',
      seealso: ['Manifest', 'Revelation', 'Gentiles', 'Steward'],
    },
    {
      id: 'invisible',
      headword: 'Invisible',
      words: [{ lang: 'Greek', translit: 'aoratos', strong: 'G517' }],
      pos: 'adjective',
      meaning: 'Unseen, not able to be seen.',
      kjv: "'invisible' (Col. 1:15); 'invisible things' (Rom. 1:20).",
      refs: ['Exod. 33:20', 'John 1:18', 'Rom. 1:20', 'Col. 1:15-16', '1 Tim. 1:17', 'Heb. 11:27'],
      study:
        'Several of its five uses are deliberate paradoxes: invisible things are clearly seen, the invisible God has an image, Moses endures as seeing him who is invisible. When people in the Old Testament are said to see God, they see a form that he has taken for the occasion.',
      apostolic:
        'The Spirit who fills heaven and earth has given himself one lasting face. The Apostolic hope of seeing God is the hope of seeing Jesus.',
      assignment: 'How can both Exod. 33:11 and Exod. 33:20 be true? Use John 1:18 in your answer.',
      seealso: ['Image of God', 'Express Image', 'Manifest', 'Faith'],
    },
    {
      id: 'abba',
      headword: 'Abba',
      words: [{ lang: 'Greek', translit: 'Abba', strong: 'G5' }],
      pos: 'title',
      meaning: 'Father; an Aramaic word of the family, kept in Greek letters.',
      kjv: "Left untranslated and followed by its meaning, 'Abba, Father' (Mark 14:36; Rom. 8:15; Gal. 4:6).",
      refs: ['Mark 14:36', 'Rom. 8:15-16', 'Gal. 4:6-7'],
      study:
        'Grown sons used it as well as small children, so it is intimate without being baby talk. The one time that the Gospels record it is in Gethsemane, in a prayer of submission. That Greek-speaking churches kept the foreign word suggests that they treasured it as his.',
      apostolic:
        "Romans says that we cry it, and Galatians that the Spirit of his Son does. Receiving the Holy Ghost puts the prayer of Jesus into a believer's own mouth.",
      assignment:
        'What three things does Jesus say after Abba in Mark 14:36? Pray through a trouble of your own in that order.',
      seealso: ['Father', 'Adoption', 'Prayer'],
    },
  ],
};
