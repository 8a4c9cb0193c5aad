/** Fulfils when all stores of the page have all that the device and the account hold, or what is within reach of it. */
export function allArrived(): Promise<unknown> {
  return Promise.all([...(window.__qvStores?.values() ?? [])].map((store) => store.whole()));
}
