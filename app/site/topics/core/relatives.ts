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
const [HUSBAND = '', WIFE = ''] = stemsOf('husband wife');
/** Whoever is called Ahab's wife has him for a husband. */
const OTHER_SIDE = new Map([
  [HUSBAND, WIFE],
  [WIFE, HUSBAND],
]);
/** "King David" is called David. */
const TITLES = new Set(
  stemsOf(
    'king queen prince princess prophet prophetess apostle disciple evangelist high priest judge saint patriarch captain',
  ),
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
  const called = stems.filter((one) => one !== relation);
  const names = called.filter((one) => !TITLES.has(one));
  const person = (names.length > 0 ? names : called).join(' ');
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

  const relatives = peopleWith(`^ ${relation} ${person} $`);
  // Jesus is no mere person, but Mary is called his mother.
  if (themselves.size === 0) return relatives;
  const alsoCalled = peopleWith(` (?:${relation} ${BETWEEN}${person}|${person} ${relation}) `);
  const namedBy = (pattern: string) =>
    find(pattern, (row) => themselves.has(row)).flatMap(({ found }) => peopleCalled(found));
  const fathers = () => namedBy(`^ (?:${CALLED} \\S+ )?(?:\\S+ )?${CHILD} (\\S+) `);
  if (relation === FATHER) return [...relatives, ...fathers(), ...alsoCalled];
  if (!SIBLINGS.includes(relation)) {
    const otherSide = OTHER_SIDE.get(relation);
    const spouses = otherSide ? namedBy(` ${otherSide} (\\S+) `) : [];
    return [...relatives, ...spouses, ...alsoCalled];
  }

  const beside = find(` (?:${FATHER}|${MOTHER}) (${BETWEEN}${person} ${BETWEEN})$`).flatMap(({ found }) =>
    found.split(' ').flatMap(peopleCalled),
  );
  const others = namedBy(` (\\S+) ${relation} `);
  // Of several who are called so, the first is the best known.
  const [father] = [...peopleWith(`^ ${FATHER} ${person} $`), ...fathers()];
  const ofFather = father ? peopleWith(` ${CHILD} ${BETWEEN}${stem(father.s)} `) : [];
  const sure = alsoCalled.filter((row) => ofFather.includes(row));
  const siblings = [...others, ...beside, ...alsoCalled, ...ofFather].sort(bestKnown);
  return [...relatives, ...sure, ...siblings].filter((row) => !themselves.has(row));
}
