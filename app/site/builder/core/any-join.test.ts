import { expect, test } from 'vitest';
import { written } from '../../../../tools/testing/builder';
import { joinPlainTexts } from '../../lib/store/join/texts';
import { reconcile } from './reconcile';
import { joinRichTexts } from './rich-text/join';
import { plainText } from './rich-text/plain';

/** Two devices change one text, apart and at random. To try others: FIRST_JOIN=1000 JOINS=5000. */
const [first, joins] = [Number(process.env.FIRST_JOIN ?? 0), Number(process.env.JOINS ?? 300)];

/**
 * Every sentence has a name of its own, as its first word. One that isn't finished yet ends in a dash, which nobody reads. The sign of a
 * heading or of a point stands before the first sentence of its line, and is of no account before another. Words between asterisks
 * are marked, which changes nothing of what a sentence says.
 */
type Paragraph = string[];
interface Section {
  id: string;
  title: string;
  paragraphs: Paragraph[];
}

const WORDS =
  'grace faith hope river bread of the and to in his with one who Lord city water seven king house wife came saw'.split(
    ' ',
  );

const SIGN = /^[#-] /;
const unmarked = (words: string) => words.replaceAll('*', '');

/** A writer, whose names all begin with the same letter. */
function writerOf(letter: string, random: () => number) {
  let count = 0;
  const below = (end: number) => Math.floor(random() * end);
  const newName = () => `${letter}${count++}`;
  const pick = <Item>(items: Item[]) => items[below(items.length)] as Item;
  const takeFrom = <Item>(items: Item[]) => items.splice(below(items.length), 1);
  const putInto = <Item>(items: Item[], ...more: Item[]) => items.splice(below(items.length + 1), 0, ...more);
  const sentence = () => [newName(), ...Array.from({ length: 3 + below(8) }, () => pick(WORDS))].join(' ');
  const halfSentence = () => `${newName()} ${pick(WORDS)} ${pick(WORDS)} ${pick(WORDS)}-`;
  const sign = () => pick(['', '', '', '# ', '- ']);
  const newParagraph = () =>
    Array.from(
      { length: 1 + below(3) },
      (_, at) => (at > 0 ? '' : sign()) + pick([sentence, sentence, halfSentence])(),
    );
  const section = (length: number): Section => ({
    id: newName(),
    title: 'Point',
    paragraphs: Array.from({ length }, newParagraph),
  });

  const changes: ((sections: Section[]) => void)[] = [
    (sections) => {
      const text = pick(pick(sections).paragraphs);
      const at = below(text.length);
      text[at] = `${text[at]?.replace(/-$/, '')} ${newName()}`;
    },
    (sections) => putInto(pick(pick(sections).paragraphs), sentence()),
    // Somebody is interrupted in the midst of a sentence, and goes on with it later.
    (sections) => putInto(pick(pick(sections).paragraphs), halfSentence()),
    (sections) => {
      for (const { paragraphs } of sections)
        for (const text of paragraphs)
          for (const [at, words] of text.entries())
            text[at] = words.replace(/-$/, ` ${pick(WORDS)} ${newName()}`);
    },
    (sections) => {
      const text = pick(pick(sections).paragraphs);
      if (text.length > 1) takeFrom(text);
    },
    // Whoever is about to go on has typed the space before it.
    (sections) => {
      const text = pick(pick(sections).paragraphs);
      if (!text.at(-1)?.endsWith('-')) text.push('');
    },
    (sections) => putInto(pick(sections).paragraphs, newParagraph()),
    (sections) => {
      const { paragraphs } = pick(sections);
      if (paragraphs.length > 1) takeFrom(paragraphs);
    },
    (sections) => {
      const [from, to] = [pick(sections).paragraphs, pick(sections).paragraphs];
      if (from.length > 1) putInto(to, ...takeFrom(from));
    },
    (sections) => {
      const { paragraphs } = pick(sections);
      const text = pick(paragraphs);
      if (text.length > 1) paragraphs.splice(paragraphs.indexOf(text) + 1, 0, text.splice(1));
    },
    (sections) => {
      const { paragraphs } = pick(sections);
      if (paragraphs.length > 1) paragraphs[0]?.push(...(paragraphs.splice(1, 1)[0] ?? []));
    },
    (sections) => {
      const text = pick(pick(sections).paragraphs);
      text[0] = `${sign()}${text[0]?.replace(SIGN, '')}`;
    },
    (sections) => {
      const text = pick(pick(sections).paragraphs);
      const at = below(text.length);
      text[at] = unmarked(text[at] ?? '').replace(pick([/\w.*\w/, /\w+$/, /(?<= )\w+(?= )/]), '*$&*');
    },
    (sections) => putInto(sections, ...takeFrom(sections)),
    (sections) => putInto(sections, section(1)),
    (sections) => {
      if (sections.length > 1) sections[0]?.paragraphs.push(...(sections.splice(1, 1)[0]?.paragraphs ?? []));
    },
  ];
  return { section, change: (sections: Section[]) => pick(changes)(sections) };
}

function randomOf(seed: number): () => number {
  let state = seed * 104_729 + 3;
  return () => {
    state = (state * 1_664_525 + 1_013_904_223) % 2 ** 32;
    return state / 2 ** 32;
  };
}

const sentencesOf = (paragraph: Paragraph) =>
  paragraph
    .map((words, at) => (at > 0 ? words.replace(SIGN, '') : words))
    .map((words) => words && `${words}.`.replace('-.', ''))
    .join(' ');

const asPlain = (sections: Section[]) =>
  sections.flatMap(({ paragraphs }) => paragraphs.map(sentencesOf)).join('\n\n');

const sentencesIn = (section?: Section) => (section ? asPlain([section]) : '');

const asDoc = (sections: Section[]) => ({
  updated: 1,
  sections: sections.map(({ paragraphs, ...section }) => ({
    ...section,
    notes: written(
      paragraphs
        .map(sentencesOf)
        .join('|')
        .replace(/(?<=(?:^|\|)- [^|]*)\|(?=- )/g, ' '),
    ),
  })),
});

const keepWritten = (_: string[], ours: string[], others: string[]) => (ours.length > 0 ? ours : others);

const joinTexts = (versions: Section[][]): string => {
  const texts = versions.map(asPlain) as [string, string, string];
  return joinPlainTexts(...texts) ?? joinPlainTexts(...texts, keepWritten) ?? '';
};

const joinDocs = (versions: Section[][]): string => {
  const docs = versions.map(asDoc) as [
    ReturnType<typeof asDoc>,
    ReturnType<typeof asDoc>,
    ReturnType<typeof asDoc>,
  ];
  const { doc } = reconcile(...docs, joinRichTexts);
  return doc.sections.map(({ notes }) => plainText(notes)).join('\n');
};

/** Whether both have changed one sentence, or one has taken out all that stood in a paragraph where the other has written. */
function mayConflict(versions: Section[][]): boolean {
  const [was = [], here = [], there = []] = versions.map((sections) =>
    sections.flatMap(({ paragraphs }) => paragraphs.map((text) => text.map(unmarked))),
  );
  const isIn = (texts: Paragraph[]) => (words: string) => texts.some((text) => text.includes(words));
  const isWrittenIn = (texts: Paragraph[], other: Paragraph[]) =>
    texts.some((text) => {
      const old = text.filter(isIn(was));
      return old.length > 0 && old.length < text.length && !old.some(isIn(other));
    });
  const areChanged = was.flat().some((words) => !isIn(here)(words) && !isIn(there)(words));
  return areChanged || isWrittenIn(here, there) || isWrittenIn(there, here);
}

test.each([
  ['note', joinTexts],
  ['sermon', joinDocs],
])('of a %s that two devices change apart, each sentence stands there once, or was taken out', (_, join) => {
  for (let seed = first; seed < first + joins; seed++) {
    const random = randomOf(seed);
    const writer = writerOf('B', random);
    const before = [writer.section(2), writer.section(3), writer.section(1)];
    const versions = [
      before,
      ...['M', 'T'].map((letter) => {
        const { change } = writerOf(letter, random);
        const sections = structuredClone(before);
        change(sections);
        change(sections);
        return sections;
      }),
    ];
    const text = join(versions);
    const namesIn = (words: string): string[] => words.match(/\b[BMT]\d+\b/g) ?? [];
    const [was, here, there] = versions.map((sections) => new Set(namesIn(asPlain(sections))));
    const isKept = (name: string) =>
      was?.has(name) ? here?.has(name) && there?.has(name) : here?.has(name) || there?.has(name);
    // What stood in a section that one has taken out stays where the other has written in it.
    const mayStay = (name: string) => {
      const section = before.find((found) => namesIn(sentencesIn(found)).includes(name));
      const [one, other] = versions.slice(1).map((sections) => sections.find(({ id }) => id === section?.id));
      const left = namesIn(sentencesIn(one ?? other));
      return !one !== !other && left.some((found) => !namesIn(sentencesIn(section)).includes(found));
    };
    const all = [...new Set(versions.flatMap((sections) => namesIn(asPlain(sections))))];
    const counts = all.map((name) => [name, namesIn(text).filter((found) => found === name).length] as const);
    const wrong = counts.filter(
      ([name, count]) =>
        count > 1 ||
        (isKept(name)
          ? count === 0
          : count > 0 && !mayConflict(versions) && !(join === joinDocs && mayStay(name))),
    );
    expect(wrong, `join ${seed}:\n${versions.map(asPlain).join('\n---\n')}\n---\n${text}`).toEqual([]);
  }
});
