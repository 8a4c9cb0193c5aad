/*
 * Draws a small mailbox from sample mails, with senders, subjects, labels and times all passed
 * through the shared mail helpers. Below it, a field of recipients is parsed again at each
 * keystroke and its addresses are shown as chips. The field's text lives in one module variable,
 * and the whole page is drawn anew whenever it changes.
 */
import { DAY } from '../../lib/basics/dates';
import { elementById, fieldValue, html, render } from '../../lib/page/page';

/**
 * Ages are milliseconds before now: 240_000 is four minutes.
 */
const mails = [
  {
    from: '"Lee, Anna" <Anna@Example.org>',
    subject: 'Re: FWD: re: Sunday’s outline',
    labels: 'Sermon, sermon, Draft',
    age: 240_000,
  },
  { from: 'ben@example.org', subject: 'Ruth, the second evening', labels: 'Study', age: DAY },
  { from: 'Clara <clara@example.org>', subject: 'Re: Reading plan', labels: '', age: 500 * DAY },
];
/**
 * Holds a comma inside a quoted name, which a plain split at commas would break, and one address
 * twice in different case.
 */
let recipients = '"Lee, Anna" <anna@example.org>, ben@example.org, ANNA@example.org';

function draw(): void {
  const mail = window.QvMailUtils;
  if (!mail) return;
  const rows = mails.map(({ from, subject, labels, age }) => {
    const [sender] = mail.parseAddressList(from);
    // Reckoned afresh at each drawing, so a mail keeps its age however long the page stays open.
    const time = Date.now() - age;
    return html`<li class="hub-row">
      <div class="hub-row-main">
        <strong>${mail.threadSubject(subject)}</strong> <small>${sender?.name || sender?.email}</small>
        ${mail.labelList(labels).map((label) => html`<span class="hub-chip">${label}</span>`)}
      </div>
      <time title=${mail.fmtFullTime(time)}>${mail.fmtRelativeTime(time)}</time>
    </li>`;
  });
  // The text is stored before drawing, since draw() reads both the field's value and the chips
  // from it.
  const type = (event: Event) => {
    recipients = fieldValue(event);
    draw();
  };
  const found = mail.parseAddressList(recipients);
  render(
    html`<header class="hub-page-head"><h1>Inbox</h1></header>
      <ul class="hub-list">${rows}</ul>
      <section class="hub-stack">
        <label class="hub-field">To <input .value=${recipients} @input=${type}></label>
        <p class="hub-chips">
          ${found.map(({ name, email }) => html`<span class="hub-chip">${name && `${name} · `}${email}</span>`)}
        </p>
        <p class="hub-actions">
          <button type="button" class="hub-btn-primary" @click=${() => mail.toast(`To ${mail.joinEmails(found)}`)}>
            Show the addresses
          </button>
        </p>
      </section>`,
    elementById('mailPage'),
  );
}

draw();
