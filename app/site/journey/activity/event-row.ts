/*
 * Draws one line of a list, for timeline events and saved items alike. timelineItem turns an event
 * into the fields that row lays out, and its button passes the event to addEventToStudy, which
 * leaves the choice of a study to the page's picker or, without one, makes it itself.
 */
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { timeLabel } from '../core/dates';
import { itemOf } from '../core/study-items';
import type { EventKind, TimelineEvent } from '../data/types';

const GLYPHS: Partial<Record<EventKind, string>> = {
  chat: '◎',
  note: '✎',
  notebook_note: '✎',
  reader_open: '⌂',
  tray_add: '✦',
  wordstudy: 'α',
  strongs: '§',
  reading_plan: '⧖',
  sermon_edit: '¶',
  passage_guide: '☰',
  saved_topic: '★',
  atlas_open: '◈',
};

interface Row {
  glyph: string;
  /**
   * Goes into the template as it is, so it may be plain text or a link made with html. The same
   * holds for the actions.
   */
  title: unknown;
  source: string;
  /**
   * Shown untranslated, unlike the source, and inside a bdi, so that Hebrew, for instance, doesn't
   * upset the order of the words around it. An empty one takes its dot along.
   */
  detail: string;
  /** As it is shown. */
  time: string;
  actions: unknown;
}

/** One line of the timeline, or of the tray. */
export function row({ glyph, title, source, detail, time, actions }: Row) {
  return html`<li class="jn-event hub-row">
    <span class="jn-glyph hub-avatar" aria-hidden="true">${glyph}</span>
    <div class="hub-row-main">
      <p class="jn-event-title hub-title hub-excerpt">${title}</p>
      <small class="jn-event-sub"><span>${phrase(source)}${detail ? html` · <bdi>${detail}</bdi>` : nothing}</span> <time>${time}</time></small>
    </div>
    ${actions}
  </li>`;
}

export function timelineItem(event: TimelineEvent) {
  const { kind, title, url, source, subtitle, ts } = event;
  return row({
    glyph: GLYPHS[kind] ?? '•',
    title: url ? html`<a class="hub-card-link" href=${url}>${title}</a>` : title,
    source,
    detail: subtitle,
    time: timeLabel(ts),
    actions: html`<button type="button" class="hub-btn-quiet hub-btn-small" @click=${() => addEventToStudy(event)}>+ Study</button>`,
  });
}

/**
 * Where the page has neither a picker nor the studies, a click does nothing.
 */
function addEventToStudy(event: TimelineEvent): void {
  const { StudyPicker: picker, JourneyStudies: studies } = window;
  if (picker) {
    picker.open(event);
  } else if (studies) {
    // The active study is taken before the first one in the list, and a new one is made only where
    // there is none at all. It is then named after the event.
    const study =
      studies.getActive() ?? studies.list()[0] ?? studies.create({ title: event.title || 'New study' });
    if (study) studies.addItem(study.id, itemOf(event));
  }
}
