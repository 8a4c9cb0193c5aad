/*
 * Puts the dashboard's counts, ages and study details into words. Each text goes through `t` with
 * a key and an English wording, and a count of one has a key of its own, since its wording
 * differs.
 */
import type { Study } from '../journey/core/studies';
import { relativeTime } from '../lib/basics/dates';
import { dotted } from '../lib/basics/wording';
import { linkOf } from '../lib/links/resource';
import { t } from '../lib/page/translate';

/**
 * Only exactly 1 takes the singular, so 0 gives “0 chapters” in English.
 */
export const chaptersText = (n: number) =>
  n === 1 ? t('dashboard.count.chapter', '1 chapter') : t('dashboard.count.chapters', '{n} chapters', { n });

export const daysText = (n: number) =>
  n === 1 ? t('dashboard.count.day', '1 day') : t('dashboard.count.days', '{n} days', { n });

export const streakText = (n: number) =>
  n === 1
    ? t('dashboard.hero.streakOne', '1-day streak')
    : t('dashboard.hero.streak', '{n}-day streak', { n });

/**
 * These are functions and not finished texts, so `t` is asked whenever an age is told, not once
 * when the module loads.
 */
const AGES = {
  justNow: () => t('dashboard.ago.now', 'just now'),
  minutes: (n: number) => t('dashboard.ago.minutes', '{n}m ago', { n }),
  hours: (n: number) => t('dashboard.ago.hours', '{n}h ago', { n }),
  days: (n: number) => t('dashboard.ago.days', '{n}d ago', { n }),
};

export const agoText = (when: unknown) => relativeTime(when, { words: AGES });

/**
 * A study without a title is named “Active study”. With 3 items, its line is made of “3 saved
 * items” and the age of its last update.
 */
export function studyTexts({ id, title, items, updated }: Study) {
  const n = items.length;
  const saved =
    n === 1
      ? t('dashboard.study.item', '1 saved item')
      : t('dashboard.study.items', '{n} saved items', { n });
  return {
    name: title || t('dashboard.study.active', 'Active study'),
    line: dotted(saved, agoText(updated)),
    href: linkOf({ type: 'study', id }),
  };
}
