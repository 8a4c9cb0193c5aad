/*
 * Rotates the previews of the tools on a timer and lets a click pick one. `turn` and the click
 * handlers both go through `show`, which alone changes `current`, so button, panel and caption
 * agree. The listeners at the end only start and stop the timer, and `isPaused` outlives a change
 * of browser tab.
 */
import { markOnly, showOnly } from '../core/marked';

const CAPTIONS = new Map([
  ['reader', 'The complete KJV, with every word linked to its original language.'],
  ['strongs', 'Every Hebrew and Greek word, indexed and connected to every verse.'],
  ['atlas', 'Every named place on the map, from Ur to Patmos.'],
  ['builder', 'Draft the outline, keep the evidence attached, export when ready.'],
  ['explorer', 'Ask a plain question. Get an answer grounded in the verses shown.'],
]);
const TURN_MS = 6000;

/** The previews of the tools, which take turns while nobody looks closer. */
export function startStudyDesk(isStill: boolean): void {
  const desk = document.getElementById('studyDesk');
  if (!desk) return;
  const buttons = [...desk.querySelectorAll<HTMLElement>('[data-preview]')];
  const panels = desk.querySelectorAll<HTMLElement>('[data-preview-panel]');
  const order = buttons.map(({ dataset }) => dataset.preview ?? '');
  let current = 'reader';
  let isPaused = false;
  let timer: ReturnType<typeof setInterval> | undefined;

  function show(tool: string): void {
    current = tool;
    markOnly(buttons, ({ dataset }) => dataset.preview === tool);
    showOnly(panels, ({ dataset }) => dataset.previewPanel === tool);
    const caption = document.getElementById('deskCaption');
    if (caption) caption.textContent = CAPTIONS.get(tool) ?? caption.textContent;
  }

  function turn(): void {
    // From the last of five buttons, (4 + 1) % 5 leads back to 0. A `current` that no button has
    // gives -1 + 1, also the first. Without buttons the index is NaN and `next` undefined.
    const next = order[(order.indexOf(current) + 1) % order.length];
    if (next !== undefined) show(next);
  }

  function start(): void {
    // `??=` leaves a running timer alone; a second one would overwrite its handle, and `stop`
    // could no longer clear the first.
    if (!isStill && !isPaused) timer ??= setInterval(turn, TURN_MS);
  }

  function stop(): void {
    clearInterval(timer);
    timer = undefined;
  }

  function pause(): void {
    isPaused = true;
    stop();
  }

  function goOn(): void {
    isPaused = false;
    start();
  }

  for (const button of buttons) {
    button.addEventListener('click', () => {
      stop();
      show(button.dataset.preview ?? '');
    });
  }
  desk.addEventListener('pointerenter', pause);
  desk.addEventListener('pointerleave', goOn);
  desk.addEventListener('focusin', pause);
  desk.addEventListener('focusout', ({ relatedTarget }) => {
    // Focus that moves within the desk also raises `focusout`, so only a target outside it, or
    // none, ends the pause.
    if (!desk.contains(relatedTarget as Node | null)) goOn();
  });
  document.addEventListener('visibilitychange', () => (document.hidden ? stop() : start()));
  start();
}
