/*
 * Opens a dialog with the user's own work, lets them tick some of it and sends that to the
 * session. The works, the ticks, the chosen modes and whether sharing is under way are held in one
 * closure, and draw turns them into body and foot after each change. Pressing the button leads
 * through share to shareAll, whose refusals come back as the new ticks. The caller holds on to the
 * returned object to hand in newer work or to bring the dialog to the front.
 */
import { countOf } from '../../lib/basics/wording';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { growingList } from '../../lib/ui/growing-list';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { toast } from '../../lib/ui/overlays/notice';
import { emptyState } from '../../lib/ui/states';
import { FRAME, frameButton } from '../core/frame';
import { type Choosing, choiceView } from './choice-view';
import type { OwnWork } from './own-work';
import { type Refusal, shareAll } from './share';

const AT_ONCE = 60;

export interface BringStudyDialog {
  /** Takes over the work as it is by now. */
  refresh(): void;
  /** Shows it before what has been opened over it. */
  raise(): void;
}

/** Lets the user share some of their own work with the session. */
export function openBringStudy(ownWork: () => OwnWork[], onClose: () => void): BringStudyDialog {
  let works = ownWork();
  // The view calls draw after each tick. That needs both dialog and list, which are set further
  // down, so nothing may draw before then.
  const choosing: Choosing = { ticked: new Set(), modes: new Map(), changed: draw };
  const { ticked, modes } = choosing;
  let isSharing = false;

  async function share(close: () => void): Promise<void> {
    const collab = window.QvCollab;
    if (ticked.size === 0) {
      toast('Select at least one item to share');
      return;
    }
    // The dialog can outlast its session, so this is asked when the button is pressed and not just
    // on opening.
    if (!collab?.session()) {
      toast('This session has ended, or you have left it.');
      close();
      return;
    }
    // Drawn before the first request, so that the button is disabled and a second press can't
    // share the same things twice.
    isSharing = true;
    draw();
    // Goes by the order of the list, not of ticking, and leaves out a ticked work that a refresh
    // has dropped.
    const chosen = works.filter((work) => ticked.has(work));
    const refused = await shareAll(
      collab,
      chosen.map((work) => ({ work, mode: modes.get(work) ?? 'readonly' })),
    );
    isSharing = false;
    // What wasn't shared stays ticked, for another try.
    ticked.clear();
    for (const { work } of refused) ticked.add(work);
    draw();
    // With three chosen and one refused, this tells of two shared and the reason for the third,
    // and the dialog stays open with that one ticked.
    toast(newsOf(chosen.length - refused.length, refused));
    if (refused.length === 0) close();
  }

  function draw(): void {
    const label = ticked.size > 0 ? phrase`Share ${countOf(ticked.size, 'item')}` : 'Share Selected';
    dialog.update({
      body: choiceView(list.begin(works), choosing),
      foot: [
        frameButton({ label: 'Skip for now' }),
        frameButton({
          label: isSharing ? 'Sharing…' : label,
          primary: true,
          disabled: isSharing,
          action: share,
        }),
      ],
    });
    // Looked up after the update, for another section may be the last one by now.
    list.followEnd(dialog.element.querySelector('section:last-of-type > ul'));
  }

  const nothingToShare = 'You have no saved documents, journey studies, or notebook notes to share.';
  // Opens with the empty state, which the first draw replaces as soon as there is any work.
  const dialog = openDialog({
    ...FRAME,
    boxClass: `${FRAME.boxClass} bys-modal`,
    title: 'Bring Your Study',
    subtitle:
      'Share personal content with this session. Others will see it in the Research tab and can open it directly.',
    body: emptyState(nothingToShare, {
      mark: '📄',
      actions: html`<a class="hub-btn-primary" href="/builder/">Write one in the Builder</a>`,
    }),
    foot: [frameButton({ label: 'Close' })],
    onClose,
  });
  const list = growingList(AT_ONCE, dialog.element.querySelector('.hub-modal-body'), draw);
  if (works.length > 0) draw();
  return {
    // If A and B are listed and the stores now give C, A and B, the list becomes the new C with
    // the old objects for A and B.
    refresh() {
      // What is listed already stays the same, and so ticked.
      works = ownWork().map((now) => works.find(({ type, id }) => type === now.type && id === now.id) ?? now);
      if (works.length > 0) draw();
    },
    raise() {
      // A modal dialog that is open already keeps its place among the browser's top layers. Closed
      // and shown again, it comes last and so lies over the others.
      dialog.element.close();
      dialog.element.showModal();
    },
  };
}

function newsOf(sharedCount: number, refused: Refusal[]): string {
  return [
    ...(sharedCount > 0 ? [phrase`${countOf(sharedCount, 'item')} shared with session`] : []),
    ...refused.map(({ work, reason }) => phrase`“${work.title}” was not shared: ${reason}`),
  ].join(' · ');
}
