import { escapeHtml } from '../lib/basics/markup';
import { showNotice } from '../lib/ui/overlays/notice';
import { joinEmails, type MailAddress, parseAddressList } from '../web-pages/mail/addresses';
import { fmtFullTime, fmtRelativeTime, labelList, threadSubject } from '../web-pages/mail/wording';

/** What the website's mailbox pages have in common. Whatever it is given, it gives a text or a list. */
export interface QvMailUtils {
  /** Text made safe for markup. */
  esc(value: unknown): string;
  fmtRelativeTime(when: unknown): string;
  fmtFullTime(when: unknown): string;
  parseAddressList(list: unknown): MailAddress[];
  joinEmails(list: unknown): string;
  threadSubject(subject: unknown): string;
  labelList(labels: unknown): string[];
  /** On a page without the common notice, the type becomes a class: `hub-toast-error`. */
  toast(message: string, type?: string): void;
}

declare global {
  interface Window {
    QvMailUtils?: QvMailUtils;
  }
}

const TOAST_MS = 2600;

function toast(message: string, type?: string): void {
  if (window.Hub) {
    window.Hub.toast(message);
    return;
  }
  showNotice(message, TOAST_MS);
  const notice = document.querySelector('.hub-toast');
  if (notice) notice.className = ['hub-toast', type && `hub-toast-${type}`, 'show'].filter(Boolean).join(' ');
}

window.QvMailUtils ??= {
  esc: (value) => escapeHtml(String(value ?? '')),
  fmtRelativeTime: (when) => fmtRelativeTime(when),
  fmtFullTime,
  parseAddressList,
  joinEmails,
  threadSubject,
  labelList,
  toast,
};
