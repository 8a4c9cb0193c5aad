/*
 * Checks by tables how references are recognised, read, written out again, shortened and compared
 * with what the Bible has. Two ways of reading are held apart: `cutAtRefs` and `cutAtLists` go
 * through running text and leave what is no reference as plain strings, while `readPassages` takes
 * a whole query and gives an empty list for one like "John 3:16 says". Results are mostly turned
 * into text before they are compared, by the small helpers here or by `writePassages`.
 */
import { expect, test } from 'vitest';
import { findBook } from './book-names';
import {
  type CitedReference,
  cutAtLists,
  cutAtRefs,
  firstVerses,
  missingOf,
  readPassages,
  writePassages,
} from './references';

// Blanks can decide: "I Sa" is 1 Samuel, "Isa" is Isaiah, and "is a" is no book. "constructor"
// stands here because plain objects inherit a property of that name, which a lookup by name
// mustn't take for a book.
test.each([
  ['song of  solomon', 'SNG'],
  ['songofsongs', 'SNG'],
  ['jhn', 'JHN'],
  ['1sam.', '1SA'],
  ['1 S', '1SA'],
  ['I Sa', '1SA'],
  ['Isa', 'ISA'],
  ['III John', '3JN'],
  ['iiijohn', '3JN'],
  ['is a', undefined],
  ['Exodo', 'EXO'],
  ['constructor', undefined],
  ['', undefined],
])('"%s" is %s', (name, id) => {
  expect(findBook(name)?.id).toBe(id);
});

type Pieces = (string | CitedReference)[];
/**
 * Shows where a reference was found and how it was understood: "Jude 24" becomes "[JUD 1:24]",
 * with the chapter that the writer left out.
 */
const withMarks = (pieces: Pieces) =>
  pieces.map((one) => (typeof one === 'string' ? one : `[${one.book.id} ${one.spec}]`)).join('');
/**
 * Joins the pieces by the words that were really written, so that a lost or doubled character
 * shows.
 */
const written = (pieces: Pieces) => pieces.map((one) => (typeof one === 'string' ? one : one.text)).join('');

// The surroundings decide what is a reference. "Is 53:5" is one, but "Is 5 enough?" is a question;
// "Luke 7:30 pm" is a time, and "Mark 3 times" a count. "Ruth 21" stays text, as Ruth has no such
// chapter, and of "Acts 2-2000" only "Acts 2" is taken. A comma may lead to a verse, as in "Jn
// 3,16", or belong to a number, as in "Acts 2,000 men". Ranges with the book named twice become
// one piece within a book, but two pieces from one book to another.
test.each([
  ['See John 3:16 and 1 John 4:8.', 'See [JHN 3:16] and [1JN 4:8].'],
  ['Song of\nSolomon 2:1; 1 Cor 13:4 – 7', '[SNG 2:1]; [1CO 13:4-7]'],
  ['Psalm 23, not john 3:16 or Acts 2000', '[PSA 23], not john 3:16 or Acts 2000'],
  ['see John 3:16-18, and 1 John 1:9.', 'see [JHN 3:16-18], and [1JN 1:9].'],
  ['Isaiah 52:13–53:12 and Acts 2:1', '[ISA 52:13-53:12] and [ACT 2:1]'],
  ['"Song 2:1" (Ps 23)', '"[SNG 2:1]" ([PSA 23])'],
  ['See John 3:16; Rom. 8:28; 1John 1:9; Room 5', 'See [JHN 3:16]; [ROM 8:28]; [1JN 1:9]; Room 5'],
  ['1. John 3:16\n2. Jude 24', '1. [JHN 3:16]\n2. [JUD 1:24]'],
  ['Genesis 1:1 – 2 Peter 3:5', '[GEN 1:1] – [2PE 3:5]'],
  ['Genesis 1 John 1:9, Mark 1 John', 'Genesis [1JN 1:9], [MRK 1] John'],
  ['So 12 men. Is 5 enough? Am 3, job 2 men', 'So 12 men. Is 5 enough? Am 3, job 2 men'],
  ['Éx 3:14, Isaias 53 y 1ª Corintios 13. Sal 5 veces', '[EXO 3:14], [ISA 53] y [1CO 13]. Sal 5 veces'],
  ['Genesis 2:4a, John 3:16b-18a; Acts 2:4 a', '[GEN 2:4a], [JHN 3:16b-18a]; [ACT 2:4] a'],
  ['Jude 24-25, Matthew 5–7; Genesis 1-2:3', '[JUD 1:24-25], [MAT 5-7]; [GEN 1-2:3]'],
  ['Genesis 1-2 Peter 3:5, Acts 2 - 3 men, Acts 2-2000', '[GEN 1]-[2PE 3:5], [ACT 2] - 3 men, [ACT 2]-2000'],
  ['Is 53:5, Am 5:24; on Mar 3 at Jn3:16', '[ISA 53:5], [AMO 5:24]; on Mar 3 at [JHN 3:16]'],
  ['Jn 3,16 y Ps 119,105-112', '[JHN 3:16] y [PSA 119:105-112]'],
  ['Gen 1,2 Kings 3; Acts 2,000 men', '[GEN 1],[2KI 3]; [ACT 2],000 men'],
  ['Ps 1,2,3; Mt 5,6-7,9; Jn 3,16,1 Cor 13,4', '[PSA 1],2,3; [MAT 5,6-7,9]; [JHN 3:16],[1CO 13:4]'],
  ['Is 52,13-53,12; Mt 5,3-12.14. Is 5,000 enough?', '[ISA 52:13-53:12]; [MAT 5:3-12,14]. Is 5,000 enough?'],
  [
    'from 1 John 4:7 – 1 John 4:21 to\nJohn 3:16\n- John 3:18',
    'from [1JN 4:7-21] to\n[JHN 3:16]\n- [JHN 3:18]',
  ],
  ['Gen 1:1-Gen 2:3 and Gen 50:24-Ex 1:5', '[GEN 1:1-2:3] and [GEN 50:24]-[EXO 1:5]'],
  ['James 5 minutes late, Ruth 2 cups', 'James 5 minutes late, Ruth 2 cups'],
  ['Ruth 21 today, James 35, Pay Phil 20 dollars', 'Ruth 21 today, James 35, Pay Phil 20 dollars'],
  ['Luke 7:30 pm, Mark 8 a.m., John 3:15-4:30pm', 'Luke 7:30 pm, Mark 8 a.m., John 3:15-4:30pm'],
  ['James 5 o’clock; Mark 10:30 says, in John 3 am I', 'James 5 o’clock; [MRK 10:30] says, in [JHN 3] am I'],
  ['Jude 30 of us, Mark 17:30, 3 John 1:15', 'Jude 30 of us, Mark 17:30, [3JN 1:15]'],
  ['Zach 4:6, Zach 4, Jud 6:12 and Its 5:30', '[ZEC 4:6], Zach 4, [JDG 6:12] and Its 5:30'],
  [
    'John 3 v 16 - 1 John 4:8, Psalm 23 verse 4: and John 3v99',
    '[JHN 3:16] - [1JN 4:8], [PSA 23:4]: and [JHN 3:99]',
  ],
  ['Romans chapter 8, verses 1 to 4 y Juan 3 versículo 16', '[ROM 8:1-4] y [JHN 3:16]'],
  ['Verses 1-4 of Psalm 23; v. 5 in James 1, Jude v. 24', '[PSA 23:1-4]; [JAS 1:5], [JUD 1:24]'],
  ['Luke 3 vs 2 Kings 4; verse 2 of John 3:4', '[LUK 3] vs [2KI 4]; verse 2 of [JHN 3:4]'],
  ['I read Mark 3 times, Acts 2 verses of worship', 'I read Mark 3 times, Acts 2 verses of worship'],
  ['I read Acts 2 verse by verse', 'I read [ACT 2] verse by verse'],
])('the references of %j are found, and nothing of it is lost', (text, marked) => {
  const pieces = cutAtRefs(text);
  expect(withMarks(pieces)).toBe(marked);
  // The marks alone can't prove this, since they hold the tidied numbers: "[SNG 2:1]" looks the
  // same whether or not the line break within "Song of\nSolomon" was kept.
  expect(written(pieces)).toBe(text);
});

// Here the further numbers belong to the piece, too: "Exodus 12:41; 13:21 and 15:1-3" is one
// reference, in which "and" has become a comma. The list has to end before a number that means
// something else: the "12" of "12 men", the "7:30" of a time, or the "2" that begins "2 Kings".
test.each([
  ['Romans 12:1-2, 9 and Psalm 103:1, 8', '[ROM 12:1-2,9] and [PSA 103:1,8]'],
  ['Exodus 12:41; 13:21 and 15:1-3. Rom 8:28,38-39', '[EXO 12:41;13:21,15:1-3]. [ROM 8:28,38-39]'],
  ['Ps 98:1, 2-3, and 5 say: Isaiah 40; 53:5', '[PSA 98:1,2-3,5] say: [ISA 40;53:5]'],
  ['In Matthew 10:1, 12 men; in Acts 1:15, 120', 'In [MAT 10:1], 12 men; in [ACT 1:15], 120'],
  [
    'Acts 2:38, 2 Kings; Acts 2:1, 3,000; Acts 2:1, 7:30 p.m.',
    '[ACT 2:38], 2 Kings; [ACT 2:1], 3,000; [ACT 2:1], 7:30 p.m.',
  ],
  ['Mt 5,3-12; 6,9 y Jn 3,16; 3,000 men', '[MAT 5:3-12;6:9] y [JHN 3:16]; 3,000 men'],
  ['1. John 3:16, 2. John 4:8, 9-12 times', '1. [JHN 3:16], 2. [JHN 4:8], 9-12 times'],
])('of %j a reader who takes up what is named loses no verse, and takes no other number', (text, marked) => {
  const pieces = cutAtLists(text);
  expect(withMarks(pieces)).toBe(marked);
  expect(written(pieces)).toBe(text);
});

// The same sign can mean different things: "Jn 3, 16" is a verse, but "Gen 1, 2" two chapters, and
// "john 3;16" is a verse, but "John 3; 16" two chapters. Open ends are filled in from the Bible:
// "acts 2 42ff" goes on to 2:47, the last verse there, and "Rom 8:39f" stays 8:39, as nothing
// follows in that chapter. Shortened ends are completed, so that "119:105-6" ends at 106. A range
// from one book into the next is split: "Genesis 50:24-Exodus 1:5" ends Genesis at 50:26 and
// begins Exodus at 1:1.
test.each([
  ['john chapter 3 verse 16', 'John 3:16'],
  ['John 3, verses 16 to 18', 'John 3:16-18'],
  ['philippians 4 vs 13', 'Philippians 4:13'],
  ['matthew 5v3', 'Matthew 5:3'],
  ['1. Korinther 13,4', '1 Corinthians 13:4'],
  ['prov 31 10-end', 'Proverbs 31:10-31'],
  ['Prov 31 v 10 to the end; Gen 40 – end', 'Proverbs 31:10-31; Genesis 40-50'],
  ['John 3:36-end', 'John 3:36'],
  ['I Corinthians xiii', '1 Corinthians 13'],
  ['Acts ix. 36-42, Ps. cxix. 105', 'Acts 9:36-42; Psalms 119:105'],
  ['Ps. 22:1; cf. Matt. 27:46/Mark 15:34', 'Psalms 22:1; Matthew 27:46; Mark 15:34'],
  ['Romans, chs 9–11', 'Romans 9-11'],
  ['1 Pet. 2:4–10, esp. v. 9', '1 Peter 2:4-10'],
  ['Romans 8:28 (esp. v. 28), 5:8', 'Romans 8:28; 5:8'],
  ['1 Pet 2:4-10, esp. vv. 5-6, 1 John 4:8', '1 Peter 2:4-10; 1 John 4:8'],
  ['Thessalonians II, 3:10', '2 Thessalonians 3:10'],
  ['Obadiah v. 3', 'Obadiah 1:3'],
  ['psalm one nineteen one oh five', 'Psalms 119:105'],
  ['isiah 53', 'Isaiah 53'],
  ['ecclesiasties 3:1', 'Ecclesiastes 3:1'],
  ['2 corinthans 5:17', '2 Corinthians 5:17'],
  ['songs of solomon 2:4', 'Song of Solomon 2:4'],
  ['song solomon 2:4', 'Song of Solomon 2:4'],
  ['number 6:24', 'Numbers 6:24'],
  ['acts 2 42ff, Rom 8:28 f.', 'Acts 2:42-47; Romans 8:28-29'],
  ['Rom. 8:28ff.', 'Romans 8:28-39'],
  ['Rom 8:39f', 'Romans 8:39'],
  ['the gospel of Mark 4', 'Mark 4'],
  ['first letter to the Corinthians 13', '1 Corinthians 13'],
  ['Salmo 23', 'Psalms 23'],
  ['San Juan, capítulo 3 versículo 16', 'John 3:16'],
  ['Ef 2,8; Sal 23; Hch 2:38', 'Ephesians 2:8; Psalms 23; Acts 2:38'],
  ['Lc 15, Ap 21:4, Stg 1:5, 2 R 4', 'Luke 15; Revelation 21:4; James 1:5; 2 Kings 4'],
  ['1.ª de Pedro 5:7', '1 Peter 5:7'],
  ['Römer 8,28; Matthäus 6, 9-13; Offb 21,4', 'Romans 8:28; Matthew 6:9-13; Revelation 21:4'],
  ['1. Mose 12,1-3 und 5. Mose 6,4; 4. Mos 6', 'Genesis 12:1-3; Deuteronomy 6:4; Numbers 6'],
  ['Roemer Kapitel 8 Vers 28, hebraeer 11, spruche 3', 'Romans 8:28; Hebrews 11; Proverbs 3'],
  ['Jean 3.16; Ésaïe 53; Hebreux 11:1; 1 Rois 18', 'John 3:16; Isaiah 53; Hebrews 11:1; 1 Kings 18'],
  [
    'Jó 3; João 3:16; atos 2; Giovanni 3,16; 1 Corinzi 13',
    'Job 3; John 3:16; Acts 2; John 3:16; 1 Corinthians 13',
  ],
  ['Isaiah 52:13–53:12', 'Isaiah 52:13-53:12'],
  ['Joshua 3-6', 'Joshua 3-6'],
  ['Jude 3-4', 'Jude 1:3-4'],
  ['Rom 8:28, 31', 'Romans 8:28, 31'],
  ['acts 2 and 3', 'Acts 2; 3'],
  ['Gen 1 and 2', 'Genesis 1; 2'],
  ['Jude 1, 3-5; Philemon 1 and 3; 2 Jn 1,5', 'Jude 1:1, 3-5; Philemon 1:1, 3; 2 John 1:5'],
  ['Psalm 103:1, 4, and 8', 'Psalms 103:1, 4, 8'],
  ['Psalm 119:105-6; Psalms 104-6; John 3:16-4', 'Psalms 119:105-106; 104-106; John 3:16'],
  ['Acts 2:38, Romans 8:28 and 1 John 1:9', 'Acts 2:38; Romans 8:28; 1 John 1:9'],
  ['John 3:16; 4:1,3', 'John 3:16; 4:1, 3'],
  ['Rom 8:28; 12', 'Romans 8:28; 12'],
  ['1Cor.10,13', '1 Corinthians 10:13'],
  ['Psalm 119,105', 'Psalms 119:105'],
  ['Mt 5,3–12; Lc 15,11 - 32', 'Matthew 5:3-12; Luke 15:11-32'],
  ['Mt 27,57-28,10; 1 Cor 12,31 – 13,13', 'Matthew 27:57-28:10; 1 Corinthians 12:31-13:13'],
  ['Isaiah 52,13-53,12; Gn 1,1-2,4a', 'Isaiah 52:13-53:12; Genesis 1:1-2:4'],
  ['Mt 5,3-12.14; Ex 12, 1-8. 11-14', 'Matthew 5:3-12, 14; Exodus 12:1-8, 11-14'],
  ['Matthew 5,3; 6,9-13; Jn 3,16 y 18', 'Matthew 5:3; 6:9-13; John 3:16, 18'],
  ['Eph 4,26-28,32; Mt 5,3,5', 'Ephesians 4:26-28, 32; Matthew 5:3, 5'],
  ['Ps 1,2,3; Psalms 103, 8, 23; Genesis 1, 2; 5, 6', 'Psalms 1; 2; 3; 103; 8; 23; Genesis 1; 2; 5; 6'],
  ['Psalms 23,24-25,27; Acts 3, 4.12', 'Psalms 23; 24-25; 27; Acts 3; 4:12'],
  ['1 Cor 13;4-7', '1 Corinthians 13:4-7'],
  ['john 3;16', 'John 3:16'],
  ['John 3; 16', 'John 3; 16'],
  ['John Chapter 3;16', 'John 3; 16'],
  ['Psalms 119; 105', 'Psalms 119; 105'],
  ['Exodus 12:41;13:21', 'Exodus 12:41; 13:21'],
  ['Jn 3, 16', 'John 3:16'],
  ['Juan 3, 16-18; Sal 23', 'John 3:16-18; Psalms 23'],
  ['Romans 8, 28', 'Romans 8:28'],
  ['Gen 1, 2', 'Genesis 1; 2'],
  ['Ps 23,24', 'Psalms 23; 24'],
  ['Acts 3,8', 'Acts 3; 8'],
  ['fillipians 4', 'Philippians 4'],
  ['palm 23', 'Psalms 23'],
  ['1 knigs 18', '1 Kings 18'],
  ['hberews 11:1', 'Hebrews 11:1'],
  ['1 jon 4:8', '1 John 4:8'],
  ['ebrews 11', 'Hebrews 11'],
  ['kolosians 3:12', 'Colossians 3:12'],
  ['jenesis 1:1', 'Genesis 1:1'],
  ['korinthians 13', '1 Corinthians 13'],
  ['2 kronicles 7:14', '2 Chronicles 7:14'],
  ['2 Ch. 7:14', '2 Chronicles 7:14'],
  ['abakuk 2:4', 'Habakkuk 2:4'],
  ['ifesians 2:8', 'Ephesians 2:8'],
  ['zach 4, Zach. 4:6', 'Zechariah 4; 4:6'],
  ['phill 4:6, phill 4, phile 6', 'Philippians 4:6; 4; Philemon 1:6'],
  ['jon 3:16, jon 3, jo 3:16', 'John 3:16; Jonah 3; John 3:16'],
  ['jud 6:12, jud 6; ez 10:44', 'Judges 6:12; Jude 1:6; Ezra 10:44'],
  ['kings 24, chronicles 36:23', '2 Kings 24; 2 Chronicles 36:23'],
  ['jms 1:2, mth 5, rvl 21:4, prvbs 3:5', 'James 1:2; Matthew 5; Revelation 21:4; Proverbs 3:5'],
  ['revel 21:4, nums 6:24, acs 2:38', 'Revelation 21:4; Numbers 6:24; Acts 2:38'],
  ['jogn 3:16, lule 15:11, eomans 8:28', 'John 3:16; Luke 15:11; Romans 8:28'],
  ['jonah ch2, 2 ch 7, 2 ch7:14', 'Jonah 2; 2 Chronicles 7; 7:14'],
  ['(john 3:16)', 'John 3:16'],
  ['“john 3:16?”', 'John 3:16'],
  ['john iii 16; Gal. v. 22; psalm xxiii 4', 'John 3:16; Galatians 5:22; Psalms 23:4'],
  ['Corinthians II 5:17', '2 Corinthians 5:17'],
  ['juan 3 verso 16, 2da timoteo 3:16, Efe 2:8', 'John 3:16; 2 Timothy 3:16; Ephesians 2:8'],
  ['gen 1:1 john 1:1', 'Genesis 1:1; John 1:1'],
  ['romans 3:23 romans 6:23', 'Romans 3:23; 6:23'],
  ['1 john 1:9 2 tim 3 16 2 peter 1', '1 John 1:9; 2 Timothy 3:16; 2 Peter 1'],
  ['the 23rd psalm', 'Psalms 23'],
  ['the 23 psalm', 'Psalms 23'],
  ['Psalm the twenty-third', 'Psalms 23'],
  ['verse 105 of the hundred and nineteenth psalm', 'Psalms 119:105'],
  ['third chapter of John', 'John 3'],
  ['the 16th verse of the 3rd chapter of the gospel of John', 'John 3:16'],
  ['1st Corinthians chapter 13', '1 Corinthians 13'],
  ['the 13th chapter of first corinthians', '1 Corinthians 13'],
  ['isaiah the 53rd chapter and the 23rd psalm', 'Isaiah 53; Psalms 23'],
  ['1 John 4:7-1 John 4:21', '1 John 4:7-21'],
  ['2 Timothy 3:14–2 Timothy 4:5', '2 Timothy 3:14-4:5'],
  ['from 1 Jn 4,7 to 1 Jn 4,21; Juan 3:16 a 18', '1 John 4:7-21; John 3:16-18'],
  ['John 3:16 to John 3:18, 20; Matthew 5 — Matthew 7', 'John 3:16-18, 20; Matthew 5-7'],
  ['Matthew 5:3 - Matthew 7', 'Matthew 5:3-7:29'],
  ['2 tim 3:16 — 2 Timothy 3:16', '2 Timothy 3:16'],
  ['1 Samuel 31–2 Samuel 1', '1 Samuel 31; 2 Samuel 1'],
  ['Genesis 50:24-Exodus 1:5', 'Genesis 50:24-26; Exodus 1:1-5'],
  ['Genesis 49:33 through Exodus 2', 'Genesis 49:33-50:26; Exodus 1-2'],
  ['mark 1:1-3 john 1:1-3', 'Mark 1:1-3; John 1:1-3'],
  ['John 3:16, especially Romans 5:8', ''],
  ['Romans 8 especially the part about groaning', ''],
  [`verse:x${'\n'.repeat(40)}5`, ''],
])('%j is %s, which reads as the same', (typed, written) => {
  const passages = readPassages(typed);
  // Neighbours in the same book share its name, as in "Romans 3:23; 6:23"; after another book the
  // name is written again. An expected empty string stands for no passages.
  expect(writePassages(passages)).toBe(written);
  // The written form has to be unambiguous for the reader: in "Romans 8:28, 31" the last number is
  // a verse, in "Romans 8:28; 12" a chapter. Whoever changes a separator in one of the two
  // functions must change the other.
  expect(readPassages(written)).toEqual(passages);
});

// The count runs on through chapters and from passage to passage. Four verses from Isaiah 52:13
// are 13, 14 and 15, and then 53:1. Matthew 5 and 6 have 48 and 34 verses, so 82 end exactly at
// 6:34. Where the count is more than there is, as with 200, the passage keeps its form and is
// still written by chapters.
test.each([
  ['Romans 8:28-39', 8, 'Romans 8:28-35'],
  ['Psalms 119', 1, 'Psalms 119:1'],
  ['Isaiah 52:13-53:12', 4, 'Isaiah 52:13-53:1'],
  ['Matthew 5-7', 82, 'Matthew 5:1-6:34'],
  ['Matthew 5-7', 200, 'Matthew 5-7'],
  ['Joel 2:28; Acts 2:4, 38-41', 3, 'Joel 2:28; Acts 2:4, 38'],
])('of %s, the first %i verses are %s', (passages, count, first) => {
  expect(writePassages(firstVerses(readPassages(passages), count))).toBe(first);
});

// For these messages `readPassages` has to let through places that don't exist, such as "Psalm
// 151". A missing chapter is answered with the number of chapters, a missing verse with that of
// verses, and verse 0 counts as missing. The end of a range is checked as well: 53:13 is one too
// many, though 52:13 exists.
test.each([
  ['John 3:36; Psalm 150:6; Isaiah 52:13-53:12; Jude 25', undefined],
  ['Psalm 151', 'Psalms has 150 chapters.'],
  ['Jude 2:1', 'Jude has 1 chapter.'],
  ['John 3:40', 'John 3 has 36 verses.'],
  ['John 3:0', 'John 3 has 36 verses.'],
  ['John 3:16; 3:35-40', 'John 3 has 36 verses.'],
  ['Isaiah 52:13-53:13', 'Isaiah 53 has 12 verses.'],
])('of %s the Bible lacks: %s', (typed, missing) => {
  expect(missingOf(readPassages(typed))).toBe(missing);
});

// An empty list is what makes `searchWithPassages` look for the words, so a wrong guess at "room
// 5" would hide what has them. A book without a number is no passage, and a good reference doesn't
// save a query with other words behind it. Ranges that go back, like "John 4:21-John 4:7", or that
// lead past a whole book, like "Matthew 5 to Luke 6", give nothing, either.
test.each([
  'room 5',
  'number 666',
  'the number seven',
  'he chose twelve',
  'march 3',
  'top 10',
  'the 10 commandments',
  'job 2 men',
  'David 3',
  'Acts 2:38, and then?',
  'John',
  'John 3:16 says',
  'a man of 40',
  'letter 5',
  'is a 3',
  'games 5',
  'this one',
  'am 3 is 5',
  'am i 5',
  'its 5',
  'seconds 5',
  'hrs 5',
  'meet 5:30',
  'the 7:30',
  'romans 8 1 john 4',
  '1 john 4:7-1 john 4:21 romans 8',
  'John 4:21-John 4:7',
  'Exodus 1:5-Genesis 50:24',
  'Matthew 5 to Luke 6',
  'gen 1:1-2 peter 3:5',
  'the third chapter of my life',
  'the first psalms of David',
  '',
])('%j is no reference', (typed) => {
  expect(readPassages(typed)).toEqual([]);
});

test('blanks and signs without end, as a stranger may send them, are read as few', () => {
  // Each sign is repeated 100,000 times between two references, and both must still be found. A
  // pattern that tries such a run anew from each of its places would take time that grows with the
  // square of its length.
  for (const sign of [' \t', '\n', ', '])
    expect(readPassages(`John 3:16${sign.repeat(100_000)}Acts 2:38`)).toHaveLength(2);
});
