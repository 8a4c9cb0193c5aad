/*
 * Ties the icon names that the chooser returns to the drawings that the upgrade renders.
 */
import * as icons from '../../lib/ui/icons';

/** The drawings that take the place of symbols. */
export const drawings = {
  'book-open': icons.bookOpen,
  hash: icons.hash,
  map: icons.map,
  users: icons.users,
  sparkles: icons.sparkles,
  menu: icons.menu,
  search: icons.search,
  'sun-moon': icons.sunMoon,
  user: icons.user,
  'panel-right': icons.panelRight,
  bookmark: icons.bookmark,
  notebook: icons.notebook,
  'bar-chart': icons.barChart,
  pin: icons.pin,
  lock: icons.lock,
  'lock-open': icons.lockOpen,
  history: icons.history,
  maximize: icons.maximize,
  copy: icons.copy,
  'book-a': icons.bookA,
  download: icons.download,
};

/**
 * Taken from the keys above, so a name in the chooser's tables that has no drawing here fails type
 * checking.
 */
export type IconName = keyof typeof drawings;
