import { signedOut } from "../server/sessionEvents";
import { hashCode } from "../support/texts";

/**
 * Wiki pages have their pictures inside their texts, as addresses of megabytes. While an admin writes, a short name
 * stands for each that the server has: then a text is read, compared and kept on the device between two letters.
 */
const names = new Map<string, string>();
const addresses = new Map<string, string>();

const embedded = /data:image\/[\w.+-]+;base64,[\w+/=]+/g;
const named = /picture:[\da-f]+-\d+/g;

function nameOf(address: string): string {
  const name = names.get(address) ?? `picture:${hashCode(address)}-${address.length}`;
  // Two pictures of one name would take each other's place.
  if ((addresses.get(name) ?? address) !== address) return address;
  names.set(address, name);
  addresses.set(name, address);
  return name;
}

/** The name, or the same value where it has none. */
export const shortAddress = <Value>(value: Value) => names.get(value as string) ?? value;

export const withoutPictures = (text?: string | null) => text?.replace(embedded, nameOf);

export const withPictures = (text?: string | null) =>
  text?.replace(named, (name) => addresses.get(name) ?? name);

signedOut.listen(() => {
  names.clear();
  addresses.clear();
});
