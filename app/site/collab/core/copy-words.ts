import { plainText } from '../../builder/core/rich-text/plain';
import type { DocSection } from '../../builder/core/types';
import { hash32 } from '../../lib/basics/hash';

type Written = Pick<DocSection, 'id' | 'notes'>;

const shortOf = ({ notes }: Written) => hash32(plainText(notes).trim());

/** What each section of a copy says, in short. */
export const wordsOf = (sections: Written[]): Record<string, string> =>
  Object.fromEntries(sections.map((section) => [section.id, shortOf(section)]));

/** Whether a section says something else than `words` tells of it. */
export const saysOther = (words: Record<string, string>, section: Written): boolean =>
  words[section.id] !== shortOf(section);
