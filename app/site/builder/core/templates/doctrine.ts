/*
 * Supplies study outlines on points of doctrine as plain data, built once when the module loads.
 * Each entry spreads the shared fields of study, then adds its own id, name, description and
 * sections. Where the four default parts are enough, soap() pairs four notes with the default
 * titles by position; where a study needs one more, the list is written out with section().
 * questions() turns several lines into one bulleted note. BX_TEMPLATES takes the result in, and
 * from there a template is found by its id or offered under a heading, while its section titles
 * serve isPlaceName.
 */
import { type BuilderTemplate, questions, section, soap } from './parts';

/**
 * These fields decide the heading in groupOf. 'personal' has no entry in AUDIENCE_GROUPS, so the
 * lookup gives undefined and doctrinal decides: with it a study stands under 'Apostolic doctrinal
 * seeds', without it under 'SOAP planner'. The type keeps it out of the sermon branch, which
 * returns before the audience is looked at. The const assertion keeps true a literal; widened to
 * boolean, it would no longer fit the doctrinal field of BuilderTemplate. Since the spread comes
 * first in each entry, a field written after it wins.
 */
const study = { type: 'study', audience: 'personal', doctrinal: true } as const;

/**
 * An id must be unique across all template lists, since findTemplate returns the first match, and
 * mustn't begin with 'blank-', or templateGroups leaves the entry out. 'st-doc-acts238' is not the
 * 's-acts238' of APOSTOLIC_SERMONS, so its titles do enter PLACES: a section still called
 * 'Cross-References' counts as having no title of its own. If a title changes here and no other
 * template has the old wording, isPlaceName takes that wording for the writer's own. The first two
 * entries have five sections, with 'crossref' or 'interpretation' ahead of the application, which
 * soap() can't give.
 */
export const DOCTRINE_TEMPLATES: BuilderTemplate[] = [
  {
    ...study,
    id: 'st-doc-acts238',
    name: 'SOAP — Acts 2:38 (The New Birth)',
    desc: 'What the first hearers of the gospel were told to do, and what they were promised.',
    sections: [
      section('scripture', 'Scripture', 'Read Acts 2:36-42, and write out verses 38 and 39.'),
      section(
        'observation',
        'Observation',
        questions(
          'What had the crowd heard that pricked their hearts?',
          'What does Peter command, and what does he promise?',
          'How far does the promise reach?',
          'What did they continue in afterwards?',
        ),
      ),
      section(
        'crossref',
        'Cross-References',
        'Lay John 3:3-5, Luke 24:47, Romans 6:3-4 and Titus 3:5 beside it. Then see the same message received in Acts 8, 10 and 19.',
      ),
      section(
        'application',
        'Application',
        'Write your own story beside Peter’s answer. Is there a step that you have still to take? Who has asked you, in their own way, “What shall we do?”',
      ),
      section(
        'prayer',
        'Prayer',
        'Thank God that the promise reached as far as you. Pray by name for one who is still afar off.',
      ),
    ],
  },
  {
    ...study,
    id: 'st-doc-oneness',
    name: 'SOAP — The Oneness of God',
    desc: 'Hear what the law, the prophets and the apostles say of the one God.',
    sections: [
      section(
        'scripture',
        'Scripture',
        'Read Deuteronomy 6:4-5, Isaiah 43:10-11, John 14:8-11 and Colossians 2:8-10. Write out the one that you know least.',
      ),
      section(
        'observation',
        'Observation',
        questions(
          'What does the LORD claim for himself alone in Isaiah?',
          'What does Philip ask, and how does Jesus answer?',
          'How much of the Godhead dwells in Christ?',
        ),
      ),
      section(
        'interpretation',
        'Meaning',
        'Compare Isaiah 44:6 with Revelation 1:17-18, and read 1 Timothy 3:16. Write in two sentences who Jesus is, as you would say it to a child.',
      ),
      section(
        'application',
        'Application',
        'One Lord asks for an undivided heart (Deuteronomy 6:5). What competes for yours? Where do you live as if you were not “complete in him”?',
      ),
      section(
        'prayer',
        'Prayer',
        'Worship Jesus by the names of Isaiah 9:6, one at a time. Ask, with Psalm 86:11, for a heart united to fear his name.',
      ),
    ],
  },
  {
    ...study,
    id: 'st-doc-jesusname',
    name: 'SOAP — Baptism in Jesus’ Name',
    desc: 'How the apostles carried out the Lord’s command to baptize.',
    sections: soap(
      'Read Matthew 28:19 and Luke 24:47, then Acts 2:38, 8:12-16, 10:47-48 and 19:1-5.',
      questions(
        'Who is baptized in each account, and how soon?',
        'In what name?',
        'Why were the disciples at Ephesus baptized again?',
        'What does Romans 6:3-4 say happens in baptism?',
      ),
      'If you are baptized, what does it mean to bear his name at home and at work (Colossians 3:17)? If not, answer the question of Acts 22:16.',
      'Thank God for the name in which sins are remitted. Ask to walk today in newness of life.',
    ),
  },
  {
    ...study,
    id: 'st-doc-holyghost',
    name: 'SOAP — The Baptism of the Holy Ghost',
    desc: 'The Spirit promised, poured out, and lived in from day to day.',
    sections: soap(
      'Read the promise in Joel 2:28-29 and Acts 1:4-8, then its keeping in Acts 2:1-4, 10:44-46 and 19:1-6.',
      questions(
        'What were the people doing when the Spirit came?',
        'How did those present know that it had happened?',
        'What is the power given for?',
      ),
      'Read Luke 11:13 and Galatians 5:22-25. Have you asked? Which fruit of the Spirit would those who live with you most like to see grow?',
      'Ask the Father to fill you, for the first time or afresh. Then leave time to wait, and to praise.',
    ),
  },
  {
    ...study,
    id: 'st-doc-holiness',
    name: 'SOAP — Biblical Holiness',
    desc: 'What it is to belong to a holy God, in heart and in conduct.',
    sections: soap(
      'Read 1 Peter 1:13-19, 2 Corinthians 6:16-7:1 and Titus 2:11-14. Write out 1 Peter 1:15-16.',
      questions(
        'What reasons are given for being holy?',
        'What has God done before he asks anything?',
        'What are we set apart from, and what for?',
      ),
      'Look at your own thoughts, words, spending and leisure before anyone else’s. Name one thing to put off, and what you will put on in its place (Ephesians 4:22-24).',
      'Pray Psalm 139:23-24 slowly. Confess what comes to light, and thank God for the blood that cleanses it.',
    ),
  },
  {
    ...study,
    id: 'st-doc-prayerfasting',
    name: 'SOAP — Prayer & Fasting',
    desc: 'Seeking God in secret, and the kind of fast that he has chosen.',
    sections: soap(
      'Read Matthew 6:5-18, Isaiah 58:3-11 and Acts 13:2-3.',
      questions(
        'What does Jesus take for granted by saying “when”?',
        'Why did God not regard the fast in Isaiah 58?',
        'What came of the fast at Antioch?',
      ),
      'Set a time and a place to pray this week. If your health allows, choose a meal or a day to fast; write what you are seeking, and who will have the bread that you save.',
      'Take the Lord’s Prayer a line at a time, and fill each line with the names and needs of your own day.',
    ),
  },
];
