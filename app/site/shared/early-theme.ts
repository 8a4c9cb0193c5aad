import { readText } from '../lib/store/storage';

/** Marks the page light or dark before anything is drawn; the theme module takes over from there. */
function shownTheme(): 'dark' | 'light' {
  const preference = readText('zan_theme_v1');
  if (preference === 'dark' || preference === 'light') return preference;
  return matchMedia('(prefers-color-scheme: dark)').matches ? 'dark' : 'light';
}

const theme = shownTheme();
const root = document.documentElement;
root.dataset.themeEarly = theme;
root.classList.add(`theme-${theme}-early`);
root.style.background = theme === 'dark' ? '#050505' : '#fafafa';
