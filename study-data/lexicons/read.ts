import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { LexiconEntry } from '../../app/site/lib/bible/concordance';
import { corrected } from './corrections';
import * as greek from './corrections/greek';
import * as hebrew from './corrections/hebrew-words';

/** An entry as its dictionary has it, in plain text. */
export interface SourceEntry extends Required<LexiconEntry> {
  /** What follows the renderings: "Compare G5368." */
  remark: string;
}

/** Entries by their id: 'G26'. */
type Dictionary = Map<string, SourceEntry>;

/**
 * Reads the Greek dictionary from its XML: the script that the package also has lacks transliterations, remarks and
 * every Greek word inside a text.
 */
export function readGreek(folder: string): Dictionary {
  const xml = readFileSync(join(folder, 'greek/StrongsGreekDictionaryXML_1.4/strongsgreek.xml'), 'utf8');
  const entries: Dictionary = new Map();
  // The XML's accents are twins of those that a keyboard writes, and would match no typed word; `normalize` replaces
  // them.
  for (const [, number, markup = ''] of xml
    .normalize()
    .matchAll(/<entry strongs="0*(\d+)">(.*?)<\/entry>/gs)) {
    const id = `G${number}`;
    const head = /unicode="(.*?)" translit="(.*?)".*?<pronunciation strongs="(.*?)"\/>(.*)/s.exec(markup);
    if (!head) continue; // A number that is not used.
    const [, printedLemma = '', printedTranslit = '', printedPron = '', rest = ''] = head;
    const [lemma, translit] = greek.HEADWORDS[id] ?? [printedLemma, printedTranslit];
    const [body = ''] = corrected(id, [spellOut(rest)]);
    const field = (pattern: RegExp) => pattern.exec(body)?.[1]?.replace(/<.*?>/g, '') ?? '';
    entries.set(id, {
      lemma,
      translit,
      pron: greek.PRONUNCIATIONS.get(id) ?? printedPron,
      // The derivation begins with the word's other forms, which stand before it.
      derivation: field(/^[ ,;]*(.*?)<(?:strongs_def|kjv_def)>/),
      def: field(/<strongs_def>(.*)<\/strongs_def>/),
      kjv: field(/<kjv_def>:?--(.*)<\/kjv_def>/),
      remark: field(/<\/kjv_def>(.*)/),
    });
  }
  return entries;
}

/** Leaves of the markup only what parts the fields. The renderings begin at the last ":--", wherever their mark stands. */
function spellOut(markup: string): string {
  const text = markup
    .replace(/<greek [^>]*unicode="(.*?)".*?>/g, '$1')
    .replace(/<strongsref language="(.)\w+" strongs="(\d+)"\/>/g, '$1$2')
    .replace(/<(?:see|pronunciation) .*?>/g, '')
    .replace(/\s+/g, ' ')
    .replace(/(?<=[^ ,;]) ?(?=<strongs_derivation>)/, '; ')
    .replace(/<\/strongs_def><kjv_def>:?--([^<]*):--/, '; $1</strongs_def><kjv_def>--');
  return greek.PUNCTUATION.reduce((soFar, [wrong, right]) => soFar.replace(wrong, right), text);
}

type HebrewEntry = Partial<
  Record<'lemma' | 'xlit' | 'pron' | 'derivation' | 'strongs_def' | 'kjv_def', string>
>;

/** Where the renderings end and a remark begins. */
const REMARK = /(?<=[^.]\.) ?(?=\(?[A-Z])/;

export function readHebrew(folder: string): Dictionary {
  const script = readFileSync(join(folder, 'hebrew/strongs-hebrew-dictionary.js'), 'utf8');
  const table: Record<string, HebrewEntry> = JSON.parse(
    script.slice(script.indexOf('{"H1"'), script.lastIndexOf('}') + 1),
  );
  const entries: Dictionary = new Map();
  for (const [id, entry] of Object.entries(table)) {
    const printed = entry.xlit ?? '';
    const [lemma, translit] = hebrew.HEADWORDS[id] ?? [
      entry.lemma ?? '',
      hebrew.WRONG_CASE.has(id) ? inOtherCase(printed) : printed,
    ];
    // "o'fel" is "o'-fel" on the printed page.
    const pron = hebrew.PRONUNCIATIONS.get(id) ?? entry.pron?.replace(/'(?=[a-z])/g, "'-") ?? '';
    const texts = [entry.derivation, entry.strongs_def, entry.kjv_def].map((text = '') => text);
    const [derivation = '', strongs_def = '', kjv_def = ''] = corrected(id, texts);
    // Here and there a letter of the printed page's next line has stayed behind.
    const renderings = kjv_def.replace(/\. ?[a-z[\uFFFD]$/, '.');
    const [listed = '', ...remarks] = withoutBraces(renderings).split(REMARK);
    const kjv = [hebrew.RENDERINGS.get(id), listed].filter((part) => part).join(', ');
    const def = withoutBraces(strongs_def);
    entries.set(id, { lemma, translit, pron, derivation, def, kjv, remark: remarks.join(' ') });
  }
  return entries;
}

/** "Gâmûwl" for "gâmûwl", and the other way round. The marks of aleph and ayin have no case. */
function inOtherCase(translit: string): string {
  return translit.replace(/[\p{Lu}\p{Ll}]/u, (letter) =>
    letter === letter.toLowerCase() ? letter.toUpperCase() : letter.toLowerCase(),
  );
}

/** Braces mark a text taken over from a kindred entry, which means nothing to a reader. */
function withoutBraces(text: string): string {
  return text.replace(/[{}]/g, '');
}
