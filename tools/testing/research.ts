/*
 * Holds made-up answers of the research services, and builds a library of past sessions out of the
 * same answers. `researchReplies` has the shape that `openPage` takes as `replies`: plain data is
 * sent as JSON, and a function looks at the request before it answers. Verses and sources are
 * constants shared between the answers, so a change to one shows in several of them.
 * `libraryInUse` wraps the answers as turns of sessions, with times counted back from `NOW`.
 */
import type { Route } from 'playwright-core';
import { DAY, HOUR } from '../../app/site/lib/basics/dates';
import { folder, libraryOf, NOW, session } from '../../app/site/research/core/test-library';
import { GRACE_ANSWER, SCROLLS_ANSWER } from './explorer';
import { streamed } from './stream';

/** What the website's research services might answer. The corpus, its authors and its words are made up. */

const verse = (ref: string, canonical: string, text?: string) => ({ ref, canonical, text });
/**
 * The verses that several answers share carry their wording. One made without it, such as Romans
 * 3:24 in `EVIDENCE`, has an undefined `text`, which JSON leaves out: the page then gets the
 * reference alone.
 */
const ACTS_2_37 = verse(
  'Acts 2:37',
  'ACT.2.37',
  'Now when they heard this, they were pricked in their heart, and said unto Peter and to the rest of the apostles, Men and brethren, what shall we do?',
);
const ACTS_2_38 = verse(
  'Acts 2:38',
  'ACT.2.38',
  'Then Peter said unto them, Repent, and be baptized every one of you in the name of Jesus Christ for the remission of sins, and ye shall receive the gift of the Holy Ghost.',
);
const ACTS_2_39 = verse(
  'Acts 2:39',
  'ACT.2.39',
  'For the promise is unto you, and to your children, and to all that are afar off, even as many as the Lord our God shall call.',
);
const EPHESIANS_2_8 = verse(
  'Ephesians 2:8',
  'EPH.2.8',
  'For by grace are ye saved through faith; and that not of yourselves: it is the gift of God:',
);
const TITUS_2_11 = verse(
  'Titus 2:11',
  'TIT.2.11',
  'For the grace of God that bringeth salvation hath appeared to all men,',
);
const ROMANS_6_4 = verse(
  'Romans 6:4',
  'ROM.6.4',
  'Therefore we are buried with him by baptism into death: that like as Christ was raised up from the dead by the glory of the Father, even so we also should walk in newness of life.',
);
const LUKE_24_47 = verse(
  'Luke 24:47',
  'LUK.24.47',
  'And that repentance and remission of sins should be preached in his name among all nations, beginning at Jerusalem.',
);

/**
 * The order matters. Answers cite these by position, counted from one, and the search replies
 * below take the first two by index. The entries differ on purpose in what they have: the second
 * lacks author and year, and the third has no `doc_slug`, is not visible in the library and brings
 * its own citation. Snippets contain `<b>` tags, which the quotes in `EVIDENCE` don't.
 */
export const SOURCES = [
  {
    doc_slug: 'the-riches-of-grace',
    doc_title: 'The Riches of His Grace',
    ordinal: 3,
    doc_author: 'E. M. Harlan',
    doc_year: 1921,
    snippet:
      '<b>Grace</b> is not the wages of the worker but the gift of the Giver; and he who has once tasted it will labour more than they all, yet not he, but the <b>grace</b> that is wi th him.',
  },
  {
    doc_slug: 'latter-rain-herald-1917-06',
    doc_title: 'The Latter Rain Herald, June 1917',
    ordinal: 14,
    snippet:
      'Some have made <b>grace</b> a pillow, who ought to have made it a plough. The same hand that pardons takes us to school.',
  },
  {
    doc_title: 'Foundations of Apostolic Doctrine',
    ordinal: 52,
    doc_author: 'Ruth A. Calloway',
    doc_year: 1984,
    library_visible: false,
    mla_citation: 'Calloway, Ruth A. Foundations of Apostolic Doctrine. Upper Room Press, 1984.',
    snippet:
      'Obedience does not purchase <b>grace</b>. It is the open hand in which <b>grace</b> is received.',
  },
];

/**
 * The numbers in brackets count `sources` from one, so [1, 3] means the first and the last of the
 * three. The text mixes several forms that a page has to recognise: bold on a line of its own and
 * within a sentence, single and grouped source numbers, verse ranges with a hyphen and with a
 * dash, a whole chapter (Romans 6), and a book whose name starts with a digit (1 John). Keep these
 * when rewording it.
 */
export const NARRATIVE = {
  mode: 'hybrid',
  sources: SOURCES,
  answer: `Grace is God’s unearned favour, which both saves the sinner and trains the saint. Paul calls it “the gift of God” (Ephesians 2:8-9), and the early Pentecostal writers set it, as he does, against wages [1].

**A gift, and no wage**
What is owed is no longer grace (Romans 4:4). Yet the gift is **received**, not merely admired: on the day of Pentecost those who believed were told to repent and be baptized (Acts 2:38), and nobody thought that they had earned anything by it [1, 3].

**A teacher, and no licence**
The grace that brings salvation goes on “teaching us that, denying ungodliness and worldly lusts, we should live soberly” (Titus 2:11–12). One editor warned his readers against making “a pillow” of what was meant for a plough [2]. Romans 6 is the apostle’s own answer to that mistake, and 1 John 1:9 the comfort of those who stumble.`,
};

/**
 * `sourceIdx` counts from one: the quote with 2, about the hand that pardons, comes from
 * `SOURCES[1]`. Optional fields are left out in places, so that both cases occur: the second
 * objection has no `scripture`, and one verse of the first claim has no wording.
 */
export const EVIDENCE = {
  answer_type: 'evidence_first',
  thesis:
    'Grace is the unearned favour of God, received by an obedient faith, and it changes the life that it pardons.',
  claims: [
    {
      claim: 'Salvation begins in God’s gift, not in our merit.',
      scripture: [EPHESIANS_2_8, verse('Romans 3:24', 'ROM.3.24')],
      corpus: [{ sourceIdx: 1, quote: 'Grace is not the wages of the worker but the gift of the Giver.' }],
    },
    {
      claim: 'The grace that saves also teaches holiness.',
      scripture: [TITUS_2_11],
      corpus: [
        { sourceIdx: 2, quote: 'The same hand that pardons takes us to school.' },
        { sourceIdx: 3, quote: 'Obedience does not purchase grace.' },
      ],
    },
  ],
  objections: [
    {
      objection: 'If baptism is required, is salvation not of works?',
      response:
        'Baptism is something done to the believer, in another’s name. Paul calls it a burial, and nobody buries himself.',
      scripture: [ROMANS_6_4],
    },
    {
      objection: 'Does free grace not encourage sin?',
      response: 'Paul puts the question himself, and answers, “God forbid.”',
    },
  ],
  summary:
    'Scripture and the early witnesses agree that grace is free in its source and fruitful in its effect.',
  sources: SOURCES,
};

/**
 * The range in `ref`, `verse_start` and the list in `verses` have to agree; the last verse, 39,
 * has no field of its own. In `structure`, `text` is a remark on the verse, while in `verses` it
 * is the verse's wording. Cross references come both with wording and without. The last point of
 * the sermon names Acts 2:39 without its wording, though `verses` has it.
 */
export const GUIDE = {
  ref: 'Acts 2:37-39',
  ref_canonical: 'Acts 2:37-39',
  book_name: 'Acts',
  book_code: 'ACT',
  chapter: 2,
  verse_start: 37,
  verses: [ACTS_2_37, ACTS_2_38, ACTS_2_39],
  context: {
    book_overview:
      'Luke’s second volume follows the gospel from Jerusalem to Rome, by the power that was promised in its first chapter.',
    literary_context:
      'Peter has just ended the church’s first sermon: God has made the crucified Jesus both Lord and Christ.',
    audience_setting:
      'Jews and proselytes of many nations, in Jerusalem for Pentecost, seven weeks after the crucifixion.',
  },
  structure: [
    {
      verse: 'Acts 2:37',
      canonical: 'ACT.2.37',
      role: 'Question',
      text: 'The hearers are convicted, and ask the way.',
    },
    { verse: 'Acts 2:38', canonical: 'ACT.2.38', role: 'Key verse', text: 'Two commands and one promise.' },
    {
      verse: 'Acts 2:39',
      canonical: 'ACT.2.39',
      role: 'Application',
      text: 'The promise reaches to all whom God calls.',
    },
  ],
  keywords: [
    {
      lemma: 'μετανοέω',
      strongs: 'G3340',
      translit: 'metanoeō',
      count: 1,
      gloss: 'to repent',
      short_def: 'To think differently afterwards; to change one’s mind and way.',
      verses: [ACTS_2_38],
    },
    {
      lemma: 'ἄφεσις',
      strongs: 'G859',
      translit: 'aphesis',
      count: 1,
      gloss: 'remission',
      short_def: 'Release, as of a debt or a prisoner.',
      verses: [ACTS_2_38, LUKE_24_47],
    },
  ],
  xrefs: [
    { verse: 'Acts 2:38', refs: [LUKE_24_47, ROMANS_6_4, verse('Acts 22:16', 'ACT.22.16')] },
    { verse: 'Acts 2:39', refs: [verse('Joel 2:28', 'JOL.2.28'), verse('Ephesians 2:13', 'EPH.2.13')] },
  ],
  doctrine: [
    {
      point: 'Repentance and baptism belong together in the apostles’ preaching.',
      scripture: [LUKE_24_47, ROMANS_6_4],
    },
    {
      point: 'The gift of the Holy Ghost is promised to every generation.',
      scripture: [verse('Joel 2:28', 'JOL.2.28')],
    },
  ],
  application: [{ application: 'Answer a convicted heart as plainly as Peter did.', scripture: [ACTS_2_37] }],
  questions: ['What in Peter’s sermon pricked his hearers’ hearts?', 'Who are “all that are afar off”?'],
  sermon: {
    thesis: 'When the heart asks what to do, the gospel has an answer.',
    points: [
      {
        heading: 'The wound',
        summary: 'The word cuts before it heals.',
        scripture: [verse('Hebrews 4:12', 'HEB.4.12')],
      },
      { heading: 'The way', summary: 'Repent, be baptized, receive.', scripture: [ACTS_2_38] },
      {
        heading: 'The width',
        summary: 'No distance puts anyone beyond the promise.',
        scripture: [verse('Acts 2:39', 'ACT.2.39')],
      },
    ],
  },
  witnesses: [
    {
      title: 'What Shall We Do?',
      author: 'J. T. Whitlow',
      year: 1919,
      type: 'tract',
      snippet:
        'The question was asked but once that day, and the answer has never been recalled nor amended.',
      verses: [ACTS_2_37, ACTS_2_38],
      mla: 'Whitlow, J. T. What Shall We Do? Gospel Tract House, 1919.',
    },
  ],
};

/**
 * This answer has its own two sources, so `sourceIdx` 1 is the tract here and not the first entry
 * of `SOURCES`. Years are strings, where `SOURCES` has numbers. The first stage shows the sparse
 * case: its verses have only a `canonical`, with no `ref` to display, and it has no `witnesses`.
 */
export const TRACE = {
  summary:
    'From the flood to the epistles, God brings his people through water into a new life, and at last puts his own name upon them there.',
  stages: [
    {
      title: 'Saved through water',
      era: 'Patriarchs',
      summary: 'The flood and the Red Sea bury an old world and open a new one.',
      verses: [{ canonical: 'EXO.14.22' }, { canonical: '1PE.3.21' }],
    },
    {
      title: 'The name is preached',
      era: 'Pentecost',
      summary: 'The apostles carry out the commission by baptizing in the name of Jesus Christ.',
      verses: [ACTS_2_38],
      witnesses: [
        {
          sourceIdx: 1,
          quote: 'The question was asked but once that day, and the answer has never been recalled.',
        },
      ],
    },
    {
      title: 'Buried and risen with him',
      era: 'Epistles',
      summary: 'Paul explains to the baptized what has happened to them.',
      verses: [ROMANS_6_4],
      witnesses: [{ sourceIdx: 2, quote: 'The water is a grave, and the believer is not left in it.' }],
    },
  ],
  sources: [
    { author: 'J. T. Whitlow', title: 'What Shall We Do', year: '1919', work_type: 'tract' },
    {
      author: 'Ruth A. Calloway',
      title: 'Foundations of Apostolic Doctrine',
      year: '1984',
      work_type: 'book',
      restricted: true,
    },
  ],
};

/**
 * Each row is read by position, and the compiler sees only strings and numbers in it, so a swapped
 * column goes unnoticed. The date is text because an issue has 'June 1917'. One row has an empty
 * author and one has no pages. The first two slugs are those of `SOURCES`, which lets a source be
 * opened as a document.
 */
export const DOCUMENTS = [
  ['the-riches-of-grace', 'The Riches of His Grace', 'E. M. Harlan', '1921', 184, 'book'],
  [
    'latter-rain-herald-1917-06',
    'The Latter Rain Herald, June 1917',
    '',
    'June 1917',
    16,
    'periodical-issue',
  ],
  ['what-shall-we-do', 'What Shall We Do?', 'J. T. Whitlow', '1919', 8, 'tract'],
  [
    'one-lord',
    'One Lord, One Faith, One Baptism: A Reply to Some Questions',
    'A. B. Sorrell',
    '1924',
    12,
    'article',
  ],
  ['the-upper-room', 'Tarrying in the Upper Room', 'Martha Keene', '1932', 0, 'sermon'],
].map(([slug, title, author, year_or_date, page_count, work_type]) => ({
  slug,
  title,
  author,
  year_or_date,
  page_count,
  work_type,
}));

/**
 * Two paragraphs, parted by a blank line. The first sentence is word for word the first quote in
 * `EVIDENCE`, so that quote can be found in a document's text; a change to one needs the same
 * change in the other.
 */
const SECTION = `Grace is not the wages of the worker but the gift of the Giver. Let no man say that he has bought it, for it was never in the market; and let no man say that he cannot have it, for it is offered without money and without price.

He who has once tasted it will labour more than they all, yet not he, but the grace that is wi th him. We have seen it in the mining camps and in the city missions, and it is the same in both.`;

/**
 * All six arguments are strings, so only their order tells them apart. The gloss stays at the top
 * level, while the longer definition goes one level down, into `def`.
 */
const word = (
  original: string,
  transliteration: string,
  strongs: string,
  morph: string,
  english_gloss: string,
  short_def: string,
) => ({
  original,
  transliteration,
  strongs,
  morph,
  english_gloss,
  def: { short_def },
});

/** Answers with the narrative, as a stream where the page asks for one. */
function narrativeReply(route: Route): Promise<void> {
  // The flag is read from the request's JSON body. Without it the whole narrative goes out in one
  // piece.
  if (!route.request().postDataJSON().stream) return route.fulfill({ json: NARRATIVE });
  // `grounds` is everything but the answer, which here means mode and sources. It is sent first,
  // so the page knows the sources before any text cites them.
  const { answer, ...grounds } = NARRATIVE;
  // Cuts the answer into pieces of at most 70 characters, which give it back unchanged when
  // joined: 150 characters would come as 70, 70 and 10. The `s` flag lets the dot match line
  // breaks too; without it they would fall out between the pieces and the paragraphs would run
  // together. A cut may fall within a bold mark or a reference. An empty answer matches nothing,
  // and then only the grounds and the end mark are sent.
  return streamed(grounds, ...(answer.match(/.{1,70}/gs) ?? []).map((delta) => ({ delta })), '[DONE]')(route);
}

function documentReply(route: Route): Promise<void> {
  const slug = new URL(route.request().url()).searchParams.get('slug');
  const document = DOCUMENTS.find((one) => one.slug === slug);
  // Ordinals run from 1 to 20, so the ordinals 3 and 14 of the sources that have a slug fall on a
  // section that exists. Every document gets these same twenty, whatever its `page_count` says.
  const chunks = Array.from({ length: 20 }, (_, index) => ({ ordinal: index + 1, content: SECTION }));
  // A slug that no document has is an error, but a missing or empty one is not: that request gets
  // the list of all documents.
  if (slug && !document) return route.fulfill({ status: 404 });
  return route.fulfill({ json: slug ? { document, chunks } : { documents: DOCUMENTS } });
}

/**
 * A pattern has to match the whole address. So `dr-ask` doesn't take the requests for
 * `dr-ask-evidence`, and `dr-doc` stands here twice, because an address with a query doesn't match
 * the bare one. The references in `dr-tsk` are spelled 'Rom.5.8', unlike the 'ROM.6.4' of the
 * other answers.
 */
export const researchReplies = {
  '**/api/dr-ask': narrativeReply,
  '**/api/dr-ask-evidence': EVIDENCE,
  '**/api/dr-passage-guide': GUIDE,
  '**/api/dr-doctrine-trace': TRACE,
  '**/api/dr-doc': documentReply,
  '**/api/dr-doc?slug=*': documentReply,
  '**/api/dr-topics': {
    topics: [
      { slug: 'grace', name: 'Grace', n: 214 },
      { slug: 'water-baptism', name: 'Water baptism', n: 388 },
      { slug: 'holiness', name: 'Holiness', n: 167 },
    ],
  },
  '**/api/dr-search?*': {
    results: [
      { ...SOURCES[0], topics: ['grace', 'faith', 'works', 'paul'] },
      { ...SOURCES[1], topics: ['grace', 'holiness'] },
    ],
  },
  '**/api/dr-verse?*': { results: [{ ...SOURCES[0], content: SECTION }] },
  '**/api/dr-tsk?*': {
    xrefs: ['Rom.5.8', '1John.4.9', 'Rom.8.32', 'Gen.22.12', 'Song.2.4'].map((ref) => ({ ref, votes: 90 })),
  },
  '**/api/dr-lemma?*': {
    words: [
      word('Οὕτως', 'houtōs', 'G3779', 'ADV', 'so', 'in this way'),
      word('γὰρ', 'gar', 'G1063', 'CONJ', 'for', 'assigning a reason'),
      word('ἠγάπησεν', 'ēgapēsen', 'G25', 'V-AAI-3S', 'loved', 'to love, in a social or moral sense'),
      word('ὁ', 'ho', 'G3588', 'T-NSM', 'the', 'the definite article'),
      word('θεὸς', 'theos', 'G2316', 'N-NSM', 'God', 'the supreme Divinity'),
      word('κόσμον', 'kosmon', 'G2889', 'N-ASM', 'world', 'orderly arrangement; the world and its people'),
    ],
  },
};

/** A session of each mode, in turn. */
const WORK = [
  ['dr', { q: 'What is grace?', ...NARRATIVE }],
  ['passage', { q: 'Acts 2:37-39', a: GUIDE }],
  ['trace', { q: 'water baptism in the name of Jesus Christ', trace: TRACE }],
  ['ai', { q: 'Is grace a licence to sin?', a: GRACE_ANSWER }],
  ['history', { q: 'The Dead Sea Scrolls', a: SCROLLS_ANSWER }],
] as const;
/**
 * The names of saved items, used in turn; from the fifth item on they get a number.
 */
const TOPICS = ['FAITH', 'PRAYER', 'REPENTANCE', 'HOPE'];

/** A library in use: sessions c0, c1, … of every mode, some of them filed, tagged or pinned, and saved items. */
export function libraryInUse(sessionCount = WORK.length as number, savedCount = 2) {
  const sessions = Array.from({ length: sessionCount }, (_, index) => {
    // The modes repeat after five sessions: c5 is of mode 'dr' again, like c0. The remainder is
    // always a valid index, so the fallback only satisfies the type.
    const [mode, turn] = WORK[index % WORK.length] ?? WORK[0];
    // The square makes the gaps grow with age. Besides the half `HOUR` that all have, c1 lies 0.6
    // of a `DAY` back, c2 2.4, c3 5.4 and c4 9.6, so even a few sessions spread over different
    // spans of time.
    const updated = NOW - HOUR / 2 - index ** 2 * 0.6 * DAY;
    // The turn's fields are spread into the turn alone, so the 'hybrid' of a narrative doesn't
    // replace the session's own mode. Only the first three sessions are filed and only the first
    // two tagged; later indexes run past these lists and get null and no tags.
    return session(`c${index}`, {
      mode,
      title: turn.q,
      turns: [{ id: 't1', ts: updated, ...turn }],
      created: updated,
      updated,
      pinned: index === 0,
      folderId: ['f1', 'f2', 'f2'][index] ?? null,
      tags: [['grace', 'Sunday'], ['Pentecost']][index] ?? [],
    });
  });
  const saved = Array.from({ length: savedCount }, (_, index) => {
    // Keeps the names distinct when the topics start over: item 0 is 'FAITH', item 4 is 'FAITH 4'.
    const name = `${TOPICS[index % TOPICS.length]}${index < TOPICS.length ? '' : ` ${index}`}`;
    const at = NOW - (index + 3) * DAY;
    // Even items are topics and odd ones searches, so the default of two gives one of each:
    // 'FAITH', and 'verses about prayer'.
    return index % 2
      ? { q: `verses about ${name.toLowerCase()}`, cat: 'all', at }
      : { n: name, mode: 'standard', at };
  });
  // The sessions were made newest first and are handed over oldest first. The folder ids have to
  // be those given to the sessions above.
  return libraryOf(sessions.toReversed(), saved, [
    folder('f1', { name: 'Romans class' }),
    folder('f2', { name: 'Baptism series' }),
  ]);
}
