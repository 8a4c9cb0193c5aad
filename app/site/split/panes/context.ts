import type { PaneReaderRef } from '../core/fragment';
import type { Side } from '../core/layout';
import { layout } from '../layout/live-layout';
import { toolForUrl } from '../layout/tools';
import { readerRefIn } from './frames';
import { getActiveSide } from './panes';

export interface PaneContext {
  side: Side;
  /** The tool's key in the catalog, else the first folder of its address. */
  tool: string;
  toolName: string;
  url: string;
}

/** What the user is looking at: the active pane's tool and, where that is the reader, its place. */
export interface SplitContext extends Omit<PaneContext, 'side'>, Partial<PaneReaderRef> {
  type: 'split' | 'reader';
  activeSide: Side;
  left: PaneContext;
  right: PaneContext;
  reader?: PaneReaderRef;
}

export function getContext(): SplitContext {
  const { side: activeSide, ...active } = paneContext(getActiveSide());
  const context = { activeSide, ...active, left: paneContext('L'), right: paneContext('R') };
  const reader = active.tool === 'reader' ? readerRefIn(activeSide) : undefined;
  return reader ? { type: 'reader', ...context, ...reader, reader } : { type: 'split', ...context };
}

function paneContext(side: Side): PaneContext {
  const url = layout()[side];
  const { key, name } = toolForUrl(url);
  return { side, tool: key, toolName: name, url };
}
