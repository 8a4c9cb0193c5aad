import { markupOfProse } from '../../builder/core/rich-text/from-prose';
import { plainLines } from '../../lib/ask/prose';
import { copyLinked } from '../../lib/export/clipboard';

/** Copies an answer as it reads: a sermon gets its headings, lists and bold words, and other fields the `plain` text. */
export const copyAnswer = (markdown: string, copied: string, plain = plainLines(markdown).trim()) =>
  copyLinked(plain, markupOfProse(markdown), copied);
