import { findConcept } from './concepts';

/** What kind of answer is wanted. The members stand in the order in which they are shown. */
export type QuestionIntent = Record<'where' | 'what' | 'how' | 'who' | 'why' | 'when' | 'list', boolean>;

export interface QuestionParse {
  raw: string;
  /** Without the words that only make it a question. */
  normalized: string;
  isQuestion: boolean;
  intent: QuestionIntent;
  /** The topic of the concordance, where the subject is a well-known one. */
  topic: string | null;
  keywords: string[];
  /** What to search the topics for. */
  expandedQuery: string;
  confidence: 'high' | 'medium' | 'low';
}

const QUESTION_MARKERS = [
  /\b(?:where|what|who|why|how|when|which)\b/i,
  /\?$/,
  /\b(?:is|are|does|do|did|can|should|shall|will|would|could|may|might)\s+\w/i,
  /^(?:tell|show|explain|describe|list|find)\b/i,
];

/** The words around a question's subject, first those before it, in the order in which they come off. */
const WORDING = [
  /^where (?:is|are|does|do|can (?:i|we|you) find)\b/i,
  /^(?:what|who|why|how|when|which)\s+(?:is|are|was|were|does|do|did|can|should|shall|will|would|could)?/i,
  /^tell me (?:about|the)/i,
  /^show me (?:the|some|all)?/i,
  /^explain (?:the|to me|what)?/i,
  /^find (?:me|the|some|all)?/i,
  /^list (?:the|all|some)?/i,
  /^give me (?:the|some|all)?/i,
  /^describe (?:the)?/i,
  /^i (?:want|need) to (?:know|find|understand)\s*(?:about|how|what|where|who)?/i,
  /\?+$/,
  /\bin the (?:bible|scriptures?|word|word of god|kjv)\.?$/i,
  /\bfrom the (?:bible|scriptures?|kjv)\.?$/i,
  /\baccording to (?:the )?(?:bible|scriptures?)\.?$/i,
  /\b(?:verse|passage|reference|scripture)s?\.?$/i,
  /\babout (?:it|this|that)\.?$/i,
];
const MAX_PASSES = 6;

export function parse(question?: string | null): QuestionParse {
  const raw = String(question ?? '').trim();
  const normalized = normalize(raw);
  const isQuestion = QUESTION_MARKERS.some((marker) => marker.test(raw));
  const concept = findConcept(normalized) ?? findConcept(raw);
  return {
    raw,
    normalized,
    isQuestion,
    intent: detectIntent(raw),
    topic: concept?.topic ?? null,
    keywords: concept ? [...concept.keywords] : normalized.split(/\s+/).filter((word) => word.length > 2),
    expandedQuery: concept?.topic ?? normalized,
    confidence: concept ? 'high' : isQuestion ? 'medium' : 'low',
  };
}

function normalize(question: string): string {
  let text = question;
  for (let pass = 0; pass < MAX_PASSES; pass++) {
    const shorter = WORDING.reduce((rest, wording) => rest.replace(wording, '').trim(), text);
    if (shorter === text) break;
    text = shorter;
  }
  return text;
}

/** What kind of answer a question wants. Whoever doesn't say is looking for a place. */
function detectIntent(text: string): QuestionIntent {
  const intent = {
    where: /\bwhere\b|find|located|passage|reference|verse/i.test(text),
    what: /\bwhat\b|explain|meaning|means|definition|define|about/i.test(text),
    how: /\bhow\b|steps|process/i.test(text),
    who: /\bwho\b/i.test(text),
    why: /\bwhy\b|reason/i.test(text),
    when: /\bwhen\b/i.test(text),
    list: /\blist\b|all|every/i.test(text),
  };
  return Object.values(intent).includes(true) ? intent : { ...intent, where: true };
}
