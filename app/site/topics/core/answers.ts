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
  return (text) => {
    const query = text.trim();
    if (query === asked) return answers;
    asked = query;
    if (!query) answers = [];
    search ??= window.QuickJump?.createAnswerSearch((found) => {
      answers = found;
      arrived();
    });
    search?.lookFor(query);
    return answers;
  };
}
