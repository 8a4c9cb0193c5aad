/*
 * Runs a doctrine trace and shows it in the panel. run() checks the doctrine and the membership,
 * then trace() asks the service, draws the reply and stores it in the chat history, while
 * renderInto() draws a stored trace without asking. They share one abort controller: begin()
 * cancels what came before and hands out a new signal, which has to be checked after each wait
 * before the panel is touched.
 */
import { postForText, statedError } from '../../lib/ask/request';
import { messageOf } from '../../lib/basics/errors';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import { isMemberWhenKnown } from '../../lib/page/members';
import { phrase } from '../../lib/page/translate';
import { parseJson } from '../../lib/store/storage';
import { text } from '../core/deep/shape';
import { asTrace, hydrateVerses, type Trace } from '../core/deep/trace';
import { show, spinner } from '../core/deep/views';
import { revealResult } from '../core/reveal';
import { buildFrame } from './frame';
import { focusResult, traceView } from './timeline';

/** What the page finds on the panel's element, as `__qvdt`. */
export interface TracePanel {
  openPanel(): void;
  /** Empties the panel and drops a run that is under way. The panel stays in sight. */
  closePanel(): void;
  /** Shows a stored trace in place of whatever is under way. What is no trace leaves the last one standing. */
  renderInto(trace: unknown, doctrine?: string): Promise<void>;
  focus(focus: unknown): void;
  /** True when a trace was shown and stored. */
  run(doctrine: string): Promise<boolean>;
  newTrace(): void;
  isBusy(): boolean;
}

const MIN_LENGTH = 3;

export function createPanel(host: HTMLElement): TracePanel {
  const { error, status, result, found } = buildFrame(host, { run, newTrace });
  const books = createVerseLoader('/strongs/');
  /** Only the latest run or recall may touch the panel. */
  let latest = new AbortController();
  /** The doctrine that is being traced. */
  let underWay: string | undefined;

  // Sets the state and the spinner together, so isBusy() agrees with what is seen. Without a
  // doctrine it clears both.
  function setLoading(doctrine?: string): void {
    underWay = doctrine;
    const plain = 'Tracing the doctrine through Scripture and the Apostolic corpus…';
    status.replaceChildren(
      doctrine ? spinner('Tracing through Scripture and the Apostolic corpus', { plain }) : '',
    );
  }

  // Aborting comes first, so that whatever still waits on the old signal finds itself overtaken.
  // The last result is left standing for the caller to keep or clear.
  function begin(): AbortSignal {
    latest.abort();
    latest = new AbortController();
    error.textContent = '';
    found.replaceChildren();
    setLoading();
    return latest.signal;
  }

  // Returns false so that a caller can show the message and end its run in one statement. Given a
  // doctrine, it also offers what the page finds for it elsewhere.
  function refuse(message: string, doctrine = ''): false {
    error.textContent = phrase(message);
    show(doctrine && window.foundFor?.(doctrine), found);
    revealResult(error);
    return false;
  }

  async function draw(trace: Trace, doctrine: string, signal: AbortSignal): Promise<void> {
    // Loading the verses takes time, in which another run may begin, so the signal is checked
    // afterwards.
    const whole = await hydrateVerses(trace, books);
    if (!signal.aborted) show(traceView(whole, doctrine), result);
  }

  async function run(asked: string): Promise<boolean> {
    const doctrine = text(asked).trim();
    // Refused before begin(), so a doctrine that is too short doesn't cancel a trace under way.
    if (doctrine.length < MIN_LENGTH) return refuse('Enter a doctrine (at least 3 characters).');
    // Asking twice for the same doctrine lets the first request go on.
    if (doctrine === underWay) return false;
    const signal = begin();
    const mayAsk = await isMemberWhenKnown();
    if (signal.aborted) return false;
    if (!mayAsk) return refuse('Sign in to use the Doctrine Trace AI.', doctrine);
    // Asked for anew, a trace stays until there is a better one.
    if (result.querySelector<HTMLElement>('[data-asked]')?.dataset.asked !== doctrine)
      result.replaceChildren();
    setLoading(doctrine);
    revealResult(status);
    try {
      return await trace(doctrine, signal);
    } catch (failure) {
      // An abort also arrives here as an error. It returns false without a message, as the panel
      // then belongs to a newer call.
      return !signal.aborted && refuse(phrase`Trace failed: ${phrase(messageOf(failure))}`, doctrine);
    } finally {
      // An overtaken run must not clear the spinner of the one that replaced it.
      if (!signal.aborted) setLoading();
    }
  }

  async function trace(doctrine: string, signal: AbortSignal): Promise<boolean> {
    const reply = await postForText('/api/dr-doctrine-trace', { doctrine }, { signal });
    signal.throwIfAborted();
    const received = parseJson(reply.text);
    if (received === undefined) throw new Error(`the reply could not be read (HTTP ${reply.status}).`);
    const stated = statedError(reply.text);
    // The service's own words come before the bare status. A reply of 200 with {"error": "Too many
    // traces"} is refused as well.
    if (stated || !reply.ok) return refuse(stated ?? `HTTP ${reply.status}`, doctrine);
    const traced = asTrace(received);
    if (!traced?.stages.length) throw new Error('the reply has no stages.');
    await draw(traced, doctrine, signal);
    // draw() merely skips an aborted trace without throwing. This check keeps such a trace out of
    // the history.
    signal.throwIfAborted();
    window.ChatHistory?.startNew('trace');
    // Stores the reply as received and not the shaped trace, since renderInto() shapes it again
    // when it is recalled.
    window.ChatHistory?.saveTurn('trace', { q: doctrine, trace: received });
    setLoading();
    revealResult(result);
    return true;
  }

  function closePanel(): void {
    // Cancels first, or a late reply could fill the panel again after it was emptied.
    begin();
    result.replaceChildren();
  }

  function newTrace(): void {
    closePanel();
    window.ChatHistory?.startNew('trace');
    window.ExplorerModes?.askAnew();
  }

  return {
    openPanel() {
      host.hidden = false;
    },
    closePanel,
    async renderInto(stored, doctrine) {
      // Runs before the stored value is examined, so even something that is no trace ends the
      // current run and clears the error.
      const signal = begin();
      const traced = asTrace(stored);
      if (traced) await draw(traced, text(doctrine), signal);
    },
    focus: (focus) => focusResult(result, focus),
    run,
    newTrace,
    isBusy: () => underWay !== undefined,
  };
}
