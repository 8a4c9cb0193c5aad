/*
 * Fetches a guide from the server and files it in the library and the activity log. The reply is
 * checked through asGuide but returned raw, so what gets stored is what the server sent.
 */
import { postForText, statedError } from '../../lib/ask/request';
import { isRecord, parseJson } from '../../lib/store/storage';
import { answerOf } from '../core/answer-text';
import { asGuide } from '../core/deep/guide';

export async function fetchGuide(ref: string, signal: AbortSignal): Promise<Record<string, unknown>> {
  const { ok, status, text } = await postForText('/api/dr-passage-guide', { ref }, { signal });
  const reply = parseJson(text);
  // Only a failure with a JSON body can state its reason; one with an unreadable body ends as "Bad
  // response." below.
  if (!ok && reply !== undefined) throw new Error(statedError(text) ?? `Request failed (${status}).`);
  if (!isRecord(reply) || !answerOf({ a: asGuide(reply) })) throw new Error('Bad response.');
  return reply;
}

/** Stores a guide as a session of its own. One that came too late to be shown leaves the shown one current. */
export function recordGuide(ref: string, guide: Record<string, unknown>, isShown: boolean): void {
  const library = window.ChatHistory;
  // Must be read before startNew, which makes another session the current one.
  const shown = library?.load().currentByMode.passage;
  library?.startNew('passage');
  library?.saveTurn('passage', { q: ref, a: guide });
  if (!isShown && shown) library?.switchTo(shown);
  const { ref_canonical, book_name, book_code, chapter } = guide;
  window.ActivityLog?.log('passage_guide', { ref: ref_canonical || ref, book_name, book_code, chapter });
}
