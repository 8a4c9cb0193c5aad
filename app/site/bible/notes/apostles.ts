/** Acts to Revelation. */
export const apostles = {
  'ACT.1.8':
    'The book’s own table of contents: Jerusalem in the first seven chapters, Judaea and Samaria up to the twelfth, and from there on towards the ends of the earth.',
  'ACT.2.4':
    'At Babel one language had become many, and people parted (Genesis 11:7-9). Here the many remain, and everyone understands.',
  'ACT.2.38':
    'Repentance, baptism, forgiveness and the gift of the Spirit stand together in Peter’s answer. In Acts they come in more than one order (Acts 8:14-17, Acts 10:44-48), and churches differ on how they belong together.',
  'ACT.2.42':
    'Four things that churches have done ever since. ‘Doctrine’ is teaching; ‘fellowship’ was a shared life that reached as far as the purse (Acts 2:44-45).',
  'ACT.4.12': '‘Saved’ is the same Greek word as ‘made whole’, said of the lame man in Acts 4:9.',
  'ACT.4.13':
    '‘Unlearned and ignorant’ means without formal schooling. The council can explain the men only by the company they had kept.',
  'ACT.6.1':
    'The first quarrel inside the church is about widows and food. All seven men chosen to settle it have Greek names: the group that felt neglected is trusted with the tables.',
  'ACT.7.58':
    'Paul enters the story as the young man who looks after the coats. He never forgot it: Acts 22:20.',
  'ACT.8.37':
    'Not in the oldest manuscripts, but quoted before AD 200: probably words that early Christians spoke at their own baptism.',
  'ACT.9.5':
    '‘Pricks’ are the pointed sticks that drive an ox; kicking only hurts the ox. Saul had persecuted people, and is asked ‘why persecutest thou me?’ (Acts 9:4).',
  'ACT.10.34':
    'Peter needed the same vision three times to see it. The conversion in this chapter is his as well as the centurion’s.',
  'ACT.11.26': 'Outsiders coined the name. It occurs only twice more in the Bible: Acts 26:28, 1 Peter 4:16.',
  'ACT.12.4': '‘Easter’ stands here for the Passover; the Greek word is the usual one for that feast.',
  'ACT.13.9':
    'Saul did not change his name when he believed. Like many Jews of the empire he had two, and now that he works among Greeks and Romans, Luke uses the Roman one.',
  'ACT.15.28':
    'The question was whether people of other nations must become Jews first. The apostles listen to each other and to the Spirit, and ask for little.',
  'ACT.16.25':
    'Beaten without trial, and in the stocks. The jailer’s household joins Lydia’s that night (Acts 16:15, 33), and the letter to their church is the one most full of joy: Philippians 4:4.',
  'ACT.17.11': 'Luke praises hearers who checked what an apostle told them.',
  'ACT.17.28':
    'The poet is Aratus, from Paul’s own province. To people without the Bible he speaks of creation and quotes what they know.',
  'ACT.19.5':
    'These disciples knew only the baptism of John. Acts 2:38 and Acts 10:48 also speak of baptism in the name of Jesus.',
  'ACT.20.35': 'A saying of Jesus that none of the four Gospels has.',
  'ACT.26.28':
    'The tone is hard to catch. The Greek may also mean “in so short a time you would make me a Christian”, half a joke. Paul answers in earnest.',
  'ACT.28.31':
    'The book stops with Paul a prisoner and his message free. The last word in Greek is “unhindered”.',
  'ROM.1.17':
    'The letter’s theme in one line. Paul quotes Habakkuk 2:4; the sentence gave Luther back his peace with God.',
  'ROM.3.23':
    'The verse levels everyone, and the sentence does not stop there: those who have sinned are ‘justified freely’ (Romans 3:24).',
  'ROM.3.25':
    'The Greek for ‘propitiation’ is also the name of the mercy seat, the cover of the ark where atonement was made (Leviticus 16:14-15, Hebrews 9:5).',
  'ROM.5.8':
    'Not when we had improved. The word order in Greek leaves Christ’s dying for us to the end, as the proof.',
  'ROM.5.12':
    'Paul says that death came to all through one, and also that all sinned. How Adam’s sin and ours are joined, Christians explain in several ways; the point of the chapter is how much greater the gift is.',
  'ROM.6.4':
    'To be baptized is to be buried and raised with Christ. Paul does not argue for baptism here; he argues from it.',
  'ROM.6.23': '‘Wages’ are earned and paid out. The other half of the sentence has no such word.',
  'ROM.7.15':
    '‘Allow’ is to approve; the Greek is nearer to “understand”. Some read the chapter as life under the law, others as a believer’s own struggle; many have found themselves in it.',
  'ROM.8.1': 'The chapter begins with no condemnation and ends with no separation (Romans 8:39).',
  'ROM.8.15':
    '‘Abba’ is what children called their father at home, and what Jesus said in Gethsemane (Mark 14:36).',
  'ROM.8.26':
    'Not knowing what to pray is no failure of prayer. It is the place where help has been promised.',
  'ROM.8.28':
    'Not that all things are good. The good that Paul means is named in the next verse: to become like the Son.',
  'ROM.9.13':
    'Malachi says this of two nations (Malachi 1:2-3), and ‘hated’ can mean “not chosen”. What the chapter says about God’s choice and human freedom has been discussed ever since; it ends in worship (Romans 11:33-36).',
  'ROM.10.9':
    '“Jesus is Lord” was the shortest creed. In an empire where Caesar was called lord it could cost a life. Romans 10:13 gives the name its full weight: Joel had said it of God.',
  'ROM.12.1':
    'Eleven chapters of mercy come before the first long list of things to do. ‘Your reasonable service’ can also mean the worship that makes sense.',
  'ROM.12.2':
    '‘Transformed’ is the word used of Jesus on the mountain when his face shone (Matthew 17:2). The change works from within outwards.',
  'ROM.13.1':
    'Paul writes under Nero, before the persecution. Where rulers demanded what belongs to God, the apostles drew a line: Acts 5:29.',
  'ROM.14.5':
    'On matters that do not touch the gospel Paul asks for two things: a mind made up, and no contempt for the brother whose mind is made up differently.',
  'ROM.16.1':
    'Phebe probably carried the letter to Rome. ‘Servant’ is the word elsewhere translated minister or deacon (Ephesians 6:21, 1 Timothy 3:8).',
  '1CO.1.18':
    'A cross was the end of slaves and rebels, and not a thing for polite talk. Paul makes it the middle of his message.',
  '1CO.2.9':
    'Often read of heaven, but Paul goes on: ‘God hath revealed them unto us’ already (1 Corinthians 2:10).',
  '1CO.3.16':
    '‘Ye’ is plural: the church together is the temple. 1 Corinthians 6:19 says it of each believer’s body.',
  '1CO.7.10':
    'Paul keeps apart what he has from the Lord and what is his own counsel (1 Corinthians 7:12, 1 Corinthians 7:25).',
  '1CO.10.13': '‘Temptation’ is also trial. The promise is a way through: ‘that ye may be able to bear it’.',
  '1CO.11.24':
    'The oldest account of the Last Supper, written before the Gospels. Paul gives it because the rich at Corinth were eating without the poor (1 Corinthians 11:21-22).',
  '1CO.13.1':
    '‘Charity’ is the old English for the love called agape in Greek: will and deed rather than mood. The chapter stands between two on spiritual gifts, to say how to use them.',
  '1CO.13.12':
    'A ‘glass’ is a mirror. Those of Corinth were famous, but of polished bronze: one saw a face, and dimly.',
  '1CO.14.34':
    'Women pray and prophesy aloud in 1 Corinthians 11:5, so many take this as meant for a particular disturbance; others as a lasting rule for the assembly. Churches differ in good conscience.',
  '1CO.15.3':
    'Paul hands on what he was taught himself: a summary of the faith that goes back to within a few years of the events.',
  '1CO.15.29':
    'Nobody knows any more just what was done. Paul neither praises nor explains it; he only asks what sense it makes if the dead do not rise.',
  '1CO.16.22':
    '‘Maranatha’ is Aramaic for “our Lord, come”: a prayer of the first believers in Jerusalem, kept in their language by Greeks.',
  '2CO.1.4': 'Comfort is given to be passed on. The word comes ten times in five verses.',
  '2CO.4.7': 'Clay jars were the cheapest thing in the house, and nobody minded the cracks.',
  '2CO.5.17':
    'The Greek is shorter and wider: “If anyone is in Christ, new creation!” The words of Isaiah 43:18-19 are in the air.',
  '2CO.5.21':
    'An exchange that Paul states and does not explain. It follows a plea: ‘be ye reconciled to God’ (2 Corinthians 5:20).',
  '2CO.9.7':
    'The collection is for hungry Christians in Jerusalem whom the givers had never met. The word for ‘cheerful’ is the root of hilarious.',
  '2CO.12.7':
    'An illness, bad eyes, an enemy: Paul does not say, and so readers with other thorns have found room here. He prayed three times, as Jesus did in Gethsemane.',
  '2CO.13.14':
    'A blessing still spoken at the end of services all over the world. The order is that of experience: grace first.',
  'GAL.2.20':
    'To ‘live by the faith of the Son of God’ can mean by faith in him, or by his own faithfulness. The end of the sentence is as personal as Paul gets: he ‘gave himself for me’.',
  'GAL.3.24':
    'The ‘schoolmaster’ was a slave who took a child to school and kept him out of trouble on the way. His task ended when the boy came of age.',
  'GAL.3.28':
    'The three great divisions of that world, named at the place where they lose their power: baptism (Galatians 3:27).',
  'GAL.5.22':
    '‘Fruit’ is one, not many: the nine words describe a single character. Works are made; fruit grows.',
  'GAL.6.2':
    'Three verses on, each shall bear his own burden (Galatians 6:5). The Greek has two words: here a weight that crushes, there a traveller’s pack.',
  'EPH.2.8': 'Grace gives and faith receives; good works come two verses later, as what we are made for.',
  'EPH.2.14':
    'In the temple at Jerusalem a low wall with notices threatened death to any foreigner who went further. Two of the notices have been found.',
  'EPH.4.26': 'Anger is given until evening. Paul is quoting the Greek version of Psalm 4:4.',
  'EPH.5.21':
    'In the oldest copies the next verse has no verb and borrows it from here: what is said to wives and husbands stands under ‘one to another’.',
  'EPH.6.11':
    'Paul was guarded by soldiers as he wrote (Ephesians 6:20). Much of the armour is God’s own in Isaiah 59:17; its purpose is to ‘stand’.',
  'PHP.2.7':
    '‘Made himself of no reputation’ is literally “emptied himself”. These verses may be from a very early hymn; Paul quotes it to stop a quarrel over rank.',
  'PHP.2.12':
    'The next verse gives the reason for the work and the strength for it: ‘it is God which worketh in you’ (Philippians 2:13).',
  'PHP.3.8': '‘Dung’ is as blunt in Greek. What Paul throws away is not his failures but his successes.',
  'PHP.3.20':
    '‘Conversation’ is here citizenship. Philippi was a Roman colony: its people lived in Greece by the laws of a far-off city, and were proud of it.',
  'PHP.4.6':
    'To be ‘careful’ was to be full of care: do not be anxious about anything. The remedy is named in the same breath, with thanks mixed in.',
  'PHP.4.13':
    'Written in prison, about having enough and going hungry (Philippians 4:12). ‘All things’ are all conditions.',
  'COL.1.15':
    '‘Firstborn’ is a matter of rank, the heir: Psalm 89:27 uses it of a king. The next verse explains why all things are his.',
  'COL.2.9': '‘Godhead’ is deity, all that makes God God; ‘bodily’, in a person whom people had touched.',
  'COL.4.16':
    'Letters were read aloud to the whole church and passed on. The one from Laodicea is lost, or is the one we call Ephesians.',
  '1TH.4.15':
    'In 1611 to ‘prevent’ was to go before. The living will have no advantage over those who have died.',
  '1TH.4.17':
    'When a king came to a city, people went out to ‘meet’ him and brought him in; the Greek word was used for that. How this scene fits with others at the end, Christians picture differently.',
  '1TH.5.22':
    'The Greek says every form or kind of evil. The verse before asks us to test things, not merely to avoid what looks bad.',
  '2TH.2.7':
    '‘Letteth’ is the old word for holding back. The Thessalonians knew who or what was meant (2 Thessalonians 2:5-6); we do not.',
  '2TH.3.10':
    'The rule is for those who ‘would not’ work, that is, were unwilling. It says nothing about those who cannot.',
  '1TI.3.16':
    'Six short lines, probably sung. Some of the oldest copies begin “who was manifest” or “he was manifest”; either way the hymn is about Christ.',
  '1TI.4.12':
    'Timothy was perhaps in his thirties. Nobody can forbid others to look down on him; he can give them no reason.',
  '1TI.6.10': 'Not money but the love of it, and not the only root but a root of every kind of evil.',
  '2TI.1.5':
    'Faith came to Timothy through two women; his father was a Greek, and is not mentioned (Acts 16:1).',
  '2TI.1.7': '‘A sound mind’ is self-control, good sense under pressure. Timothy seems to have been timid.',
  '2TI.2.15': '‘Study’ had the wider sense of “do your best”. ‘Rightly dividing’ is cutting a straight path.',
  '2TI.3.16':
    '‘Given by inspiration of God’ is a single Greek word, “God-breathed”. Timothy had learned these scriptures, our Old Testament, as a child (2 Timothy 3:15).',
  '2TI.4.13': 'An old man in a cold prison asks for his coat and his books.',
  'TIT.3.5':
    '‘Regeneration’ is new birth. Many see baptism in the washing, others the inner cleansing that it pictures; in both readings it is mercy.',
  'PHM.1.11': 'A play on the slave’s name: Onesimus means “useful”.',
  'PHM.1.16':
    'Paul does not attack slavery by name. He sends a slave home as a brother, and leaves the master to think about what that means.',
  'HEB.1.1':
    '‘At sundry times and in divers manners’: bit by bit and in many ways. Now God has spoken in a person.',
  'HEB.4.12': 'A word that reads its reader. ‘Quick’ is the old English for living.',
  'HEB.4.15':
    'Whoever resists a temptation to the end has felt more of its weight than one who gives in early.',
  'HEB.4.16': '‘Boldly’ means with freedom to say anything. Thrones were not usually approached like that.',
  'HEB.6.4':
    'A severe warning, and understood in different ways: of true believers, of people who had only come close, or as a danger set before us so that it will not happen. The writer expects better of his readers (Hebrews 6:9).',
  'HEB.11.1':
    '‘Substance’ is what stands underneath; in contracts the word was used for a title to property not yet in hand.',
  'HEB.12.1':
    'The witnesses are the people of the chapter before. They are less an audience than runners who have finished and show that it can be done.',
  'HEB.13.2': 'Abraham did: Genesis 18:1-8. He took them for three travellers, and ran to meet them.',
  'JAS.1.2': '‘Temptations’ are trials of every kind. The joy is not in them but in what they make.',
  'JAS.2.24':
    'Paul speaks of how a sinner is accepted (Romans 3:28), James of how a claim to faith is shown to be true. Both quote Genesis 15:6, and both would call an idle faith no faith.',
  'JAS.5.14':
    'Oil was medicine (Luke 10:34) and a sign of God’s care. Some churches see a sacrament here, others a custom; the sick person is to ask, and not to be left alone.',
  '1PE.2.9':
    'What was said to Israel at Sinai (Exodus 19:5-6) is said to scattered and despised people, many of whom had grown up with other gods.',
  '1PE.3.15':
    'The ‘answer’ is in Greek an apology, a defence in court, here to be given gently. It presumes a hope that others can see.',
  '1PE.3.19':
    'One of the hardest verses in the New Testament. Christ preached through Noah to his generation; or to the dead, between cross and Easter; or proclaimed his victory to fallen spirits.',
  '1PE.5.7':
    '‘Casting’ is used once more in the New Testament, when the disciples throw their cloaks over the colt (Luke 19:35). It can carry the load.',
  '1PE.5.13':
    '‘Babylon’ is most likely Rome. The Mark whom Peter calls his son is, by old tradition, the writer of the Gospel.',
  '2PE.1.21':
    '‘Moved’ is a sailor’s word, used of a ship carried along by the wind (Acts 27:15). The men remain men, each with his own voice.',
  '2PE.3.8':
    'From Psalm 90:4. It is not a formula for calculating dates but a reason for patience, and the next verse gives God’s.',
  '2PE.3.16':
    'It is a comfort that an apostle found Paul hard to understand. His letters are already counted with ‘the other scriptures’.',
  '1JN.1.9':
    '‘Confess’ is to say the same thing that God says about it. He forgives because he is ‘just’ as well as kind: the debt has been met (1 John 2:1-2).',
  '1JN.4.8':
    'It does not work the other way round: love is not God. The next verses say what kind of love is meant, and how it was seen.',
  '1JN.5.7':
    'The words on the three in heaven came from the Latin Bible; no early Greek copy has them, and most newer translations leave them out. Christians spoke of Father, Word and Spirit long before, from other passages.',
  '2JN.1.1':
    '‘The elect lady’ may be a woman with her family, or a church with its members; the greeting from her ‘sister’ (2 John 1:13) suits either.',
  '3JN.1.2':
    'A usual wish for health at the head of a letter, with one addition: the writer has no worry about his friend’s soul.',
  'JUD.1.9':
    'Jude refers to stories outside the Bible that his readers knew; in Jude 1:14 he quotes the book of Enoch. He can use them as Paul uses the Greek poets.',
  'JUD.1.24': 'After the sternest of the short letters, one of the warmest blessings.',
  'REV.1.3': 'The book promises a blessing to reader and hearers, before it has explained a single picture.',
  'REV.1.20':
    'Where Revelation explains its own symbols, as here, it gives the key for others. Most of the rest comes from the Old Testament, above all Daniel, Ezekiel and Zechariah.',
  'REV.3.15':
    'Neighbouring Hierapolis had hot springs, Colosse cold water; Laodicea’s came through a pipe. Both hot and cold are good for something.',
  'REV.3.20':
    'Often used as an invitation to those outside. It was written to a church that had left its Lord on the doorstep.',
  'REV.5.6': 'John is told of a Lion, and turns to see a Lamb. The whole book reads power in this light.',
  'REV.7.4':
    'John hears a number and then sees a multitude that nobody can number (Revelation 7:9). Many take them as one people under two views, others as Israel and the nations.',
  'REV.12.11': 'This is how the war in the book is won, and there is no other weapon in the list.',
  'REV.13.18':
    'Letters served as numbers. “Nero Caesar” in Hebrew letters gives 666, and a shorter spelling the 616 that some old copies have. Later guesses have come and gone.',
  'REV.16.16':
    '‘Armageddon’ is the mount of Megiddo, where many of Israel’s battles were fought. The chapter tells of a gathering; no battle is described.',
  'REV.20.4':
    'Christians expect the thousand years after Christ’s return, or before it, or take them as a picture of the present age. All expect the return.',
  'REV.21.1':
    'The ‘sea’ was the home of chaos, and the beast came out of it (Revelation 13:1). The Bible’s first garden becomes a city, and God moves to earth.',
  'REV.22.20': 'The last prayer in the Bible, and one of the oldest of the church: see 1 Corinthians 16:22.',
};
