/** Where people signed in from. Each time zone of the demo has an address of its own, which leads back to its place. */
const countries: Record<string, string> = {
  "Africa/Accra": "GH",
  "Africa/Casablanca": "MA",
  "Africa/Johannesburg": "ZA",
  "Africa/Lagos": "NG",
  "Africa/Nairobi": "KE",
  "America/Bogota": "CO",
  "America/Chicago": "US",
  "America/Denver": "US",
  "America/Los_Angeles": "US",
  "America/New_York": "US",
  "America/Sao_Paulo": "BR",
  "Asia/Dubai": "AE",
  "Asia/Jerusalem": "IL",
  "Asia/Kolkata": "IN",
  "Asia/Riyadh": "SA",
  "Asia/Seoul": "KR",
  "Asia/Singapore": "SG",
  "Asia/Tokyo": "JP",
  "Australia/Sydney": "AU",
  "Europe/Amsterdam": "NL",
  "Europe/Belgrade": "RS",
  "Europe/Berlin": "DE",
  "Europe/Brussels": "BE",
  "Europe/Budapest": "HU",
  "Europe/Copenhagen": "DK",
  "Europe/Dublin": "IE",
  "Europe/Helsinki": "FI",
  "Europe/Lisbon": "PT",
  "Europe/London": "GB",
  "Europe/Madrid": "ES",
  "Europe/Oslo": "NO",
  "Europe/Paris": "FR",
  "Europe/Prague": "CZ",
  "Europe/Rome": "IT",
  "Europe/Sofia": "BG",
  "Europe/Stockholm": "SE",
  "Europe/Vienna": "AT",
  "Europe/Warsaw": "PL",
  "Europe/Zagreb": "HR",
  "Europe/Zurich": "CH",
};
const timezones = Object.keys(countries);
const names = new Intl.DisplayNames("en", { type: "region" });
const languages = new Intl.DisplayNames("en", { type: "language" });

/** Of nobody in particular: addresses that are kept for examples. */
const network = "198.51.100.";

function placeOf(timezone: string) {
  const [region = "", city = ""] = timezone.replaceAll("_", " ").split("/");
  return { region, city, country: countries[timezone]! };
}

/** What the platform knows of the place where somebody signed in last. */
export function signInPlace(timezone: string) {
  if (!countries[timezone]) return { currentSignInIp: "localhost" };
  const { region, city, country } = placeOf(timezone);
  return {
    currentSignInIp: `${network}${timezones.indexOf(timezone) + 1}`,
    locationCity: city,
    locationRegion: region,
    locationCountry: names.of(country),
  };
}

/** Stands in for the outside service that knows where an address is. */
export function lookUpAddress(ip: string) {
  const timezone = ip.startsWith(network) && timezones[Number(ip.slice(network.length)) - 1];
  if (!timezone) return { ip };
  const { region, city, country } = placeOf(timezone);
  const language = new Intl.Locale(`und-${country}`).maximize().language;
  return {
    ip,
    country_name: names.of(country),
    region_name: region,
    city,
    location: { languages: [{ code: language, name: languages.of(language) }] },
  };
}
