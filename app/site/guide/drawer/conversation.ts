import { postForText } from '../../lib/ask/request';
import { attemptWith } from '../../lib/basics/errors';
import { cut } from '../../lib/basics/values';
import { oneLine } from '../../lib/basics/wording';
import { phrase } from '../../lib/page/translate';
import { parseJson, recordIn } from '../../lib/store/storage';
import { executeAction, isAction } from '../actions/run';
import { parseAction } from '../actions/token';
import { collectLiveContext } from './page-state';

export interface Bubble {
  from: 'user' | 'guide' | 'action';
  text: string;
  /** Does what the guide has offered. */
  accept?(): void;
}

export interface Offer {
  label: string;
  act(): void;
}

/** What is said about one page, for as long as that is open. */
export interface Conversation {
  bubbles: Bubble[];
  /** A question is on its way. */
  isSending: boolean;
  /** Welcomes whoever hasn't asked anything yet, and may offer to do something. */
  greet(welcome: string, offered?: Offer): void;
  ask(question: string): Promise<void>;
  /** Ends it, with the answer that is still to come: the next user begins their own. */
  forget(): void;
}

interface Turn {
  role: 'user' | 'assistant';
  content: string;
}

/** Stands in the reply to a user who has told of a fault: what they wrote is to be passed on. */
const REPORT_SENTINEL = '[AUTO_BUG_REPORT]';
const NO_REPLY = "Sorry, I couldn't get a response. Please try again.";
const TURNS_SENT = 20;
const TITLE_MAX = 80;

const attempt = attemptWith('[Guide] memory:');

/** `isWatched` tells whether the user is still there, and not writing elsewhere on the page. */
export function startConversation(
  page: string,
  onChange: () => void,
  isWatched: () => boolean,
): Conversation {
  let turns: Turn[] = [];
  const conversation: Conversation = { bubbles: [], isSending: false, greet, ask, forget };

  function say(from: Bubble['from'], text: string, accept?: () => void): void {
    conversation.bubbles.push({ from, text, accept });
    onChange();
  }

  function forget(): void {
    turns = [];
    Object.assign(conversation, { bubbles: [], isSending: false });
    onChange();
  }

  function greet(welcome: string, offered?: Offer): void {
    if (conversation.bubbles.length > 0) return;
    say('guide', welcome);
    if (offered) offer(offered);
  }

  async function ask(question: string): Promise<void> {
    conversation.isSending = true;
    const own = turns;
    own.push({ role: 'user', content: question });
    say('user', question);
    try {
      const answer = await fetchReply(own.slice(-TURNS_SENT), page);
      if (own === turns) hear(question, answer);
    } catch {
      if (own !== turns) return;
      conversation.isSending = false;
      say('guide', phrase('Something went wrong. Please try again.'));
    }
  }

  function hear(question: string, answer: string): void {
    const { cleanReply, actionType, actionParams } = parseAction(answer);
    const reply = cleanReply.replace(REPORT_SENTINEL, '').trim();
    turns.push({ role: 'assistant', content: reply });
    conversation.isSending = false;
    if (reply) say('guide', reply);
    if (cleanReply.includes(REPORT_SENTINEL)) void reportFault(question, reply, page);
    attempt(() => window.QvGuideMemory?.addInteraction(question, page));
    const act = () => {
      const done = executeAction(actionType, actionParams);
      if (done) say('action', done);
      // It has said nothing, and the page can't do what it asks for.
      else if (!reply) say('guide', phrase(NO_REPLY));
    };
    // Whoever has turned back to their work mustn't be led away from it.
    if (!isAction(actionType) || isWatched()) act();
    else offer({ label: 'Open it', act });
  }

  function offer({ label, act }: Offer): void {
    say('action', phrase(label), () => {
      conversation.bubbles = conversation.bubbles.filter(({ accept }) => !accept);
      onChange();
      act();
    });
  }

  return conversation;
}

async function fetchReply(messages: Turn[], page: string): Promise<string> {
  const { text } = await postForText('/api/qv-guide', {
    messages,
    pageContext: page,
    pageState: collectLiveContext(),
    memoryContext: attempt(() => window.QvGuideMemory?.getSummary()) ?? '',
  });
  const answer = parseJson(text);
  if (answer === undefined) throw new Error('The answer is no JSON.');
  const { reply } = recordIn(answer);
  return typeof reply === 'string' && reply ? reply : NO_REPLY;
}

async function reportFault(question: string, reply: string, page: string): Promise<void> {
  const user = window.CloudAccount?.getUser();
  const report = {
    title: `Bug: ${cut(oneLine(question), TITLE_MAX)}`,
    body: reply,
    pageContext: page,
    rawInput: question,
    userId: user?.id ?? null,
    userEmail: user?.email ?? null,
  };
  await postForText('/api/qv-guide-report', report).catch(() => {});
}
