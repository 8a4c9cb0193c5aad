/** Waits until the account knows who is there: a link that runs something at once may ask before. */
export async function isSignedIn(): Promise<boolean> {
  const account = window.CloudAccount;
  const knows = () => account?.isSignedIn?.() ?? Boolean(account?.getUser?.());
  if (!knows()) await account?.ready;
  return knows();
}
