/** Takes the place of what the academy's own pages provide: its core, and the website's endpoint for addresses. */
export function provideAcademy(): { choose(kelderhallId: string): void } {
  let id: string | undefined;
  window.JX = {
    getSb: () => window.CloudAccount?.getSupabaseClient(),
    activeKelderhall: () => (id ? { id } : null),
  };
  const ask = window.fetch;
  window.fetch = (address, request) => {
    const isForFile = address === '/api/jx-library-url/';
    return ask(
      isForFile ? `${window.CloudAccount?.getSupabaseUrl()}/functions/v1/jx-library-url` : address,
      request,
    );
  };
  return {
    choose(kelderhallId) {
      id = kelderhallId;
    },
  };
}
