/**
 * Fulfils when all stores of the page have all that the device and the account hold; with false where some of it is out of
 * reach.
 */
export async function allArrived(): Promise<boolean> {
  const stores = [...(window.__qvStores?.values() ?? [])];
  return (await Promise.all(stores.map((store) => store.whole()))).every(Boolean);
}
