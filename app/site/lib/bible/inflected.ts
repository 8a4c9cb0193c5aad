import { whenNeeded } from '../basics/when-needed';
import { unpointed } from './lexicon';

/**
 * The endings of Greek nouns and adjectives, and those under which the lexicon may have them, the likeliest first: "λόγον" and
 * "λόγου" are "λόγος". All words here are folded.
 */
const GREEK_NOUNS = `
ουσ: οσ | οισ: οσ ον | ου: οσ ον ησ ασ | οι: οσ | ον: οσ | ω: οσ ον | ων: οσ η α ον ησ ασ | ε: οσ
ησ: η α οσ | ην: η ησ οσ α | η: οσ ησ | αισ: η α οσ ησ | αι: η α οσ ησ | ασ: η α οσ ησ | αν: α ασ οσ | α: ον οσ ασ ησ
εωσ: ισ ευσ υσ | ει: ισ ευσ οσ | ιν: ισ | εισ: ισ ευσ ησ | εων: ισ ευσ οσ | εσι: ισ οσ ησ | ευσι: ευσ | εα: ευσ | εασ: ευσ | υν: υσ
ματοσ: μα | ματι: μα | ματα: μα | ματων: μα | μασι: μα
οντοσ: ων | οντι: ων | οντα: ων | οντεσ: ων | οντων: ων | ονοσ: ων | ονι: ων | ονα: ων | ονεσ: ων | ενοσ: ην | ενι: ην | ενα: ην | ενεσ: ην | νοσ: ν | νι: ν | να: ν | νεσ: ν | νασ: ν | νων: ν
τοσ: σ | τι: σ | τα: σ | των: σ | δοσ: σ | δι: σ | δα: σ | δεσ: σ | δασ: σ | δων: σ | κοσ: ξ | κι: ξ | κα: ξ | κεσ: ξ | κασ: ξ | κων: ξ
εροσ: ηρ | ερα: ηρ | ερι: ηρ | ερεσ: ηρ | ερων: ηρ | ροσ: ηρ | ρι: ηρ | ροσ: ρ | ρα: ρ | ρι: ρ | ρεσ: ρ | ρασ: ρ | ρων: ρ`;

/** What no ending explains, by the lexicon's form. */
const GREEK_IRREGULAR = `
ανηρ: ανδροσ ανδρι ανδρα ανδρεσ ανδρασ ανδρων ανδρασι | γυνη: γυναικοσ γυναικι γυναικα γυναικεσ γυναικασ γυναικων γυναιξι
υδωρ: υδατοσ υδατι υδατα υδατων | πασ: παντοσ παντι παντα παντεσ παντασ παντων πασι πασα πασησ παση πασαν παν
πουσ: ποδοσ ποδι ποδα ποδεσ ποδασ ποδων ποσι | μεγασ: μεγαλη μεγαλησ μεγαλην μεγαλου μεγαλοι | πολυσ: πολλοι πολλων πολλοισ πολλουσ πολλα πολλη
επω: ειπε ειπον ειπαν ειπειν ειπων | γινομαι: εγενετο εγενοντο γενεσθαι γενομενοσ γενηται γεγονε | ερχομαι: ηλθε ηλθον ελθειν ελθων ελθετω εληλυθα
διδωμι: εδωκε εδωκα εδωκαν δωσω δουναι δοσ δεδοται | λαμβανω: ελαβε ελαβον λαβετε λαβειν λαβων | εχω: ειχε ειχον εξει σχωμεν`;

const VERB_ENDINGS =
  'θεντεσ θεντοσ θεντα θησ θη σητε σωσι ση σησ σονται σεται σομαι σουσι σομεν σατω σατε σαμεν σαντεσ σασθε σαν σασ σαι σα σε σον σει σεισ σετε σω θησεται θησονται θησαν θητε θην θη θεισ κε κα καν μενοσ μενοι μενη μενον μενου μενων μεθα ομεν ομενοσ ομενοι ομεθα ετε ουσι ονται εται εσθε εσθαι οντεσ οντοσ οντα ειν ειτε εισ ει ων ω ον εσ ε ατε αν ασ α ου η ησ ητε ωσι ωμεν αι ασθε'
    .split(' ')
    .sort((a, b) => b.length - a.length);
/** What may follow a verb's stem in the lexicon, with the vowel that its endings lengthen. */
const VERBS: [stem: RegExp, lemma: string[]][] = [
  [/η$/, ['αω', 'εω']],
  [/ω$/, ['οω']],
  [/ξ$/, ['κω', 'γω', 'χω', 'σσω']],
  [/ψ$/, ['πω', 'βω', 'φω', 'πτω']],
  [/(?<=[αι])$/, ['ζω', 'ω']],
  [/$/, ['ω', 'ομαι', 'εω', 'αω', 'οω', 'μαι']],
];
const AUGMENTS: [past: RegExp, present: string][] = [
  [/^/, ''],
  [/^ε(?=.{2})/, ''],
  [/^η/, 'α'],
  [/^η/, 'ε'],
  [/^ω/, 'ο'],
];

const greek = /* @__PURE__ */ whenNeeded(() => {
  const rowsOf = (table: string) =>
    table
      .trim()
      .split(/\n| \| /)
      .map((row) => row.split(': ') as [string, string]);
  return {
    irregular: new Map(
      rowsOf(GREEK_IRREGULAR).flatMap(([lemma, forms]) => forms.split(' ').map((form) => [form, lemma])),
    ),
    nouns: rowsOf(GREEK_NOUNS)
      .map(([ending, lemmas]): [string, string[]] => [ending, lemmas.split(' ')])
      .sort(([a], [b]) => b.length - a.length),
  };
});

function* greekLemmas(typed: string): Generator<string> {
  // "Εἶπεν" stands before a vowel, and is "εἶπε".
  const word = typed.replace(/(?<=[εσ][ι]?|ε)ν$/, '');
  const { irregular, nouns } = greek();
  yield irregular.get(word) ?? irregular.get(typed) ?? '';
  for (const form of new Set([typed, word])) {
    for (const [ending, lemmas] of nouns) {
      const stem = form.slice(0, -ending.length);
      if (form.endsWith(ending) && stem) yield* lemmas.map((lemma) => stem + lemma);
    }
  }
  for (const ending of VERB_ENDINGS) {
    if (!word.endsWith(ending) || word.length < ending.length + 2) continue;
    for (const [past, present] of AUGMENTS) {
      const whole = word.slice(0, -ending.length);
      if (!past.test(whole)) continue;
      const own = whole.replace(past, present);
      for (const [stem, lemmas] of VERBS)
        if (stem.test(own)) yield* lemmas.map((lemma) => own.replace(stem, lemma));
    }
  }
}

/** "And", "the", "in", "as", "to", "from" and "that" are written as one with the word behind them, and so is who does something. */
const HEBREW_BEFORE = /^(?:ו?(?:כש|ש)?[בכלמ]?ה?|ו?[יתאנ])$/;
/** Behind it stand "my", "your", "his" …, and the plural; less likely what "I" have done, or somebody's many. */
const HEBREW_AFTER = /^(?:[הויךםןת]|ים|ין|ות|נו|ני|כם|כן|הם|הן|יו|יך|יה|ינו|יכם|יהם)$/;
const HEBREW_RARELY_AFTER = /^(?:ת[יםן]|ותי(?:ו|ך|הם)?)$/;
/** These have no other number: "heavens", "waters", "face", "life". */
const PLURAL_ONLY = /^[והבכלמש]*(?:אלה|שמ|מ|פנ|חי|רחמ)$/;
const HEBREW_IRREGULAR = new Map([
  ['ימים', 'יום'],
  ['אנשים', 'איש'],
  ['נשים', 'אשה'],
]);
const asLast = (word: string) =>
  word.replace(/[כמנפצ]$/, (letter) => 'ךםןףץ'['כמנפצ'.indexOf(letter)] ?? letter);

function* hebrewLemmas(typed: string): Generator<string> {
  const word = unpointed(typed);
  const cuts: { rest: string; suffix: string; cost: number }[] = [];
  for (let before = 0; before < 5; before++) {
    if (!HEBREW_BEFORE.test(word.slice(0, before))) continue;
    // The longest ending is the surest.
    for (let after = Math.min(5, word.length - before - 2); after >= 0; after--) {
      const rest = word.slice(before, word.length - after);
      const suffix = word.slice(word.length - after);
      if (suffix === 'ים' && PLURAL_ONLY.test(rest)) continue;
      const cost = !suffix ? 0 : HEBREW_AFTER.test(suffix) ? 1 : HEBREW_RARELY_AFTER.test(suffix) ? 2 : 9;
      if (cost < 9) cuts.push({ rest, suffix, cost: before + cost });
    }
  }
  for (const { rest, suffix } of cuts.sort((a, b) => a.cost - b.cost)) {
    yield HEBREW_IRREGULAR.get(rest) ?? '';
    // "Your God" has the plural's ending within, and "your law" a "t" for its last letter.
    if (suffix.startsWith('י') && PLURAL_ONLY.test(rest)) yield `${rest}ים`;
    if (suffix && rest.endsWith('ת')) yield rest.replace(/ת$/, 'ה');
    if (/^ו?ת/.test(suffix)) yield `${rest}ה`;
    yield asLast(rest);
  }
}

/**
 * The word under which the lexicon has a form of it, folded as it was given: "λογοσ" for "λογον", "ארץ" for "הארץ". `isLemma`
 * knows the lexicon's own.
 */
export function lemmaOf(form: string, isLemma: (word: string) => boolean): string | undefined {
  const lemmas = /\p{Script=Greek}/u.test(form) ? greekLemmas(form) : hebrewLemmas(form);
  for (const lemma of lemmas) if (lemma && isLemma(lemma)) return lemma;
  return undefined;
}
