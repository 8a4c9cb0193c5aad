/*
 * Shows a shared document over the whole window, in a dialog with a bar above and something beside
 * it. createWholeWindow does the opening, drawing and closing for both forms; each hands it a Kind
 * with what differs, which is faces and messages for one and a tool in a frame for the other.
 * `shown` steers it: open sets it, draw does nothing without it, and closing empties it. Nothing
 * is watched for changes, so whoever changes what is displayed has to ask for a new drawing.
 */
import { cut } from '../../lib/basics/values';
import { html, nothing, render } from '../../lib/page/page';
import { asWritten, phrase } from '../../lib/page/translate';
import { createDialog } from '../../lib/ui/overlays/dialog';
import type { QvCollab } from '../../shared/collab';
import { MESSAGE_TYPES } from '../core/messages';
import { faceView, GREY, type Person } from '../core/person';
import type { CollabMessage, CollabResource } from '../core/rows';
import { liveView } from '../resources/snapshot-view';
import { createMirror } from './mirror';
import type { Posting } from './posting';

const MOST_FACES = 6;
const MAX_QUICK_LENGTH = 500;
const MOST_MESSAGES = 3;
/**
 * Less than may be written: a quick message can have 500 characters, and the full page shows only
 * its beginning.
 */
const MAX_SHOWN_LENGTH = 120;
const MESSAGE_MS = 5000;

const TOOLS = [
  ['Reader', '/read/'],
  ['Explorer', '/explorer/'],
  ["Strong's", '/strongs/'],
  ['Atlas', '/atlas/'],
] as const;

/** What fills the whole window in place of the page, until it is left or the session ends. */
export interface WholeWindow {
  /** Does nothing while it is open. */
  open(document: CollabResource): void;
  close(): void;
  /** To be called when the others have gone out of reach, or are back. */
  draw(): void;
}

interface Kind {
  className: string;
  label: string;
  exit: string;
  hint: string;
  /** What stands in its bar, and beside the document. */
  bar(redraw: () => void): unknown;
  beside(): unknown;
  /** Begins to follow the session; answers with what ends that. */
  follow?(redraw: () => void): () => void;
}

/**
 * The dialog is made once and filled anew for each document. `isCut` is asked with each drawing,
 * so the dot, the badge and the hint change only when draw is called after the line has gone or
 * come back.
 */
function createWholeWindow(collab: QvCollab, isCut: () => boolean, kind: Kind): WholeWindow {
  let shown: { document: CollabResource; end(): void } | undefined;
  const mirror = createMirror(() => draw());
  const dialog = createDialog({
    className: `qv-collab-whole ${kind.className}`,
    label: kind.label,
    backdrop: false,
    // The clean-up stands here because the Exit button and the returned `close` both go through
    // the dialog. The subscriptions end first, then `shown` is emptied so that a late redraw has
    // no effect. Clearing the element also takes away the frame with the tool, which would
    // otherwise go on running unseen.
    onClose() {
      shown?.end();
      shown = undefined;
      mirror.remove();
      render(nothing, dialog.element);
    },
  });

  function draw(): void {
    // A redraw can come after closing, for instance from the timer of a message that arrived a
    // second before.
    if (!shown) return;
    const { document } = shown;
    render(
      html`<header class="qv-collab-whole-bar">
          <span class="hub-dot ${isCut() ? 'offline' : 'hub-ok'}" aria-hidden="true"></span>
          <strong class="hub-one-line">${collab.session()?.title || phrase('Study Session')}</strong>
          ${kind.bar(draw)}
          <button type="button" class="hub-btn-secondary" aria-label="Exit ${kind.label}" @click=${dialog.close}>✕ ${kind.exit}</button>
        </header>
        <main class="qv-collab-whole-page" tabindex="-1" autofocus>
          <article>
            <header class="qv-collab-live-head">
              <h2 class="hub-title large">${document.title || phrase('Untitled')}</h2>
              <span class="hub-badge" role="status">${isCut() ? 'Reconnecting…' : 'Live'}</span>
            </header>
            <p class="hub-hint">✎ ${phrase(isCut() ? 'What you write is kept, and goes to the others later' : kind.hint)}</p>
            ${liveView(document, mirror.elementFor(document))}
          </article>
        </main>
        ${kind.beside()}`,
      dialog.element,
    );
  }

  return {
    open(document) {
      if (shown) return;
      // `shown` has to be set before draw, which would return without it. The drawing comes before
      // the opening, so that the dialog already has its content, with the part to be focused, when
      // it appears. A kind without `follow` gets an ending that does nothing.
      shown = { document, end: kind.follow?.(draw) ?? (() => {}) };
      draw();
      dialog.open();
    },
    close: dialog.close,
    draw,
  };
}

/** What the user has written and not sent yet, which outlasts the page. */
interface Draft {
  /**
   * Called once, when the field has been made; `keep` is called with each input event.
   */
  show(field: HTMLInputElement): void;
  keep(field: HTMLInputElement): void;
}

/** The document over the whole window, with those who write in it, and their messages as they come. */
export function createFullPage(
  collab: QvCollab,
  isCut: () => boolean,
  posting: Posting,
  draft: Draft,
): WholeWindow {
  let messages: CollabMessage[] = [];

  function send(event: SubmitEvent): void {
    // Without this the browser would submit the form itself and load another page.
    event.preventDefault();
    if (field) void posting.post(field, form.querySelector('select')?.value);
  }

  /** It outlives the full page: what couldn't be sent waits in its field for the line. */
  const form = document.createElement('form');
  form.addEventListener('submit', send);
  // Rendered once and not with each drawing: the bar only puts this same element in its place, so
  // a redraw for a new message or face doesn't reset the typed text or the chosen type.
  render(
    html`<select aria-label="Type of message">
        ${[...MESSAGE_TYPES].map(([value, { label }]) => html`<option value=${value}>${phrase(label)}</option>`)}
      </select>
      <input type="text" maxlength=${MAX_QUICK_LENGTH} placeholder="Quick message…" aria-label="Quick message"
        @input=${({ target }: Event) => draft.keep(target as HTMLInputElement)}>
      <button>Send</button>`,
    form,
  );
  // Can be looked up only now, since the field comes into being with the render above.
  const field = form.querySelector('input');
  if (field) draft.show(field);

  function faceOf(person: Person) {
    const name = asWritten(person.name);
    return html`<span role="img" title=${name} aria-label=${name}>${faceView(person)}</span>`;
  }

  function messageView({ author_id, message_type, body }: CollabMessage) {
    // A type the map doesn't know is shown as a grey "Observation" instead of breaking the list.
    const { label, tone } = MESSAGE_TYPES.get(message_type) ?? { label: 'Observation', tone: GREY };
    return html`<li>
      <span class="hub-badge qv-collab-type" style="--type: ${tone}">${label}</span>
      <b>${collab.personOf(author_id).name}:</b> ${cut(body, MAX_SHOWN_LENGTH)}
    </li>`;
  }

  return createWholeWindow(collab, isCut, {
    className: 'qv-collab-full',
    label: 'Full Page',
    exit: 'Exit',
    hint: 'Collaborative editing — all changes broadcast live',
    // With eight people present, the first six of the list get a face.
    bar: () => html`<span class="qv-collab-whole-faces">${collab.presenceList().slice(0, MOST_FACES).map(faceOf)}</span>
      ${form}`,
    beside: () => html`<ul class="qv-collab-whole-messages" role="log">${messages.map(messageView)}</ul>`,
    follow(redraw) {
      const endings = [
        collab.onPresence(redraw),
        collab.onMessage(({ eventType, new: row }) => {
          // Changes to older messages and deletions come through the same channel and must not
          // appear as new ones.
          if (eventType !== 'INSERT') return;
          // Keeps the latest three, oldest first: with a, b and c on show, d leaves b, c and d.
          messages = [...messages, row].slice(-MOST_MESSAGES);
          redraw();
          // Each row has its own timer and is found again by identity, so one that three newer
          // messages have pushed out already is simply not there any more. The timer isn't stopped
          // on closing; by then the list is empty and the redraw returns at once.
          setTimeout(() => {
            messages = messages.filter((message) => message !== row);
            redraw();
          }, MESSAGE_MS);
        }),
      ];
      // The list is emptied too, or the next opening would begin with messages from the last one.
      return () => {
        for (const end of endings) end();
        messages = [];
      };
    },
  });
}

/** The document beside one of the tools. */
export function createSplitScreen(collab: QvCollab, isCut: () => boolean): WholeWindow {
  // Kept outside the dialog, so a split screen that is closed and opened again shows the tool
  // chosen last. The first time it is the Reader.
  let address: string = TOOLS[0][1];
  return createWholeWindow(collab, isCut, {
    className: 'qv-collab-split',
    label: 'Split Screen',
    exit: 'Exit Split',
    hint: 'Collaborative',
    bar(redraw) {
      // Makes one handler for each button. The redraw is what carries the new address to the frame
      // and moves the pressed state to the chosen button.
      const choose = (chosen: string) => () => {
        address = chosen;
        redraw();
      };
      return html`<span class="qv-collab-whole-tools">${TOOLS.map(
        ([label, page]) =>
          html`<button type="button" class="hub-btn-text" aria-pressed=${page === address} @click=${choose(page)}>${label}</button>`,
      )}</span>`;
    },
    beside: () => html`<iframe src=${address} title="Bible tool"></iframe>`,
  });
}
