/*
 * Puts a share button on the results of the Passage Guide and the Doctrine Trace, and tells of
 * results that others share. A press finds the reference and the result on the page, pins the full
 * answer to the session and, once that has succeeded, broadcasts a short summary. The other pages
 * turn that broadcast into a message that names the sender.
 */
import { asText, cut } from '../../lib/basics/values';
import { oneLine } from '../../lib/basics/wording';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import { phrase } from '../../lib/page/translate';
import { answerWithVerses } from '../../research/core/in-full';
import type { QvCollab } from '../../shared/collab';
import { addPinButtons, type PinButton, pinAndTell, tellOfOthers } from '../core/pin-buttons';
import { answeredHere, payloadOf } from '../core/research';
import { passageIn } from '../core/text-in';

/** What is told to the others' pages is short. The pin has all of it. */
const MAX_SUMMARY_LENGTH = 300;

const books = createVerseLoader('/strongs/');

/** Lets the results of the two research panels be shared. Answers with what ends that. */
export function joinAiResults(collab: QvCollab): () => void {
  // shareButton is a function declaration further down, so it can already be called here.
  const removeButtons = addPinButtons([
    {
      into: '.pg-card .pg-card-actions',
      className: 'pg-collab-share',
      ...shareButton('Passage Guide', (row) => {
        const card = row.closest('.pg-card');
        return [passageIn(card, '.pg-ref') || 'Unknown passage', card];
      }),
    },
    {
      into: '.qvdt-result .hub-head:has(> .qvdt-term)',
      className: 'dt-collab-share',
      ...shareButton('Doctrine Trace', (head) => {
        return [
          head.dataset.asked || 'Unknown doctrine',
          head.parentElement?.querySelector('.qvdt-timeline'),
        ];
      }),
    },
  ]);

  function shareButton(
    kind: 'Passage Guide' | 'Doctrine Trace',
    find: (host: HTMLElement) => [ref: string, result: Element | null | undefined],
  ): Pick<PinButton, 'label' | 'title' | 'press'> {
    // These words are for the page and its notices. The pin's text and source use kind itself,
    // untranslated.
    const [shown, message] =
      kind === 'Passage Guide'
        ? ['Passage Guide result', 'Passage Guide result shared with session']
        : ['Doctrine Trace', 'Doctrine Trace shared with session'];
    return {
      label: '👥 Share with Session',
      title: phrase`Share this ${phrase(shown)} with the collaboration session`,
      async press(host, button) {
        const [ref, result] = find(host);
        // Disabled before the first await, so a second click can't pin the same result twice while
        // the answer is being fetched.
        button.disabled = true;
        const prose = proseOf(result);
        const summary = cut(prose, MAX_SUMMARY_LENGTH);
        const shown = answeredHere(kind === 'Passage Guide' ? 'passage' : 'trace', ref);
        const turn = shown?.turns?.at(-1);
        // The last turn of the research kept on this page gives the full answer. If there is none,
        // the text taken from the card stands in for it.
        const answer = turn ? await answerWithVerses(turn, books) : prose;
        const pin = {
          kind: 'ai_result',
          ref,
          text: `${kind}: ${ref}${answer && ` — ${answer}`}`,
          source: kind,
        };
        const isShared = await pinAndTell({ ...pin, ...(shown && { meta: payloadOf(shown) }) }, message);
        // After a success the button stays disabled. After a failure it can be pressed again, and
        // nothing has been broadcast.
        button.disabled = isShared;
        if (!isShared) return;
        button.textContent = phrase('Shared');
        if (kind === 'Passage Guide') collab.broadcast('ai_passage_guide', { ref, summary });
        else collab.broadcast('ai_doctrine_trace', { doctrine: ref, summary });
      },
    };
  }

  const stopTelling = tellOfOthers(collab, {
    ai_passage_guide: ({ ref }, sender) => ({
      message: phrase`${sender} shared a Passage Guide for ${asText(ref)}`,
    }),
    ai_doctrine_trace: ({ doctrine }, sender) => ({
      message: phrase`${sender} shared a Doctrine Trace: "${asText(doctrine)}"`,
    }),
  });
  return () => {
    removeButtons();
    stopTelling();
  };
}

/** What a result says, without its title and its buttons. */
function proseOf(result: Element | null | undefined): string {
  // The parts are removed from a copy, so the card on the page keeps its title and buttons.
  // Without a result the text is empty.
  const copy = result?.cloneNode(true) as Element | undefined;
  for (const part of copy?.querySelectorAll('header, summary, button, .dr-to-tray') ?? []) part.remove();
  return oneLine(copy?.textContent ?? '');
}
