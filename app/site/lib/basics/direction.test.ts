import { expect, test } from 'vitest';
import { directionOfField } from './direction';

test.each([
  ['Grace\nand truth', undefined],
  ['שָׁלוֹם means more than peace.', 'ltr'],
  ['שְׁמַע יִשְׂרָאֵל', undefined],
  ['Grace\nשְׁמַע יִשְׂרָאֵל', undefined],
  ['Peace:\nשָׁלוֹם is wholeness.\nחֶסֶד is love.\nשְׁמַע יִשְׂרָאֵל', 'ltr'],
  ['Isaiah: קָדוֹשׁ קָדוֹשׁ קָדוֹשׁ\nשְׁמַע יִשְׂרָאֵל', undefined],
])('a plain field shows %j: %s', (text, direction) => {
  expect(directionOfField(text)).toBe(direction);
});
