/*
 * Asks for a new study's title and description in a form dialog, creates the study in the store,
 * and goes on to its own dialog once it is kept.
 */
import { html } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { keepsNew } from '../../lib/store/new-record';
import { partedWords } from '../../lib/writing/moved-words';
import { noteHabits } from '../../notebook/core/views/text-keys';
import { MAX_DESCRIPTION, MAX_STUDY_TITLE } from '../core/studies';
import { field, openFormDialog } from '../core/views/form-dialog';
import { openStudy } from './study-dialog';

export function openNewStudy(): void {
  openFormDialog({
    id: 'jnNewStudyDialog',
    title: t('journey.dialog.newStudy', 'New study'),
    fields: [
      field(
        'Title',
        html`<input ${partedWords()} name="title" required maxlength=${MAX_STUDY_TITLE} placeholder="e.g. Acts 2:38 — Jesus-name baptism" autofocus>`,
      ),
      field(
        'Description',
        html`<textarea ${noteHabits()} name="description" rows="3" maxlength=${MAX_DESCRIPTION} placeholder="What are you studying here?"></textarea>`,
        '(optional)',
      ),
    ],
    submitLabel: 'Create',
    async submit({ value }, close) {
      const studies = window.JourneyStudies;
      // Without a store or a title nothing is created, and the form stays open.
      if (!studies || !value('title')) return undefined;
      const study = studies.create({ title: value('title'), description: value('description') });
      // The form closes only after the store has kept the study. If that fails, it stays, and what
      // was typed is not lost. The study's dialog opens last, when the form is out of its way.
      if (!(await keepsNew(studies, study.id))) return undefined;
      close();
      openStudy(study.id);
      return undefined;
    },
  });
}
