import { stem } from '../../lib/bible/stem';
import type { Lexicon } from './lexicon';
import type { TopicIndexEntry } from './topic-files';

const stemsOf = (words: string) => words.split(' ').map(stem);
const [FATHER = '', MOTHER = '', CALLED = ''] = stemsOf('father mother called');
const SIBLINGS = stemsOf('brother sister sibling twin');
const CHILD = `(?:${stemsOf('son daughter').join('|')})`;
const RELATIONS = new Set(
  [FATHER, MOTHER, SIBLINGS, stemsOf('son daughter wife husband grandfather grandmother')].flat(),
);
/** No more words stand between: "Mother of Miriam, Aaron, and Moses". */
const BETWEEN = String.raw`(?:\S+ ){0,2}`;

const bestKnown = (one: TopicIndexEntry, other: TopicIndexEntry) => other.r - one.r;

/**
 * Who is meant by "David's father" or "the wife of Isaac", given as stems, the best first. The headings of either of the
 * two say so: "Father of David", "Son of Abraham".
 */
export function relativesMeant(
  stems: string[],
  index: TopicIndexEntry[],
  headings: string[],
  lexicon: Lexicon,
): TopicIndexEntry[] {
  const [relation, another] = stems.filter((one) => RELATIONS.has(one));
  const person = stems.filter((one) => one !== relation).join(' ');
  // "Son of man" is a name by itself, and "husband and wife" is nobody's.
  if (!relation || another || !person || lexicon.topicsFor(stems.join(' '))) return [];

  const isPerson = ({ c }: TopicIndexEntry) => c === 'people';
  const peopleCalled = (name: string) => (lexicon.topicsFor(name) ?? []).filter(isPerson);
  const themselves = new Set(peopleCalled(person));
  /** What a pattern finds in people's headings, each of which is a line. */
  function find(pattern: string, isMeant = isPerson): { row: TopicIndexEntry; found: string }[] {
    const wanted = new RegExp(pattern, 'gm');
    return index.flatMap((row, place) =>
      isMeant(row)
        ? [...(headings[place] ?? '').matchAll(wanted)].map(([, found = '']) => ({ row, found }))
        : [],
    );
  }
  const peopleWith = (pattern: string) =>
    find(pattern)
      .map(({ row }) => row)
      .sort(bestKnown);

  const called = peopleWith(`^ ${relation} ${person} $`);
  // Jesus is no mere person, but Mary is called his mother.
  if (themselves.size === 0) return called;
  const alsoCalled = peopleWith(` (?:${relation} ${BETWEEN}${person}|${person} ${relation}) `);
  const fathers = () =>
    find(`^ (?:${CALLED} \\S+ )?(?:\\S+ )?${CHILD} (\\S+) `, (row) => themselves.has(row)).flatMap(
      ({ found }) => peopleCalled(found),
    );
  if (relation === FATHER) return [...called, ...fathers(), ...alsoCalled];
  if (!SIBLINGS.includes(relation)) return [...called, ...alsoCalled];

  const beside = find(` (?:${FATHER}|${MOTHER}) (${BETWEEN}${person} ${BETWEEN})$`).flatMap(({ found }) =>
    found.split(' ').flatMap(peopleCalled),
  );
  // Of several who are called so, the first is the best known.
  const [father] = fathers();
  const ofFather = father ? peopleWith(` ${CHILD} ${BETWEEN}${stem(father.s)} `) : [];
  const siblings = [...beside, ...alsoCalled, ...ofFather].sort(bestKnown);
  return [...called, ...siblings].filter((row) => !themselves.has(row));
}
