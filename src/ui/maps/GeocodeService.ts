import { settings } from "../../core/support/platform/settings";

type GeocodeResult = { lat: number; lng: number; formatted: string };

type Answer = {
  results?: { formatted_address: string; geometry: { location: { lat: number; lng: number } } }[];
};

/** Finds where an address is. */
export class GeocodeService {
  /** Nothing when the address leads nowhere; it rejects when nobody could be asked. */
  async getLocation(address: string): Promise<GeocodeResult | null> {
    const query = new URLSearchParams({ address, key: settings.MAPS_KEY });
    const response = await fetch(`${settings.GEOCODING}?${query}`, { mode: "cors" });
    const answer: Answer = await response.json();
    const first = answer.results?.[0];
    if (!first) return null;
    const { lat, lng } = first.geometry.location;
    return { lat, lng, formatted: first.formatted_address };
  }
}
