/**
 * Whether the user may see what a page keeps for members. A release without accounts has nobody to turn away: all that
 * is kept on the device is the user's.
 */
export function isMember(): boolean {
  return !SUPABASE_URL || window.CloudAccount?.isSignedIn() === true;
}

/** Waits until the account knows who is there: a link that runs something at once may ask before. */
export async function isMemberWhenKnown(): Promise<boolean> {
  if (!isMember()) await window.CloudAccount?.ready;
  return isMember();
}
