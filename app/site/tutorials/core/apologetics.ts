/*
 * Lays out the tour of the trainer as data: a centred welcome, eight panels one after another, and
 * a closing card. The engine walks the steps by their index and keeps that index as the user's
 * place, so putting a step in or moving one shifts the place of anybody who is midway. The page
 * key must be the one that toolPage gives for the url. Otherwise the engine would open that
 * address and then, taking it for another page, not show the tour there.
 */
import { besideRail, closing, overview, step } from './steps';
import type { TutorialTrack } from './tracks';

/**
 * Points at a panel by its data-panel value, with the card on the free side of a left rail. For
 * 'dashboard' the selector is [data-panel="dashboard"] and the placement is 'right', which
 * replaces the 'bottom' that step sets by itself. Narrow windows get 'bottom'.
 */
const panel = (title: string, name: string, body: string) =>
  step(title, `[data-panel="${name}"]`, body, { placement: besideRail.left, mobilePlacement: 'bottom' });

/** The trainer is a page of the website. */
export const apologetics: TutorialTrack = {
  title: 'Apologetics Trainer',
  subtitle: 'Study, build, and practice the biblical case',
  category: 'Research',
  icon: '⚖',
  minutes: 7,
  page: 'apologetics',
  url: '/apologetics/',
  steps: [
    overview(
      'The free library',
      '#cat-auth-gate',
      'Everybody may read the arguments collected here. If you sign in, your progress, your cases and your practice are kept for you; this tour is the same either way.',
    ),
    panel(
      'War Room',
      'dashboard',
      'This is where you see how your training stands and what to take up next. Come back here whenever you have lost the thread.',
    ),
    panel(
      'Doctrine Map',
      'doctrine-map',
      'Choose a doctrine, and compare what different Christians teach about it. Each position names the passages on which it rests, so that you can judge for yourself.',
    ),
    panel(
      'Debate Paths',
      'debate-paths',
      'Follow one question as a conversation: a claim, its evidence, an objection and the reply. So you know what is coming before somebody asks you.',
    ),
    panel(
      'Argument Lab',
      'argument-lab',
      'Take an argument apart into what it assumes, what it shows and what follows. A weak link is easier to see here than in the middle of a talk.',
    ),
    panel(
      'Scripture Arsenal',
      'passage-panel',
      'For each doctrine, you find the passages that matter most. Learn a few of them well, with what stands before and after, and you seldom need the others.',
    ),
    panel(
      'Case Builder and Notebook',
      'case-builder',
      'Put your own case together from the claims and verses that convince you. What you still want to think about goes into the notebook beside it.',
    ),
    panel(
      'Practice with AI',
      'ai-debate',
      'Defend your case against an opponent who never tires and never takes offence. You see afterwards which answers held, and which you should prepare again.',
    ),
    panel(
      'Camps, Observatory, Arena',
      'camps',
      'The camps train one subject for several days, and the observatory shows who holds which view. When you feel ready, the arena asks you questions against the clock.',
    ),
    closing(
      'Begin with one doctrine that people really ask you about. A case that you can give in your own words is worth more than ten that you have read.',
    ),
  ],
};
