import { phrase } from '../../lib/page/translate';
import { toolAt, toolOf } from '../../shared/tools/core/tools';
import type { Offer } from './conversation';

/** The pages that are no tools. */
const OTHER_PAGES = new Map([
  ['home', 'Home'],
  ['about', 'About'],
  ['friends', 'Friends'],
]);
const ELSEWHERE = 'I can help you navigate the site, find tools, and get the most out of your Bible study.';

/** What the guide calls a page. */
export function pageNameOf(path: string): string {
  const tool = toolOf(toolAt(path) ?? '');
  const name = tool?.guide && (tool.guide.name ?? tool.name);
  return name || OTHER_PAGES.get(path.split('/')[1] ?? '') || 'Quorvel';
}

/** What it says when its drawer opens there. */
export function welcomeTo(path: string): string {
  const { welcome = ELSEWHERE, welcomeWithoutAccounts = welcome } = toolOf(toolAt(path) ?? '')?.guide ?? {};
  const about = SUPABASE_URL ? welcome : welcomeWithoutAccounts;
  return phrase`Hi! I'm Tovalin, your Quorvel guide. ${phrase(about)} What can I help you with?`;
}

/** The reader's welcome speaks of numbers that its text has only while "Interlinear" is on. */
export function missingNumbers(): Offer | undefined {
  const button = document.getElementById('btnInterlinear');
  const isOff = () => button?.ariaPressed === 'false';
  return isOff() ? { label: "Show Strong's numbers", act: () => isOff() && button?.click() } : undefined;
}
