/** A short study of a doctrine, plain text; a blank line parts its paragraphs. */
export interface StudyArticle {
  /**
   * A short lower-case key without spaces, such as 'newbirth', kept apart from the title so that
   * the title can be reworded without changing it. The type is a plain string, so the compiler
   * does not notice a duplicate; the five in the list below are all different, and a new one has
   * to be checked by hand.
   */
  id: string;
  /** The title. */
  t: string;
  /** The body. */
  b: string;
}

/**
 * The bodies are template literals, so what stands between the backticks is the text itself, line
 * breaks included. Each body has two paragraphs with one blank line between them, and the second
 * starts at the margin because any indentation would become part of it. Quotations use curly
 * marks, which need no escaping; a backtick or a dollar sign before a brace would. References
 * spell out the book and repeat it for every verse, as in (Acts 8:16, Acts 10:48, Acts 19:5),
 * unlike the shortened forms in the atlas, so each can be read alone.
 */
export const articles: StudyArticle[] = [
  {
    id: 'oneness',
    t: 'The Oneness of God',
    b: `Israel’s confession begins with listening: ‘Hear, O Israel: The LORD our God is one LORD’ (Deuteronomy 6:4). Among nations with a god for every hill and harvest it was good news: nobody had to be played off against anybody, and a whole heart could go to one place. Jesus calls it the first commandment of all (Mark 12:29), and no apostle ever takes it back.

The same apostles say of Jesus that ‘in him dwelleth all the fulness of the Godhead bodily’ (Colossians 2:9), and he tells Philip, ‘he that hath seen me hath seen the Father’ (John 14:9). How Father, Son and Holy Ghost are one, Christians have put into different words; most speak of the Trinity, others of one God made known in Jesus Christ. All of them mean to guard both halves of what Scripture says: God is one, and in Christ we meet no lesser or second god, but God himself, who ‘was in Christ, reconciling the world unto himself’ (2 Corinthians 5:19).`,
  },
  {
    id: 'newbirth',
    t: 'The New Birth',
    b: `Nicodemus was learned, devout and no longer young, and Jesus told him that he needed a beginning: ‘Except a man be born again, he cannot see the kingdom of God’ (John 3:3). Nobody brings about his own birth. It is given, and then it is lived, one day after another. Ezekiel had promised as much to a people who could not mend themselves: ‘A new heart also will I give you’ (Ezekiel 36:26).

Jesus speaks of being ‘born of water and of the Spirit’ (John 3:5). Many hear baptism in the water, others the cleansing that the prophets foretold; the New Testament keeps faith, repentance, baptism and the Spirit close together (Acts 2:38, Titus 3:5). What is born can be seen by its life: it trusts, it loves the brethren (1 John 3:14), it grows. Whoever cannot name the hour need not be afraid, for few remember being born. ‘If any man be in Christ, he is a new creature’ (2 Corinthians 5:17).`,
  },
  {
    id: 'jesusname',
    t: 'Baptism in the Name of Jesus',
    b: `When the hearers at Pentecost asked what to do, Peter answered: ‘Repent, and be baptized every one of you in the name of Jesus Christ for the remission of sins’ (Acts 2:38). The book of Acts speaks the same way in Samaria, in the house of Cornelius and at Ephesus (Acts 8:16, Acts 10:48, Acts 19:5). In the Bible a name is the person and his authority. To be baptized in it is to change owners, and to be ‘buried with him by baptism into death’ (Romans 6:4) in order to live his life. Nobody baptizes himself: it is received, like grace.

Jesus himself had said, ‘baptizing them in the name of the Father, and of the Son, and of the Holy Ghost’ (Matthew 28:19). Most churches baptize with these words; others use the words of Acts, and see in them the one name that Matthew means. Whichever words were said over us, Paul’s question is the same: do we live as people who ‘have put on Christ’ (Galatians 3:27)?`,
  },
  {
    id: 'spiritbaptism',
    t: 'The Baptism of the Holy Ghost',
    b: `John baptized with water and promised one who would do more: ‘he shall baptize you with the Holy Ghost, and with fire’ (Matthew 3:11). At Pentecost the waiting disciples ‘were all filled with the Holy Ghost, and began to speak with other tongues’ (Acts 2:4), and Peter said that the promise was for ‘all that are afar off’ (Acts 2:39). Tongues are named again at Caesarea and Ephesus (Acts 10:46, Acts 19:6); in Samaria we are not told what was seen (Acts 8:17).

Some churches expect the same sign today; others understand this baptism as the gift every believer receives at the start, since ‘by one Spirit are we all baptized into one body’ (1 Corinthians 12:13). On the purpose there is no quarrel: ‘ye shall receive power’, Jesus said, and ‘ye shall be witnesses unto me’ (Acts 1:8). And the way to ask is simple. The Father gives the Holy Spirit ‘to them that ask him’ (Luke 11:13).`,
  },
  {
    id: 'holiness',
    t: 'Holiness of Heart and Life',
    b: `‘Be ye holy; for I am holy’ (1 Peter 1:16) sounds like a demand that nobody can meet. It is first a statement about belonging. Holy things in the temple were ordinary things, cups and tables, set apart for God’s use; holy people are ordinary people who are his. So the Bible begins inside: ‘Create in me a clean heart, O God’ (Psalm 51:10). Rules can tidy a life; only love can fill one.

Then it goes outside, into speech, money, work and the body. Leviticus puts holiness beside fair wages and honest weights (Leviticus 19:13, Leviticus 19:36), and James beside visiting ‘the fatherless and widows in their affliction’ (James 1:27). Churches have drawn the lines of dress and custom differently; the direction is the same, to be ‘transformed by the renewing of your mind’ (Romans 12:2). It is the work of a lifetime, and not ours alone: ‘Faithful is he that calleth you, who also will do it’ (1 Thessalonians 5:24).`,
  },
];
