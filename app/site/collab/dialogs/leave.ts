import { phrase } from '../../lib/page/translate';
import { confirm } from '../../lib/ui/overlays/questions';
import { hasExpired, spacedCode } from '../core/code';

/**
 * Ends the session for all where the user leads it, and else leaves it. Where others are there, one click doesn't do it:
 * they would lose the session, or the user them.
 */
export async function askToLeave(): Promise<void> {
  const collab = window.QvCollab;
  const session = collab?.session();
  if (!collab || !session) return;
  const leads = collab.isFacilitator();
  const others = collab.presenceList().filter(({ userId }) => userId !== collab.participant()?.user_id);
  const wayBack = hasExpired(session)
    ? phrase('To come back, ask the facilitator for a new code.')
    : phrase`The code ${spacedCode(session.invite_code)} brings you back.`;
  const question = leads
    ? {
        title: 'End the session for everyone?',
        message: others.length === 1 ? '1 other is still here.' : `${others.length} others are still here.`,
        ok: 'End for everyone',
      }
    : {
        title: 'Leave the session?',
        message: phrase`The others go on without you. ${wayBack}`,
        ok: 'Leave',
      };
  if (others.length > 0 && !(await confirm({ ...question, cancel: 'Stay', danger: leads }))) return;
  if (collab.session()?.id !== session.id) return;
  await (leads ? collab.endSession() : collab.leaveSession());
}
