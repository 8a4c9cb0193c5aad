/*
 * Hands the icon upgrade to whenParsed, since it needs document.body.
 */
import { whenParsed } from '../lib/page/page';
import { drawIcons } from './icons/upgrade';

whenParsed(drawIcons);
