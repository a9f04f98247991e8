import { grouped } from "../../core/support/documents/grouped";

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

const list = Object.entries(places).flatMap(([region, names]) =>
  names
    .trim()
    .split(/\s+/)
    .map((name) => `${region}/${name}`),
);

/** The one name by which the browser knows a zone that has several. */
function browserName(zone: string): string | undefined {
  try {
    return Intl.DateTimeFormat("en", { timeZone: zone }).resolvedOptions().timeZone;
  } catch {
    return undefined;
  }
}

/** The time zones that forms offer, by their names in the IANA database. */
export const TimeZoneTable = {
  list,

  /** The offered name of a zone: devices say "UTC" and "Asia/Calcutta" for Etc/UTC and Asia/Kolkata. */
  find(zone: string): string | undefined {
    if (list.includes(zone)) return zone;
    const name = browserName(zone);
    return name && list.find((offered) => browserName(offered) === name);
  },

  /** The zones of each region, behind them those of `more` that the list lacks. */
  getGroupedList: (more: readonly string[] = []): Record<string, string[]> =>
    Object.fromEntries(grouped([...new Set([...list, ...more])], (zone) => zone.split("/")[0]!)),
};
