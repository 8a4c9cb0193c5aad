/*
 * Supplies SOAP studies for women, men and youth as plain data that is built once, on loading.
 * Each entry spreads one of three small objects that carry its type and audience, then adds its
 * own texts, and soap() turns four notes into the default study sections. An observation is either
 * running text or a bulleted list from questions(). BX_TEMPLATES takes the list in; templateGroups
 * then filters by type and sorts the entries under headings by audience, so the shared objects,
 * not the names or ids, decide where a study is offered.
 */
import { type BuilderTemplate, questions, soap } from './parts';

/**
 * The audience must be a key of AUDIENCE_GROUPS, letter for letter. Its type in BuilderTemplate is
 * a plain string, so a slip such as 'woman' would still compile, and groupOf would fall through to
 * its last choice: 'st-w-hannah' would land under 'SOAP planner', and 'st-w-modesty', which is
 * doctrinal, under 'Apostolic doctrinal seeds'. With the right key both stand under 'For women',
 * because the audience is looked up before the doctrinal flag is.
 */
const women = { type: 'study', audience: 'women' } as const;
/**
 * What is shared stops at type and audience, since doctrinal holds for some entries and not for
 * others: 'st-m-headship' sets it for itself, 'st-m-psalm1' goes without. Put here, the flag would
 * mark all the studies for men, and the headings wouldn't show it, as 'For men' is found first
 * either way.
 */
const men = { type: 'study', audience: 'men' } as const;
/**
 * Spreading copies the fields into each entry, so no two entries share this object, and strings
 * need no deeper copy. The type matters as much as the audience: with 'sermon' in its place,
 * groupOf would return 'Sermon templates' without looking at 'youth', and templateGroups('study')
 * would no longer offer these entries. A further audience needs an object like this one and a
 * heading in AUDIENCE_GROUPS.
 */
const youth = { type: 'study', audience: 'youth' } as const;

/**
 * The four arguments of soap() go by position: Scripture, Observation, Application, Prayer. The
 * tuple type refuses three or five notes, but two that are swapped still compile and stand under
 * each other's titles. An empty string keeps its section and leaves out the note. questions('What
 * does Ruth risk?', 'Where does she take it?') would give two lines, each with a bullet in front,
 * joined by one line break into a single note. As the titles are the default ones, PLACES, built
 * from a Set, holds them once however many studies are added here.
 */
export const PEOPLE_TEMPLATES: BuilderTemplate[] = [
  {
    ...women,
    id: 'st-w-proverbs31',
    name: 'Women — Proverbs 31 Virtuous Woman (SOAP)',
    doctrinal: true,
    desc: 'Strength, wisdom and kindness that grow from the fear of the LORD.',
    sections: soap(
      'Read Proverbs 31:10-31, and write out verses 25, 26 and 30.',
      questions(
        'What does she do with her hands, her mind and her mouth?',
        'Who is better off because of her?',
        'What is she praised for in the end?',
      ),
      'This is the praise of a whole life, not the list for one day. Choose the one verse that fits your present season, and one way to live it this week.',
      'Ask for the fear of the LORD before all the rest. Give thanks by name for a woman in whom you have seen it.',
    ),
  },
  {
    ...women,
    id: 'st-w-modesty',
    name: 'Women — Modesty & the Adorning of the Heart (SOAP)',
    doctrinal: true,
    desc: 'The beauty that is of great price in the sight of God.',
    sections: soap(
      'Read 1 Peter 3:3-4, 1 Timothy 2:9-10 and 1 Samuel 16:7.',
      questions(
        'Which two kinds of adorning are set side by side?',
        'Which of them lasts?',
        'How do the inward and the outward belong together?',
      ),
      'Whose eyes do you think of when you get ready for the day? Name one way for your dress, and one for your spirit, to show whose you are.',
      'Thank God that he looks on the heart. Ask for freedom from comparing, and for a meek and quiet spirit.',
    ),
  },
  {
    ...women,
    id: 'st-w-hannah',
    name: 'Women — Hannah’s Prayer (SOAP)',
    desc: 'Pouring out the soul before God when the waiting is long.',
    sections: soap(
      'Read 1 Samuel 1:1-28, then Hannah’s song in 1 Samuel 2:1-10. Write out 1:15.',
      questions(
        'How do Peninnah, Elkanah and Eli each treat her grief?',
        'Where does she take it?',
        'Why does her face change in verse 18, before anything else has?',
      ),
      'What have you stopped asking for because it hurts to ask? Is there a gift of God that it is time to lend back to him?',
      'Tell God the thing as it is, without tidying it. Then borrow one line of Hannah’s song for your praise.',
    ),
  },
  {
    ...women,
    id: 'st-w-ruth',
    name: 'Women — Ruth: Faithful & Redeemed (SOAP)',
    desc: 'Loyal love in a bitter season, and the redeemer who was near all along.',
    sections: soap(
      'Read the four chapters of Ruth at one sitting. Write out 1:16-17 and 2:12.',
      questions(
        'Which kindnesses bring Naomi from empty (1:21) to full (4:14-17)?',
        'What does Ruth risk?',
        'What does it cost Boaz to redeem, and how does he point to Christ?',
      ),
      'Who needs you to stay when it would be easier to go? Where might God be at work in what looks like chance (2:3)?',
      'Thank your Redeemer for taking in a stranger. Pray for someone who is bereaved or far from home.',
    ),
  },
  {
    ...women,
    id: 'st-w-mary',
    name: 'Women — Mary’s “Be It Unto Me” (SOAP)',
    desc: 'Saying yes to God’s word before seeing how it can be.',
    sections: soap(
      'Read Luke 1:26-56, and write out verses 37 and 38.',
      'Trace her way from being troubled, to asking, to yielding, to singing. What is she told, what is she not told, and whom is she given for company?',
      'To what is God asking your yes, and what might it cost? Name an Elisabeth whom you can tell.',
      'Begin with “My soul doth magnify the Lord”, and go on with what he has done for you. End with verse 38.',
    ),
  },
  {
    ...men,
    id: 'st-m-psalm1',
    name: 'Men — The Blessed Man (Psalm 1) SOAP',
    desc: 'Two ways to live: rooted like a tree, or driven like chaff.',
    sections: soap(
      'Write out all six verses of Psalm 1, and read Jeremiah 17:5-8 beside them.',
      'Note the steps from walking to standing to sitting, and what the blessed man does instead. What does the tree have that the chaff has not?',
      'List the voices that you listened to most last week. Which must have less of you? Fix a time, morning and night, for the word.',
      'Ask for delight in Scripture where you have only had duty, and for patience until the season of fruit.',
    ),
  },
  {
    ...men,
    id: 'st-m-headship',
    name: 'Men — Christ-Centered Headship (SOAP)',
    doctrinal: true,
    desc: 'Leading a home as Christ leads the church: by giving himself for it.',
    sections: soap(
      'Read Ephesians 5:21-6:4, 1 Peter 3:7 and Mark 10:42-45. Write out Ephesians 5:25.',
      'List all that Christ does for the church, and all that a husband and father is told to do. What kind of rule does Jesus forbid, and what hinders a man’s prayers?',
      'Ask those closest to you where they feel cared for, and where not; listen without defending yourself. Take one burden from them this week.',
      'Confess any harshness or neglect. Pray for each one of your household by name.',
    ),
  },
  {
    ...men,
    id: 'st-m-david',
    name: 'Men — David: A Man After God’s Heart (SOAP)',
    desc: 'Courage, failure and repentance in a man who kept returning to God.',
    sections: soap(
      'Read 1 Samuel 16:7-13 and 17:32-47, then 2 Samuel 12:1-13 with Psalm 51. Write out Acts 13:22.',
      questions(
        'What did David learn among the sheep that served him before Goliath?',
        'How does his answer to Nathan differ from Saul’s to Samuel (1 Samuel 15:20-30)?',
        'What does he fear most to lose?',
      ),
      'Where are you idle when you should be in the field (2 Samuel 11:1)? Who is allowed to say to you, “Thou art the man”? If no one is, ask someone.',
      'Make Psalm 51:10-12 your own, and name what needs cleansing.',
    ),
  },
  {
    ...men,
    id: 'st-m-daniel',
    name: 'Men — Daniel: Purposed in His Heart (SOAP)',
    desc: 'Convictions settled early, and kept for a lifetime in a foreign court.',
    sections: soap(
      'Read Daniel 1 and Daniel 6, which lie a lifetime apart. Write out 1:8 and 6:10.',
      'See what Daniel accepts, where he draws the line, and how courteously he does it. What do his enemies find when they search his work?',
      'Write down one line that you will not cross at work, before you are asked to. What would be found of your habit of prayer, if it were watched for thirty days?',
      'Ask for an excellent spirit, and for courage without pride. Pray for those who are set over you.',
    ),
  },
  {
    ...men,
    id: 'st-m-armor',
    name: 'Men — Armor of God (SOAP)',
    desc: 'Standing firm in the Lord’s strength, one piece of armor at a time.',
    sections: soap(
      'Read Ephesians 6:10-18, and see whose armor it is in Isaiah 59:17.',
      questions(
        'What are the six pieces, and what does each protect?',
        'How often does Paul say “stand”?',
        'Who is the enemy, and who is not?',
      ),
      'At what hour and in what place are you most often beaten? Learn one verse to answer with, as Jesus did (Matthew 4:4), and tell one brother.',
      'Put on each piece in prayer. Then do as verse 18 says, and pray for another man in his fight.',
    ),
  },
  {
    ...youth,
    id: 'st-y-timothy',
    name: 'Youth — Let No Man Despise Thy Youth (SOAP)',
    desc: 'You need not wait until you are older to be an example.',
    sections: soap(
      'Read 1 Timothy 4:12-16 and Jeremiah 1:6-8. Write out 1 Timothy 4:12.',
      'List the six ways in which Timothy is to be an example (“conversation” means how you live). How does God answer Jeremiah’s “I am a child”?',
      'Pick one of the six. What would it look like tomorrow at school, at home or online? Who is younger than you, and already watching?',
      'Tell God where you feel too young or too afraid. Ask him to stir up the gift that he has put in you (2 Timothy 1:6-7).',
    ),
  },
  {
    ...youth,
    id: 'st-y-purity',
    name: 'Youth — A Pure Heart in a Loud World (SOAP)',
    desc: 'Guarding what you see, hear and love, and starting again after a fall.',
    sections: soap(
      'Read Psalm 119:9-11, Matthew 5:8, Philippians 4:8 and 2 Timothy 2:22.',
      'What are you told to run from, what to run after, and with whom? What is promised to the pure in heart?',
      'Hold what you watched and heard yesterday against Philippians 4:8. Make one change today, and tell an adult whom you trust.',
      'Be honest with God: he is faithful to forgive (1 John 1:9). Ask for a clean heart, and for friends who want one too.',
    ),
  },
];
