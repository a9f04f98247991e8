/** The places of each region, in the order in which they are offered. */
const places = {
  Africa: `
    Algiers Cairo Casablanca Harare Johannesburg Monrovia Nairobi
  `,
  America: `
    Argentina/Buenos_Aires Bogota Caracas Chicago Chihuahua Denver Godthab Guatemala Guyana Halifax
    Indiana/Indianapolis Juneau La_Paz Lima Los_Angeles Mazatlan Mexico_City Monterrey Montevideo
    New_York Phoenix Regina Santiago Sao_Paulo St_Johns Tijuana
  `,
  Asia: `
    Almaty Baghdad Baku Bangkok Chongqing Colombo Dhaka Hong_Kong Irkutsk Jakarta Jerusalem Kabul
    Kamchatka Karachi Kathmandu Kolkata Krasnoyarsk Kuala_Lumpur Kuwait Magadan Muscat Novosibirsk
    Rangoon Riyadh Seoul Shanghai Singapore Taipei Tashkent Tbilisi Tehran Tokyo Ulaanbaatar Urumqi
    Vladivostok Yakutsk Yekaterinburg Yerevan
  `,
  Atlantic: `
    Azores Cape_Verde South_Georgia
  `,
  Australia: `
    Adelaide Brisbane Darwin Hobart Melbourne Perth Sydney
  `,
  Etc: `
    UTC
  `,
  Europe: `
    Amsterdam Athens Belgrade Berlin Bratislava Brussels Bucharest Budapest Copenhagen Dublin
    Helsinki Istanbul Kiev Lisbon Ljubljana London Madrid Minsk Moscow Paris Prague Riga Rome
    Sarajevo Skopje Sofia Stockholm Tallinn Vienna Vilnius Warsaw Zagreb
  `,
  Pacific: `
    Apia Auckland Chatham Fakaofo Fiji Guadalcanal Guam Honolulu Majuro Noumea Pago_Pago
    Port_Moresby Tongatapu Midway
  `,
};

const regions = Object.entries(places).map(
  ([region, names]) =>
    [
      region,
      names
        .trim()
        .split(/\s+/)
        .map((name) => `${region}/${name}`),
    ] as const,
);

/** The time zones that forms offer, by their names in the IANA database. */
export const TimeZoneTable = {
  list: regions.flatMap(([, zones]) => zones),

  getGroupedList: (): Record<string, string[]> => Object.fromEntries(regions),
};
