/**
 * The drawings for `icon`. A script carries only those that it names. One that is missing comes from lucide by one
 * more line, which names its file: through the package's index the build would read thousands.
 */
export { default as archive } from 'lucide/dist/esm/icons/archive.mjs';
export { default as arrowLeft } from 'lucide/dist/esm/icons/arrow-left.mjs';
export { default as swap } from 'lucide/dist/esm/icons/arrow-left-right.mjs';
export { default as arrowRight } from 'lucide/dist/esm/icons/arrow-right.mjs';
export { default as bell } from 'lucide/dist/esm/icons/bell.mjs';
export { default as check } from 'lucide/dist/esm/icons/check.mjs';
export { default as chevronDown } from 'lucide/dist/esm/icons/chevron-down.mjs';
export { default as chevronLeft } from 'lucide/dist/esm/icons/chevron-left.mjs';
export { default as chevronRight } from 'lucide/dist/esm/icons/chevron-right.mjs';
export { default as chevronUp } from 'lucide/dist/esm/icons/chevron-up.mjs';
export { default as alert } from 'lucide/dist/esm/icons/circle-exclamation-point.mjs';
export { default as clock } from 'lucide/dist/esm/icons/clock.mjs';
export { default as columns } from 'lucide/dist/esm/icons/columns-2.mjs';
export { default as compass } from 'lucide/dist/esm/icons/compass.mjs';
export { default as more } from 'lucide/dist/esm/icons/ellipsis.mjs';
export { default as externalLink } from 'lucide/dist/esm/icons/external-link.mjs';
export { default as file } from 'lucide/dist/esm/icons/file-text.mjs';
export { default as folder } from 'lucide/dist/esm/icons/folder.mjs';
export { default as globe } from 'lucide/dist/esm/icons/globe.mjs';
export { default as grip } from 'lucide/dist/esm/icons/grip-vertical.mjs';
export { default as highlighter } from 'lucide/dist/esm/icons/highlighter.mjs';
export { default as inbox } from 'lucide/dist/esm/icons/inbox.mjs';
export { default as info } from 'lucide/dist/esm/icons/info.mjs';
export { default as keyboard } from 'lucide/dist/esm/icons/keyboard.mjs';
export { default as languages } from 'lucide/dist/esm/icons/languages.mjs';
export { default as layers } from 'lucide/dist/esm/icons/layers.mjs';
export { default as grid } from 'lucide/dist/esm/icons/layout-grid.mjs';
export { default as library } from 'lucide/dist/esm/icons/library.mjs';
export { default as link } from 'lucide/dist/esm/icons/link.mjs';
export { default as list } from 'lucide/dist/esm/icons/list.mjs';
export { default as filter } from 'lucide/dist/esm/icons/list-filter.mjs';
export { default as mail } from 'lucide/dist/esm/icons/mail.mjs';
export { default as mapPin } from 'lucide/dist/esm/icons/map-pin.mjs';
export { default as message } from 'lucide/dist/esm/icons/message-square.mjs';
export { default as pencil } from 'lucide/dist/esm/icons/pencil.mjs';
export { default as plus } from 'lucide/dist/esm/icons/plus.mjs';
export { default as printer } from 'lucide/dist/esm/icons/printer.mjs';
export { default as refresh } from 'lucide/dist/esm/icons/refresh-cw.mjs';
export { default as route } from 'lucide/dist/esm/icons/route.mjs';
export { default as rows } from 'lucide/dist/esm/icons/rows-2.mjs';
export { default as send } from 'lucide/dist/esm/icons/send.mjs';
export { default as shield } from 'lucide/dist/esm/icons/shield.mjs';
export { default as settings } from 'lucide/dist/esm/icons/sliders-horizontal.mjs';
export { default as star } from 'lucide/dist/esm/icons/star.mjs';
export { default as tag } from 'lucide/dist/esm/icons/tag.mjs';
export { default as target } from 'lucide/dist/esm/icons/target.mjs';
export { default as trash } from 'lucide/dist/esm/icons/trash.mjs';
export { default as upload } from 'lucide/dist/esm/icons/upload.mjs';
export { default as close } from 'lucide/dist/esm/icons/x.mjs';

// Our own are one family: some 3 units of air around them, outer corners of radius 2, and hardly a gap narrower than
// a stroke, so that they stay clear at 16 pixels.
export const barChart = 'M4 4v14a2 2 0 0 0 2 2h14M9 16v-3.5M14 16V7M19 16v-6';
/**
 * `icon` puts such a string into a single path, where M lifts the pen. The A has its top at 12,
 * midway between the cover's edges at 5 and 19. Its crossbar begins with an M of its own, so it
 * must be moved along with the legs.
 */
export const bookA =
  'M7.5 3H18a1 1 0 0 1 1 1v16a1 1 0 0 1-1 1H7.5A2.5 2.5 0 0 1 5 18.5v-13A2.5 2.5 0 0 1 7.5 3ZM5 18.5A2.5 2.5 0 0 1 7.5 16H19M9.2 13 12 6.2l2.8 6.8M10.2 11h3.6';
/**
 * The halves mirror each other about x = 12: a curve that is altered on one side has to be altered
 * on the other. A second decimal point begins a new number, so `6.2.8` is 6.2 and 0.8.
 */
export const bookOpen =
  'M12 7C10.2 5.3 7.5 4.5 4 4.5a1 1 0 0 0-1 1V17a1 1 0 0 0 1 1c3.5 0 6.2.8 8 2.5M12 7c1.8-1.7 4.5-2.5 8-2.5a1 1 0 0 1 1 1V17a1 1 0 0 1-1 1c-3.5 0-6.2.8-8 2.5M12 7v13.5';
export const bookmark = 'M8 3.5h8a2 2 0 0 1 2 2v15l-6-4.5-6 4.5v-15a2 2 0 0 1 2-2Z';
/**
 * `drawn-sign.ts` spells out the same path for its calendar sign, so a change here doesn't reach
 * that one.
 */
export const calendar =
  'M6 4.5h12a2 2 0 0 1 2 2V18a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2V6.5a2 2 0 0 1 2-2ZM4 9.5h16M8.5 3v3M15.5 3v3';
/**
 * The sheet behind stays open, from 5.5,15 round to 15,5.5. Nothing is filled, so a whole outline
 * would show through the sheet in front.
 */
export const copy =
  'M11 9h7.5a2 2 0 0 1 2 2v7.5a2 2 0 0 1-2 2H11a2 2 0 0 1-2-2V11a2 2 0 0 1 2-2ZM5.5 15a2 2 0 0 1-2-2V5.5a2 2 0 0 1 2-2H13a2 2 0 0 1 2 2';
export const download = 'M12 4v11M7.5 10.5 12 15l4.5-4.5M4 17v1a2 2 0 0 0 2 2h12a2 2 0 0 0 2-2v-1';
/**
 * One unbroken stroke: up the pole to 4.5, round the cloth, and back to the pole at 12.5.
 */
export const flag = 'M6.5 20.5v-16h11l-2.5 4 2.5 4h-11';
/** An open book, and the spark that its style may find as the last path. */
export const guide = [
  [
    'path',
    {
      d: 'M12 11.5c-1.8-1.5-4.5-2.2-8-2.2a1 1 0 0 0-1 1v7.9a1 1 0 0 0 1 1c3.5 0 6.2.6 8 2.1M12 11.5c1.8-1.5 4.5-2.2 8-2.2a1 1 0 0 1 1 1v7.9a1 1 0 0 1-1 1c-3.5 0-6.2.6-8 2.1M12 11.5v9.8',
    },
  ],
  ['path', { d: 'M12 1.8 12.9 4.1 15.2 5 12.9 5.9 12 8.2 11.1 5.9 8.8 5 11.1 4.1Z', fill: 'currentColor' }],
] as const;
/**
 * The uprights lean 2 units to the left on their way down, and the lower bar begins and ends half
 * a unit further left to go with them.
 */
export const hash = 'M9.5 4 7.5 20M16.5 4l-2 16M4.5 9H20M4 15h15.5';
/**
 * The first flag, 1, has the arc take the long way round, leaving its gap at the left between 9.5
 * and 16. Its centre comes out at about 12,12, where the hands meet.
 */
export const history = 'M4 4.5v5h5M4.4 9.5a8 8 0 1 1 .7 6.5M12 7.5V12l3 2';
export const lock =
  'M7 10.5h10a2 2 0 0 1 2 2v6a2 2 0 0 1-2 2H7a2 2 0 0 1-2-2v-6a2 2 0 0 1 2-2ZM8 10.5v-3a4 4 0 0 1 8 0v3M12 14.5v2';
/**
 * Body and keyhole are those of `lock`, so one can take the other's place without a jump. The
 * shackle's left leg is a unit longer, and its right one is missing.
 */
export const lockOpen =
  'M7 10.5h10a2 2 0 0 1 2 2v6a2 2 0 0 1-2 2H7a2 2 0 0 1-2-2v-6a2 2 0 0 1 2-2ZM8 10.5v-4a4 4 0 0 1 7.5-2M12 14.5v2';
/**
 * The folds must end on the bends of the outline: at x = 9 from 4 to 17.3, at x = 15 from 6.7 to
 * 20.
 */
export const map =
  'M9 4 4.2 6.2A2 2 0 0 0 3 8v10.5a1 1 0 0 0 1.4.9L9 17.3l6 2.7 4.8-2.2A2 2 0 0 0 21 16V5.5a1 1 0 0 0-1.4-.9L15 6.7 9 4ZM9 4v13.3M15 6.7V20';
export const maximize =
  'M4 9V6a2 2 0 0 1 2-2h3M15 4h3a2 2 0 0 1 2 2v3M20 15v3a2 2 0 0 1-2 2h-3M9 20H6a2 2 0 0 1-2-2v-3';
export const menu = 'M4 6.5h16M4 12h16M4 17.5h16';
export const notebook =
  'M8 3h9.5a2 2 0 0 1 2 2v14a2 2 0 0 1-2 2H8a2 2 0 0 1-2-2V5a2 2 0 0 1 2-2ZM4 7.5h4M4 12h4M4 16.5h4M12 7.5h3.5';
/**
 * The divider runs the frame's full height, 4.5 to 19.5. `panelRight` differs only in having it at
 * 15 instead of 9, equally far from the middle.
 */
export const panelLeft =
  'M5 4.5h14a2 2 0 0 1 2 2v11a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2v-11a2 2 0 0 1 2-2ZM9 4.5v15';
export const panelRight =
  'M5 4.5h14a2 2 0 0 1 2 2v11a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2v-11a2 2 0 0 1 2-2ZM15 4.5v15';
export const pin = 'M8 3.5h8M9.5 3.5V9l-3.5 5.5h12L14.5 9V3.5M12 14.5V21';
/**
 * Two half circles, since an arc that ends where it starts draws nothing. The handle begins at
 * 15.2,15.2, some 6.6 units from the centre at 10.5,10.5, and so on the rim.
 */
export const search = 'M17 10.5a6.5 6.5 0 1 1-13 0 6.5 6.5 0 0 1 13 0ZM15.2 15.2 20 20';
export const share = 'M12 15V3.5M7.5 8 12 3.5 16.5 8M5 12.5v6a2 2 0 0 0 2 2h10a2 2 0 0 0 2-2v-6';
export const sparkles =
  'M10 5.5 11.9 11.1 17.5 13 11.9 14.9 10 20.5 8.1 14.9 2.5 13 8.1 11.1ZM18.5 3v5M16 5.5h5';
export const speaker = 'M5 9.5h3l4.5-4v13L8 14.5H5ZM16 9a4.5 4.5 0 0 1 0 6M18.5 6.5a8 8 0 0 1 0 11';
/**
 * The numbers after the first arc are a second one, which leads back to the start. Its ends are
 * 9.9 units apart, so a radius below 4.95 couldn't span them and would be scaled up.
 */
export const sunMoon = 'M10.5 6.5a7 7 0 1 0 7 7 5 5 0 0 1-7-7ZM15.5 5V3M19 8.5h2M18 6l1.5-1.5';
export const user =
  'M15.75 7.75a3.75 3.75 0 1 1-7.5 0 3.75 3.75 0 0 1 7.5 0ZM4.5 20.5c0-3.6 3.2-6 7.5-6s7.5 2.4 7.5 6';
/**
 * Of the person behind, only the right side of head and shoulder is drawn, as the front figure
 * would be crossed by the rest.
 */
export const users =
  'M12.25 7.75a3.25 3.25 0 1 1-6.5 0 3.25 3.25 0 0 1 6.5 0ZM2.5 19.5c0-3.2 2.8-5.5 6.5-5.5s6.5 2.3 6.5 5.5M15.5 4.7a3.25 3.25 0 0 1 0 6.1M18.5 14.7c1.9.9 3 2.6 3 4.8';
