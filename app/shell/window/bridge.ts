/*
 * Carries messages between the scripts in a page's frames and the shell. The frame script calls a
 * binding with JSON text; an `ask` is answered by an event with the same id, sent into the context
 * that asked, while the other messages just call their handler.
 */
import type { Session } from '../browser/pipe';
import { type FrameAnswer, type FrameMessage, frameScript } from './frame-script';

export interface BridgeEvents {
  /** A page of the application asks. What this throws rejects the page's promise. */
  ask(channel: string, argument: unknown): unknown;
  openWindow(address: string): void;
  leave(address: string): void;
  resize(): void;
}

const BINDING = 'quorvelBridge';

/** Gives every frame of the page the object `qvDesktop`, and answers those of the trusted origin. */
export async function installBridge(page: Session, trustedOrigin: () => string, events: BridgeEvents) {
  page.on('Runtime.bindingCalled', ({ name, payload, executionContextId: contextId }) => {
    if (name !== BINDING) return;
    const message: FrameMessage = JSON.parse(payload);
    if (message.type === 'ask') answer(contextId, message);
    else if (message.type === 'resize') events.resize();
    else events[message.type](message.address);
  });

  async function answer(contextId: number, { id, channel, argument }: FrameMessage & { type: 'ask' }) {
    // The frame's context is asked for its origin, since the message doesn't carry one. A frame of
    // another origin gets no answer, so its promise stays pending.
    const origin = await page.send('Runtime.evaluate', { contextId, expression: 'location.origin' });
    if (origin.result.value !== trustedOrigin()) return;
    const detail: FrameAnswer = { id };
    try {
      detail.value = await events.ask(channel, argument);
    } catch (error) {
      detail.error = error instanceof Error ? error.message : String(error);
    }
    // JSON text serves as the literal here. An undefined value drops out, as in `{"id":3}`, and
    // the promise then resolves with undefined.
    const event = `new CustomEvent('quorvel:answer', { detail: ${JSON.stringify(detail)} })`;
    await page.send('Runtime.evaluate', { contextId, expression: `dispatchEvent(${event})` });
  }

  await Promise.all([
    page.send('Runtime.addBinding', { name: BINDING }),
    page.send('Page.addScriptToEvaluateOnNewDocument', { source: frameScript(BINDING, process.platform) }),
  ]);
}
