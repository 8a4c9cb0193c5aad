/*
 * Supplies outlines for studies that a group does together, opening with an icebreaker and
 * reaching the application by way of discussion or interpretation. The sections are written out
 * with section(), since there are six with titles of their own and soap() gives the four default
 * ones. BX_TEMPLATES takes the list in.
 */
import { type BuilderTemplate, questions, section } from './parts';

/**
 * The audience leads to the heading 'For groups'. groupOf looks it up before it asks for
 * doctrinal, so that flag on the first entry doesn't move it elsewhere.
 */
const study = { type: 'study', audience: 'group' } as const;

/**
 * The inductive study passes no notes, and section() then leaves the key out. isPlaceName compares
 * whole titles: 'Observation — Together' is a place name, but with a word added it counts as the
 * writer's own.
 */
export const GROUP_TEMPLATES: BuilderTemplate[] = [
  {
    ...study,
    id: 'st-g-newconvert',
    name: 'Group — New Convert SOAP',
    doctrinal: true,
    desc: 'First steps together: what God has done, and how the first believers went on.',
    sections: [
      section(
        'icebreaker',
        'Icebreaker',
        'Go round the room: who first invited you, or first told you of Jesus? Anyone may pass.',
      ),
      section(
        'scripture',
        'Scripture',
        'Read Acts 2:37-47 and 2 Corinthians 5:17 aloud. Give everyone time to find the place, and let no one be made to read.',
      ),
      section(
        'observation',
        'Observation — Together',
        'Have the group call out all that the new believers did, and write it where everyone can see. Find the four things of verse 42, and explain any word that is new.',
      ),
      section(
        'discussion',
        'Discussion',
        questions(
          'What has changed since you came to the Lord?',
          'What has been harder than you expected?',
          'What have you wanted to ask, and not dared to?',
        ),
      ),
      section(
        'application',
        'Application',
        'Let each choose one habit for the week: a chapter a day, ten minutes of prayer, or a meal with another believer. Pair up, and agree on a day to call.',
      ),
      section(
        'prayer',
        'Closing Prayer',
        'Gather requests, and invite prayers of one sentence. Close by praying for each by name, with the promise of Philippians 1:6.',
      ),
    ],
  },
  {
    ...study,
    id: 'st-g-inductive',
    name: 'Group — Inductive SOAP Study',
    desc: 'Let the group find for itself what a passage says, means and asks.',
    sections: [
      section('icebreaker', 'Icebreaker'),
      section('scripture', 'Scripture'),
      section('observation', 'Observation — What does it say?'),
      section('interpretation', 'Interpretation — What does it mean?'),
      section('application', 'Application — What must we do?'),
      section('prayer', 'Closing Prayer'),
    ],
  },
];
