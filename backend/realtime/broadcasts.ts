import type { WebSocket } from 'ws';
import type { Backend } from '../backend';
import { type Answer, type Call, Refusal, refuseUnwieldyJson } from '../http';
import type { Channels } from './channels';
import { type Rights, requirePrivate, requireRight, rightsOn } from './rights';

/** How a frame says that its payload is JSON. */
const JSON_ENCODING = 1;

/**
 * Broadcasts come in frames of their own: seven bytes (the kind, five lengths, the payload's encoding), then join
 * and message reference, topic, event, notes and payload. They go on to the others without the references, and their
 * notes name the sender: whatever else a message says of that is its sender's word. What can't be read goes nowhere, for
 * it would fail on each of the others' pages. Tells whether the message went on.
 */
export function relayBroadcast(channels: Channels, socket: WebSocket, frame: Buffer): boolean {
  const [, joinLength = 0, refLength = 0, topicLength = 0, eventLength = 0, notesLength = 0, encoding = 0] =
    frame;
  const content = frame.subarray(7 + joinLength + refLength);
  const topic = content.subarray(0, topicLength).toString();
  const member = channels.find(topic, socket);
  if (!member?.rights.broadcast || !channels.maySend(member.claims, frame.length)) return false;
  const names = content.subarray(0, topicLength + eventLength);
  const payload = content.subarray(topicLength + eventLength + notesLength);
  if (encoding === JSON_ENCODING && !isReadable(payload.toString())) return false;
  const notes = Buffer.from(JSON.stringify({ sender: member.claims.sub }));
  const head = Buffer.from([4, topicLength, eventLength, notes.length, encoding]);
  channels.relay(topic, Buffer.concat([head, names, notes, payload]), socket);
  return true;
}

function isReadable(json: string): boolean {
  try {
    refuseUnwieldyJson(json);
    JSON.parse(json);
    return true;
  } catch {
    return false;
  }
}

interface Broadcast {
  topic: string;
  event: string;
  payload: object;
  private?: boolean;
}

/** Broadcasts of clients that haven't joined the channel yet. */
export async function broadcast({ database }: Backend, channels: Channels, call: Call): Promise<Answer> {
  if (call.path.join('/') !== 'api/broadcast') throw new Refusal(404, 'not_found', 'There is nothing here.');
  const { messages = [] } = await call.json<{ messages?: Broadcast[] }>();
  const known = new Map<string, Rights>();
  for (const { topic: name, event, payload, private: isPrivate } of messages) {
    const topic = `realtime:${name}`;
    requirePrivate(isPrivate);
    channels.refuseFlood(call.claims, JSON.stringify(payload ?? {}).length);
    const rights = known.get(topic) ?? (await rightsOn(database, topic, call.claims));
    known.set(topic, rights);
    requireRight(rights, 'broadcast');
    channels.dismissExpired();
    const meta = { sender: call.claims.sub };
    channels.tell(topic, 'broadcast', { type: 'broadcast', event: String(event), payload, meta });
  }
  return { status: 202 };
}
