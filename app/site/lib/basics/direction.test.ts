/*
 * Checks how mixed Hebrew and English text gets its direction: for a single line, for a plain
 * field, and for lines taken together. For a field, undefined leaves each line to its own first
 * letter.
 */
import { expect, test } from 'vitest';
import { directionOf, directionOfField, directionOfLines } from './direction';

test.each([
  ['תקוה means hope', 'ltr'],
  ['שמע ישראל (Deuteronomy 6:4)', 'rtl'],
  ['קול דממה דקה (1 Kings 19:12) is a voice of thin silence.', 'ltr'],
  ['בית־אל means house of God', 'ltr'],
  ['Psalm 121:4: הנה לא ינום ולא יישן', 'ltr'],
  ['Hebrew: שמע ישראל יהוה אלהינו', 'ltr'],
  ['shalomשלום', 'ltr'],
  ['Isaiah heard: קדוש קדוש קדוש יהוה צבאות', 'ltr'],
])(
  'a line runs as most of its words do, but for an English one that quotes Hebrew: %s',
  (text, direction) => {
    // "שמע ישראל (Deuteronomy 6:4)" has two Hebrew words of three and runs from the right; "Isaiah
    // heard" stays left despite five of seven, because its first word is English.
    expect(directionOf(text)).toBe(direction);
  },
);

test.each([
  ['Grace\nand truth', undefined],
  ['שָׁלוֹם means more than peace.', 'ltr'],
  ['שְׁמַע יִשְׂרָאֵל', undefined],
  ['Grace\nשְׁמַע יִשְׂרָאֵל', undefined],
  ['Peace:\nשָׁלוֹם is wholeness.\nחֶסֶד is love.\nשְׁמַע יִשְׂרָאֵל', 'ltr'],
  ['תקוה means hope\nקוי יהוה יחליפו כח\nיעלו אבר כנשרים', 'ltr'],
  ['1. Hope\n2. קוי יהוה', 'ltr'],
  ['1. אברהם\n2. יצחק', undefined],
  ['Peace\n- שלום', 'ltr'],
  ['Genesis 1\nבראשית ברא אלהים.\n- שלום', undefined],
  ['- Peace\nבראשית ברא אלהים.\n- שלום', 'ltr'],
  ['Isaiah: קָדוֹשׁ קָדוֹשׁ קָדוֹשׁ\nשְׁמַע יִשְׂרָאֵל', undefined],
])('a plain field shows %j: %s', (text, direction) => {
  // In "1. Hope" above a Hebrew second point, the English point leads, so the whole field becomes
  // 'ltr'.
  expect(directionOfField(text)).toBe(direction);
});

test.each([
  ['שְׁמַע יִשְׂרָאֵל\nHear, O Israel', 'ltr'],
  ['שְׁמַע יִשְׂרָאֵל\nיְהוָה אֶחָד\nHear', 'rtl'],
  ['1 2', undefined],
])('lines that stand together run in one direction: %j', (text, direction) => {
  // One Hebrew line of two is no majority, so the result is 'ltr'.
  expect(directionOfLines(text)).toBe(direction);
});
