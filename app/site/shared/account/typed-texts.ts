import { after } from '../../lib/basics/timing';
import { leaveUnasked, wouldAsk } from '../../lib/page/leaving';
import { isRecord, readJson, recordIn } from '../../lib/store/storage';
import { DRAFTS } from './tools';

/** What a sign-out would take of texts that are still being written, on any page of the device. */
export interface TypedTexts {
  /** Names them for the user. */
  find(): Promise<string[]>;
  /** The user lets them go: no page that has told of one asks again as it is left. */
  letGo(): void;
}

const CHANNEL = 'qv-typed-texts';
/** The other pages get this long to answer. Nobody knows how many there are. */
const ANSWER_MS = 1000;

type Word = 'asked' | 'typed' | 'letGo';

export function followTypedTexts(): TypedTexts {
  const channel = new BroadcastChannel(CHANNEL);
  const say = (word: Word) => channel.postMessage(word);
  let isTypedHere = false;
  let isTypedElsewhere = false;

  function hear(word: Word): void {
    if (word === 'typed') isTypedElsewhere = true;
    if (word === 'letGo' && isTypedHere) leaveUnasked();
    if (word !== 'asked') return;
    isTypedHere = wouldAsk();
    if (isTypedHere) say('typed');
  }
  channel.addEventListener('message', ({ data }) => hear(data));

  return {
    async find() {
      isTypedElsewhere = false;
      say('asked');
      isTypedHere = wouldAsk();
      await after(ANSWER_MS);
      return [
        ...(isTypedHere ? ['What you are writing on this page'] : []),
        ...(isTypedElsewhere ? ['What you are writing in another window'] : []),
        ...DRAFTS.filter(({ key, members, textsIn }) => {
          const draft = recordIn(readJson(key));
          const texts = textsIn?.(draft) ?? (members ?? Object.keys(draft)).map((name) => draft[name]);
          return texts.some(holdsText);
        }).map(({ title }) => title),
      ];
    },
    letGo() {
      say('letGo');
      hear('letGo');
    },
  };
}

const holdsText = (found: unknown): boolean =>
  typeof found === 'string' ? found.trim() !== '' : isRecord(found) && Object.values(found).some(holdsText);
