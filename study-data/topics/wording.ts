import { inSentenceCase, type Spelling } from './spelling';

/** Heads the passages that stand under a topic as a whole. */
export const GENERAL = 'General scriptures';

/** What makes sense only on the printed page, or with the citations right behind it. */
const REWORDINGS: [RegExp, string][] = [
  [/^\(?(See )?(R\. V\.|margin( note)?|[, ])+\)$/i, ''], // The rest of a note on the citation before.
  [/^See( also| above,? and)?$|,? \(see$|, below$/g, ''],
  [/^(General |Unclassified )?scriptures (concerning|relating to)$/i, GENERAL],
  [/^Instances of$/, 'Instances'],
  [/^Miscellany of minor sub-topics$/i, ''],
  [/^\(([^()]*)\)$/, '$1'],
  [/(?<=\w)\(/, ' ('],
  [/[,.;]”$/, '”'],
  [/ \((a )?wino\)/, ''],
  // The page has no numbers before namesakes.
  [/(?<=identical with|referring to) number \w+( above)?$/, ' a namesake above'],
  [/,? number [a-z]+( (and|or) number [a-z]+)?$/, ''],
  [/(?<=\bmeat)(?= offering)/i, ' (grain)'],
  [/^Traffic (?=(in|of|at)\b)/, 'Trade '],
];

/** A line's words as a heading. It may be empty. */
export function wording(words: string, spelling: Spelling): string {
  let text = inSentenceCase(words, spelling);
  for (const [pattern, replacement] of REWORDINGS) text = text.replace(pattern, replacement);
  return withPairedBrackets(text).replace(/^[\d,]+ [A-Z]/, (count) => count.toLowerCase());
}

/** Drops brackets without a partner: the module often breaks a line inside them. */
function withPairedBrackets(text: string): string {
  const opened: number[] = [];
  const stray: number[] = [];
  for (const { 0: bracket, index } of text.matchAll(/[()]/g)) {
    if (bracket === '(') opened.push(index);
    else if (opened.pop() === undefined) stray.push(index);
  }
  return text.replace(/[()]/g, (bracket, at) => (opened.includes(at) || stray.includes(at) ? '' : bracket));
}
