/*
 * Shares one tool sheet across the page, keeping any already there.
 */
import { createToolSheet } from './panels/tool-sheet';

window.AtlasTools ??= createToolSheet();
