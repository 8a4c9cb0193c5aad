import { grouped } from '../../lib/basics/grouped';
import { asHeard, isWithin, nearestWord, takenFor, withLostS } from '../../lib/basics/misspelt';
import { onceEach } from '../../lib/basics/once-each';
import { whenNeeded } from '../../lib/basics/when-needed';
import { isFiller, tellingWords, wordsIn } from '../../lib/bible/filler';
import { wordsOfNames } from '../../lib/bible/named-passages';
import { soundAlike } from '../../lib/bible/sound-alikes';
import { inOneSpelling, spellingsOf } from '../../lib/bible/spellings';
import { countryOf, familyOf, stem } from '../../lib/bible/stem';
import { withoutGaps } from '../../lib/bible/text-search';
import { readSubjects } from './subjects';
import { FEW, type TopicIndexEntry } from './topic-files';

/** What the words of a question lead to. */
export interface Lexicon {
  /** Every word that leads somewhere, with what speaks against it: a misspelt one is rather one of today than a name of old. */
  words: Map<string, number>;
  /**
   * The topics for a phrase of stems: those that are called so, then those that treat it. Where it is one word, and another
   * of the same stem is asked for other topics, those of the word as `written` come before: "gracias" isn't "gracia".
   */
  topicsFor(phrase: string, written?: string): TopicIndexEntry[] | undefined;
  /** The topics with that stem in their names. */
  named(stem: string): TopicIndexEntry[];
  /** The topics with a word in their names that begins so. */
  beginning(letters: string): TopicIndexEntry[];
  /** A text in which a topic's name is one word: "antichrist" for "anti christ". */
  inOne(text: string): string;
  /** A text with what is meant by a word that only sounds like one known beside its neighbour: "Pontius Pilot". */
  inPairs(text: string): string;
  /** The topics that may be meant by a word that none is about, though it is one: ALTAR for "alter". */
  takenFor(word: string): TopicIndexEntry[];
  /**
   * The known word that a misspelt one is meant to be. One whose stem is written elsewhere is no slip, though no topic is
   * called so: "back" isn't meant to be Baca.
   */
  respell(word: string, isWritten?: (stem: string) => boolean): string;
}

/** A shorter word is taken as it stands. */
const SHORTEST_SLIP = 4;
/** So much speaks against a name of which no story is told, and few verses. */
const LITTLE_KNOWN = 0.45;

/** What sounds like another word costs less. */
const ALIKE = 2;

/** A word with more neighbours tells nothing of the one that is only heard. */
const MOST_BESIDE = 3;

/** One with as many is often asked for. */
export const MANY = 12;

const phraseOf = (text: string) => tellingWords(text).map(stem).join(' ');
const wholePhraseOf = (text: string) => wordsIn(text).map(stem).join(' ');

/** It is made at the first search of an index. */
export const lexiconOf = onceEach(createLexicon);

function createLexicon(index: TopicIndexEntry[]): Lexicon {
  const byName = new Map<string, TopicIndexEntry>();
  const byPhrase = new Map<string, TopicIndexEntry[]>();
  const byStem = new Map<string, TopicIndexEntry[]>();
  const words = new Map<string, number>();
  /** The words that are known beside another, by its stem. */
  const byNeighbour = new Map<string, string[]>();
  function addPair([one = '', other = '', another]: string[]): void {
    if (!other || another) return;
    add(byNeighbour, stem(one), other);
    add(byNeighbour, stem(other), one);
  }

  const ofStories = wordsOfNames();
  for (const row of index) {
    byName.set(row.n, row);
    // Most names are one word, and the first search waits for this.
    if (!row.s.includes(' ')) {
      const own = stem(row.s);
      // "Art" is a form of "be" too, but "be still" isn't about it. Nor does who asks "why am I here" mean the town of Heres.
      const only = isFiller(own) && (row.c || !row.s.startsWith(own)) ? row.s : own;
      // Of two names that are as near, the better known is meant: Methuselah, and not Methusael; and Delilah, not Delaiah.
      words.set(row.s, (ofStories.has(row.s) ? 0.4 : 0.5) - Math.min(row.r, 100) / 1000);
      add(byStem, only, row);
      add(byPhrase, only, row);
      continue;
    }
    for (const word of wordsOfName(row).filter((one) => !isFiller(one))) {
      words.set(word, 0.5);
      add(byStem, stem(word), row);
    }
    for (const name of namesOf(row.n).slice(0, isExplained(row) ? 1 : 2)) {
      add(byPhrase, phraseOf(name), row);
      addPair(tellingWords(name));
    }
  }
  const byWord = new Map<string, TopicIndexEntry[]>();
  for (const { asked, topics } of readSubjects()) {
    const rows = topics.flatMap((name) => byName.get(name) ?? []);
    for (const text of asked) {
      const phrase = phraseOf(text);
      // Of "loved one" and "coming back" one word would be left, which says something else.
      const isWhole = text.includes(' ') && !phrase.includes(' ');
      const key = isWhole ? wholePhraseOf(text) : phrase;
      for (const row of rows) {
        add(byPhrase, key, row);
        if (!text.includes(' ')) add(byWord, text, row);
      }
      // Who asks about dating doesn't mean the date in a list of fruits.
      const isAside = (row: TopicIndexEntry) => Number(row.r < FEW && !rows.includes(row));
      byPhrase.get(key)?.sort((a, b) => isAside(a) - isAside(b));
      for (const word of text.split(' ')) words.set(word, 0);
      addPair(tellingWords(text));
    }
  }

  const stemsByBeginning = whenNeeded(() =>
    grouped(
      [...byPhrase.keys()].filter((phrase) => !phrase.includes(' ')),
      beginningOf,
    ),
  );
  /** The stems that lead somewhere and are made of the same word as another. */
  function stemsAkin(one: string): string[] {
    if (OF_OTHER_SENSE.has(one)) return [];
    const [root, country] = [familyOf(one), countryOf(one)];
    return (stemsByBeginning().get(beginningOf(one)) ?? []).filter(
      (other) => familyOf(other) === root || countryOf(other) === country,
    );
  }
  /** The topics of that one of them which leads to the largest. */
  function topicsAkin(one: string): TopicIndexEntry[] | undefined {
    const found = stemsAkin(one).map((other) => byPhrase.get(other) ?? []);
    return found.sort(([a], [b]) => (b?.r ?? 0) - (a?.r ?? 0))[0];
  }
  /** The topic that is called by a word of the same family, where none has that of the phrase: JEWELS for "jewelry". */
  function akinTo(phrase: string): TopicIndexEntry[] {
    if (phrase.includes(' ') || byStem.has(phrase)) return [];
    const isCalled = ({ s, r, c }: TopicIndexEntry) =>
      !s.includes(' ') && r >= MANY && !c && !isFiller(stem(s));
    const called = stemsAkin(phrase).flatMap((one) => (byStem.get(one) ?? []).filter(isCalled));
    return called.sort((a, b) => a.r - b.r).slice(-1);
  }

  /** The topics for a phrase; for a stem also those of another word that is made of the same: OBEDIENCE for "obedient". */
  function topicsOf(phrase: string): TopicIndexEntry[] | undefined {
    const topics = byPhrase.get(phrase);
    if (topics || phrase.includes(' ') || byStem.has(phrase)) return topics;
    const part = phrase.replace(COMPOUND, '');
    return topicsAkin(phrase) ?? (part === phrase ? undefined : byPhrase.get(stem(part)));
  }

  /** The known word of which a misspelt one sounds like a form: "worying" is rather of "worry" than "working". */
  function formMeant(word: string): string | undefined {
    const [ending] = /(?:ing|ed)$/.exec(word) ?? [];
    if (!ending) return undefined;
    const alike = [...words.keys()].filter((one) => one[0] === word[0]);
    const forms = alike.map((one): [string, number] => [one + ending, 0]);
    return nearestWord(word, forms, ALIKE)?.slice(0, -ending.length);
  }

  return {
    words,
    topicsFor(phrase, written = '') {
      const topics = topicsOf(phrase);
      if (!topics) return undefined;
      const own = byWord.get(written) ?? [];
      const isTreated = (row: TopicIndexEntry) => row.r > FEW || own.includes(row);
      const isCalled = (row: TopicIndexEntry) => isTreated(row) && phraseOf(row.s) === phrase;
      const called = own.length > 0 ? topics.filter(isCalled) : [];
      return [...new Set([...called, ...akinTo(phrase), ...own, ...topics])];
    },
    named: (stem) => byStem.get(stem) ?? [],
    beginning: (letters) => index.filter(({ s }) => ` ${s}`.includes(` ${letters}`)),
    inOne: (text) =>
      withoutGaps(
        text,
        (word, next) => byPhrase.has(stem(word + next)) && !byPhrase.has(`${stem(word)} ${stem(next)}`),
      ),
    inPairs(text) {
      const typed = tellingWords(text);
      return typed.reduce((rest, word, at) => {
        const each = [typed[at - 1], typed[at + 1]].map((one) => byNeighbour.get(stem(one ?? '')) ?? []);
        const beside = each.flat();
        const isKnown = beside.some((one) => stem(one) === stem(word));
        // Hardly anybody is prodigal but the son, while many a word stands beside "God".
        const likely = each.filter(({ length }) => length <= MOST_BESIDE).flat();
        const heard = () => likely.filter((one) => soundAlike(word, one));
        const [meant] = isKnown ? [] : [...takenFor(word, beside), ...heard()];
        return meant ? rest.replace(new RegExp(`\\b${word}\\b`, 'i'), meant) : rest;
      }, text);
    },
    takenFor(word) {
      if (word.length < 5 || word.includes(' ') || byPhrase.has(stem(word))) return [];
      const called = index.filter(({ s, r }) => r >= MANY && !s.includes(' '));
      const meant = takenFor(
        word,
        called.map(({ s }) => s),
      );
      return called.filter(({ s }) => meant.includes(s)).sort((a, b) => b.r - a.r);
    },
    respell(word, isWritten) {
      if (word.length < SHORTEST_SLIP || words.has(word) || isFiller(word) || WELL_SPELT.has(word))
        return word;
      const whole = withLostS(word, (one) => words.has(one));
      if (whole) return whole;
      const one = stem(word);
      const isDerived = DERIVED.test(word);
      if (isDerived ? !byPhrase.has(one) && topicsOf(one) : byStem.has(one) || topicsOf(one)) {
        const isOwn = byStem.has(one) || byPhrase.has(one) || isWritten?.(one);
        const heard = isOwn ? word : (nearestWord(word, words) ?? word);
        // "Profesy" is prophecy, though it may be made of the same as "profession".
        return asHeard(heard) === asHeard(word) ? heard : word;
      }
      // "Baptising" is "baptizing", wherever else it is written.
      const [, ...others] = spellingsOf(word);
      const known = others.find((spelling) => byPhrase.has(stem(spelling)));
      if (known) return known;
      const meant = formMeant(word) ?? nearestWord(word, words) ?? word;
      // Of so few letters the first is only missed in a well-known name: "kain", but "soar" isn't meant to be Zoar.
      const isLittleKnown = (words.get(meant) ?? 0) > LITTLE_KNOWN;
      if (word.length === SHORTEST_SLIP && meant[0] !== word[0] && isLittleKnown) return word;
      // Without an apostrophe, "Esaus brother" is his.
      const isSpelling = [word, word.replace(/s$/, '')].some(
        (one) => inOneSpelling(one) === inOneSpelling(meant),
      );
      const isKnown = [word, ...others].some((spelling) => isWritten?.(stem(spelling)));
      return !isSpelling && !isDerived && isKnown ? word : meant;
    },
  };
}

function add<Item>(map: Map<string, Item[]>, key: string, item: Item): void {
  const items = map.get(key);
  if (!items) map.set(key, [item]);
  else if (!items.includes(item)) items.push(item);
}

/** What all stems of one root have in common, and few others. */
const beginningOf = (one: string): string => one.slice(0, 2);

/** Stems of words that mean something else today than those made of the same: who is ignored isn't ignorant. */
const OF_OTHER_SENSE = new Set(
  'ignored communication community police polite politeness treat treatment'.split(' ').map(stem),
);

/** What is added to the word that a compound is about: "peacemaker", "grandkid". */
const COMPOUND = /^grand(?=.{3})|(?<=.{3})(?:maker|keeper|worker|layer|breaker)$/;

/** "greatful" is no form of "great": such a word is only known as a whole. */
const DERIVED = /(?:ful|ness|ly|ion|ment)$/;

/** Words of the Bible's text that no topic has, though some are much like others: "exhortation" is no exhaustion. */
const WELL_SPELT = new Set(
  `blessedness carefulness champion comely commotion companion edification exhortation expectation fatness gently
  goodness haply incorruption likeness lively lovely ministration ornament partition perdition proportion provocation
  unfruitful vexation weariness`.split(/\s+/),
);

/**
 * A remark names the topic too, as in "HARLOT (PROSTITUTE)" and "PHOEBE (PHEBE)", unless it only explains a rare word:
 * "PINNACLE (WING)" isn't about eagles, nor "STAVES (LONG POLES)" about how long something takes. Nor are all people wicked.
 */
function isExplained({ n, r, c }: TopicIndexEntry): boolean {
  const [name = '', remark] = n.split(/ \(|\)/);
  if (remark === 'PEOPLE') return true;
  return remark !== undefined && r < FEW && !c && !isWithin(2, name, remark);
}

const wordsOfName = (row: TopicIndexEntry): string[] =>
  isExplained(row) ? wordsIn(row.n.replace(/ \(.*/, '')) : row.s.split(' ');

/** "OLD AGE" for "AGE, OLD", and both of "HARLOT (PROSTITUTE)". */
function namesOf(name: string): string[] {
  const [called = '', remark = ''] = name.split(/ \(|\)/);
  const [first = '', ...rest] = called.split(', ');
  return [[...rest, first].join(' '), remark].filter(Boolean);
}
