/*
 * Holds the dictionary's vocabulary of salvation as a single literal, running from the broad term
 * through repentance, faith and baptism to narrower words such as impute and wash. An entry can
 * join several Greek or Hebrew words under one English headword, and its later fields discuss them
 * together. The entries form a web through seealso, where a headword's exact text is the only
 * connection between them. The prose also leans on neighbouring entries, as when Redemption and
 * Propitiation touch the same themes as Blood and Atonement, so a change of wording in one may
 * call for rereading the others. There is no logic to run and no order of calls to respect.
 */
import type { Category } from '../dictionary';

/**
 * Ids are unique in this array, but Strong's numbers are not: G2643 stands under both Atonement
 * and Reconciliation, so an index by number must allow several entries. The id can be shorter than
 * the headword: 'remission' belongs to 'Remission / Forgiveness', and seealso needs the longer
 * text, slash and spaces included. In a double pos the order follows words: Atonement is
 * 'verb/noun' because kaphar, a verb, precedes katallage, a noun, so reordering one means
 * reordering the other. References run in Bible order, which places a new one. const fixes only
 * the binding; a change to the object reaches every importer.
 */
export const salvation: Category = {
  label: 'Salvation & New Birth',
  entries: [
    {
      id: 'salvation',
      headword: 'Salvation',
      words: [
        { lang: 'Greek', translit: 'soteria', strong: 'G4991' },
        { lang: 'Hebrew', translit: 'yeshuwah', strong: 'H3444' },
      ],
      pos: 'noun',
      meaning: 'Rescue from danger, and the safety and soundness that follow.',
      kjv: "'salvation' (Exod. 14:13; Acts 4:12); each word is also 'health' (Ps. 42:11; Acts 27:34).",
      refs: [
        'Exod. 14:13',
        'Isa. 12:2-3',
        'Luke 19:9',
        'Acts 4:12',
        'Rom. 1:16',
        'Rom. 13:11',
        'Phil. 2:12',
        'Heb. 2:3',
      ],
      study:
        'Israel learned the word on the shore of the Red Sea, and it never became a merely inward thing. The Greek can be used of surviving a shipwreck. The New Testament speaks of it in three tenses: believers have been saved, are being saved, and find their salvation nearer than when they believed.',
      apostolic:
        "The Hebrew noun, yeshuah, is from the same root as the name of Jesus, and Simeon saw God's salvation by looking at the child. When people first asked the apostles what to do to have it, the answer was Acts 2:38.",
      assignment: 'Which tense of salvation is in view in Eph. 2:8, in Phil. 2:12 and in Rom. 5:9-10?',
      seealso: ['Saviour', 'Jesus', 'Gospel', 'Born Again'],
    },
    {
      id: 'repentance',
      headword: 'Repentance',
      words: [
        { lang: 'Greek', translit: 'metanoia', strong: 'G3341' },
        { lang: 'Greek', translit: 'metanoeo', strong: 'G3340' },
        { lang: 'Hebrew', translit: 'shuwb', strong: 'H7725' },
      ],
      pos: 'noun/verb',
      meaning: 'A change of mind that turns the whole life; in Hebrew, turning back.',
      kjv: "'repentance' (Luke 24:47), 'repent' (Acts 2:38); shub is usually 'return' (Isa. 55:7) or 'turn' (Joel 2:12), and 'Repent' in Ezek. 18:30.",
      refs: [
        'Isa. 55:7',
        'Ezek. 18:30-32',
        'Joel 2:12-13',
        'Luke 13:3',
        'Luke 24:47',
        'Acts 2:38',
        'Acts 26:20',
        '2 Cor. 7:10',
      ],
      study:
        "The parts of the Greek word suggest an afterthought, but its use is governed by the prophets' call to turn round and come home. Sorrow leads to it and is not the same thing: Judas 'repented himself' (Matt. 27:3), where another verb, for regret, is used. When God repents in the KJV, the Hebrew is usually nacham, to relent.",
      apostolic:
        "It is the first word of Peter's answer at Pentecost, and nothing that follows can replace it. Apostolic preaching likens it to death with Christ, which must come before there is anything to bury.",
      assignment:
        'What fruits of repentance does John ask of each group in Luke 3:8-14? What would he ask of your trade?',
      seealso: ['Conversion', 'Remission / Forgiveness', 'Baptism', 'Sin'],
    },
    {
      id: 'faith',
      headword: 'Faith',
      words: [
        { lang: 'Greek', translit: 'pistis', strong: 'G4102' },
        { lang: 'Hebrew', translit: 'aman', strong: 'H539' },
        { lang: 'Hebrew', translit: 'emuwnah', strong: 'H530' },
      ],
      pos: 'noun/verb',
      meaning: 'Trust in one who is reliable; also the faithfulness that can be relied on.',
      kjv: "Pistis is 'faith' (Heb. 11:1), once 'fidelity' (Titus 2:10); aman is 'believed' (Gen. 15:6); emunah is 'faithfulness' (Lam. 3:23), once 'faith' (Hab. 2:4).",
      refs: [
        'Gen. 15:6',
        'Hab. 2:4',
        'Rom. 1:17',
        'Rom. 10:17',
        'Gal. 5:6',
        'Eph. 2:8',
        'Heb. 11:1',
        'Heb. 11:6',
        'James 2:17',
      ],
      study:
        "The Hebrew root, which gives us amen, means firm: Moses' hands were 'steady' (Exod. 17:12). To believe is to treat God as firm and put one's weight on him. English hides the fact that faith and believe are one word family in Greek. With the article it can mean what is believed, 'the faith' (Jude 1:3).",
      apostolic:
        "Saving faith responds. Those who gladly received Peter's word were baptized the same day, and it would not have occurred to them that this was adding a work to their believing.",
      assignment:
        'Underline the verb that follows each by faith in Hebrews 11. How many of them could an onlooker have seen?',
      seealso: ['Obedience', 'Justify', 'Grace', 'Abraham'],
    },
    {
      id: 'grace',
      headword: 'Grace',
      words: [
        { lang: 'Greek', translit: 'charis', strong: 'G5485' },
        { lang: 'Hebrew', translit: 'chen', strong: 'H2580' },
      ],
      pos: 'noun',
      meaning: 'Favour freely shown; the gift that expresses it, and the thanks that answer it.',
      kjv: "'grace' (Gen. 6:8; Eph. 2:8), 'favour' (Luke 1:30); charis is also 'thanks' (2 Cor. 9:15) and 'liberality' (1 Cor. 16:3).",
      refs: [
        'Gen. 6:8',
        'Exod. 33:17',
        'John 1:16-17',
        'Rom. 5:20',
        'Rom. 11:6',
        '2 Cor. 12:9',
        'Eph. 2:8-10',
        'Titus 2:11-12',
      ],
      study:
        'In the Old Testament one finds grace in the eyes of a superior, on whom one has no claim. Paul makes the word his signature and opposes it to wages. It is also power at work: grace laboured in him, and was sufficient for him under a thorn that was not removed.',
      apostolic:
        "Nothing in repentance or baptism earns anything; they are how empty hands are held out. The same grace that brings salvation goes on 'Teaching us' (Titus 2:12) to deny ungodliness.",
      assignment:
        'Charis runs through 2 Corinthians 8. Who gives it, and what does it make the Macedonians do?',
      seealso: ['Faith', 'Mercy', 'Lovingkindness', 'Spiritual Gifts'],
    },
    {
      id: 'sin',
      headword: 'Sin',
      words: [
        { lang: 'Greek', translit: 'hamartia', strong: 'G266' },
        { lang: 'Hebrew', translit: 'chattath', strong: 'H2403' },
      ],
      pos: 'noun',
      meaning: 'An offence against God; the guilt of it; the power that holds the offender.',
      kjv: "'sin' (Gen. 4:7; Rom. 6:23); the Hebrew is also, more than a hundred times, 'sin offering' (Lev. 4:3).",
      refs: [
        'Gen. 4:7',
        'Ps. 51:2-3',
        'Isa. 59:2',
        'John 8:34',
        'Rom. 5:12',
        'Rom. 6:23',
        '1 John 1:8-9',
        '1 John 3:4',
      ],
      study:
        "The Hebrew verb is used of slingers who did not miss (Judg. 20:16), but in moral use it is no innocent bad aim. At its first mention sin lies at Cain's door like an animal. Paul mostly uses the singular, for a master that reigns, pays wages and must be died to.",
      apostolic:
        'We need pardon for what we have done and release from what drives us to do it. The gospel has both: sins are remitted in the name of Jesus, and the Spirit breaks the dominion of sin.',
      assignment:
        'Psalm 51 opens with three words for wrongdoing and three pleas for its removal. What picture is in each plea?',
      seealso: ['Remission / Forgiveness', 'Repentance', 'Flesh', 'Atonement'],
    },
    {
      id: 'atonement',
      headword: 'Atonement',
      words: [
        { lang: 'Hebrew', translit: 'kaphar', strong: 'H3722' },
        { lang: 'Greek', translit: 'katallage', strong: 'G2643' },
      ],
      pos: 'verb/noun',
      meaning: 'The removal of guilt by a ransom or a cleansing, so that God and the sinner are at one.',
      kjv: "Kaphar is 'make an atonement' (Lev. 17:11), 'purged' (Isa. 6:7), 'appease' (Gen. 32:20). The one 'atonement' of the New Testament (Rom. 5:11) is elsewhere 'reconciliation' (2 Cor. 5:18).",
      refs: ['Exod. 30:15-16', 'Lev. 16:30', 'Lev. 17:11', 'Isa. 6:7', 'Dan. 9:24', 'Rom. 5:11'],
      study:
        'The verb is traditionally explained as to cover; others connect it with wiping clean or with the noun for ransom. Its effect is not in doubt: the worshipper is forgiven and clean. In 1611 the English word still meant at-one-ment, the mending of a quarrel, and that is its sense in Romans.',
      apostolic:
        "'I have given it to you upon the altar' (Lev. 17:11), God says of the blood. The offended party supplies the remedy, and at Calvary he supplied it in person.",
      assignment: 'For whom and for what is atonement made in Leviticus 16, and in what order?',
      seealso: ['Blood', 'Mercy Seat', 'Scapegoat', 'Propitiation', 'Reconciliation'],
    },
    {
      id: 'blood',
      headword: 'Blood',
      words: [
        { lang: 'Greek', translit: 'haima', strong: 'G129' },
        { lang: 'Hebrew', translit: 'dam', strong: 'H1818' },
      ],
      pos: 'noun',
      meaning: 'Blood as the seat of life; when shed, a life taken or laid down.',
      kjv: "'blood' (Exod. 12:13; Heb. 9:22); the Hebrew plural is once 'bloodguiltiness' (Ps. 51:14).",
      refs: [
        'Gen. 4:10',
        'Exod. 12:13',
        'Lev. 17:11',
        'Acts 20:28',
        'Eph. 1:7',
        'Heb. 9:22',
        '1 John 1:7',
        'Rev. 12:11',
      ],
      study:
        'Most often in the Old Testament the word means violent death. Israel might not eat blood, because the life it stood for belonged to God and was reserved for the altar. Paul can say by his blood and by his death in neighbouring verses with the same meaning (Rom. 5:9-10).',
      apostolic:
        "God, who is Spirit, had no blood to shed until he took our nature; then he purchased the church 'with his own blood' (Acts 20:28). Every benefit of baptism and of the Spirit was bought there.",
      assignment: "What does Abel's blood say in Gen. 4:10, and what are the better things of Heb. 12:24?",
      seealso: ['Atonement', 'Passover', 'Remission / Forgiveness', 'Lamb of God'],
    },
    {
      id: 'justify',
      headword: 'Justify',
      words: [
        { lang: 'Greek', translit: 'dikaioo', strong: 'G1344' },
        { lang: 'Hebrew', translit: 'tsadaq', strong: 'H6663' },
      ],
      pos: 'verb',
      meaning: 'To declare in the right; to acquit.',
      kjv: "'justify' (Deut. 25:1), 'justified' (Rom. 5:1); the Greek is once 'freed' (Rom. 6:7).",
      refs: [
        'Deut. 25:1',
        'Isa. 53:11',
        'Luke 18:14',
        'Rom. 3:24-26',
        'Rom. 4:5',
        'Rom. 5:1',
        '1 Cor. 6:11',
        'James 2:24',
      ],
      study:
        "It is a judge's word, and its opposite is condemn. People can even justify God, which cannot mean to make him better. Just, righteous and justify are all one family in Greek. Since the law forbids a judge to justify the wicked, Paul has to show how God can do so and remain just.",
      apostolic:
        "The Corinthians were washed, sanctified and justified 'in the name of the Lord Jesus, and by the Spirit of our God' (1 Cor. 6:11). Apostolic teaching keeps the verdict and the new birth together as that verse does.",
      assignment:
        'What sort of works does Paul exclude in Rom. 3:28, and what sort of faith does James reject in James 2:14-26?',
      seealso: ['Faith', 'Impute', 'Grace', 'Jehovah-tsidkenu'],
    },
    {
      id: 'mercy',
      headword: 'Mercy',
      words: [
        { lang: 'Greek', translit: 'eleos', strong: 'G1656' },
        { lang: 'Hebrew', translit: 'racham', strong: 'H7356' },
      ],
      pos: 'noun',
      meaning: 'Compassion that acts to relieve misery.',
      kjv: "Eleos is 'mercy' (Eph. 2:4); the Hebrew is 'tender mercies' (Ps. 51:1), 'compassions' (Lam. 3:22) and 'bowels' (Gen. 43:30).",
      refs: [
        'Ps. 51:1',
        'Lam. 3:22-23',
        'Dan. 9:18',
        'Luke 10:37',
        'Eph. 2:4',
        'Titus 3:5',
        'Heb. 4:16',
        'James 2:13',
      ],
      study:
        "The Hebrew is akin to the word for womb, and is what the true mother felt before Solomon when the sword was brought (1 Kgs. 3:26). In the Gospels those who cry for mercy are mostly asking for sight or for a child's healing. It looks at our wretchedness, as grace looks at our guilt.",
      apostolic:
        "Paul sets 'according to his mercy' (Titus 3:5) against works of righteousness, and puts the washing of regeneration on the side of mercy. Those who were so saved cannot be hard on others.",
      assignment: 'Why is the pardon withdrawn in Matt. 18:23-35?',
      seealso: ['Lovingkindness', 'Grace', 'Mercy Seat', 'Regeneration'],
    },
    {
      id: 'baptism',
      headword: 'Baptism',
      words: [
        { lang: 'Greek', translit: 'baptizo', strong: 'G907' },
        { lang: 'Greek', translit: 'baptisma', strong: 'G908' },
      ],
      pos: 'verb/noun',
      meaning: 'To dip, immerse or overwhelm; the rite of immersion.',
      kjv: "Carried over as 'baptize' (Matt. 3:11) and 'baptism' (Rom. 6:4); translated 'wash' of ritual bathing (Mark 7:4).",
      refs: [
        'Matt. 28:19',
        'Mark 16:16',
        'Acts 2:38',
        'Acts 8:16',
        'Acts 8:36-39',
        'Acts 10:48',
        'Acts 19:5',
        'Acts 22:16',
        'Rom. 6:3-4',
        'Gal. 3:27',
        '1 Pet. 3:21',
      ],
      study:
        "Greek writers use the verb of a sinking ship, and the Septuagint of Naaman in the Jordan. John needed 'much water' (John 3:23), Philip and the eunuch both went down into it, and Paul calls it a burial. As a figure it describes being plunged into suffering, or into the Holy Ghost.",
      apostolic:
        "Apostolic churches baptize repentant believers by immersion, calling on the name of Jesus Christ, for the remission of sins. They hold it to be part of the new birth, and note that Paul baptized again twelve men who had known only John's baptism.",
      assignment:
        'Make a table of the baptisms in Acts 2, 8, 10, 16 and 19. Who was baptized, how soon, and in what name where one is given?',
      seealso: ['Name', 'Remission / Forgiveness', 'Born Again', 'Wash', 'Circumcision'],
    },
    {
      id: 'born-again',
      headword: 'Born Again',
      words: [
        { lang: 'Greek', translit: 'gennao', strong: 'G1080' },
        { lang: 'Greek', translit: 'anothen', strong: 'G509' },
      ],
      pos: 'verb',
      meaning: 'To be begotten or born anew, from above.',
      kjv: "'born again' (John 3:3); the adverb is elsewhere 'from above' (John 3:31) and 'from the top' (Matt. 27:51).",
      refs: ['Ezek. 36:25-27', 'John 1:12-13', 'John 3:3-8', 'John 3:31', '1 John 3:9', '1 John 5:4'],
      study:
        "Anothen means both again and from above; Nicodemus hears only the first. Jesus restates it as birth 'of water and of the Spirit' (John 3:5), two nouns under one preposition, and expects a teacher of Israel to know of it, probably from Ezekiel's promise of clean water and a new spirit.",
      apostolic:
        'Apostolic teaching understands one birth with two elements, baptism in the name of Jesus and the gift of the Holy Ghost. What Jesus told Nicodemus by night, Peter offered openly at Pentecost.',
      assignment: 'First John names several marks of those born of God. How many can you find?',
      seealso: ['Baptism', 'Holy Ghost / Holy Spirit', 'Regeneration', 'Kingdom of God'],
    },
    {
      id: 'remission',
      headword: 'Remission / Forgiveness',
      words: [{ lang: 'Greek', translit: 'aphesis', strong: 'G859' }],
      pos: 'noun',
      meaning: 'Release: the letting go of a debt, a prisoner or a sin.',
      kjv: "'remission' (Acts 2:38), 'forgiveness' (Eph. 1:7); in one verse both 'deliverance' and 'liberty' (Luke 4:18).",
      refs: [
        'Matt. 26:28',
        'Luke 4:18',
        'Luke 24:47',
        'Acts 2:38',
        'Acts 10:43',
        'Eph. 1:7',
        'Heb. 9:22',
        'Heb. 10:18',
      ],
      study:
        "The two English words translate one Greek word, and no distinction can be built on them. The Septuagint uses it for the jubilee, when debts lapsed and slaves went home. The phrase 'for the remission of sins' (Matt. 26:28) is the same at the Last Supper as at Pentecost.",
      apostolic:
        'The blood was shed for remission, and Peter commands repentance and baptism for remission. Apostolic teaching gives the phrase its full force in both: the one procures what in the other is received, through his name.',
      assignment: 'Which words of Luke 24:46-49 come back in Acts 2:38-39?',
      seealso: ['Baptism', 'Blood', 'Repentance', 'Scapegoat'],
    },
    {
      id: 'gospel',
      headword: 'Gospel',
      words: [{ lang: 'Greek', translit: 'euangelion', strong: 'G2098' }],
      pos: 'noun',
      meaning: 'Good news, such as a messenger brings of a victory or a new reign.',
      kjv: "Always 'gospel' (Mark 1:1; Rom. 1:16).",
      refs: [
        'Isa. 52:7',
        'Mark 1:14-15',
        'Mark 16:15',
        'Rom. 1:16',
        '1 Cor. 15:1-4',
        'Gal. 1:6-9',
        '2 Thess. 1:8',
      ],
      study:
        "Romans used the word for an emperor's birthday or accession; Isaiah's herald had already brought the tidings that God reigns. It is a report of something done before it is advice on what to do. In the New Testament it always means the message, and only later a book.",
      apostolic:
        'Christ died for our sins, was buried and rose again. Since the gospel is also to be obeyed, Apostolic preaching shows how a hearer is joined to each event: in repentance, in baptism, and in the new life of the Spirit.',
      assignment: 'Put 1 Cor. 15:1-8 into three sentences for someone who has never been to church.',
      seealso: ['Preach', 'Evangelist', 'Cross', 'Resurrection', 'Obedience'],
    },
    {
      id: 'redemption',
      headword: 'Redemption',
      words: [
        { lang: 'Greek', translit: 'apolytrosis', strong: 'G629' },
        { lang: 'Greek', translit: 'lytron', strong: 'G3083' },
      ],
      pos: 'noun',
      meaning: 'Release obtained by paying a price; lytron is the price itself.',
      kjv: "'redemption' (Eph. 1:7), once 'deliverance' (Heb. 11:35); lytron is 'ransom' (Mark 10:45).",
      refs: ['Mark 10:45', 'Luke 21:28', 'Rom. 3:24', 'Rom. 8:23', 'Eph. 1:7', 'Eph. 4:30', 'Heb. 9:15'],
      study:
        'A Greek would think of a slave or prisoner of war bought free, a Jew of the exodus. The writers name the price and the bondage, and never say to whom the ransom was paid. The word faces two ways: we have redemption now, and wait for the redemption of the body.',
      apostolic:
        "Those who have been bought are free from the old master and belong to the new one. Paul draws a very physical conclusion: 'glorify God in your body' (1 Cor. 6:20).",
      assignment: 'From what, with what and for what are we redeemed in 1 Pet. 1:18-19 and Titus 2:14?',
      seealso: ['Kinsman-Redeemer', 'Blood', 'Earnest', 'Egypt'],
    },
    {
      id: 'reconciliation',
      headword: 'Reconciliation',
      words: [
        { lang: 'Greek', translit: 'katallasso', strong: 'G2644' },
        { lang: 'Greek', translit: 'katallage', strong: 'G2643' },
      ],
      pos: 'verb/noun',
      meaning: 'The exchange of enmity for friendship.',
      kjv: "'reconciled' (Rom. 5:10), 'reconciliation' (2 Cor. 5:18), 'reconciling' (Rom. 11:15).",
      refs: ['Rom. 5:10-11', 'Rom. 11:15', '1 Cor. 7:11', '2 Cor. 5:18-20'],
      study:
        'The picture is taken from personal life; Paul uses the verb once of a wife returning to her husband. Ordinarily the one who gave offence must make the approach. Here the injured party does it, while we are still enemies, and then sends ambassadors to plead with us to accept.',
      apostolic:
        "'God was in Christ, reconciling the world unto himself' (2 Cor. 5:19). The cross is not a kinder person winning over a sterner one; the whole movement is God's own.",
      assignment: 'In 2 Cor. 5:18-21, what is already done, and what is still being asked?',
      seealso: ['Atonement', 'Peace', 'Mediator', 'Impute'],
    },
    {
      id: 'propitiation',
      headword: 'Propitiation',
      words: [
        { lang: 'Greek', translit: 'hilasmos', strong: 'G2434' },
        { lang: 'Greek', translit: 'hilasterion', strong: 'G2435' },
      ],
      pos: 'noun',
      meaning: 'A sacrifice that takes away sin and so turns away wrath.',
      kjv: "'propitiation' (Rom. 3:25; 1 John 2:2); hilasterion is also 'mercyseat' (Heb. 9:5).",
      refs: ['Luke 18:13', 'Rom. 3:25', 'Heb. 2:17', '1 John 2:1-2', '1 John 4:10'],
      study:
        "Pagans used these words for winning over an offended god with gifts. Some scholars therefore prefer expiation, the cleansing of sin; but Romans has spent two chapters on wrath before it uses the term. The publican's 'be merciful' (Luke 18:13) is the related verb.",
      apostolic:
        'God did not begin to love us because of the sacrifice. He loved us and provided it, and John offers that comfort particularly to a believer who has sinned.',
      assignment: 'According to Rom. 3:25-26, what question about God himself does the propitiation answer?',
      seealso: ['Mercy Seat', 'Atonement', 'Wrath', 'Blood'],
    },
    {
      id: 'regeneration',
      headword: 'Regeneration',
      words: [{ lang: 'Greek', translit: 'palingenesia', strong: 'G3824' }],
      pos: 'noun',
      meaning: 'A new birth or new beginning, of a person or of the world.',
      kjv: "'regeneration' in both its places (Matt. 19:28; Titus 3:5).",
      refs: ['Matt. 19:28', '2 Cor. 5:17', 'Titus 3:3-7', '1 Pet. 1:23'],
      study:
        "Stoics used the word for the rebirth of the universe, and Josephus for his nation's return from exile. In Matthew it is the age when the Son of man sits on his throne; in Titus, something that has already happened to former fools and slaves of pleasure. The new world has begun in them ahead of time.",
      apostolic:
        "'The washing of regeneration, and renewing of the Holy Ghost' (Titus 3:5) is Paul's way of saying water and Spirit. He names God as the one who does it, and the water has no power apart from him.",
      assignment: 'Lay Titus 3:5 beside John 3:5 and Acts 2:38. Which phrases answer to one another?',
      seealso: ['Born Again', 'Wash', 'Create', 'Mercy'],
    },
    {
      id: 'adoption',
      headword: 'Adoption',
      words: [{ lang: 'Greek', translit: 'huiothesia', strong: 'G5206' }],
      pos: 'noun',
      meaning: 'The placing of someone in the position of a son and heir.',
      kjv: "'adoption' (Rom. 8:15), 'adoption of sons' (Gal. 4:5), 'adoption of children' (Eph. 1:5).",
      refs: ['Rom. 8:15-17', 'Rom. 8:23', 'Rom. 9:4', 'Gal. 4:4-7', 'Eph. 1:5'],
      study:
        "Only Paul uses the term. A Roman commonly adopted a grown man in order to have an heir; his old ties were ended and he took the family's name. Paul also has Israel in mind, to whom the adoption first belonged. Birth speaks of a new nature, adoption of a new standing.",
      apostolic:
        'The witness to this adoption is the Spirit himself, crying out within the believer. A son has no need to serve like a slave afraid of dismissal, though he may have to suffer with the elder brother.',
      assignment:
        'How can we have received the adoption in Rom. 8:15 and still be waiting for it in Rom. 8:23?',
      seealso: ['Abba', 'Born Again', 'Birthright', 'Earnest'],
    },
    {
      id: 'conversion',
      headword: 'Conversion',
      words: [{ lang: 'Greek', translit: 'epistrepho', strong: 'G1994' }],
      pos: 'verb',
      meaning: 'To turn round, or turn back, toward someone.',
      kjv: "'be converted' (Acts 3:19); more often 'turned' (1 Thess. 1:9) or 'returned' (1 Pet. 2:25).",
      refs: [
        'Matt. 13:15',
        'Luke 22:32',
        'Acts 3:19',
        'Acts 11:21',
        'Acts 26:18',
        '1 Thess. 1:9',
        'James 5:19-20',
      ],
      study:
        "It is the everyday verb for turning about, as Jesus did in the crowd. The KJV's be converted sounds passive, but in Acts 3:19 the Greek is an active command. Where it is paired with repentance, that word looks at what is left behind and this one at the Lord to whom one comes.",
      apostolic:
        'The word is used of Peter after his denial, and of a brother who errs from the truth. A church needs a way back for its own as well as a way in for strangers.',
      assignment: 'From what and to what do people turn in Acts 26:18 and in 1 Thess. 1:9-10?',
      seealso: ['Repentance', 'Faith', 'Gentiles'],
    },
    {
      id: 'quicken',
      headword: 'Quicken',
      words: [{ lang: 'Greek', translit: 'zoopoieo', strong: 'G2227' }],
      pos: 'verb',
      meaning: 'To make alive.',
      kjv: "'quickeneth' (John 6:63), 'made alive' (1 Cor. 15:22), 'giveth life' (2 Cor. 3:6).",
      refs: ['John 5:21', 'John 6:63', 'Rom. 4:17', 'Rom. 8:11', '1 Cor. 15:45', '2 Cor. 3:6', '1 Pet. 3:18'],
      study:
        'Quick is old English for living, as in the quick and the dead, and speed has nothing to do with it. The verb describes what only God can do; Paul says that if any law could have done it, righteousness would have come by the law (Gal. 3:21).',
      apostolic:
        "The Father quickens, the Son quickens, the Spirit quickens, and the last Adam is 'a quickening spirit' (1 Cor. 15:45). There is one giver of life, and his presence in us now is the pledge that our bodies will be raised.",
      assignment:
        'In Ezek. 37:1-14, what does preaching accomplish, and what is still lacking until the breath comes?',
      seealso: ['Resurrection', 'Holy Ghost / Holy Spirit', 'Eternal Life'],
    },
    {
      id: 'obedience',
      headword: 'Obedience',
      words: [{ lang: 'Greek', translit: 'hypakoe', strong: 'G5218' }],
      pos: 'noun',
      meaning: 'Attentive hearing that does what it hears.',
      kjv: "'obedience' (Rom. 5:19), 'obedient' (Rom. 15:18), 'obeying' (1 Pet. 1:22).",
      refs: ['Rom. 1:5', 'Rom. 5:19', 'Rom. 6:16-17', 'Rom. 16:26', 'Heb. 5:8-9', '1 Pet. 1:22'],
      study:
        "The word is built on the verb to hear, and its own verb is used of Rhoda going to answer the door (Acts 12:13). Hebrew likewise says hearken where we say obey. Romans begins and ends with the obedience of faith, as the aim of all Paul's preaching.",
      apostolic:
        "We are made righteous by the obedience of one, and he is the author of salvation 'unto all them that obey him' (Heb. 5:9). The first is the ground and the second the way of receiving, and neither should be preached without the other.",
      assignment:
        'What had the Romans obeyed according to Rom. 6:17, and what does the start of that chapter suggest it included?',
      seealso: ['Faith', 'Gospel', 'Baptism', 'Disciple'],
    },
    {
      id: 'confess',
      headword: 'Confess',
      words: [{ lang: 'Greek', translit: 'homologeo', strong: 'G3670' }],
      pos: 'verb',
      meaning: "To acknowledge openly; to declare one's allegiance or admit one's guilt.",
      kjv: "'confess' (Rom. 10:9), 'profess' (Titus 1:16), 'giving thanks' (Heb. 13:15).",
      refs: [
        'Matt. 10:32',
        'John 9:22',
        'John 12:42',
        'Rom. 10:9-10',
        '1 Tim. 6:12',
        '1 John 1:9',
        '1 John 4:2',
      ],
      study:
        "It is a public and binding word, at home in contracts and courts. Confessing Christ is its usual object in the New Testament, and confessing sins the rarer one. In John's Gospel it could cost a man his place in the synagogue, and some who believed would not pay that.",
      apostolic:
        'Rom. 10:9 was written to baptized people about owning Jesus as Lord from the heart. Apostolic teachers read it together with Romans 6 and Romans 8, and do not reduce it to a sentence repeated once.',
      assignment:
        'What do the parents say in John 9:18-34, what does their son say, and what does it cost him?',
      seealso: ['Lord / Adonai', 'Witness', 'Faith', 'Repentance'],
    },
    {
      id: 'eternal-life',
      headword: 'Eternal Life',
      words: [
        { lang: 'Greek', translit: 'zoe', strong: 'G2222' },
        { lang: 'Greek', translit: 'aionios', strong: 'G166' },
      ],
      pos: 'noun',
      meaning: 'The life of the age to come, which has no end.',
      kjv: "'eternal life' (Rom. 6:23) and 'everlasting life' (John 3:16) translate the same two words.",
      refs: [
        'Dan. 12:2',
        'Matt. 25:46',
        'John 3:16',
        'John 5:24',
        'John 17:3',
        'Rom. 6:23',
        '1 John 5:11-13',
        '1 John 5:20',
      ],
      study:
        "The adjective comes from aion, an age. Jews hoped to inherit this life at the resurrection, and so the rich young ruler asks about it. John's news is that it can be had already, and he describes it by acquaintance more than by length: it is to know God.",
      apostolic:
        "'This life is in his Son' (1 John 5:11), and is not a possession that can be carried away from him. Assurance rests on having him, of whom John says, 'This is the true God, and eternal life' (1 John 5:20).",
      assignment: 'In John 5:24-29, what has happened to the believer already, and what is still to come?',
      seealso: ['Quicken', 'Resurrection', 'Soul', 'Second Death'],
    },
    {
      id: 'election',
      headword: 'Election',
      words: [{ lang: 'Greek', translit: 'ekloge', strong: 'G1589' }],
      pos: 'noun',
      meaning: 'A choosing; those who are chosen.',
      kjv: "'election' (Rom. 9:11); of Paul, 'a chosen vessel' (Acts 9:15).",
      refs: [
        'Deut. 7:6-8',
        'Acts 9:15',
        'Rom. 9:11',
        'Rom. 11:5-7',
        'Rom. 11:28',
        '1 Thess. 1:4',
        '2 Pet. 1:10',
      ],
      study:
        "The idea begins with Israel, chosen for no reason but love. It is usually choice for a purpose: Paul is chosen to carry the name to others, and to suffer. Christians have long differed on how God's choice relates to ours, and the word alone will not decide it.",
      apostolic:
        'Apostolic teaching holds that God has chosen a people in Christ and calls everyone to be part of it. So Peter can tell believers to make their calling and election sure.',
      assignment: "How does Paul know of the Thessalonians' election, according to 1 Thess. 1:4-10?",
      seealso: ['Grace', 'Remnant', 'Jacob / Israel', 'Church'],
    },
    {
      id: 'impute',
      headword: 'Impute',
      words: [{ lang: 'Greek', translit: 'logizomai', strong: 'G3049' }],
      pos: 'verb',
      meaning: "To reckon; to put down to someone's account.",
      kjv: "In one chapter 'counted' (Rom. 4:3), 'reckoned' (Rom. 4:4) and 'imputed' (Rom. 4:22); also 'think on' (Phil. 4:8).",
      refs: [
        'Gen. 15:6',
        'Ps. 32:2',
        'Rom. 4:3-8',
        'Rom. 4:22-24',
        'Rom. 6:11',
        '1 Cor. 13:5',
        '2 Cor. 5:19',
      ],
      study:
        "A bookkeeper's verb, it stands eleven times in Romans 4 under three English words. Righteousness is entered to the believer's credit, and sin is not entered against him. When charity 'thinketh no evil' (1 Cor. 13:5) the word is the same: it keeps no ledger of wrongs.",
      apostolic:
        'Having told how God reckons, Paul tells the baptized to do some reckoning of their own: they are dead to sin and alive to God. This is no pretence; it is agreeing with his books.',
      assignment: 'Find all eleven in Romans 4. What is credited, to whom, and on what footing?',
      seealso: ['Justify', 'Abraham', 'Faith', 'Jehovah-tsidkenu'],
    },
    {
      id: 'wash',
      headword: 'Wash',
      words: [{ lang: 'Greek', translit: 'apolouo', strong: 'G628' }],
      pos: 'verb',
      meaning: 'To wash off, wash away.',
      kjv: "'wash away' (Acts 22:16) and 'washed' (1 Cor. 6:11), its only two uses.",
      refs: [
        'Ps. 51:7',
        'Isa. 1:16-18',
        'John 13:10',
        'Acts 22:16',
        '1 Cor. 6:9-11',
        'Heb. 10:22',
        'Rev. 1:5',
      ],
      study:
        'Greek has one verb for rinsing hands or feet and another for bathing the whole body; this is the second, strengthened by away. Both times its form suggests getting oneself washed, and both times the name of the Lord is in the same sentence.',
      apostolic:
        "Saul had seen Jesus, called him Lord and fasted for three days. Ananias still said, 'arise, and be baptized, and wash away thy sins' (Acts 22:16), and asked why he was waiting.",
      assignment:
        'Read the list in 1 Cor. 6:9-10 and then the next verse. What does its past tense say to someone ashamed of a history?',
      seealso: ['Baptism', 'Laver', 'Regeneration', 'Remission / Forgiveness'],
    },
  ],
};
