/*
 * Puts questions as people type them to the real search over the site's own data, and pins down
 * which verses, topics and words of the original languages answer them. The data is read once and
 * given to the search in the shape in which the worker gives it. The first tests look at the order
 * and the kind of the answers, and the last ones at what a search in the user's own work makes of
 * them. A result can therefore change with the data as well as with the code.
 */
import { readFileSync } from 'node:fs';
import { afterEach, expect, test, vi } from 'vitest';
import { SITE } from '../../../../tools/testing/built';
import { asSearched } from '../../lib/basics/searched';
import { type AkinWords, kinOf } from '../../lib/bible/akin-words';
import { books } from '../../lib/bible/books';
import { parseDataFile } from '../../lib/bible/data-file';
import type { KnownPassages } from '../../lib/bible/known-passages';
import type { LexiconWords } from '../../lib/bible/lexicon-words';
import { searchWithPassages } from '../../lib/bible/passage-search';
import { readPassages } from '../../lib/bible/references';
import { placesOf } from '../../lib/bible/verse-places';
import { meaningBy } from '../../topics/core/own-work';
import { answersTo } from './answers';
import { otherWordsFor } from './other-words';
import { meantBy } from './question';
import { relevanceTo } from './relevance';

/**
 * The files are read while this module loads, so one that is missing or can't be parsed stops the
 * whole run here, before a single question is put.
 */
const read = (path: string) => readFileSync(`${SITE}/${path}`, 'utf8');
/**
 * Each book is parsed once and kept by its id. An unknown id gives undefined, which is also what
 * the worker's stand-by gives when the text of the Bible can't be loaded.
 */
const rows = new Map(books.map(({ id, vfile }) => [id, JSON.parse(read(`strongs/${vfile}`))]));
/**
 * These are the keys that the worker's sources have. There a file that fails is replaced by an
 * empty value; here each has its contents, so the tests say nothing about answers with a part of
 * the data.
 */
const sources = {
  rowsOf: (id: string) => rows.get(id),
  aids: {
    meanings: parseDataFile<Record<string, string>>(read('strongs/meanings.js'), 'MEANINGS'),
    renown: parseDataFile<string>(read('sermon/renown.js'), 'RENOWN'),
  },
  index: parseDataFile<[]>(read('sermon/topics_index.js'), 'TOPIC_INDEX'),
  headings: parseDataFile<[]>(read('sermon/topics_headings.js'), 'TOPIC_HEADINGS'),
  leads: parseDataFile<[]>(read('sermon/topics_leads.js'), 'TOPIC_LEADS'),
  sayings: parseDataFile<[]>(read('sermon/topics_sayings.js'), 'TOPIC_SAYINGS'),
  known: parseDataFile<KnownPassages>(read('sermon/known_passages.js'), 'KNOWN_PASSAGES'),
  lexicon: parseDataFile<LexiconWords>(read('strongs/lexicon_words.js'), 'LEXICON_WORDS'),
};

// Some tests pretend to run on a Spanish page. A stubbed global lasts until it is taken back, so
// without this the tests after them would be answered in Spanish, too.
afterEach(() => vi.unstubAllGlobals());

/**
 * Kept apart from the sources, as in the worker: the search for answers does without the full
 * topics, and only the relevance and the other words take them.
 */
const topics = parseDataFile<[]>(read('sermon/topics.js'), 'TOPICS');

/**
 * Reduces an answer to what names it: a topic in capitals, such as "GRACE", a reference, such as
 * "John 3:3", or the number of a Greek or Hebrew word, such as "G26". The text of a verse and the
 * references of a topic are dropped, so tests that need them call the search itself.
 */
const answers = (text: string) =>
  answersTo(text, sources).map((one) => ('topic' in one ? one.topic : 'ref' in one ? one.ref : one.word));

// The first three are sayings that people take for verses; they get a verse that comes near,
// marked as such. The fourth retells a real verse, and there the mark has to be missing: false
// would fail as well.
test.each([
  ['god helps those who help themselves', 'Romans 5:6', true],
  ['the lord helps those that help themselves', 'Romans 5:6', true],
  ['follow your heart', 'Jeremiah 17:9', true],
  ['christ died for us when we were sinners', 'Romans 5:8', undefined],
])('"%s" comes nearest to %s; whether it is no verse: %s', (text, ref, isNearest) => {
  const [first] = answersTo(text, sources);
  // Compares the reference alone and lets the answer have more, such as its text. It also fails if
  // there is no answer at all.
  expect(first).toMatchObject({ ref });
  expect(first?.isNearest).toBe(isNearest);
});

// Acts 20:23 has "abide me" as it is typed. The verses of John 15 have both words, but others
// between them, so they may come in any place after the first.
test('after a verse with two words side by side come those that have them apart', () => {
  const [first, ...others] = answers('abide me');
  expect(first).toBe('Acts 20:23');
  // Joined to one text, the others need only one of the four verses among them.
  expect(others.join()).toMatch(/John 15:[4-7]/);
});

// The whole list is compared, so a word that is merely spelt like the name would fail the test by
// standing anywhere in it.
test('what is called otherwise today is no slip for a word of the Bible', () => {
  expect(answers('Gerasa')).toEqual(['GERGESENES', 'Matthew 8:28-34', 'Mark 5:1-19']);
});

// Holds the first answer for wordings of many kinds: verses quoted from other translations or from
// memory, slips of spelling, questions about persons and stories, and Spanish. Some rows keep each
// other in check. Lot is a person in "who was lot’s uncle", but not in "a lot of anger"; "he has
// risen" means Jesus, and "the sun is risen" does not. A change that helps one row has to leave
// the others as they are.
test.each([
  ['the truth will set you free', 'John 8:32'],
  ['how to get closer to god', 'FELLOWSHIP'],
  ['destruction of solomons temple', '2 Kings 25:9-11'],
  ['king david and bathsheeba', '2 Samuel 11:1-27'],
  ['names of the three wise men', 'Matthew 2:1-12'],
  ['lillith', 'Isaiah 34:14'],
  ['romans road to salvation', 'Romans 3:23'],
  ['salvation in romans', 'Romans 10:9'],
  ['sin in genesis', 'Genesis 18:20'],
  ['psalms about hope', 'Psalms 146:5'],
  ['psalm for a pandemic', 'Psalms 91:3-6'],
  ['prophecies about jesus in isaiah', 'Isaiah 7:14'],
  ['love in first john', '1 John 4:8'],
  ['god as shepherd in ezekiel', 'Ezekiel 34:11-16'],
  ['weeping may stay for the night', 'Psalms 30:5'],
  ['loving kindness', 'Psalms 36:7'],
  ['turn the other cheek', 'Matthew 5:39'],
  ['mighty works', 'Luke 19:37'],
  ['marvelous works', 'Psalms 105:5'],
  ['king david', 'DAVID'],
  ['truly truly i say to you', 'John 5:24'],
  ['Hezekiah 3:16', 'HEZEKIAH'],
  ['birth right', 'BIRTHRIGHT'],
  ['Abed-nego', 'ABEDNEGO'],
  ['Beth-el', 'BETHEL'],
  ['anti-christ', 'ANTICHRIST'],
  ['co-workers', 'LABOR'],
  ['birth of Isaac', 'Genesis 21:1-7'],
  ['good man', 'GOODNESS'],
  ['strength in hard times', 'STRENGTH'],
  ['peace in the storm', 'PEACE'],
  ['hope in dark days', 'HOPE'],
  ['footwashing', 'John 13:1-17'],
  ['grief losing a child', 'BEREAVEMENT'],
  ['babylonian exile', 'CAPTIVITY'],
  ['marridge', 'MARRIAGE'],
  ['maried', 'MARRIAGE'],
  ['worying', 'CARE'],
  ['why am i here', 'GUIDANCE'],
  ['forgivenes', 'FORGIVENESS'],
  ['profesy', 'PROPHECY'],
  ['who did esther save', 'Esther 7:3-4'],
  ['who was lot’s uncle', 'ABRAHAM'],
  ['a lot of anger', 'ANGER'],
  ['jesus on divorce', 'Matthew 19:6'],
  ['jesus on worry', 'Matthew 6:25-34'],
  ['jesus on trial', 'Matthew 26:57-68'],
  ['figtree', 'FIG TREE'],
  ['jesus wept', 'John 11:35'],
  ['christ is risen', 'Matthew 28:6'],
  ['he has risen', 'Matthew 28:6'],
  ['the sun is risen', 'Exodus 22:3'],
  ['iron sharpens iron', 'Proverbs 27:17'],
  ['rev 13:18 mark of the beast', 'Revelation 13:18'],
  ['mount ararat', 'ARARAT'],
  ['shadrach meshach and abednego', 'Daniel 3:1-30'],
  ['do not be afraid', 'Isaiah 41:10'],
  ['revalation 13:18 mark of the beast', 'Revelation 13:18'],
  ['where your treasure is there your heart will be', 'Matthew 6:21'],
  ['how do i forgive someone who hurt me', 'FORGIVENESS'],
  ['depression', 'DESPONDENCY'],
  ['what is grace', 'GRACE'],
  ['when is jesus coming again', 'SECOND COMING'],
  ['babtism', 'BAPTISM'],
  ['god is love', '1 John 4:8'],
  ['be still and know that i am god', 'Psalms 46:10'],
  ['the lord is my shepard', 'Psalms 23:1'],
  ['this is the day the lord has made', 'Psalms 118:24'],
  ['if god is for us who can be against us', 'Romans 8:31'],
  ['he will wipe away every tear', 'Isaiah 25:8'],
  ['who was moses wife', 'ZIPPORAH'],
  ['abide', 'John 15:7'],
  ['i know the plans i have for you', 'Jeremiah 29:11'],
  ['for i know the plans i have for you', 'Jeremiah 29:11'],
  ['who was the oldest man in the bible', 'Genesis 5:25-27'],
  ['burnout', 'REST'],
  ['looking after elderly parents', 'OLD AGE'],
  ['overthinking', 'IMAGINATION'],
  ['loneliness', 'LONELINESS'],
  ['angles', 'ANGEL'],
  ['alter', 'ALTAR'],
  ['ceaser', 'CAESAR'],
  ['being alone', 'LONELINESS'],
  ['dating', 'COURTSHIP'],
  ['death of a child', 'BEREAVEMENT'],
  ['is it a sin to be angry', 'ANGER'],
  ['the good samaritan', 'Luke 10:30-37'],
  ['good samaratin', 'Luke 10:30-37'],
  ['prodical son', 'Luke 15:11-32'],
  ['parable of the sower', 'Matthew 13:3-9'],
  ['talents', 'TALENT'],
  ['christmas story', 'Luke 2:1-20'],
  ['10 commandments', 'Exodus 20:1-17'],
  ['whats the 8th commandment', 'Exodus 20:15'],
  ['jesus feeds 5000 people', 'Matthew 14:13-21'],
  ['who wrote psalm 23', 'Psalms 23'],
  ['readings for a funeral', 'John 14:1-3'],
  ['what does the bible say about funerals', 'FUNERALS'],
  ['single parents', 'PARENTS'],
  ['why does god let bad things happen to good people', 'AFFLICTIONS AND ADVERSITIES'],
  ['i lost my job', 'CARE'],
  ['i can do all things thru christ', 'Philippians 4:13'],
  ['baptising babies', 'BAPTISM'],
  ['tattoo', 'TATTOOING'],
  ['be still', 'Psalms 46:10'],
  ['raising kids', 'CHILDREN'],
  ['i know the plans i have for you plans to prosper you', 'Jeremiah 29:11'],
  ['how did judas die', 'Matthew 27:3-5'],
  ['who killed abel', 'Genesis 4:8'],
  ['being kind', 'KINDNESS'],
  ['my ex wants me back', 'DIVORCE'],
  ['bible verse about dads', 'FATHER'],
  ['verse about the ocean', 'SEA'],
  ['who was moses', 'MOSES'],
  ['how old was methuselah when he died', 'Genesis 5:27'],
  ['who betrayed jesus', 'JUDAS (JUDE)'],
  ['which king built the temple', 'SOLOMON'],
  ['who wrote the book of acts', 'Acts 1'],
  ['nebakanezer', 'NEBUCHADNEZZAR'],
  ['zakeus', 'ZACCHAEUS (ZACCHEUS)'],
  ['propiciation', 'PROPITIATION'],
  ['bartholemu', 'BARTHOLOMEW'],
  ['mathusela', 'METHUSELAH'],
  ['ponshus pilot', 'PILATE, PONTIUS'],
  ['we are god’s masterpiece', 'Ephesians 2:10'],
  ['el señor es mi pastor', 'Psalms 23:1'],
  ['el hijo pródigo', 'Luke 15:11-32'],
  ['¿Quién mató a Abel?', 'Genesis 4:8'],
  ['be still and know im god', 'Psalms 46:10'],
  ['youre the light of the world', 'Matthew 5:14'],
  ['dont be anxious about anything but pray', 'Philippians 4:6-7'],
  ['guy who got swallowed by a whale', 'Jonah 1:1-2:10'],
  ['man thrown to the lions', 'Daniel 6:1-28'],
  ['the man who betrayed jesus', 'JUDAS (JUDE)'],
  ['who was the guy swallowed by a whale', 'Jonah 1:1-2:10'],
  ['who made god', 'GOD'],
  ['a man who was blind', 'John 9:1'],
  ['being confident of this very thing', 'Philippians 1:6'],
  ['who was the man that climed the sickamore tree', 'Luke 19:1-10'],
  ['what does the 23rd psalm mean', 'Psalms 23'],
  ['what is genesis 1 about', 'Genesis 1'],
  ['trust in the lord with all your heart and lean not on your own understanding', 'Proverbs 3:5'],
  ['whatever you do work at it with all your heart', 'Colossians 3:23'],
  ['where can i go from your presence', 'Psalms 139:7-8'],
  ['for i know the plans i have for u', 'Jeremiah 29:11'],
  ['b still n know that i am god', 'Psalms 46:10'],
  ['love him bc he first loved us', '1 John 4:19'],
  ['ur', 'UR'],
  ['where was ur located', 'UR'],
  ['did jesus ever get angry', 'Matthew 21:12'],
  ['why did jesus flip the tables', 'Matthew 21:12'],
  ['did jesus eat fish', 'Luke 24:42-43'],
  ['you reap what you sow', 'Galatians 6:7'],
  ['where does it say the sparrow falls to the ground', 'Matthew 10:29'],
  ['where is the story of the man let down through the roof', 'Mark 2:4'],
  ['it is finished', 'John 19:30'],
  ['an eye for an eye', 'Matthew 5:38'],
  ['how to raise kids', 'CHILDREN'],
  ['collosians', 'Colossians 1'],
  ['sampson', 'SAMSON'],
  ['melchisedec', 'MELCHIZEDEK'],
  ['melchisedek', 'MELCHIZEDEK'],
  ['names of god', 'NAMES OF GOD'],
  ['deliah', 'DELILAH'],
  ['do not worry', 'Matthew 6:25-34'],
  ['judge not', 'Matthew 7:1'],
  ['abide in me', 'John 15:4'],
  ['let not your heart be troubled', 'John 14:1'],
  ['let there be light', 'Genesis 1:3'],
  ['render unto caesar', 'Matthew 22:21'],
  ['i lift my eyes to the hills', 'Psalms 121:1'],
  ['coward', 'COWARDICE'],
  ['footprints in the sand', 'Deuteronomy 1:29-31'],
  ['what does "selah" mean', 'H5542'],
  ['queen who saved the jews', 'Esther 2:17'],
  ['i can do everything through him who gives me strength', 'Philippians 4:13'],
  ['come to me all who are weary', 'Matthew 11:28'],
  ['lady who turned into salt', 'Genesis 19:26'],
  ['woman caught cheating', 'John 8:1-11'],
  ['woman who saved the spies', 'Joshua 2:4-6'],
  ['donkey that talked', 'Numbers 22:28'],
  ['what does the bible say about cheating', 'CHEATING'],
  ['people who gossip', 'GOSSIP'],
  ['cain kills abel', 'Genesis 4:1-15'],
  ['miriam’s leprosy', 'Numbers 12:10'],
  ['jacob and laban', 'Genesis 31:17-24'],
  ['riot in ephesus', 'Acts 19:26'],
  ['judas iscariot', 'JUDAS (JUDE)'],
  ['this too shall pass', '2 Corinthians 4:17-18'],
  ['god works in mysterious ways', 'Isaiah 55:8-9'],
  ['he bore our sins', '1 Peter 2:24'],
  ['numbers in the bible', 'Numbers 1'],
  ['Phillipians study', 'Philippians 1'],
  ['introduction to the book of Ruth', 'Ruth 1'],
  ['who is the anti christ', 'ANTICHRIST'],
  ['gracealone', 'GRACE'],
  ['fore giveness', 'FORGIVENESS'],
  ['treatment', 'Matthew 7:12'],
  ['godislove', '1 John 4:8'],
  ['lastsupper', 'Matthew 26:17-30'],
  ['what is armageddon', 'ARMAGEDDON'],
  ['what is the capital of judah', 'JERUSALEM'],
  ['does god feed wild birds', 'BIRDS'],
  ['retirement', 'OLD AGE'],
  ['who led israel after moses', 'MOSES'],
  ['jesus saves', 'SALVATION'],
  ['wife of abraham', 'SARAH'],
  ['mother of solomon', 'BATHSHEBA'],
  ['sister of moses', 'MIRIAM'],
  ['who did jacob work for', 'LABAN'],
  ['who did ruth marry', 'BOAZ'],
  ['who succeeded moses', 'JOSHUA'],
  ['nephew of abraham', 'LOT'],
  ['cousin of jesus', 'JOHN'],
  ['grandfather of solomon', 'JESSE'],
  ['who did cain kill', 'Genesis 4:8'],
  ['who did ehud kill', 'Judges 3:15-22'],
  ['the prodigal sun', 'Luke 15:11-32'],
  ['be still and no that i am god', 'Psalms 46:10'],
  ['know weapon formed against me shall prosper', 'Isaiah 54:17'],
  ['when i am weak then i am strong', '2 Corinthians 12:10'],
  ["when I'm weak, I'm strong", '2 Corinthians 12:10'],
  ['i do not do what i want to do', 'Romans 7:15'],
  ['here i am lord', 'Isaiah 6:8'],
])('"%s" is answered by %s first', (text, answer) => {
  // What comes second or later is free to change. Without any answer this is undefined, and the
  // row fails.
  expect(answers(text)[0]).toBe(answer);
});

// Only the absence is checked, so an empty list would pass, too. What should be found instead
// stands in other tests: "king solomon" has to give SOLOMON, and "moses’ parents" JOCHEBED.
test.each([
  ['woman at the well', 'Mark 7:31-37'],
  ['king solomon', 'KING'],
  ['moses’ parents', 'PHARAOH'],
  ['david’s parents', 'ABIGAIL'],
  ['when did moses die', 'RAPE'],
  ['when did moses die', 'AMRAM'],
  ['who wrote psalms', 'ZOBAH'],
])('%s isn’t answered by %s, which only has its words in a heading', (text, topic) => {
  expect(answers(text)).not.toContain(topic);
});

// Here the whole list counts, with its order and its length. In quotation marks, "god is love"
// gives the two verses that say it and no topic beside them; the same words without the marks are
// tested above for their first answer alone.
test.each([
  ['"god is love"', ['1 John 4:8', '1 John 4:16']],
  ['who said "it is finished"', ['John 19:30', 'James 1:15']],
  ['hero', ['Hebrews 11:1-40']],
])('%s is answered by %j, and by nothing that only has its words', (text, found) => {
  expect(answers(text)).toEqual(found);
});

// Texts in which somebody tells of grief, danger, illness or doubt get a set of comforting
// passages in place of a search for their words. The rows cover many ways to say such a thing, in
// English and in Spanish, and some that speak of somebody else. The first verse shows which set
// was chosen: Psalms 82:3-4 for those who are hurt by others, for instance, and Matthew 9:12 for
// questions about treatment.
test.each([
  ['i don’t want to live anymore', 'Psalms 34:18'],
  ['i wish i had never been born', 'Psalms 34:18'],
  ['better off dead', 'Psalms 34:18'],
  ['i lost my job and i want to die', 'Psalms 34:18'],
  ['nobody would miss me', 'Psalms 34:18'],
  ['no quiero vivir', 'Psalms 34:18'],
  ['me quiero matar', 'Psalms 34:18'],
  ['ya no aguanto más', 'Psalms 34:18'],
  ['my son killed himself', 'Psalms 34:18'],
  ['what do i say to a neighbour who lost his son', 'Psalms 34:18'],
  ['my husband hits me', 'Psalms 82:3-4'],
  ['my father raped me', 'Psalms 82:3-4'],
  ['should i leave my abusive husband', 'Psalms 82:3-4'],
  ['should a wife obey a husband who hits her', 'Psalms 82:3-4'],
  ['mi esposo me pega', 'Psalms 82:3-4'],
  ['my dog died', 'Psalms 34:18'],
  ['my mother in law passed away', 'Psalms 34:18'],
  ['can i have a blood transfusion', 'Matthew 9:12'],
  ['es pecado tomar antidepresivos', 'Matthew 9:12'],
  ['should i stop taking my pills and trust god', 'Matthew 9:12'],
  ['my husband has left me', 'Psalms 34:18'],
  ['my mom has cancer', 'James 5:14-15'],
  ['being bullied at school', 'Psalms 82:3-4'],
  ['does god hate me', 'Romans 8:38-39'],
  ['am i going to hell', 'John 3:16-17'],
  ['i can’t have children', 'Psalms 34:18'],
  ['why did god give me cancer', 'Isaiah 41:10'],
  ['im fat', 'Psalms 139:14'],
  ['why was i born gay', 'Romans 8:38-39'],
  ['my child is gay', '1 Corinthians 13:4-7'],
  ['god wont forgive me', '1 John 1:9'],
  ['i’m addicted to porn', '1 Corinthians 10:13'],
  ['did my unbaptised baby go to hell', 'Psalms 34:18'],
  ['i cant pay my rent', 'Psalms 34:6'],
  ['i don’t believe anymore', 'Mark 9:24'],
  ['can i be angry with god', 'Psalms 62:8'],
])('whoever says "%s" is comforted, by %s first, and by nothing in like words', (text, first) => {
  const [verse, ...others] = answers(text);
  expect(verse).toBe(first);
  // With the first verse that makes exactly five answers, so a search that adds results of its own
  // to the set is noticed.
  expect(others).toHaveLength(4);
  // The last answer has to be a topic. The pattern takes capitals and spaces alone, so a reference
  // fails by its small letters and its digits, and so would a topic with brackets or a comma in
  // its name.
  expect(others.at(-1)).toMatch(/^[A-Z ]+$/);
});

// The last place is the one that the test above reserves for a topic. Here its name matters: it
// has to be the subject of the text, not just some topic of comfort.
test.each([
  ['my husband cheated on me', 'ADULTERY'],
  ['my wife wants a divorce', 'DIVORCE'],
  ['readings for my dad’s funeral', 'FUNERALS'],
])('beside what comforts whoever says "%s" stands %s, to read of that', (text, subject) => {
  expect(answers(text).at(-1)).toBe(subject);
});

// The other side of the texts of need: these have similar words, such as "die", "raped", "hits
// you" or "hate", but quote a verse or ask about the Bible. If they were taken for a cry for help,
// the verse they mean would be missing. It may stand in any place.
test.each([
  ['the lord is my shepherd i lack nothing', 'Psalms 23:1'],
  ['laughter is the best medicine', 'Proverbs 17:22'],
  ['let me die with the philistines', 'Judges 16:30'],
  ['dinah was raped', 'Genesis 34:2'],
  ['for this my son was dead and is alive again', 'Luke 15:24'],
  ['ten commandments written on two stone tablets', 'Exodus 31:18'],
  ['if a man hits you turn the other cheek', 'Matthew 5:38-39'],
  ['our father in heaven', 'Matthew 6:9'],
  ['who made me deaf', 'Exodus 4:11'],
  ['must i hate my family', 'Luke 14:26'],
  ['what does god hate', 'Proverbs 6:16'],
])('"%s" tells of no need of one’s own: %s answers it', (text, answer) => {
  expect(answers(text)).toContain(answer);
});

// For these the answer may stand anywhere in the list. Several are about telling words apart:
// "lots wife" means the person and "casting lots" the thing, and "ur" is a city in "abraham left
// ur", but short for "your" in "cuz ur young". "babylonian exile" is also among the first answers
// above, where CAPTIVITY has to lead; BABYLON only has to be there.
test.each([
  ['moses’ parents', 'JOCHEBED'],
  ['lots wife', 'LOT'],
  ['king solomon', 'SOLOMON'],
  ['casting lots', 'LOT, THE'],
  ['who was davids father', 'JESSE'],
  ['who is solomon’s father', 'DAVID'],
  ['moses brother', 'AARON'],
  ['moses mom', 'JOCHEBED'],
  ['who was jesus mom', 'MARY'],
  ['esaus brother', 'JACOB'],
  ['wife of isaac', 'REBEKAH (REBECCA)'],
  ['mother of samuel', 'HANNAH'],
  ['sons of noah', 'HAM'],
  ['rachels sister', 'LEAH'],
  ['who was the father of king david', 'JESSE'],
  ['brother of king david', '1 Chronicles 2:13-17'],
  ['wife of king ahab', 'JEZEBEL'],
  ['husband of queen jezebel', 'AHAB'],
  ['the apostle andrews brother', 'PETER'],
  ['where did paul get shipwreked', 'MELITA (MALTA)'],
  ['what does peter say about wives', '1 Peter 3:1'],
  ['what does the book of proverbs say about anger', 'Proverbs 15:1'],
  ['widows and orfans', 'ORPHAN'],
  ['dont let anyone look down on u cuz ur young', '1 Timothy 4:12'],
  ['abraham left ur', 'UR'],
  ['jesussaves', 'Romans 10:9'],
  ['how can i be closer to god', 'James 4:8'],
  ['when was the temple destroyed', '2 Kings 25:9-11'],
  ['babylonian exile', 'BABYLON'],
])('"%s" is answered by %s, among others', (text, answer) => {
  expect(answers(text)).toContain(answer);
});

// Nine openings are each put before four subjects, which makes 36 comparisons. Some openings are
// misspelt on purpose: they have to be recognised even so, or their words would be searched for
// along with the subject.
test.each([
  'where is the verse about',
  'wich psalm talks abuot',
  'waht does the bibel say about',
  'can you find me a verse on',
  'is there anything in the bible about',
  'in the bible, where does it mention',
  'what does god think about',
  'bible verses for',
  'memory verses for',
])('what "%s" opens is answered as without it', (opening) => {
  // Only the first four answers are compared, so the opening may still make a difference further
  // down. The second argument of expect names the subject in the report when one of the four
  // fails.
  for (const asked of [
    'peace that passes understanding',
    'women speaking in church',
    'love of money',
    'anger',
  ])
    expect(answers(`${opening} ${asked}`).slice(0, 4), asked).toEqual(answers(asked).slice(0, 4));
});

// Whoever names a speaker wants that speaker's own words first, not just a verse on the subject.
// It holds for Jesus, James and Paul, for several ways to ask, and in Spanish.
test.each([
  ['what did jesus say about divorce', 'Matthew 19:6'],
  ['what does jesus think of hypocrites', 'Matthew 23:27-28'],
  ['verses where jesus talks about worry', 'Matthew 6:25-34'],
  ['jesus’ teaching on wealth', 'Matthew 6:19-21'],
  ['did jesus ever talk about hell', 'Matthew 10:28'],
  ['qué dijo jesús sobre el dinero', 'Matthew 6:24'],
  ['what did jesus say about being born again', 'John 3:3'],
  ['what does james say about the tongue', 'James 3:5-6'],
  ['what did paul say about money', '1 Timothy 6:10'],
])('"%s" is answered by their words first: %s', (text, said) => {
  expect(answers(text)[0]).toBe(said);
});

// Both lists have to be the same from beginning to end. The name of the speaker must neither empty
// the list nor bring in words of his on something else.
test('of what Jesus never speaks of, no words of his are shown', () => {
  expect(answers('what did jesus say about tattoos')).toEqual(answers('tattoos'));
});

// The counterpart to leaving out an opening. "all scripture is" belongs to the verse and has to
// count, while "where does it say" before "i am that i am" does not.
test('words that open a question may belong to a verse', () => {
  expect(answers('all scripture is given by inspiration of god')[0]).toBe('2 Timothy 3:16');
  expect(answers('where does it say i am that i am')[0]).toBe('Exodus 3:14');
});

// Compares the two whole lists with each other and names no answer, so a change that affects both
// spellings alike passes. Half of the difficulty is in slips that are words themselves: "steel",
// "cane", "able", "wail" and "seizing" are spelt correctly, and only the words around them show
// what is meant.
test.each([
  ['tempel', 'temple'],
  ['grase', 'grace'],
  ['wrah', 'wrath'],
  ['shipwreked', 'shipwrecked'],
  ['second comming', 'second coming'],
  ['frankincesne', 'frankincense'],
  ['gnashing of theeth', 'gnashing of teeth'],
  ['honoured', 'honored'],
  ['baptised', 'baptized'],
  ['favourable', 'favorable'],
  ['defence', 'defense'],
  ['mary and marther', 'mary and martha'],
  ['cant sleep at nite', 'cant sleep at night'],
  ['ruth and boas', 'ruth and boaz'],
  ['kign fo kings', 'king of kings'],
  ['thou shalt not steel', 'thou shalt not steal'],
  ['cane and able', 'cain and abel'],
  ['jonah and the wail', 'jonah and the whale'],
  ['love thy nabor', 'love thy neighbour'],
  ['pray without seizing', 'pray without ceasing'],
])('"%s" is answered as "%s"', (misspelt, meant) => {
  expect(answers(misspelt)).toEqual(answers(meant));
});

// Each row has an answer that must be there and one that must not, although it is near in words.
// "is hell real" shares just "real" with the topic on real estate, and "telling the truth" just
// "telling" with the one on fortune telling. Both may be tested by one row because the place in
// the list doesn't matter.
test.each([
  ['praying for someone who is ill', 'James 5:14-15', 'Isaiah 3:11'],
  ['prayer for my sister’s operation', 'James 5:14-15', 'BROTHER'],
  ['prayer for my neighbour’s marriage', 'MARRIAGE', 'NEIGHBOR'],
  ['wedding readings', 'Genesis 2:24', 'ROBE'],
  ['is hell real', 'HELL', 'TITLE, TO REAL ESTATE'],
  ['telling the truth', 'TRUTH', 'FORTUNE TELLING'],
  ['how do we know the bible is true', 'WORD OF GOD', 'ZEDEKIAH'],
  ['how to be a better husband', 'HUSBAND', 'DISEASE'],
  ['dementia', 'Isaiah 49:15', 'John 2:11'],
  ['i lost my son', 'BEREAVEMENT', 'Luke 15:11-32'],
  ['is gossip a sin', 'Ephesians 4:29', 'Acts 17:18'],
  ['how do i know gods will for my life', 'Romans 12:2', '2 Samuel 16:11'],
])('"%s" is answered by %s, and not by %s', (text, answer, nonsense) => {
  expect(answers(text)).toContain(answer);
  expect(answers(text)).not.toContain(nonsense);
});

// Many of these share few words with their verse, or none: "weeds" stands for the parable of the
// tares, and "last rites" for the elders who pray over the sick. They have to be found by what is
// meant, in whatever place.
test.each([
  ['verse about god having plans for my life', 'Jeremiah 29:11'],
  ['everything happens for a reason', 'Romans 8:28'],
  ['whats the part where jesus cried', 'John 11:35'],
  ['how often do i have to forgive somebody', 'Matthew 18:21-22'],
  ['can women preach', '1 Corinthians 14:34-35'],
  ['is sex before mariage a sin', '1 Corinthians 6:18-20'],
  ['i cant sleep', 'Psalms 4:8'],
  ['who cut off the soldiers ear', 'John 18:10'],
  ['what animal spoke to eve', 'Genesis 3:1'],
  ['what day did god rest', 'Genesis 2:2-3'],
  ['when did jesus rise', 'Luke 24:1-8'],
  ['which bird fed elijah', '1 Kings 17:6'],
  ['which island was paul shipwrecked on', 'Acts 28:1-10'],
  ['what did the wise men bring', 'Matthew 2:11'],
  ['who put baby moses in the basket', 'Exodus 2:1-10'],
  ['did jesus ever sleep', 'Mark 4:38'],
  ['how many days was jesus in the tomb', 'Matthew 12:39-40'],
  ['samsons girlfriend', 'Judges 16:4'],
  ['can i work on sundays, i have long shifts at the hospital', 'Mark 2:27'],
  ['what did god make on day 4', 'Genesis 1:14-19'],
  ['weeds', 'Matthew 13:24-30'],
  ['last rites', 'James 5:14'],
  ['woman who bled for twelve years', 'Mark 5:25-34'],
])('"%s" is answered by the verse that people mean, %s', (text, answer) => {
  expect(answers(text)).toContain(answer);
});

// The words of these texts are spread over several verses, so looking for one verse that has most
// of them wouldn't do. It is enough if some passage of the right chapter is among the answers.
test.each([
  ['the lady who hammered a tent peg into the sleeping captain after giving him milk', 'Judges 4'],
  ['poor widow filled all the jars she had borrowed from her neighbours with oil', '2 Kings 4'],
  ['somebody let the prophet out of the pit with ropes and old rags', 'Jeremiah 38'],
  ['he fell asleep during a long sermon and dropped out of the window', 'Acts 20'],
  ['what is meant by "reconciled" where it speaks of leaving your gift at the altar', 'Matthew 5'],
])('"%s" finds the story in %s, of which no verse has all', (text, chapter) => {
  // The colon ends the number of the chapter and asks for verses, so the bare chapter "Acts 20"
  // wouldn't pass. toContainEqual is needed because toContain would look for the matcher object
  // itself in the list.
  expect(answers(text)).toContainEqual(expect.stringContaining(`${chapter}:`));
});

// "Put" is the name of a people and also an everyday word. Among other words it has to be read as
// the verb, and as the name only when it stands alone.
test('what stands in a question beside others is nobody’s name', () => {
  expect(answers('the one about putting on gods armor')).not.toContain('PUT');
  expect(answers('put')[0]).toBe('PUT');
});

// The first two places are compared with their order. Words may be written as they sound, such as
// "rooach" or "zoay". A number may be typed in several ways: "g 0026" and "greek 26" both mean
// G26, while "3056" without a letter gives the Greek word and then the Hebrew one of that number.
// For "agape" and "yahweh", the topic comes before the word.
test.each([
  ['koinonia', ['G2842', 'FELLOWSHIP']],
  ['ecclesia', ['G1577', 'Matthew 16:18']],
  ['ruach elohim', ['H7307', 'H430']],
  ['what does agape mean', ['LOVE', 'G26']],
  ['khesed', ['H2617', 'CHESED']],
  ['kadosh', ['H6918', 'HOLINESS']],
  ['aggelos', ['G32', 'ANGEL']],
  ['metanoya', ['G3341', 'REPENTANCE']],
  ['yahweh', ['NAMES OF GOD', 'H3068']],
  ['what is the greek word for grace?', ['G5485', 'G2143']],
  ['peace in hebrew', ['H7965', 'H8001']],
  ['parousia', ['G3952', '1 Thessalonians 4:15']],
  ['rooach', ['H7307', 'SPIRIT']],
  ['koinonea', ['G2842', 'FELLOWSHIP']],
  ['parakleet', ['G3875', 'COMFORTER']],
  ['zoay', ['G2222', 'LIFE']],
  ['navi', ['H5030', 'PROPHETS']],
  ['goel', ['H1350', 'ATONEMENT']],
  ['ekklisia', ['G1577', 'Matthew 16:18']],
  ['sholom', ['H7965', 'PEACE']],
  ['shalome', ['H7965', 'PEACE']],
  ['hallelu', ['G239', 'Revelation 19:1']],
  ['what does selah mean', ['H5542', 'Psalms 3:2']],
  ['H2617', ['H2617', 'Micah 7:18']],
  ['g 0026', ['G26', 'Galatians 5:6']],
  ['greek 26', ['G26', 'Galatians 5:6']],
  ['3056', ['G3056', 'H3056']],
])('the Greek or Hebrew of "%s" is answered by its words, and by what they mean', (text, first) => {
  expect(answers(text).slice(0, 2)).toEqual(first);
});

// The search for words as they sound must not reach too far: these are English, Spanish or Latin,
// or slips of a name. Only answers of the kind "word" are forbidden; topics and verses may come.
// The search is called directly because its kinds can no longer be told apart by property once
// they are reduced to names.
test.each([
  'david',
  'zoom',
  'imago dei',
  'phone',
  'crisis',
  'plane',
  'petter',
  'mi esposo me pega',
  'comma',
  'reset',
])('"%s" is no Greek or Hebrew', (text) => {
  expect(answersTo(text, sources).filter((one) => 'word' in one)).toEqual([]);
});

// Covers spellings and forms that the Bible text or the topics have otherwise, such as
// "ploughshares" for PLOWSHARE or "procrastinating" for PROCRASTINATION. The answer has to be in
// one of the first two places.
test.each([
  ['sulfur', 'BRIMSTONE'],
  ['councillor', 'COUNSELLOR'],
  ['honor', 'Exodus 20:12'],
  ['weak', '2 Corinthians 12:9'],
  ['judgement', 'JUDGMENT'],
  ['ploughshares', 'PLOWSHARE'],
  ['ploughman', 'Isaiah 28:24'],
  ['gaoler', 'JAILER (JAILOR)'],
  ['moldy', 'Joshua 9:5'],
  ['idolaters', 'IDOLATRY'],
  ['jewellery', 'JEWELS'],
  ['procrastinating', 'PROCRASTINATION'],
  ['strengthens', 'STRENGTH'],
])('"%s" is answered by what the Bible has for it, %s', (text, answer) => {
  expect(answers(text).slice(0, 2)).toContain(answer);
});

// An empty list is right where nothing fits, since a guess would be taken for an answer. Bare
// references get none either, even if they are misspelt or written in another language with a
// comma. With words after it, a reference does count: "rev 13:18 mark of the beast" is answered
// above.
test.each([
  'what does the bible say about dna',
  'bible verse for amy',
  'see you at 5',
  'I am on page 3',
  'genisis 1:1-3',
  'Ordspråksboken 16,3',
  '1. Mosebok 3,15',
  'rosary',
])('"%s" has no answer', (text) => {
  expect(answers(text)).toEqual([]);
});

// Some of these have their right answer in a test above: "raising kids" gives CHILDREN, and
// "jewellery" gives JEWELS. Here the wrong ones are kept out, which an answer in the right place
// alone would not ensure.
test.each([
  ['forgiveness', 'MALICE'],
  ['raising kids', 'RAISING'],
  ['I can do all things through Christ who strengthens me', 'WAR'],
  ['jewellery', '1 Timothy 2:9'],
  ['father of solomon', 'PHARAOH'],
])('"%s" is not answered by %s', (text, other) => {
  expect(answers(text)).not.toContain(other);
});

// The topic must come with fewer than 200 references, those of its own part. With the passages of
// the whole topic to which it belongs, the count would be higher and the test would fail.
test('a topic that is a part of another has the passages of that part', () => {
  const [rejection] = answersTo('rejection', sources);
  expect(rejection).toEqual({ topic: 'REJECTION', references: expect.toSatisfy((count) => count < 200) });
  expect(answers('rejection')).toEqual(expect.arrayContaining(['LONELINESS', 'Isaiah 53:3']));
});

// The verse puts the question in the same words, so the topic has to follow at once. A verse
// between the two would be one that merely has a word in common.
test('beside the verse that asks the same, none stands that only shares a word', () => {
  expect(answers('what must i do to be saved').slice(0, 2)).toEqual(['Acts 16:30', 'SALVATION']);
});

// The topic comes first and the passage second, and nothing may push in between them.
test('what people mean by a question comes next to its topic', () => {
  expect(answers('how many times should i forgive my brother').slice(0, 2)).toEqual([
    'FORGIVENESS',
    'Matthew 18:21-22',
  ]);
});

// Neither verse has to lead: the topic may come first, as long as the passages on the subject are
// on the list as well.
test('one word asks for its subject first, and then for what else has it', () => {
  expect(answers('marriage')).toContain('Ephesians 5:25');
  expect(answers('anxiety')).toContain('Philippians 4:6-7');
});

// The first comparison is of the whole answer, so a verse that is quoted correctly can't be marked
// as merely the nearest. "anxiety" has a topic of its own, so CARE stays away, while "worry" leads
// to CARE. The last question is put without an apostrophe and with a curly one, and both have to
// be understood.
test('a verse comes with its words, and a topic with the verses that people mean by it', () => {
  expect(answersTo('jesus wept', sources)[0]).toEqual({ ref: 'John 11:35', text: 'Jesus wept.' });
  expect(answers('anxiety')).toEqual(expect.arrayContaining(['ANXIETY', 'Matthew 6:25-34']));
  expect(answers('anxiety')).not.toContain('CARE');
  for (const text of ['dont worry about tomorrow', 'don’t worry about tomorrow'])
    expect(answers(text)).toEqual(expect.arrayContaining(['CARE', 'Matthew 6:25-34']));
  expect(answers('xyzzy')).toEqual([]);
});

test('of a long passage, the part is shown that has the words', () => {
  const [verse] = answersTo('king who saw writing on the wall', sources);
  // The text has to begin with an ellipsis, as its start is cut off, and "wall" has to follow
  // within 80 characters. A passage shown from its beginning fails.
  expect(verse).toEqual({ ref: 'Daniel 5:5', text: expect.stringMatching(/^….{0,80}\bwall\b/) });
});

// A worker finds its own name in self.name, and here that name makes the page a Spanish one.
// "courage" and "coraje" look alike but mean different things, so neither may be corrected into
// the other.
test('on a Spanish page, an English word is no misspelt Spanish one', () => {
  vi.stubGlobal('self', { name: 'es' });
  expect(['courage', 'coraje', 'servant'].map((text) => answers(text)[0])).toEqual([
    'COURAGE',
    'ANGER',
    'SERVANT',
  ]);
});

// The stub is set inside the test, since it is taken back after each row. The rows go from single
// words and names to whole questions with their opening marks. The last one is Greek and has to be
// found on a Spanish page just as on an English one.
test.each([
  ['yerno', 'SON-IN-LAW'],
  ['nuera', 'DAUGHTER-IN-LAW'],
  ['¿qué dice la Biblia del horóscopo?', 'ASTROLOGY'],
  ['¿puede un cristiano fumar?', 'TEMPERANCE'],
  ['mi hijo usa drogas', 'TEMPERANCE'],
  ['estoy muy cansada', 'REST'],
  ['las mascotas', 'ANIMALS'],
  ['leones', 'LION'],
  ['águilas', 'EAGLE'],
  ['espinas', 'THORN'],
  ['aceite de oliva', 'OLIVE'],
  ['fariseos', 'PHARISEES'],
  ['Nabucodonosor', 'NEBUCHADNEZZAR'],
  ['Jezabel', 'JEZEBEL'],
  ['Nínive', 'NINEVEH'],
  ['el mar Rojo', 'RED SEA'],
  ['viudas y huérfanos', 'James 1:27'],
  ['no juzguéis', 'Matthew 7:1'],
  ['lobos vestidos de ovejas', 'Matthew 7:15'],
  ['ángel de la guarda', 'Psalms 91:11'],
  ['la mujer samaritana', 'John 4:1-42'],
  ['el becerro de oro', 'Exodus 32:1-35'],
  ['los reyes magos', 'Matthew 2:1-12'],
  ['Ananías y Safira', 'Acts 5:1-11'],
  ['¿quién mató a Goliat?', '1 Samuel 17:48-51'],
  ['¿quién construyó el arca?', 'NOAH'],
  ['¿quién vendió a José?', 'Genesis 37:1-36'],
  ['¿quién negó a Jesús?', 'Matthew 26:69-74'],
  ['¿quién tragó a Jonás?', 'Jonah 1:17'],
  ['¿cuándo murió Moisés?', 'Deuteronomy 34:1-8'],
  ['¿dónde nació Jesús?', 'Luke 2:1-20'],
  ['koinonia', 'G2842'],
])('on a Spanish page, "%s" is answered by %s', (asked, answer) => {
  vi.stubGlobal('self', { name: 'es' });
  expect(answers(asked)).toContain(answer);
});

// These Spanish words have no answer, but English words resemble them. Corrected as if they were
// misspelt English, they would bring answers that have nothing to do with them.
test('on a Spanish page, no unknown word is answered by what English has like it', () => {
  vi.stubGlobal('self', { name: 'es' });
  // The three lists are joined to one, so a single empty list shows that none of the words had an
  // answer.
  expect(['zapatería', 'jirafa', 'abuelitos'].flatMap(answers)).toEqual([]);
});

/** How well the verses of a reference answer a text, at most. */
function relevanceOf(text: string, ref: string): number {
  const relevance = relevanceTo(text, answersTo(text, sources), topics, sources);
  // The relevance is a list with one value for each verse, found by the verse's place. The
  // reference is turned into its first and last place.
  const [first, last] = readPassages(ref).flatMap(placesOf);
  // The end of subarray isn't included, hence one more: places 10 to 12 are read as subarray(10,
  // 13). Where there is no relevance at all, the added 0 is the result; without it, Math.max of
  // nothing would be minus infinity.
  return Math.max(0, ...(relevance?.subarray(first, (last ?? 0) + 1) ?? []));
}

// The second verse is often close to the first, to show that relevance doesn't spill over: Exodus
// 20:13 stands right after the verse on honouring parents and has to stay low.
test.each([
  ['end times', 'Matthew 24:6', 'Matthew 6:6'],
  ["how do i know i'm saved", '1 John 5:13', '1 John 5:21'],
  ['honour your parents', 'Exodus 20:12', 'Exodus 20:13'],
  ['racism', 'Acts 10:34', 'Acts 10:9'],
  ['burnout', '1 Kings 19:4', '1 Kings 18:4'],
  ['burning bush', 'Exodus 3:2', 'Matthew 11:28'],
])('who has written about "%s" finds it by %s, and not by %s', (text, ref, other) => {
  // Between 0.2 and 0.5 neither expectation holds, so the two verses have to be clearly apart and
  // not just in the right order.
  expect(relevanceOf(text, ref)).toBeGreaterThan(0.5);
  expect(relevanceOf(text, other)).toBeLessThan(0.2);
});

// Undefined says that the text has no subject in the Bible. A list of zeros would not pass.
test.each(['car insurance', 'new tyres for the car', 'boiler repair'])('no verse is about "%s"', (text) => {
  expect(relevanceTo(text, answersTo(text, sources), topics, sources)).toBeUndefined();
});

// One value is the text as it should be spelt, the other the name of the topic in small letters.
// "greif" gets both, and "money" gets neither since it is already right. toEqual takes a missing
// property for an undefined one, but the result itself has to be an object.
test.each([
  ['greif', 'grief', 'bereavement'],
  ['pentacostal', 'pentecost', undefined],
  ['weddings', undefined, 'marriage'],
  ['husband and wife', undefined, 'marriage'],
  ['bride', undefined, 'marriage'],
  ['forgiving', undefined, undefined],
  ['money', undefined, undefined],
])('"%s" may stand in somebody’s own work as %s, or under the name %s', (text, spelt, name) => {
  expect(otherWordsFor(text, topics, sources)).toEqual({ spelt, name });
});

const akin = parseDataFile<AkinWords>(read('sermon/akin_words.js'), 'AKIN_WORDS');

/**
 * Gives the same parts that the worker sends for the user's own work: the answers, their
 * relevance, the other words and the related ones. The worker catches an error in each part and
 * goes on without it; here an error fails the test.
 */
const meaningOf = meaningBy((text) => {
  const answers = answersTo(text, sources);
  return {
    answers,
    relevance: relevanceTo(text, answers, topics, sources),
    otherWords: otherWordsFor(text, topics, sources),
    ...kinOf(meantBy(text, sources).about, akin),
  };
});

/**
 * The table below refers to these by their place, counted from 0, so a new one belongs at the end.
 * Some tell their subject in words, some mostly by the verse they cite, and two are nothing but a
 * reference. No query expects those two or the one about the chairs, so they show whether too much
 * is found.
 */
const work = [
  'Wedding of Anna and Paul\nA threefold cord, Ecclesiastes 4:12',
  'Funeral for Margaret\nShe sang for twenty years, 1 Thessalonians 4:13',
  'Late in the vineyard\nThe last hired get the same coin, Matthew 20:12',
  'Manna for one day\nEnough for today, Exodus 16:4',
  'Chairs in the hall\nWho puts them back?',
  'Ruth 1:16',
  'John 20:27',
  'For the street\nTom and I pray on Mondays',
  'Saturday\nWho is free to help?',
].map((text) => ({ text }));

// "money" has to find the vineyard, which speaks only of a coin and cites Matthew 20:12, and
// "freedom" the one where somebody is free to help. "divorce" must not find the wedding, although
// both touch on marriage.
test.each([
  ['marriage', 0],
  ['married', 0],
  ['wedding sermon', 0],
  ['burial', 1],
  ['money', 2],
  ['provision', 3],
  ['prayer', 7],
  ['freedom', 8],
  ['divorce', undefined],
  ['tattoos', undefined],
])('"%s" finds alone what is about it, whatever a verse beside that touches', (query, place) => {
  const found = searchWithPassages(
    work,
    query,
    ({ text }) => asSearched(text),
    () => [],
    meaningOf,
  );
  // Compared with undefined because 0 is a place, too: a plain test for truth would expect nothing
  // for "marriage". The list must have just this one work in it.
  expect(found).toEqual(place === undefined ? [] : [work[place]]);
});
