import { confirm } from '../../lib/ui/overlays/questions';
import { titleOf } from './tools';

/**
 * Asks whether a sign-out may throw away changes of these tools that couldn't be saved. Whatever isn't a plain yes
 * keeps the user signed in.
 */
export function askToDiscard(tools: string[]): Promise<boolean> {
  const losses = tools.map((tool) => `• ${titleOf(tool)}`).join('\n');
  return confirm({
    title: "Some changes aren't saved",
    message: `They are only on this device so far. If you sign out now, you lose what is new in:\n\n${losses}`,
    ok: 'Sign out and lose them',
    cancel: 'Stay signed in',
    danger: true,
  });
}
