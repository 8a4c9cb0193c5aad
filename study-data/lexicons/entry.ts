import type { LexiconEntry } from '../../app/site/lib/bible/concordance';
import { withoutBrackets } from '../../app/site/lib/bible/lexicon';
import { correctionsOf } from './corrections';
import { asInText } from './names';
import { definitionOfToday, derivationOfToday } from './outdated';
import type { SourceEntry } from './read';
import { mostFrequentFirst, stemOf, tellingWords } from './renderings';
import { USUAL } from './usual';
import { completed, inWholeWords, withUsualWord } from './whole-words';

/** An entry as the pages show it. A cited number is followed by its word, which `lemmaOf` knows. */
export function lexiconEntry(
  id: string,
  source: SourceEntry,
  lemmaOf: (id: string) => string | undefined,
  /** How often the text has each rendering, its forms together and each by itself. */
  counts?: Map<string, number>,
  forms?: Map<string, number>,
): LexiconEntry {
  const { lemma, translit, pron } = source;
  const [printedDerivation, printedDef] = derivationAndDefinition(id, source);
  const derivation = derivationOfToday(id, printedDerivation);
  const def = definitionOfToday(id, printedDef);
  const remark = tidy(source.remark);
  const renderings = renderingsOf(id, source.kjv, counts, forms);
  // The pages know only this remark after the renderings: any other they would take for a part of the last one.
  const compares = renderings !== '' && remark.startsWith('Compare');
  // Cited numbers lose their leading zeros: a link takes four digits at most. The Hebrew dictionary has named most of
  // the cited words itself, here and there with a misprint.
  const cite = (text: string) =>
    text.replace(
      /\b([GH])0*(\d+)\b(?: \([\u0590-\u05ff][^)]*\))?/g,
      (_, language: string, number: string) => {
        const word = lemmaOf(language + number);
        return word ? `${language}${number} (${word})` : language + number;
      },
    );
  const fields = {
    lemma,
    translit,
    pron,
    derivation: cite(derivation),
    def: cite(compares ? def : followedBy(def, remark)),
    kjv: cite(compares ? followedBy(renderings, remark) : renderings),
  };
  return Object.fromEntries(Object.entries(fields).filter(([, text]) => text !== ''));
}

/** Parts an entry's text anew. The dictionaries part it at the first semicolon, even at one inside brackets. */
function derivationAndDefinition(id: string, { derivation, def }: SourceEntry): [string, string] {
  const whole = `${derivation} ${def}`;
  const begins = correctionsOf(id).definitionBegins[id];
  let border = derivation.length;
  if (begins) border = whole.indexOf(begins);
  else if (depthOf(derivation) > 0 && depthOf(def) < 0) {
    const clauses = splitOutsideBrackets(whole, ';');
    border = 0;
    while (border < derivation.length) border += `${clauses.shift()};`.length;
  }
  const [before, after] = [whole.slice(0, border), whole.slice(border)].map((text) =>
    balanced(tidy(text).replace(/(?:[;,]? i\.e\.|;)$/, '')),
  );
  return [before ?? '', after ?? ''];
}

/** Closes the brackets that a text leaves open, and drops those that close nothing. */
function balanced(text: string): string {
  let depth = 0;
  const closed = text.replace(/[()]/g, (bracket) => {
    if (bracket === ')' && depth === 0) return '';
    depth += bracket === '(' ? 1 : -1;
    return bracket;
  });
  return closed + ')'.repeat(depth);
}

/**
 * The renderings, the most frequent first. Strong marks with "X" and "+" what renders an idiom or several words, not the word alone. These go last, because the
 * first renderings serve as the word's gloss, and that of θεός is not "exceeding".
 */
function renderingsOf(
  id: string,
  kjv: string,
  counts?: Map<string, number>,
  forms?: Map<string, number>,
): string {
  const list = tidy(asInText(kjv, counts))
    .replace(/(?<![\w-])[X+](?= )|\[phrase\]/g, '[idiom]')
    .replaceAll('(- ', '(-')
    .replace(/(?<!\.|\betc)\.$/, '');
  const listed = splitOutsideBrackets(list, ',')
    .map((term) => term.trim())
    .filter((term) => !isMendedMistake(term, counts));
  const whole = listed.flatMap((term) => inWholeWords(term, counts));
  const terms = [...new Set(whole.map((term) => withUsualWord(term, counts)))];
  const isLoose = (term: string) => Number(withoutBrackets(term).includes('[idiom]'));
  const ordered = mostFrequentFirst(terms, counts, forms).sort((a, b) => isLoose(a) - isLoose(b));
  return usualFirst(
    ordered.map((term) => completed(term, counts)),
    USUAL.get(id),
  ).join(', ');
}

/** What once stood on a wrong word, and in no verse does any more: "sing (by mistake for H6030)". */
function isMendedMistake(term: string, counts?: Map<string, number>): boolean {
  return (
    /\(by (?:mistake|exchange) for/.test(term) &&
    !tellingWords(term).some((word) => counts?.has(stemOf(word)))
  );
}

/** The terms behind the usual ones, of which some are among them, perhaps with brackets: "(any) more(-over)". */
function usualFirst(terms: string[], usual: string[] = []): string[] {
  const plain = terms.map((term) => term.replace('[idiom] ', ''));
  const first = usual.map((word) => plain.find((term) => withoutBrackets(term).trim() === word) ?? word);
  return [...first, ...terms.filter((_, place) => !first.includes(plain[place] ?? ''))];
}

export function splitOutsideBrackets(text: string, separator: string): string[] {
  const parts: string[] = [];
  for (const piece of text.split(separator)) {
    const isOpen = depthOf(parts.at(-1) ?? '') > 0;
    parts.push(isOpen ? parts.pop() + separator + piece : piece);
  }
  return parts;
}

/** How many more brackets a text opens than it closes. */
function depthOf(text: string): number {
  return text.split('(').length - text.split(')').length;
}

function followedBy(text: string, remark: string): string {
  return remark ? `${text.replace(/(?<!!)[.;]?$/, '.')} ${remark}` : text;
}

function tidy(text: string): string {
  return text
    .replace(/(?<=[,;])(?=\(|-\w)|\s+/g, ' ')
    .replace(/^[ ;]+| (?=[,;)])|(?<=;);|[,;](?=\))|[ ,:]+$/g, '');
}
