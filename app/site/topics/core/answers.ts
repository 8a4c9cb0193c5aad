import { readPassages } from '../../lib/bible/references';
import { loadScript } from '../../lib/page/load-script';
import type { Answer } from '../../shared/quick-answers/answers';
import type { AnswerSearch } from '../../shared/quick-jump/answer-search';
import { hasOperators } from './query';

/**
 * Gives a field what the top search finds for its text. `arrived` is called when there is more to show; until then, what
 * answered the text before stays, so that nothing flickers under the typing.
 */
export function createFieldAnswers(arrived: () => void): (text: string) => Answer[] {
  let search: AnswerSearch | undefined;
  let asked = '';
  let answers: Answer[] = [];

  async function lookFor(query: string): Promise<void> {
    // A query may come with the address, before the top search is there.
    if (!window.QuickJump) await loadScript('/shared/quick-jump.js');
    search ??= window.QuickJump?.createAnswerSearch((found) => {
      answers = found;
      arrived();
    });
    if (query === asked) search?.lookFor(query);
  }

  return (text) => {
    const query = text.trim();
    if (query === asked) return answers;
    asked = query;
    if (!query) answers = [];
    void lookFor(query);
    return answers;
  };
}

/** The same without those of the text before, for a field whose other results would be mixed up with them. */
export function createOwnAnswers(arrived: () => void): (text: string) => Answer[] {
  const answersFor = createFieldAnswers(arrived);
  let last = '';
  return (text) => {
    if (text !== last) answersFor('');
    last = text;
    return answersFor(text);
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
export function createSearchAnswers(arrived: () => void): (search: TextSearch) => Answer[] {
  const answersFor = createOwnAnswers(arrived);
  return ({ text, found, isWhole }) => {
    const answers = answersFor(hasOperators(text) || readPassages(text).length > 0 ? '' : text);
    const seen = found.slice(0, SEEN);
    const isSeen = (answer?: Answer) => answer && 'ref' in answer && seen.includes(answer.ref);
    if (isSeen(answers[0])) return [];
    return answers.filter((answer) => 'topic' in answer || (isWhole && !isSeen(answer)));
  };
}
