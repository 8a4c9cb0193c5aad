import { needIn } from '../../lib/bible/need';
import { passagesSought } from '../../lib/bible/references';
import { loadScript } from '../../lib/page/load-script';
import type { Asked } from '../../shared/quick-answers';
import type { Answer, Found } from '../../shared/quick-answers/answers';
import type { AnswerSearch } from '../../shared/quick-jump/answer-search';
import { hasOperators } from './query';
import type { TopicMatch } from './search';

/** The top search, which a page may need before it is there: a query may come with the address. */
async function topSearch(): Promise<Window['QuickJump']> {
  if (!window.QuickJump) await loadScript('/shared/quick-jump.js');
  return window.QuickJump;
}

/** Has the answers ready before any field has the focus, on a page that people open to ask. */
export const prepareAnswers = async () => (await topSearch())?.createAnswerSearch(() => {}).prepare();

/**
 * Gives a field what the top search finds for its text, so that a list can be drawn whole: what comes late would push down
 * the row that somebody is about to click. A text that another has replaced has no answers. `field` is a selector: the
 * search gets ready as soon as the field has the focus.
 */
export function createFieldSearch(field: string, within?: Asked['within']): (text: string) => Promise<Found> {
  let search: AnswerSearch | undefined;
  let asked = '';
  let latest = Promise.resolve(NOTHING);
  let answer = (_found: Found) => {};

  async function loadSearch(): Promise<AnswerSearch | undefined> {
    const quickJump = await topSearch();
    search ??= quickJump?.createAnswerSearch((found) => answer(found), within);
    return search;
  }

  async function lookFor(query: string): Promise<void> {
    const search = await loadSearch();
    if (query !== asked) return;
    if (search) search.lookFor(query);
    else answer(NOTHING);
  }

  function prepareFor(target: EventTarget | null): void {
    if (target instanceof Element && target.matches(field)) loadSearch().then((search) => search?.prepare());
  }
  document.addEventListener('focusin', ({ target }) => prepareFor(target));
  prepareFor(document.activeElement);

  return (text) => {
    const query = text.trim();
    if (query === asked) return latest;
    asked = query;
    answer(NOTHING);
    latest = query ? new Promise((resolve) => (answer = resolve)) : Promise.resolve(NOTHING);
    void lookFor(query);
    return latest;
  };
}

const NOTHING: Found = { answers: [] };

/** The same for a field that searches none of the user's own work. */
export function createFieldAnswers(field: string, within?: 'verses'): (text: string) => Promise<Answer[]> {
  const search = createFieldSearch(field, within);
  return async (text) => (await search(text)).answers;
}

/**
 * The topics for a text, together with what answers it. Those of a Greek or Hebrew word are the ones of its meaning; and
 * where the topics lack a word, the top search may know what they call it. Knowing the Bible's words, it also tells which
 * are no slips: "moldy" stands in verses, and isn't "moody".
 */
export async function topicsWithAnswers(
  text: string,
  search: (text: string) => { matches: TopicMatch[] } | Promise<{ matches: TopicMatch[] }>,
  answersTo: (text: string) => Promise<Answer[]>,
): Promise<{ matches: TopicMatch[]; answers: Answer[] }> {
  const [{ matches }, answers] = await Promise.all([search(text), answersTo(text)]);
  const [first] = answers;
  const isMereWord = !/\s/.test(text.trim()) && first && 'ref' in first;
  if (isMereWord && !answers.some((answer) => 'topic' in answer)) return { matches: [], answers };
  const [meaning] = first && 'word' in first ? first.gloss.split(' · ') : [];
  const name = first && 'topic' in first && matches.length === 0 ? first.topic : meaning;
  if (name) return { matches: (await search(name)).matches, answers };
  // Beside the verses that comfort somebody, what they suffer says more than what they need.
  const isSuffered = ({ name }: TopicMatch) =>
    answers.some((answer) => 'topic' in answer && answer.topic === name);
  const suffered = needIn(text) ? matches.filter(isSuffered) : [];
  return { matches: [...new Set([...suffered, ...matches])], answers };
}

/** The topic that a text names, where that is the one that comes first among those found. */
export function topicNamed(text: string, [first]: TopicMatch[]): string | undefined {
  const named = hasOperators(text) ? undefined : window.ZanQA?.parse(text).topic;
  return named && named === first?.name ? named : undefined;
}

/** The answers for a list that is drawn before it has them: there are none until `arrived` is called. */
export const createOwnAnswers = (field: string, arrived: () => void) =>
  untilArrived(createFieldAnswers(field), [], arrived);

/** What a search finds, for whoever doesn't wait for it; and for no text `nothing`. */
export function untilArrived<Found>(
  search: (text: string) => Promise<Found>,
  nothing: Found,
  arrived: () => void,
): (text: string) => Found | undefined {
  let last = '';
  let latest: Promise<Found> | undefined;
  let found: Found | undefined = nothing;
  return (text) => {
    if (text === last) return found;
    last = text;
    found = text ? undefined : nothing;
    const own = search(text);
    latest = own;
    own.then((answer) => {
      if (own !== latest || found) return;
      found = answer;
      arrived();
    });
    return found;
  };
}

interface TextSearch {
  text: string;
  /** The references of the verses that it has found. */
  found: string[];
  /** Whether it looks in the whole Bible. */
  isWhole: boolean;
}

/** A verse that stands so far above is seen without its answer. */
const SEEN = 5;

/**
 * Gives a search of the Bible's words the answers that stand above its verses. There are none where the text says itself
 * what it means, or quotes the verse that the search has found.
 */
export function createSearchAnswers(
  field: string,
  arrived: () => void,
): (search: TextSearch) => Answer[] | undefined {
  const answersFor = createOwnAnswers(field, arrived);
  return ({ text, found, isWhole }) => {
    const answers = answersFor(hasOperators(text) || passagesSought(text).length > 0 ? '' : text);
    if (!answers) return undefined;
    const seen = found.slice(0, SEEN);
    const isSeen = (answer?: Answer) => answer && 'ref' in answer && seen.includes(answer.ref);
    // A verse that only happens to be among them leaves open what is meant. Those that comfort don't say what for.
    if (answers[0] && 'ref' in answers[0] && answers[0].ref === found[0])
      return needIn(text) ? answers.filter((answer) => !('ref' in answer)) : [];
    // The verse that is meant above all stays first, wherever it stands among others.
    const isMissing = (answer: Answer) => answer === answers[0] || !isSeen(answer);
    return answers.filter((answer) => !('ref' in answer) || (isWhole && isMissing(answer)));
  };
}
