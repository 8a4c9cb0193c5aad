/** Matthew to John. */
export const gospels = {
  'MAT.1.1':
    'Matthew starts from two promises: a throne for David’s son, and a blessing for all nations through Abraham’s. Besides Mary, four women stand in the list: Thamar, Rachab, Ruth and the wife of Urias, hardly the ones an official history would choose.',
  'MAT.1.21':
    '‘Jesus’ is the Greek form of Joshua, “the LORD saves”. The angel explains the name, and says from what.',
  'MAT.2.1':
    'The ‘wise men’ were star-watchers from the east, outsiders to Israel’s faith. Their number is not told; three comes from the gifts. They find Jesus in a house, perhaps many months old (Matthew 2:11, Matthew 2:16).',
  'MAT.3.15':
    'John’s baptism was for sinners, and Jesus joins their line. ‘Suffer it to be so’ means “let it be”.',
  'MAT.4.4':
    'All three answers to the tempter are from Deuteronomy, where Moses looks back on Israel’s years in the wilderness. Where the people failed, Jesus stands.',
  'MAT.5.3':
    'The ‘poor in spirit’ know that they have nothing to bring. ‘Blessed’ is a word of congratulation, said to people whom nobody congratulates.',
  'MAT.5.17':
    'What fulfilling means, Jesus shows in six examples that begin ‘Ye have heard’ or ‘It hath been said’ (Matthew 5:21-48): each goes behind the letter to what God wanted with it.',
  'MAT.5.22': '‘Raca’ is Aramaic for an empty head. Jesus puts contempt on the same road as murder.',
  'MAT.5.39':
    'A blow on the right cheek is most easily given with the back of the hand, as an insult. To turn the other is neither to strike back nor to cower.',
  'MAT.5.48':
    '‘Perfect’ is whole, undivided: love that does not stop at friends, just as God’s sun does not (Matthew 5:45). Luke 6:36 has ‘merciful’.',
  'MAT.6.9':
    'Jesus most likely said Abba, a child’s word that adults used too (Mark 14:36). The whole prayer says “our” and “us”; no one can pray it alone.',
  'MAT.6.13':
    'The closing praise is missing in the oldest manuscripts and in Luke 11:4. It echoes David’s prayer in 1 Chronicles 29:11, and the church has prayed it from early times.',
  'MAT.6.24': '‘Mammon’ is an Aramaic word for wealth. Jesus speaks of it as a master, not as a tool.',
  'MAT.6.25':
    'In 1611 to ‘take no thought’ was not to worry. Jesus has nothing against planning; birds work for their food, too.',
  'MAT.7.1':
    'To judge is here to pass sentence, not to see clearly: the same speech asks us to know false prophets by their fruits (Matthew 7:15-16). First the beam, then the mote.',
  'MAT.7.7': 'The Greek verbs have the sense of going on: keep asking, keep seeking, keep knocking.',
  'MAT.7.12': 'Others had taught not to do what we hate to suffer. Jesus asks for the first step.',
  'MAT.11.3':
    'John asks from prison; he had expected an axe and fire (Matthew 3:10-12). Jesus answers with deeds out of Isaiah 35:5-6, and praises the man who doubted.',
  'MAT.11.30':
    'A yoke was made for two. Jewish teachers also called the law a yoke; the one that Jesus offers is ‘easy’, which means that it fits.',
  'MAT.12.31':
    'Said to people who saw a man set free and called it the devil’s work (Matthew 12:22-24). Anyone troubled by the fear of having done this shows by that fear a heart that is not closed.',
  'MAT.13.44':
    'The man sells everything ‘for joy thereof’. The parable is about what he has found more than about what he gives up.',
  'MAT.16.18':
    'Peter’s name means rock, in Jesus’ own Aramaic exactly the same word (John 1:42). Whether the rock is Peter, his confession or the Christ whom he confessed, churches have read differently. ‘Hell’ is Hades, the realm of death.',
  'MAT.18.20':
    'The promise stands among instructions for winning back a brother who has done wrong. It is a comfort to small congregations, and a responsibility.',
  'MAT.18.22':
    'Lamech had boasted of revenge ‘seventy and sevenfold’ (Genesis 4:24). Jesus takes the number and turns it round.',
  'MAT.19.24':
    'The largest animal people knew, and the smallest hole. The small city gate called “the needle’s eye” is a story of much later times; the disciples understood that Jesus meant the impossible (Matthew 19:25-26).',
  'MAT.20.15':
    'An eye that is ‘evil’ is envious. The first workers lose nothing; what they cannot bear is that others are given the same.',
  'MAT.22.21':
    'The coin bears Caesar’s image, so it may go back to him. The question left hanging is what bears God’s: Genesis 1:27.',
  'MAT.23.24': '‘Strain at’ means to strain out: wine was filtered so that no unclean insect was swallowed.',
  'MAT.24.34':
    'Some take ‘this generation’ as those who heard him, and who saw the temple fall in AD 70; others as the generation of the last days, or as the Jewish people. How much of the chapter speaks of which event is debated.',
  'MAT.25.40':
    'Neither group knew whom they had met. Some take ‘my brethren’ as all who are in need, others first as Jesus’ messengers (Matthew 10:40-42).',
  'MAT.26.26':
    'Churches understand ‘this is my body’ in different ways, from real presence to remembrance. Nearly all of them still do what he asked.',
  'MAT.27.46':
    'The first line of Psalm 22 in Jesus’ mother tongue. Some hear only the abandonment, others the whole psalm, which ends in rescue; it is still ‘my God’.',
  'MAT.27.51':
    'The veil closed off the innermost room, which one man entered on one day of the year (Hebrews 9:7). It is torn from the top. Hebrews 10:19-22 draws the conclusion.',
  'MAT.28.10': 'The men who ran away are called ‘my brethren’ before they have said a word of apology.',
  'MAT.28.19':
    '‘Teach all nations’ is in Greek “make disciples”. The book of Acts speaks of baptism in the name of Jesus (Acts 2:38); churches relate the two in different ways, and baptize at his command.',
  'MAT.28.20':
    'The Gospel began by calling him ‘God with us’ (Matthew 1:23) and ends by keeping the promise.',
  'MRK.1.1':
    '‘Gospel’ was a word for good news of victories and new emperors. Mark writes the news of another king, and begins without a birth story.',
  'MRK.2.27':
    'The sabbath was given to people who had been slaves and never had a day off (Deuteronomy 5:15).',
  'MRK.5.41':
    'Mark keeps a few of Jesus’ words as they sounded, in Aramaic. ‘Talitha’ means little girl; it is how a parent would wake her.',
  'MRK.7.11':
    '‘Corban’ was a vow that dedicated property to God. People used it to keep their goods from parents who needed them.',
  'MRK.8.29':
    'The hinge of the book. Until now the question was who Jesus is; from the next verses on, what it will cost him.',
  'MRK.9.24': 'One of the most honest prayers in the Bible, and it is answered.',
  'MRK.10.45':
    'A ‘ransom’ was the price that set slaves and prisoners free. The sentence ends a quarrel among the disciples about the best seats.',
  'MRK.10.51':
    'Jesus had asked James and John the same question (Mark 10:36). They wanted thrones; the blind man wants to see.',
  'MRK.12.42': 'Two mites were the smallest coins in use. She could have kept one.',
  'MRK.13.32': 'A strong reason to distrust every date that has been named since.',
  'MRK.14.51':
    'Nobody says who the young man was. An old guess is that it was Mark himself, signing his book in a corner.',
  'MRK.15.21':
    'Mark names the sons because his readers knew them. A Rufus lived among the Christians of Rome (Romans 16:13).',
  'MRK.16.9':
    'The two oldest complete copies of Mark end with the verse before. These last twelve verses were known in the second century and tell what the other Gospels and Acts tell more fully.',
  'LUK.1.3':
    'Luke was no eyewitness and says so: he asked those who were. Theophilus, “friend of God”, may have paid for the book; Acts 1:1 is addressed to him as well.',
  'LUK.1.46':
    'The song is called the Magnificat, after its first word in Latin. It weaves together Hannah’s prayer (1 Samuel 2:1-10) and the psalms that Mary grew up with.',
  'LUK.2.7':
    'The word for ‘inn’ is the one used for the guest room of the Last Supper (Luke 22:11). The family’s spare room may have been full; in village houses the manger was in the living room.',
  'LUK.2.14':
    'The oldest manuscripts have “on earth peace among people on whom his favour rests”. The song is heard by shepherds on the night shift.',
  'LUK.4.30':
    'They admired his words until he reminded them whom God had helped before: a widow in Sidon and a Syrian general (Luke 4:25-27).',
  'LUK.5.8':
    'A full net frightens Peter more than the empty one had. Told not to fear, he leaves the best catch of his life on the shore.',
  'LUK.7.47':
    'Her love is not the price of forgiveness but the sign of it: in the parable just told, the debtors love because the debt is gone (Luke 7:41-43).',
  'LUK.9.51':
    'From here Luke’s story is a journey to Jerusalem, ten chapters long. Most of his best-known parables are told on the road.',
  'LUK.10.33':
    'Jews and Samaritans had despised each other for centuries. The lawyer asked who his neighbour was; Jesus makes him learn it from the one he would have left out.',
  'LUK.10.42':
    'To sit at a teacher’s feet was to be his student, as Paul was Gamaliel’s (Acts 22:3). Jesus defends Mary’s place there.',
  'LUK.11.13': 'Matthew 7:11 has ‘good things’. Luke names the best of them.',
  'LUK.14.26':
    '‘Hate’ is a Hebrew way of saying “love less”, as in Genesis 29:30-31. Matthew 10:37 says it without the edge.',
  'LUK.15.2':
    'This complaint is what the three parables answer. The third stops before we learn whether the elder brother went in; that was for the listeners to decide.',
  'LUK.15.20':
    'A man of standing did not run. The father must have been watching the road, and is there before the speech can be made.',
  'LUK.16.8':
    'The steward is praised for his foresight, not for his fraud: he sees the end coming and uses what he has while he has it.',
  'LUK.17.21':
    '‘Within you’ can also be “among you”. Said to Pharisees who were looking past the one who stood before them.',
  'LUK.18.13':
    'The Greek says “the sinner”, as if there were no other. ‘Be merciful’ is a word from the temple: let there be atonement for me.',
  'LUK.19.8':
    'Half of everything to the poor, and to those he cheated what the law asked of a thief (Exodus 22:1). Salvation shows first in his accounts.',
  'LUK.22.20':
    '‘Testament’ is covenant. The words join Jeremiah’s promise (Jeremiah 31:31) with the blood of Exodus 24:8.',
  'LUK.22.61': 'Only Luke tells of the look. Jesus had prayed for this hour beforehand (Luke 22:32).',
  'LUK.23.34':
    'Some old manuscripts lack the prayer. Stephen, the first to die for Jesus, prays in the same spirit: Acts 7:60.',
  'LUK.23.43':
    '‘Paradise’ is a Persian word for a walled garden. The man has no time left to make anything good, and is promised ‘to day’.',
  'LUK.24.27':
    'No list of passages is given. The New Testament’s own quotations show where the first Christians learned to look.',
  'JHN.1.1':
    'The first words are those of Genesis 1:1. For Greek hearers ‘the Word’ was the reason in all things; for Jewish ones, what God spoke and it was so (Psalm 33:6-9).',
  'JHN.1.5':
    '‘Comprehended’ can mean that the darkness did not understand the light, or that it did not overcome it. John may well want both.',
  'JHN.1.14':
    '‘Dwelt’ is in Greek “pitched his tent”: the glory that filled the tabernacle (Exodus 40:34) is now seen in a human life.',
  'JHN.1.29':
    'Passover’s lamb, the lamb of the daily offering and the silent lamb of Isaiah 53:7 all stand behind the name.',
  'JHN.2.11':
    'John calls miracles signs, and by the usual count tells seven before the cross. A sign is there to be followed to what it points at.',
  'JHN.3.3':
    'The Greek means both “again” and “from above”. Nicodemus hears the first; Jesus goes on to speak of the second.',
  'JHN.3.5':
    'Many take the water as baptism; others as natural birth, or as the cleansing that Ezekiel 36:25-27 promises together with a new spirit.',
  'JHN.3.16':
    '‘So’ means “in this way” as well as “so much”: the verse before speaks of the Son lifted up. ‘Only begotten’ is one Greek word, one of a kind.',
  'JHN.4.9':
    'A man, a Jew and a teacher asks a Samaritan woman for a drink from her jar: three customs broken in one sentence.',
  'JHN.4.24':
    'The woman had asked which mountain was the right one. The answer moves worship from a place to a person.',
  'JHN.5.39':
    'The Greek can be a command or a statement, “you search the scriptures”. Jesus’ point is in the next verse: they study the signpost and will not take the road.',
  'JHN.6.35':
    'The first of seven sayings in which ‘I am’ is joined to a picture: bread, light, door, shepherd, resurrection, way and vine.',
  'JHN.6.53':
    'Many Christians hear the Lord’s supper here, others a picture for trusting him (John 6:35). It was a hard saying for the first hearers, too.',
  'JHN.7.53':
    'The oldest manuscripts lack the verses from here to John 8:11. The story of the woman is ancient all the same, and few have doubted that it is true to Jesus.',
  'JHN.8.32':
    'The promise belongs to the sentence before: the truth frees those who ‘continue in my word’ (John 8:31).',
  'JHN.8.58':
    'Not “I was” but ‘I am’, the name that Moses heard in Exodus 3:14. The stones in the next verse show how it was understood.',
  'JHN.9.3':
    'The disciples ask whose fault it is; Jesus looks to what God will do. Pain is not always a bill for somebody’s sin.',
  'JHN.10.11':
    'In Ezekiel 34:11-16 God says that he himself will be the shepherd, since the hired ones have failed.',
  'JHN.10.30':
    '‘One’ is not the Greek for one person but for one thing. Christians have thought hard about this unity; the hearers took it as a claim to be God (John 10:33).',
  'JHN.11.35':
    'The shortest verse in the English Bible. Jesus knows what he is about to do, and weeps with the others first.',
  'JHN.13.5': 'Washing feet was the lowest servant’s work. Judas is still at the table.',
  'JHN.13.34':
    'To love one’s neighbour was an old command (Leviticus 19:18). New is the measure: ‘as I have loved you’.',
  'JHN.14.2': 'In 1611 ‘mansions’ were simply places to stay: rooms. There are enough of them.',
  'JHN.14.6': 'Thomas had asked for directions and is given a person.',
  'JHN.14.9':
    'For many readers the heart of this Gospel: whoever wants to know what God is like need look no further than Jesus (Colossians 1:15).',
  'JHN.14.16':
    '‘Comforter’ is in Greek someone called to stand by you: helper, advocate, counsel in court. ‘Another’ says that Jesus was the first.',
  'JHN.15.5':
    'The vine was Israel’s emblem, and often its reproach (Isaiah 5:1-7). A branch does not strain to bear fruit; it stays where it is.',
  'JHN.17.21':
    'The prayer reaches past the upper room to all who would believe later. Its first request for them is one that Christians can help to answer.',
  'JHN.18.38': 'Pilate does not wait for an answer. The truth is standing in front of him: John 14:6.',
  'JHN.19.30': 'One word in Greek. It says that a work is completed, not that a life is over.',
  'JHN.20.16':
    'She takes him for the gardener until he says her name. He had said of his sheep that he calls them by name (John 10:3).',
  'JHN.20.28':
    'The one who doubted longest says the most. With these words the book has come back to its first verse.',
  'JHN.20.31':
    'John says what his book is for. Whether it was written first to win faith or to keep it, the Greek leaves open.',
  'JHN.21.15':
    'Three questions, beside a fire of coals as on the night when Peter denied three times (John 18:18). Two Greek words for love alternate here; whether the difference matters is an old debate.',
};
