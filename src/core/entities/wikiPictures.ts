import { say } from "../../locales/say";
import { Refusal } from "../server/Refusal";
import { personForgotten, signedOut } from "../server/sessionEvents";
import { DeviceTable } from "../support/storage/DeviceTable";
import { hashCode } from "../support/texts/texts";
import { unfinishedKey } from "../unfinished/UnfinishedKind";
import { UnfinishedStore } from "../unfinished/UnfinishedStore";

/**
 * Wiki pages have their pictures inside their texts, as addresses of megabytes. While an admin writes, a short name
 * stands for each: then a text is read, compared and kept on the device between two letters.
 */
const names = new Map<string, string>();
const addresses = new Map<string, string>();

const embedded = /data:image\/[\w.+-]+;base64,[\w+/=]+/g;
const named = /picture:[\da-f]+-\d+/g;
/** Where the editor's document and the HTML show a picture. Anywhere else such a name can be a word of the text. */
const shown = /(?:src=|"image":)"(picture:[\da-f]+-\d+)"/g;

function nameOf(address: string): string {
  const name = names.get(address) ?? `picture:${hashCode(address)}-${address.length}`;
  // Two pictures of one name would take each other's place.
  if ((addresses.get(name) ?? address) !== address) return address;
  names.set(address, name);
  addresses.set(name, address);
  return name;
}

type Text = string | null | undefined;

/** Anything but a text stays as it is. */
export const withoutPictures = <Value>(value: Value): Value =>
  typeof value === "string"
    ? ((names.get(value) ?? value.replace(embedded, nameOf)) as Value & string)
    : value;

export const withPictures = (text: Text) => text?.replace(named, (name) => addresses.get(name) ?? name);

/** The names in a text whose pictures this window doesn't know yet. */
export const unknownPictures = (text: Text): string[] =>
  [...(text ?? "").matchAll(shown)].flatMap(([, name]) => (addresses.has(name!) ? [] : [name!]));

/** The pictures of a page's draft: the server may never have had them, or have them no longer. */
type DraftPictures = {
  /** The key of the draft, which owns them. */
  id: string;
  /** Addresses by their names. */
  pictures: Readonly<Record<string, string>>;
};

const table = new DeviceTable<DraftPictures>("pictures");
/** By draft, the names of those that are on the device. */
const kept = new Map<string, readonly string[]>();

const hasDraft = (id: string) => UnfinishedStore.Instance.read(id) !== undefined;

function drop(id: string): void {
  kept.delete(id);
  table.delete(id);
}

export const draftPictures = {
  /** Keeps those of the text on the device as long as the page has a draft. */
  keep(pageId: string, text: string): void {
    const id = unfinishedKey("record", `pages/${pageId}`);
    const all = [...text.matchAll(shown)].map(([, name]) => name!);
    if (!hasDraft(id) || all.every((name) => kept.get(id)?.includes(name))) return;
    // Another window would drop pictures whose draft it can't see.
    UnfinishedStore.Instance.flush();
    kept.set(id, all);
    const known = all.flatMap((name) => (addresses.has(name) ? [[name, addresses.get(name)!]] : []));
    table.put({ id, pictures: Object.fromEntries(known) });
  },

  /** Takes those that an earlier run or another window has kept. */
  async load(): Promise<void> {
    for (const { id, pictures } of await table.read()) {
      if (!hasDraft(id)) drop(id);
      else {
        for (const address of Object.values(pictures)) nameOf(address);
        kept.set(id, Object.keys(pictures));
      }
    }
  },

  /** A name that is stored without its picture would show a broken one for good. */
  async find(texts: readonly Text[]): Promise<void> {
    const areMissing = () => texts.some((text) => unknownPictures(text).length > 0);
    if (areMissing()) await draftPictures.load();
    if (areMissing()) {
      throw new Refusal(
        say(
          "wiki.picture-lost",
          "A picture of this page got lost on this device. Take it out or add it again.",
        ),
      );
    }
  },
};

UnfinishedStore.Instance.listen(() => {
  for (const id of kept.keys()) if (!hasDraft(id)) drop(id);
});
signedOut.listen(() => {
  for (const known of [names, addresses, kept]) known.clear();
});
personForgotten.listen(() => table.clear());
