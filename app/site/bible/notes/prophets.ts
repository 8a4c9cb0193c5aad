/** Isaiah to Malachi. */
export const prophets = {
  'ISA.1.18':
    'The language of a courtroom: the accuser himself shows the guilty how to be clean. The offer has a condition, in the next two verses.',
  'ISA.6.3':
    'Hebrew makes a word stronger by repeating it; three times is as far as it can go. John hears the same song in Revelation 4:8.',
  'ISA.6.9':
    'A prophet is told beforehand that he will not be heard. Jesus thinks of this verse when he speaks in parables (Matthew 13:14-15), and Paul quotes it in the last scene of Acts (Acts 28:25-27).',
  'ISA.7.14':
    'A sign for King Ahaz, besieged about 735 BC. The Hebrew word means a young woman of an age to marry; the old Greek version has “virgin”, and Matthew 1:22-23 finds the words fulfilled in Jesus. Whether they also had a first fulfilment in Ahaz’s day is debated.',
  'ISA.9.6':
    'Names for a king on David’s throne (Isaiah 9:7), and larger than any king who sat there. Many translations join the first two: Wonderful Counsellor.',
  'ISA.11.1':
    'Jesse was David’s father. The royal tree will be cut down to the stump, and God will begin again from the root.',
  'ISA.14.12':
    '‘Lucifer’ is Latin for the morning star, and the poem mocks a king of Babylon (Isaiah 14:4). Since early times many Christians have heard the fall of Satan behind it; compare Luke 10:18.',
  'ISA.26.3': 'In Hebrew ‘perfect peace’ is simply “peace, peace”.',
  'ISA.40.3':
    'Before a king travelled, roads were levelled for him. All four Gospels hear John the Baptist in this voice: Matthew 3:3, Mark 1:3, Luke 3:4, John 1:23.',
  'ISA.40.31':
    'Flying, running, walking: the list descends to the strength that most days need. To ‘wait upon’ God is to expect him.',
  'ISA.43.2':
    'The promise is not a way around water and fire but company in them. It was first said to exiles with a desert between them and home.',
  'ISA.45.1':
    'Cyrus, king of Persia, did not know Israel’s God (Isaiah 45:4) and is still called his ‘anointed’, in Hebrew messiah. In 538 BC he let the exiles go home: Ezra 1:1-4.',
  'ISA.52.7':
    'The runner is seen far off on the hills by a ruined city that has waited for news. Paul thinks of him when he speaks of those who carry the gospel: Romans 10:15.',
  'ISA.53.5':
    '‘Stripes’ are the marks of a beating. The New Testament recognises Jesus in this servant (Acts 8:32-35, 1 Peter 2:24-25); most Jewish readers see the people of Israel, whom Isaiah 41:8 calls God’s servant.',
  'ISA.55.11':
    'Like rain, the word works out of sight and takes its time; the harvest comes later, and it comes.',
  'ISA.61.1':
    'Jesus reads this aloud in Nazareth and says that it is fulfilled that day (Luke 4:16-21). He closes the book before ‘the day of vengeance’ (Isaiah 61:2).',
  'ISA.64.6':
    'A confession, said by people who count themselves in: ‘we are all’. Two verses on they still call God their father.',
  'JER.1.5':
    'Known, set apart, sent, before he could do anything to earn it. Jeremiah’s first answer is still that he is too young.',
  'JER.17.9':
    'The Hebrew for ‘deceitful’ has the same root as Jacob’s name: the heart trips up its own owner. The next verse names the one who can read it.',
  'JER.20.9':
    'Just before this Jeremiah accuses God of having deceived him, and soon he will curse his birth (Jeremiah 20:14). He would gladly be silent, and cannot.',
  'JER.29.11':
    'From a letter to exiles who hoped to be home soon. They are told to build houses, plant gardens and pray for Babylon, for it will be seventy years (Jeremiah 29:5-10). The ‘expected end’ is a future and a hope.',
  'JER.31.31':
    'The only place in the Old Testament that speaks of a ‘new covenant’. The New Testament has its name from here; see Luke 22:20 and Hebrews 8:8-12.',
  'LAM.3.22':
    'At the centre of five laments over a burnt city stands this hope. It does not cancel the grief: two more laments follow, and the book ends without an answer.',
  'EZK.1.28':
    'The glory that belonged in the temple has come to an exile by a canal in Babylon. ‘The appearance of the likeness’: Ezekiel claims to have seen no more than he can say.',
  'EZK.34.23':
    'Israel’s rulers have fed themselves instead of the flock, and God says ‘I, even I’ will look for my sheep (Ezekiel 34:11). Jesus speaks as that shepherd in John 10:11-16.',
  'EZK.36.26':
    '‘Flesh’ is here the opposite of stone: living, and able to feel. The water of the verse before and this new spirit are probably what Jesus reminds Nicodemus of in John 3:5.',
  'EZK.37.3':
    'The bones are Israel in exile, who have given themselves up for dead (Ezekiel 37:11). In Hebrew the breath, the wind and the Spirit of this scene are one word.',
  'DAN.2.44':
    'Many read the four kingdoms as Babylon, Persia, Greece and Rome, others end with the Greek kings of Syria. In either reading the largest empires are the part that passes.',
  'DAN.3.18': '‘But if not’: with these words trust stops being a bargain.',
  'DAN.6.10':
    'The new law changes nothing in his day. Daniel neither hides his prayer nor makes a show of it; he goes on ‘as he did aforetime’.',
  'DAN.7.13':
    'Jesus calls himself the Son of man more than anything else, and before the high priest he quotes this verse: Mark 14:62.',
  'DAN.9.24':
    '‘Weeks’ are sevens, usually taken as seven years each, 490 in all. Where they begin and end is much disputed: at the time of Christ, in the persecution of 167 BC, or with a last week still to come.',
  'DAN.12.2': 'The clearest word on resurrection in the Old Testament. Jesus takes it up in John 5:28-29.',
  'HOS.1.2':
    'Hosea’s marriage becomes his message: he learns at home what it is to love someone who leaves. In Hosea 3:1 he is told to love again, as God does.',
  'HOS.6.6':
    '‘Mercy’ is steady love that keeps faith. Jesus quotes the line twice to people who keep rules better than they keep company: Matthew 9:13, Matthew 12:7.',
  'HOS.11.1':
    'Hosea looks back to the exodus. Matthew 2:15 sees Jesus walking Israel’s road again, out of Egypt, and this time to the end.',
  'JOL.2.28':
    'Peter explains Pentecost with these words (Acts 2:16-21). What had been given to a few is promised without regard to age, sex or rank.',
  'AMO.5.24':
    'God has just refused songs and offerings from people who cheat the poor. The ‘mighty stream’ is one that still runs in summer.',
  'AMO.9.11':
    'James quotes the old Greek form of this promise when the apostles open the church to all nations: Acts 15:15-17.',
  'OBA.1.3':
    'Edom, the people of Esau, lived on the cliffs south-east of the Dead Sea and thought that nothing could reach them. They had stood by when Jerusalem fell (Obadiah 1:11).',
  'JON.1.17':
    'The fish has only three verses in the book; the prayer inside it and the mercy after it have the rest. Jesus makes it a sign of his own three days: Matthew 12:40.',
  'JON.4.2':
    'Only now do we hear why Jonah fled. He was not afraid that Nineveh would refuse to listen but that God would forgive it, and he quotes Exodus 34:6 as a complaint.',
  'MIC.5.2':
    'With this verse the scholars answer Herod, who asks where the Christ is to be born (Matthew 2:4-6); and they stay at home. Bethlehem was David’s town, too small to matter.',
  'MIC.6.8':
    'The bidding has just gone up from calves to rivers of oil to a firstborn child (Micah 6:6-7). The answer is something that nobody can buy.',
  'NAM.1.7':
    'A line of shelter in a poem of storm. Nahum speaks of Nineveh, capital of an empire that ruled by terror; it fell in 612 BC.',
  'HAB.2.4':
    'Three letters build on this line: Romans 1:17, Galatians 3:11, Hebrews 10:38. The Hebrew for ‘faith’ is also faithfulness, the trust that holds on.',
  'HAB.3.17':
    'Line by line every source of food fails. The prophet who began with ‘how long’ (Habakkuk 1:2) has had his answers, and still not seen the rescue. He sings.',
  'ZEP.3.17': 'The book that opens with a day of wrath closes with God singing over his people.',
  'HAG.2.7':
    'The Hebrew speaks of the treasures that nations prize, coming to adorn a poor new temple. Older readers, and many carols, have heard Christ in ‘the desire of all nations’.',
  'ZEC.4.6':
    'Said to a governor with a half-built temple, few workers and no army. Four verses on: ‘who hath despised the day of small things?’ (Zechariah 4:10).',
  'ZEC.9.9':
    'A king who comes to fight rides a horse; the next verse takes the horses and chariots away. Jesus chose his entry into Jerusalem to match: Matthew 21:4-5.',
  'ZEC.12.10':
    'The speaker is God himself: ‘me whom they have pierced’. John hears it at the cross (John 19:37) and once more in Revelation 1:7.',
  'MAL.3.1':
    'Malachi means “my messenger”, so the prophet’s own name stands in this verse. Jesus says that the messenger is John the Baptist: Matthew 11:10.',
  'MAL.3.10':
    'The tithe fed the temple’s servants and the poor (Deuteronomy 14:28-29). Churches differ on whether the tenth still binds Christians; all know 2 Corinthians 9:7.',
  'MAL.4.5':
    'In Christian Bibles the Old Testament closes looking for Elijah. The New opens with a man who comes in his ‘spirit and power’ (Luke 1:17).',
};
