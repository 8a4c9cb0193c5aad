/*
 * Starts the split view's pane bus as soon as it loads.
 */
import { startPaneBus } from '../split/pane-bus/pane-bus';

startPaneBus();
