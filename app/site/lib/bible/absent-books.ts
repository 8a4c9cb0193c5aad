import { phrase } from '../page/translate';
import { quotedIn } from './asked';
import {
  type BookPassage,
  beginningOf,
  missingOf,
  passagesOf,
  passagesThere,
  type Reference,
  readPassages,
  readReference,
  readReferences,
  unknownBookIn,
  writePassages,
} from './references';
import { bookName } from './shown-name';

/** What other Bibles have, or people expect in one, with what else it is called. */
const ABSENT = namesIn(`
The Apocrypha: apocryphal books, apocryphal, deuterocanon, deuterocanonicals, deuterocanonical books, apocrifos, libros apocrifos, deuterocanonicos
Tobit: tobias
Maccabees: macabeos
Sirach: ecclesiasticus, eclesiastico, ben sira, ben sirach, wisdom of sirach, siracida
The Wisdom of Solomon: sabiduria de salomon
Bel and the Dragon: bel and dragon, bel y el dragon
The Prayer of Manasseh: prayer of manasses
The Prayer of Azariah: song of the three holy children, song of the three young men, song of the three jews
The Epistle of Jeremiah: epistle of jeremy
The Additions to Esther: greek esther, rest of esther
The Additions to Daniel: greek daniel
The Shepherd of Hermas: pastor de hermas
The Epistle of Barnabas: epistola de bernabe
The Didache: didaje, didaque
The Gospel of Thomas: evangelio de tomas
The Gospel of Judas: evangelio de judas
The Gospel of Mary: gospel of mary magdalene, evangelio de maria magdalena, evangelio de maria
The Gospel of Peter: evangelio de pedro
The Gospel of Philip: evangelio de felipe
The Gospel of Barnabas: evangelio de bernabe
`);
/** Alone, these are people or things: they are books only where somebody says so, or names a chapter. */
const ABSENT_AS_BOOKS = namesIn(`
Judith: judit
Baruch: baruc
Susanna: susana
The Book of Wisdom: wisdom, sabiduria
The Book of Enoch: enoch, henoc, enoc
The Book of Jubilees: jubilees, jubileos
`);
/** And these only by their numbers: "Esdras" is Ezra in Spanish. */
const ABSENT_NUMBERED = namesIn('Esdras:');

function namesIn(table: string): Map<string, string> {
  const rows = table.split('\n').filter(Boolean);
  return new Map(
    rows.flatMap((row) => {
      const [name = '', others = ''] = row.split(':');
      const all = [name.toLowerCase().replace(/^the /, ''), ...others.trim().split(', ')];
      return all.filter(Boolean).map((one) => [one, name] as const);
    }),
  );
}

const NUMBERS = [
  /^(?:1|1st|first|i)$/,
  /^(?:2|2nd|second|ii)$/,
  /^(?:3|3rd|third|iii)$/,
  /^(?:4|4th|fourth|iv)$/,
];

/** "Where is the second book of Maccabees, chapter 7?" */
const ASKED =
  /^(?:(?:where |what )?(?:is|are) |read |open )?(?:the )?(?:(?<number>[1-4]|1st|2nd|3rd|4th|first|second|third|fourth|i{1,3}|iv) )?(?<book>(?:books?|libros?) (?:of |de )?(?:the )?)?(?<name>\D+?)(?<place>,? (?:chapter )?\d[\d\s:.,;–-]*)?(?: in (?:the|this) bible)?$/;

/** The two that are seldom spelt right. */
const spelt = (name: string) =>
  name.replace(/^mac+ab+e+s$/, 'maccabees').replace(/^apoch?r[iy](?:ph|f)a$/, 'apocrypha');

/** What a text asks for that this Bible hasn't got, though others have: "1 Maccabees". Quotation marks mean mere words. */
export function absentBook(typed: string): string | undefined {
  const text = typed
    .normalize('NFD')
    .replace(/\p{Mn}/gu, '')
    .toLowerCase();
  const found = ASKED.exec(text.trim().replace(/[?.!]+$/, ''))?.groups ?? {};
  const { number = '', book, place } = found;
  const name = spelt(found.name ?? '');
  const known =
    ABSENT.get(name) ??
    (book || place ? ABSENT_AS_BOOKS.get(name) : undefined) ??
    (number ? ABSENT_NUMBERED.get(name) : undefined);
  const count = NUMBERS.findIndex((one) => one.test(number)) + 1;
  return known && (count > 0 ? `${count} ${known}` : known);
}

/** Says what this Bible lacks of that which a text names, if anything: "Psalms has 150 chapters.", "Tobit isn’t in this Bible." */
function missingHere(typed: string, passages: BookPassage[]): string | undefined {
  const book = absentBook(typed);
  return book ? phrase`${book} isn’t in this Bible.` : missingOf(passages);
}

/** Of a name without its number, which of the two books has the place that is meant? */
function whichIn(typed: string): string | undefined {
  const unclear = readReferences(typed).find(({ other }) => other);
  const nameOf = (one: Reference) => writePassages(passagesOf(one), ({ id }) => bookName(id));
  return unclear?.other && phrase`Do you mean ${nameOf(unclear)} or ${nameOf(unclear.other)}?`;
}

/** Says what is missing where a field takes references at once: something in this Bible, or the number of a book. */
export function missingIn(typed: string, passages: BookPassage[]): string | undefined {
  const quoted = quotedIn(typed);
  return missingHere(quoted, passages) ?? whichIn(quoted);
}

/**
 * The same in a search, which offers both books, and takes what it can't read for words. So it also tells that there is no book
 * called "Hezekiah".
 */
export function missingFor(typed: string): string | undefined {
  const reference = readReference(typed);
  const missing =
    missingHere(typed, readPassages(typed)) ?? (reference && missingOf([beginningOf(reference)]));
  if (missing) return missing;
  const unknown = unknownBookIn(typed);
  return unknown && phrase`This Bible has no book called “${unknown}”.`;
}

/** Whether this Bible has nothing of what a search names. Of several references, one that isn't there hides none of the others. */
export const isNowhere = (typed: string): boolean =>
  missingFor(typed) !== undefined && passagesThere(typed).length === 0;
