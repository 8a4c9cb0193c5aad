/**
 * What people ask about in the words of today, and the topics that treat it, the best first. Every word stands for all its
 * forms, and of a phrase only the telling words count. The topics' own names needn't stand here.
 */
const TABLE = `
// What comes after this life
die, dying, dead, after death, afterlife, life after death, pass away, near death: DEATH | RESURRECTION | IMMORTALITY | HEAVEN
eternal life, everlasting life, live forever, immortal: ETERNAL LIFE | IMMORTALITY | HEAVEN
eternal punishment, lake of fire, abyss, damnation, damned, burn in hell, universalism, annihilationism, underworld: HELL | PUNISHMENT
end times, last days, end of the world, rapture, armageddon, apocalypse, doomsday, jesus return, christ return, jesus come back, christ come back, coming again, come again, coming back, coming soon, coming of christ, coming of the lord, return of jesus, return of christ: SECOND COMING | MILLENNIUM | ANTICHRIST | TRIBULATION
mark of the beast, 666, number of the beast, false prophet: ANTICHRIST | BEASTS | SECOND COMING
judgment day, last judgment, great white throne, accountable: JUDGMENT | JUDGMENTS
judge others, judge people, judgmental, judge not, criticize, critical, criticism: UNCHARITABLENESS | CENSORIOUSNESS | JUDGING | FAULT FINDING
cremate, cremation, ashes: CREMATION | BURIAL
funeral, bury, cemetery, burial, graveyard: BURIAL | MOURNING | FUNERALS
reincarnation, karma, past life: DEATH | RESURRECTION | RETRIBUTION
jesus rise, jesus resurrected, christ rise, rise from the dead: RESURRECTION | JESUS
heavenly home, paradise, mansions: HEAVEN | PARADISE

// Body and mind
thoughts, my thoughts, thought life, overthink, overthinking, intrusive thoughts, negative thoughts, bad thoughts, racing thoughts, negativity, renew my mind, my mind, mind: IMAGINATION | CARE | HEART | PEACE
mental breakdown, nervous breakdown, bipolar, schizophrenia, ocd, adhd, psychology, counseling, counselling, counselor: COUNSEL | DESPONDENCY | COMFORT | INSANITY
shy, shyness, social anxiety, public speaking, stage fright, impostor syndrome, imposter syndrome, speak in public: COURAGE | CONFIDENCE | FEAR | BOLDNESS
vacation, self care, take care of myself, take a break, day off, sabbatical, work life balance, slow down: REST | SABBATH | SLEEP | BODY
breast cancer, hiv, aids, stroke, heart attack, syndrome, epilepsy, asthma, allergy, allergies, menopause, pms, migraine, transfusion, injury, injured, life support, hospice, terminal illness, headache, backache, toothache, arthritis, eczema, cough, stutter, dyslexia, coma, unconscious, pneumonia, measles, malaria, hepatitis, leukemia, leukaemia, ulcer, symptoms: DISEASE | SICKNESS | AFFLICTIONS AND ADVERSITIES | PHYSICIAN
chronic pain, constant pain, living with pain: PAIN | SUFFERING | AFFLICTIONS AND ADVERSITIES
memory loss, losing memory: OLD AGE | DISEASE | COMFORT
last rites, deathbed, death bed: DEATH | ANOINTING | COMFORT
lose weight, losing weight, weight loss, bulimia, sugar, junk food, body shaming, binge eating: GLUTTONY | BODY | TEMPERANCE | APPETITE
plastic surgery, cosmetic surgery, botox, wrinkles: BEAUTY | BODY | COSMETICS | VANITY
organ donation, organ donor, donate blood, donate organs, organ transplant: LOVE | BODY | UNSELFISHNESS | BENEFICENCE
homesick, culture shock, moving away, new city, relocate, relocating: LONELINESS | COUNTRY | STRANGERS | GUIDANCE
lockdown, quarantined: QUARANTINE | LONELINESS | PESTILENCE
get well, get better, feel better, recover, recovery, heal, healing, health, healthy, cure: DISEASE | MIRACLES | PHYSICIAN | AFFLICTIONS AND ADVERSITIES
sick, sickness, ill, illness, cancer, covid, virus, flu, diabetes, surgery, hospital, chronic, disability, disabled, handicap, autism, dementia, alzheimer: DISEASE | SICKNESS | AFFLICTIONS AND ADVERSITIES | PHYSICIAN
pandemic, epidemic, plague: PLAGUE | PESTILENCE | DISEASE
doctor, nurse, medicine, medication, vaccine, pills, therapy, prescription, antibiotics, therapist, psychiatrist, psychologist, clinic, vitamins: PHYSICIAN | MEDICINE | DISEASE
anxiety, anxious, worry, worries, worried, stress, stressed, overwhelmed, nervous, pressure, restless, insecure, insecurity, angst, dread, unease, uneasy, tense, tension, paranoid, paranoia, apprehensive, apprehension: CARE | FEAR | PEACE | TRUST
scared, scary, afraid, fear, fearful, frightened, terrified, panic, phobia, nightmare: FEAR | COURAGE | FEAR OF GOD | TRUST
depression, depressed, hopeless, hopelessness, despair, discouraged, discouragement, sad, sadness, unhappy, miserable, numb, give up, giving up, mental health, mental illness, broken, empty, upset, gloom, gloomy, melancholy, misery, unbearable, distraught, devastated: DESPONDENCY | SORROW | AFFLICTIONS AND ADVERSITIES | HOPE
chemotherapy, chemo, radiotherapy, operation, test results, scan, intensive care, ambulance, biopsy, diagnosis, diagnosed, x ray, mri, tumour, blood test: DISEASE | FEAR | TRUST | PHYSICIAN
feel lost, feeling lost, am lost: DESPONDENCY | GUIDANCE | COMFORT
house burned, house burnt, house fire, lost everything: AFFLICTIONS AND ADVERSITIES | COMFORT | PROVIDENCE
hearing loss, hearing aid: DEAFNESS | DISEASE
cry, crying, tears, stop crying: SORROW | COMFORT | MOURNING
mistake, mistakes, messed up, mess up, failure, failing, feel like a failure, setback, good enough: FORGIVENESS | PERSEVERANCE | GRACE | REPENTANCE
disappointed, disappointment, let down, brokenness: SORROW | HOPE | COMFORT
emotions, feelings, moody, mood swings: HEART | AFFECTIONS | SELF-CONTROL
bored, boredom: IDLENESS | CONTENTMENT | DILIGENCE
ignored, unappreciated, overlooked, misunderstood, unnoticed, nobody cares, no one cares, nobody loves me, nobody likes me: LONELINESS | REJECTION | COMFORT | LOVE
behavior, behave, conduct, lifestyle, ethics, ethical, decency, well behaved, misbehave, misbehaving: CHARACTER | HOLINESS | INTEGRITY | WALKING
stupid, stupidity, idiot, dumb, silly, senseless: FOOL | WISDOM
selfless, selflessness: UNSELFISHNESS | SELF-DENIAL | LOVE
immature, immaturity, grow up, growing up: WISDOM | YOUNG MEN | CHILDREN
pyramid, pyramids, sphinx: EGYPT | PHARAOH
starving, starvation: HUNGER | FAMINE | POOR
misfortune, ordeal: AFFLICTIONS AND ADVERSITIES | COMFORT | PROVIDENCE
disagree, disagreement, disagreements: STRIFE | RECONCILIATION | UNITY
obsession, obsessed, obsessive, compulsive: LUST | IDOLATRY | TEMPERANCE
unique, special, individuality, originality, be myself, being myself, authentic, authenticity, belong, belonging, acceptance: MAN | CHILDREN OF GOD | LOVE
positivity, positive, positive thinking, optimism, optimistic, pessimism, pessimistic, mindset, attitude: HOPE | JOY | THANKFULNESS | IMAGINATION
change, changes, transition, uncertainty, uncertain, the unknown: TRUST | GUIDANCE | PROVIDENCE | CARE
surrender, surrendering, vulnerable, vulnerability: SUBMISSION | TRUST | STRENGTH
solitude, alone time: LONELINESS | REST | MEDITATION | PRAYER
memories, nostalgia, my past, the past: FORGIVENESS | NEW CREATURE | MEMORIAL
wellbeing, wellness, relax, relaxed, relaxing, relaxation, serenity, tranquility, tranquillity: PEACE | REST | BODY
sorry, saying sorry, apologise, apologize, apology: CONFESSION | RECONCILIATION | REPENTANCE
share, sharing, toys: LIBERALITY | KINDNESS | UNSELFISHNESS
is mean, are mean, being mean, was mean, unkind, nasty, insensitive, heartless: KINDNESS | ENEMY | MALICE
fear of flying, afraid of flying, scared of flying: FEAR | TRUST | PROVIDENCE
confirmation, confirmation class: FAITH | CHURCH | HOLY SPIRIT
stillborn, stillborn baby: BEREAVEMENT | MOURNING | SORROW | COMFORT
miss, miss someone, miss my family, miss my friends, miss home: LONELINESS | BEREAVEMENT | COMFORT
lonely, loneliness, alone, abandoned, rejected, rejection, isolated, isolation, left out, unloved, unwanted, lonesome, friendless: LONELINESS | FRIENDSHIP | AFFLICTIONS AND ADVERSITIES | COMFORT | LOVE
grief, grieve, grieving, mourn, bereaved, loss, lose, losing, lost my, lost his wife, lost her husband, lost his son, lost her son, lost his daughter, lost her daughter, lost their son, lost their daughter, lost their child, lost his child, lost her child, lost his mother, lost her mother, lost his father, lost her father, loved one, miscarriage, stillbirth, death of a child, losing a child, losing a baby, lost a baby, child died, losing a parent, parent died, losing a spouse, heartbroken, heartbreak, broken heart, heartache, widowed, without my mum, without my mom, without my mother, without my dad, without my father, without my husband, without my wife, without my son, without my daughter, without mum, without mom, without dad, god take, god took, took my: BEREAVEMENT | MOURNING | SORROW | COMFORT
comfort, hard times, difficult times, tough times, rough times, dark times, dark days, hard days, bad times, storms of life, trials, bad things, evil happen, suffering, suffer, pain, hurt, hurting, hardship, trouble, struggle, crisis, tragedy, unfair, why me, hard, life hard, life is hard, life so hard: AFFLICTIONS AND ADVERSITIES | SUFFERING | COMFORT | PROVIDENCE
trauma, traumatic, traumatized, ptsd, flashbacks: AFFLICTIONS AND ADVERSITIES | COMFORT | FEAR
perfectionism, perfectionist: PERFECTION | GRACE | WORKS
committed suicide, killed himself, killed herself, took his own life, took her own life, taken his own life, taken her own life, lost to suicide: BEREAVEMENT | SUICIDE | COMFORT
euthanasia, assisted suicide, assisted dying, mercy killing: HOMICIDE | SUICIDE | LIFE
suicide, suicidal, kill myself, end my life, self harm, cutting, cut myself, want to die, wish i was dead, wish i were dead, better off dead, dont want to live, don't want to live, live anymore, live any more, no reason to live, nothing to live for, end it all, dont want to be here, don't want to be here, tired of living, tired of life, hate my life, worth living: SUICIDE | DESPONDENCY | HOPE
angry, anger, mad, temper, rage, furious, annoyed, frustrated, frustration, irritated, grumpy, tantrum, yelling, yell, screaming, annoying: ANGER | STRIFE | PATIENCE
strength, strong, weak, weakness, powerless: STRENGTH | POWER | COURAGE
brave, bravery, courage, courageous, bold, confident, confidence: COURAGE | BOLDNESS | TRUST
drunk, drinking, drink, alcohol, alcoholic, alcoholism, beer, liquor, vodka, wine, whiskey, sober, hangover, party, partying, bar: DRUNKENNESS | WINE | ABSTINENCE, TOTAL | SOBRIETY
drug, drugs, addict, addicted, addiction, smoke, smoking, cigarettes, tobacco, vape, vaping, smoke weed, weed, marijuana, cannabis, cocaine, heroin, opioid, opium, overdose, rehab: TEMPERANCE | DRUNKENNESS | TEMPTATION | BODY
self control, discipline, willpower, habit, bad habits, moderation: TEMPERANCE | SELF-CONTROL | SELF-DENIAL
tempt, temptation, tempted, resist: TEMPTATION | LUST | TEMPERANCE
sleep, insomnia, tired, weary, rest, bedtime, fatigue: SLEEP | REST | LABOR
burnout, burned out, burnt out, worn out, exhausted, exhaustion, overwork, overworked, workaholic, no energy, run down: REST | DESPONDENCY | STRENGTH | LABOR
overeat, overeating, eating disorder, anorexia, fat, obese, obesity, overweight, diet, dieting, binge: GLUTTONY | TEMPERANCE | BODY | FOOD
exercise, fitness, gym, workout, body image, my body, ugly: BODY | BEAUTY | TEMPERANCE
self esteem, self worth, self image, identity, hate myself, worthless, worth, value, valuable, low self esteem, who am i, love myself, self love: MAN | LOVE | CHILDREN OF GOD | GRACE OF GOD
guilt, guilty, ashamed, shame, regret, remorse, embarrassed: CONSCIENCE | REPENTANCE | FORGIVENESS | SHAME
blind, deaf, lame, crippled, wheelchair, mute: BLINDNESS | DEAFNESS | LAMENESS | DISEASE

// At home
new baby, newborn, newborn baby, baby shower: CHILDREN | BIRTH | PARENTS
golden wedding, silver wedding, wedding anniversary, golden wedding anniversary: MARRIAGE | HUSBAND | WIFE
honeymoon, bridesmaid, bridesmaids, groom, newlywed, newlyweds, marriage proposal, intimacy: MARRIAGE | HUSBAND | WIFE | LOVE
my ex, an ex, ex husband, ex wife, ex boyfriend, ex girlfriend, alimony, prenup: DIVORCE | RECONCILIATION | MARRIAGE
giving birth, childbirth, due date, breastfeeding, nappies, triplets: BIRTH | CHILDREN | MOTHER
moving out, leaving home, leave home, flying the nest: CHILDREN | PARENTS | HOME
goodbye, farewell, saying goodbye: FRIENDSHIP | COMFORT | BENEDICTIONS
legacy, heritage, ancestor, ancestors, ancestry: INHERITANCE | GENEALOGY | CHILDREN
adolescence, adulthood, puberty, childhood: YOUNG MEN | CHILDREN | WISDOM
rude, rudeness, disrespect, disrespectful, polite, politeness, talk back, talking back: COURTESY | RESPECT | SPEAKING
moaning, whining, whine, complaining, complain, nagging, grumbling: MURMURING | COMPLAINT | CONTENTMENT | THANKFULNESS
husband left, wife left, left my husband, left my wife, partner left, left me, walked out, husband has left, wife has left, splitting up, split up, split: DIVORCE | LONELINESS | HUSBAND | WIFE
mother died, father died, mum died, mom died, dad died, husband died, wife died, son died, daughter died, child died, baby died, brother died, sister died, friend died, grandmother died, grandfather died, grandma died, grandpa died, parents died, passed away, death of a parent, death of a mother, death of a father, death of a spouse, death of a friend, death of a loved one, death of a pet, losing a pet, pet died, losing a friend, survivors guilt: BEREAVEMENT | MOURNING | SORROW | COMFORT
stepmother, stepfather, stepchildren, stepchild, stepparent, stepson, blended family, empty nest, godparents, godmother, godfather, stepdad, stepmum, stepmom: FAMILY | PARENTS | CHILDREN
homeschool, homeschooling, teach my children, sunday school, youth group, youth ministry: INSTRUCTION | CHILDREN | TEACHERS | PARENTS
boundaries, setting boundaries, set boundaries, healthy boundaries, say no, saying no, codependency, codependent, toxic relationship, manipulation, manipulative, manipulate, gaslighting, gaslight, controlling people, passive aggressive: PRUDENCE | BAD COMPANY | DECEIT | WISDOM
people pleasing, people pleaser, please people, approval, approval of others, fear of man, validation: FLATTERY | OPINION, PUBLIC | POPULARITY | FEAR
betrayed, betrayal by a friend, backstabbing, trust issues, broken trust, disappointed by people: BETRAYAL | TREACHERY | FRIENDS | FORGIVENESS
flirt, flirting, seduce, long distance relationship, situationship, valentine, valentines, valentines day, online dating: COURTSHIP | LOVERS | LOVE | CHASTITY
cheating on, cheated on, cheats on, extramarital, open marriage: ADULTERY | MARRIAGE | WIFE | HUSBAND
surrogate, surrogacy, cloning, clone, embryo: CHILDREN | CONCEPTION | BARRENNESS | CREATION
baby, babies, kid, kids, toddler, newborn, child, children, parent, parents, parenting, teenager, teen, teens, raise, raising, son, daughter, spank, spanking, mom and dad, adoption, orphan, orphanage, nanny, babysitter, foster: CHILDREN | PARENTS | FAMILY | ORPHAN
mom, mum, mommy, mother, mothers day: MOTHER | PARENTS | WOMEN
dad, daddy, father, fathers day, fatherhood: FATHER | PARENTS | FATHERHOOD
grandma, grandpa, grandparents, grandmother, grandchildren, aunt, uncle, cousin, nan, nana, granny, grandad, grandson, granddaughter, niece, nephew, godchild: FAMILY | OLD AGE | GRANDFATHER
brother, sister, siblings, twins: BROTHER | FAMILY | TWINS
family, families, relatives, household: FAMILY | PARENTS | CHILDREN | HOME
in laws, mother in law, father in law: MOTHER-IN-LAW | FATHER-IN-LAW | FAMILY
single parent, single mother, single mum, single mom, single father, single dad, lone parent, lone mother, lone father, solo parent: PARENTS | FATHERLESS | CHILDREN | WIDOW
single, singleness, unmarried, bachelor, stay single: CELIBACY | VIRGIN | MARRIAGE | FRIENDSHIP
marriage, marry, married, wedding, spouse, husband, wife, wives, engaged, engagement, fiance, soulmate, anniversary, submit to husband: MARRIAGE | HUSBAND | WIFE | LOVE
dating, date, boyfriend, girlfriend, courtship, crush, romance, romantic, relationship, relationships, unequally yoked, break up, breakup, kiss, kissing: COURTSHIP | MARRIAGE | CHASTITY | LOVE
divorce, divorced, remarry, remarriage, separated, separation, custody: DIVORCE | MARRIAGE | HUSBAND
adultery, affair, cheat on, unfaithful, cheating, mistress, infidelity: ADULTERY | MARRIAGE | LASCIVIOUSNESS
sex, sexual, sexuality, premarital, fornicate, fornication, living together, cohabit, cohabitation, live in partner, sleep together, hook up, one night stand, virgin, virginity, purity, pure, lust, lustful, porn, pornography, masturbation, masturbate, nudity, naked, sexting, wet dream: CHASTITY | FORNICATION | LUST | LASCIVIOUSNESS
prostitute, hooker, stripper, trafficking, sex work: PROSTITUTION | HARLOT (PROSTITUTE) | WHOREDOM
homosexual, homosexuality, gay, lesbian, bisexual, same sex, lgbt, lgbtq, queer, pride month: SODOMY | LASCIVIOUSNESS | MARRIAGE
transgender, trans, gender, crossdressing, nonbinary, pronouns: MAN | WOMEN | DRESS | CREATION
abortion, abort, unborn, womb, pregnant, pregnancy, pro life, pro choice, fetus, birth control, contraception, vasectomy, sterilization, ultrasound, condom: CHILDREN | ABORTION | CONCEPTION | HOMICIDE
infertile, infertility, barren, childless, cant have children, cannot conceive, conceive, ivf, trying for a baby: BARRENNESS | CHILDLESSNESS | CHILDREN | CONCEPTION
retire, retired, retiring, retirement, pension, pensioner: OLD AGE | LABOR | REST
old age, aging, ageing, elderly, grow old, older, senior, seniors, nursing home: OLD AGE | LONGEVITY | PARENTS
young, youth, young people, students, college, graduation, graduate: YOUNG MEN | CHILDREN | WISDOM | STUDENTS
woman, women, feminism, feminist, women preach, women pastors, women preachers, female, girl, girls, ladies, housewife, housewives: WOMEN | WIFE | DEACONESS | PROPHETESSES
man, men, manhood, masculinity, boys, guys, gentleman: MAN | YOUNG MEN | HUSBAND
friend, friends, friendship, bff, toxic, toxic people, bad friends, fake friends, bad company, peer, peer pressure, peers, popular, popularity, influence, influencer, companionship, comrades, buddy, gang, gangs, gangster: FRIENDSHIP | BAD COMPANY | FRIENDS | INFLUENCE
widow, widows, widower: WIDOW | BEREAVEMENT
neighbor, neighbors, neighborhood: NEIGHBOR | LOVE | CHARITABLENESS
home, house, housing, moving house, new home: HOME | HOUSE | FAMILY

// Money, work and society
goals, set goals, setting goals, goal setting, ambition, ambitious, new year resolutions, resolutions, my future, future plans, make plans, planning, future, the future, plans: DILIGENCE | GUIDANCE | AMBITION | PROVIDENCE
writing a will, estate: INHERITANCE | WILL | PROPERTY
rent, landlord, bailiff, bailiffs, overdraft, afford, cant pay, can't pay, cost of living, inflation, recession, food bank, money worries, money problems: POVERTY | PROVIDENCE | DEBT | CARE
saving for, save for, save up, saving up, savings, stocks, stock market, bitcoin, insurance: FRUGALITY | PRUDENCE | RICHES | STEWARD
shopping, shopping addiction, spend, spending, overspending, hoard, hoarding, clutter, declutter, minimalism, minimalist, save money, saving money, thrift, frugal: FRUGALITY | COVETOUSNESS | EXTRAVAGANCE | MONEY
my job, a job, new job, first job, dream job, hate my job, job offer, quit my job, quitting my job, job search, looking for work, job interview, resign, my work, hate my work, apprentice, apprenticeship, intern, internship, plumber, electrician, mechanic, engineer, hairdresser, postman, banker, cashier, librarian, journalist, bonus, overtime, night shift, hard work, working hard, work hard: LABOR | WORK | GUIDANCE | CARE
firefighter, fireman, policeman, police officer, paramedic, ambulance driver, first responders: COURAGE | NEIGHBOR | PROVIDENCE
surgeon, dentist, optician, vet, carer, caregiver: PHYSICIAN | COMPASSION | DISEASE
artist, photographer, photo, creativity, creative, hobby, hobbies, potential: ART | TALENT | GIFTS FROM GOD
teamwork, cooperation, working together, work together: UNITY | FELLOWSHIP | LABOR
achieve, achievement, progress, productivity, routine, excellence: DILIGENCE | INDUSTRY | PERSEVERANCE
obstacle, obstacles, challenge, challenges: PERSEVERANCE | COURAGE | TRUST
priority, priorities, put god first, putting god first: SEEKERS | KINGDOM OF HEAVEN | TIME
reliable, commitment, committed, punctual: FAITHFULNESS | DILIGENCE | VOWS
cast lots, casting lots, draw lots, drawing lots: LOT, THE
luck, lucky, unlucky, bad luck: PROVIDENCE | SUPERSTITION | LOT, THE
community: FELLOWSHIP | CHURCH | NEIGHBOR
communication, communicate: SPEAKING | CONVERSATION | TONGUE
tolerance, tolerant: LONGSUFFERING | TOLERATION | PATIENCE
privacy, password: SECRET | PRUDENCE
fomo, missing out, keeping up with the joneses, hustle, hustle culture, fame, famous, celebrity, celebrities, influencers: CONTENTMENT | ENVY | WORLDLINESS | POPULARITY
marathon, running a race, cheerleading, gymnastics, coach, training for: RACE | GAMES | PERSEVERANCE
anime, cartoons, comics, novels, concert, concerts, nightclub: AMUSEMENTS AND WORLDLY PLEASURES | WORLDLINESS | PLEASURE
conspiracy theory, conspiracy theories, illuminati, freemason, freemasons, secret society: CONSPIRACY | SECRET | FABLE | TRUTH
endangered species, hunting animals, animal testing, animal cruelty, animal rights: ANIMALS | CRUELTY | HUNTING
money, wealth, wealthy, rich, riches, finances, financial, salary, possessions, millionaire, invest, investing, savings account, bank, budget, materialism, crypto, bills, paycheck, payday, income: MONEY | RICHES | LIBERALITY | CONTENTMENT
prosperity, prosperity gospel, prosper, success, successful, succeed, blessed, blessings: PROSPERITY | BLESSING | RICHES
debt, loan, loans, borrow, lend, mortgage, credit card, interest, owe, bankrupt, bankruptcy: DEBT | LENDING | USURY | BORROWING
give, giving, generous, generosity, charity, donate, donation, donations, offering, fundraising, give to church, give to the church, give to god, give to charity, give money: LIBERALITY | ALMS | BENEFICENCE | TITHES
tithe, tithes, tithing, ten percent: TITHES | LIBERALITY
poor, poverty, homeless, homelessness, needy, hungry, beggar, welfare, orphans and widows, social justice: POOR | POVERTY | BEGGARS | JUSTICE
gamble, gambling, lottery, casino, betting, bet, poker, raffle, scratch cards, dice, roulette, jackpot: BETTING | COVETOUSNESS | LOT, THE | MONEY
work, working, workaholic, job, jobs, career, employed, employee, coworkers, promotion, workplace, profession, business, entrepreneur: LABOR | INDUSTRY | DILIGENCE | EMPLOYEE
boss, employer, manager: EMPLOYER | LABOR | SERVANT | CARE
unemployed, unemployment, jobless, laid off, layoff, fired, got fired, get fired, was fired, been fired, lost my job, lose my job, lost job, job loss, made redundant, redundancy, out of work, looking for work, job interview: CARE | PROVIDENCE | LABOR
lazy, laziness, sloth, idle, idleness, procrastinate, procrastination, couch potato: SLOTHFULNESS | IDLENESS | LABOR
capital of judah, capital of israel: JERUSALEM | SAMARIA | JUDAH
government, politics, political, politician, president, prime minister, authorities, authority, law of the land, vote, voting, election day, democrat, republican, king, leaders, mayor, parliament, democracy, socialism, capitalism, nationalism, protest, protests: GOVERNMENT | RULERS | CITIZENS | POLITICS
leader, leadership, leading, lead others, boss people: LEADERSHIP | RULERS | ELDER | INFLUENCE
tax, taxes, taxation: TAX | GOVERNMENT | PUBLICANS
slave, slaves, slavery, enslaved: SLAVERY | SERVANT | BONDAGE | EMANCIPATION
immigrant, immigrants, immigration, refugee, refugees, foreigner, foreigners, migrant, border, asylum: ALIENS | STRANGERS | HOSPITALITY
racism, racist, race, races, racial, prejudice, discrimination, discriminate, skin color, black people, white people, segregation, apartheid, white supremacy, interracial, ethnicity, diversity, antisemitism: RESPECT OF PERSONS | PARTIALITY | EQUALITY, OF MEN | GENTILES
equality, equal, equal rights, human rights, fairness, favoritism, favorites: EQUALITY, OF MEN | JUSTICE | RESPECT OF PERSONS
police, prison, jail, prisoner, prisoners, criminal, criminals, crime, arrested, inmate: PRISONERS | CRIMINALS | PUNISHMENT | JUSTICE
court, lawsuit, sue, suing, lawyer, attorney: LAWSUITS | JUSTICE | LAWYER
death penalty, capital punishment, execution, executed, murder, murderer, kill, killing, shooting, manslaughter: HOMICIDE | PUNISHMENT | MURDER | CAPITAL PUNISHMENT
gun, guns, weapon, weapons, self defense, defend, violence, violent, aggression, aggressive, brutality, brutal, vandalism: ARMS | SELF-DEFENSE | WAR | CRUELTY
war, wars, military, army, soldier, soldiers, pacifism, pacifist, veteran, veterans, terrorism, terrorist, bomb, nuclear: WAR | SOLDIERS | PEACE | ARMIES
patriotism, country, nation, flag, independence day, israel and palestine: PATRIOTISM | NATION | GOVERNMENT
environment, climate, climate change, global warming, pollution, recycling, nature, planet, earth day: EARTH | CREATION | STEWARD
steward, stewardship: STEWARD | RICHES | TALENT
school, teacher, exam, exams, test, tests, homework, study, studying, education, university, grades, classroom, headmaster, detention, dropout, scholarship, first day at school: WISDOM | LEARNING | DILIGENCE | SCHOOL
science, scientist, evolution, evolve, big bang, age of the earth, creationism, darwin, beginning of the world: CREATION | SCIENCE | EARTH | ANIMALS
dinosaur, dinosaurs, fossil, fossils, prehistoric, sea monster, monster, monsters: BEHEMOTH | LEVIATHAN | DRAGON | CREATION
alien, aliens, ufo, extraterrestrial, outer space, astronomy, universe: CREATION | STARS | ASTRONOMY | HEAVEN
phone, phones, internet, social media, facebook, instagram, tiktok, technology, computer, screen time, video games, gaming, movies, television, tv, netflix, entertainment, artificial intelligence, laptop, tablet, website, email, texting, selfie, camera, robot, radio, youtube, smartphone, film, films, cinema, horror: AMUSEMENTS AND WORLDLY PLEASURES | WORLDLINESS | IDOLATRY | TIME
sport, sports, skateboard, football, soccer, basketball, athlete, olympics, competition, compete, run the race: GAMES | RACE | AMUSEMENTS AND WORLDLY PLEASURES
dance, dancing, disco, club: DANCING | AMUSEMENTS AND WORLDLY PLEASURES
time management, busy, busyness, waste time: TIME | DILIGENCE | REST

// With God
relationship with god, intimacy with god, close to god, closer to god, near to god, nearer to god, draw near to god, walk with god, closer to jesus, relationship with jesus: FELLOWSHIP | COMMUNION | SEEKERS | PRAYER
god is silent, silence of god, why is god silent, god answer me, god answer, god answers, god hear me, god hears, god says no, god not answering, waiting for an answer: PRAYER | WAITING | PATIENCE | FAITH
god left me, god has left me, god abandoned me, god forgot me, god has forgotten me, abandoned by god: LONELINESS | TRUST | COMFORT | PROMISES
spiritual dryness, dry season, spiritually dry, far from god, distant from god, distance from god, desert season, wilderness season: BACKSLIDERS | SEEKERS | THIRST | PRAYER
angry at god, mad at god, disappointed with god, blame god, question god, questioning god: MURMURING | AFFLICTIONS AND ADVERSITIES | DOUBTING | SUBMISSION
church hurt, hurt by the church, spiritual abuse, leave church, leaving church, bad pastor: CHURCH | FORGIVENESS | STRIFE | FALSE TEACHERS
manifesting, manifestation, law of attraction, chakra, chakras, numerology, angel numbers, dungeons and dragons, reiki, fortune telling, evil eye, black magic, sleep paralysis: SORCERY | WITCHCRAFT | DIVINATION | SUPERSTITION
hanukkah, jewish holidays, feast days, ash wednesday, epiphany: FEASTS | DEDICATION | FASTING
santa, santa claus, christmas tree, christmas gifts, st nicholas: JESUS | GIVING | IDOLATRY | LIBERALITY
holy trinity, blessed trinity: TRINITY | GOD | HOLY SPIRIT
accountability partner, small groups, bible study group, home group, life group: FELLOWSHIP | CHURCH | UNITY
why am i here, why are we here, am i here for, are we here for, why do i exist, why do we exist, point of life, point of it all, reason for living: GUIDANCE | WILL | CALL | PROVIDENCE
gods will, will of god, god wants, god wants me, gods plan, plan for my life, purpose, meaning of life, guidance, direction, calling, called, what should i do, destiny, fate: GUIDANCE | WILL | CALL | PROVIDENCE
existence of god, god exist, is god real, proof of god, prove god, atheist, atheism, agnostic, agnosticism, who made god: GOD | ATHEISM | UNBELIEF | CREATION
hear god, voice of god, god speak, gods voice, listen to god, know god: GUIDANCE | WORD OF GOD | PRAYER
god love, love of god, god loves, loves me: LOVE | GRACE OF GOD | GOD
name of god, names of god, elohim: NAMES OF GOD | GOD
yahweh, yhwh, jehovah, adonai: NAMES OF GOD | GOD | LORD
yeshua, yahshua: JESUS | SALVATION
bible study, holy bible, read the bible, bible reading, word of god, gods word, scripture, scriptures, bible, inspired, inerrancy, bible true, bible is true, trust the bible, believe the bible, bible reliable, bible accurate, bible contradict, contradictions: WORD OF GOD | SCRIPTURES | INSPIRATION
armor of god, full armor, spiritual warfare, spiritual battle, spiritual attack, enemy attacks: ARMOR | WAR | SATAN | SHIELD
devil, satan, lucifer, the enemy: SATAN | DEVIL | DEMONS
demon, demons, evil spirit, evil spirits, unclean spirits, possessed, possession, exorcist, exorcism, deliverance ministry: DEMONS | EXORCISM | SATAN
angel, angels, guardian angel, archangel, michael the archangel, nephilim, seraphim: ANGEL | CHERUBIM | ARCHANGEL
witch, witches, witchcraft, wizard, magic, magician, occult, medium, psychic, ghost, ghosts, poltergeist, horoscope, horoscopes, astrology, zodiac, fortune teller, tarot, ouija, seance, halloween, spells, harry potter, voodoo, crystals, yoga, superstition, curse, curses, vampire, vampires, zombie, zombies: SORCERY | FAMILIAR SPIRITS | MAGICIAN | WITCHCRAFT
holy ghost, holy spirit, paraclete: HOLY SPIRIT | HOLY GHOST | COMFORTER
trinity, triune, three in one, modalism, arianism, godhead, father son and holy spirit: TRINITY | GOD | HOLY SPIRIT
jesus, christ, messiah, son of god, son of man, lamb of god: JESUS | CHRIST | MESSIAH
is jesus god, deity of christ, divinity, hypostatic union: DIVINITY OF CHRIST | JESUS | TRINITY
spiritual gifts, gifts of the spirit, prophesy, tongues, speak in tongues, speaking in tongues, interpretation of tongues: SPEAKING IN TONGUES | CHARISM | HOLY SPIRIT
fruit of the spirit, fruits of the spirit: HOLY SPIRIT | FRUITS | RIGHTEOUSNESS | CHARACTER
baptism, baptize, baptized, infant baptism, christening: BAPTISM | WATER BAPTISM | BAPTISM OF THE HOLY GHOST
communion, lords supper, last supper, eucharist, lords table, bread and wine, mass, first communion: EUCHARIST (THE LORD'S SUPPER) | COMMUNION
church, churches, congregation, fellowship, denomination, denominations, catholic, protestant, attend church, go to church, church planting, church growth, small group: CHURCH | FELLOWSHIP | CONGREGATION
church unity, unity, division, divisions, church split, disunity: UNITY | CHURCH | STRIFE
church discipline, excommunicate: DISCIPLINE | EXCOMMUNICATION | CHURCH
pastors, minister, ministers, ministry, preacher, preaching, preach, clergy, priest, bishop, elders, sermon, sermons, pope, ordained, reverend, worship leader, ordination, ordain: MINISTER, CHRISTIAN | PREACHING | ELDER | BISHOP
serve, serving, service, volunteer, help others, helping others, kindness, kind, good deeds, acts of kindness: KINDNESS | BENEFICENCE | WORKS | SERVANT
pray, prayer, prayers, praying, unanswered prayer, intercede, intercession, intercessory, quiet time, devotion, devotions: PRAYER | INTERCESSION | PRAYERFULNESS | DEVOTION
grace alone, sola gratia: GRACE | GRACE OF GOD | SALVATION
faith alone, sola fide: FAITH | JUSTIFICATION | SALVATION
christ alone, solus christus: JESUS | SALVATION | FAITH
scripture alone, sola scriptura: WORD OF GOD
lords prayer: LORD'S PRAYER | PRAYER
fast, fasting, lent: FASTING | PRAYER
meditate, meditation, mindfulness: MEDITATION | WORD OF GOD
save, saves, saved, salvation, go to heaven, get to heaven, become a christian, accept jesus, sinners prayer, get saved, altar call: SALVATION | PLAN OF SALVATION | REPENTANCE | FAITH
lose my salvation, lose salvation, once saved always saved, eternal security, assurance, assurance of salvation, fall away: ASSURANCE | PERSEVERANCE | APOSTASY | BACKSLIDERS
backslide, backsliding, backslider, walk away, deconstruct, deconstruction, prodigal child: BACKSLIDERS | APOSTASY | PERSEVERANCE
unforgivable sin, unpardonable sin, blaspheme the holy spirit, blasphemy against the holy spirit: UNPARDONABLE SIN | BLASPHEMY | HOLY SPIRIT
born again, new birth, new life, regenerate, new creation, transformed, transformation, change my life, start over, fresh start, second chance, beginnings, new beginnings, new start, new chapter, clean slate, second chances: NEW BIRTH | REGENERATION | CONVERSION | REPENTANCE
forgive, forgiveness, forgiving, pardon, let go: FORGIVENESS | RECONCILIATION | MERCY
bitter, bitterness, resentment, resentful, grudge, grudges, unforgiveness: FORGIVENESS | MALICE | RECONCILIATION
faith, believe, belief, believer, trust, trusting: FAITH | TRUST | UNBELIEF
doubt, doubts, doubting, unbelief, skeptic, losing faith, cynical, cynicism, sceptic, sceptical, skeptical: DOUBTING | UNBELIEF | FAITH
faith and works, works, grace and works: FAITH | WORKS | JUSTIFICATION
worship, praise, adoration, sing, singing, song, songs, hymn, hymns, music, choir, instruments, rap music, rock music, musician, musicians: WORSHIP | PRAISE | MUSIC | SINGING
thank, thanks, thankful, thankfulness, gratitude, grateful, gratefulness, thanksgiving, appreciate, appreciation, ungrateful, saying grace, say grace, grace before meals, thankful for food: THANKFULNESS | PRAISE | INGRATITUDE
sabbath, sunday, lords day, day of rest, saturday: SABBATH | LORD'S DAY | REST
evangelism, evangelize, evangelist, evangelistic, mission, missions, missionary, missionaries, great commission, share my faith, share the gospel, sharing the gospel, witness, witnessing, outreach, testify, unsaved: MISSIONS | GOSPEL | EVANGELISM | TESTIMONY
gospel, good news: GOSPEL | GOOD NEWS | SALVATION
disciple, disciples, discipleship, follow jesus, following jesus, follow christ, take up your cross, twelve apostles, mentor, mentoring, spiritual growth, grow spiritually, maturity: DISCIPLESHIP | DISCIPLE | APOSTLES
predestination, predestined, free will, chosen, elect, election, calvinism, calvinist, arminian, arminianism, foreknowledge, sovereignty: PREDESTINATION | ELECTION | FREE-WILL | SOVEREIGNTY
sanctify, sanctification, holy, holiness, set apart, consecrate: HOLINESS | SANCTIFICATION | CONSECRATION
atonement, atone, substitution, redeem, redemption, redeemer, ransom, precious blood, blood of jesus: ATONEMENT | REDEMPTION | BLOOD
justify, justified, justification: JUSTIFICATION | FAITH | RIGHTEOUSNESS
false teacher, false teachers, false teaching, false prophet, false prophets, false doctrine, heresy, heretic, cult, cults, deceivers: FALSE TEACHERS | HERESY | DOCTRINES
new age, pagan, false gods, idols, idol: IDOLATRY | RELIGION | HEATHEN
islam, muslim, muslims, buddhism, buddhist, hindu, hindus, hinduism, sikh, sikhs, sikhism, mormon, mormons, mormonism, jehovahs witnesses, jehovahs witness, other religions, other faiths: NEIGHBOR | LOVE | STRANGERS
arabs, palestinian, palestinians, african, africans, asian, asians, indians, gypsy, gypsies, native americans, aborigines: NEIGHBOR | STRANGERS | EQUALITY, OF MEN
exile, exiles, exiled, deported, deportation: CAPTIVITY
jews, jewish, judaism, israel, israelites, gentile: JEWS | ISRAEL | GENTILES
ten commandments, commandments, law of moses, old testament law, rules: COMMANDMENTS | TEN COMMANDMENTS | LAW
revival, revive, awakening: REVIVALS | ZEAL, RELIGIOUS | REPENTANCE
miracle, miracles, supernatural, signs and wonders: MIRACLES | SIGN | POWER
prophecy, prophecies, prophet, prophets, minor prophets, major prophets: PROPHECY | PROPHETS
dream, dreams, vision, visions: DREAM | VISION
lukewarm, apathy, apathetic, complacent, complacency: LUKEWARMNESS | BACKSLIDERS

// Stories and feasts
jesus die, jesus died, jesus dies, died for us, died for me, died for our sins: ATONEMENT | CRUCIFIXION | SALVATION
golden rule, do unto others, treat others, treat people: GOLDEN RULE | LOVE | NEIGHBOR
siblings of jesus, jesus siblings, brothers of jesus: JESUS | BROTHER | JAMES
sermon on the mount, beatitudes, blessed are: HAPPINESS | BLESSING | SERMON
good samaritan: NEIGHBOR | PARABLES | SAMARIA | BENEFICENCE
prodigal, prodigal son: PRODIGAL SON | PARABLES | PENITENT | FORGIVENESS
parable, parables, mustard seed: PARABLES
christmas, nativity, jesus birthday, christs birthday, advent, birth of jesus, birth of christ, jesus born, christ born, baby jesus, virgin birth, manger, three kings, magi, wise men: JESUS | BETHLEHEM | MARY | WISE MEN
easter, good friday, empty tomb, rose from the dead, crucify, crucified, cross, calvary, passion, palm sunday, holy week: CRUCIFIXION | RESURRECTION | CROSS
birthday, new year, holiday, holidays, celebration, celebrate: FEASTS | TIME | JOY
noahs ark, great flood, rainbow: FLOOD | NOAH | ARK | RAINBOW
adam and eve, garden of eden, forbidden fruit, original sin, apple: ADAM | EVE | FALL OF MAN | EDEN
tower of babel, babel: BABEL | LANGUAGE
burning bush: BURNING BUSH | MOSES
bronze serpent: BRAZEN SERPENT | SERPENT
the fall: FALL OF MAN | ADAM
red sea, exodus, leave egypt, plagues of egypt, ten plagues: EXODUS | MOSES | RED SEA | PLAGUE
golden calf: AARON | IDOLATRY | CALF
ark of the covenant: ARK | TABERNACLE
walls of jericho: JERICHO | JOSHUA
lions den, lion den: DANIEL | LION
fiery furnace, shadrach meshach abednego: SHADRACH | MESHACH | ABEDNEGO | FURNACE
jonah and the whale, big fish: JONAH | WHALE | NINEVEH
woman at the well, samaritan woman: SAMARIA | WELLS | JESUS
water into wine, wedding at cana: CANA | WINE | MIRACLES
feeding five thousand, five thousand, feeding four thousand, four thousand, five loaves, loaves and fishes: MIRACLES | LOAVES | BETHSAIDA | FISH
walk on water, calm the storm: MIRACLES | PETER | GALILEE
lost sheep, good shepherd: SHEPHERD | LOST SHEEP | PARABLES
thief on the cross: CRUCIFIXION | CONVERTS | PENITENT
doubting thomas: THOMAS | DOUBTING
john the baptist: JOHN | BAPTISM
mary magdalene, virgin mary, mother of jesus, mary mother: MARY
four horsemen, seven seals, seven trumpets, patmos: VISION | HORSE | JOHN
talking donkey, donkey: ASS (DONKEY) | BALAAM

// What stands around us
ocean, beach, seaside, tide: SEA | SHIP | FISH
sunset, sunrise, sunshine, daylight: SUN | LIGHT | CREATION
moonlight, full moon: MOON | NIGHT | STARS
galaxy, galaxies, comet, meteor, astronaut, rocket, spaceship: STARS | ASTRONOMY | CREATION
pond, waterfall, puddle, swimming, swimming pool: WATER | POOL | RIVER
jungle, woods, woodland, forest: TREE | WILDERNESS | CREATION
butterfly, butterflies, ladybird, ladybug, mosquito, beetle: INSECTS | CREATION
tiger, giraffe, monkey, zebra, panda, kangaroo, squirrel, hamster, rabbit, bunny, kitten, pony, rat, crocodile, alligator, gorilla, rhino: ANIMALS | CREATION | BEASTS
penguin, robin, seagull, parrot, duck, budgie: BIRDS | CREATION
shark, dolphin, goldfish, octopus: FISH | SEA | CREATION
snowman, iceberg, skiing, sledging: SNOW | ICE | WINTER
autumn: SEASONS | HARVEST
farmer, farmers, tractor: AGRICULTURE | HUSBANDMAN | HARVEST
weeds, weeding: TARES | WEEDING | AGRICULTURE
fog: CLOUD | MIST
sunflower, daffodil, daisy, tulip, poppy, lavender, bouquet: FLOWERS | LILY | GRASS
lemon, orange, strawberry, peach, banana, pear, cherry, coconut: FRUITS | TREE | FOOD
tomato, potato, carrot, pumpkin, vegetable, vegetables, salad: PLANTS | FOOD | HERBS
breakfast, lunch, picnic, barbecue, snack, pizza, burger, sandwich, toast, cereal, soup, cake, chocolate, candy, sweets, recipe, kitchen, chef: FOOD | EATING | COOKING
shower, toilet, bathroom, toothbrush, shampoo, hygiene, germs, bacteria, infection: CLEANLINESS | WASHING | SANITATION | DISEASE
messy, tidy, untidy, cleaner, housework, chores: CLEANLINESS | DILIGENCE | HOME
bedroom, sofa, desk, fireplace, furniture, chair: HOUSE | HOME | BED
car, driver, driving, driving test, road trip, car crash, car accident, accident, crash, bus, motorbike, bicycle, bike, airport, flight, passport: PROVIDENCE | SECURITY | REFUGE

// How to live
love, loving, unconditional love, agape, charity: LOVE | CHARITABLENESS | NEIGHBOR
hate, hatred, hateful: HATRED | MALICE | LOVE
enemy, enemies, revenge, vengeance, get even, eye for an eye, turn the other cheek, payback, retaliate, haters: ENEMY | RETALIATION | REVENGE | FORGIVENESS
gossip, gossiping, rumor, rumors, slander, backbiting, talk behind, talk about people, the tongue, tongue, our words, power of words: SPEAKING | SLANDER | TALEBEARER | TONGUE
swear, swearing, cuss, cussing, cursing, profanity, bad language, foul language, bad words, swear words, dirty jokes, joking, taking gods name in vain, lords name in vain, omg: PROFANITY | SWEARING | BLASPHEMY | SPEAKING
lie, lies, lying, liar, honest, honesty, dishonest, deceive, deceit, white lies, cheat, truth, tell the truth, plagiarism, fake, scam, fraud: FALSEHOOD | HONESTY | DISHONESTY | TRUTH
steal, stealing, stole, theft, thief, thieves, rob, robbery, shoplifting, piracy, looting, burglar, broke into, broken into, break into, burgled: THEFT AND THIEVES | DISHONESTY | ROBBERY
envy, envious, jealous, jealousy, covet, greed, greedy, comparison, compare myself, comparing, more stuff: ENVY | JEALOUSY | COVETOUSNESS | CONTENTMENT
selfish, selfishness, self centered, narcissist, narcissism, narcissistic, ego, egotistical: SELFISHNESS | PRIDE | UNSELFISHNESS
humble, humility, pride, proud, arrogant, arrogance, bragging, boast, conceited, show off, pompous, pretentious, smug, stuck up: HUMILITY | PRIDE | MEEKNESS | BOASTING
patience, patient, impatient, wait, waiting, waiting on god, gods timing: PATIENCE | WAITING | LONGSUFFERING
perseverance, persevere, endure, endurance, keep going, dont quit, resilience, not giving up, never give up, dont give up, don't give up, not give up: PERSEVERANCE | ENDURANCE | STEADFASTNESS
content, contentment, happy, happiness, joy, joyful, enjoy, cheerful, smile, laugh, laughter, humor, fun, having fun: JOY | HAPPINESS | CONTENTMENT
peace, peaceful, calm, inner peace, peace of mind: PEACE | SPIRITUAL PEACE | REST
hope, hopeful, encourage, encouragement, encouraging, inspiration, inspirational, motivation, uplifting: HOPE | COMFORT | PROMISES
grace, undeserved: GRACE | GRACE OF GOD
mercy, merciful, compassion, compassionate, empathy, sympathy, sympathetic, supportive: MERCY | COMPASSION | PITY
wisdom, wise, decision, decisions, decide, choice, choices, choose, advice, discernment, common sense, insight, understanding, intelligent, intelligence, clever, smart, intellect, brain: WISDOM | KNOWLEDGE | DECISION | COUNSEL
sin, sins, sinful, sinner, sinners, seven deadly sins, confess, confession, repent, repentance: SIN | CONFESSION | REPENTANCE
holocaust, genocide, nazi, nazis, hitler, ethnic cleansing: CRUELTY | OPPRESSION | MOURNING
persecute, persecution, persecuted, martyr, martyrs: PERSECUTION | MARTYRDOM
bully, bullies, bullied, bullying, cyberbullying, abuse, abused, abusive, abuser, mistreat, treated badly, domestic violence, oppress, oppression, oppressed, mean people, teasing, mocked, harassment, rape, sexual assault, molested, victim, victims: OPPRESSION | MOCKING | PERSECUTION | CRUELTY
clothes, clothing, modest, modesty, makeup, jewelry, tattoo, tattoos, piercing, piercings, earrings, fashion, beautiful, beauty, pretty, short hair, hair, long hair, appearance, bikini, pants: DRESS | MODESTY | BEAUTY | TATTOOING
protect, protection, safe, safety, refuge, shelter, security, travel, traveling, safe travels, danger, threat, threats: REFUGE | PROVIDENCE | SHIELD | SECURITY
conflict, conflicts, quarrel, argue, arguing, argument, arguments, fight, fighting, reconcile, reconciliation, make peace, drama: STRIFE | RECONCILIATION | PEACE | CONTENTION
hard heart, hardened heart, hard hearted: OBDURACY (HARDNESS) | STUBBORNNESS | IMPENITENCE
hypocrite, hypocrites, hypocrisy, two faced: HYPOCRISY | INSINCERITY
obey, obedience, disobey, disobedient, disobedience, rebel, rebellious, rebellion, submission, submit, respect, honor: OBEDIENCE | SUBMISSION | RESPECT | REBELLION
worldly, worldliness, in the world, love of the world: WORLDLINESS | WORLD
provide, provision, god provides, needs, daily bread: PROVIDENCE | PROMISES | CARE
animal, animals, pet, pets, dog, dogs, cat, cats, puppy, pets in heaven, birds, bugs: ANIMALS | BIRDS | INSECTS
pig, pigs, pork, bacon, shellfish, unclean food, kosher, eat meat, meat, vegetarian, vegan, veganism, vegetarianism, lobster, crab, shrimp, prawns, oysters: CLEAN AND UNCLEAN ANIMALS | SWINE | FOOD | VEGETARIANS
food, cooking, eat, eating, hunger, restaurant, coffee, caffeine: FOOD | EATING | HUNGER | DRINK
storm, hurricane, tornado, rain, drought, weather, natural disaster, natural disasters, earthquake, tsunami, disaster: METEOROLOGY AND CELESTIAL PHENOMENA | EARTHQUAKES | RAIN | PROVIDENCE
hospitality, hospitable, guests, welcome, welcoming, visitors: HOSPITALITY | GUEST | STRANGERS
gift, gifts, presents, talent, talents, abilities: GIFTS FROM GOD | TALENT | CHARISM

// Places that maps call otherwise
perea, peraea: JORDAN | GILEAD
thebes, no amon: NO | EGYPT
tanis: ZOAN | EGYPT
heliopolis: ON | EGYPT
pergamum: PERGAMOS
ezion geber: EZIONGABER (EZIONGEBER)
kadesh barnea, kadeshbarnea: KADESH
second temple: TEMPLE
old gate, valley gate, dung gate, fountain gate, water gate, horse gate, east gate: JERUSALEM | GATES
ecbatana: ACHMETHA | MEDIA
persepolis: PERSIA
gerasa, gergesa, kursi: GERGESENES | GADARENES
sea of galilee, lake of galilee, sea of tiberias: GALILEE | GENNESARET
garden tomb, holy sepulchre: SEPULCHRE | RESURRECTION
`;

/**
 * One line of the table, taken apart. The two lists aren't paired by position: any phrase in
 * `asked` leads to the whole of `topics`. So "fog: CLOUD | MIST" gives one phrase with two topics,
 * and "cremate, cremation, ashes: CREMATION | BURIAL" gives three phrases that share two. Neither
 * list is ever empty, because a line that lacks either side yields no subject at all. A phrase may
 * occur in several subjects: "job interview" stands in the line of "my job" and again in that of
 * "unemployed", with different topics, so a lookup by phrase can't assume a single hit.
 */
export interface Subject {
  /**
   * In the order of the line, which carries the ranking: `topics[0]` is the best match, so sorting
   * this list or passing it through something that loses order would change what comes first. A
   * name can hold a comma, as "LOT, THE" and "EQUALITY, OF MEN" do, or brackets, as "HARLOT
   * (PROSTITUTE)" does. Don't join these names with commas if they must be split again later.
   */
  topics: string[];
  /** Words and phrases. */
  asked: string[];
}

/**
 * Reads the table line by line and returns the subjects in the order in which they stand there.
 * Lines with the same phrase are neither merged nor reported: "workaholic" comes back once with
 * REST first and once with LABOR first. Nothing is parsed when the module loads, and nothing is
 * kept between calls: each call goes through the whole text again and builds new arrays. A caller
 * may therefore change its result without touching that of another, but one that looks up subjects
 * often should hold on to the list.
 */
export const readSubjects = (): Subject[] =>
  TABLE.split('\n').flatMap((line) => {
    // The colon needs its space, and a line may hold that pair only once: the destructuring takes
    // the first two pieces, so "a: B: C" would lose C without an error. A line without the pair
    // comes back as a single piece, which leaves `topics` undefined. That is how section headings
    // such as "// At home" are told from entries; the slashes themselves are not looked at, so a
    // heading with a colon and a space in it would be read as a subject whose first phrase starts
    // with "//".
    const [asked, topics] = line.split(': ');
    // Drops headings, the blank lines between sections and the empty pieces that the line breaks
    // next to the backticks leave, since each lacks `topics`; an empty array adds nothing in
    // `flatMap`. A line with nothing before or after its separator goes the same way, silently.
    // The two sides need different separators because topic names contain commas: "betting, bet:
    // BETTING | LOT, THE" must give the topics BETTING and "LOT, THE", not three. It follows that
    // a phrase can't contain a comma and a space. Without a bar the split gives a list of one, as
    // for "bronze age: X". Pieces aren't trimmed, so a stray space would stay in the name.
    return asked && topics ? [{ asked: asked.split(', '), topics: topics.split(' | ') }] : [];
  });
