/*
 * Holds the entries on the church, its offices and its mission as plain data, without any logic.
 * data.ts flattens them into the dictionary and gives them the label as their category, so they
 * carry no cat themselves. Entries refer to one another by headword, also across categories, and
 * to the Bible by references in refs and in the texts. Words in single quotation marks are taken
 * as quotations and looked up in the verse named directly after them, or in the whole Bible if
 * none is, which is why texts that quote are written as double-quoted strings.
 */
import type { Category } from '../dictionary';

/**
 * The parts of an entry depend on each other. A Strong's number must be tagged in one of the
 * entry's own refs, so the refs of 'Church' have to include a verse with G1577 and one with H6951.
 * Renaming a headword breaks the seealso lists that name it: 'Elder' stands in those of 'Bishop /
 * Overseer', 'Deacon / Minister', 'Pastor' and 'Laying On of Hands'. The tests expect 19 entries
 * here, 3 with a Hebrew word and 19 with a Greek one, so a new entry changes those figures and the
 * total of 202.
 */
export const church: Category = {
  label: 'Apostolic Church & Mission',
  entries: [
    {
      id: 'church',
      headword: 'Church',
      words: [
        { lang: 'Greek', translit: 'ekklesia', strong: 'G1577' },
        { lang: 'Hebrew', translit: 'qahal', strong: 'H6951' },
      ],
      pos: 'noun',
      meaning: 'An assembly; the people of God, in one place or in all.',
      kjv: "Ekklesia is 'church' (Matt. 16:18), and of a town meeting 'assembly' (Acts 19:39); qahal is 'congregation' (Ps. 22:22).",
      refs: [
        'Deut. 31:30',
        'Ps. 22:22',
        'Matt. 16:18',
        'Acts 2:47',
        'Acts 7:38',
        'Acts 20:28',
        'Eph. 5:25-27',
        '1 Tim. 3:15',
      ],
      study:
        'The word is made from out and call, but in use it meant a meeting, even the riot at Ephesus. Its dignity comes from the Greek Old Testament, where it is Israel gathered before the LORD. It is applied to a household, to the believers of a city and to the whole body, and never to a building.',
      apostolic:
        "Jesus calls it 'my church' (Matt. 16:18) and undertakes to build it. In Acts no one is saved and then left to consider joining; the same Lord who saves adds them.",
      assignment: 'What does each picture of the church in Eph. 2:19-22 say that the others do not?',
      seealso: ['Body of Christ', 'Fellowship', 'Pentecost', 'Rock'],
    },
    {
      id: 'elder',
      headword: 'Elder',
      words: [
        { lang: 'Greek', translit: 'presbyteros', strong: 'G4245' },
        { lang: 'Hebrew', translit: 'zaqen', strong: 'H2205' },
      ],
      pos: 'noun',
      meaning: 'An older man; one of the seniors who lead a town, a synagogue or a church.',
      kjv: "'elders' (Exod. 3:16; Acts 14:23); also 'old men' (Acts 2:17) and 'ancients' (Ps. 119:100).",
      refs: [
        'Exod. 3:16',
        'Num. 11:16-17',
        'Acts 14:23',
        'Acts 20:17',
        '1 Tim. 5:17',
        'Titus 1:5',
        '1 Pet. 5:1-4',
      ],
      study:
        'The Hebrew is related to the word for beard. Elders sat in the gate long before Israel had kings, and the first churches took over the office with no explanation needed. They are regularly mentioned in the plural. The English word priest descends from presbyteros, but the Greek has no thought of sacrifice.',
      apostolic:
        'Paul thought a church unfinished until it had elders. They are owed honour and a fair hearing when accused, and they owe the flock an example in place of lordship.',
      assignment: 'What three wrong ways of leading does 1 Pet. 5:2-3 name, and what is set against each?',
      seealso: ['Bishop / Overseer', 'Pastor', 'Deacon / Minister', 'Laying On of Hands'],
    },
    {
      id: 'witness',
      headword: 'Witness',
      words: [
        { lang: 'Greek', translit: 'martys', strong: 'G3144' },
        { lang: 'Hebrew', translit: 'ed', strong: 'H5707' },
      ],
      pos: 'noun',
      meaning: 'One who testifies to what he has seen and heard.',
      kjv: "'witnesses' (Isa. 43:10; Acts 1:8); the Greek is three times 'martyr' or 'martyrs' (Rev. 17:6).",
      refs: [
        'Deut. 19:15',
        'Isa. 43:10-12',
        'Luke 24:48',
        'Acts 1:8',
        'Acts 2:32',
        'Acts 22:15',
        'Heb. 12:1',
        'Rev. 2:13',
      ],
      study:
        'It is a legal term, and in Acts chiefly means those who could swear to the resurrection. So many died for their testimony that the Greek word became our martyr, a change just beginning in Revelation. They were killed because they were witnesses, and not called witnesses because they were killed.',
      apostolic:
        "'Ye are my witnesses' (Isa. 43:10), said the LORD, that there is no other God or saviour. Jesus takes up the words and says, 'witnesses unto me' (Acts 1:8).",
      assignment:
        'Paul tells what he was, what happened and what followed in Acts 26:4-23. Write your own account under those heads.',
      seealso: ['Power', 'Confess', 'Apostle', 'Resurrection'],
    },
    {
      id: 'apostle',
      headword: 'Apostle',
      words: [{ lang: 'Greek', translit: 'apostolos', strong: 'G652' }],
      pos: 'noun',
      meaning: 'One sent with a commission, who acts for the sender.',
      kjv: "'apostle' (Rom. 1:1); also 'he that is sent' (John 13:16) and 'messengers' (2 Cor. 8:23).",
      refs: [
        'Luke 6:13',
        'Acts 1:21-26',
        'Acts 2:42',
        'Acts 14:14',
        '1 Cor. 15:7-9',
        'Eph. 2:20',
        'Heb. 3:1',
        'Rev. 21:14',
      ],
      study:
        "A Jewish maxim held that a man's envoy is as the man himself. The word is used narrowly of the twelve and Paul, who had seen the risen Lord, more widely of Barnabas, and simply of delegates carrying a collection. Once it is used of Jesus.",
      apostolic:
        'To be apostolic is to believe and do what these men taught. A foundation is laid once, so whoever is sent today is tested by their word and cannot add to it.',
      assignment:
        'What was required of the man who replaced Judas, and how does Paul state his own claim in 1 Cor. 9:1-2?',
      seealso: ['Doctrine', 'Disciple', 'Witness', 'Evangelist'],
    },
    {
      id: 'disciple',
      headword: 'Disciple',
      words: [{ lang: 'Greek', translit: 'mathetes', strong: 'G3101' }],
      pos: 'noun',
      meaning: 'A learner, attached to a teacher as an apprentice is to a master.',
      kjv: "Always 'disciple' (Luke 14:27); 'teach all nations' (Matt. 28:19) is its verb, to make disciples.",
      refs: [
        'Matt. 10:24-25',
        'Luke 6:40',
        'Luke 14:26-27',
        'John 8:31',
        'John 13:35',
        'John 15:8',
        'Acts 11:26',
      ],
      study:
        "A rabbi's pupils chose him and hoped to become rabbis; Jesus chose his, and they never graduate. The word occurs over 250 times in the Gospels and Acts and not once in the letters. In Acts it is the ordinary name for any believer.",
      apostolic:
        'The commission does not end at the water. Those baptized are to be taught to observe all that he commanded, and a church should count its work by that measure.',
      assignment:
        'Jesus gives a mark of a disciple in John 8:31, John 13:35 and John 15:8. What are the three, and who can see them?',
      seealso: ['Christian', 'Apostle', 'Obedience', 'Cross'],
    },
    {
      id: 'doctrine',
      headword: 'Doctrine',
      words: [
        { lang: 'Greek', translit: 'didache', strong: 'G1322' },
        { lang: 'Greek', translit: 'didaskalia', strong: 'G1319' },
      ],
      pos: 'noun',
      meaning: 'Teaching: the act of it, or what is taught.',
      kjv: "'doctrine' (Acts 2:42; 1 Tim. 4:16); also 'teaching' (Rom. 12:7) and 'learning' (Rom. 15:4).",
      refs: [
        'Matt. 7:28',
        'John 7:16-17',
        'Acts 2:42',
        '1 Tim. 4:16',
        '2 Tim. 3:16',
        '2 Tim. 4:2-3',
        'Titus 2:1',
        '2 John 1:9',
      ],
      study:
        'Nothing abstract is implied: the doctrine that astonished the crowds was the Sermon on the Mount. In the letters to Timothy and Titus it is called sound, a medical word for healthy. The plural, doctrines, is used only of teachings that come from men or devils.',
      apostolic:
        "The three thousand had an overwhelming experience and then 'continued stedfastly in the apostles' doctrine' (Acts 2:42). Spirit and teaching were not rivals at the start and need not become so.",
      assignment: 'Titus is told to speak what becomes sound doctrine. What subjects follow in Titus 2:2-10?',
      seealso: ['Apostle', 'Preach', 'Fellowship', 'Discerning of Spirits'],
    },
    {
      id: 'fellowship',
      headword: 'Fellowship',
      words: [{ lang: 'Greek', translit: 'koinonia', strong: 'G2842' }],
      pos: 'noun',
      meaning: 'Having a share in something together; partnership.',
      kjv: "'fellowship' (Acts 2:42), 'communion' (1 Cor. 10:16), 'contribution' (Rom. 15:26), 'distribution' (2 Cor. 9:13).",
      refs: [
        'Acts 2:42-45',
        'Rom. 15:26',
        '1 Cor. 1:9',
        '1 Cor. 10:16',
        'Phil. 1:5',
        'Phil. 3:10',
        '1 John 1:3-7',
      ],
      study:
        "James and John were Simon's 'partners' (Luke 5:10) in fishing, and that is the kindred noun. The stress lies on what is held in common more than on enjoying company. One can have fellowship in the gospel, in the Spirit or in sufferings, and several times the word means a gift of money.",
      apostolic:
        'Those who had received one Spirit found that they could not leave each other in want. Fellowship of the apostolic kind costs something, and John adds that it is possible only among people who walk in the light.',
      assignment:
        "What did the Philippians' fellowship in the gospel consist of, according to Phil. 4:14-18?",
      seealso: ['Church', "Lord's Supper", 'Love / Charity', 'Body of Christ'],
    },
    {
      id: 'bishop',
      headword: 'Bishop / Overseer',
      words: [{ lang: 'Greek', translit: 'episkopos', strong: 'G1985' }],
      pos: 'noun',
      meaning: 'One who watches over; a superintendent or guardian.',
      kjv: "'bishop' (1 Tim. 3:2), 'overseers' (Acts 20:28); of Christ, 'Bishop of your souls' (1 Pet. 2:25).",
      refs: ['Acts 20:17', 'Acts 20:28', 'Phil. 1:1', '1 Tim. 3:1-7', 'Titus 1:5-9', '1 Pet. 2:25'],
      study:
        'Greek cities gave the title to inspectors and managers. Paul sends for the elders of Ephesus and calls them overseers, and the one church at Philippi had several. The bishop who presides over many congregations belongs to a later time.',
      apostolic:
        'It is the Holy Ghost who makes overseers, and the church recognises them by their lives. Their first charge is to take heed to themselves.',
      assignment: 'How many of the requirements in 1 Tim. 3:1-7 concern ability, and how many character?',
      seealso: ['Elder', 'Pastor', 'Deacon / Minister', 'Watchman'],
    },
    {
      id: 'deacon',
      headword: 'Deacon / Minister',
      words: [{ lang: 'Greek', translit: 'diakonos', strong: 'G1249' }],
      pos: 'noun',
      meaning: 'A servant or attendant; one who carries out a task for another.',
      kjv: "'minister' (Matt. 20:26), 'servant' (Rom. 16:1), and as an office 'deacons' (Phil. 1:1).",
      refs: [
        'Matt. 20:26-28',
        'John 2:5',
        'Acts 6:1-6',
        'Rom. 16:1',
        '1 Cor. 3:5',
        'Phil. 1:1',
        '1 Tim. 3:8-13',
      ],
      study:
        'The same word names the waiters at Cana, the magistrate, Phebe, Paul and Christ. Only in two passages does the KJV treat it as a title. The seven of Acts 6 are not called deacons there, though the related verb describes their serving of tables.',
      apostolic:
        'The apostles wanted men full of the Holy Ghost and wisdom to see that widows were fed. No work in the church is so practical that it can do without the Spirit, and minister is no grander a word than servant.',
      assignment: 'What was the complaint in Acts 6:1-7, who chose the seven, and what was the result?',
      seealso: ['Bishop / Overseer', 'Elder', 'Steward', 'Humility'],
    },
    {
      id: 'evangelist',
      headword: 'Evangelist',
      words: [{ lang: 'Greek', translit: 'euangelistes', strong: 'G2099' }],
      pos: 'noun',
      meaning: 'A bringer of good news.',
      kjv: "'evangelist' (Acts 21:8; 2 Tim. 4:5), 'evangelists' (Eph. 4:11).",
      refs: ['Acts 8:4-12', 'Acts 8:35-40', 'Acts 21:8', 'Eph. 4:11-12', '2 Tim. 4:5'],
      study:
        'The noun occurs three times and its verb more than fifty, and the verb is used of ordinary believers scattered by persecution. Philip is the one man given the title. He travelled, but twenty years later he is found with a house and family at Caesarea; Timothy is to do the same work while caring for a church.',
      apostolic:
        "Philip 'preached unto him Jesus' (Acts 8:35), and at the first water the man asked to be baptized. Evidently preaching Jesus included telling a hearer how to respond.",
      assignment:
        'Philip deals with a city and then with one traveller in Acts 8. What changes in his method, and what stays?',
      seealso: ['Gospel', 'Preach', 'Baptism', 'Pastor'],
    },
    {
      id: 'pastor',
      headword: 'Pastor',
      words: [
        { lang: 'Greek', translit: 'poimen', strong: 'G4166' },
        { lang: 'Greek', translit: 'poimaino', strong: 'G4165' },
      ],
      pos: 'noun/verb',
      meaning: 'A shepherd; to feed, lead and guard a flock.',
      kjv: "The noun is 'pastors' once (Eph. 4:11) and elsewhere 'shepherd' (John 10:11); the verb is 'feed' (1 Pet. 5:2) or 'rule' (Matt. 2:6).",
      refs: ['Jer. 3:15', 'John 21:15-17', 'Acts 20:28-29', 'Eph. 4:11-12', 'Heb. 13:17', '1 Pet. 5:2-4'],
      study:
        'Our commonest title for a minister is hardly found in the New Testament, which prefers the verb and gives it to elders as their duty. In Ephesians pastors and teachers share one article, and are closely joined if not the same people. Feeding is done with the word.',
      apostolic:
        "Jesus spoke of 'my lambs' and 'my sheep' when he charged Peter, and asked only whether Peter loved him. A pastor has real authority, and will give account for it to the owner of the flock.",
      assignment:
        'From which two directions does Paul expect danger in Acts 20:28-31, and what had he done about it?',
      seealso: ['Shepherd', 'Elder', 'Bishop / Overseer', 'Doctrine'],
    },
    {
      id: 'preach',
      headword: 'Preach',
      words: [{ lang: 'Greek', translit: 'kerysso', strong: 'G2784' }],
      pos: 'verb',
      meaning: 'To proclaim as a herald.',
      kjv: "'preach' (2 Tim. 4:2), 'publish' (Mark 5:20), 'proclaimed' (Luke 12:3).",
      refs: [
        'Matt. 4:17',
        'Mark 16:15',
        'Luke 24:47',
        'Rom. 10:14-15',
        '1 Cor. 1:23',
        '2 Cor. 4:5',
        '2 Tim. 4:2',
      ],
      study:
        "A herald cried in the open what he had been given, and had no right to improve it. No pulpit is implied: a healed leper and a delivered demoniac both do it. 'The foolishness of preaching' (1 Cor. 1:21) refers to the thing announced, and is no excuse for announcing it foolishly.",
      apostolic:
        "'We preach not ourselves, but Christ Jesus the Lord' (2 Cor. 4:5). The sermons of Acts tell what God has done in Jesus, prove it from Scripture, and call for an answer on the spot.",
      assignment: "Outline Peter's sermons in Acts 2 and Acts 10. Which points are in both?",
      seealso: ['Gospel', 'Evangelist', 'Doctrine', 'Watchman'],
    },
    {
      id: 'laying-on-of-hands',
      headword: 'Laying On of Hands',
      words: [{ lang: 'Greek', translit: 'epithesis', strong: 'G1936' }],
      pos: 'noun',
      meaning: 'The placing of hands on someone, in blessing, prayer or commissioning.',
      kjv: "'laying on' (Acts 8:18; Heb. 6:2), 'putting on' (2 Tim. 1:6).",
      refs: [
        'Num. 27:18-20',
        'Mark 16:18',
        'Acts 8:17-19',
        'Acts 13:3',
        'Acts 19:6',
        '1 Tim. 4:14',
        '2 Tim. 1:6',
        'Heb. 6:2',
      ],
      study:
        'Jacob blessed so, Moses appointed Joshua so, and the offerer leaned his hand on the victim. In the New Testament the act accompanies healing, receiving the Spirit and being set apart for work. Hebrews counts it among the first principles.',
      apostolic:
        'Hands help faith, and God is not tied to them: the household of Cornelius received the Spirit untouched. Nor is the act kept for apostles, since Ananias, who laid hands on Saul, is called simply a disciple.',
      assignment: 'What had Simon misunderstood in Acts 8:18-23?',
      seealso: ['Healing', 'Holy Ghost / Holy Spirit', 'Elder', 'Anointing'],
    },
    {
      id: 'lords-supper',
      headword: "Lord's Supper",
      words: [
        { lang: 'Greek', translit: 'deipnon', strong: 'G1173' },
        { lang: 'Greek', translit: 'kyriakos', strong: 'G2960' },
      ],
      pos: 'noun',
      meaning: 'The evening meal that belongs to the Lord.',
      kjv: "'the Lord's supper' (1 Cor. 11:20); deipnon is also 'feasts' (Matt. 23:6).",
      refs: ['Luke 22:19-20', 'John 13:2-5', '1 Cor. 10:16-17', '1 Cor. 11:20-29', 'Rev. 19:9'],
      study:
        "The name occurs once, in a rebuke: what the Corinthians ate was each man's own supper, with the poor left hungry. The adjective is found again only in 'the Lord's day' (Rev. 1:10). 'Unworthily' (1 Cor. 11:27) is an adverb, describing the manner of eating; no one comes because he is worthy.",
      apostolic:
        "The bread and cup look back to his death and forward to his coming, and oblige us to look round at his body. Many Apostolic churches wash one another's feet at the same service, as he did that night.",
      assignment:
        'Paul says to examine oneself. From 1 Cor. 11:17-34, what in particular was there to examine?',
      seealso: ['Passover', 'Blood', 'Fellowship', 'Body of Christ'],
    },
    {
      id: 'body-of-christ',
      headword: 'Body of Christ',
      words: [{ lang: 'Greek', translit: 'soma', strong: 'G4983' }],
      pos: 'noun',
      meaning: 'A living body; the church as one organism under its head.',
      kjv: "'body', of his own flesh (Heb. 10:10) and of the church (1 Cor. 12:27).",
      refs: ['Rom. 12:4-5', '1 Cor. 12:12-27', 'Eph. 1:22-23', 'Eph. 4:15-16', 'Col. 1:18', 'Heb. 10:10'],
      study:
        "Ancient orators compared the state to a body in order to keep the lower classes in their place. Paul turns the figure round, and gives the greater honour to the weaker parts. Member means a limb. Corinthians dwells on the limbs' need of each other, Ephesians and Colossians on their need of the head.",
      apostolic:
        "'By one Spirit are we all baptized into one body' (1 Cor. 12:13), whatever our race or rank. Saul learned on the Damascus road that whoever touches its members touches Jesus.",
      assignment:
        'The foot and the eye make opposite mistakes in 1 Cor. 12:15-21. Which is more likely to be yours?',
      seealso: ['Church', 'Spiritual Gifts', 'Edify', 'Fellowship'],
    },
    {
      id: 'gentiles',
      headword: 'Gentiles',
      words: [{ lang: 'Greek', translit: 'ethnos', strong: 'G1484' }],
      pos: 'noun',
      meaning: 'A nation; in the plural, the peoples other than Israel.',
      kjv: "'Gentiles' (Acts 10:45), 'nations' (Matt. 28:19), 'heathen' (Gal. 3:8).",
      refs: [
        'Isa. 49:6',
        'Matt. 28:19',
        'Acts 10:45',
        'Acts 11:18',
        'Acts 15:14-17',
        'Gal. 3:8',
        'Eph. 3:6',
        'Rev. 7:9',
      ],
      study:
        'Three English words with very different tones stand for one in Greek, and Gal. 3:8 has two of them in a single verse. It means peoples more than states. The singular is used of the Jewish nation too.',
      apostolic:
        'The first church doubted whether Gentiles could come in as they were, until God gave them the same gift with the same sign. There is one way of salvation for all nations, and no people receives it on lesser terms.',
      assignment: 'What objection is raised in Acts 11:1-18, and which fact ends the argument?',
      seealso: ['Abraham', 'Antioch', 'Mystery', 'Circumcision'],
    },
    {
      id: 'edify',
      headword: 'Edify',
      words: [{ lang: 'Greek', translit: 'oikodomeo', strong: 'G3618' }],
      pos: 'verb',
      meaning: 'To build a house; to build up people.',
      kjv: "'build' (Matt. 16:18), 'edify' (1 Thess. 5:11); once 'emboldened' (1 Cor. 8:10).",
      refs: [
        'Matt. 16:18',
        'Acts 9:31',
        '1 Cor. 8:1',
        '1 Cor. 10:23',
        '1 Cor. 14:4',
        '1 Cor. 14:17',
        '1 Thess. 5:11',
      ],
      study:
        'The English has faded to mean mildly improving, but Paul still sees the building site. Knowledge inflates, he says, and love builds. He can even use it ironically, of a weak brother built up to do what will ruin him.',
      apostolic:
        'Praying in tongues builds up the one who prays, and Paul did it more than any of them. In the assembly he asks another question of every song and utterance: is someone else the stronger for it?',
      assignment:
        'Mark edify and edifying throughout 1 Corinthians 14. Which rules does Paul derive from this one aim?',
      seealso: ['Spiritual Gifts', 'Church', 'Interpretation of Tongues', 'Love / Charity'],
    },
    {
      id: 'steward',
      headword: 'Steward',
      words: [{ lang: 'Greek', translit: 'oikonomos', strong: 'G3623' }],
      pos: 'noun',
      meaning: "The manager of another's household or estate.",
      kjv: "'steward' (Luke 12:42), 'governors' (Gal. 4:2), and of a city's treasurer 'chamberlain' (Rom. 16:23).",
      refs: ['Luke 12:42-48', 'Luke 16:1-12', '1 Cor. 4:1-2', 'Titus 1:7', '1 Pet. 4:10'],
      study:
        'He was often a slave himself, with everything in his hands and nothing in his name, like Joseph in the house of Potiphar. The parables turn on the day when the owner asks for the accounts. In the letters the goods entrusted are the gospel and the gifts of grace, more than money.',
      apostolic:
        "What is required is 'that a man be found faithful' (1 Cor. 4:2). A steward of the truth may neither alter it nor keep it locked up; he is there to give the household its food.",
      assignment: 'Whose verdicts does Paul set aside in 1 Cor. 4:3-5, and for whose does he wait?',
      seealso: ['Deacon / Minister', 'Mystery', 'Bishop / Overseer', 'Judgment'],
    },
    {
      id: 'christian',
      headword: 'Christian',
      words: [{ lang: 'Greek', translit: 'Christianos', strong: 'G5546' }],
      pos: 'noun',
      meaning: 'An adherent of Christ.',
      kjv: "'Christians' (Acts 11:26), 'Christian' (Acts 26:28; 1 Pet. 4:16).",
      refs: ['Acts 11:26', 'Acts 26:28', 'James 2:7', '1 Pet. 4:14-16'],
      study:
        "It is formed like Herodian, with a Latin ending that marks a man's party; it does not mean little Christ. Outsiders seem to have coined it, and in its other two uses it is a king's retort and a persecutor's charge. Believers called themselves disciples, brethren and saints.",
      apostolic:
        'The people of Antioch named the church after the one it kept talking about. Peter says to wear the name without shame, and to make sure that it is the only charge that can be proved.',
      assignment: 'What kinds of suffering does 1 Pet. 4:12-16 distinguish, and what response suits each?',
      seealso: ['Antioch', 'Disciple', 'Christ / Messiah', 'Name'],
    },
  ],
};
