import type { AskMessage } from '../lib/ask/ask';
import { createLexiconLoader } from '../lib/bible/lexicon';
import { createVerseLoader } from '../lib/bible/verse-loader';
import { verseText } from '../lib/bible/verse-text';
import { callBackend, isSignedIn } from '../research/explorer-qa/backend';
import { type AskAnswer, type ChatOptions, createChat } from '../research/explorer-qa/chat';
import { CONCEPT_MAP } from '../research/explorer-qa/concepts';
import { parse } from '../research/explorer-qa/question';
import { formatRef, parseRef } from '../research/explorer-qa/references';
import { harvestVerses, type SeedVerse, seededQuestion } from '../research/explorer-qa/seed-verses';
import { createTools, type Tools } from '../research/explorer-qa/tools';
import { loadXrefs } from '../topics/core/files';

/** Answers questions about the Bible: the model is the website's, the Bible that it consults is the page's. */
export interface ZanQA {
  _v: 2;
  /** Goes on until the model answers in words. Rejects with the failure of the first request that fails. */
  chat(messages: AskMessage[], options?: ChatOptions): Promise<AskAnswer>;
  /** One question, with verses to start from. */
  ask(question: string, verses?: SeedVerse[], options?: ChatOptions): Promise<AskAnswer>;
  /** What a question is about, without the network. */
  parse: typeof parse;
  harvestVerses: typeof harvestVerses;
  tools: Tools;
  isAIReady(): true;
  isSignedIn(): boolean;
  /** For the console. */
  _tokensToText(tokens?: string[]): string;
  _parseRef: typeof parseRef;
  _formatRef: typeof formatRef;
  _concepts: typeof CONCEPT_MAP;
}

declare global {
  interface Window {
    ZanQA?: ZanQA;
  }
}

function createQA(): ZanQA {
  const tools = createTools({
    loadBook: createVerseLoader('/sermon/').load,
    loadXrefs,
    loadLex: createLexiconLoader(),
  });
  const chat = createChat(callBackend, tools);
  return {
    _v: 2,
    chat,
    ask: (question, verses, options) =>
      chat([{ role: 'user', content: seededQuestion(question, verses) }], options),
    parse,
    harvestVerses,
    tools,
    isAIReady: () => true,
    isSignedIn,
    _tokensToText: (tokens) => verseText(tokens ?? []),
    _parseRef: parseRef,
    _formatRef: formatRef,
    _concepts: CONCEPT_MAP,
  };
}

if (window.ZanQA?._v !== 2) window.ZanQA = createQA();
