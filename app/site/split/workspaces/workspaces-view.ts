/*
 * Builds the contents of the workspaces dialog: a field with the link, a form to save under a
 * name, and the saved list. It holds no state. The list and the link come in as arguments, and
 * each click goes out through the actions, whose owner then draws anew. The typed name isn't
 * handed to `save`, which finds the field by its id `ws-name`, so that id must stay the same in
 * both places.
 */
import { dotted } from '../../lib/basics/wording';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { noneYet } from '../../lib/ui/none-yet';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import type { SplitLayout } from '../core/layout';
import { MAX_NAME_LENGTH, type SplitWorkspace } from '../core/workspaces';
import { toolNameForUrl } from '../layout/tools';

interface WorkspaceActions {
  save(): void;
  restore(workspace: SplitWorkspace): void;
  remove(id: string): void;
  /** Copies the link to this layout, or else to the present one. */
  copyLink(layout?: SplitLayout): void;
  close(): void;
}

export function workspacesView(list: SplitWorkspace[], link: string, actions: WorkspaceActions) {
  // Reached by the Save button and by Enter in the name field. Without `preventDefault` the
  // browser would send the form and load the page anew.
  const submit = (event: Event) => {
    event.preventDefault();
    actions.save();
  };
  // The newest come first. `toSorted` makes a new array, so the caller's list keeps its own order.
  const rows = list.toSorted((a, b) => b.ts - a.ts).map((workspace) => rowView(workspace, actions));
  return html`<div class="ws-box hub-modal" @click=${ignoreSecondClick}>
    <div class="hub-modal-head">
      <h2>Workspaces</h2>
      ${closeButtonView(actions.close, { label: 'Close workspaces' })}
    </div>
    <div class="hub-modal-body hub-stack">
      <section>
        <h3><label for="ws-url">Shareable layout link</label></h3>
        <div class="hub-field-row">
          <input id="ws-url" readonly .value=${link} @focus=${(event: Event) => (event.target as HTMLInputElement).select()}>
          <button type="button" @click=${() => actions.copyLink()}>Copy layout link</button>
        </div>
        <p class="hub-hint" ?hidden=${!HAS_WEBSITE}>Anyone who opens this link lands in this exact layout.</p>
      </section>
      <form @submit=${submit}>
        <h3><label for="ws-name">Save current layout</label></h3>
        <div class="hub-field-row">
          <input id="ws-name" placeholder="e.g. Acts study" maxlength=${MAX_NAME_LENGTH} autocomplete="off" autofocus>
          <button class="hub-btn-primary">Save</button>
        </div>
      </form>
      <section>
        <h3>Saved</h3>
        ${
          rows.length > 0
            ? html`<ul class="ws-list hub-list">${rows}</ul>`
            : noneYet('No saved workspaces yet. Save the current layout to reuse it later.', {
                compact: true,
              })
        }
      </section>
    </div>
  </div>`;
}

function rowView(workspace: SplitWorkspace, actions: WorkspaceActions) {
  // Opening and linking need the layout fields and so get the whole workspace, while deleting
  // needs just the id.
  return html`<li class="hub-row">
    <div class="hub-row-main">
      <p class="hub-title">${workspace.name}</p>
      <small>${summaryOf(workspace)}</small>
    </div>
    <button type="button" class="hub-btn-small" @click=${() => actions.restore(workspace)}>Open</button>
    <button type="button" class="hub-btn-text" @click=${() => actions.copyLink(workspace)}>Link</button>
    <button type="button" class="hub-btn-text hub-danger" @click=${() => actions.remove(workspace.id)}>Delete</button>
  </li>`;
}

/**
 * With `r` at 60 the shares read "60/40%". The part about the link is `false` while the panes are
 * linked, and text only when they aren't.
 */
function summaryOf({ L, R, r, link, orient }: SplitLayout): string {
  const tools = [L, R].map((address) => phrase(toolNameForUrl(address))).join(' + ');
  return dotted(tools, `${r}/${100 - r}%`, !link && phrase('link off'), orient);
}
