import { USER_DATA } from '../app/settings';
import { startAhead } from '../app/shell/browser/ahead';
import { hasDisplay } from '../app/shell/display';

// Nothing comes before the browser, and so the rest is read only now.
if (!hasDisplay || (await startAhead(USER_DATA))) await import('./start-application');
else process.exit();
