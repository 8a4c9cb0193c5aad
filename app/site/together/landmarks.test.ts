/*
 * Visits the listed pages one after another in a single browser page and checks that each selector
 * finds an element there. Each string of `LANDMARKS` is cut into selectors, which are looked up in
 * the document until none is missing. The storage is filled once, at the start, because many of
 * the elements are drawn only when there is something to show, such as the rows of an outline or
 * the cards of a list.
 */
import { expect, test } from 'vitest';
import { openPage } from '../../../tools/testing/page';
import { wellFilled } from '../../../tools/testing/well-filled';

/**
 * The elements that tutorials point at and that collaboration adds its controls to, by page. Neither can tell
 * when one is gone, and the page itself may not miss it. Selectors are parted by white space.
 */
const LANDMARKS: Record<string, string> = {
  '/read/#b=JHN&c=3&v=16': `#refTrigger #railBookList #btnReadSettings #btnInterlinear [onclick="irsOpen()"]
    [data-rail-tab=plans] #btnQuickJump #verses>.verse#v-16[data-v="16"] #studyPane:has(.study-actions)`,
  '/builder/': `#bxSermonBtn #docTheme [data-tab=tray] [data-tab=explorer] [data-tab=ai] #bxOverflowBtn
    #bxStatusPill #btnExport #editor #editorInner #outline>.bx-outline-item[data-id] .bx-sec-block[data-sid]
    .bx-sec-head .bx-notes-rich .bx-editor-content .bx-verses .bx-verse-chip-ref .bx-verse-chip-actions`,
  '/strongs/G25/': `#search #scope #content #heatmapGrid #advSearchPanel #advSearchIcon #tab-conc #lexNoteBtn
    #deepStudyWrap #morphSheet .lex .lex-card .lex-num .lex-lemma .lex-gloss .lex-actions
    #vlist:has(.vcard) .vcard:has(.bk):has(.ref):has(.txt)`,
  '/wordstudy/#e=galilee': `#search #langBar #catList #fmList #main .ws-entry-head .ws-entry-actions
    .ws-hdr-builder-btn #wsNoteInput .ws-entry-media`,
  '/atlas/#tool=paul&place=Derbe': `#map #btnAtlasTools #btnAtlasToolSheet #toolList .tool-btn[data-id]:has(.tname)
    .popup-title .popup-note .popup-actions`,
  '/explorer/?topic=HOPE': `#qbox #qRunBtn #qresults #qanswer #qsave #expModeTabs #expExportBtn #expTabDeep
    #expTabPassage #expTabTrace #expTabSearch #expLibBtn #subList .exp-sub-card .exp-sub-head:has(.count)
    .exp-verse-row[data-vref]:has(.vtxt)`,
  '/notebook/': `[data-nb=new] [data-nb=template] [data-nb=focus] [data-nb=selectmode] #nb-search #nb-folder-strip
    #nb-editor #nb-detail-panel #nb-ctx-menu #btnStats`,
  '/my-library/': '#mlSearch #mlKindFilters #mlSort #mlCollList #mlGrid #mlSharePanel #mlContent',
  '/timeline/': '#tlSvg #tlEraPills #tlSearch .tl-marker #tlDetail #tlListToggle',
  '/split/#L=/&R=/': `#split-panes #split-link-toggle #split-orient #split-compare #split-workspaces #parallel-strip
    #split-costudy-btn #split-shortcuts .split-controls>#split-exit`,
  '/sermon/': '#sa-q #sa-topic #sa-type #sa-list #sa-deeplink',
  '/journey/': `#jnGate #jnApp #jnNewStudy [data-tab=studies] [data-tab=activity] [data-tab=messages]
    [data-tab=plan]`,
  '/progress/': '#statRow #heatmap #weekly #coverage #topBooksList #summary .hub-topbar .hub-tb-r',
};

test('every page has the elements by which others find their way on it', async () => {
  const page = await openPage('/', { storage: wellFilled() });
  for (const [address, selectors] of Object.entries(LANDMARKS)) {
    // The addresses differ in their paths and not just in what follows the `#`, so each one loads
    // a new document and no element is left over from the page before.
    await page.goto(address);
    // Since the string is cut at white space, no selector may have a space in it.
    // `#outline>.bx-outline-item[data-id]` is one entry; with spaces around the `>` it would
    // become three, and `querySelector` throws on a lone `>`. This is why the nested ones use `>`
    // and `:has`.
    const missing = () =>
      page.evaluate((all) => all.filter((one) => !document.querySelector(one)), selectors.split(/\s+/));
    // Scripts may draw the elements after the page has loaded, hence the poll. Comparing the list
    // of missing selectors with an empty one makes a failure name them, and the message adds the
    // page.
    await expect.poll(missing, { message: address }).toEqual([]);
  }
});
