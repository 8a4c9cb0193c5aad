/*
 * Holds five entries on the life and teaching of Jesus as static data, checked against Category
 * where the literal is written. Lexical facts come first in an entry, then passages, then prose
 * that leans on both, so a change to words often calls for a matching change in kjv, meaning and
 * study. Parable and Kingdom of God name each other in seealso; the remaining links leave this
 * category, as 'Bethlehem' and 'Calvary / Golgotha' do for places.ts. Links need not run both
 * ways: Transfiguration names 'Mount Sinai', which does not name it in return. No entry here
 * carries media.
 */
import type { Category } from '../dictionary';

/**
 * Greek leads the words lists here, even where Hebrew rows follow, so the first row cannot be
 * taken for Hebrew. A single word still sits in an array, as stauros does. The pos value follows
 * the listed word and not the headword: Transfiguration is an English noun, but its row is the
 * verb metamorphoo, hence 'verb'. Its refs are passages for study and no concordance, since Luke
 * 9:29-31 tells the event without using that verb. Spellings differ between fields, with
 * 'bethuwlah' in translit but 'Bethulah' in meaning, so searching the prose for the translit text
 * misses it.
 */
export const lifeOfChrist: Category = {
  label: 'Life & Ministry of Christ',
  entries: [
    {
      id: 'virgin',
      headword: 'Virgin',
      words: [
        { lang: 'Greek', translit: 'parthenos', strong: 'G3933' },
        { lang: 'Hebrew', translit: 'almah', strong: 'H5959' },
        { lang: 'Hebrew', translit: 'bethuwlah', strong: 'H1330' },
      ],
      pos: 'noun',
      meaning: 'Almah: a girl of marriageable age. Bethulah and parthenos: a maiden, a virgin.',
      kjv: "Parthenos is 'virgin' (Luke 1:27); almah is 'virgin' (Isa. 7:14), 'maid' (Exod. 2:8) or 'damsels' (Ps. 68:25); bethulah is mostly 'virgin' (Gen. 24:16).",
      refs: [
        'Gen. 24:16',
        'Gen. 24:43',
        'Isa. 7:14',
        'Matt. 1:18-25',
        'Luke 1:27',
        'Luke 1:34-35',
        '2 Cor. 11:2',
      ],
      study:
        "Rebekah is called by both Hebrew words in one chapter. Almah speaks first of youth, but is never clearly used of a married woman, and Jewish translators chose parthenos for Isa. 7:14 before Christ was born. The Gospels do not rest the matter on a noun: Mary says, 'I know not a man' (Luke 1:34).",
      apostolic:
        "From his mother Jesus has a complete human nature, and he has no father but God. That the child is 'of the Holy Ghost' (Matt. 1:20) is also a reason why Apostolic teachers identify the Holy Ghost with the Father.",
      assignment:
        "Matthew tells it from Joseph's side and Luke from Mary's. On which facts do the two accounts agree?",
      seealso: ['Emmanuel', 'Son of God', 'Seed', 'Bethlehem'],
    },
    {
      id: 'parable',
      headword: 'Parable',
      words: [
        { lang: 'Greek', translit: 'parabole', strong: 'G3850' },
        { lang: 'Hebrew', translit: 'mashal', strong: 'H4912' },
      ],
      pos: 'noun',
      meaning: 'A comparison; a saying or story that sets one thing beside another.',
      kjv: "Parabole is 'parable' (Matt. 13:18), 'proverb' (Luke 4:23) and 'figure' (Heb. 9:9); mashal is 'parable' (Ps. 78:2) and 'proverbs' (Prov. 1:1).",
      refs: [
        'Ps. 78:2',
        'Ezek. 17:2',
        'Matt. 13:10-17',
        'Matt. 13:34-35',
        'Mark 4:33-34',
        'Luke 15:3',
        'Luke 18:1',
      ],
      study:
        "Behind the Greek lies the wide Hebrew word, which covers proverb, riddle and taunt. So a parable may puzzle before it explains, and gets past a hearer's guard as Nathan's did with David. The occasion is the best key; not every coin and animal need stand for something.",
      apostolic:
        'The crowd and the disciples heard the same stories, but the disciples came afterward and asked. Understanding is given to those who stay near the teacher.',
      assignment: 'Who is listening in Luke 15:1-3? Find both groups in the story of the two sons.',
      seealso: ['Kingdom of God', 'Disciple', 'Mystery', 'Wisdom'],
    },
    {
      id: 'cross',
      headword: 'Cross',
      words: [{ lang: 'Greek', translit: 'stauros', strong: 'G4716' }],
      pos: 'noun',
      meaning: 'An upright stake; the Roman instrument of execution; the death of Christ and its message.',
      kjv: "Always 'cross' (John 19:17; Gal. 6:14); Peter also calls it 'the tree' (1 Pet. 2:24), with another word.",
      refs: ['Luke 9:23', 'John 19:17-19', '1 Cor. 1:18', 'Gal. 6:14', 'Phil. 2:8', 'Col. 2:14', 'Heb. 12:2'],
      study:
        'The word began as the name of a plain post, but under Rome it included the beam that the condemned man carried. It was a death for slaves and rebels, designed to disgrace. The writers say little of the pain and much of the shame. To take up a cross was to be seen on the way to die.',
      apostolic:
        "Repentance is where the cross first becomes our own, as the old life is handed over to death. Luke adds the word 'daily' (Luke 9:23), so that it cannot be left behind at conversion.",
      assignment:
        'Why is the cross an offence to each of the two audiences in 1 Cor. 1:18-25, and why will Paul not adjust it?',
      seealso: ['Calvary / Golgotha', 'Blood', 'Gospel', 'Repentance'],
    },
    {
      id: 'transfiguration',
      headword: 'Transfiguration',
      words: [{ lang: 'Greek', translit: 'metamorphoo', strong: 'G3339' }],
      pos: 'verb',
      meaning: 'To be changed in form.',
      kjv: "'transfigured' of Christ (Matt. 17:2); of believers, 'transformed' (Rom. 12:2) and 'changed' (2 Cor. 3:18).",
      refs: ['Matt. 17:1-8', 'Mark 9:2', 'Luke 9:29-31', 'Rom. 12:2', '2 Cor. 3:18', '2 Pet. 1:16-18'],
      study:
        "The English noun is not in the Bible, and the Greek verb is there only four times, always passive. The mountain, the cloud and the six days recall Sinai. But Moses' face shone with a light that he had been near, while Peter remembered this as the majesty of Jesus himself.",
      apostolic:
        "For a moment the flesh let through the glory that lived in it; then Moses and Elijah were gone, and they saw 'Jesus only' (Matt. 17:8). Paul dares to use the same verb for what the Spirit is doing in us.",
      assignment: 'By what means does the change come about in Rom. 12:2, and by what means in 2 Cor. 3:18?',
      seealso: ['Glory', 'Form of God', 'Mount Sinai', 'Image of God'],
    },
    {
      id: 'kingdom-of-god',
      headword: 'Kingdom of God',
      words: [{ lang: 'Greek', translit: 'basileia', strong: 'G932' }],
      pos: 'noun',
      meaning: 'Kingship, royal rule; then the realm over which it extends.',
      kjv: "'kingdom of God' (Mark 1:15); Matthew usually has 'kingdom of heaven' (Matt. 4:17).",
      refs: [
        'Dan. 2:44',
        'Matt. 6:10',
        'Matt. 12:28',
        'Matt. 19:23-24',
        'Mark 1:15',
        'John 3:5',
        'Rom. 14:17',
      ],
      study:
        "The nobleman who goes away 'to receive for himself a kingdom' (Luke 19:12) is seeking the right to reign, and that is the first sense of the word. Jesus says both that it has come and that it is to be prayed for. Kingdom of heaven is the same thing, as Matt. 19:23-24 shows by using both.",
      apostolic:
        'One enters by being born of water and of the Spirit. Peter was promised the keys, and in Acts he is present when the door is opened to Jews, Samaritans and Gentiles in turn.',
      assignment: 'Which parables of Matthew 13 describe the kingdom as it is now, and which as it will be?',
      seealso: ['Born Again', 'Parable', 'Christ / Messiah', 'Coming of the Lord'],
    },
  ],
};
