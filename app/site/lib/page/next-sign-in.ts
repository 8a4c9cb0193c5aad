/** Runs something once, when somebody signs in here: what the device lacked may be in their account. */
export function atNextSignIn(run: () => void): void {
  const unfollow = window.CloudAccount?.onAuthChange((user) => {
    if (!user) return;
    unfollow?.();
    run();
  });
}
