/*
 * Asks an outside service for the place of an address, provided that the settings name one.
 */
import { settings } from "../../../core/support/platform/settings";
import { b64decode } from "../../../core/support/texts/texts";

/** What the outside service says of an internet address. It leaves away what it doesn't know. */
export type IpLocation = {
  ip?: string;
  country_name?: string;
  region_name?: string;
  city?: string;
  location?: { languages?: { name?: string }[]; country_flag?: string };
};

export const IpLookup = {
  async lookupInfo(address: string): Promise<IpLocation> {
    // Without a service no request goes out, and callers still get the same shape with the address
    // alone.
    if (!settings.PLACES) return { ip: address };
    const service = b64decode(settings.PLACES);
    const key = encodeURIComponent(b64decode(settings.PLACES_KEY));
    const response = await fetch(`${service}${encodeURIComponent(address)}?access_key=${key}`, {
      mode: "cors",
    });
    // A fetch resolves even with an error status, so this keeps an error's body from passing as a
    // place.
    if (!response.ok) throw new Error(`The place of an address: ${response.status}`);
    return response.json();
  },
};
