import { phrase } from '../../lib/page/translate';
import { confirm, type Question } from '../../lib/ui/overlays/questions';
import { titleOf } from './tools';

const listed = (tools: string[]) => tools.map((tool) => `• ${phrase(titleOf(tool))}`).join('\n');

/**
 * Asks whether a sign-out may throw away changes of these tools that couldn't be saved. Whatever isn't a plain yes
 * keeps the user signed in. `findLeft` tells which of them are still unsaved: once none is, nothing stands in the way.
 */
export function askToDiscard(tools: string[], findLeft: () => Promise<string[]>): Promise<boolean> {
  const question = (tools: string[]): Question => ({
    title: "Some changes aren't saved",
    message: phrase`They are only on this device so far. If you sign out now, you lose what is new in:\n\n${listed(tools)}`,
    ok: 'Sign out and lose them',
    cancel: 'Stay signed in',
    danger: true,
  });
  return confirm(question(tools), async () => {
    const left = await findLeft();
    return left.length > 0 ? question(left) : undefined;
  });
}

/** Asks the same of whoever signs in where another account has left such changes. */
export function askToTakeOver(tools: string[]): Promise<boolean> {
  return confirm({
    title: 'Another account has unsaved changes here',
    message: phrase`They are only on this device so far, and are saved when that account signs in again. If you sign in with this one now, they are lost. They are in:\n\n${listed(tools)}`,
    ok: 'Sign in and lose them',
    cancel: 'Don’t sign in',
    danger: true,
  });
}
