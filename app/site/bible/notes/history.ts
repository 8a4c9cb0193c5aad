/** Joshua to Esther. */
export const history = {
  'JOS.1.8':
    'The Hebrew for ‘meditate’ is a word for murmuring, as one reads half aloud to oneself. Psalm 1:2 uses it of the blessed man.',
  'JOS.5.14':
    'Joshua asks the stranger whose side he is on, and hears ‘Nay’. The question is not whether God is on Joshua’s side but whether Joshua is on his.',
  'JOS.6.21':
    'One of the hardest subjects in the Bible. The text presents it as a judgment on one land at one time (Deuteronomy 9:4-5), not as a pattern. War reports of that age spoke of total destruction as a matter of style, and Judges 1:27-33 still finds Canaanites everywhere.',
  'JOS.6.25':
    'The outsider stays in the story. Matthew 1:5 lists a Rachab, most likely this woman, among the ancestors of David and of Jesus; Hebrews 11:31 praises her faith, James 2:25 what she did.',
  'JOS.10.13':
    'The lines come from a lost book of songs, quoted again in 2 Samuel 1:18. Some readers understand a lengthened day; others a poet’s way of telling how the light, or the darkness, served Israel until the battle was won.',
  'JOS.24.15':
    'The choice is real, and Joshua does not make it sound easy: ‘Ye cannot serve the LORD’ (Joshua 24:19).',
  'JDG.4.4':
    'Deborah is the one judge in the book whom we see holding court. When the general will not go without her, she goes (Judges 4:8-9).',
  'JDG.6.12':
    'Gideon is threshing in hiding when he is greeted as a ‘mighty man of valour’. The greeting says what God will make of him.',
  'JDG.7.2':
    'An army of 32,000 is sent home until 300 remain, for one stated reason: nobody shall be able to say ‘Mine own hand hath saved me’.',
  'JDG.11.31':
    'Most readers understand that Jephthah’s daughter was killed; some, that she was given up to lifelong service, unmarried (Judges 11:37-40). The story praises neither vow nor deed, and the law abhorred human sacrifice (Deuteronomy 12:31).',
  'JDG.21.25':
    'The book’s last line is its verdict on the horrors just told. It looks ahead to the kings, and the kings will show that a crown alone does not cure it.',
  'RUT.1.16':
    'Often read at weddings, these words were said to a mother-in-law by a young widow with nothing to gain. A Moabite takes Israel’s God for her own.',
  'RUT.3.9':
    'A request for marriage. The Hebrew word for ‘skirt’ also means wing: Boaz had wished Ruth shelter under God’s wings (Ruth 2:12), and she asks him to be the answer to his own prayer.',
  'RUT.4.17':
    'A small story of harvest and kindness turns out to be royal history. Ruth, the foreigner, is the great-grandmother of David, and is named in the family of Jesus (Matthew 1:5).',
  '1SA.2.1':
    'Hannah sings the theme of both books of Samuel: God lifts the low and brings down the proud. Mary’s song in Luke 1:46-55 grows out of this one.',
  '1SA.8.7':
    'The law had foreseen a king (Deuteronomy 17:14-15). What was wrong was the reason, to be ‘like all the nations’ (1 Samuel 8:5). God grants the wish all the same.',
  '1SA.15.22':
    'Not a word against sacrifice, but against sacrifice in place of obedience. The prophets repeat it (Hosea 6:6, Micah 6:6-8), and so does Jesus (Matthew 9:13).',
  '1SA.16.7':
    'Saul had stood head and shoulders above everyone (1 Samuel 9:2), and Samuel is about to choose by height again.',
  '1SA.17.45': 'Goliath brings three weapons; David’s answer is a name. The sling comes second.',
  '2SA.7.16':
    'David wanted to build God a house; God promises to build David one, a family of kings. Israel’s hope for a Messiah grows from this promise: Isaiah 9:7, Luke 1:32-33.',
  '2SA.11.1':
    '‘At the time when kings go forth to battle’, this king stays at home. The narrator says no more, and it is enough.',
  '2SA.12.7':
    'The parable lets David pass sentence before he knows on whom. Psalm 51 is headed as his prayer after this visit.',
  '2SA.24.24':
    'The threshing floor that David insists on paying for becomes the place of the temple: 2 Chronicles 3:1.',
  '1KI.3.9':
    '‘An understanding heart’ is in Hebrew a listening heart. Solomon, who may ask for anything, asks to be able to hear.',
  '1KI.8.27':
    'At the opening of the temple its builder says what no temple can do. Stephen recalls it before the council: Acts 7:47-50.',
  '1KI.18.21':
    'To ‘halt’ is to limp: Israel hobbles from one leg to the other between two gods. Nobody answers, because an answer would cost something.',
  '1KI.19.12':
    'The Hebrew is nearer to “a sound of thin silence”. After the fire on Carmel (1 Kings 18:38), God is not in the show of force. He has let his worn-out prophet sleep and eat, and now speaks to him quietly.',
  '2KI.2.9':
    'A ‘double portion’ was the share of the eldest son (Deuteronomy 21:17). Elisha asks to be Elijah’s heir, not to be twice the prophet he was.',
  '2KI.5.14':
    'The general expected a scene worthy of his rank (2 Kings 5:11) and is healed by following the advice of servants. Jesus reminds his own town of this foreigner: Luke 4:27.',
  '2KI.22.8':
    'To judge by the reform that follows, the book was Deuteronomy or part of it. Scripture had been lost in the very place that was built for it.',
  '2KI.25.27':
    'The city is in ashes, and the book still does not end there: after 37 years David’s heir leaves his prison and eats at a king’s table. The promise of 2 Samuel 7:16 is alive.',
  '1CH.21.1':
    'In 2 Samuel 24:1 it is the LORD’s anger that moves David; here it is ‘Satan’, the adversary. The later writer looks at the same day from another side, as Job 1:12 does with Job’s losses.',
  '1CH.29.14':
    'David has just given a fortune for a temple that he will not live to see. Many churches say his words when the offering is received.',
  '2CH.7.14':
    'A promise to Israel at the dedication of the temple, about drought, locusts and plague in their land. The Chronicler shows it at work in the worst of kings: 2 Chronicles 33:12-13.',
  '2CH.36.23':
    'In most Hebrew Bibles this is the last verse of all. It leaves the door open: ‘let him go up’. Ezra 1:1-4 takes up the same words.',
  'EZR.3.12':
    'Those who had seen Solomon’s temple remembered too much to cheer. Joy and grief rose in one noise that nobody could tell apart, and both were worship.',
  'EZR.7.10': 'To seek, to do, to teach: the order is the whole of Ezra’s method.',
  'NEH.2.4':
    'Between the king’s question and the answer there is room for one silent prayer. Four months of praying stood behind it (Nehemiah 1:1-4).',
  'NEH.8.8':
    'Many in the crowd had grown up with Aramaic, so the Levites may have translated as well as explained. It is the Bible’s plainest description of preaching.',
  'EST.4.14':
    'The Hebrew book of Esther never mentions God. ‘From another place’ is as near as it comes, and ‘who knoweth’ leaves the rest to the reader.',
  'EST.6.1':
    'The whole plot turns on a sleepless night and some pages read aloud to pass it. From here on everything that Haman planned falls back on him.',
};
