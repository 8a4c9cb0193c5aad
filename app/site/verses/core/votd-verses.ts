/** A verse of the day. */
export interface VotdVerse {
  /** 'Psalms 23:1', as the reader names it too. */
  ref: string;
  /**
   * The part of the table line before the chapter number, with inner spaces and a leading number
   * kept: '2 Chronicles', '1 John' and 'Song of Solomon' are whole values here. The spelling is
   * the table's own, such as 'Psalms' in the plural for a single psalm as well, so code that looks
   * a book up by this string has to use the same names. It is an empty string when a line doesn't
   * fit the expected form.
   */
  book: string;
  /**
   * The chapter as a number, so that it compares and sorts by value, with 10 after 9, which digit
   * strings would not do. Books of a single chapter carry a 1 here, as in 'Jude 1:2' and 'Obadiah
   * 1:17', so the field needs no special case for them. It counts from 1, as printed, and must be
   * lowered by one before it can serve as an array index into a list of chapters.
   */
  ch: number;
  /**
   * The verse within the chapter, also counted from 1. An entry is always one verse: the pattern
   * that reads the table wants a space straight after these digits, so a span such as '3:16-17'
   * would not be read as a reference. The numbers run up to 165 in this table, for 'Psalms
   * 119:165', so two digits are not enough room for it.
   */
  vs: number;
  /**
   * The words exactly as they stand in the table, to the end of the line. Nothing is trimmed or
   * tidied on the way, so capitals as in 'LORD' stay, and so does closing punctuation that leaves
   * a sentence open: Psalms 103:2 ends in a colon, because the sentence runs on into the following
   * verse. Code that compares this with text from another source has to allow for such differences
   * in spacing and marks.
   */
  text: string;
}

/**
 * One verse for each day. The order is that of the days, and moves on by seven with each year; so about every seventh
 * verse comes up at Christmas or on New Year's Day, and has been chosen for it, until 2078.
 */
const table = `
Joshua 24:15 And if it seem evil unto you to serve the LORD, choose you this day whom ye will serve; whether the gods which your fathers served that were on the other side of the flood, or the gods of the Amorites, in whose land ye dwell: but as for me and my house, we will serve the LORD.
Romans 1:16 For I am not ashamed of the gospel of Christ: for it is the power of God unto salvation to every one that believeth; to the Jew first, and also to the Greek.
Psalms 27:1 The LORD is my light and my salvation; whom shall I fear? the LORD is the strength of my life; of whom shall I be afraid?
John 20:29 Jesus saith unto him, Thomas, because thou hast seen me, thou hast believed: blessed are they that have not seen, and yet have believed.
Isaiah 52:7 How beautiful upon the mountains are the feet of him that bringeth good tidings, that publisheth peace; that bringeth good tidings of good, that publisheth salvation; that saith unto Zion, Thy God reigneth!
Philippians 4:19 But my God shall supply all your need according to his riches in glory by Christ Jesus.
2 Chronicles 15:7 Be ye strong therefore, and let not your hands be weak: for your work shall be rewarded.
Psalms 130:5 I wait for the LORD, my soul doth wait, and in his word do I hope.
Matthew 6:21 For where your treasure is, there will your heart be also.
1 Corinthians 10:31 Whether therefore ye eat, or drink, or whatsoever ye do, do all to the glory of God.
Revelation 22:21 The grace of our Lord Jesus Christ be with you all. Amen.
Jeremiah 29:11 For I know the thoughts that I think toward you, saith the LORD, thoughts of peace, and not of evil, to give you an expected end.
Luke 2:10 And the angel said unto them, Fear not: for, behold, I bring you good tidings of great joy, which shall be to all people.
Psalms 145:18 The LORD is nigh unto all them that call upon him, to all that call upon him in truth.
Romans 11:33 O the depth of the riches both of the wisdom and knowledge of God! how unsearchable are his judgments, and his ways past finding out!
Proverbs 4:23 Keep thy heart with all diligence; for out of it are the issues of life.
1 John 3:1 Behold, what manner of love the Father hath bestowed upon us, that we should be called the sons of God: therefore the world knoweth us not, because it knew him not.
Isaiah 64:8 But now, O LORD, thou art our father; we are the clay, and thou our potter; and we all are the work of thy hand.
John 8:12 Then spake Jesus again unto them, saying, I am the light of the world: he that followeth me shall not walk in darkness, but shall have the light of life.
Philippians 4:13 I can do all things through Christ which strengtheneth me.
Psalms 107:1 O give thanks unto the LORD, for he is good: for his mercy endureth for ever.
Ezra 7:10 For Ezra had prepared his heart to seek the law of the LORD, and to do it, and to teach in Israel statutes and judgments.
Matthew 4:4 But he answered and said, It is written, Man shall not live by bread alone, but by every word that proceedeth out of the mouth of God.
2 Corinthians 9:7 Every man according as he purposeth in his heart, so let him give; not grudgingly, or of necessity: for God loveth a cheerful giver.
Micah 6:8 He hath shewed thee, O man, what is good; and what doth the LORD require of thee, but to do justly, and to love mercy, and to walk humbly with thy God?
Revelation 21:3 And I heard a great voice out of heaven saying, Behold, the tabernacle of God is with men, and he will dwell with them, and they shall be his people, and God himself shall be with them, and be their God.
Psalms 34:4 I sought the LORD, and he heard me, and delivered me from all my fears.
Romans 8:18 For I reckon that the sufferings of this present time are not worthy to be compared with the glory which shall be revealed in us.
Habakkuk 2:14 For the earth shall be filled with the knowledge of the glory of the LORD, as the waters cover the sea.
2 John 1:3 Grace be with you, mercy, and peace, from God the Father, and from the Lord Jesus Christ, the Son of the Father, in truth and love.
Psalms 55:22 Cast thy burden upon the LORD, and he shall sustain thee: he shall never suffer the righteous to be moved.
Job 26:7 He stretcheth out the north over the empty place, and hangeth the earth upon nothing.
Luke 1:37 For with God nothing shall be impossible.
Isaiah 40:31 But they that wait upon the LORD shall renew their strength; they shall mount up with wings as eagles; they shall run, and not be weary; and they shall walk, and not faint.
Galatians 3:28 There is neither Jew nor Greek, there is neither bond nor free, there is neither male nor female: for ye are all one in Christ Jesus.
Psalms 25:4 Shew me thy ways, O LORD; teach me thy paths.
James 1:22 But be ye doers of the word, and not hearers only, deceiving your own selves.
John 14:1 Let not your heart be troubled: ye believe in God, believe also in me.
1 Thessalonians 5:11 Wherefore comfort yourselves together, and edify one another, even as also ye do.
Psalms 65:11 Thou crownest the year with thy goodness; and thy paths drop fatness.
Micah 5:2 But thou, Bethlehem Ephratah, though thou be little among the thousands of Judah, yet out of thee shall he come forth unto me that is to be ruler in Israel; whose goings forth have been from of old, from everlasting.
Matthew 7:12 Therefore all things whatsoever ye would that men should do to you, do ye even so to them: for this is the law and the prophets.
Judges 6:12 And the angel of the LORD appeared unto him, and said unto him, The LORD is with thee, thou mighty man of valour.
Colossians 3:13 Forbearing one another, and forgiving one another, if any man have a quarrel against any: even as Christ forgave you, so also do ye.
Psalms 94:19 In the multitude of my thoughts within me thy comforts delight my soul.
Luke 15:20 And he arose, and came to his father. But when he was yet a great way off, his father saw him, and had compassion, and ran, and fell on his neck, and kissed him.
Isaiah 12:2 Behold, God is my salvation; I will trust, and not be afraid: for the LORD JEHOVAH is my strength and my song; he also is become my salvation.
Philemon 1:3 Grace to you, and peace, from God our Father and the Lord Jesus Christ.
Proverbs 3:6 In all thy ways acknowledge him, and he shall direct thy paths.
Psalms 119:165 Great peace have they which love thy law: and nothing shall offend them.
Jeremiah 32:27 Behold, I am the LORD, the God of all flesh: is there any thing too hard for me?
1 John 1:5 This then is the message which we have heard of him, and declare unto you, that God is light, and in him is no darkness at all.
1 Samuel 16:7 But the LORD said unto Samuel, Look not on his countenance, or on the height of his stature; because I have refused him: for the Lord seeth not as man seeth; for man looketh on the outward appearance, but the LORD looketh on the heart.
John 3:16 For God so loved the world, that he gave his only begotten Son, that whosoever believeth in him should not perish, but have everlasting life.
Psalms 37:5 Commit thy way unto the LORD; trust also in him; and he shall bring it to pass.
James 3:17 But the wisdom that is from above is first pure, then peaceable, gentle, and easy to be intreated, full of mercy and good fruits, without partiality, and without hypocrisy.
Isaiah 53:5 But he was wounded for our transgressions, he was bruised for our iniquities: the chastisement of our peace was upon him; and with his stripes we are healed.
Romans 12:2 And be not conformed to this world: but be ye transformed by the renewing of your mind, that ye may prove what is that good, and acceptable, and perfect, will of God.
Matthew 5:4 Blessed are they that mourn: for they shall be comforted.
Psalms 126:5 They that sow in tears shall reap in joy.
Malachi 4:2 But unto you that fear my name shall the Sun of righteousness arise with healing in his wings; and ye shall go forth, and grow up as calves of the stall.
2 Corinthians 3:17 Now the Lord is that Spirit: and where the Spirit of the Lord is, there is liberty.
Proverbs 17:17 A friend loveth at all times, and a brother is born for adversity.
Hebrews 13:5 Let your conversation be without covetousness; and be content with such things as ye have: for he hath said, I will never leave thee, nor forsake thee.
Psalms 20:7 Some trust in chariots, and some in horses: but we will remember the name of the LORD our God.
Obadiah 1:17 But upon mount Zion shall be deliverance, and there shall be holiness; and the house of Jacob shall possess their possessions.
John 8:32 And ye shall know the truth, and the truth shall make you free.
Joshua 1:9 Have not I commanded thee? Be strong and of a good courage; be not afraid, neither be thou dismayed: for the LORD thy God is with thee whithersoever thou goest.
1 John 4:9 In this was manifested the love of God toward us, because that God sent his only begotten Son into the world, that we might live through him.
Isaiah 40:8 The grass withereth, the flower fadeth: but the word of our God shall stand for ever.
Psalms 34:8 O taste and see that the LORD is good: blessed is the man that trusteth in him.
Mark 4:39 And he arose, and rebuked the wind, and said unto the sea, Peace, be still. And the wind ceased, and there was a great calm.
2 Timothy 2:15 Study to shew thyself approved unto God, a workman that needeth not to be ashamed, rightly dividing the word of truth.
Esther 4:14 For if thou altogether holdest thy peace at this time, then shall there enlargement and deliverance arise to the Jews from another place; but thou and thy father's house shall be destroyed: and who knoweth whether thou art come to the kingdom for such a time as this?
James 1:17 Every good gift and every perfect gift is from above, and cometh down from the Father of lights, with whom is no variableness, neither shadow of turning.
Psalms 16:11 Thou wilt shew me the path of life: in thy presence is fulness of joy; at thy right hand there are pleasures for evermore.
Isaiah 43:2 When thou passest through the waters, I will be with thee; and through the rivers, they shall not overflow thee: when thou walkest through the fire, thou shalt not be burned; neither shall the flame kindle upon thee.
Proverbs 17:22 A merry heart doeth good like a medicine: but a broken spirit drieth the bones.
Acts 4:12 Neither is there salvation in any other: for there is none other name under heaven given among men, whereby we must be saved.
John 14:2 In my Father's house are many mansions: if it were not so, I would have told you. I go to prepare a place for you.
Psalms 150:6 Let every thing that hath breath praise the LORD. Praise ye the LORD.
Zephaniah 3:17 The LORD thy God in the midst of thee is mighty; he will save, he will rejoice over thee with joy; he will rest in his love, he will joy over thee with singing.
Romans 12:21 Be not overcome of evil, but overcome evil with good.
Matthew 5:7 Blessed are the merciful: for they shall obtain mercy.
2 Peter 3:9 The Lord is not slack concerning his promise, as some men count slackness; but is longsuffering to us-ward, not willing that any should perish, but that all should come to repentance.
Nahum 1:7 The LORD is good, a strong hold in the day of trouble; and he knoweth them that trust in him.
Psalms 46:1 God is our refuge and strength, a very present help in trouble.
Ecclesiastes 4:9 Two are better than one; because they have a good reward for their labour.
2 Corinthians 8:9 For ye know the grace of our Lord Jesus Christ, that, though he was rich, yet for your sakes he became poor, that ye through his poverty might be rich.
Revelation 21:4 And God shall wipe away all tears from their eyes; and there shall be no more death, neither sorrow, nor crying, neither shall there be any more pain: for the former things are passed away.
Isaiah 26:3 Thou wilt keep him in perfect peace, whose mind is stayed on thee: because he trusteth in thee.
Psalms 90:2 Before the mountains were brought forth, or ever thou hadst formed the earth and the world, even from everlasting to everlasting, thou art God.
John 6:35 And Jesus said unto them, I am the bread of life: he that cometh to me shall never hunger; and he that believeth on me shall never thirst.
Hebrews 4:12 For the word of God is quick, and powerful, and sharper than any twoedged sword, piercing even to the dividing asunder of soul and spirit, and of the joints and marrow, and is a discerner of the thoughts and intents of the heart.
Joel 2:21 Fear not, O land; be glad and rejoice: for the LORD will do great things.
Philippians 3:14 I press toward the mark for the prize of the high calling of God in Christ Jesus.
Matthew 1:23 Behold, a virgin shall be with child, and shall bring forth a son, and they shall call his name Emmanuel, which being interpreted is, God with us.
Psalms 103:2 Bless the LORD, O my soul, and forget not all his benefits:
Proverbs 4:18 But the path of the just is as the shining light, that shineth more and more unto the perfect day.
1 Corinthians 10:13 There hath no temptation taken you but such as is common to man: but God is faithful, who will not suffer you to be tempted above that ye are able; but will with the temptation also make a way to escape, that ye may be able to bear it.
2 Samuel 22:29 For thou art my lamp, O LORD: and the LORD will lighten my darkness.
1 John 4:7 Beloved, let us love one another: for love is of God; and every one that loveth is born of God, and knoweth God.
Psalms 98:1 O sing unto the LORD a new song; for he hath done marvellous things: his right hand, and his holy arm, hath gotten him the victory.
Isaiah 55:12 For ye shall go out with joy, and be led forth with peace: the mountains and the hills shall break forth before you into singing, and all the trees of the field shall clap their hands.
Luke 6:38 Give, and it shall be given unto you; good measure, pressed down, and shaken together, and running over, shall men give into your bosom. For with the same measure that ye mete withal it shall be measured to you again.
Romans 5:5 And hope maketh not ashamed; because the love of God is shed abroad in our hearts by the Holy Ghost which is given unto us.
Acts 20:35 I have shewed you all things, how that so labouring ye ought to support the weak, and to remember the words of the Lord Jesus, how he said, It is more blessed to give than to receive.
Jeremiah 33:3 Call unto me, and I will answer thee, and shew thee great and mighty things, which thou knowest not.
Psalms 145:9 The LORD is good to all: and his tender mercies are over all his works.
John 1:9 That was the true Light, which lighteth every man that cometh into the world.
1 Peter 2:9 But ye are a chosen generation, a royal priesthood, an holy nation, a peculiar people; that ye should shew forth the praises of him who hath called you out of darkness into his marvellous light:
Micah 7:7 Therefore I will look unto the LORD; I will wait for the God of my salvation: my God will hear me.
1 Kings 3:9 Give therefore thy servant an understanding heart to judge thy people, that I may discern between good and bad: for who is able to judge this thy so great a people?
Job 42:2 I know that thou canst do every thing, and that no thought can be withholden from thee.
Colossians 3:15 And let the peace of God rule in your hearts, to the which also ye are called in one body; and be ye thankful.
Psalms 61:2 From the end of the earth will I cry unto thee, when my heart is overwhelmed: lead me to the rock that is higher than I.
Isaiah 25:9 And it shall be said in that day, Lo, this is our God; we have waited for him, and he will save us: this is the LORD; we have waited for him, we will be glad and rejoice in his salvation.
Proverbs 16:24 Pleasant words are as an honeycomb, sweet to the soul, and health to the bones.
Galatians 5:13 For, brethren, ye have been called unto liberty; only use not liberty for an occasion to the flesh, but by love serve one another.
Matthew 18:20 For where two or three are gathered together in my name, there am I in the midst of them.
Hosea 6:3 Then shall we know, if we follow on to know the LORD: his going forth is prepared as the morning; and he shall come unto us as the rain, as the latter and former rain unto the earth.
Psalms 86:11 Teach me thy way, O LORD; I will walk in thy truth: unite my heart to fear thy name.
Genesis 50:20 But as for you, ye thought evil against me; but God meant it unto good, to bring to pass, as it is this day, to save much people alive.
1 Samuel 7:12 Then Samuel took a stone, and set it between Mizpeh and Shen, and called the name of it Ebenezer, saying, Hitherto hath the LORD helped us.
Luke 2:7 And she brought forth her firstborn son, and wrapped him in swaddling clothes, and laid him in a manger; because there was no room for them in the inn.
Ephesians 6:10 Finally, my brethren, be strong in the Lord, and in the power of his might.
Psalms 23:1 The LORD is my shepherd; I shall not want.
Ecclesiastes 3:11 He hath made every thing beautiful in his time: also he hath set the world in their heart, so that no man can find out the work that God maketh from the beginning to the end.
John 11:25 Jesus said unto her, I am the resurrection, and the life: he that believeth in me, though he were dead, yet shall he live:
Isaiah 49:15 Can a woman forget her sucking child, that she should not have compassion on the son of her womb? yea, they may forget, yet will I not forget thee.
Romans 15:13 Now the God of hope fill you with all joy and peace in believing, that ye may abound in hope, through the power of the Holy Ghost.
Psalms 56:3 What time I am afraid, I will trust in thee.
Proverbs 16:32 He that is slow to anger is better than the mighty; and he that ruleth his spirit than he that taketh a city.
Matthew 6:33 But seek ye first the kingdom of God, and his righteousness; and all these things shall be added unto you.
Hebrews 11:6 But without faith it is impossible to please him: for he that cometh to God must believe that he is, and that he is a rewarder of them that diligently seek him.
Philippians 4:7 And the peace of God, which passeth all understanding, shall keep your hearts and minds through Christ Jesus.
Psalms 100:4 Enter into his gates with thanksgiving, and into his courts with praise: be thankful unto him, and bless his name.
Luke 1:50 And his mercy is on them that fear him from generation to generation.
Habakkuk 3:18 Yet I will rejoice in the LORD, I will joy in the God of my salvation.
Colossians 3:16 Let the word of Christ dwell in you richly in all wisdom; teaching and admonishing one another in psalms and hymns and spiritual songs, singing with grace in your hearts to the Lord.
Psalms 32:8 I will instruct thee and teach thee in the way which thou shalt go: I will guide thee with mine eye.
Ruth 1:16 And Ruth said, Intreat me not to leave thee, or to return from following after thee: for whither thou goest, I will go; and where thou lodgest, I will lodge: thy people shall be my people, and thy God my God:
John 15:13 Greater love hath no man than this, that a man lay down his life for his friends.
Galatians 6:2 Bear ye one another's burdens, and so fulfil the law of Christ.
Isaiah 43:19 Behold, I will do a new thing; now it shall spring forth; shall ye not know it? I will even make a way in the wilderness, and rivers in the desert.
Psalms 119:105 Thy word is a lamp unto my feet, and a light unto my path.
Matthew 19:26 But Jesus beheld them, and said unto them, With men this is impossible; but with God all things are possible.
1 Corinthians 13:12 For now we see through a glass, darkly; but then face to face: now I know in part; but then shall I know even as also I am known.
Zechariah 4:6 Then he answered and spake unto me, saying, This is the word of the LORD unto Zerubbabel, saying, Not by might, nor by power, but by my spirit, saith the LORD of hosts.
2 Peter 3:18 But grow in grace, and in the knowledge of our Lord and Saviour Jesus Christ. To him be glory both now and for ever. Amen.
Psalms 5:3 My voice shalt thou hear in the morning, O LORD; in the morning will I direct my prayer unto thee, and will look up.
Deuteronomy 31:8 And the LORD, he it is that doth go before thee; he will be with thee, he will not fail thee, neither forsake thee: fear not, neither be dismayed.
Isaiah 7:14 Therefore the Lord himself shall give you a sign; Behold, a virgin shall conceive, and bear a son, and shall call his name Immanuel.
1 John 5:14 And this is the confidence that we have in him, that, if we ask any thing according to his will, he heareth us:
Romans 8:37 Nay, in all these things we are more than conquerors through him that loved us.
Psalms 104:24 O LORD, how manifold are thy works! in wisdom hast thou made them all: the earth is full of thy riches.
John 4:14 But whosoever drinketh of the water that I shall give him shall never thirst; but the water that I shall give him shall be in him a well of water springing up into everlasting life.
Jeremiah 29:13 And ye shall seek me, and find me, when ye shall search for me with all your heart.
1 Timothy 1:15 This is a faithful saying, and worthy of all acceptation, that Christ Jesus came into the world to save sinners; of whom I am chief.
Psalms 139:23 Search me, O God, and know my heart: try me, and know my thoughts:
Leviticus 19:34 But the stranger that dwelleth with you shall be unto you as one born among you, and thou shalt love him as thyself; for ye were strangers in the land of Egypt: I am the LORD your God.
Matthew 5:8 Blessed are the pure in heart: for they shall see God.
Isaiah 53:6 All we like sheep have gone astray; we have turned every one to his own way; and the LORD hath laid on him the iniquity of us all.
Philippians 4:4 Rejoice in the Lord alway: and again I say, Rejoice.
Psalms 91:1 He that dwelleth in the secret place of the most High shall abide under the shadow of the Almighty.
Numbers 6:26 The LORD lift up his countenance upon thee, and give thee peace.
3 John 1:4 I have no greater joy than to hear that my children walk in truth.
Malachi 3:16 Then they that feared the LORD spake often one to another: and the LORD hearkened, and heard it, and a book of remembrance was written before him for them that feared the LORD, and that thought upon his name.
Romans 15:7 Wherefore receive ye one another, as Christ also received us to the glory of God.
Psalms 51:10 Create in me a clean heart, O God; and renew a right spirit within me.
1 John 3:18 My little children, let us not love in word, neither in tongue; but in deed and in truth.
Jonah 2:7 When my soul fainted within me I remembered the LORD: and my prayer came in unto thee, into thine holy temple.
John 12:46 I am come a light into the world, that whosoever believeth on me should not abide in darkness.
2 Timothy 3:16 All scripture is given by inspiration of God, and is profitable for doctrine, for reproof, for correction, for instruction in righteousness:
Psalms 23:6 Surely goodness and mercy shall follow me all the days of my life: and I will dwell in the house of the LORD for ever.
Isaiah 1:18 Come now, and let us reason together, saith the LORD: though your sins be as scarlet, they shall be as white as snow; though they be red like crimson, they shall be as wool.
Mark 9:24 And straightway the father of the child cried out, and said with tears, Lord, I believe; help thou mine unbelief.
1 Corinthians 13:13 And now abideth faith, hope, charity, these three; but the greatest of these is charity.
Psalms 133:1 Behold, how good and how pleasant it is for brethren to dwell together in unity!
Proverbs 16:9 A man's heart deviseth his way: but the LORD directeth his steps.
Matthew 2:10 When they saw the star, they rejoiced with exceeding great joy.
Amos 5:24 But let judgment run down as waters, and righteousness as a mighty stream.
2 Corinthians 4:16 For which cause we faint not; but though our outward man perish, yet the inward man is renewed day by day.
Acts 17:28 For in him we live, and move, and have our being; as certain also of your own poets have said, For we are also his offspring.
Psalms 19:14 Let the words of my mouth, and the meditation of my heart, be acceptable in thy sight, O LORD, my strength, and my redeemer.
Isaiah 54:10 For the mountains shall depart, and the hills be removed; but my kindness shall not depart from thee, neither shall the covenant of my peace be removed, saith the LORD that hath mercy on thee.
Revelation 21:5 And he that sat upon the throne said, Behold, I make all things new. And he said unto me, Write: for these words are true and faithful.
Genesis 1:1 In the beginning God created the heaven and the earth.
Romans 8:31 What shall we then say to these things? If God be for us, who can be against us?
Psalms 30:5 For his anger endureth but a moment; in his favour is life: weeping may endure for a night, but joy cometh in the morning.
1 Peter 4:8 And above all things have fervent charity among yourselves: for charity shall cover the multitude of sins.
John 1:1 In the beginning was the Word, and the Word was with God, and the Word was God.
Proverbs 12:25 Heaviness in the heart of man maketh it stoop: but a good word maketh it glad.
Isaiah 11:9 They shall not hurt nor destroy in all my holy mountain: for the earth shall be full of the knowledge of the LORD, as the waters cover the sea.
Psalms 127:1 Except the LORD build the house, they labour in vain that build it: except the LORD keep the city, the watchman waketh but in vain.
Galatians 2:20 I am crucified with Christ: nevertheless I live; yet not I, but Christ liveth in me: and the life which I now live in the flesh I live by the faith of the Son of God, who loved me, and gave himself for me.
Deuteronomy 6:5 And thou shalt love the LORD thy God with all thine heart, and with all thy soul, and with all thy might.
Matthew 19:14 But Jesus said, Suffer little children, and forbid them not, to come unto me: for of such is the kingdom of heaven.
Psalms 95:6 O come, let us worship and bow down: let us kneel before the LORD our maker.
Hebrews 13:16 But to do good and to communicate forget not: for with such sacrifices God is well pleased.
2 Corinthians 4:6 For God, who commanded the light to shine out of darkness, hath shined in our hearts, to give the light of the knowledge of the glory of God in the face of Jesus Christ.
Luke 24:32 And they said one to another, Did not our heart burn within us, while he talked with us by the way, and while he opened to us the scriptures?
Isaiah 30:21 And thine ears shall hear a word behind thee, saying, This is the way, walk ye in it, when ye turn to the right hand, and when ye turn to the left.
Psalms 139:14 I will praise thee; for I am fearfully and wonderfully made: marvellous are thy works; and that my soul knoweth right well.
1 Corinthians 15:58 Therefore, my beloved brethren, be ye stedfast, unmoveable, always abounding in the work of the Lord, forasmuch as ye know that your labour is not in vain in the Lord.
John 14:6 Jesus saith unto him, I am the way, the truth, and the life: no man cometh unto the Father, but by me.
Micah 7:18 Who is a God like unto thee, that pardoneth iniquity, and passeth by the transgression of the remnant of his heritage? he retaineth not his anger for ever, because he delighteth in mercy.
Psalms 121:8 The LORD shall preserve thy going out and thy coming in from this time forth, and even for evermore.
1 John 4:14 And we have seen and do testify that the Father sent the Son to be the Saviour of the world.
Romans 8:28 And we know that all things work together for good to them that love God, to them who are the called according to his purpose.
Isaiah 45:22 Look unto me, and be ye saved, all the ends of the earth: for I am God, and there is none else.
Proverbs 18:10 The name of the LORD is a strong tower: the righteous runneth into it, and is safe.
Matthew 6:26 Behold the fowls of the air: for they sow not, neither do they reap, nor gather into barns; yet your heavenly Father feedeth them. Are ye not much better than they?
Psalms 119:18 Open thou mine eyes, that I may behold wondrous things out of thy law.
Zechariah 2:10 Sing and rejoice, O daughter of Zion: for, lo, I come, and I will dwell in the midst of thee, saith the LORD.
Revelation 4:11 Thou art worthy, O Lord, to receive glory and honour and power: for thou hast created all things, and for thy pleasure they are and were created.
1 Samuel 2:2 There is none holy as the LORD: for there is none beside thee: neither is there any rock like our God.
Mark 10:45 For even the Son of man came not to be ministered unto, but to minister, and to give his life a ransom for many.
Psalms 147:3 He healeth the broken in heart, and bindeth up their wounds.
Isaiah 55:6 Seek ye the LORD while he may be found, call ye upon him while he is near:
2 Kings 6:16 And he answered, Fear not: for they that be with us are more than they that be with them.
John 1:16 And of his fulness have all we received, and grace for grace.
2 Thessalonians 3:16 Now the Lord of peace himself give you peace always by all means. The Lord be with you all.
Psalms 16:8 I have set the LORD always before me: because he is at my right hand, I shall not be moved.
Proverbs 3:5 Trust in the LORD with all thine heart; and lean not unto thine own understanding.
Matthew 11:28 Come unto me, all ye that labour and are heavy laden, and I will give you rest.
1 Corinthians 15:20 But now is Christ risen from the dead, and become the firstfruits of them that slept.
Isaiah 46:4 And even to your old age I am he; and even to hoar hairs will I carry you: I have made, and I will bear; even I will carry, and will deliver you.
Psalms 85:10 Mercy and truth are met together; righteousness and peace have kissed each other.
1 Chronicles 16:11 Seek the LORD and his strength, seek his face continually.
Hebrews 11:1 Now faith is the substance of things hoped for, the evidence of things not seen.
2 Corinthians 13:14 The grace of the Lord Jesus Christ, and the love of God, and the communion of the Holy Ghost, be with you all. Amen.
John 15:5 I am the vine, ye are the branches: He that abideth in me, and I in him, the same bringeth forth much fruit: for without me ye can do nothing.
Psalms 1:3 And he shall be like a tree planted by the rivers of water, that bringeth forth his fruit in his season; his leaf also shall not wither; and whatsoever he doeth shall prosper.
1 John 4:18 There is no fear in love; but perfect love casteth out fear: because fear hath torment. He that feareth is not made perfect in love.
Exodus 33:14 And he said, My presence shall go with thee, and I will give thee rest.
Luke 2:20 And the shepherds returned, glorifying and praising God for all the things that they had heard and seen, as it was told unto them.
2 Timothy 1:7 For God hath not given us the spirit of fear; but of power, and of love, and of a sound mind.
Psalms 73:26 My flesh and my heart faileth: but God is the strength of my heart, and my portion for ever.
Proverbs 16:3 Commit thy works unto the LORD, and thy thoughts shall be established.
Isaiah 40:29 He giveth power to the faint; and to them that have no might he increaseth strength.
Romans 12:15 Rejoice with them that do rejoice, and weep with them that weep.
Luke 19:10 For the Son of man is come to seek and to save that which was lost.
Psalms 18:2 The LORD is my rock, and my fortress, and my deliverer; my God, my strength, in whom I will trust; my buckler, and the horn of my salvation, and my high tower.
Genesis 1:27 So God created man in his own image, in the image of God created he him; male and female created he them.
1 Corinthians 2:9 But as it is written, Eye hath not seen, nor ear heard, neither have entered into the heart of man, the things which God hath prepared for them that love him.
John 12:24 Verily, verily, I say unto you, Except a corn of wheat fall into the ground and die, it abideth alone: but if it die, it bringeth forth much fruit.
1 Peter 5:7 Casting all your care upon him; for he careth for you.
Psalms 34:18 The LORD is nigh unto them that are of a broken heart; and saveth such as be of a contrite spirit.
Isaiah 40:11 He shall feed his flock like a shepherd: he shall gather the lambs with his arm, and carry them in his bosom, and shall gently lead those that are with young.
Galatians 6:9 And let us not be weary in well doing: for in due season we shall reap, if we faint not.
Revelation 22:17 And the Spirit and the bride say, Come. And let him that heareth say, Come. And let him that is athirst come. And whosoever will, let him take the water of life freely.
Matthew 25:40 And the King shall answer and say unto them, Verily I say unto you, Inasmuch as ye have done it unto one of the least of these my brethren, ye have done it unto me.
Psalms 19:1 The heavens declare the glory of God; and the firmament sheweth his handywork.
Exodus 15:2 The LORD is my strength and song, and he is become my salvation: he is my God, and I will prepare him an habitation; my father's God, and I will exalt him.
Romans 5:8 But God commendeth his love toward us, in that, while we were yet sinners, Christ died for us.
1 John 5:20 And we know that the Son of God is come, and hath given us an understanding, that we may know him that is true, and we are in him that is true, even in his Son Jesus Christ. This is the true God, and eternal life.
Psalms 46:10 Be still, and know that I am God: I will be exalted among the heathen, I will be exalted in the earth.
Isaiah 6:8 Also I heard the voice of the Lord, saying, Whom shall I send, and who will go for us? Then said I, Here am I; send me.
Mark 16:15 And he said unto them, Go ye into all the world, and preach the gospel to every creature.
1 Thessalonians 5:16 Rejoice evermore.
1 Peter 4:10 As every man hath received the gift, even so minister the same one to another, as good stewards of the manifold grace of God.
Proverbs 15:1 A soft answer turneth away wrath: but grievous words stir up anger.
Psalms 118:24 This is the day which the LORD hath made; we will rejoice and be glad in it.
John 1:14 And the Word was made flesh, and dwelt among us, (and we beheld his glory, the glory as of the only begotten of the Father,) full of grace and truth.
Ezekiel 36:26 A new heart also will I give you, and a new spirit will I put within you: and I will take away the stony heart out of your flesh, and I will give you an heart of flesh.
Ephesians 2:10 For we are his workmanship, created in Christ Jesus unto good works, which God hath before ordained that we should walk in them.
Song of Solomon 8:7 Many waters cannot quench love, neither can the floods drown it: if a man would give all the substance of his house for love, it would utterly be contemned.
Psalms 119:11 Thy word have I hid in mine heart, that I might not sin against thee.
2 Chronicles 7:14 If my people, which are called by my name, shall humble themselves, and pray, and seek my face, and turn from their wicked ways; then will I hear from heaven, and will forgive their sin, and will heal their land.
John 14:27 Peace I leave with you, my peace I give unto you: not as the world giveth, give I unto you. Let not your heart be troubled, neither let it be afraid.
Isaiah 55:9 For as the heavens are higher than the earth, so are my ways higher than your ways, and my thoughts than your thoughts.
James 4:8 Draw nigh to God, and he will draw nigh to you. Cleanse your hands, ye sinners; and purify your hearts, ye double minded.
Romans 6:23 For the wages of sin is death; but the gift of God is eternal life through Jesus Christ our Lord.
Psalms 42:1 As the hart panteth after the water brooks, so panteth my soul after thee, O God.
Matthew 5:6 Blessed are they which do hunger and thirst after righteousness: for they shall be filled.
Genesis 8:22 While the earth remaineth, seedtime and harvest, and cold and heat, and summer and winter, and day and night shall not cease.
2 Corinthians 5:17 Therefore if any man be in Christ, he is a new creature: old things are passed away; behold, all things are become new.
1 John 4:19 We love him, because he first loved us.
Proverbs 27:17 Iron sharpeneth iron; so a man sharpeneth the countenance of his friend.
Luke 11:9 And I say unto you, Ask, and it shall be given you; seek, and ye shall find; knock, and it shall be opened unto you.
Psalms 63:3 Because thy lovingkindness is better than life, my lips shall praise thee.
1 Timothy 4:12 Let no man despise thy youth; but be thou an example of the believers, in word, in conversation, in charity, in spirit, in faith, in purity.
Leviticus 19:18 Thou shalt not avenge, nor bear any grudge against the children of thy people, but thou shalt love thy neighbour as thyself: I am the LORD.
Isaiah 2:5 O house of Jacob, come ye, and let us walk in the light of the LORD.
John 6:68 Then Simon Peter answered him, Lord, to whom shall we go? thou hast the words of eternal life.
Psalms 121:2 My help cometh from the LORD, which made heaven and earth.
Philippians 4:6 Be careful for nothing; but in every thing by prayer and supplication with thanksgiving let your requests be made known unto God.
Lamentations 3:26 It is good that a man should both hope and quietly wait for the salvation of the LORD.
Matthew 22:37 Jesus said unto him, Thou shalt love the Lord thy God with all thy heart, and with all thy soul, and with all thy mind.
Ecclesiastes 11:1 Cast thy bread upon the waters: for thou shalt find it after many days.
Psalms 90:14 O satisfy us early with thy mercy; that we may rejoice and be glad all our days.
Zechariah 9:9 Rejoice greatly, O daughter of Zion; shout, O daughter of Jerusalem: behold, thy King cometh unto thee: he is just, and having salvation; lowly, and riding upon an ass, and upon a colt the foal of an ass.
Luke 6:36 Be ye therefore merciful, as your Father also is merciful.
Romans 8:26 Likewise the Spirit also helpeth our infirmities: for we know not what we should pray for as we ought: but the Spirit itself maketh intercession for us with groanings which cannot be uttered.
James 5:16 Confess your faults one to another, and pray one for another, that ye may be healed. The effectual fervent prayer of a righteous man availeth much.
Psalms 8:1 O LORD our Lord, how excellent is thy name in all the earth! who hast set thy glory above the heavens.
1 Chronicles 29:11 Thine, O LORD, is the greatness, and the power, and the glory, and the victory, and the majesty: for all that is in the heaven and in the earth is thine; thine is the kingdom, O LORD, and thou art exalted as head above all.
John 3:17 For God sent not his Son into the world to condemn the world; but that the world through him might be saved.
Isaiah 58:11 And the LORD shall guide thee continually, and satisfy thy soul in drought, and make fat thy bones: and thou shalt be like a watered garden, and like a spring of water, whose waters fail not.
Philippians 4:8 Finally, brethren, whatsoever things are true, whatsoever things are honest, whatsoever things are just, whatsoever things are pure, whatsoever things are lovely, whatsoever things are of good report; if there be any virtue, and if there be any praise, think on these things.
Psalms 62:8 Trust in him at all times; ye people, pour out your heart before him: God is a refuge for us. Selah.
Matthew 28:20 Teaching them to observe all things whatsoever I have commanded you: and, lo, I am with you alway, even unto the end of the world. Amen.
Daniel 12:3 And they that be wise shall shine as the brightness of the firmament; and they that turn many to righteousness as the stars for ever and ever.
Colossians 4:6 Let your speech be alway with grace, seasoned with salt, that ye may know how ye ought to answer every man.
Hebrews 13:8 Jesus Christ the same yesterday, and to day, and for ever.
Psalms 27:14 Wait on the LORD: be of good courage, and he shall strengthen thine heart: wait, I say, on the LORD.
Proverbs 3:27 Withhold not good from them to whom it is due, when it is in the power of thine hand to do it.
1 Thessalonians 5:18 In every thing give thanks: for this is the will of God in Christ Jesus concerning you.
Mark 8:36 For what shall it profit a man, if he shall gain the whole world, and lose his own soul?
Jeremiah 31:3 The LORD hath appeared of old unto me, saying, Yea, I have loved thee with an everlasting love: therefore with lovingkindness have I drawn thee.
Ruth 2:12 The LORD recompense thy work, and a full reward be given thee of the LORD God of Israel, under whose wings thou art come to trust.
Psalms 100:5 For the LORD is good; his mercy is everlasting; and his truth endureth to all generations.
Luke 2:11 For unto you is born this day in the city of David a Saviour, which is Christ the Lord.
Isaiah 41:10 Fear thou not; for I am with thee: be not dismayed; for I am thy God: I will strengthen thee; yea, I will help thee; yea, I will uphold thee with the right hand of my righteousness.
Ephesians 2:8 For by grace are ye saved through faith; and that not of yourselves: it is the gift of God:
James 1:5 If any of you lack wisdom, let him ask of God, that giveth to all men liberally, and upbraideth not; and it shall be given him.
John 13:34 A new commandment I give unto you, That ye love one another; as I have loved you, that ye also love one another.
Job 23:10 But he knoweth the way that I take: when he hath tried me, I shall come forth as gold.
Psalms 4:8 I will both lay me down in peace, and sleep: for thou, LORD, only makest me dwell in safety.
Lamentations 3:22 It is of the LORD's mercies that we are not consumed, because his compassions fail not.
Matthew 1:21 And she shall bring forth a son, and thou shalt call his name JESUS: for he shall save his people from their sins.
2 Corinthians 12:9 And he said unto me, My grace is sufficient for thee: for my strength is made perfect in weakness. Most gladly therefore will I rather glory in my infirmities, that the power of Christ may rest upon me.
Revelation 3:20 Behold, I stand at the door, and knock: if any man hear my voice, and open the door, I will come in to him, and will sup with him, and he with me.
Psalms 84:11 For the LORD God is a sun and shield: the LORD will give grace and glory: no good thing will he withhold from them that walk uprightly.
Ecclesiastes 3:1 To every thing there is a season, and a time to every purpose under the heaven:
Titus 3:8 This is a faithful saying, and these things I will that thou affirm constantly, that they which have believed in God might be careful to maintain good works. These things are good and profitable unto men.
Isaiah 9:2 The people that walked in darkness have seen a great light: they that dwell in the land of the shadow of death, upon them hath the light shined.
John 16:33 These things I have spoken unto you, that in me ye might have peace. In the world ye shall have tribulation: but be of good cheer; I have overcome the world.
1 Kings 19:12 And after the earthquake a fire; but the LORD was not in the fire: and after the fire a still small voice.
Psalms 143:8 Cause me to hear thy lovingkindness in the morning; for in thee do I trust: cause me to know the way wherein I should walk; for I lift up my soul unto thee.
Hosea 6:6 For I desired mercy, and not sacrifice; and the knowledge of God more than burnt offerings.
Romans 13:10 Love worketh no ill to his neighbour: therefore love is the fulfilling of the law.
1 John 1:9 If we confess our sins, he is faithful and just to forgive us our sins, and to cleanse us from all unrighteousness.
Luke 2:14 Glory to God in the highest, and on earth peace, good will toward men.
Job 19:25 For I know that my redeemer liveth, and that he shall stand at the latter day upon the earth:
Isaiah 6:3 And one cried unto another, and said, Holy, holy, holy, is the LORD of hosts: the whole earth is full of his glory.
Psalms 37:4 Delight thyself also in the LORD; and he shall give thee the desires of thine heart.
Nehemiah 8:10 Then he said unto them, Go your way, eat the fat, and drink the sweet, and send portions unto them for whom nothing is prepared: for this day is holy unto our Lord: neither be ye sorry; for the joy of the LORD is your strength.
Exodus 14:14 The LORD shall fight for you, and ye shall hold your peace.
Philippians 2:4 Look not every man on his own things, but every man also on the things of others.
John 1:5 And the light shineth in darkness; and the darkness comprehended it not.
Proverbs 25:11 A word fitly spoken is like apples of gold in pictures of silver.
Psalms 24:1 The earth is the LORD's, and the fulness thereof; the world, and they that dwell therein.
Jeremiah 17:7 Blessed is the man that trusteth in the LORD, and whose hope the LORD is.
Jude 1:2 Mercy unto you, and peace, and love, be multiplied.
1 Timothy 6:6 But godliness with contentment is great gain.
Matthew 5:16 Let your light so shine before men, that they may see your good works, and glorify your Father which is in heaven.
Psalms 90:12 So teach us to number our days, that we may apply our hearts unto wisdom.
Isaiah 9:6 For unto us a child is born, unto us a son is given: and the government shall be upon his shoulder: and his name shall be called Wonderful, Counsellor, The mighty God, The everlasting Father, The Prince of Peace.
James 1:19 Wherefore, my beloved brethren, let every man be swift to hear, slow to speak, slow to wrath:
Colossians 3:2 Set your affection on things above, not on things on the earth.
Deuteronomy 32:4 He is the Rock, his work is perfect: for all his ways are judgment: a God of truth and without iniquity, just and right is he.
Psalms 23:4 Yea, though I walk through the valley of the shadow of death, I will fear no evil: for thou art with me; thy rod and thy staff they comfort me.
John 10:11 I am the good shepherd: the good shepherd giveth his life for the sheep.
Isaiah 60:1 Arise, shine; for thy light is come, and the glory of the LORD is risen upon thee.
1 Peter 5:10 But the God of all grace, who hath called us unto his eternal glory by Christ Jesus, after that ye have suffered a while, make you perfect, stablish, strengthen, settle you.
Ephesians 4:32 And be ye kind one to another, tenderhearted, forgiving one another, even as God for Christ's sake hath forgiven you.
Psalms 103:12 As far as the east is from the west, so far hath he removed our transgressions from us.
Haggai 2:5 According to the word that I covenanted with you when ye came out of Egypt, so my spirit remaineth among you: fear ye not.
Matthew 5:9 Blessed are the peacemakers: for they shall be called the children of God.
Proverbs 9:10 The fear of the LORD is the beginning of wisdom: and the knowledge of the holy is understanding.
2 Corinthians 9:15 Thanks be unto God for his unspeakable gift.
Psalms 103:13 Like as a father pitieth his children, so the LORD pitieth them that fear him.
Luke 12:32 Fear not, little flock; for it is your Father's good pleasure to give you the kingdom.
`;

/**
 * Parsed once, when the module is first loaded; every importer then shares this one array, so
 * sorting or editing it in place would change it for all of them. An entry's index is its line's
 * position: Joshua 24:15 is 0 and Luke 12:32, the last of 365, is 364. Adding or removing a line
 * therefore shifts every later verse by a day; swapping two lines moves only those two. The trim
 * drops the line breaks just inside the backticks, without which the split would give an empty
 * first and last entry, 367 in all. It doesn't remove a blank line in the middle.
 */
export const verses: VotdVerse[] = table
  .trim()
  .split('\n')
  .map((line) => {
    // The book is matched lazily, growing until a space, digits, a colon, digits and a space
    // follow. In '1 Corinthians 10:31 Whether', it can't stop after '1', as a letter comes next,
    // so it ends at '1 Corinthians'. A greedy match would run on to the last such reference if the
    // verse text ever held one. The empty first slot skips the whole match, which exec puts before
    // the groups. For a line that doesn't fit, exec returns null, which can't be destructured; the
    // empty array stands in, leaving book and text as '' and both numbers undefined.
    const [, book = '', ch, vs, text = ''] = /^(.+?) (\d+):(\d+) (.+)$/.exec(line) ?? [];
    // The ref is put together from the captured strings, before Number is applied, so it repeats
    // the start of the table line: 'Psalms 119:105' gives book 'Psalms', ch 119, vs 105 and the
    // same ref again. Keep its single space and colon, since other code may compare it as a whole
    // string. A line that didn't match still yields an entry, so the later ones keep their index,
    // but with the ref ' undefined:undefined' and NaN for both numbers. No error is thrown, and
    // NaN equals nothing, itself included, so a search by chapter or verse would pass over it.
    return { ref: `${book} ${ch}:${vs}`, book, ch: Number(ch), vs: Number(vs), text };
  });
