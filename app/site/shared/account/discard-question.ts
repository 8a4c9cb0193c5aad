import { addStyle, html, render } from '../../lib/page';
import css from './dialog/dialog.css';
import { syncedTools } from './tools';

/**
 * Asks whether a sign-out may throw away changes of these tools that couldn't be saved. Whatever isn't a plain yes
 * keeps the user signed in.
 */
export function askToDiscard(tools: string[]): Promise<boolean> {
  addStyle('acct-dialog-style', css);
  const question = document.createElement('dialog');
  question.className = 'acct-overlay open';
  question.role = 'alertdialog';
  question.setAttribute('aria-labelledby', 'acctDiscardTitle');
  question.setAttribute('aria-describedby', 'acctDiscardText');
  render(questionView(tools.map(titleOf)), question);
  document.body.append(question);
  question.showModal();
  return new Promise((resolve) => {
    question.addEventListener('close', () => {
      question.remove();
      resolve(question.returnValue === 'discard');
    });
  });
}

function questionView(titles: string[]) {
  return html`<div class="acct-modal">
    <h2 id="acctDiscardTitle">Some changes aren't saved</h2>
    <div id="acctDiscardText">
      <p>They are only on this device so far. If you sign out now, you lose what is new in:</p>
      <ul>${titles.map((title) => html`<li>${title}</li>`)}</ul>
    </div>
    <form method="dialog">
      <button class="hub-btn-primary" value="stay" autofocus>Stay signed in</button>
      <button class="hub-btn-danger" value="discard">Sign out and lose them</button>
    </form>
  </div>`;
}

function titleOf(tool: string): string {
  return syncedTools.find(({ name }) => name === tool)?.title ?? tool;
}
