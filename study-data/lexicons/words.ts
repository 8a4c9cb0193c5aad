import type { Language } from '../../app/site/lib/bible/concordance';
import { englishGloss, type Lexicons } from '../../app/site/lib/bible/lexicon';
import { type LexiconWords, soundsOf } from '../../app/site/lib/bible/lexicon-words';
import type { RenderingCounts } from './renderings';

/** What a search needs of the lexicons to know their words in English letters. */
export function lexiconWords(lexicons: Lexicons, counts: RenderingCounts): LexiconWords {
  const timesOf = (id: string) =>
    [...(counts.get(id)?.values() ?? [])].reduce((sum, times) => sum + times, 0);
  const entries = Object.entries(lexicons)
    .flatMap(([language, lexicon]) =>
      Object.entries(lexicon).map(([number, entry]) => ({ id: language + number, language, entry })),
    )
    .sort((a, b) => timesOf(b.id) - timesOf(a.id));
  const words: LexiconWords['words'] = { G: [''], H: [''] };
  const sounds = new Map<string, string[]>();
  for (const { id, language, entry } of entries) {
    const { translit = '' } = entry;
    words[language as Language][Number(id.slice(1))] = `${translit}|${englishGloss(entry)}`;
    // Nobody types a Hebrew word that the Bible has once: "goel" isn't meant to be "defile".
    if (language === 'H' && timesOf(id) < 2) continue;
    for (const sound of soundsOf(translit, language as Language))
      sounds.set(sound, [...(sounds.get(sound) ?? []), id]);
  }
  const lines = [...sounds].map(([sound, ids]) => `${sound}=${ids.join(' ')}`);
  return { words, sounds: `\n${lines.join('\n')}\n` };
}
