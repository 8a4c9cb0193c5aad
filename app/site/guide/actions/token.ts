/** What is left of a guide's reply, and the one action that it asks for. */
export interface ParsedReply {
  cleanReply: string;
  actionType: string | null;
  actionParams: ActionParams;
}

export type ActionParams = Record<string, string>;

const TOKEN = /\[ACTION:([^\]]+)\]/g;
/** A fence's first line may name a language. */
const FENCED = /```(?:[^\n`]*\n)?([\s\S]*?)```/g;
const QUOTED_PARAM = /(\w+)=["'“‘]([^"'”’]*)["'”’]/g;
const BARE_PARAM = /(\w+)=([^\s"'“”‘’\]]+)/g;

/**
 * A reply may end in `[ACTION:navigate_reader ref="John 3:16"]`. The last such token counts, even where the model has
 * put it between the marks of code; what follows it is dropped, and any before it are text.
 */
export function parseAction(reply: string): ParsedReply {
  const plain = reply.replace(FENCED, '$1').replace(/`(\[ACTION:[^\]]+\])`/g, '$1');
  const token = [...plain.matchAll(TOKEN)].at(-1);
  if (!token) return { cleanReply: reply, actionType: null, actionParams: {} };
  const [, content = ''] = token;
  const [actionType = '', ...rest] = content.trim().split(' ');
  return {
    cleanReply: plain.slice(0, token.index).trim(),
    actionType,
    actionParams: paramsIn(rest.join(' ')),
  };
}

function paramsIn(text: string): ActionParams {
  const params = new Map<string, string>();
  for (const [, key = '', value = ''] of text.matchAll(QUOTED_PARAM)) params.set(key, value);
  for (const [, key = '', value = ''] of text.matchAll(BARE_PARAM))
    if (!params.get(key)) params.set(key, value);
  return Object.fromEntries(params);
}
