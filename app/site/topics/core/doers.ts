import type { Book } from '../../lib/bible/books';
import { isFiller } from '../../lib/bible/filler';
import { stem } from '../../lib/bible/stem';
import { isQuestion } from '../../lib/bible/text-search';
import type { Answer } from '../../shared/quick-answers/answers';
import { FEW, type TopicIndexEntry } from './topic-files';

/** Who asks so wants to know a person by a deed: "who betrayed Jesus", "which king built the temple". */
const ASKS_WHO =
  /^\s*(?:who (?!(?:is|are|was|were|am)\b)|(?:which|what) (?:man|woman|person|king|queen|prophet|judge|disciple|apostle)\b)/i;
/** Who asks "who did Ruth marry" knows the doer. */
const ASKS_WHOM = /^\s*whom?(?: did| has| had)\b/i;

export const asksWhom = (text: string): boolean => ASKS_WHOM.test(text);

const KINDS = new Set('man woman person king queen prophet judge disciple apostle'.split(' ').map(stem));

const SOMEBODY = String.raw`^\s*(?:who(?:['’]?s| is| was) )?(?:(?:the|a|an|that|some) )?(?:guy|man|woman|person|boy|girl|lady|bloke|dude|somebody|someone)`;
const WITH_DEED = new RegExp(String.raw`${SOMEBODY} (?:who|that) (?!(?:is|are|has|i|my)\b)`, 'i');
/** "Man swallowed by a whale", "woman turned into salt". */
const WITH_FATE = new RegExp(
  String.raw`${SOMEBODY} (?=\w+(?:ed|en|wn) (?:by|in|into|to|from|on|with)\b)`,
  'i',
);

/** Who tells of "the guy who built the ark" asks who built it, and not about men. */
export const askingWho = (text: string): string =>
  text.replace(WITH_DEED, 'who ').replace(WITH_FATE, 'who was ');

const ASKS_WHICH = /^\s*(?:(?:in|on|from|to|at|by) )?(?:what|which) (\w+) (\w+) /i;

/**
 * The stem of the word that says what kind of thing a question asks for, of which the rest tells: "what animal spoke to Eve" asks about
 * Eve, and "on which day did God rest" about his rest.
 */
export function kindAsked(text: string): string | undefined {
  const [, kind = '', verb = ''] = ASKS_WHICH.exec(text.toLowerCase()) ?? [];
  const isPast = /^(?:did|was|were|had)$|ed$/.test(verb) || (!isFiller(verb) && !verb.startsWith(stem(verb)));
  return isPast && !isFiller(kind) ? stem(kind) : undefined;
}

const HISTORY =
  /^(?:GEN|EXO|LEV|NUM|DEU|JOS|JDG|RUT|1SA|2SA|1KI|2KI|1CH|2CH|EZR|NEH|EST|DAN|JON|MAT|MRK|LUK|JHN|ACT)$/;

/** Whether a book tells what has happened: "did God rest" isn't "rest in God alone". */
export const tellsOfPast = ({ id }: Book): boolean => HISTORY.test(id);

const ASKS_DETAIL =
  /^\s*(?:(?:in|on|from|to|at|by) )?(?:what|which|when|where|who|how (?:many|long|far|old))\b.* (?:did|was|were|had)\b/i;

/** Whether a question is about something that has happened. */
export const asksOfPast = (text: string): boolean =>
  ASKS_DETAIL.test(text) || ASKS_WHO.test(text) || kindAsked(text) !== undefined;

/**
 * The passage among a text's answers that tells what happened: the first for a question about that, "who denied Jesus", and what a
 * story is called leads to it alone. Who asks for advice isn't told of anything, and neither is a saying that no verse has.
 */
export function passageTelling(asked: string, answers: Answer[]) {
  if (answers[0]?.isNearest) return undefined;
  const mayTell = asksOfPast(asked) ? answers : isQuestion(asked) ? [] : answers.slice(0, 1);
  return mayTell.find((answer) => 'ref' in answer);
}

/** No more words stand between: who was "made king … and rebelled against God" hasn't made God. */
const BETWEEN = String.raw`(?:\S+ ){0,3}`;

/** Who has a heading with the deed that a question names, given as stems. The shortest heading tells it best. */
export function doersMeant(
  text: string,
  stems: string[],
  index: TopicIndexEntry[],
  headings: string[],
): TopicIndexEntry[] {
  const deed = stems.filter((one) => !KINDS.has(one));
  if (!ASKS_WHO.test(text) || asksWhom(text) || deed.length < 2) return [];
  const told = new RegExp(` ${deed.join(` ${BETWEEN}`)} `);
  const found = index.flatMap((row, place) => {
    const isKnown = row.c === 'people' && row.r >= FEW;
    const lines = isKnown ? (headings[place] ?? '').split('\n').filter((line) => told.test(line)) : [];
    return lines.length > 0 ? { row, length: Math.min(...lines.map((line) => line.length)) } : [];
  });
  const [doer] = found.sort((a, b) => a.length - b.length || b.row.r - a.row.r);
  return doer ? [doer.row] : [];
}
