import { greek } from './corrections/greek';
import { hebrew } from './corrections/hebrew';
import { wellSpelt } from './spelling';

/** What is wrong in a dictionary, by the entry's id: 'G26'. */
export interface Corrections {
  /** What stands in an entry's text, and what should. An entry may have several. */
  slips: [id: string, wrong: string | RegExp, right: string][];
  /** Cited numbers that name another word than the one meant. */
  wrongNumbers: Record<string, [cited: string, meant: string]>;
  /** Roots whose number is missing where the dictionary says "identical with through the idea of …". */
  missingNumbers?: Record<string, string>;
  /** Where words come from that the dictionary has without a derivation, and that no other lexicon derives otherwise. */
  derivations: Record<string, string>;
  /** The first words of the definitions that the dictionary has put into the derivation, in whole or in part. */
  definitionBegins: Record<string, string>;
}

/** The corrections of the dictionary that has this entry. */
export function correctionsOf(id: string): Corrections {
  return id.startsWith('G') ? greek : hebrew;
}

/** What a proofreader of the Hebrew dictionary wrote behind a word: "lemma צִיוּן missing dagesh, corrected to צִיּוּן". */
const PROOFREADERS_NOTE =
  /(?:lemma|xlit) [^;()]*?corrected to (?:[\u0590-\u05ff]+(?: [\u0590-\u05ff]+)?|[^\s;().]+?(?=xlit|[\s;().]|$))/g;

/** A Hebrew word's other form, and what brackets tell of it behind a stray semicolon: "or לֹה; (Deuteronomy 3:11), a". */
const BRACKETS_OF_FORM =
  /(\b(?:or|and|masculine) (?:\([^()]*\) )?[\u0590-\u05ff ]+);((?: \((?:[^()]|\((?:[^()]|\([^()]*\))*\))*\))+)[,;]?(?= |$)/g;

/** The texts of an entry as their author meant them. A number that takes another's place loses the word behind it. */
export function corrected(id: string, texts: string[]): string[] {
  const { slips, wrongNumbers, missingNumbers, derivations } = correctionsOf(id);
  const [cited, meant = ''] = wrongNumbers[id] ?? [];
  const missing = missingNumbers?.[id];
  const derivation = derivations[id];
  let mended = derivation
    ? texts.map((text, index) => (index === 0 ? `${derivation}; ${text}` : text))
    : texts;
  const replace = (wrong: string | RegExp, right: string) => {
    const before = mended.join();
    mended = mended.map((text) => text.replace(wrong, right));
    if (mended.join() === before) throw new Error(`${id} has no “${wrong}” to correct.`);
  };
  for (const [slipOf, wrong, right] of slips) if (slipOf === id) replace(wrong, right);
  mended = mended.map((text) =>
    text
      .replace(PROOFREADERS_NOTE, '')
      .replace(BRACKETS_OF_FORM, '$1$2;')
      .replace(/\[(?!idiom|phrase)|(?<!idiom|phrase)\]/g, ''),
  );
  if (cited) replace(new RegExp(`${cited.replace(/^./, '$&0*')}\\b(?: \\([^)]*\\))?`), meant);
  if (missing) replace(/(identical with|rather from) (?=through)/, `$1 ${missing} `);
  // A verse's number in the Hebrew Bible: "Psalm 4:6 (7)".
  return mended.map((text) => wellSpelt(text.replace(/(\d+:\d+) \(H(\d+) \([^)]*\)\)/g, '$1 ($2)')));
}
