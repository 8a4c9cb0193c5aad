/** The signs that our texts use. A new one belongs here: a test sees that one of our faces has it. */
export const signs = [
  ...'←→↔↗↘↩↪↵↺↻⇄⇧∅√≈≡≤≥⊕⊘⊛⊞⊟⋮⋯⌂⌕⌖⌘⌛⌨⎘⎙⏳',
  ...'─█■□▢▤▦▮▲▶▸▼▾◀◆◇◈◉○◎●◐◔◧◫◷◻◼★☆☰☷☺♪⚑⚔',
  ...'⚖⚙⚠⚿⛏⛓⛶✅✈✉✍✎✓✕✗✙✞✦✧✨✶✿❋❓❖❚❝⟷⤓⤢⧉⧖⬆⬇⬡⬥',
  ...'⬦⭐＋𝕸🌍🎓🎯🏆🏗🏛👁👤👥💎💡💬📁📄📅📊📋📌📍📐📓📖📚📜📝📣📭🔍🔑🔒🔗🔤',
  ...'🔥🔧🔬🔭🕐🖨🗺🙌🙏🚫🛡',
];
