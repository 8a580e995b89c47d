/** As sports tables write them. Many phones know no names of countries themselves. */
const NAMES = `
ad Andorra; ae United Arab Emirates; af Afghanistan; ag Antigua and Barbuda; ai Anguilla; al Albania; am Armenia
ao Angola; ar Argentina; as American Samoa; at Austria; au Australia; aw Aruba; ax Åland Islands; az Azerbaijan
ba Bosnia and Herzegovina; bb Barbados; bd Bangladesh; be Belgium; bf Burkina Faso; bg Bulgaria; bh Bahrain
bi Burundi; bj Benin; bl Saint Barthélemy; bm Bermuda; bn Brunei; bo Bolivia; bq Caribbean Netherlands; br Brazil
bs Bahamas; bt Bhutan; bw Botswana; by Belarus; bz Belize; ca Canada; cd DR Congo; cf Central African Republic
cg Congo; ch Switzerland; ci Côte d'Ivoire; ck Cook Islands; cl Chile; cm Cameroon; cn China; co Colombia
cr Costa Rica; cu Cuba; cv Cape Verde; cw Curaçao; cy Cyprus; cz Czechia; de Germany; dj Djibouti; dk Denmark
dm Dominica; do Dominican Republic; dz Algeria; ec Ecuador; ee Estonia; eg Egypt; er Eritrea; es Spain; et Ethiopia
fi Finland; fj Fiji; fk Falkland Islands; fm Micronesia; fo Faroe Islands; fr France; ga Gabon; gb Great Britain
gd Grenada; ge Georgia; gf French Guiana; gg Guernsey; gh Ghana; gi Gibraltar; gl Greenland; gm Gambia; gn Guinea
gp Guadeloupe; gq Equatorial Guinea; gr Greece; gt Guatemala; gu Guam; gw Guinea-Bissau; gy Guyana; hk Hong Kong
hn Honduras; hr Croatia; ht Haiti; hu Hungary; id Indonesia; ie Ireland; il Israel; im Isle of Man; in India; iq Iraq
ir Iran; is Iceland; it Italy; je Jersey; jm Jamaica; jo Jordan; jp Japan; ke Kenya; kg Kyrgyzstan; kh Cambodia
ki Kiribati; km Comoros; kn Saint Kitts and Nevis; kp North Korea; kr South Korea; kw Kuwait; ky Cayman Islands
kz Kazakhstan; la Laos; lb Lebanon; lc Saint Lucia; li Liechtenstein; lk Sri Lanka; lr Liberia; ls Lesotho
lt Lithuania; lu Luxembourg; lv Latvia; ly Libya; ma Morocco; mc Monaco; md Moldova; me Montenegro; mf Saint Martin; mg Madagascar
mh Marshall Islands; mk North Macedonia; ml Mali; mm Myanmar; mn Mongolia; mo Macao; mp Northern Mariana Islands
mq Martinique; mr Mauritania; ms Montserrat; mt Malta; mu Mauritius; mv Maldives; mw Malawi; mx Mexico; my Malaysia
mz Mozambique; na Namibia; nc New Caledonia; ne Niger; ng Nigeria; ni Nicaragua; nl Netherlands; no Norway; np Nepal
nr Nauru; nu Niue; nz New Zealand; om Oman; pa Panama; pe Peru; pf French Polynesia; pg Papua New Guinea
ph Philippines; pk Pakistan; pl Poland; pr Puerto Rico; ps Palestine; pt Portugal; pw Palau; py Paraguay; qa Qatar
re Réunion; ro Romania; rs Serbia; ru Russia; rw Rwanda; sa Saudi Arabia; sb Solomon Islands; sc Seychelles; sd Sudan
se Sweden; sg Singapore; sh Saint Helena; si Slovenia; sk Slovakia; sl Sierra Leone; sm San Marino; sn Senegal
so Somalia; sr Suriname; ss South Sudan; st São Tomé and Príncipe; sv El Salvador; sx Sint Maarten; sy Syria
sz Eswatini; tc Turks and Caicos Islands; td Chad; tg Togo; th Thailand; tj Tajikistan; tl Timor-Leste
tm Turkmenistan; tn Tunisia; to Tonga; tp Timor-Leste; tr Türkiye; tt Trinidad and Tobago; tv Tuvalu
tw Chinese Taipei; tz Tanzania; ua Ukraine; ug Uganda; us United States; uy Uruguay; uz Uzbekistan; va Vatican City
vc Saint Vincent and the Grenadines; ve Venezuela; vg British Virgin Islands; vi US Virgin Islands; vn Vietnam
vu Vanuatu; ws Samoa; xk Kosovo; ye Yemen; za South Africa; zm Zambia; zw Zimbabwe
gb-eng England; gb-sct Scotland; gb-wls Wales; gb-nir Northern Ireland
`;

/**
 * Built once, when the module loads, from the table above. The keys are lower-case codes, so a
 * caller has to lower its code first, as tennisCountryName does. If a code stood in the table
 * twice, the later name would win. Two codes may share a name, as tl and tp do. A test pins the
 * number of entries and has to change with the table.
 */
export const COUNTRY_NAMES: ReadonlyMap<string, string> = new Map(
  NAMES.split(/[;\n]/).flatMap((text) => {
    // Splitting at the semicolons leaves a blank in front of most entries. It has to go before the
    // search below: in " bb Barbados" the first blank would be at 0 and the code would come out
    // empty.
    const entry = text.trim();
    // Only the first blank divides, since names contain blanks too: "ae United Arab Emirates"
    // gives "ae" and "United Arab Emirates". An entry must therefore begin with its code and one
    // blank, and no name may contain a semicolon.
    const blank = entry.indexOf(' ');
    // The table starts and ends with a line break, so the split yields empty pieces. An empty
    // array makes flatMap drop them; otherwise the map would get an entry without a code. "as
    // const" makes each pair a tuple, which the Map constructor needs for its types.
    return entry ? [[entry.slice(0, blank), entry.slice(blank + 1)] as const] : [];
  }),
);
