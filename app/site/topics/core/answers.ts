import { loadScript } from '../../lib/page/load-script';
import type { Answer } from '../../shared/quick-answers/answers';
import type { AnswerSearch } from '../../shared/quick-jump/answer-search';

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
