/*
 * Groups tutorials into three rows by their ids in the catalogue. The picker starts the first id
 * of a row, so order matters; for an id that the catalogue lacks, the engine opens the picker
 * again.
 */
import type { TutorialPath } from './tracks';

export const paths: Record<string, TutorialPath> = {
  'first-steps': {
    title: 'First Steps',
    description: 'Learn to read, look up a word, and keep a note.',
    icon: '✦',
    tracks: ['getting-started', 'reader', 'strongs', 'notebook'],
  },
  teacher: {
    title: 'Teacher / Pastor',
    description: 'Study a passage, build the outline, and file the finished message.',
    icon: '✎',
    tracks: ['reader', 'builder', 'strongs', 'atlas', 'sermon'],
  },
  researcher: {
    title: 'Deep Researcher',
    description: 'Trace a word, a doctrine, and the whole story.',
    icon: '⬡',
    tracks: ['explorer', 'wordstudy', 'deep-research', 'timeline', 'journey'],
  },
};
