import type { TextEdit } from '../core/references/cards';

export type Format = 'bold' | 'italic' | 'h1' | 'h2' | 'quote' | 'bullet' | 'hr';

const RULE = `\n\n${'─'.repeat(32)}\n\n`;

/** What a formatting button makes of the selection from `start` to `end`. */
export function formatEdit(body: string, start: number, end: number, format: Format): TextEdit {
  const selected = body.slice(start, end);
  const put = (text: string, closing = '') => ({
    start,
    end,
    text: text + closing,
    caret: start + text.length,
  });
  switch (format) {
    case 'bold':
      return put(`**${selected || 'bold text'}`, '**');
    case 'italic':
      return put(`_${selected || 'italic text'}`, '_');
    case 'h1':
      return headingEdit(body, start, end, '# ');
    case 'h2':
      return headingEdit(body, start, end, '## ');
    case 'quote':
      return put(`> ${(selected || 'quoted text').replaceAll('\n', '\n> ')}`);
    case 'bullet':
      return put(`• ${selected.replaceAll('\n', '\n• ')}`);
    case 'hr':
      return put(RULE);
  }
}

/** Makes a heading of the selected line. One that is a heading changes its level, rather than gathering marks. */
function headingEdit(body: string, from: number, to: number, mark: string): TextEdit {
  const start = body.slice(0, from).lastIndexOf('\n') + 1;
  const end = `${body}\n`.indexOf('\n', to);
  const text = mark + body.slice(start, end).replace(/^#+[^\S\n]*/, '');
  return { start, end, text, caret: start + text.length };
}
