/*
 * Lays out templates for personal Bible study: the SOAP forms as one list, and a character study
 * as an export of its own. They spread the same base for type and audience, then add their id,
 * wording and sections. Free prompts go to `section` as plain text, while sets of questions pass
 * through `questions` first, so that they reach the page as a list whose items can be removed one
 * by one. All of it is built once, on loading, and serves as a pattern to copy, not as a document
 * to write in.
 */
import { type BuilderTemplate, questions, section, soap } from './parts';

/**
 * The fields that the templates below have in common. `as const` keeps “study” and “personal” as
 * exact types; without it they would widen to `string`, and no longer fit where a field takes
 * certain words. The spread stands first in each entry, so a field written after it would win. The
 * tests demand an audience for each study and none for a sermon.
 */
const study = { type: 'study', audience: 'personal' } as const;

/**
 * `soap` builds the blank entry from four prompts, which it takes by position: scripture,
 * observation, application, prayer. The others list their sections by hand, because they add or
 * repeat steps: the passage study has two sections of the kind “observation”, told apart by their
 * titles. The journal maps the numbers 1 to 7 to a section each, and so comes to nine with its
 * overview and reflection. The line breaks in a day's notes matter: “S:” and the blank line after
 * it become separate paragraphs, which gives room to write under each letter. A test checks Day 1
 * for exactly that.
 */
export const SOAP_TEMPLATES: BuilderTemplate[] = [
  {
    ...study,
    id: 'blank-study',
    name: 'Blank SOAP Entry',
    desc: 'Scripture, observation, application and prayer, on a passage of your choice.',
    sections: soap(
      'Write out the verse that stopped you as you read.',
      'What does it say? Note who is speaking, to whom, and why.',
      'What will you do about it today?',
      'Answer God in your own words.',
    ),
  },
  {
    ...study,
    id: 'st-soap-guided',
    name: 'Guided SOAP',
    desc: 'The four steps with questions to lead you, and room for cross-references.',
    sections: [
      section(
        'scripture',
        'Scripture',
        'Read the whole chapter, then read it again aloud. Choose one to three verses and write them out word for word: writing slows you enough to see.',
      ),
      section(
        'observation',
        'Observation',
        questions(
          'Who is speaking, and to whom?',
          'Which words are repeated or set against each other?',
          'Is there a command, a promise or a warning?',
          'What does this show of God?',
        ),
      ),
      section(
        'crossref',
        'Cross-References',
        'Find two or three other passages on the same matter, one of them from the other Testament. Write a line on what each adds.',
      ),
      section(
        'application',
        'Application',
        questions(
          'Is there a sin to confess?',
          'Is there a promise to believe?',
          'Is there an example to follow?',
          'What one thing will I do, and when?',
        ),
      ),
      section(
        'prayer',
        'Prayer',
        'Pray the verse back to God. Thank him for what it shows, confess where you fall short of it, and ask for help with the step you named.',
      ),
    ],
  },
  {
    ...study,
    id: 'st-soap-7day',
    name: '7-Day SOAP Journal',
    desc: 'A week of short daily entries, and a look back at the end.',
    sections: [
      section(
        'teaching',
        'Journal Overview',
        'Choose a short book or a theme for the week, and divide it into seven readings. Write down when and where you will read, and what you are asking God to teach you.',
      ),
      ...[1, 2, 3, 4, 5, 6, 7].map((day) =>
        section('scripture', `Day ${day} — SOAP`, 'S:\n\nO:\n\nA:\n\nP:'),
      ),
      section(
        'conclusion',
        'Weekly Reflection',
        questions(
          'What came up more than once this week?',
          'Which step did I take, and which did I put off?',
          'Which prayer has been answered?',
          'Which verse will I learn by heart?',
        ),
      ),
    ],
  },
  {
    ...study,
    id: 'st-soap-passage',
    name: 'Study a Passage (SOAP)',
    desc: 'Go deeper into one passage: its setting, its words and its meaning.',
    sections: [
      section(
        'scripture',
        'Passage',
        'Choose one whole thought: a paragraph, a parable or a psalm. Read it three times, and mark where it turns.',
      ),
      section(
        'observation',
        'Context',
        questions(
          'Who wrote this, to whom, and in what trouble or hope?',
          'What comes just before it, and just after?',
          'Is it story, law, poetry, prophecy or letter?',
        ),
      ),
      section(
        'observation',
        'Words & Phrases',
        'Pick the two or three words that carry the passage. Look them up in the concordance, and see how the same writer uses them elsewhere. Watch for “therefore”, “but” and “that”.',
      ),
      section(
        'interpretation',
        'Meaning',
        'Say in one sentence what this meant to those who first heard it. Then test your sentence: does it account for every verse, and agree with the rest of Scripture?',
      ),
      section(
        'application',
        'Application',
        'Where is your life like theirs? Name one thing to believe and one thing to do, plainly enough that you will know in a week whether you did it.',
      ),
      section(
        'prayer',
        'Prayer',
        'Go through the passage once more, and turn each verse into a line of praise, confession or request.',
      ),
    ],
  },
];

/**
 * Stands outside `SOAP_TEMPLATES`, so whoever gathers the templates has to take it in by name. It
 * follows a person and not a passage: the five sections go from what the reader already thinks,
 * through background and key scenes, to lessons and application. The introduction asks the reader
 * to come back to it, which is why it comes before the reading.
 */
export const CHARACTER_STUDY: BuilderTemplate = {
  ...study,
  id: 'st-character-study',
  name: 'Character Study',
  desc: 'Follow one life through Scripture, and learn from its faith and its failures.',
  sections: [
    section(
      'intro',
      'Introduction',
      'Name the person, and say why you chose them. What do you think you know of them already? Come back to this when you have read.',
    ),
    section(
      'observation',
      'Character Background',
      questions(
        'When and where did they live, and what does their name mean?',
        'What was their family, and their work?',
        'Who shaped them, and who opposed them?',
      ),
    ),
    section(
      'scripture',
      'Key Passages',
      'List in order the scenes in which they appear: the first mention, the call, the hardest test, the last word. Add what later writers of Scripture say of them.',
    ),
    section(
      'teaching',
      'Lessons',
      questions(
        'Where did they trust God, and at what cost?',
        'Where did they fail, and what led up to it?',
        'What does God’s dealing with them show of him?',
      ),
    ),
    section(
      'application',
      'Application',
      'In which scene do you see yourself? Name one thing of theirs to imitate and one to avoid, and where you will meet each this week.',
    ),
  ],
};
