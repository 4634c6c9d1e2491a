// Code, name, language, and where its capital lies. The ids are the places in this list, so new ones come last.
export const COUNTRIES = `AR Argentina es -34.6 -58.4|AU Australia en -35.3 149.1|AT Austria de 48.2 16.4|AZ Azerbaijan az 40.4 49.9|BE Belgium nl 50.8 4.4
BR Brazil pt -15.8 -47.9|BG Bulgaria bg 42.7 23.3|CA Canada en 45.4 -75.7|CL Chile es -33.4 -70.7|CN China zh 39.9 116.4
CO Colombia es 4.7 -74.1|HR Croatia sh 45.8 16.0|CZ Czechia cs 50.1 14.4|DK Denmark da 55.7 12.6|EG Egypt ar 30.0 31.2
FI Finland fi 60.2 24.9|FR France fr 48.9 2.4|DE Germany de 52.5 13.4|GR Greece el 38.0 23.7|HU Hungary hu 47.5 19.0
IN India hi 28.6 77.2|ID Indonesia in -6.2 106.8|IE Ireland en 53.3 -6.3|IT Italy it 41.9 12.5|JP Japan ja 35.7 139.7
KZ Kazakhstan ru 51.2 71.4|MX Mexico es 19.4 -99.1|MA Morocco ar 34.0 -6.8|NL Netherlands nl 52.4 4.9|NG Nigeria en 9.1 7.4
NO Norway no 59.9 10.8|PL Poland pl 52.2 21.0|PT Portugal pt 38.7 -9.1|RO Romania ro 44.4 26.1|SA Saudi_Arabia ar 24.7 46.7
SN Senegal fr 14.7 -17.5|RS Serbia sh 44.8 20.5|KR South_Korea ko 37.6 127.0|ES Spain es 40.4 -3.7|SE Sweden sv 59.3 18.1
CH Switzerland de 46.9 7.4|TR Türkiye tr 39.9 32.9|UA Ukraine uk 50.5 30.5|GB United_Kingdom en 51.5 -0.1|US United_States en 38.9 -77.0`
  .split(/[|\n]/)
  .map((line, index) => {
    const [countryCode, name, languageCode, lat, lon] = line.split(' ');
    const flagName = countryCode.toLowerCase();
    return { id: index + 1, name: name.replace('_', ' '), countryCode, languageCode, flagName, lat: Number(lat), lon: Number(lon) };
  });

// Where people talk who have nothing else in common. Europe's countries share a room: see Country::IsEuCountry.
export const EARTH = { id: 'earth' };
const EUROPE = { id: 'europe' };
const EUROPEAN = 'AL AD AT BA BE BG CH CZ DE DK EE ES FI FR GB GR HR HU IE IS IT LI LT LU LV MC MD ME MK MT NL NO PL PT RO RS SE SI SK SM UA VA XK'.split(' ');

export function findChatCountry(countryId) {
  const country = COUNTRIES.find(({ id }) => id === countryId);
  return EUROPEAN.includes(country?.countryCode) ? EUROPE : country;
}
