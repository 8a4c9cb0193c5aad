/**
 * Verses in which the module's numbers have slipped: from some word on, each carries the number of its neighbour. Here
 * stand all their tagged words in reading order, each before its number.
 */
const SLIPPED: Record<string, string> = {
  'ACT 20:32': `And G2532 now G3568 brethren G80 commend G3908 you G5209 God G2316 and G2532 word G3056 his G846
    grace G5485 able G1410 build G2026 and G2532 give G1325 you G5213 inheritance G2817 among G1722 all G3956
    sanctified G37`,
  'ACT 21:4': `And G2532 finding G429 disciples G3101 tarried G1961 there G847 seven G2033 days G2250 who G3748
    said G3004 Paul G3972 through G1223 Spirit G4151 not G3361 go G305 to G1519 Jerusalem G2419`,
  'ACT 26:3': `Especially G3122 thee G4571 be G5607 expert G1109 all G3956 customs G1485 and G2532 questions G2213
    among G2596 Jews G2453 wherefore G1352 beseech G1189 thee G4675 hear G191 me G3450 patiently G3116`,
  'ACT 27:22': `And G2532 now G3568 exhort G3867 you G5209 cheer G2114 for G1063 be G2071 no G3762 loss G580 life G5590
    among G1537 you G5216 but G4133 ship G4143`,
  'ROM 1:27': `And G5037 likewise G3668 also G2532 men G730 leaving G863 natural G5446 use G5540 woman G2338
    burned G1572 in G1722 their G846 lust G3715 toward G1519 another G240 men G730 with G1722 men G730 working G2716
    unseemly G808 and G2532 receiving G618 in G1722 themselves G1438 recompence G489 their G846 error G4106 which G3739
    meet G1163`,
  '1CO 7:29': `But G1161 this G5124 say G5346 brethren G80 time G2540 short G4958 remaineth G3063 that G2443 both G2532
    have G2192 wives G1135 be G5600 though G5613 had G2192 none G3361`,
  '2CO 5:4': `For G1063 are G5607 in G1722 tabernacle G4636 groan G4727 burdened G916 not G3756 for G1894 would G2309
    unclothed G1562 but G235 clothed G1902 that G2443 mortality G2349 swallowed G2666 of G5259 life G2222`,
  '2CO 7:16':
    'rejoice G5463 therefore G3767 that G3754 confidence G2292 in G1722 you G5213 in G1722 all G3956',
  '2CO 13:4': `For G1063 though G1487 crucified G4717 through G1537 weakness G769 yet G235 liveth G2198 by G1537
    power G1411 God G2316 For G1063 we G2249 also G2532 weak G770 in G1722 him G846 but G235 live G2198 with G4862
    him G846 by G1537 power G1411 God G2316 toward G1519 you G5209`,
  'REV 8:11': `And G2532 name G3686 star G792 called G3004 Wormwood G894 and G2532 third G5154 waters G5204 became G1096
    wormwood G894 and G2532 many G4183 men G444 died G599 of G1537 waters G5204 because G3754 bitter G4087`,
  'REV 15:3': `And G2532 sing G103 song G5603 Moses G3475 servant G1401 God G2316 and G2532 song G5603 Lamb G721
    saying G3004 Great G3173 and G2532 marvellous G2298 thy G4675 works G2041 Lord G2962 God G2316 Almighty G3841
    just G1342 and G2532 true G228 thy G4675 ways G3598 King G935 saints G40`,
  'REV 16:14': `For G1063 are G1526 spirits G4151 devils G1142 working G4160 miracles G4592 go G1607 unto G1909
    kings G935 earth G1093 and G2532 whole G3650 world G3625 gather G4863 them G846 to G1519 battle G4171 that G1565
    great G3173 day G2250 God G2316 Almighty G3841`,
  'REV 17:8': `beast G2342 that G3739 sawest G1492 was G2258 and G2532 is G2076 not G3756 and G2532 shall G3195
    ascend G305 of G1537 pit G12 and G2532 go G5217 into G1519 perdition G684 and G2532 dwell G2730 on G1909 earth G1093
    wonder G2296 whose G3739 names G3686 not G3756 written G1125 in G1909 book G975 life G2222 from G575
    foundation G2602 world G2889 behold G991 beast G2342 that G3748 was G2258 and G2532 is G2076 not G3756 yet G2539
    is G2076`,
  'REV 18:1': `And G2532 after G3326 things G5023 saw G1492 another G243 angel G32 come G2597 from G1537 heaven G3772
    having G2192 great G3173 power G1849 and G2532 earth G1093 lightened G5461 with G1537 his G846 glory G1391`,
};

/** The numbers of a verse whose own are wrong, by the place of their token. */
export function rightTags(verse: string, tokens: string[]): Map<number, string> | undefined {
  const words = SLIPPED[verse]?.match(/\w+ G\d+/g);
  if (!words) return undefined;
  const tags = new Map<number, string>();
  let place = -1;
  for (const [word = '', number = ''] of words.map((pair) => pair.split(' '))) {
    place = tokens.indexOf(word, place + 1);
    if (place < 0) throw new Error(`${verse} has no “${word}” there.`);
    tags.set(place, number);
  }
  return tags;
}
