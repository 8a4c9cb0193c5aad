import type { Page, WebSocketRoute } from 'playwright-core';
import { service } from './service';

/** Takes the page's connection to the service away, and gives it back. The page has to be opened anew first. */
export async function weakLine(page: Page) {
  let isDown = false;
  const sockets: WebSocketRoute[] = [];
  await page.context().routeWebSocket(/realtime/, (socket) => {
    if (isDown) socket.close();
    else sockets.push(socket, socket.connectToServer());
  });
  await page.context().route(`${service.origin}/**`, (route) => (isDown ? route.abort() : route.fallback()));
  return {
    async cut() {
      isDown = true;
      await Promise.all(sockets.splice(0).map((socket) => socket.close()));
    },
    mend() {
      isDown = false;
    },
  };
}
