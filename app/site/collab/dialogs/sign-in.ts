import { atNextSignIn } from '../../lib/page/next-sign-in';
import { isStillWanted, watchUser } from '../../lib/ui/late';
import { toast } from '../../lib/ui/overlays/notice';
import { alert } from '../../lib/ui/overlays/questions';

/** Goes on at once for a user who is signed in, and at their next sign-in for any other. */
export async function afterSignIn(goOn: () => void): Promise<void> {
  const account = window.CloudAccount;
  if (!account) {
    await alert('Please sign in to use Collaborative Study Mode.');
    return;
  }
  const hasGoneOn = watchUser();
  await account.ready;
  if (hasGoneOn() && !(await isStillWanted())) return;
  if (account.isSignedIn()) {
    goOn();
    return;
  }
  atNextSignIn(goOn);
  account.openModal('signin');
  if (SUPABASE_URL) toast('To study together, sign in first, or sign up.');
}
