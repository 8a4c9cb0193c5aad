import { atNextSignIn } from '../../lib/page/next-sign-in';
import { isStillWanted, watchUser } from '../../lib/ui/late';
import { isHereNow, sayNotHere } from './not-here';

export interface Link<Found> {
  kind: Parameters<typeof sayNotHere>[0];
  id: string;
  store: {
    get(id: string): Found | null;
    seek(id: string): Promise<Found | null | undefined>;
    onChange(listener: () => void): () => void;
  };
  open(found: Found): void;
  /** Whether the address still leads there: the user may have gone on to another. */
  isAsked(): boolean;
}

/**
 * Opens what a link names as soon as it is here: it may be an older one, or still on its way from the account. Whoever has
 * begun something else by then is asked.
 */
export async function openLinked<Found>(link: Link<Found>, hasGoneOn = watchUser()): Promise<void> {
  const { kind, id, store, open, isAsked } = link;
  const found = await store.seek(id);
  if (!isAsked()) return;
  if (found) {
    isHereNow(kind);
    const isWanted = !hasGoneOn() || (await isStillWanted());
    if (isWanted && isAsked()) open(found);
    return;
  }
  sayNotHere(kind);
  // It may still come, with a connection or a sign-in. Whoever signs in for it hasn't gone on.
  let hasGoneOnSince = hasGoneOn;
  atNextSignIn(() => {
    hasGoneOnSince = watchUser();
  });
  const stop = store.onChange(() => {
    if (isAsked() && !store.get(id)) return;
    stop();
    void openLinked(link, hasGoneOnSince);
  });
}
