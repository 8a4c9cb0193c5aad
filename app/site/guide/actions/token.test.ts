/*
 * Runs `parseAction` over a table of replies, covering quoted, curly-quoted and bare parameters,
 * code marks, several tokens and none.
 */
import { expect, test } from 'vitest';
import { parseAction } from './token';

// The expected list gives the clean reply, the action's type and its parameters. In `b="" b=2` the
// quoted value is empty, so the bare one takes its place and `b` is “2”.
test.each([
  [
    'It is a gift. [ACTION:navigate_reader ref="Ephesians 2:8"]',
    ['It is a gift.', 'navigate_reader', { ref: 'Ephesians 2:8' }],
  ],
  ['Here. [ACTION:open_strongs id=G3056] Anything else?', ['Here.', 'open_strongs', { id: 'G3056' }]],
  ['[ACTION:push_verse ref=“Romans 8:28”]', ['', 'push_verse', { ref: 'Romans 8:28' }]],
  // The apostrophe closes the value.
  [`[ACTION:topic_search topic="God's love"]`, ['', 'topic_search', { topic: 'God' }]],
  ['[ACTION:open_notebook] and [ACTION:a b="" b=2]', ['[ACTION:open_notebook] and', 'a', { b: '2' }]],
  ['Look:\n```text\n[ACTION:open_notebook]\n```', ['Look:', 'open_notebook', {}]],
  ['Look: `[ACTION:open_notebook]`', ['Look:', 'open_notebook', {}]],
  ['Look: ```[ACTION:open_notebook]```', ['Look:', 'open_notebook', {}]],
  ['[ACTION:push_verse\nref="John 3:16"]', ['', 'push_verse\nref="John', {}]],
  ['```\ncode\n``` [ACTION:]', ['```\ncode\n``` [ACTION:]', null, {}]],
])('%s', (reply, [cleanReply, actionType, actionParams]) => {
  expect(parseAction(reply)).toEqual({ cleanReply, actionType, actionParams });
});
