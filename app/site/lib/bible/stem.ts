/** Forms of one word that no ending explains. */
export const IRREGULAR_FORMS = pairsIn(
  `was be, were be, is be, are be, am be, art be, been be, wast be, had have, hath have, hast have, did do,
  doth do, went go, gone go, came come, said say, saith say, saidst say, spake speak, spoken speak, told tell,
  gave give, given give, took take, taken take, brought bring, thought think, thoughts think, sought seek,
  taught teach, caught catch, bought buy, sold sell, saw see, seen see, knew know, known know, made make,
  heard hear, kept keep, left leave, fell fall, fallen fall, stood stand, sat sit, slew slay, slain slay, ate eat,
  eaten eat, drank drink, drunk drink, wrote write, written write, bare bear, born bear, borne bear, bore bear, began begin,
  begun begin, built build, rebuilt rebuild, chose choose, chosen choose, drew draw, drawn draw, fled flee, fought fight,
  found find, forgave forgive, forgiven forgive, forsook forsake, forsaken forsake, held hold, laid lie, lay lie,
  led lead, lost lose, met meet, rose rise, risen rise, arose arise, ran run, sent send, smote smite,
  smitten smite, sware swear, sworn swear, wept weep, won win, men man, women woman, children child, feet foot,
  teeth tooth, brethren brother, dwelt dwell, burnt burn, died die, dead die, lies lie, dying die, broke break,
  brake break, broken break, clave cleave, grew grow, hid hide, hidden hide, shewn shew, stolen steal,
  stole steal, strove strive, threw throw, wore wear, wist wit, begat beget, begotten beget, bound bind,
  rent rend, abode abide, spent spend, shorn shear, drave drive, drove drive, driven drive, swept sweep,
  wolves wolf, thieves thief, leaves leaf, staves staff, overthrew overthrow, overthrown overthrow, forbad forbid,
  forgotten forget, forgat forget, blew blow, blown blow, sprang spring, sprung spring, overcame overcome,
  became become, withdrew withdraw, thrown throw, dealt deal, drunken drink, sank sink, sunk sink, wrung wring,
  shone shine, shot shoot, fed feed, bled bleed, would will, got get, gat get, gotten get, wives wife, knives knife,
  calves calf, mice mouse, done do, wrought work, trodden tread, trode tread, torn tear, woven weave, slept sleep,
  rode ride, awoke awake, stank stink, felt feel, sung sing, sang sing, loaves loaf, oxen ox, rang ring,
  stuck stick, lives life, camest come, wentest go, gavest give, broughtest bring, sentest send, drewest draw`,
);

/** Words that are looked for together, though each is one by itself, and some more forms. Nobody who asks for "born" means "bear". */
const RELATED = pairsIn(
  `born born, geese goose, lice louse, death die, lying lie, angry anger, hungry hunger, thirsty thirst, theft thief,
  loss lose, spoke speak, speech speak, choice choose, believe belief, wise wisdom, proud pride, grieve grief,
  healthy health, wealthy wealth, marriage marry, poverty poor, strong strength, youth young, prophecy prophesy,
  prophecies prophesy, repentance repent, deliverance deliver, conversion convert, divination diviner,
  news tidings, going go, goeth go, goest go, doing do, doeth do, doest do, dost do, axe ax, eyed eye, urged urge,
  overlaid overlay, engraven engrave, wisely wisdom, service serve, elderly old, baptism baptize`,
);

function pairsIn(text: string): Map<string, string> {
  return new Map(text.split(/,\s+/).map((pair) => pair.split(' ') as [string, string]));
}

/** Endings, and what stands in their place. At least so many letters stay before them. */
const ENDINGS: [ending: RegExp, instead: string][] = [
  [/(?<=..)ies?$/, 'y'], // also "movie"
  [/(?<=ss|sh|ch|x|z)es$/, ''],
  [/(?<=[^sui])s$/, ''],
  [/(?<=...)iness$/, 'y'],
  [/(?<=...)ness$/, ''],
  [/(?<=...)fulness$|(?<=...)fully$|(?<=....)full?$/, ''], // also "thankfull"
  [/(?<=...)ily$/, 'y'],
  [/(?<=....)ly$/, ''],
  [/(?<=..)ied$|(?<=...)i(?:eth|est)$/, 'y'],
  [/(?<=...)men$/, 'man'],
  [/(?<=^[^aeiou]*[aeiou][^aeiouwxy])(?:ing|ed|eth|edst|est)$/, 'e'], // hating, loveth
  [/(?<=[aeiouy].*[^aeiou]|[^aeiou](?:[aeiou]{2}|y))(?:ing|ed|eth|edst|est)$/, ''],
  [/(?<=.....)(?:ation|ion)$|(?<=....)ment$/, ''],
  [/(?<=....)e$/, ''],
  // But "grass" isn't "grase", in which somebody hears "grace".
  [/([^aeious])\1$/, '$1'],
  [/v$/, 'f'],
];

/** Most names have none of them, and then there is nothing to go through. */
const HAS_ENDING = /(?:[sev]|ing|ed|eth|est|edst|ful|ly|ion|men|ment|([^aeiou])\1)$/;

/** "Men's" and "thoughts" are irregular only below their endings. */
const PLURAL = /(?<=ss|sh|ch|x)es$|(?<=[^s])s$/;

/** The endings and letters that a stem has in one country, and those that it has in another. */
const SPELLINGS: [other: RegExp, one: string][] = [
  [/(?<=[aeiou].*)our/, 'or'], // honoured
  [/(?<=[aeiou].*i)s$/, 'z'], // baptised
  [/(?<=(?:def|off|lic|pret)en)s$/, 'c'], // defense
];
const MAY_BE_SPELT = /our|[in]s$/;

/**
 * What an English word and those made of it have in common, in whatever spelling: "forgif" of "forgives", "forgiving" and
 * "forgiveness", "honor" of "honoured".
 */
export function stem(word: string): string {
  const root = rootOf(word);
  if (!MAY_BE_SPELT.test(root)) return root;
  return SPELLINGS.reduce((rest, [other, one]) => rest.replace(other, one), root);
}

function rootOf(word: string): string {
  const bare = word.replace(/'s?$/, '');
  const known = irregular(bare) ?? irregular(bare.replace(PLURAL, '')) ?? bare;
  if (!HAS_ENDING.test(known)) return known;
  const regular = ENDINGS.reduce((rest, [ending, instead]) => rest.replace(ending, instead), known);
  return regular.length > 1 ? regular : word;
}

/** What stems have in common that are made of one word: "adulteress" and "adultery", "celibate" and "celibacy". */
export const familyOf = (one: string): string =>
  one
    .replace(/ist(?:ic)?$/, 'ism')
    .replace(
      /(?<=.{5})(?:at|acy|[ae]n(?:t|c|cy)|ic(?:al)?|(?<=[rt])ess|(?<=t)ress|(?<=ag)eous|ous|ity|y|al|iv|[ai]bl|(?<=t)ry|(?<=l)(?:le)?ry|(?<=[ct])i(?:on|ous)|(?<=th|ght)en|(?<=.{6})[eo]r)$/,
      '',
    )
    .replace(/([^aeioul])\1$/, '$1')
    .replace(/v$/, 'f');

/** What a people's name has in common with that of its country: "Babylonian" and "Babylon", "Assyrian" and "Assyria". */
export const countryOf = (one: string): string => one.replace(/(?<=.{4})[ie]an?$/, '');

/** Whether two words are made of one: "justification" and "justify", "praying" and "prayer", but not "moth" and "mother". */
export function areAkin(word: string, another: string): boolean {
  const [one, other] = [stem(word), stem(another)];
  return (
    familyOf(one) === familyOf(other) ||
    countryOf(one) === countryOf(other) ||
    (/(?:ing|ed)$/.test(word) && `${one}er` === other)
  );
}

const irregular = (word: string) => RELATED.get(word) ?? IRREGULAR_FORMS.get(word);

/** The irregular forms by their stems, when they are first asked for. */
const irregularForms = new Map<string, string[]>();

/**
 * A pattern for the forms of a word in a text without capitals. A few that `stem` takes for others are among them: "hope"
 * has "hoped" and "hopeful", "anxious" has "anxiety". `spelt` tells how the beginning that they share may be written.
 */
export function formsOf(word: string, spelt = (root: string) => [root]): string {
  if (irregularForms.size === 0) {
    for (const form of [...IRREGULAR_FORMS, ...RELATED].flat())
      irregularForms.set(stem(form), [...(irregularForms.get(stem(form)) ?? []), form]);
  }
  const own = rootOf(word);
  const roots = spelt(own).map((root) =>
    root
      .replace(/e$/, '')
      .replace(/(?<=..)i(?:ous|ety)$/, 'i(?:ous|et(?:y|ies))')
      .replace(/f$/, '[fv]')
      .replace(/y$/, '[iy]')
      .replace(/([bdglmnprt])$/, '$1$1?'),
  );
  const ending = '(?:s|d|th|st|ly|ness|ment|ful(?:ly|ness)?)';
  // "Plans" are no "plane", but who types "forgiving" means "forgive", too.
  const isWhole = /[^e]$/.test(own) && [own, `${own}s`].includes(word);
  const regular = `(?:${[...new Set(roots)].join('|')})(?:e${ending}${isWhole ? '' : '?'}|ings?|a?tion|ion|${own.endsWith('e') ? 'ee' : `${ending}?`})`;
  return `\\b(?:${[regular, ...(irregularForms.get(stem(word)) ?? [])].join('|')})\\b`;
}
