/*
 * Calls keepPanelInRail once, when the module is loaded.
 */
import { keepPanelInRail } from '../research/dr-reader-panel/rail';

keepPanelInRail();
