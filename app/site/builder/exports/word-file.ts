/*
 * Gives the shared markup a look for word processors and wraps it as a file.
 */
import { wordPage } from '../../lib/export/word-page';
import { titleOf } from '../core/blocks';
import type { Doc } from '../core/types';
import { type Look, markupOf, wrap } from './markup';

/**
 * Values may hold attributes, since `wrap` closes with the first word alone: `p
 * style="margin-left:20px"` ends in `</p>`.
 */
const LOOK: Look = {
  title: 'h1',
  meta: 'p',
  rule: 'hr',
  heading: 'h2',
  text: 'p',
  prayer: 'p style="font-style:italic"',
  list: '',
  verse: 'p style="margin-left:20px"',
  ref: 'strong',
  betweenLines: '<br>',
  dash: '—',
};

export const toWordMarkup = (doc: Doc) => markupOf(doc, LOOK);

/** The document's file for word processors. */
export const toWordFile = (doc: Doc) =>
  wordPage(titleOf(doc), wrap('div style="white-space:pre-wrap"', toWordMarkup(doc)));
