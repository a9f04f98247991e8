export type MessageCatalogue = Record<string, string>;

const catalogues = import.meta.glob<MessageCatalogue>("./**/*.json", { import: "default" });

/**
 * The texts of one language: the platform's, whose ids are fixed, and from `own/` those that only this client has or
 * says better. A code without a catalogue has none.
 */
export async function loadCatalogue(code: string): Promise<MessageCatalogue> {
  const [own, common] = await Promise.all([
    catalogues[`./own/${code}.json`]?.(),
    catalogues[`./${code}.json`]?.(),
  ]);
  return { ...common, ...own };
}
