/** The stores that the page has by now. */
export const presentStores = () => [...(window.__qvStores?.values() ?? [])];

/**
 * Fulfils when these stores, or all of the page, have all that the device and the account hold; with false where some of it is
 * out of reach.
 */
export async function allArrived(stores = presentStores()): Promise<boolean> {
  return (await Promise.all(stores.map((store) => store.whole()))).every(Boolean);
}

/** Whether the account may have something for one of these stores that has never had anything from there. */
export const isAnyAwaited = (stores = presentStores()) => stores.some((store) => store.isAwaited());
