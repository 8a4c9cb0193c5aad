/*
 * Drives the audiobook in the reader page, mostly by speech. Recordings are refused by default, so
 * the reader falls back to a voice, and the one installed here merely collects the utterances in
 * `window.spoken`; a verse ends when the test calls `endVerse`. `openReader` waits for the verses
 * and then installs that voice, which has to happen before playing starts and again after a
 * reload. The tests then compare the marked verse, the status and the saved place.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { button, openPage, type PageOptions } from '../../../../tools/testing/page';

declare global {
  interface Window {
    spoken: SpeechSynthesisUtterance[];
    sound: HTMLAudioElement;
  }
}

const RECORDINGS = '**/storage/v1/object/public/bible-audio/**';
const marked = (page: Page) => page.locator('.ab-now').getAttribute('aria-label');
const label = (page: Page) => page.locator('.ab-status').innerText();
const pill = (page: Page) => page.getByRole('group', { name: 'Audiobook' });
const notice = (page: Page) => page.locator('.hub-toast');
const savedPlace = (page: Page) =>
  page.evaluate(() => {
    const { bid, c, v } = window.QVAudiobook?.getSavedPosition() ?? {};
    // With no saved place the three parts are undefined and the result is an empty string;
    // otherwise it reads like "43 21 25".
    return [bid, c, v].join(' ').trim();
  });

const unavailable = (route: Route) => route.fulfill({ status: 503 });

/** A reader without recordings, unless the replies say otherwise, whose voice speaks until the test ends the verse. */
async function openReader(address: string, options: PageOptions = {}): Promise<Page> {
  const page = await openPage(address, {
    ...options,
    replies: { [RECORDINGS]: unavailable, ...options.replies },
  });
  await page.locator('.verse').first().waitFor();
  await giveVoice(page);
  return page;
}

async function giveVoice(page: Page): Promise<void> {
  await page.evaluate(() => {
    window.spoken = [];
    const voice = {
      getVoices: () => [],
      speak: (utterance: SpeechSynthesisUtterance) => window.spoken.push(utterance),
      cancel() {},
      pause() {},
      resume() {},
    };
    // `speechSynthesis` has no setter, so a plain assignment would not replace it.
    Object.defineProperty(window, 'speechSynthesis', { value: voice });
    window.Audio = class extends Audio {
      /**
       * Keeps the newest sound element within reach, so that a test can move its time and read its
       * speed.
       */
      constructor() {
        super();
        window.sound = this;
      }
    };
  });
}

/** Lets the verse that is being spoken come to its end, or fail. */
const endVerse = (page: Page, event = 'end') =>
  page.evaluate((type) => window.spoken.at(-1)?.dispatchEvent(new Event(type)), event);
const spokenText = (page: Page) => page.evaluate(() => window.spoken.at(-1)?.text);
/**
 * `void` drops what `play` returns, so that `evaluate` doesn't wait for it.
 */
const play = (page: Page, bid: number, c: number, v = 1) =>
  page.evaluate((place) => void window.QVAudiobook?.play(place), { bid, c, v });

test('John 3 is spoken verse by verse, goes on to John 4, and comes back to its place after a restart', async () => {
  const page = await openReader('/read/#b=JHN&c=3');
  await button(page, 'Audiobook reader').click();
  // John 3 has 36 verses, so from verse 35 the second end already leads into the next chapter.
  await page.getByRole('spinbutton', { name: 'Verse' }).fill('35');
  await button(page, 'Play from selection John 3:35').click();
  await expect.poll(() => marked(page)).toBe('John 3:35');
  expect(await spokenText(page)).toBe('The Father loveth the Son, and hath given all things into his hand.');
  await endVerse(page);
  expect([await marked(page), await label(page)]).toEqual(['John 3:36', 'John 3:36']);
  await endVerse(page);
  await expect.poll(() => marked(page)).toBe('John 4:1');
  await endVerse(page);

  await page.reload();
  await page.locator('.verse').first().waitFor();
  // The reload has thrown away the installed voice. Verse 4:1 came to its end before, so the saved
  // place is 4:2.
  await giveVoice(page);
  await button(page, 'Audiobook reader').click();
  await button(page, 'Resume John 4:2').click();
  await expect.poll(() => marked(page)).toBe('John 4:2');
  expect(await spokenText(page)).toBe('(Though Jesus himself baptized not, but his disciples,)');
});

test('where the text of the next chapter cannot be had, the reading stops and keeps its place', async () => {
  const page = await openReader('/read/#b=JHN&c=21', { replies: { '**/*-ACT.json': unavailable } });
  await play(page, 43, 21, 25);
  await expect.poll(() => marked(page)).toBe('John 21:25');
  // This ends the last verse of John; the text of Acts 1 is then needed and refused.
  await endVerse(page);
  await page.getByText('Could not load Bible text.').waitFor();
  await page.clock.runFor(6000);
  await notice(page).getByText('Could not load Acts 1').waitFor();
  expect([await pill(page).count(), await savedPlace(page)]).toEqual([0, '43 21 25']);
});

test('one verse may fail; a voice that stays silent is given up where the silence began', async () => {
  const page = await openReader('/read/#b=JHN&c=3');
  await play(page, 43, 3);
  await expect.poll(() => marked(page)).toBe('John 3:1');
  // The error at verse 1 is passed over, and verse 2 is heard to its end. Three errors in a row,
  // at verses 3 to 5, stop the reading, and the place goes back to verse 3.
  for (const event of ['error', 'end', 'error', 'error', 'error']) await endVerse(page, event);
  await notice(page).getByText('No voice on this computer can read aloud.').waitFor();
  expect([await pill(page).count(), await savedPlace(page)]).toEqual([0, '43 3 3']);
});

test('only the start that was wanted last goes on, and none after Stop or a pause', async () => {
  const held: Route[] = [];
  const page = await openReader('/read/#b=JHN&c=3', {
    replies: { '**/JHN/3.mp3': (route: Route) => held.push(route) },
  });
  await play(page, 43, 3);
  await button(page, 'Stop').click();
  await play(page, 43, 3, 5);
  await button(page, 'Loading').click();
  // The first start was stopped and the second paused while loading, so neither may speak once the
  // answers come.
  for (const route of held) await route.fulfill({ status: 404 });
  await page.clock.runFor(250);
  expect(await page.evaluate(() => window.spoken.length)).toBe(0);
  await button(page, 'Play').click();
  await expect.poll(() => marked(page)).toBe('John 3:5');

  await play(page, 43, 4, 7);
  await expect.poll(() => marked(page)).toBe('John 4:7');
  // A late end from verse 3:5, the first utterance, must not move the reading on from 4:7 or make
  // it speak again.
  await page.evaluate(() => window.spoken[0]?.dispatchEvent(new Event('end')));
  expect([await marked(page), await page.evaluate(() => window.spoken.length)]).toEqual(['John 4:7', 2]);
});

test('recordings are played from the verse that was asked for, and speech reads on where one fails', async () => {
  const recording = (body: Buffer | string) => (route: Route) =>
    route.fulfill({ contentType: 'audio/wav', headers: { 'accept-ranges': 'bytes' }, body });
  // Answers a HEAD request but never sends the recording itself, so playing waits until speech
  // takes over.
  const neverComes = (route: Route) => route.request().method() === 'HEAD' && route.fulfill();
  const page = await openReader('/read/#b=JHN&c=3', {
    replies: {
      '**/JHN/3.mp3': recording(silence(360)),
      '**/JHN/4.mp3': recording('noise'),
      '**/JHN/5.mp3': neverComes,
    },
  });
  await play(page, 43, 3, 16);
  await expect.poll(() => marked(page)).toBe('John 3:16');
  await button(page, 'Pause').dblclick();
  // The recording lasts 360 seconds, shown as 6:00, and the place shown for verse 16 has to lie
  // between 2:30 and 2:39.
  expect(await label(page)).toMatch(/^John 3:16\s+2:3\d \/ 6:00$/);
  await page.getByLabel('Speed').selectOption('1.5');
  await page.clock.runFor(250);
  await button(page, 'Play').click();
  await button(page, 'Pause').waitFor();
  const speed = await page.evaluate(() => {
    // A jump to the end brings up John 4, whose recording is no sound file, so speech reads it.
    window.sound.currentTime = window.sound.duration;
    return window.sound.playbackRate;
  });
  expect(speed).toBe(1.5);
  await expect.poll(() => marked(page)).toBe('John 4:1');
  expect(await spokenText(page)).toMatch(/^When therefore the Lord knew/);
  await pill(page).getByRole('button', { name: 'Next chapter' }).click();
  await page.locator('.ch-title', { hasText: 'John 5' }).waitFor();
  await page.clock.runFor(9000);
  await expect.poll(() => marked(page)).toBe('John 5:1');
});

test('only when the Bible has been heard to its end is there no place to come back to', async () => {
  const page = await openReader('/read/#b=REV&c=22');
  await play(page, 66, 22, 21);
  await expect.poll(() => marked(page)).toBe('Revelation 22:21');
  // An error on the very last verse doesn't count as heard, so the place stays. Played again from
  // there, the verse comes to its end and the place is cleared.
  await endVerse(page, 'error');
  expect(await savedPlace(page)).toBe('66 22 21');
  await page.evaluate(() => window.QVAudiobook?.playFromSaved());
  await endVerse(page);
  expect([await pill(page).count(), await savedPlace(page)]).toEqual([0, '']);
});

/** A sound file of some seconds. */
function silence(seconds: number): Buffer {
  const rate = 3000;
  // A header of 44 bytes, then one byte a sample; in 8-bit sound 128 is the middle, which is
  // silence. For 360 seconds that makes 1,080,044 bytes.
  const file = Buffer.alloc(44 + seconds * rate, 128);
  file.write('RIFF');
  file.writeUInt32LE(file.length - 8, 4);
  file.write('WAVEfmt ', 8);
  file.writeUInt32LE(16, 16);
  file.writeUInt16LE(1, 20);
  file.writeUInt16LE(1, 22);
  file.writeUInt32LE(rate, 24);
  // One channel of one byte a sample makes the bytes per second equal to the sample rate.
  file.writeUInt32LE(rate, 28);
  file.writeUInt16LE(1, 32);
  file.writeUInt16LE(8, 34);
  file.write('data', 36);
  file.writeUInt32LE(file.length - 44, 40);
  return file;
}

test('the verse being read keeps its mark when the chapter is drawn anew, until the reading stops', async () => {
  const page = await openReader('/read/#b=JHN&c=3');
  await play(page, 43, 3, 2);
  await expect.poll(() => marked(page)).toBe('John 3:2');
  await button(page, 'Interlinear').click();
  expect(await page.locator('#v-2.ab-now').count()).toBe(1);
  await page.evaluate(() => window.QVAudiobook?.stop());
  // Drawn anew after the stop, the chapter must not get its mark back.
  await button(page, 'Interlinear').click();
  expect(await page.locator('.ab-now').count()).toBe(0);
});
