import { after } from '../../lib/basics/timing';
import { phrase } from '../../lib/page/translate';
import { confirm, type Question } from '../../lib/ui/overlays/questions';
import { titleOf } from './tools';

const LOOK_AGAIN_MS = 1000;

/** Names what is unsaved: a tool by its title, a text as it is called. */
const listed = (names: string[]) => names.map((name) => `• ${phrase(titleOf(name))}`).join('\n');

/**
 * Makes a question whether unsaved changes may be thrown away. Whatever isn't a plain yes keeps them. `findLeft` tells which of
 * them are still unsaved: once none is, nothing stands in the way.
 */
const asking =
  (questionAbout: (names: string[]) => Question) =>
  (names: string[], findLeft: () => Promise<string[]>): Promise<boolean> =>
    confirm({ ...questionAbout(names), danger: true }, async () => {
      await after(LOOK_AGAIN_MS);
      const left = await findLeft();
      return left.length > 0 ? questionAbout(left) : undefined;
    });

/** Asks a user who wants to sign out. */
export const askToDiscard = asking((names) => ({
  title: "Some changes aren't saved",
  message: phrase`They are only on this device so far. If you sign out now, you lose what is new in:\n\n${listed(names)}`,
  ok: 'Sign out and lose them',
  cancel: 'Stay signed in',
}));

/** Asks whoever signs in where another account has left such changes. */
export const askToTakeOver = asking((names) => ({
  title: 'Another account has unsaved changes here',
  message: phrase`They are only on this device so far, and wait here for that account. If you sign in with this one now, they are lost:\n\n${listed(names)}`,
  ok: 'Sign in and lose them',
  cancel: 'Don’t sign in',
}));
