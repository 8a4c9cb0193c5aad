/*
 * Answers the site's requests with fixed replies and drives the page through Playwright.
 * `websiteReplies` ties address patterns to a handler, or to a plain object where the reply is the
 * same for each request. The handlers keep no state: what they answer depends on the request
 * alone, so tests may run in any order. The helpers below act on the page, or read its sessions,
 * address and exported file.
 */
import type { Page, Route } from 'playwright-core';
import type { AskMessage } from '../../app/site/lib/ask/ask';
import { streamed } from './stream';

/** What the website might answer, for tests and for a look at the cards. */

export const GRACE_ANSWER = `Grace is the unearned favour of God, by which he saves us and then teaches us how to live.

It is a gift. “For by grace are ye saved through faith; and that not of yourselves: it is the gift of God” (Ephesians 2:8-9). Paul sets it against wages in Romans 4:4, and says that we are “justified freely” by it (Romans 3:24).

It has a face. “The law was given by Moses, but grace and truth came by Jesus Christ” (John 1:17).

It is a teacher, and never a licence: it trains us to live “soberly, righteously, and godly” (Titus 2:11-12). Read Ephesians 2:8-9 again beside 2 Cor 12:9, where the same grace is strength for the weak.`;

/**
 * The `s` flag lets the dot match line breaks too, so the pieces join up to exactly the original
 * text; 200 characters give 90, 90 and 20. An empty text matches nothing, and the fallback makes
 * that an empty list.
 */
const inPieces = (text: string) => text.match(/.{1,90}/gs) ?? [];

/** The model consults the page's Bible, and then answers. */
export function askReply(route: Route): Promise<void> {
  const { messages }: { messages: AskMessage[] } = route.request().postDataJSON();
  // The length of the conversation decides the turn. A lone message gets three tool calls; a
  // longer list, as when results come back, gets the answer in pieces.
  const records =
    messages.length > 1
      ? inPieces(GRACE_ANSWER).map((delta) => ({ delta }))
      : [
          { tool_call: { id: 'a', name: 'search_kjv', args: { query: 'by grace are ye saved' } } },
          { tool_call: { id: 'b', name: 'get_passage', args: { reference: 'Titus 2:11-12' } } },
          { tool_call: { id: 'c', name: 'get_strongs', args: { word: 'G5485' } } },
        ];
  return streamed(...records, '[DONE]')(route);
}

/**
 * Mixes two levels of headings, bold, italics, code, quotation, link and both kinds of list. Its
 * pictures come in three forms: a file name with caption and licence, an address, and a bare
 * description.
 */
export const SCROLLS_ANSWER = `## Overview
The **Dead Sea Scrolls** are the remains of some 950 manuscripts, found between 1947 and 1956 in eleven caves near *Khirbet Qumran*. About a quarter of them are copies of books of the Hebrew Bible, a thousand years older than any known before.

### What was found
- Every book of the Hebrew Bible but Esther
- The Great Isaiah Scroll (\`1QIsaa\`), nearly complete
- Writings of a community, such as the *Community Rule*

> The voice of him that crieth in the wilderness, Prepare ye the way of the LORD.
> Isaiah 40:3, which the community took for its charter

## Historical Timeline
- c. 250 BC — The oldest of the scrolls are copied
- c. 125 BC — The Great Isaiah Scroll is written
- c. 68 AD — Roman troops destroy Qumran; the scrolls stay hidden
- 1947 — Bedouin shepherds find the first cave

## Visual References
- FILE: Great_Isaiah_Scroll.jpg | The Great Isaiah Scroll | Public domain
- Cave 4 at Qumran: https://commons.wikimedia.org/wiki/File:Qumran_cave_4.jpg (CC BY-SA 4.0)
- Map of the north-western shore of the Dead Sea

## Where scholars differ
1. Most take the community for Essenes, as [Pliny](https://example.org/pliny) places them there.
2. Others hold that the scrolls were brought from libraries in Jerusalem.`;

export function historyReply(route: Route): Promise<void> {
  // `JSON.stringify` escapes the line breaks inside a piece, so each record stays on one line and
  // the page can split the body at the newlines.
  const lines = inPieces(SCROLLS_ANSWER).map((text) => `${JSON.stringify({ type: 'delta', text })}\n`);
  return route.fulfill({ contentType: 'application/x-ndjson', body: lines.join('') });
}

/** The media commons know a picture for everything but maps, and none of theirs is in the public domain. */
function commonsReply(route: Route): Promise<void> {
  const asked = new URL(route.request().url()).searchParams;
  const term = asked.get('srsearch');
  // The picture comes from the page's own origin, so showing it needs no outside host.
  const thumburl = `${new URL(route.request().frame().url()).origin}/favicon-512.png`;
  const extmetadata = { LicenseShortName: { value: 'CC BY 2.0' } };
  const info = asked.get('iiprop') === 'url' ? { thumburl } : { extmetadata };
  // A request without `srsearch` asks about a known file and gets its details. A search for
  // “Qumran” finds “File:Qumran.jpg”, while one that starts with “Map” finds nothing.
  const query =
    term === null
      ? { pages: { 1: { imageinfo: [info] } } }
      : { search: term.startsWith('Map') ? [] : [{ title: `File:${term}.jpg` }] };
  // The browser withholds a reply from another origin from the page's script unless this header
  // allows it.
  return route.fulfill({ json: { query }, headers: { 'access-control-allow-origin': '*' } });
}

export const suggestionsReply = {
  suggestions: [
    'What does it mean to be born of water and of the Spirit?',
    'Why did Jesus teach in parables?',
    'The tabernacle and the way to God',
    'Who was Melchizedek?',
    'What happened at Pentecost?',
    'How should a Christian fast?',
    'The names of God',
    'Comfort for those who mourn',
  ].map((q) => ({ q })),
};

export const websiteReplies = {
  '**/api/ask/': askReply,
  '**/api/history-search': historyReply,
  '**/api/dr-suggest?*': suggestionsReply,
  '**/w/api.php?*': commonsReply,
};

/** Runs a query from the command bar. */
export async function submit(page: Page, q: string): Promise<void> {
  await page.fill('#qbox', q);
  await page.press('#qbox', 'Enter');
}

/** The library's live sessions, newest first. */
export const sessionsOf = (page: Page) => page.evaluate(() => window.ChatHistory?.listAll() ?? []);

export const addressOf = (page: Page) => page.evaluate(() => location.search + location.hash);

/** The file that the export dialog makes of what is shown. */
export async function exported(page: Page, format: string): Promise<[name: string, text: string]> {
  await page.click('#expExportBtn');
  await page.selectOption('#expExportFmt', format);
  // The wait begins before the click, or a quick download could start unnoticed and the wait would
  // run out.
  const [file] = await Promise.all([page.waitForEvent('download'), page.click('#expExportGo')]);
  // The chunks are joined before they are decoded, so a character whose bytes fall into two chunks
  // stays whole.
  const chunks = await (await file.createReadStream()).toArray();
  return [file.suggestedFilename(), Buffer.concat(chunks).toString()];
}
