import type { TopicSubEntry } from '../../app/site/topics/core/topic-files';
import type { Line } from './outline';
import type { Spelling } from './spelling';
import { GENERAL, wording } from './wording';

export interface Context {
  spelling: Spelling;
  /** The other topic that a link means. */
  findTopic(link: string): string | undefined;
}

/** The words of a line, as a part of its own heading and of those under it. */
interface Level {
  text: string;
  /** Whether a heading has had them in full. */
  isSaid: boolean;
}

/** Between the levels of a heading: "Instances — Esau forgives Jacob". */
export const THEN = ' — ';

/** The length that a line's words may have where they are repeated before the lines under it. */
const MAX_REPEATED = 48;
/** A longer remark is a sub-topic of its own, not the start of the next one. */
const MAX_LEADING = 80;

const POINTS_ELSEWHERE = /(^|[,;:] )\(?(also )?see\b/i;
const ONLY_POINTS = /^(Also see|See)\b/;

/** Makes a flat list of an outline. Each heading names the lines above it: "By Moses" says nothing by itself. */
export function subTopics(outline: Line[], context: Context, above: Level[] = []): TopicSubEntry[] {
  const entries: TopicSubEntry[] = [];
  let leading: Level[] = [];
  for (const [index, line] of outline.entries()) {
    const level = { text: wording(line.words, context.spelling), isSaid: false };
    const path = [...above, ...leading, level];
    entries.push(...ownEntries(line, path, context));
    entries.push(...subTopics(line.under, context, path));

    // A remark cites nothing, and so leads the next heading if it can: "A dish — Dedicated to the tabernacle".
    const isRemark = !level.isSaid && line.under.length === 0 && !POINTS_ELSEWHERE.test(line.words);
    const next = outline[index + 1];
    const isFollowed = next && !(line.isNumbered && next.isNumbered);
    // The last of a numbered list doesn't lead a list of its own: that is about all of them.
    const previous = outline[index - 1];
    const isListed = line.isNumbered && previous?.isNumbered && previous.refs.length === 0;
    const endsList = isListed && next && next.under.length > 0;
    const canLead = isFollowed && !endsList && leading.length === 0 && level.text.length <= MAX_LEADING;
    if (isRemark && !canLead && level.text && /[a-z]/.test(line.words)) entries.push({ t: say(path) });
    leading = isRemark && canLead ? [level] : [];
  }
  return entries;
}

/** The line's passages with its first link, and each further link by itself. */
function ownEntries(line: Line, path: Level[], { spelling, findTopic }: Context): TopicSubEntry[] {
  const [first, ...others] = new Set(linksOf(line).flatMap((link) => findTopic(link) ?? []));
  if (line.refs.length === 0 && !first) return [];
  // The module sets the links that close a whole entry under its last line, so they don't repeat what is above them.
  const isLink = line.refs.length === 0 && ONLY_POINTS.test(line.words);
  const entry: TopicSubEntry = { t: say(isLink ? path.filter(({ isSaid }) => !isSaid) : path) || GENERAL };
  if (line.refs.length > 0) entry.r = [...new Set(line.refs)];
  if (first) entry.x = first;
  return [entry, ...others.map((name) => seeAlso(name, spelling))];
}

export function seeAlso(name: string, spelling: Spelling): TopicSubEntry {
  return { t: wording(`See ${name}`, spelling), x: name };
}

/** A single link takes the capitals after it, which may belong to the name: "See ZEAL, RELIGIOUS". */
function linksOf({ words, links }: Line): string[] {
  const [link] = links;
  if (links.length > 1) return links;
  if (link) return /^[A-Z][A-Z',: -]*[A-Z]\b/.exec(words.slice(words.indexOf(link))) ?? links;
  // Some are not marked. But "See BENEFITS OF" and "See PRECIOUS, below" mean lines of the same entry.
  const [, unmarked] = /^See ([A-Z][A-Z',: -]+)$/.exec(words) ?? [];
  return unmarked && !/^[^,]* (OF|IN|TO)$/.test(unmarked) ? [unmarked] : [];
}

/** The heading of a path. What has been said before is only recalled, by its first clause if it is long. */
function say(path: Level[]): string {
  const parts = path.map(({ text, isSaid }) => (isSaid ? recalled(text) : text));
  for (const level of path) level.isSaid = true;
  return parts.filter(Boolean).join(THEN);
}

function recalled(text: string): string {
  if (text.length <= MAX_REPEATED) return text;
  const [firstClause = ''] = text.replace(/^\(/, '').split(/[,;:.] | \(|\)/);
  return firstClause.length <= MAX_REPEATED && firstClause.includes(' ') ? firstClause : '';
}
