import type english from "./en.json";

/** A text that the catalogues have, so that nothing has to stand beside its id. */
export type TextId = keyof typeof english;

/** How such an id goes on after a beginning. */
export type TextIdAfter<Beginning extends string> = TextId extends infer Id
  ? Id extends `${Beginning}${infer Rest}`
    ? Rest
    : never
  : never;

/** What people read as the name of something that is described by data. Other texts have their English beside the id. */
export type Named = { resource?: TextId; title?: string } | { resource: string; title: string };
