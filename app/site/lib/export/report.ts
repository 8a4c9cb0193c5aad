import { type PrintedDocument, printDocument } from '../ui/print';
import css from './report.css';

/** Prints a sermon or a piece of research, in the look that those have in common. Its own styles come last. */
export function printReport(report: PrintedDocument): Promise<void> {
  return printDocument({ ...report, styles: css + (report.styles ?? '') });
}
