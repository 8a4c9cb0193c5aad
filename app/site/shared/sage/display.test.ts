/*
 * Lays out a page with a top bar, two rails, a form and a deliberately small button at the largest
 * text size, and checks the controls at three window widths. A control passes when it is at least
 * 44 by 44 pixels, within the sides of the window and not covered at its centre. The check runs
 * inside the page and returns the HTML of the controls that fail, so a failure names them.
 */
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';

/**
 * The last button asks for 26 by 26 pixels inline, so it passes only if the style sheets enlarge
 * it beyond its own size.
 */
const body = `
  <link rel="stylesheet" href="/shared/tokens.css">
  <link rel="stylesheet" href="/shared/sage.css">
  <link rel="stylesheet" href="/shared/hub-chrome.css">
  <header class="hub-topbar">
    <div class="hub-tb-l">
      <button class="hub-icon-btn hub-mobile-menu" data-rail-toggle="left">☰</button>
      <a class="hub-brand" href="/"><span class="hub-brand-glyph">✦</span> <span>Quorvel</span></a>
    </div>
    <div class="hub-tb-c"><button class="hub-icon-btn" aria-label="Search">⌕</button></div>
    <div class="hub-tb-r">
      <button class="hub-icon-btn" id="btnTheme">◐</button>
      <button class="hub-icon-btn hub-mobile-menu" data-rail-toggle="right">☰</button>
    </div>
  </header>
  <main class="hub-main">
    <aside class="hub-rail left"></aside>
    <section class="hub-content">
      <h1>The Gospel According to Saint John</h1>
      <form>
        <label>Title <input></label> <label>Kind <select><option>A sermon outline</select></label>
        <textarea></textarea>
        <button class="hub-btn-primary">Save</button> <button class="hub-btn-secondary">Cancel</button>
      </form>
      <button class="qva-trigger" style="width: 26px; height: 26px">⋯</button>
    </section>
    <aside class="hub-rail right"></aside>
  </main>`;

test('at the largest size, every control can be reached and pressed on windows of any width', async () => {
  const page = await openModule(['shared/accent', 'shared/sage'], {
    body,
    storage: { zan_sage_v1: '{"enabled": true, "level": 4}' },
  });
  for (const [width, height] of [
    [1440, 900],
    [1000, 680],
    [420, 800],
  ] as const) {
    await page.setViewportSize({ width, height });
    const lost = await page.evaluate(async () => {
      // Rails that become drawers take a moment to leave.
      await Promise.all(document.getAnimations().map(({ finished }) => finished));
      const controls = [...document.querySelectorAll('button, input, select, textarea')];
      const isUsable = (control: Element) => {
        // elementFromPoint sees only what is within the window, so the control has to be scrolled
        // into view first and measured after that.
        control.scrollIntoView();
        const { left, right, top, width, height } = control.getBoundingClientRect();
        const onTop = document.elementFromPoint(left + width / 2, top + height / 2);
        // `contains` accepts the control itself and anything inside it, such as the glyph in a
        // link or button, but not a bar lying over it. It is also false for null, which
        // elementFromPoint gives for a centre outside the window.
        return left >= 0 && right <= innerWidth && width >= 44 && height >= 44 && control.contains(onTop);
      };
      // Controls that aren't rendered at this width don't count as lost.
      return controls
        .filter((control) => control.checkVisibility() && !isUsable(control))
        .map((control) => control.outerHTML);
    });
    expect(lost, `${width} pixels wide`).toEqual([]);
  }
});
