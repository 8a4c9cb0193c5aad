import { whenParsed } from '../lib/page/page';
import { keepPanelInRail } from '../research/dr-reader-panel/rail';

whenParsed(keepPanelInRail);
