export type MessageCatalogue = Record<string, string>;

const catalogues = import.meta.glob<MessageCatalogue>("./*.json", { import: "default" });

/** The texts of one language. A code without a catalogue has none of its own. */
export async function loadCatalogue(code: string): Promise<MessageCatalogue> {
  return (await catalogues[`./${code}.json`]?.()) ?? {};
}
