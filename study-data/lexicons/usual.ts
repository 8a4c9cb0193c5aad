/**
 * What a word is usually rendered by, where counts can't tell. The text numbers the small words in few of their places, and
 * those are the unusual ones: of "when" and "how long", מָתַי has its number at "long" alone. Of others it numbers a part of
 * the rendering, such as the "man" of "mighty man".
 */
export const USUAL = new Map(
  `
  G299 without blemish/without blame, G305 go up/ascend/come up, G571 unbelieving/faithless,
  G727 extortioner/ravening, G749 high priest/chief priest, G805 make sure/make fast, G1524 go into/enter into,
  G1554 let out, G2075 are/be, G2097 preach the gospel/bring glad tidings, G2144 accepted/acceptable,
  G2168 give thanks/thank, G2596 according to/after/against, G2635 speak evil of/speak against, G2758 make void,
  G3105 be mad/be beside self, G3184 be drunk, G3367 no man/nothing/none, G3371 no more/not any more,
  G3588 the/this/that, G3619 edifying/building, G3762 no man/nothing/none, G3765 no more/not any more, G3983 hunger,
  G4008 other side/beyond, G4119 more/many/greater, G4135 fully persuade/make full proof of,
  G4214 how many/how much/how great, G4254 go before/bring forth, G4281 go before/pass on, G4293 shew before/foretell,
  G4904 fellowlabourer/helper, G4934 agree/covenant, G5055 finish/fulfil, G5118 so much/so many/so great, G5607 being,
  H176 or/either, H194 peradventure/may be, H227 then, H346 where, H349 how, H369 not/none/no, H389 surely/but/only,
  H408 not/nor/neither, H413 unto/to/into, H428 these/those, H518 if/or/whether, H575 whither/where, H587 we/us,
  H589 I, H595 I, H637 also/yea/even, H834 which/that/who, H854 with/from, H859 thou/ye/you, H865 yesterday,
  H898 deal treacherously/transgress, H972 chosen one/elect, H996 between/among, H1077 not/none, H1097 without/not,
  H1115 not/except/lest, H1157 for/about/through, H1167 owner/husband/man, H1319 bring tidings/publish,
  H1368 mighty man/mighty/valiant man, H1571 also/even/again, H1768 that/which/of, H1931 he/she/it,
  H1961 be/come to pass/become, H1992 they/them/these, H2004 they/them, H2005 behold/if, H2007 they/these,
  H2008 hither/here, H2009 behold/lo, H2063 this, H2088 this/these, H2764 accursed thing/devoted thing/net,
  H3245 lay the foundation/found/establish, H3254 do more/do again/add, H3282 because, H3541 thus/so,
  H3588 that/for/because, H3602 so/thus, H3605 all/every/any, H3644 as/like, H3651 so/thus,
  H3772 cut off/cut down/make a covenant, H3808 not/no/neither, H4050 saw, H4100 what/how/why, H4116 make haste,
  H4310 who/whom/what, H4480 from/of/out of, H4565 secret place/secretly, H4592 little/few/small,
  H4616 that/for/because of, H4749 beaten work, H4823 trodden under foot, H4970 when/how long, H4994 now/oh,
  H5048 before/against, H5068 offer willingly/offer freely, H5127 flee/put to flight, H5172 use enchantment/divine,
  H5312 go forth/take forth,
  H5493 take away/depart/turn aside, H5564 lay/uphold/sustain, H5596 cleave/gather together,
  H5668 because of/for/that, H5704 until/unto/till, H5750 yet/more/again, H5921 upon/over/against,
  H5927 go up/come up/bring up, H5973 with, H5978 with, H5995 sheaf,
  H6012 deeper/strange/depth, H6118 because/reward, H6153 evening/night,
  H6191 be prudent/deal subtilly/take crafty counsel, H6240 ten (behind another number), H6258 now,
  H6311 here/hither, H6435 lest, H6590 interpret, H6810 younger/little/least,
  H6819 be small/be brought low, H6999 burn incense/offer incense, H7126 come near/draw near/offer,
  H7258 resting place, H7355 have mercy/have compassion, H7535 only/but/yet, H7617 carry away captive/take captive,
  H7683 err/sin ignorantly/go astray, H7786 reign/have power/make princes, H7847 go aside/turn,
  H7916 hired servant/hireling, H7925 rise early, H8032 heretofore, H8033 there/thither, H8478 under/instead/for,
  H8648 two/second, H8666 return/answer`
    .trim()
    .split(/,\s+/)
    .map((pair) => [pair.slice(0, pair.indexOf(' ')), pair.slice(pair.indexOf(' ') + 1).split('/')] as const),
);
