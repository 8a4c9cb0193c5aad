import { messageOf } from '../../lib/basics/errors';
import { withEllipsis } from '../../lib/basics/wording';
import { inFull } from '../../lib/bible/references';
import { fetchVerses, textOfPassages } from '../../lib/bible/verse-loader';
import { addStyle } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { toast, toastAction } from '../../lib/ui/overlays/notice';
import type { QvCollab } from '../../shared/collab';
import styles from './pin-buttons.css';
import type { CollabTrayItem } from './rows';

export interface PinButton {
  /** Every such element gets the button, also those that the page draws later. */
  into: string;
  /** Puts the button after the element: one that is a button itself can hold no other. */
  isBeside?: boolean;
  className: string;
  /** The class of the buttons beside it. */
  look?: string;
  label?: string;
  title: string;
  /** What a press does with the element, as it is then. */
  press(host: HTMLElement, button: HTMLButtonElement): unknown;
  /** Hears of each element that has got its button. */
  onNew?(host: HTMLElement): void;
}

/** Adds the session's buttons to what a tool shows. Answers with what takes them away. */
export function addPinButtons(kinds: PinButton[]): () => void {
  addStyle('qv-collab-tools-style', styles);
  let frame = 0;

  function draw(): void {
    for (const kind of kinds) {
      for (const host of document.querySelectorAll<HTMLElement>(kind.into)) addButton(kind, host);
    }
    // The buttons are changes of our own.
    observer.takeRecords();
  }

  const observer = new MutationObserver(() => {
    cancelAnimationFrame(frame);
    frame = requestAnimationFrame(draw);
  });
  observer.observe(document.body, { childList: true, subtree: true });
  draw();

  return () => {
    observer.disconnect();
    cancelAnimationFrame(frame);
    for (const button of document.querySelectorAll('[data-collab-pin]')) button.remove();
  };
}

function addButton({ into: _, ...kind }: PinButton, host: HTMLElement): void {
  const isThere = kind.isBeside
    ? host.nextElementSibling?.classList.contains(kind.className)
    : host.querySelector(`:scope > .${kind.className}`);
  if (isThere) return;
  const button = document.createElement('button');
  button.type = 'button';
  button.className = `${kind.look ?? 'hub-btn-text'} ${kind.className} qv-collab-add`;
  button.dataset.collabPin = '1';
  button.title = phrase(kind.title);
  button.textContent = phrase(kind.label ?? '+ Session');
  button.addEventListener('click', (event) => {
    // What the button stands in has clicks of its own.
    event.stopPropagation();
    event.preventDefault();
    if (event.detail < 2) kind.press(host, button);
  });
  if (kind.isBeside) host.after(button);
  else host.append(button);
  kind.onNew?.(host);
}

/** The service takes no longer text: that is some ten chapters. */
const MAX_BODY = 19_000;

type Item = Parameters<QvCollab['trayAdd']>[0];

/** Puts something into the session's tray, and says so when it is stored. Answers with whether it is. */
export async function pinAndTell(item: Item, message: string): Promise<boolean> {
  const collab = window.QvCollab;
  if (!collab?.session()) return false;
  try {
    const { kind = 'text', ref = '' } = item;
    const text = withEllipsis(item.text ?? item.body ?? '', MAX_BODY);
    const pinned = await collab.getTrayItems();
    // Each tool writes a passage and its words in its own way.
    const isSame = (other: CollabTrayItem) =>
      kind === 'verse' ? inFull(other.ref) === inFull(ref) : other.ref === ref && other.body === text;
    if (pinned.some((other) => other.kind === kind && isSame(other))) {
      toast('Already pinned to the session');
      return true;
    }
    await collab.trayAdd({ ...item, text });
  } catch (error) {
    toast(messageOf(error, 'That could not be pinned to the session.'));
    return false;
  }
  toast(message);
  return true;
}

/** Pins a passage with all that it says, of which its tool may show only the beginning. */
export async function pinPassage(item: Item & { ref: string }, message: string): Promise<boolean> {
  const load = (book: string) => fetchVerses('/strongs/', book);
  const text = await textOfPassages(item.ref, load).catch(() => '');
  return pinAndTell({ kind: 'verse', ...item, text: text || item.text }, message);
}

/** More doesn't fit into a notice, which would cover the page. */
const MAX_NOTICE_LENGTH = 300;

/** What the tool of somebody else has told, as a notice, and how the user comes to the same. */
export interface ToolNews {
  message: string;
  follow?(): unknown;
}

/** Tells the user what the tools of the others tell, by the events' types. */
export function tellOfOthers(
  collab: QvCollab,
  news: Record<string, (data: Record<string, unknown>, sender: string) => ToolNews>,
): () => void {
  const byType = new Map(Object.entries(news));
  return collab.on('broadcast', ({ type, data, from_uid, from_display }) => {
    if (from_uid === collab.participant()?.user_id) return;
    const { message, follow } = byType.get(type)?.(data, from_display) ?? {};
    if (!message) return;
    const notice = withEllipsis(message, MAX_NOTICE_LENGTH);
    if (follow) toastAction(notice, 'Follow', () => void follow());
    else toast(notice);
  });
}
