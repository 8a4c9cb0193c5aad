/*
 * Builds the texts of the note templates once, as the module loads, and makes a new note out of
 * one when asked. section, body and the small helpers put the wording together, with line breaks
 * arranged so that there is room to write. noteFromTemplate then finds the words in each line with
 * WORDS and passes each find to phrase, while signs, numbers and rules stay untouched. So the
 * words of a line are looked up as a whole, and a reworded prompt is a new question to phrase.
 */
import { phrase } from '../../lib/page/translate';
import { freshNote } from './notes';
import type { NotebookNote } from './types';

export interface NoteTemplate {
  id: string;
  category: string;
  title: string;
  /**
   * Does not tell templates apart: 'verse' and 'wordstudy' share 'verse-study', and several others
   * share 'topical'. The id does that.
   */
  studyType: string;
  /** One line on what it is for. */
  preview: string;
  /**
   * Still in the wording of this module. What the helper body makes has exactly one line break at
   * its end, however the last section ended.
   */
  body: string;
}

export function noteFromTemplate({ id, title, body, studyType }: NoteTemplate, folder: string): NotebookNote {
  // WORDS is a constant declared below, which works because this line runs when the function is
  // called, after the module has loaded. The arrow function keeps the place and the whole text,
  // which replace also passes, from reaching phrase. '─── POINT 1 ───' asks for 'POINT 1', '•
  // Hook: ' asks for 'Hook', and '1. ' asks for nothing, as it has no letter or bracket to begin
  // with.
  const inPageLanguage = body.replace(WORDS, (words) => phrase(words));
  return freshNote({ title: phrase(title), body: inPageLanguage, studyType, folder, templateId: id });
}

/** What a line of a template says, without its signs, its colon and its rule. */
const WORDS = /[\p{L}[(](?:.*[^\s:─])?/gu;

/** A heading with its prompts, and room to write where they leave none on their own lines. */
function section(heading: string, ...prompts: string[]): string {
  // A last prompt that ends with a square bracket or a space can be written on itself, like '[Its
  // name]' or 'Hook: '. Any other ending, as in '(Where you met it.)', and a heading without
  // prompts get one more line break, which makes an empty line. So '📅 DATE' becomes '📅 DATE\n\n',
  // while a section that ends with '[Its name]' has a single break at its end.
  const leavesRoom = /[\] ]$/.test(prompts.at(-1) ?? '');
  return `${[heading, ...prompts].join('\n')}\n${leavesRoom ? '' : '\n'}`;
}

/**
 * Each section ends with a line break of its own, so joining them by another one sets an empty
 * line between two. At the very end all line breaks are cut down to one, but a space there stays,
 * so that 'Closing scripture: ' keeps its own.
 */
const body = (...sections: string[]) => `${sections.join('\n').replace(/\n+$/, '')}\n`;
/**
 * The space at the end matters: section takes it as room to write behind the label.
 */
const labels = (...names: string[]) => names.map((name) => `${name}: `);
const bullets = (...names: string[]) => labels(...names).map((label) => `• ${label}`);
const numbered = (count: number) => Array.from({ length: count }, (_, index) => `${index + 1}. `);
/**
 * padEnd fills up to the width and cuts nothing: '─── POINT 1 ' has 12 characters and gets 28
 * more, while a heading beyond the width would only lose the rule behind it.
 */
const sermonRule = (heading: string, width = 40) => `─── ${heading} `.padEnd(width, '─');
const wordRule = (heading: string) => `── ${heading} `.padEnd(38, '─');
const sermonPoint = (number: number) =>
  section(
    sermonRule(`POINT ${number}`),
    ...labels('Statement', 'Scripture support', 'Illustration', 'Application'),
  );

/**
 * Has to stand below the helpers, since those that are constants are called while this list is
 * built. An id goes into each note made from its template as templateId, so a renamed one no
 * longer matches the notes made before.
 */
export const TEMPLATES: readonly NoteTemplate[] = [
  {
    id: 'verse',
    title: 'Verse-by-Verse Study',
    category: 'Exegesis',
    studyType: 'verse-study',
    preview: 'Structured observation, interpretation, and application of a passage.',
    body: body(
      section('📖 PASSAGE', '[Book, chapter and verses]'),
      section('📝 OBSERVATION', 'What does the text say? Who, what, when, where, how?'),
      section('💡 INTERPRETATION', 'What did it mean to those who first heard it?'),
      section('✅ APPLICATION', 'What does it ask me to believe, or to do, this week?'),
      section('🙏 PRAYER RESPONSE', 'Answer God in the words of the passage.'),
    ),
  },
  {
    id: 'topical',
    title: 'Topical Study',
    category: 'Topical',
    studyType: 'topical',
    preview: 'Explore a theme or doctrine across multiple books of the Bible.',
    body: body(
      section('📌 TOPIC', '[The theme or question]'),
      section('📖 KEY SCRIPTURES', '(Attach them in the scripture panel below, then insert them here.)'),
      section('🔍 WHAT THE BIBLE SAYS'),
      section('⚖️ CROSS-REFERENCES & COMPARISONS'),
      section('💬 COMMENTARY & INSIGHTS'),
      section('✅ PERSONAL APPLICATION'),
    ),
  },
  {
    id: 'sermon',
    title: 'Sermon Outline',
    category: 'Homiletics',
    studyType: 'sermon',
    preview: 'Title, text, three-point structure, introduction, and conclusion.',
    body: body(
      '📖 TEXT\n',
      '🎯 TITLE\n',
      section('🔑 CENTRAL IDEA', '(The sermon in one sentence.)'),
      section(sermonRule('INTRODUCTION', 39), ...bullets('Hook', 'Background', 'Preview of points')),
      sermonPoint(1),
      sermonPoint(2),
      sermonPoint(3),
      section(sermonRule('CONCLUSION'), ...bullets('Summary', 'Call to action', 'Closing scripture')),
    ),
  },
  {
    id: 'character',
    title: 'Character Study',
    category: 'Exegesis',
    studyType: 'character',
    preview: 'Profile a biblical figure — background, key events, lessons learned.',
    body: body(
      section('👤 PERSON', '[The name, and what it means]'),
      section('📖 KEY PASSAGES', '(Where the story is told, and where it is remembered.)'),
      section('🌍 BACKGROUND', ...bullets('Time and culture', 'Family', 'Occupation')),
      section('📜 KEY EVENTS IN THEIR LIFE', ...numbered(3)),
      section('✨ CHARACTER TRAITS (positive)'),
      section('⚠️ WEAKNESSES & FAILURES'),
      section('🏆 LEGACY & IMPACT'),
      section('💡 LESSONS I CAN APPLY'),
    ),
  },
  {
    id: 'prayer',
    title: 'Prayer Journal',
    category: 'Prayer',
    studyType: 'prayer',
    preview: 'Record prayer requests, praises, and how God has answered.',
    body: body(
      section('📅 DATE'),
      section('🙏 PRAISE & THANKSGIVING', '(Who God is, and what he has done.)'),
      section('📖 SCRIPTURE FOCUS', '(A verse to pray through today.)'),
      section(
        '🙌 REQUESTS',
        ...bullets('Personal', 'Family', 'Friends', 'Church and ministry', 'World and missions'),
      ),
      section('✅ ANSWERED PRAYERS', '(What was asked, and how and when the answer came.)'),
      section('💬 LISTENING', '(Be still a while. Write down what stays with you.)'),
    ),
  },
  {
    id: 'wordstudy',
    title: 'Greek/Hebrew Word Study',
    category: 'Language',
    studyType: 'verse-study',
    preview: 'Deep dive into the original language meaning of a key biblical word.',
    body: body(
      section('🔤 WORD', '[The English word]'),
      section('📖 KEY VERSE', '(Where you met it.)'),
      section(
        wordRule('LEXICAL DATA'),
        ...labels("Strong's number", 'Lemma', 'Transliteration', 'Part of speech', 'Gloss'),
      ),
      section(wordRule('DEFINITION'), '(Its range of meaning.)'),
      section(wordRule('USAGE IN CONTEXT'), 'Which sense fits this verse, and why?'),
      section(wordRule('OTHER OCCURRENCES'), '(Begin with the same book and author.)'),
      section(wordRule('THEOLOGICAL SIGNIFICANCE'), 'What does it show of God and his ways?'),
      "Look the word up in the Strong's tool: /strongs/",
    ),
  },
  {
    id: 'prophetic',
    title: 'Prophetic Study',
    category: 'Prophecy',
    studyType: 'topical',
    preview: 'Examine a prophetic passage — historical context, fulfillment, and eschatological meaning.',
    body: body(
      section('📖 PROPHECY PASSAGE', '[Book, chapter and verses]'),
      section(
        '🏛️ HISTORICAL CONTEXT',
        ...bullets('Prophet', 'Time period', 'First audience', 'Historical situation'),
      ),
      section('📣 THE PROPHECY', '(What is promised or warned of, in your own words.)'),
      section('✅ FULFILLMENT', ...bullets('Near', 'Ultimate or messianic', 'Scripture references')),
      section(
        '🔭 ESCHATOLOGICAL SIGNIFICANCE',
        '(What is still awaited. Keep apart what is said and what is inferred.)',
      ),
      section('💡 APPLICATION', 'How should this hope, or this warning, shape today?'),
    ),
  },
  {
    id: 'doctrinal',
    title: 'Doctrinal Study',
    category: 'Doctrine',
    studyType: 'topical',
    preview: 'Examine a theological doctrine with scriptural support and historical perspective.',
    body: body(
      section('📌 DOCTRINE', '[Its name]'),
      section('🔑 DEFINITION', '(One or two plain sentences.)'),
      section('📖 SCRIPTURAL FOUNDATION', '(The clearest passages first, then the harder ones.)'),
      section('📜 HISTORICAL DEVELOPMENT', ...bullets('Early church', 'Reformation', 'Modern consensus')),
      section('⚠️ COMMON MISCONCEPTIONS'),
      section('✅ PRACTICAL IMPLICATIONS', 'What changes in worship and in daily life if this is true?'),
      section('📚 RESOURCES & COMMENTARIES'),
    ),
  },
  {
    id: 'bookoverview',
    title: 'Book Overview',
    category: 'Overview',
    studyType: 'topical',
    preview: 'A structural overview of an entire book of the Bible.',
    body: body(
      section('📖 BOOK', '[Its name]'),
      section('✍️ AUTHOR & DATE'),
      section('🎯 PURPOSE & AUDIENCE', '(Why it was written, and to whom.)'),
      section('🗺️ CONTEXT', ...bullets('Historical setting', 'Geographical setting', 'Cultural setting')),
      section('🏗️ STRUCTURE & OUTLINE', ...numbered(4)),
      section('🔑 KEY THEMES', '• ', '• ', '• '),
      section('📌 KEY VERSES', '(The few that hold the whole book.)'),
      section('💎 CHRIST IN THIS BOOK', '(Promised, pictured or proclaimed.)'),
      section('✅ APPLICATION'),
    ),
  },
  {
    id: 'apologetics',
    title: 'Apologetics Research',
    category: 'Apologetics',
    studyType: 'topical',
    preview: 'Research and defend a Christian claim or respond to an objection.',
    body: body(
      section('❓ THE QUESTION / OBJECTION', '[As the one who asks would put it]'),
      section(
        '📖 BIBLICAL RESPONSE',
        '(The passages that speak to it.)',
        '(What they claim, and what they leave open.)',
      ),
      section(
        '🏛️ HISTORICAL & THEOLOGICAL SUPPORT',
        ...bullets('Church fathers', 'Classical arguments', 'Present-day scholarship'),
      ),
      section('🔬 PHILOSOPHICAL / LOGICAL ARGUMENT', '(The premises, step by step.)'),
      section('⚖️ OBJECTIONS TO MY POSITION', '(The strongest ones, stated fairly.)'),
      section('✅ CONCLUSION', '(Your answer in a few sentences, with meekness and fear.)'),
      section('📚 SOURCES'),
    ),
  },
];
