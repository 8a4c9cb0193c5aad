/**
 * Whether the user may see what a page keeps for members. A release without accounts has nobody to turn away: all that
 * is kept on the device is the user's.
 */
export function isMember(): boolean {
  return !SUPABASE_URL || window.CloudAccount?.isSignedIn() === true;
}
