import { after } from '../../lib/basics/timing';
import { leaveUnasked, textsToLose, UNTITLED } from '../../lib/page/leaving';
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

/** A page that is asked answers with the names of its texts. */
type Word = 'asked' | 'letGo' | { typed: string[] };

export function followTypedTexts(): TypedTexts {
  const channel = new BroadcastChannel(CHANNEL);
  const say = (word: Word) => channel.postMessage(word);
  let typedHere: string[] = [];
  const typedElsewhere = new Set<string>();

  function hear(word: Word): void {
    if (word === 'letGo') {
      if (typedHere.length > 0) leaveUnasked();
    } else if (word === 'asked') {
      typedHere = textsToLose();
      if (typedHere.length > 0) say({ typed: typedHere });
    } else {
      for (const name of word.typed)
        typedElsewhere.add(name === UNTITLED ? 'What you are writing in another window' : name);
    }
  }
  channel.addEventListener('message', ({ data }) => hear(data));

  return {
    async find() {
      typedElsewhere.clear();
      say('asked');
      typedHere = textsToLose();
      await after(ANSWER_MS);
      return [
        ...new Set([...typedHere, ...typedElsewhere]),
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
