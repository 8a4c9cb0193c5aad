/*
 * Offers ready-made questions as chips, and a card of tiles that tells what the history search
 * covers. Both views are drawn from the constant lists here and keep no state. The caller holds
 * the count of refreshes, which decides the set of questions, and gets the chosen question through
 * a callback.
 */
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';

/**
 * Each inner list is one set, shown as a whole. A set can be added or made longer without touching
 * the view, which goes by the length of the bank. The texts stay in English here and are
 * translated when drawn.
 */
const CHIPS_BANK = [
  [
    'Dead Sea Scrolls discovery and significance',
    'Council of Nicaea 325 AD',
    'History of biblical canon formation',
    'Ancient synagogues archaeological evidence',
    'Siege of Jerusalem 70 AD',
    'Codex Sinaiticus and Vaticanus',
    'History of the Septuagint translation',
    'Byzantine and Alexandrian text families',
  ],
  [
    'Constantine and the Edict of Milan',
    'Masada excavation findings',
    'Apostolic Fathers and early church writings',
    'Josephus on Jesus historical references',
    'Mesha Stele inscription significance',
    'Tel Dan inscription and the House of David',
    'Early Christian martyrdom historical record',
    'Masoretes and textual transmission',
  ],
  [
    'Reformation and the printing of the Bible',
    'Herculaneum and Pompeii scrolls',
    'Qumran community and the Essenes',
    'Papyrus Rylands P52 earliest NT fragment',
    'First Council of Constantinople',
    'Persecution under Diocletian',
    'Didache and early Christian practice',
    'Rosetta Stone and biblical archaeology',
  ],
  [
    'History of the Gutenberg Bible',
    'Amarna letters and biblical history',
    'Early church councils timeline',
    'Nag Hammadi library discovery',
    'Epistula Apostolorum historical analysis',
    'Lachish letters and biblical invasion',
    'Alexandria as centre of early Christianity',
    'Jerome and the Latin Vulgate translation',
  ],
];

/**
 * Each tile is a sign, a title and a text, in this order, as they are taken apart by position. The
 * type is only a list of strings, so the compiler doesn't notice a tile with a part missing or out
 * of place.
 */
const TILES = [
  [
    '𝕸',
    'Manuscripts',
    'Dead Sea Scrolls, Codex Sinaiticus, Papyrus Rylands, Masoretic transmission, textual criticism.',
  ],
  [
    '⛏',
    'Archaeology',
    'Excavation reports, inscriptions, artefacts, and material culture from the biblical world.',
  ],
  [
    '✙',
    'Church History',
    'Councils, schisms, early fathers, creeds, persecution, and ecclesiastical development.',
  ],
  [
    '◈',
    'Maps & Geography',
    'Historical maps, trade routes, city locations, and geographical context for biblical events.',
  ],
  [
    '✦',
    'Jewish History',
    'Second Temple Judaism, Qumran, Pharisees, Sadducees, the Diaspora, and Rabbinic development.',
  ],
  [
    '⚖',
    'Councils & Creeds',
    'Nicaea, Constantinople, Ephesus, Chalcedon — the historical record of each council and its context.',
  ],
];

/** Suggested questions. Each refresh shows the next set, and after the last the first again. */
export function suggestionsView(refreshes: number, refresh: () => void, suggest: (q: string) => void) {
  // Translates once and uses the outcome both as the label and as the question, so that the search
  // gets the very words the reader clicked.
  const chip = (question: string) => {
    const q = phrase(question);
    return html`<button type="button" class="hub-chip" @click=${() => suggest(q)}>${q}</button>`;
  };
  // With four sets, the counts 0 to 3 show them in turn, and 4 gives remainder 0, the first again.
  // A negative count would find no set, and the row would stay empty.
  return html`<section class="bhs-suggestions">
    <div class="hub-head">
      <h2 class="hub-eyebrow">Search suggestions</h2>
      <button type="button" class="hub-btn-text" aria-label="Refresh suggestions" @click=${refresh}>↻ Refresh</button>
    </div>
    <div class="hub-chips">${CHIPS_BANK[refreshes % CHIPS_BANK.length]?.map(chip)}</div>
  </section>`;
}

export function welcomeView() {
  // The sign is hidden from screen readers, since the title beside it already says what the tile
  // is about.
  const tile = ([sign, title, text]: string[]) =>
    html`<li><span aria-hidden="true">${sign}</span> <b>${phrase(title)}</b> <small>${phrase(text)}</small></li>`;
  return html`<section class="hub-card exp-how">
    <h2 class="hub-title"><span class="exp-sign" aria-hidden="true">𝕸</span> Biblical History Search</h2>
    <p>Advanced scholarly research into the history of the Bible, the Church, biblical archaeology, and the Ancient Near East. Fully independent from all other search modes.</p>
    <ul class="exp-tiles">${TILES.map(tile)}</ul>
  </section>`;
}
