/*
 * Turns a research turn into plain text by first finding out which kind of answer it holds: a
 * guide, a trace, an evidence answer or prose. Each kind has its own builder, and these share
 * small helpers that join pieces and drop empty ones, so a missing part leaves neither a gap nor a
 * bare heading. The asynchronous entry fills in verse texts first and then goes through the same
 * synchronous path, so both give the same layout.
 */
import { plainLines } from '../../lib/ask/prose';
import { dotted } from '../../lib/basics/wording';
import { phrase } from '../../lib/page/translate';
import { isRecord } from '../../lib/store/storage';
import { asGuide, type Guide } from './deep/guide';
import { type Answer, asAnswer, citedSource, EVIDENCE_FIRST, type ScriptureWitness } from './deep/replies';
import { asTrace, hydrateVerses, sourceLine, type Trace, witnessLine } from './deep/trace';
import { labelOf } from './deep/verse-keys';
import { type Books, hydrateEvidence } from './deep/verse-texts';
import { textOf } from './text';
import type { ChatTurn } from './types';

/**
 * A turn's answer as it reads on the page, for whoever hands it on: what it quotes has its quotation marks and its author, and
 * its sources stand at the end. A tool that reads the signs of headings and bold text takes the `prose` as it came.
 */
export function answerInFull(turn: Partial<ChatTurn>, prose = plainLines): string {
  const { a, answer } = turn;
  // A record in `a` is a guide, whereas a string there is prose and is read further down. This
  // test has to come first, since a guide returns at once and gets no “Sources” block.
  if (isRecord(a)) return guideText(asGuide(a));
  const trace = asTrace(turn.trace);
  if (trace) return traceText(trace);
  const found = asAnswer(turn);
  const sources = headed('Sources', lines(found.sources.map(citedSource)));
  if (found.answer_type === EVIDENCE_FIRST) return blocks(evidenceText(found), sources);
  const text = prose(textOf(a) || textOf(answer)).trim();
  // Without prose the result is an empty string, even if there are sources: a list of sources
  // alone is no answer.
  return text && blocks(text, sources);
}

/** The same with the text of each verse that the answer only names, as far as it can be had. */
export async function answerWithVerses(turn: Partial<ChatTurn>, books: Books): Promise<string> {
  const trace = asTrace(turn.trace);
  if (trace) return answerInFull({ trace: await hydrateVerses(trace, books) });
  // Prose and guides go on without loading a book.
  if (turn.answer_type !== EVIDENCE_FIRST) return answerInFull(turn);
  return answerInFull({ ...(await hydrateEvidence(asAnswer(turn), books)) });
}

const lines = (all: string[]) => all.filter(Boolean).join('\n');
const blocks = (...all: string[]) => all.filter(Boolean).join('\n\n');
/**
 * Empty text gives an empty string instead of a lone title, which `blocks` then drops.
 */
const headed = (title: string, text: string) => text && `${phrase(title)}\n${text}`;
/**
 * Numbers are given before `lines` filters, and “2. ” is not empty. An empty entry therefore keeps
 * its number: 'a', '', 'b' become “1. a”, “2. ” and “3. b”.
 */
const numbered = (all: string[]) => lines(all.map((text, index) => `${index + 1}. ${text}`));

/**
 * A verse without text is shown by its label alone, with no dash after it.
 */
const verseLine = (verse: ScriptureWitness) => [labelOf(verse), verse.text].filter(Boolean).join(' — ');
const versesText = (verses: ScriptureWitness[]) => lines(verses.map(verseLine));

function traceText({ summary, stages, sources }: Trace): string {
  const stageText = ({ title, era, summary, verses, witnesses }: Trace['stages'][number], index: number) =>
    blocks(
      lines([`${index + 1}. ${title}${era && ` (${era})`}`, summary]),
      versesText(verses),
      ...witnesses.map(({ quote, sourceIdx }) => `“${quote}”\n${witnessLine(sourceIdx, sources)}`),
    );
  // Counted from 1 in the order of the full list, because the witnesses above refer to a source by
  // that number.
  const sourceLines = sources.map((source, index) => `[${index + 1}] ${sourceLine(source)}`);
  return blocks(summary, ...stages.map(stageText), headed('Sources', lines(sourceLines)));
}

type Claim = Answer['claims'][number];

/** What a claim stands on: its verses, and what others have written. */
export function evidenceOf({ scripture, corpus }: Claim, sources: Answer['sources']): string {
  // `sourceIdx` counts from 1: 2 reads `sources[1]`, and `citedSource` is given the index 1, as
  // `map` gives it for the closing list. A quotation whose number has no source is left out, so
  // none stands without an author.
  const quoted = ({ quote, sourceIdx }: Claim['corpus'][number]) => {
    const source = sources[sourceIdx - 1];
    return source ? `“${quote}”\n${citedSource(source, sourceIdx - 1)}` : '';
  };
  return blocks(versesText(scripture), ...corpus.map(quoted));
}

function evidenceText({ thesis, claims, objections, summary, sources }: Answer): string {
  // The closing “Sources” block is not made here; `answerInFull` adds it after the summary.
  return blocks(
    thesis,
    ...claims.map((each) => blocks(each.claim, evidenceOf(each, sources))),
    headed(
      'Common objections',
      blocks(
        ...objections.map(({ objection, response, scripture }) =>
          lines([objection, response, versesText(scripture)]),
        ),
      ),
    ),
    summary && phrase`Summary: ${summary}`,
  );
}

function guideText(guide: Guide): string {
  const { ref, verses, context, structure, keywords, xrefs, questions, sermon, witnesses } = guide;
  const point = (text: string, scripture: ScriptureWitness[]) => lines([text, versesText(scripture)]);
  const text = blocks(
    headed('Verses', versesText(verses)),
    headed('Context', lines([context.book_overview, context.literary_context, context.audience_setting])),
    headed(
      'Structure',
      lines(
        structure.map(({ verse, role, text }) => `${verse}${role && ` (${role})`}${text && ` — ${text}`}`),
      ),
    ),
    headed(
      'Keywords',
      lines(
        keywords.map(({ lemma, strongs, translit, gloss, short_def }) =>
          [dotted(lemma, translit, strongs), gloss, short_def].filter(Boolean).join(' — '),
        ),
      ),
    ),
    headed('Cross-references', lines(xrefs.map(({ verse, refs }) => lines([`${verse}:`, versesText(refs)])))),
    headed(
      'Doctrine (Apostolic anchors)',
      numbered(guide.doctrine.map((one) => point(one.point, one.scripture))),
    ),
    headed('Application', numbered(guide.application.map((one) => point(one.application, one.scripture)))),
    headed('Study Questions', numbered(questions)),
    headed(
      'Sermon Outline',
      lines([
        sermon.thesis,
        numbered(
          sermon.points.map(({ heading, summary, scripture }) => point(`${heading}. ${summary}`, scripture)),
        ),
      ]),
    ),
    headed(
      'Witnesses',
      lines(
        witnesses.map(({ title, author, year, type, snippet, mla }) =>
          lines([snippet && `“${snippet}”`, mla || dotted(title, author, year, type)]),
        ),
      ),
    ),
  );
  // A guide with no section filled still yields its reference.
  return text || ref;
}
