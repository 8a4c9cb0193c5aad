import type { Frame, Route } from 'playwright-core';
import { isRecord, parseJson } from '../../../app/site/lib/store/storage';

/**
 * Markup that names its source, and breaks out of an attribute too. As an element it asks for a file, even where it
 * never gets onto the page.
 */
export const markupFrom = (source: string) => `"'><img src=/!${source}>`;

/** Members whose texts the application makes itself, and reads back: with markup in them, less would show. */
const NOT_PROSE =
  /^(id|uid|.*Id|.*_id|.*slug|schema|kind|type|.*_type|version|mode|status|category|cat|color|tool|accent|writingStyle|class|date|.*Date|.*_at|.*ref|.*canonical|passage|reading|verse|bid|book_code|strongs?|loc|.*url|L|R|orient|memberships|config|currentByMode|tool_call)$/;

/** The value with markup in every line of every text: after the first word, where no excerpt cuts it off. */
export function withMarkup<Value>(value: Value, source: string): Value;
export function withMarkup(value: unknown, source: string): unknown {
  if (Array.isArray(value)) return value.map((entry) => withMarkup(entry, source));
  if (isRecord(value)) {
    const members = Object.entries(value).map(([name, member]) => [
      name,
      NOT_PROSE.test(name) ? member : withMarkup(member, source),
    ]);
    return Object.fromEntries(members);
  }
  if (typeof value !== 'string') return value;
  const tree = parseJson(value);
  if (isRecord(tree)) return JSON.stringify(withMarkup(tree, source));
  return value.replace(/^\S+/gm, (word) => `${word} ${markupFrom(source)}`);
}

type Reply = (route: Route) => unknown;

/** A reply of `openPage`, in one piece or as a stream of records, with markup in all its texts. */
export function replyWithMarkup(reply: unknown, source: string): Reply {
  const inRecords = (body: string) =>
    body.replace(/\{.*\}/g, (record) => JSON.stringify(withMarkup(JSON.parse(record), source)));
  return (route) => {
    const fulfill: Route['fulfill'] = ({ json, body, ...rest } = {}) =>
      route.fulfill({ ...rest, json: withMarkup(json, source), body: body && inRecords(String(body)) });
    if (typeof reply !== 'function') return fulfill({ json: reply });
    return reply({ request: () => route.request(), fulfill });
  };
}

/**
 * The sources whose markup stands in the frame as text, and the places where any was taken for more than text or
 * escaped twice.
 */
export function markupIn(frame: Frame): Promise<{ sources: string[]; faults: string[] }> {
  return frame.evaluate(() => {
    const fields = [...document.querySelectorAll<HTMLInputElement>('input, textarea')];
    const text = [document.body.textContent, ...fields.map(({ value }) => value)].join('\n');
    const sourcesIn = (all: string, pattern: RegExp) =>
      [...all.matchAll(pattern)].map(([, name = '']) => name);
    const elements = [...document.querySelectorAll('img[src^="/!"]')];
    return {
      sources: sourcesIn(text, /<img src=\/!([\w-]+)>/g),
      faults: [
        ...elements.map(
          ({ parentElement }) => `markup came alive: ${parentElement?.outerHTML.slice(0, 200)}`,
        ),
        ...sourcesIn(document.body.innerHTML, /&amp;lt;img src=\/!([\w-]+)/g).map(
          (source) => `markup of ${source} is escaped twice`,
        ),
      ],
    };
  });
}
