/** Genesis to Deuteronomy. */
export const law = {
  'GEN.1.1':
    'The Bible opens without arguing for God: he is there, and everything else begins. In this sense the Hebrew verb for ‘created’ always has God as its subject. John 1:1 and Hebrews 11:3 return to this sentence.',
  'GEN.1.3':
    'Light comes at a word, before there is a sun (Genesis 1:16). Paul borrows the line for what God does in a human heart: 2 Corinthians 4:6.',
  'GEN.1.26':
    'The plural ‘us’ has been read as God addressing his heavenly court, as a king’s way of speaking, and by many Christians as a first hint of the Father with his Word and Spirit. The next verse goes on in the singular.',
  'GEN.1.27':
    'Rulers of the ancient world set up images of themselves where they claimed to reign. Here every man and woman is such an image, which is why Genesis 9:6 protects human life and James 3:9 guards the tongue.',
  'GEN.2.7':
    'A play on words: the man, adam, comes from the ground, adamah. Dust and breath together make ‘a living soul’, which in Hebrew means the whole living being. Paul sets Christ beside this verse in 1 Corinthians 15:45.',
  'GEN.2.18':
    '‘An help meet for him’ is a help that suits him, one who stands facing him as his match. The word for help implies no lower rank: the Old Testament uses it mostly of God, as in Psalm 121:2.',
  'GEN.2.24':
    'Asked about divorce, Jesus goes back behind the law to this verse (Matthew 19:3-6). Paul finds in it a picture of Christ and the church: Ephesians 5:31-32.',
  'GEN.3.1':
    'The first temptation is a question that makes a generous word sound mean: God had said that they might eat freely of every tree but one (Genesis 2:16-17). ‘Subtil’ is crafty.',
  'GEN.3.15':
    'A sentence on the serpent, and a promise for those he harmed: one born of the woman will crush him, and be wounded in doing it. Christians since the second century have heard the gospel announced here; see Romans 16:20.',
  'GEN.3.21':
    'The sentence is hardly spoken when the judge clothes the guilty. Their own aprons were of leaves (Genesis 3:7); these coats last, and cost a life.',
  'GEN.4.7':
    'Sin is pictured as a beast crouching at the door. It wants to master Cain, and he is told to master it: the Hebrew verb behind ‘lieth’ is used of animals lying in wait or at rest.',
  'GEN.5.24':
    'Eight times this chapter closes a life with ‘and he died’ (Genesis 5:5). Enoch’s is the one that ends otherwise. Hebrews 11:5 explains it by his faith.',
  'GEN.6.2':
    'The ‘sons of God’ have been taken as angels (compare Jude 1:6), as rulers, or as the line of Seth. The story’s concern is the same in each case: power takes what it likes.',
  'GEN.6.6':
    '‘It repented the LORD’ means that he was sorry. 1 Samuel 15:29 says that God does not repent as people do; here we are told that what we do reaches his heart.',
  'GEN.6.14':
    'The Hebrew word for this ark is used again only for the basket that carried the infant Moses (Exodus 2:3). Both float, without oar or rudder, on water that was meant to kill.',
  'GEN.9.13':
    'Hebrew has one word for the rainbow and the bow of war. It is God who will look at it and remember his promise (Genesis 9:16); the sign binds him, not us.',
  'GEN.11.4':
    '‘Let us make us a name’: what the builders grasp at, God gives unasked to one man in the next chapter (Genesis 12:2).',
  'GEN.12.3':
    'One family is chosen for the sake of all the others. The rest of the Bible follows this promise; Paul calls it the gospel preached to Abraham beforehand (Galatians 3:8).',
  'GEN.14.18':
    'Melchizedek appears for three verses, blesses Abram, and is gone. His name means “king of righteousness”; Salem is probably Jerusalem (Psalm 76:2). Psalm 110:4 and Hebrews 7:1-3 see in him a priest-king still to come.',
  'GEN.15.6':
    'Abram has done nothing yet but trust a promise that his age contradicts. Paul dwells on that trust before any work (Romans 4:3-5), James on the deeds that later made it whole (James 2:21-23).',
  'GEN.15.17':
    'Those who swore a covenant walked between the pieces and called the animals’ fate on themselves if they broke it (Jeremiah 34:18). Here Abram sleeps, and only the fire passes: God alone takes the oath.',
  'GEN.16.13':
    'The first person in the Bible to give God a name is a runaway slave, a foreigner and a woman: ‘Thou God seest me’.',
  'GEN.18.14':
    'Sarah laughed behind the door; the question meets her laughter without anger. Jeremiah prays its answer (Jeremiah 32:17), and an angel brings it to Mary (Luke 1:37).',
  'GEN.22.8':
    'Abraham says more than he knows. A ram takes Isaac’s place (Genesis 22:13), and the mountain’s name is later given as the site of the temple: 2 Chronicles 3:1.',
  'GEN.28.12':
    'A stairway between earth and heaven, shown to a man asleep and on the run. Jesus says that it stands where he is: John 1:51.',
  'GEN.32.28':
    'Asked his name once before, Jacob had answered with his brother’s (Genesis 27:19). This time he tells the truth and gets a new one. Hosea 12:4 adds that he prevailed with tears and pleading.',
  'GEN.37.3':
    'The Hebrew is uncertain: a coat ‘of many colours’, or one with long sleeves. A king’s daughters wore the same (2 Samuel 13:18), and his brothers saw what that meant.',
  'GEN.49.10':
    '‘Until Shiloh come’ is hard Hebrew: a name, or “until he comes to whom it belongs”. Jewish and Christian readers have long taken it for the Messiah, from the tribe of Judah (Hebrews 7:14).',
  'GEN.50.20':
    'Joseph does not call the evil good, nor say that it did not matter. Two wills were at work in one deed, and God’s went further. Acts 2:23 speaks of the cross in the same way.',
  'EXO.1.17':
    'The book never tells the name of this Pharaoh. It does tell the names of the two midwives who defied him (Exodus 1:15).',
  'EXO.3.14':
    'The Hebrew can also mean “I will be what I will be”. The name printed as LORD comes from the same verb, to be. Jesus’ words in John 8:58 are heard against this background.',
  'EXO.9.12':
    'In the plagues so far Pharaoh’s heart grew hard, or he hardened it himself (Exodus 8:15, Exodus 8:32). Only at the sixth does the Hebrew say that God did so. Paul wrestles with it in Romans 9:17-18.',
  'EXO.12.13':
    'Passover has its name from this promise. At a Passover meal Jesus gave his disciples the bread and the cup (Luke 22:15-20), and Paul calls him ‘our passover’ (1 Corinthians 5:7).',
  'EXO.16.15':
    '‘Wist’ means knew. The people ask “What is it?”, in Hebrew man hu, and so the bread got its name. Jesus takes up the story in John 6:31-35.',
  'EXO.19.6':
    'What a priest is to his people, this whole people is to be to the nations. 1 Peter 2:9 says the same to the church.',
  'EXO.20.2':
    'The Ten Commandments begin with a rescue, not with a rule. Israel is first set free, then told how free people live. Jewish tradition counts this sentence as the first of the ten.',
  'EXO.20.7':
    '‘In vain’ is emptily or falsely: the careless oath, and every use of God’s name to cover a lie or to serve our own ends.',
  'EXO.20.8':
    'The reason given here is creation; in Deuteronomy 5:15 it is freedom from slavery. Servants, strangers and cattle rest with the family.',
  'EXO.20.13':
    'The Hebrew word is not the general one for killing; it means murder, and at times manslaughter (Numbers 35:11). Jesus follows the deed to its root in anger: Matthew 5:21-22.',
  'EXO.25.8':
    'All the measurements that follow serve this one purpose, ‘that I may dwell among them’. Where John 1:14 says that the Word dwelt among us, the Greek is “pitched his tent”.',
  'EXO.34.6':
    'God describes himself, soon after the golden calf. No words are taken up more often in the Old Testament: Numbers 14:18, Nehemiah 9:17, Psalm 103:8, Joel 2:13, Jonah 4:2.',
  'EXO.34.29':
    'The Hebrew verb for ‘shone’ is close to the word for a horn, and the Latin Bible read it so; hence the horns of Moses in old paintings and statues. Paul reflects on this light in 2 Corinthians 3:7-18.',
  'EXO.40.35':
    'The book began with Israel building for Pharaoh and ends with God moving in among them. Even Moses cannot enter. How people may come near is the subject of Leviticus.',
  'LEV.16.21':
    'One goat dies, the other carries the sins out of sight: two pictures of one forgiveness. The word scapegoat was coined for this chapter by William Tyndale. Hebrews 9:11-14 compares the day with the work of Christ.',
  'LEV.17.11':
    'The nearest the law comes to saying why sacrifices atone: blood is life, given for life. Hebrews 9:22 builds on it.',
  'LEV.19.2':
    'Holy means set apart for God. What that looks like follows at once, and it is everyday: honour your parents, leave grain for the poor, pay wages on time, keep honest weights.',
  'LEV.19.18':
    'Jesus names this second after the love of God (Matthew 22:39), and Paul finds the whole law in it (Romans 13:9). It does not stop at one’s own people: Leviticus 19:34 asks the same love for the stranger.',
  'LEV.25.10':
    'Every fiftieth year land returned to its families and debt slaves went free, so that no family stayed poor for ever. ‘Jubile’ comes from the ram’s horn that opened the year. Isaiah 61:1 proclaims such a liberty, and Jesus reads it out in Luke 4:18.',
  'NUM.6.24':
    'Two small silver scrolls from a grave at Jerusalem, about 600 BC, carry this blessing: the oldest words of Scripture ever found. The Hebrew lines grow, three words, then five, then seven.',
  'NUM.20.12':
    'Moses was told to speak to the rock; he struck it twice, with angry words (Numbers 20:8-11). Psalm 106:32-33 remembers his lips more than the staff. He will see the land, not enter it: Deuteronomy 34:4.',
  'NUM.21.9':
    'Looking was enough. Jesus compares his own lifting up with this pole (John 3:14-15). The serpent was kept, later worshipped, and at last broken in pieces by King Hezekiah (2 Kings 18:4).',
  'NUM.24.17':
    'Spoken by a seer who had been hired to curse. Many think first of David’s victories; Jews and Christians have looked for the Messiah in this ‘Star out of Jacob’.',
  'DEU.6.4':
    'Observant Jews say these words morning and evening; they are called the Shema, after the first of them, “Hear”. Jesus names them, with the next verse, the first commandment of all (Mark 12:29-30).',
  'DEU.8.3':
    'Jesus answers the tempter with this verse (Matthew 4:4). His other two answers are from the same pages: Deuteronomy 6:13 and Deuteronomy 6:16.',
  'DEU.18.15':
    'Many prophets came, yet the book closes by saying that none like Moses had risen (Deuteronomy 34:10). People still looked for ‘that prophet’ in John’s day (John 1:21); Peter applies the promise to Jesus (Acts 3:22).',
  'DEU.21.23':
    'The body of an executed man was hung up for shame. By this verse a crucified Messiah seemed impossible, cursed by God; Paul answers that he took the curse on himself for others (Galatians 3:13).',
  'DEU.29.29':
    'A good rule for the whole Bible. What God keeps to himself need not be guessed at; what he has told is meant to be lived.',
  'DEU.30.14':
    'God’s will is no riddle for experts: it can be learned by heart and done. Paul hears the nearness of Christ in these lines (Romans 10:6-9).',
};
