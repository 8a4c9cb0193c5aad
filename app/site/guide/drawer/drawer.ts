/*
 * Ties the guide's conversation to a drawer and the button that opens it. The conversation calls
 * `draw` at each change, and typing does too, so the view follows from the bubbles and the draft.
 * The caller gets only `toggle`; the rest is reached through the view's callbacks.
 */
import { askBeforeLeaving } from '../../lib/page/leaving';
import { addStyle, render } from '../../lib/page/page';
import { onSignOut } from '../../lib/store/account';
import { createDrawer } from '../../lib/ui/overlays/drawer';
import { startConversation } from './conversation';
import css from './drawer.css';
import { missingNumbers, pageNameOf, welcomeTo } from './pages';
import { guideView } from './view';

/** The drawer in which one talks with the guide about the present page. */
export function createGuideDrawer(button: HTMLElement) {
  const page = pageNameOf(location.pathname);
  // An action may run unasked only while the drawer is open and the draft is blank. The callback
  // names `drawer` and `draft` before they are declared, so it mustn't be called until this
  // function has passed them.
  const conversation = startConversation(page, draw, () => drawer.isOpen() && !draft.trim());
  const drawer = createDrawer({
    className: 'qv-guide-drawer',
    label: 'Tovalin',
    side: 'left',
    scrim: { className: 'qv-guide-overlay' },
    onClose() {
      button.ariaExpanded = 'false';
    },
  });
  let draft = '';
  let shown = 0;
  askBeforeLeaving(() => draft.trim() !== '');

  function draw(): void {
    const list = drawer.element.querySelector('#qvGuideMessages');
    // Measured before rendering, which may change the height. With a `scrollHeight` of 1000, a
    // lower edge at 999 counts as the end and one at 998 doesn't.
    const isAtEnd = !list || list.scrollTop + list.clientHeight > list.scrollHeight - 2;
    render(guideView(conversation, draft, { close: drawer.close, type, send }), drawer.element);
    // A field that grows mustn't cover the last words either.
    if (isAtEnd || conversation.bubbles.length > shown) list?.scrollTo(0, list.scrollHeight);
    shown = conversation.bubbles.length;
  }

  function type(text: string): void {
    draft = text;
    draw();
  }

  function send(): void {
    const question = draft.trim();
    // While an answer is awaited, the draft stays in the field.
    if (!question || conversation.isSending) return;
    // Emptied first, because `ask` redraws at once and would show the old words again.
    draft = '';
    void conversation.ask(question);
  }

  function open(): void {
    addStyle('qv-guide-drawer-style', css);
    conversation.greet(welcomeTo(location.pathname), missingNumbers());
    button.ariaExpanded = 'true';
    drawer.open(button);
  }

  onSignOut(() => {
    draft = '';
    conversation.forget();
  });
  return { toggle: () => (drawer.isOpen() ? drawer.close() : open()) };
}
