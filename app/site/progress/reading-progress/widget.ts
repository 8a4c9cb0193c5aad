/*
 * Draws the day streak and the number of different chapters read into the box `qvRpWidget`, from
 * sessions read anew at each call.
 */
import { html, render } from '../../lib/page/page';
import { type ReadingSession, streakOf, totalChapters } from './sessions';

/** Fills the page's progress box, if it has one. */
export function showProgress(read: () => ReadingSession[]): void {
  const box = document.getElementById('qvRpWidget');
  if (!box) return;
  const sessions = read();
  // Drawn apart and swapped in at the end, so the box's former content goes in one step.
  const columns = document.createElement('div');
  columns.className = 'hub-stats';
  render(
    html`<div><strong class="hub-accent">${streakOf(sessions, Date.now()).current}</strong><small>Day Streak</small></div>
      <div><strong>${totalChapters(sessions)}</strong><small>Chapters Read</small></div>
      <div><a href="/progress/">View All →</a><small>Analytics</small></div>`,
    columns,
  );
  box.replaceChildren(columns);
}
