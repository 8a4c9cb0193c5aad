import type { BrowserContext, Page } from 'playwright-core';

/**
 * Makes a pattern that names a file match it whatever fingerprint its address carries, in `replies` as in
 * `page.route`. Otherwise the route would be passed by in silence, and its test would prove nothing.
 */
export function ignoreFingerprints(context: BrowserContext): void {
  widenPatterns(context);
  context.on('page', widenPatterns);
}

function widenPatterns(target: BrowserContext | Page): void {
  const route = target.route.bind(target);
  const unroute = target.unroute.bind(target);
  target.route = (pattern, ...rest) => route(widened(pattern), ...rest);
  target.unroute = (pattern, ...rest) => unroute(widened(pattern), ...rest);
}

function widened<Pattern>(pattern: Pattern): Pattern | string {
  return typeof pattern === 'string' && /\.(js|css|json)$/.test(pattern) ? `${pattern}{,?v=*}` : pattern;
}
