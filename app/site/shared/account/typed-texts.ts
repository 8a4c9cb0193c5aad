import { after } from '../../lib/basics/timing';
import { leaveUnasked, textsToLose, UNTITLED } from '../../lib/page/leaving';
import { randomTail } from '../../lib/store/record-id';
import { isRecord, readJson, recordIn } from '../../lib/store/storage';
import { DRAFTS } from './tools';

/** What a sign-out would take of texts that are still being written, on any page of the device. */
export interface TypedTexts {
  /** Names them for the user. */
  find(): Promise<string[]>;
  /** The user lets them go: no page that has told of one asks again as it is left. */
  letGo(): void;
}

/** The channel on which pages ask each other, and the lock that each holds: so it is known how many answers are to come. */
const NAME = 'qv-typed-texts';
/** A page that is too busy to answer by then may hold a text, and counts as if it did. */
const ANSWER_MS = 5000;
const LOOK_AGAIN_MS = 50;
/** What a page keeps as it is asked reaches the others' storage a moment after its answer. */
const ARRIVAL_MS = 1000;

/** A page that is asked answers with the names of its texts. */
type Word = 'asked' | 'letGo' | { page: string; typed: string[] };

export function followTypedTexts(): TypedTexts {
  const channel = new BroadcastChannel(NAME);
  const say = (word: Word) => channel.postMessage(word);
  const page = randomTail(10);
  let typedHere: string[] = [];
  const answers = new Map<string, string[]>();

  function hear(word: Word): void {
    if (word === 'letGo') {
      if (typedHere.length > 0) leaveUnasked();
    } else if (word === 'asked') {
      typedHere = textsToLose();
      say({ page, typed: typedHere });
    } else {
      answers.set(word.page, word.typed);
    }
  }
  channel.addEventListener('message', ({ data }) => hear(data));
  bePresent();

  /** Asks the other pages. */
  async function typedElsewhere(): Promise<string[]> {
    answers.clear();
    say('asked');
    const end = Date.now() + ANSWER_MS;
    const isAnySilent = async () => answers.size < (await countOthers());
    while ((await isAnySilent()) && Date.now() < end) await after(LOOK_AGAIN_MS);
    if (answers.size > 0) await after(ARRIVAL_MS);
    const names = [...[...answers.values()].flat(), ...((await isAnySilent()) ? [UNTITLED] : [])];
    return names.map((name) => (name === UNTITLED ? 'A text in another window' : name));
  }

  return {
    async find() {
      typedHere = textsToLose();
      return [
        ...new Set([...typedHere, ...(await typedElsewhere())]),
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

/** Holds the page's lock, but not while the browser keeps the page for later. */
function bePresent(): void {
  let leave = () => {};
  const hold = () =>
    void navigator.locks.request(
      NAME,
      { mode: 'shared' },
      () => new Promise<void>((resolve) => (leave = resolve)),
    );
  hold();
  window.addEventListener('pagehide', () => leave());
  window.addEventListener('pageshow', ({ persisted }) => persisted && hold());
}

async function countOthers(): Promise<number> {
  const { held = [] } = await navigator.locks.query();
  return held.filter(({ name }) => name === NAME).length - 1;
}

const holdsText = (found: unknown): boolean =>
  typeof found === 'string' ? found.trim() !== '' : isRecord(found) && Object.values(found).some(holdsText);
