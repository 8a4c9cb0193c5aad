/**
 * The colour that a token has on the page now, or in the given theme, for a canvas, which knows neither tokens nor
 * themes. It costs a look at the page's styles: ask once for each drawing, and draw again when theme or accent change.
 */
export function colourOf(token: `--${string}`, theme?: 'light' | 'dark'): string {
  const probe = document.createElement('i');
  probe.hidden = true;
  probe.style.colorScheme = theme ?? '';
  probe.style.color = `var(${token})`;
  document.documentElement.append(probe);
  const { color } = getComputedStyle(probe);
  probe.remove();
  return color;
}
