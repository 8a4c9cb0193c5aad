import { commonForm } from '../../lib/bible/said-words';
import { stem } from '../../lib/bible/stem';
import type { Lexicon } from './lexicon';
import type { TopicIndexEntry } from './topic-files';

const stemsOf = (words: string) => words.split(' ').map(stem);
const [FATHER = '', MOTHER = '', CALLED = '', MARRIED = '', BECOMES = ''] = stemsOf(
  'father mother called married becomes',
);
const SIBLINGS = stemsOf('brother sister sibling twin');
const CHILDREN = stemsOf('son daughter');
const CHILD = `(?:${CHILDREN.join('|')})`;
const [HUSBAND = '', WIFE = '', SPOUSE = '', MASTER = '', SERVANT = '', SUCCESSOR = '', PARENT = ''] =
  stemsOf('husband wife spouse master servant successor parent');
const [BROTHER = '', SISTER = ''] = SIBLINGS;
const [SON = '', DAUGHTER = ''] = CHILDREN;
const [
  UNCLE = '',
  AUNT = '',
  NEPHEW = '',
  NIECE = '',
  COUSIN = '',
  GRANDFATHER = '',
  GRANDMOTHER = '',
  GRANDSON = '',
] = stemsOf('uncle aunt nephew niece cousin grandfather grandmother grandson');
/** One of each step's relatives after the other. */
const ways = (...steps: string[][]) =>
  steps.reduce<string[][]>((all, next) => all.flatMap((way) => next.map((one) => [...way, one])), [[]]);
const PARENTS = [FATHER, MOTHER];
/** Whom no heading calls so is found by the relatives between: a nephew is a brother's or a sister's son. */
const THROUGH = new Map([
  [UNCLE, ways(PARENTS, [BROTHER])],
  [AUNT, ways(PARENTS, [SISTER])],
  [NEPHEW, ways([BROTHER, SISTER], [SON])],
  [NIECE, ways([BROTHER, SISTER], [DAUGHTER])],
  [COUSIN, ways(PARENTS, [COUSIN, BROTHER, SISTER], [SON])],
  [GRANDFATHER, ways(PARENTS, [FATHER])],
  [GRANDSON, ways([SON], [SON])],
]);
const RELATIONS = new Set([
  ...[FATHER, MOTHER, ...SIBLINGS, HUSBAND, WIFE, SPOUSE, MASTER, SERVANT, SUCCESSOR, PARENT],
  ...CHILDREN,
  ...[GRANDMOTHER, ...THROUGH.keys()],
]);
/** How headings call a relative, and how they call who asks for one: whoever is called Ahab's wife has him for a husband. */
const SIDES = new Map([
  [WIFE, [`(?:${WIFE}|${MARRIED})`, `(?:${HUSBAND}|${MARRIED})`]],
  [HUSBAND, [`(?:${HUSBAND}|${MARRIED})`, `(?:${WIFE}|${MARRIED})`]],
  [SPOUSE, [`(?:${HUSBAND}|${WIFE}|${MARRIED})`, `(?:${HUSBAND}|${WIFE}|${MARRIED})`]],
  [PARENT, [`(?:${FATHER}|${MOTHER})`, CHILD]],
  [SON, [SON, `(?:${FATHER}|${MOTHER})`]],
  [MASTER, [MASTER, SERVANT]],
]);
/** Who asks for somebody by such a deed asks for a relative: "who did Ruth marry", "who did Gehazi work for". */
const BY_DEED = new Map([
  [MARRIED, SPOUSE],
  ...stemsOf('work serve').map((deed) => [deed, MASTER] as const),
  ...stemsOf('succeed replace').map((deed) => [deed, SUCCESSOR] as const),
]);
const ASKS_WHO = /^\s*whom?\b/i;
/** "King David" is called David. */
export const TITLES = new Set(
  stemsOf(
    'king queen prince princess prophet prophetess apostle disciple evangelist high priest judge saint patriarch captain',
  ),
);
/** Of more than these, the others are hardly known. */
const MOST_BETWEEN = 3;
/** No more words stand between: "Mother of Miriam, Aaron, and Moses". */
const BETWEEN = String.raw`(?:\S+ ){0,2}`;

/** What is less sure only counts where nothing surer is found. */
const firstOf = (...found: TopicIndexEntry[][]) => found.find(({ length }) => length > 0) ?? [];

const bestKnown = (one: TopicIndexEntry, other: TopicIndexEntry) => other.r - one.r;

/**
 * Who is meant by "David's father", "the wife of Isaac" or "who did Ruth marry", given with its stems, the best first. The
 * headings of either of the two say so: "Father of David", "Son of Abraham".
 */
export function relativesMeant(
  text: string,
  asked: string[],
  index: TopicIndexEntry[],
  headings: string[],
  lexicon: Lexicon,
): TopicIndexEntry[] {
  const asksWho = ASKS_WHO.test(text);
  const stems = asked.map((one) => {
    // "Jesus' mom" is his mother.
    const relation = (asksWho && BY_DEED.get(one)) || commonForm(one);
    return RELATIONS.has(relation) ? relation : one;
  });
  const [relation, another] = stems.filter((one) => RELATIONS.has(one));
  const called = stems.filter((one) => one !== relation);
  const names = called.filter((one) => !TITLES.has(one));
  const person = (names.length > 0 ? names : called).join(' ');
  // "Son of man" is a name by itself, and "husband and wife" is nobody's.
  if (!relation || another || !person || lexicon.topicsFor(stems.join(' '))) return [];
  const relativesOf = relativesIn(index, headings, lexicon);
  // Others may be called like parents: the daughter of Pharaoh adopts Moses.
  const parentOf = (one: string) => firstOf(relativesOf(person, one, true), relativesOf(person, one));
  const parents = relation === PARENT ? PARENTS.flatMap((one) => parentOf(one).slice(0, 1)) : [];
  if (parents.length > 0) return parents;
  for (const steps of [[relation], ...(THROUGH.get(relation) ?? [])]) {
    const isBetween = steps.length > 1;
    let [names, found] = [[person], [] as TopicIndexEntry[]];
    for (const step of steps) {
      found = names.slice(0, MOST_BETWEEN).flatMap((name) => relativesOf(name, step, isBetween));
      names = [...new Set(found.map(({ s }) => stem(s.replace(/ .*/, ''))))];
    }
    if (found.length > 0) return found;
  }
  return [];
}

/** Finds who is somebody's relative, each given by a stem; the best first. `isSure` asks for those alone that are called so. */
const relativesIn =
  (index: TopicIndexEntry[], headings: string[], lexicon: Lexicon) =>
  (person: string, relation: string, isSure = false): TopicIndexEntry[] => {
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
    /** To look at all headings for each pattern would take twice as long as all else. */
    const naming = new Set(index.filter((_, place) => headings[place]?.includes(` ${person} `)));
    const peopleWith = (
      pattern: string,
      isMeant = (row: TopicIndexEntry) => isPerson(row) && naming.has(row),
    ) =>
      find(pattern, isMeant)
        .map(({ row }) => row)
        .sort(bestKnown);
    const namedBy = (pattern: string) =>
      find(pattern, (row) => themselves.has(row)).flatMap(({ found }) => peopleCalled(found));

    const [own = relation, other] = SIDES.get(relation) ?? [];
    const relatives = [
      ...peopleWith(`^ (?:${BECOMES} )?${person} ${own} $`),
      ...peopleWith(`^ ${BETWEEN}${own} ${person} $`),
    ];
    // Jesus is no mere person, but Mary is called his mother.
    if (themselves.size === 0) return [...relatives, ...peopleWith(`^ ${own} ${person} `)];
    const fathers = () => namedBy(`^ (?:${CALLED} \\S+ )?(?:\\S+ )?${CHILD} (\\S+) `);
    const alsoCalled = peopleWith(` (?:${own} ${BETWEEN}${person}|${person} ${own}) `);
    // The first of a name is the best known, and his father the first whose son he is called.
    if (relation === FATHER)
      return isSure
        ? firstOf(fathers().slice(0, 1), relatives)
        : firstOf([...relatives, ...fathers()], alsoCalled);
    if (!SIBLINGS.includes(relation)) {
      const otherSide = other ? namedBy(` ${other} (\\S+) `) : [];
      const called = [...relatives, ...otherSide, ...peopleWith(` ${own} ${person} `)];
      // Whoever is called "son of Bethuel" has him for a father.
      if (CHILDREN.includes(relation)) return called;
      // "His uncle, Laban", "Appoints Joshua as his successor", "Jacob becomes his servant"
      const named = [...namedBy(` ${own} (\\S+) $`), ...namedBy(` (\\S+) ${own} $`)];
      if (isSure) return firstOf(called, named);
      const became = other ? peopleWith(` ${person} ${BECOMES} ${other} `) : [];
      // "Mother of Chileab, whose father is David": his wife isn't his own mother, nor is his sister.
      const notMeant = relation === MOTHER ? peopleWith(` (?:${WIFE}|${MARRIED}|${SISTER}) ${person} `) : [];
      // "Son of Jehoiada, loyal to Solomon"
      const near = peopleWith(` ${own} ${BETWEEN}${person} `).filter((row) => !notMeant.includes(row));
      return firstOf(called, named, became, near);
    }

    // Rebekah once "passes as Isaac's sister".
    if (isSure)
      return firstOf(
        peopleWith(`^ ${BETWEEN}${relation} ${BETWEEN}${person} `),
        namedBy(`^ ${BETWEEN}${relation} (\\S+) `),
      );
    const together = find(` (?:${FATHER}|${MOTHER}) (${BETWEEN}${person} ${BETWEEN})$`).flatMap(({ found }) =>
      found.split(' ').flatMap(peopleCalled),
    );
    const others = namedBy(` (\\S+) ${relation} `);
    // Of several who are called so, the first is the best known.
    const [father] = [...peopleWith(`^ ${FATHER} ${person} $`), ...fathers()];
    const child = relation === BROTHER ? SON : relation === SISTER ? DAUGHTER : CHILD;
    const ofFather = father ? peopleWith(` ${child} ${BETWEEN}${stem(father.s)} `, isPerson) : [];
    const sure = alsoCalled.filter((row) => ofFather.includes(row));
    const siblings = [...others, ...together, ...alsoCalled, ...ofFather].sort(bestKnown);
    return [...relatives, ...peopleWith(`^ ${relation} ${person} `), ...sure, ...siblings].filter(
      (row) => !themselves.has(row),
    );
  };
