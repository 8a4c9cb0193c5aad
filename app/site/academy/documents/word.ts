import { messageOf } from '../../lib/basics/errors';
import { safeLink } from '../../lib/links/safe-link';
import { loadScript } from '../../lib/page/load-script';
import { say } from '../core/message';
import type { Showing } from './showing';

const OPTIONS = {
  inWrapper: false,
  ignoreWidth: true,
  ignoreHeight: false,
  ignoreFonts: false,
  breakPages: false,
  useBase64URL: true,
  // Whole web pages inside the document, which would run in ours.
  renderAltChunks: false,
};

const AREA_ID = 'dvDocxContainer';

export async function renderWord({ container, url, signal }: Showing): Promise<void> {
  say(container, 'Rendering document...');
  if (!window.docxPreview) await loadScript('/shared/word-reader.js');
  if (signal.aborted) return;
  const { docxPreview } = window;
  if (!docxPreview) return say(container, 'Failed to load document renderer. Please try again.');
  try {
    const bytes = await (await fetch(url, { signal })).arrayBuffer();
    const nodes = await docxPreview.renderDocument(await docxPreview.parseAsync(bytes, OPTIONS), OPTIONS);
    if (signal.aborted) return;
    const area = document.createElement('div');
    area.id = AREA_ID;
    area.className = 'dv-docx-area';
    area.append(...nodes);
    // Apart from the text, or it would be searched with it.
    const styles = [...area.querySelectorAll('style')];
    for (const style of styles) style.remove();
    disarm(area);
    // The sheet has its margins already.
    for (const section of area.querySelectorAll<HTMLElement>(':scope > section')) section.style.padding = '0';
    container.replaceChildren(ownStyle(styles), area);
  } catch (error) {
    if (!signal.aborted) say(container, `Error rendering document: ${messageOf(error)}`);
  }
}

/** A file from somebody else runs nothing here, loads nothing from elsewhere, and leads only where links may lead. */
function disarm(area: HTMLElement): void {
  for (const element of area.querySelectorAll('script, iframe, object, embed, form')) element.remove();
  for (const element of area.querySelectorAll('*')) {
    for (const { name, value } of [...element.attributes]) {
      const isLink = /^(xlink:)?href$/.test(name);
      const isForeign = /^(src|srcset|poster|data)$/.test(name) && !/^(data|blob):/.test(value);
      const isUnsafe = isLink && !safeLink(value);
      // A drawing names pictures in other attributes, too: fill="url(…)".
      if (name.startsWith('on') || isForeign || isUnsafe || loadsFromOutside(value))
        element.removeAttribute(name);
    }
  }
  for (const link of area.querySelectorAll<HTMLAnchorElement>('a[href]:not([href^="#"])')) {
    link.target = '_blank';
    link.rel = 'noopener noreferrer';
  }
}

function loadsFromOutside(css: string): boolean {
  return /url\((?!\s*["']?(data:|blob:|#))|image-set\(/i.test(withoutEscapes(css));
}

/** To a browser, "u\72l(" is "url(". */
function withoutEscapes(css: string): string {
  return css.replace(/\\(?:([0-9a-f]{1,6})\s?|(.))/gi, (_, code?: string, letter = '') =>
    code ? String.fromCodePoint(Math.min(Number.parseInt(code, 16), 0x10ffff)) : letter,
  );
}

/** The document's own look, which holds for nothing else on the page. */
function ownStyle(styles: HTMLStyleElement[]): HTMLStyleElement {
  const sheet = new CSSStyleSheet();
  // Without imports, and each rule whole: none can end the block that holds them.
  sheet.replaceSync(styles.map(({ textContent }) => textContent).join('\n'));
  const rules = [...sheet.cssRules].map(({ cssText }) => cssText).filter((rule) => !loadsFromOutside(rule));
  const style = document.createElement('style');
  const fonts = rules.filter((rule) => rule.startsWith('@font-face'));
  const others = rules
    .filter((rule) => !rule.startsWith('@'))
    .map((rule) => rule.replace(/^:root/, ':scope'));
  style.textContent = `${fonts.join('\n')}\n@scope (#${AREA_ID}) {\n${others.join('\n')}\n}`;
  return style;
}
