/** A link that runs something at once may come before the account knows who is there. */
export async function isSignedIn(): Promise<boolean> {
  const account = window.CloudAccount;
  const knows = () => account?.isSignedIn?.() ?? Boolean(account?.getUser?.());
  if (!knows()) await account?.ready;
  return knows();
}
