/*
 * Holds the steps that bring up what a page shows only when asked, and the lists that tell the
 * walks what to expect of a page. `walk` in `measure.ts` opens a path, runs its steps in the order
 * written here, and measures or inspects the page after each. All steps of a path share one page,
 * so a step that is moved or dropped can break those behind it. They run with empty stores as well
 * as full ones, which is why many first create what they are to show. `storesShown` is compared at
 * the end with the sources found over all states.
 */
import type { Page } from 'playwright-core';
import { outlineOfPaul, weekOfPaul } from '../../../app/site/journey/core/plans/test-plans';
import { pages } from '../../../app/site/pages';
import { libraryExport } from '../../../app/site/research/core/backup';
import { SCROLLS_ANSWER } from '../explorer';
import { EVIDENCE, GUIDE, libraryInUse, TRACE } from '../research';

/** Views that a page shows only when asked, each reached from the one before, whatever its stores hold. */
export const views: Record<string, Record<string, (page: Page) => Promise<unknown>>> = {
  '/atlas/': {
    'a city card': async (page) => {
      await page.evaluate(() => window.AtlasCore?.focusPlace('Philippi'));
      await page.locator('.city-ref a').first().click();
    },
    'the search for a place': async (page) => {
      // Closes what the reference in the step before has brought up. The typing names no field:
      // the keys go to whatever has the focus once the tools are open.
      await page.locator('#vpClose').click();
      await page.locator('#btnAtlasTools').click();
      await page.keyboard.type('beth');
    },
    'the Tools sheet': async (page) => {
      await page.locator('.atlas-maps-close').click();
      await page.locator('#btnAtlasToolSheet').click();
    },
    'the index': (page) => page.locator('[data-tool-key="index"]').click(),
    'saved places, notes and a passage': (page) =>
      page.evaluate(() => {
        // `storesShown` expects the markup of both `atlas_bookmarks` and `atlas_notes` on this
        // page, so the saved places and the notes are both opened here, whatever else is on view.
        window.AtlasBookmarks?.toggle('Philippi');
        window.AtlasBookmarks?.open();
        window.AtlasNotes?.open('Philippi');
        window.AtlasReverseSearch?.run('Acts 16');
      }),
    'a tour, the eras and a measurement': async (page) => {
      // The event is sent straight to the element. Unlike `click()`, this doesn't wait until the
      // button is visible and uncovered, so it works with whatever the steps before have left
      // open.
      const press = (id: string) => page.locator(`#${id}`).dispatchEvent('click');
      await press('btnTour');
      await press('btnEra');
      // Loaded, it is higher, and a measurement looks for room beside it.
      await page.locator('#atlasEraPlay').waitFor();
      await press('btnMeasure');
    },
    'the quiz': (page) => page.evaluate(() => window.AtlasStudyMode?.open()),
    'an answer in the quiz': (page) => pressInQuiz(page),
    'the result of the quiz': async (page) => {
      // The number of questions needn't be known: each turn either answers or goes on, until the
      // summary is there. `isVisible` looks once without waiting; the waiting is done by the click
      // in `pressInQuiz`.
      while (!(await page.isVisible('.as-summary'))) await pressInQuiz(page);
    },
    'the choice of tiles': async (page) => {
      await page.locator('.as-close').click();
      await page.locator('.leaflet-control-layers-toggle').press('Enter');
    },
    'places that lie close together': async (page) => {
      // If the layer isn't found, `?.` passes over it in silence. It is the wait for the pile
      // below that then fails, and `walk` reports this view as the one that can't be reached.
      await page.evaluate(() => {
        window.loadTool?.('jesus');
        window.atlasFindLayerByName?.('Jerusalem (Passover)')?.openPopup();
      });
      await page.locator('.popup-pile').waitFor();
    },
  },
  '/deep-research/landing.html': { 'the export': (page) => page.getByText('Try Export').click() },
  '/dashboard/': {
    'the reading plans': (page) =>
      page.evaluate(() => {
        // With empty stores there would be no plan of one's own, and the next view needs one with
        // an Edit button. So a plan of a single day is created before the picker opens.
        window.ZanPlans?.createCustom({ name: 'Jonah', desc: '', days: [{ reading: 'Jonah 1' }] });
        window.ZanPlans?.openPicker();
      }),
    'a plan of one’s own': (page) => page.getByRole('button', { name: 'Edit', exact: true }).first().click(),
  },
  '/explorer/': {
    'the research library': async (page) => {
      // The function runs in the page and can't see this module's imports. So the file is built
      // out here and handed over as an argument, which gives the library the same entries even
      // when the stores are empty.
      await page.evaluate(
        (file) => window.ChatHistory?.importLibrary(file),
        libraryExport(libraryInUse(), 0),
      );
      await page.click('#expLibBtn');
      await page.getByRole('button', { name: 'Filters' }).click();
      await page.getByLabel('Search research library').fill('grace');
    },
    'a stored answer of Deep Research': (page) => page.getByLabel('Open What is grace?').click(),
    'an answer that begins with its evidence': async (page) => {
      // Shows a stored turn without asking a service. `dispatchEvent` returns after the listeners
      // have run, so the loop also opens the details that they have drawn by then. Closed ones
      // would hide their content from the measuring.
      await page.evaluate((turn) => {
        const session = { id: 'evidence', mode: 'dr', turns: [turn] };
        window.dispatchEvent(new CustomEvent('qv:dr-recall', { detail: { session } }));
        for (const details of document.querySelectorAll('details')) details.open = true;
      }, EVIDENCE);
    },
    'a passage guide': async (page) => {
      // The mode is set before the event is sent, and the details are opened last, since the loop
      // reaches those that exist at that moment and none that are added later.
      await page.evaluate((data) => {
        window.ExplorerModes?.setMode('passage', { url: false });
        window.dispatchEvent(new CustomEvent('qv:passage-guide-recall', { detail: { ref: data.ref, data } }));
        for (const details of document.querySelectorAll('details')) details.open = true;
      }, GUIDE);
    },
    'a doctrine trace': async (page) => {
      // The trace is drawn through the handle that the mount element carries, so no service is
      // asked. If the element or its handle is missing, the `?.` chain draws nothing and reports
      // nothing.
      await page.click('#expTabTrace');
      await page.evaluate(
        (trace) => document.getElementById('qvdt-mount')?.__qvdt?.renderInto(trace, 'baptism'),
        TRACE,
      );
    },
    'the export': (page) => page.click('#expExportBtn'),
    'a question and its topics': async (page) => {
      // Escape is for the export that the step before has opened. The topics that are waited for
      // at the end of this step are clicked in the next one.
      await page.keyboard.press('Escape');
      await page.click('#expTabStandard');
      await page.getByRole('button', { name: 'grace and works' }).click();
      await page.click('#qsave');
      await page.locator('.exp-match').first().waitFor();
    },
    'a topic and a comparison': async (page) => {
      await page.locator('.exp-match').first().click();
      await page.locator('.exp-cmp-btn').first().click();
      await page.getByText('Compare side-by-side').press('Enter');
    },
    'verses that were found': async (page) => {
      await page.click('#expTabSearch');
      // `evaluate` waits for a promise that its function returns. `void` gives back undefined
      // instead, so the step goes on at once, and the click below waits for the first hit. The
      // inner quotes are part of the query.
      await page.evaluate(() => void window.QvKjvSearch?.run('"the garden of eden"'));
      await page.locator('.exp-hit p').first().click();
    },
    'the verse panel': async (page) => {
      await page.locator('.exp-hit > a').first().click();
      await page.locator('.exp-vp-verse.sel').waitFor();
    },
    'Biblical History': async (page) => {
      await page.keyboard.press('Escape');
      await page.click('#expTabHistory');
    },
    'an answer of Biblical History': (page) =>
      page.evaluate((a) => {
        // The answer handed in is what precedes the heading "Visual References": `split` cuts the
        // text there, and `[0]` is the part in front.
        const session = {
          id: 'scrolls',
          mode: 'history',
          turns: [{ id: 't1', q: 'The Dead Sea Scrolls', a }],
        };
        window.ZanHistorySearch?.recallSession(session);
        // Its pictures would be looked for outside.
      }, SCROLLS_ANSWER.split('## Visual References')[0]),
  },
  '/gallery/': {
    'the size of the text': (page) => page.locator('.zan-sage-btn').click(),
    'the accent': (page) => page.locator('.zan-accent-btn').click(),
    'all that can be done with a verse': (page) => page.getByText('Actions for John 3:16').click(),
    'the keys that all tools share': async (page) => {
      await page.keyboard.press('Escape');
      await page.getByRole('button', { name: 'Shortcuts' }).click();
    },
    'a menu in a dialog': async (page) => {
      await page.keyboard.press('Escape');
      await page.getByRole('button', { name: 'Dialog', exact: true }).click();
      // The menu has to stay open at the end, because the next view clicks its entry "Delete…".
      await page.getByRole('button', { name: 'More ▾' }).click();
    },
    'a question': (page) => page.getByRole('menuitem', { name: 'Delete…' }).click(),
  },
  '/my-library/': {
    'a selection': async (page) => {
      // Registers a source with one sample of each of eight kinds, so that there are cards to
      // select even with empty stores. The kind serves as the id too, which keeps the ids
      // distinct. The focus event then tells the page what it would hear when somebody returns to
      // its window.
      await page.evaluate(() => {
        const kinds = ['sermon', 'note', 'study', 'highlight', 'bookmark', 'reading_plan', 'chat', 'message'];
        const list = () => kinds.map((kind) => ({ id: kind, kind, title: 'Grace', tags: ['hope'], at: 1 }));
        window.MyLibraryData?.registerSource({ id: 'samples', list });
        dispatchEvent(new Event('focus'));
      });
      await page.locator('.ml-card input').first().check();
    },
    'the share panel': (page) => page.getByText('Share', { exact: true }).dispatchEvent('click'),
    'the inbox': (page) => page.locator('#mlInboxBtn').dispatchEvent('click'),
  },
  '/timeline/': {
    'an era and an event': async (page) => {
      await page.locator('.tl-era-pill[data-era=exodus]').click();
      await page.locator('[data-id=moses_born]').click();
    },
    'the list': (page) => page.locator('#tlListToggle').click(),
    'the Tools menu': (page) => page.locator('.hub-tools-btn').click(),
  },
  '/wordstudy/': {
    'a list': (page) => page.getByRole('button', { name: 'Places & Geography 12' }).click(),
    'an entry with a map': async (page) => {
      // The link is in the list that the step before has opened. The view counts as reached when
      // the pin is visible, not as soon as the entry is.
      await page.getByRole('link', { name: 'Galilee' }).click();
      await page.locator('.ws-pin').waitFor();
    },
    'a guide': (page) => page.getByRole('button', { name: "Lexical Tools & Strong's Guide" }).click(),
  },
  '/notebook/': {
    'the templates': (page) => page.locator('[data-nb="template"]').click(),
    'a note with its history': async (page) => {
      // Choosing a template makes the note that this view and later ones work on, so they don't
      // depend on a stored one. The typed letter and the new status change it before its history
      // is opened. Select mode is turned on here too, two views before the first card is checked.
      await page.getByText('Sermon Outline').click();
      await page.locator('#nb-body').press('x');
      await page.getByLabel('Status').selectOption('In Progress');
      await page.locator('[data-nb="selectmode"]').click();
      await page.locator('[data-nb="history"]').click();
    },
    'the assistant and the colours': async (page) => {
      await page.getByRole('tab', { name: 'AI' }).click();
      await page.locator('[data-nb="colorpicker"]').click();
    },
    'the cross-references, and the folders for a note': async (page) => {
      await page.keyboard.press('Escape');
      await page.getByRole('tab', { name: 'Cross-Refs' }).click();
      await page.locator('[data-nb="cardcb"]').first().check();
      await page.locator('[data-nb="bulkmove"]').click();
    },
    'the passphrase of a note': async (page) => {
      await page.keyboard.press('Escape');
      await page.locator('[data-nb="lockbtn"]').click();
    },
    'the menu of a note': async (page) => {
      await page.keyboard.press('Escape');
      // The menu belongs to the right mouse button; a plain click on the card would not ask for
      // it.
      await page.locator('.nb-card').first().click({ button: 'right' });
    },
    'focus mode': (page) => page.locator('[data-nb="focus"]').click(),
    'the statistics': (page) => page.locator('#btnStats').click(),
  },
  '/builder/': {
    'the snapshots': (page) => page.locator('#btnSnapshot').dispatchEvent('click'),
    'the templates': async (page) => {
      await page.keyboard.press('Escape');
      await page.locator('#btnTemplates').click();
    },
    'a sermon': (page) => page.getByRole('button', { name: 'The New Birth' }).click(),
    'the colours of a highlight': (page) => page.locator('.bx-hl-btn').first().click(),
    'the kinds of section': async (page) => {
      await page.keyboard.press('Escape');
      await page.locator('[data-kind-menu]').first().click();
    },
    ...Object.fromEntries(
      ['quickpoints', 'devotional', 'teaching'].map((style) => [
        `the style ${style}`,
        (page: Page) => page.locator(`[data-nav-style="${style}"]`).dispatchEvent('click'),
      ]),
    ),
    'the tray and the library': (page) =>
      page.evaluate(() => {
        // The verse is pushed first, so the tray has something to show even when its store is
        // empty.
        window.BuilderTray?.pushVerse('Acts 2:38', 'Reader');
        window.BX_Library?.open();
      }),
    ...Object.fromEntries(
      ['btnChecklist', 'btnFindReplace', 'btnStats', 'btnExport'].map((id) => [
        `the dialog of ${id}`,
        (page: Page) => page.locator(`#${id}`).dispatchEvent('click'),
      ]),
    ),
    'research on a verse': async (page) => {
      await page.keyboard.press('Escape');
      await page.evaluate(() => window.BX_Rail?.openResearch('John 15:5'));
    },
    'the figures': (page) => page.locator('[data-tab="stats"]').dispatchEvent('click'),
  },
  '/journey/': {
    'its studies': async (page) => {
      // The gate comes off first, because the steps that follow click on what lies behind it.
      await passGate(page, 'jnGate', 'jnApp');
      await page.evaluate(() => {
        const { JourneyStudies: studies, JourneyGoals: goals } = window;
        // A study, a goal and a verse in the tray are created here for the views further down,
        // which open the first study, the goals and what was saved. If nothing is created, the id
        // falls back to an empty string, so the calls below still get a string.
        const id = studies?.create({ title: 'Ruth', description: 'Four evenings' })?.id ?? '';
        studies?.addItem(id, { kind: 'verse', ref: 'Ruth 1:16', label: 'Whither thou goest' });
        studies?.setActive(id);
        goals?.create({ title: 'Gospels', targetDate: '2026-02-01', milestones: ['Mark'] });
        window.BuilderTray?.pushVerse('Ruth 2:3', 'Reader');
      });
    },
    'a study': (page) => page.locator('.jn-study').first().click(),
    'the choice of a study': async (page) => {
      await page.keyboard.press('Escape');
      await page.locator('.jn-change').click();
    },
    goals: async (page) => {
      // The choice of a study is still open from the step before, so it is closed before the tab
      // is clicked. The view of activity does the same for the form of a new goal.
      await page.keyboard.press('Escape');
      await page.getByRole('tab', { name: 'Goals' }).click();
    },
    'a new goal': (page) => page.locator('#jnNewGoal').click(),
    async activity(page) {
      await page.keyboard.press('Escape');
      await page.getByRole('tab', { name: 'Activity' }).click();
    },
    'the tray': (page) => page.getByRole('tab', { name: 'Saved' }).click(),
    'the message bank': (page) => page.getByRole('tab', { name: 'Message Bank' }).click(),
    'the planner': async (page) => {
      await page.getByRole('tab', { name: 'Planner' }).click();
      // `evaluate` hands over a single argument, so outline and week travel in one object. The
      // order inside counts: the plan has to exist before its id can be used, and the session is
      // ticked after the week is replaced, so that the tick is set in the new week.
      await page.evaluate(
        ({ outline, week }) => {
          const id = window.StudyPlans?.createFromOutline(outline, { weeks: 2 }).id ?? '';
          window.StudyPlans?.replaceWeek(id, week);
          window.StudyPlans?.addTag(id, 'Acts');
          window.StudyPlans?.toggleSession(id, 's_w1_d1_read');
        },
        { outline: outlineOfPaul, week: weekOfPaul(1) },
      );
      await page.locator('#plNewCollection').click();
    },
    'a plan that could not be built': async (page) => {
      // `walk` gives `visit` no replies for the services, so what is waited for here is the offer
      // to try again. The same button is pressed in `markup.test.ts`, where the planner does
      // answer.
      await page.locator('#plGoal').fill('Ruth');
      await page.getByRole('button', { name: 'Build study plan' }).last().click();
      await page.getByRole('button', { name: 'Try again' }).waitFor();
    },
    'a study plan': (page) => page.locator('.pl-card').first().click(),
  },
  '/journey/message-bank.html': {
    'its cards': async (page) => {
      await passGate(page, 'mbGate', 'mbBody');
      // Writes a message so that there is a card even with an empty store. The next two views open
      // the first card and then edit it.
      await page.evaluate(() =>
        window.MessageBank?.compose({ body: 'Wait', verseRefs: ['Psalms 27:14'], tags: ['hope'] }),
      );
    },
    'a message': (page) => page.locator('.mb-card').first().click(),
    'its form': (page) => page.getByRole('button', { name: 'Edit' }).click(),
  },
  '/progress/': {
    'the guide': async (page) => {
      await page.locator('#qvGuideBtn').click();
      await page.locator('#qvGuideInput').fill('What is grace?');
      await page.keyboard.press('Enter');
      // The failure is the view that is wanted: `walk` supplies no answer to the question, and the
      // wait makes sure that the message is up before anything is measured.
      await page.getByText('Something went wrong').waitFor();
    },
  },
  '/read/': {
    'a selected verse': async (page) => {
      await page.evaluate(() => window.goToBook?.('JHN', 3, 16));
      // By default `waitFor` asks for a visible element; here it is enough that the widget is in
      // the document. The details are opened after that, since ones added later would stay closed.
      await page.locator('#qvTimelineWidget').waitFor({ state: 'attached' });
      await page.evaluate(() => {
        window.ZanLibrary?.toggleHighlight('John 3:17', 'green');
        for (const details of document.querySelectorAll('details')) details.open = true;
      });
    },
    'a filter that leaves no book': (page) => page.locator('#railBookSearch').fill('xyz'),
    'the choice of a place': (page) => page.locator('#refTrigger').click(),
    'a search without results': async (page) => {
      await page.keyboard.press('Escape');
      await page.locator('#btnSearch').click();
      await page.locator('#irsInput').fill('xylophone');
      // The words are looked for inside the search panel, so the same text elsewhere on the page
      // can't end the wait too early.
      await page.locator('#inReadSearch').getByText('No results').waitFor();
    },
    'search results': async (page) => {
      await page.locator('#irsInput').fill('true vine');
      // `waitFor` fails when several elements match, so the phrase has to yield exactly one mark.
      // A more frequent phrase would need `first()`, as other steps here have it.
      await page.locator('#irsResults mark').waitFor();
    },
    'notes and highlights': async (page) => {
      await page.keyboard.press('Escape');
      await page.evaluate(() => window.QvNotesPanel?.open?.());
    },
    "the sign-in dialog, or the account's menu": async (page) => {
      await page.keyboard.press('Escape');
      await page.locator('#acctBtn').click();
      // Which of the two appears depends on the state of storage: `filledWithMarkup` adds the
      // values of `signedInOffline`, `empty` has none. `:visible` passes over the one that is in
      // the document but hidden.
      await page.locator('#acctModalClose:visible, .hub-menu-item:visible').first().waitFor();
    },
    'the audiobook and the reading settings': async (page) => {
      // `isVisible` answers at once without waiting. That is enough, because the step before has
      // already waited until either the dialog or the menu was visible.
      if (await page.isVisible('#acctModalClose')) await page.locator('#acctModalClose').click();
      else await page.keyboard.press('Escape');
      await page.locator('.ab-launcher').click();
      await page.locator('#btnReadSettings').click();
    },
    'the library': async (page) => {
      await page.keyboard.press('Escape');
      await page.locator('.zan-lib-fab').click();
    },
    'the Topical Explorer': async (page) => {
      // `void` keeps `evaluate` from waiting for what `open` returns; the wait for the first card
      // does that instead.
      await page.evaluate(() => void window.ZanTopicExplorer?.open('grace'));
      await page.locator('.zan-te-card').first().waitFor();
    },
    'a question in the explorer overlay': async (page) => {
      await page.evaluate(() => window.ZanExplorerOverlay?.open());
      await page.locator('#eqbox').fill('what is the new birth');
      await page.locator('#eqAskBtn').click();
    },
    'a topic': async (page) => {
      await page.locator('.zan-eov-match').first().click();
      // Puts a verse among those to learn, so that the next view, the tab Memorize, has one to
      // show.
      await page.getByRole('button', { name: '◎ Memorize' }).first().click();
    },
    'a verse to learn': (page) => page.getByRole('tab', { name: 'Memorize' }).click(),
    'the journal': (page) => page.getByRole('tab', { name: 'Journal' }).click(),
    'a note': async (page) => {
      await page.keyboard.press('Escape');
      // Makes a note and puts a word into it through the page's own functions. The next view
      // writes in the note's body and opens its versions, so the note has to stay open.
      await page.evaluate(() => {
        window.BuilderTray?.pushVerse('Acts 2:38', 'Typed');
        window.BibleNotebook?.newNote({ title: 'Grace', folder: 'Sermons', status: 'in-progress' });
        window.BibleNotebook?.pushWord({ strong: 'G5485', gloss: 'grace' });
      });
    },
    'the versions of a note': async (page) => {
      await page.locator('.bn-note-body').fill('By grace');
      await page.getByRole('button', { name: 'Version history' }).click();
    },
    'the list of notes': async (page) => {
      await page.keyboard.press('Escape');
      await page.getByRole('button', { name: 'Back to notes' }).click();
    },
    'Quick Jump': async (page) => {
      await page.evaluate(() => window.QuickJump?.open());
      await page.locator('#qjmInput').fill('vine');
    },
    'a question in Quick Jump': async (page) => {
      await page.getByRole('tab', { name: 'Ask' }).click();
      await page.locator('#qjmInput').fill('What is grace?');
      await page.keyboard.press('Enter');
    },
    'a range among its words, and a note being written': async (page) => {
      await page.keyboard.press('Escape');
      // The chapter is awaited first, or verse 18 might not be there yet. The click with Shift on
      // it extends the choice from verse 16, giving John 3:16-18. `bubbles` lets the made-up click
      // rise to listeners on outer elements, as a real one does.
      await page.evaluate(async () => {
        await window.goToBook?.('JHN', 3, 16);
        document.getElementById('btnInterlinear')?.click();
        document
          .getElementById('v-18')
          ?.dispatchEvent(new MouseEvent('click', { bubbles: true, shiftKey: true }));
        window.editUserNote?.(16);
      });
      await page.locator('#unote-area').waitFor({ state: 'attached' });
    },
    'an event of the book': (page) => page.evaluate(() => window.QvTimeline?.showDetail('jesus_birth')),
    'the search by number': async (page) => {
      await page.keyboard.press('Escape');
      await page.evaluate(() => window.QvMorphSearch?.open());
      await page.locator('#qvMsInput').fill('grace');
      await page.locator('#qvMsResults a').waitFor();
    },
  },
  '/sermon/': {
    async 'a step of its tutorial'(page) {
      await page.evaluate(() => window.ZANTour?.start('sermon'));
      await page.locator('#zanTourCard').waitFor();
    },
    async 'the list of tutorials'(page) {
      await page.evaluate(() => window.ZANTour?.openPicker());
      await page.locator('.zan-picker').waitFor();
    },
  },
  '/split/': {
    'the comparison': (page) => page.locator('#split-compare').click(),
    'the picker': (page) => page.keyboard.press('l'),
    workspaces: async (page) => {
      await page.keyboard.press('Escape');
      // A single key opens the workspaces, and the typing then goes to whatever has the focus. The
      // line break at the end is typed as Enter.
      await page.keyboard.press('w');
      await page.keyboard.type('Acts\n');
    },
    'the shortcuts': async (page) => {
      await page.keyboard.press('Escape');
      await page.keyboard.press('?');
    },
    'the way into co-study': async (page) => {
      await page.keyboard.press('Escape');
      await page.locator('#split-costudy-btn').click();
    },
    'a shared document': async (page) => {
      await page.keyboard.press('Escape');
      // The class is set by hand, so the panel shows without a co-study being joined. If
      // `CostudyDocs` is missing, `?.` skips the whole call along with its argument, so
      // `createDoc` isn't tried either.
      await page.evaluate(() => {
        document.querySelector('#split-root')?.classList.add('costudy-open');
        window.CostudyDocs?.openDoc(window.CostudyDocs.createDoc({ body: 'Grace', refs: ['John 1:16'] }));
      });
      await page.getByRole('tab', { name: 'Docs' }).click();
    },
    'the document by itself': (page) => page.getByRole('button', { name: 'Focus', exact: true }).click(),
    'sharing the document': async (page) => {
      await page.keyboard.press('Escape');
      await page.getByRole('button', { name: 'Share', exact: true }).click();
    },
  },
  '/strongs/': {
    suggestions: async (page) => {
      await page.locator('#search').fill('gra');
      await page.locator('#suggest').waitFor();
    },
    'an entry with all its panels': async (page) => {
      // Amid the work that follows on it, the browser may collect a fulfilled promise before it has told us.
      await page.evaluate(() =>
        window.loadStrong?.('G3341').then(() => new Promise((end) => setTimeout(end))),
      );
      // `all()` doesn't wait: it lists the folds that exist at that moment. So the entry has to be
      // drawn by then, which is why the loading is awaited above.
      for (const fold of await page.locator('.st-fold').all()) await fold.click();
      await page.locator('#advRows input').fill('G26');
    },
    "a word's sheet": async (page) => {
      await page.locator('.tagged').first().click();
      await page.locator('.morph-word').waitFor();
    },
    'a private note': async (page) => {
      await page.keyboard.press('Escape');
      await page.locator('#lexNoteBtn').click();
    },
    'the search of a lexicon': async (page) => {
      await page.keyboard.press('Escape');
      // The promise of the search, if it returns one, is awaited by `evaluate`; the line below
      // then waits until a first match is visible.
      await page.evaluate(() => window.doSearch?.('love'));
      await page.locator('.lex-matches .hub-card').first().waitFor();
    },
    'what the concordance holds': (page) => page.locator('#tab-about').click(),
  },
};

/** Old addresses that lead on to others. They have nothing to show, and so no styles. */
export const FORWARDS: string[] = pages.flatMap(({ path, styles }) => (styles.length > 0 ? [] : path));

/** Pages that send whoever isn't signed in to the launcher. */
export const FOR_MEMBERS = ['/dashboard/'];

/** Gives some answer to the question of the atlas's quiz, whatever its kind, or goes on after it. */
function pressInQuiz(page: Page): Promise<void> {
  // Of the elements that match either selector, `first()` takes the one that comes first in the
  // document. While options are enabled, one of them is an answer; when none is left, the button
  // in the footer goes on.
  return page.locator('.as-option:enabled, .as-footer button').first().click();
}

/** Shows what a page keeps for those who are signed in. */
async function passGate(page: Page, gate: string, content: string): Promise<void> {
  // Fires the timers due within the next two seconds of the page's clock before the attributes are
  // changed. One that ran afterwards could still set the gate and the content back.
  await page.clock.runFor(2000);
  // Nobody is signed in by this: the gate is merely hidden and the content uncovered, so the
  // page's own idea of the account stays as it was.
  await page.locator(`#${gate}`).evaluate((element) => element.setAttribute('hidden', ''));
  await page.locator(`#${content}`).evaluate((element) => element.removeAttribute('hidden'));
}

/** The stores whose markup has to be found as text on a page, in one view or another. */
export const storesShown: Record<string, string[]> = {
  '/atlas/': ['atlas_bookmarks', 'atlas_notes'],
  '/builder/': ['builder_tray', 'bx_docs', 'bx_snapshots'],
  '/dashboard/': ['account', 'bx_docs', 'journey_goals', 'library', 'reading_plans', 'study_notebook'],
  '/explorer/': ['builder_tray', 'chat_sessions', 'topic_saved'],
  '/journey/': [
    'activity_log',
    'builder_tray',
    'bx_docs',
    'chat_sessions',
    'journey_goals',
    'journey_studies',
    'message_bank',
    'reading_plans',
    'study_notebook',
    'study_plans',
    'topic_saved',
    'user_notes',
  ],
  '/journey/message-bank.html': ['message_bank'],
  '/notebook/': ['journey_goals', 'study_notebook'],
  '/read/': ['builder_tray', 'eov_journal', 'eov_mem', 'library', 'study_notebook', 'user_notes'],
  '/my-library/': ['bx_docs', 'chat_sessions', 'message_bank', 'my_library_meta', 'study_notebook'],
  '/sermon/': ['bx_docs'],
  '/split/': ['split_workspaces'],
  '/strongs/': ['builder_tray', 'strongs_notes'],
  '/wordstudy/': ['builder_tray', 'wordstudy_notes'],
};
