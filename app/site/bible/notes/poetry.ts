/** Job to the Song of Solomon. */
export const poetry = {
  'JOB.1.6':
    'In Hebrew ‘Satan’ is a title here, “the accuser”, as in a court of law. Job never learns of this scene. The reader knows why he suffers; he does not.',
  'JOB.1.21':
    'The same mouth will curse the day it was born (Job 3:1). The Bible keeps both, the surrender and the protest, as the speech of one faithful man.',
  'JOB.13.15':
    'Two Hebrew readings sound alike: ‘yet will I trust in him’ and “I have no hope”. Either way Job means to argue his case to God’s face.',
  'JOB.19.25':
    'A ‘redeemer’ was the nearest kinsman, bound to take up the cause of one who could not, as Boaz does in Ruth 4:9-10. The next lines are difficult in Hebrew; Christians have long heard the hope of resurrection in them.',
  'JOB.38.1':
    'God answers with questions, and with no reason for what happened. Job receives what he had asked for most: not an explanation but a meeting (Job 42:5).',
  'JOB.40.15':
    '‘Behemoth’ is probably the hippopotamus, and leviathan in the next chapter the crocodile, painted larger than life; others think of monsters that stood for chaos. Job has tamed neither. God made both.',
  'JOB.42.7':
    'The friends defended God with tidy arguments, and are told that they spoke falsely of him. Job, who complained to God’s face, has said ‘the thing that is right’.',
  'PSA.1.1':
    'Walking, standing, sitting: bad company settles in by stages. The psalm is the doorway to the book, and blesses those who will live with these songs ‘day and night’ (Psalm 1:2).',
  'PSA.2.7':
    'Israel’s kings were called God’s son when they took the throne (2 Samuel 7:14). The New Testament reads the psalm of Jesus: Acts 13:33, Hebrews 1:5.',
  'PSA.8.5':
    'The Hebrew word for ‘angels’ is the usual one for God; the old Greek version chose angels, and Hebrews 2:6-9 follows it in speaking of Jesus.',
  'PSA.16.10':
    '‘Hell’ is Sheol, the realm of all the dead. Peter and Paul both quote the verse for the resurrection of Jesus: Acts 2:25-31, Acts 13:35-37.',
  'PSA.19.1':
    'The psalm listens to God twice: in the sky, which speaks to everyone, and from the seventh verse on in his law, which speaks to the heart.',
  'PSA.22.1':
    'Jesus cries these words on the cross (Matthew 27:46). The psalm goes on to mockery, pierced hands and divided clothes, and ends in praise that reaches ‘all the ends of the world’ (Psalm 22:27).',
  'PSA.23.1':
    'Ancient kings liked to be called shepherds; David had really been one (1 Samuel 16:11). Jesus takes the title for himself in John 10:11.',
  'PSA.23.4':
    'In the darkest place the language changes from “he” to ‘thou’: the singer stops speaking about God and speaks to him.',
  'PSA.24.7':
    'Probably sung when the ark, the sign of God’s presence, was brought up into the city. The gates are asked to stretch: their guest is taller than they are.',
  'PSA.37.4':
    'The delight comes first. Those who love God find their desires changing, and can be given them.',
  'PSA.46.10':
    '‘Be still’ is said first to nations at war: leave off, put down your weapons. It has quieted anxious people ever since. Luther made his hymn “A mighty fortress” from this psalm.',
  'PSA.51.1':
    'Headed as David’s prayer after Nathan had come to him (2 Samuel 12:1-13). He brings no excuse and no merit; his only argument is what God is like.',
  'PSA.73.17':
    'Nothing outside has changed: the wicked are as rich as before. In God’s presence the singer sees how the story ends, and what he himself has (Psalm 73:25-26).',
  'PSA.88.18':
    'A psalm without any turn to hope; its last word is ‘darkness’. That it is in the Bible means that such prayers may be prayed.',
  'PSA.90.12':
    'The only psalm ascribed to Moses, who buried a whole generation in the wilderness. To ‘number our days’ is to live as people who know that they are few.',
  'PSA.91.11':
    'The tempter quotes this to Jesus and drops the words ‘in all thy ways’ (Matthew 4:6). Jesus answers that trusting God is not the same as testing him.',
  'PSA.110.1':
    'The verse most often quoted in the New Testament. ‘The LORD’ is God’s own name; ‘my Lord’ is a title for the king. Jesus asks how David could call his own son that: Mark 12:35-37.',
  'PSA.118.22':
    'Jesus says this of himself (Matthew 21:42), and Peter repeats it (Acts 4:11). The psalm closed the songs of Passover, so it was probably among the last that Jesus sang before his arrest (Matthew 26:30).',
  'PSA.119.1':
    'Twenty-two stanzas, one for each letter of the Hebrew alphabet; all eight verses of a stanza begin with its letter. Nearly every verse has a word for God’s teaching: law, testimonies, precepts, statutes.',
  'PSA.121.1':
    'A song for the road up to Jerusalem. Many read the second half as a question, for hills could hide robbers and idols’ shrines; the answer comes in Psalm 121:2, from the one who made the hills.',
  'PSA.127.1': 'The title names Solomon, who built more than anyone else in Israel.',
  'PSA.137.9':
    'Among the hardest lines in the Bible. People who had watched Jerusalem’s children die ask that Babylon may feel what it did (Psalm 137:8). They leave it to God; Jesus teaches his followers to pray for their enemies (Matthew 5:44).',
  'PSA.139.13':
    'The ‘reins’ are the kidneys, for Hebrew speakers the seat of feelings and conscience. ‘Covered’ can also be “knitted”.',
  'PSA.150.6':
    'The book has wept, argued and confessed on the way here. Each of its last five psalms begins and ends with ‘Praise ye the LORD’.',
  'PRO.1.7':
    'Not dread but the respect that listens. The sentence stands here at the door of the book and again at the end of its first part (Proverbs 9:10).',
  'PRO.3.5':
    'To ‘lean’ is to rest one’s weight. Thinking is not forbidden: the next chapter urges ‘with all thy getting get understanding’ (Proverbs 4:7).',
  'PRO.8.22':
    'Wisdom speaks as a person who was there before the world. Christians have thought of Christ (John 1:1-3, Colossians 1:15-17), and have argued whether the Hebrew means ‘possessed’, brought forth or created.',
  'PRO.22.6':
    'A proverb says how life usually goes. It is counsel for parents, not a guarantee, and no verdict on those whose children have left the way.',
  'PRO.26.4':
    'The next verse says the opposite: ‘Answer a fool according to his folly’ (Proverbs 26:5). They stand side by side on purpose. Wisdom is knowing which of them today needs.',
  'PRO.31.10':
    'From here each verse begins with the next letter of the Hebrew alphabet. ‘Virtuous’ translates a word for strength and worth, the same that Boaz uses of Ruth (Ruth 3:11).',
  'ECC.1.2':
    '‘Vanity’ is in Hebrew a breath or vapour: brief, and nothing you can hold. The word comes back more than thirty times.',
  'ECC.3.11':
    'The word for ‘world’ usually means long ages, and many translations have “eternity in their hearts”: we carry a question that is too large for our span of years.',
  'ECC.12.13':
    'The book has tried pleasure, work, wealth and learning by experiment. ‘Duty’ is added by the translators; the Hebrew says that this is the whole of man.',
  'SNG.2.7':
    'The refrain of the Song, heard again in Song of Solomon 3:5 and Song of Solomon 8:4: love has its own time and is not to be hurried.',
  'SNG.8.6':
    'The Song’s own summary of what it has been singing about. The Hebrew for ‘a most vehement flame’ ends in what may be a short form of God’s name, the only place where the book would mention him.',
};
