/**
 * A well-known subject, and the one topic that names it over an answer. The search of topics has a table of its own: what
 * people ask in everyday words, with several topics each (`topics/core/subjects.ts`).
 */
export interface Concept {
  topic: string;
  patterns: RegExp[];
  keywords: string[];
}

/** Endings with which a word still fits: "sins", "sinned" and "sinful" are about sin; "Sinai" and "singing" aren't. */
const ENDING = '[np]?(?:ed|ers?|eth|est|ing)|e?s|[den]|rs?|th|st|ness|ance|ful(?:ly|ness)?|ly|less|ous';

const SPIRIT = 'holy~(?:ghost|spirit)';

/** In a pattern, a blank is any white space, and "~" white space that may be missing. The first row that fits holds. */
const ROWS: [topic: string, keywords: string, ...patterns: string[]][] = [
  [
    'SPEAKING IN TONGUES',
    'tongues speaking spirit',
    'speak(?:ing)? in tongue',
    'unknown tongue',
    'other tongue',
    'gift of tongue',
    'pray in the?~spirit',
  ],
  [
    'BAPTISM OF THE HOLY GHOST',
    'holy ghost baptism spirit',
    `baptism (?:of|in|with) the?~${SPIRIT}`,
    `${SPIRIT} baptism`,
    `filled with the?~${SPIRIT}`,
    `receive the?~${SPIRIT}`,
  ],
  [
    'WATER BAPTISM',
    'water baptism jesus name',
    'water baptism',
    'baptized? in water',
    'baptized? in (?:the )?name of jesus',
    "baptized? in jesus~['’]?s?~name",
    "jesus~['’]?s?~name baptism",
  ],
  ['NAME OF JESUS', 'name jesus', 'name of jesus', 'in jesus~name'],
  ['NEW BIRTH', 'born new birth', 'born again', 'new birth', 'born of (?:the )?spirit'],
  [
    'PLAN OF SALVATION',
    'salvation saved',
    'plan of salvation',
    'how (?:to|do i|can i) (?:be )?(?:save|saving)',
  ],
  ['HOLY GHOST', 'holy ghost spirit', 'holy ghost', 'holy spirit'],
  ['REPENTANCE', 'repent repentance', 'repent'],
  ["LORD'S PRAYER", 'prayer lord', "lord['’]?s? prayer"],
  ['PRAYER', 'prayer pray', 'how (?:to|do i|should i) pray', 'prayer', 'pray'],
  ['FORGIVENESS', 'forgive forgiveness', 'forgive'],
  ['SALVATION', 'salvation saved', 'salvation', 'saved'],
  ['FAITH', 'faith belief', 'faith', 'believ'],
  ['TITHES', 'tithe tithes', 'tithe', 'tithing'],
  ['HELL', 'hell damnation', 'hell', 'lake of fire'],
  ['HEAVEN', 'heaven eternal', 'heaven', 'eternal life'],
  ['SECOND COMING', 'coming return', 'second coming', 'return of (?:the )?(?:lord|christ|jesus)', 'rapture'],
  ['WORSHIP', 'worship', 'worship', 'praise'],
  ['LOVE', 'love', 'love'],
  ['MERCY', 'mercy', 'mercy'],
  ['GRACE', 'grace', 'grace'],
  ['GOD', 'god', 'trinity', 'triune'],
  ['FEAR', 'fear', 'fear', 'anxiety', 'worry'],
  ['HOPE', 'hope', 'hope'],
  ['PEACE', 'peace', 'peace'],
  ['JOY', 'joy', 'joy', 'rejoic'],
  ['HUMILITY', 'humility', 'humility', 'humble'],
  ['PRIDE', 'pride', 'pride'],
  ['MARRIAGE', 'marriage', 'marriage'],
  ['DIVORCE', 'divorce', 'divorce'],
  ['FASTING', 'fasting', 'fasting'],
  ['SIN', 'sin', 'sin'],
  ['WISDOM', 'wisdom', 'wisdom'],
  ['COMMANDMENTS', 'commandments', 'commandments', 'law of god'],
  ['CREATION', 'creation', 'creation', 'genesis 1'],
  ['FLOOD', 'flood noah', 'flood', 'noah'],
  ['PASSOVER', 'passover', 'passover'],
  ['PENTECOST', 'pentecost', 'pentecost'],
  ['CRUCIFIXION', 'crucifixion', 'crucifixion', 'calvary', 'the cross(?!ing)'],
  ['RESURRECTION', 'resurrection', 'resurrection'],
];

export const CONCEPT_MAP: Concept[] = ROWS.map(([topic, keywords, ...patterns]) => ({
  topic,
  keywords: keywords.split(' '),
  patterns: patterns.map(wholeWords),
}));

function wholeWords(pattern: string): RegExp {
  const words = pattern.replaceAll(' ', String.raw`\s+`).replaceAll('~', String.raw`\s*`);
  return new RegExp(String.raw`\b${words}(?:${ENDING})?\b`, 'i');
}

export function findConcept(text: string): Concept | undefined {
  return CONCEPT_MAP.find(({ patterns }) => patterns.some((pattern) => pattern.test(text)));
}
