import { safeParse } from "../../core/support/documents/safeParse";

export type PhoneFavorite = {
  /** The number, as the contact holds it. */
  address: string;
  /** "work", "home", "mobile" or another word of the address book. */
  phoneType: string;
  name: string;
};

/** What can't be read is no favourite. */
export function readFavorites(text?: string | null): PhoneFavorite[] {
  const list: unknown = safeParse(text);
  if (!Array.isArray(list)) return [];
  return list.filter((entry) => typeof entry?.address === "string");
}

export const writeFavorites = (list: readonly PhoneFavorite[]): string =>
  JSON.stringify(list.map(({ address, phoneType, name }) => ({ address, phoneType, name })));
