/** Forms that no ending explains. */
const IRREGULAR = new Map(
  `men man, women woman, children child, feet foot, teeth tooth, geese goose, mice mouse, lice louse, oxen ox, dying die,
  died die, dead die, death die, lying lie, angry anger, hungry hunger, thirsty thirst, given give, gave give, forgave forgive,
  forgiven forgive, stole steal, stolen steal, theft thief, taught teach, fought fight, wept weep, slept sleep, lost lose,
  loss lose, spoke speak, spoken speak, speech speak, sang sing, sung sing, fell fall, fallen fall, chose choose,
  chosen choose, choice choose, believe belief, wise wisdom, proud pride, grieve grief, healthy health, wealthy wealth,
  marriage marry, poverty poor, strong strength, youth young, prophesy prophecy,
  repentance repent, deliverance deliver, conversion convert, divination diviner, news tidings`
    .split(/,\s+/)
    .map((pair) => pair.split(' ') as [string, string]),
);

/** Endings, and what stands in their place. At least so many letters stay before them. */
const ENDINGS: [ending: RegExp, instead: string][] = [
  [/'s?$/, ''],
  [/(?<=..)ies$/, 'y'],
  [/(?<=ss|sh|ch|x|z)es$/, ''],
  [/(?<=[^sui])s$/, ''],
  [/(?<=...)iness$/, 'y'],
  [/(?<=...)ness$/, ''],
  [/(?<=...)fulness$|(?<=...)fully$|(?<=....)ful$/, ''],
  [/(?<=...)ily$/, 'y'],
  [/(?<=....)ly$/, ''],
  [/(?<=..)ied$/, 'y'],
  [/(?<=^[^aeiou]+[aeiou][^aeiouwxy])(?:ing|ed)$/, 'e'], // hating
  [/(?<=[aeiouy].*[^aeiou]|[^aeiou][aeiou]{2})(?:ing|ed)$/, ''],
  [/(?<=.....)(?:ation|ion)$|(?<=....)ment$/, ''],
  [/(?<=....)e$/, ''],
  [/([^aeiou])\1$/, '$1'],
  [/v$/, 'f'],
];

/** Most names have none of them, and then there is nothing to go through. */
const HAS_ENDING = /(?:['sev]|ing|ed|ful|ly|ion|ment|([^aeiou])\1)$/;

/** What all forms of an English word have in common: "forgif" of "forgives", "forgiving" and "forgiveness". */
export function stem(word: string): string {
  const known = IRREGULAR.get(word) ?? word;
  if (!HAS_ENDING.test(known)) return known;
  const regular = ENDINGS.reduce((rest, [ending, instead]) => rest.replace(ending, instead), known);
  return regular.length > 1 ? regular : word;
}
