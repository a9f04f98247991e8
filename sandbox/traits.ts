/**
 * Ways in which another platform may answer, each as good as the usual one. `TRAITS=seconds,late npm start` has two of
 * them, `TRAITS=all npm start` all.
 */
const meanings = {
  seconds: "dates have whole seconds",
  offset: "dates are told in another zone",
  trimmed: "texts are stored without blanks around them",
  nulls: "a null in stored JSON is left out",
  silent: "what was done is answered by its id alone",
  refusals: "a refusal has the status 403, an ended session the status 200 and an error",
  pages: "a page has fewer rows than were asked for",
  late: "lists notice a change almost as late as README allows",
  reversed: "lists without an order of their own stand the other way round, files too",
  live: "live events come a second late, and twice; pings have no answer",
  grants: "a grant for an upload ends after a quarter of a minute",
  whole: "a change replaces the record: what it leaves out is emptied",
  plain: "a list without rows is null, and so is an answer that says nothing more than yes",
  unset: "what nobody stored is missing: a text or setting is null, a document has no entry",
  breaks: "stored JSON has line breaks",
  files: "a file has no address until some seconds after it was stored",
  unsaid: "a full page doesn't say whether another one follows",
  errors: "a success has an empty list of errors",
  counts: "one's own messages count as unread until they are read, and each counting is told live",
  ids: "an id that is always known has to be given",
  linked: "what is linked already is refused a second time",
};

export type Trait = keyof typeof meanings;
export const allTraits = Object.keys(meanings) as Trait[];

function readTraits(words = ""): Trait[] {
  if (words === "all") return allTraits;
  return words
    .split(",")
    .filter(Boolean)
    .map((word) => {
      if (!Object.hasOwn(meanings, word))
        throw new Error(`TRAITS knows ${allTraits.join(", ")}, not "${word}"`);
      return word as Trait;
    });
}

/** Those that are on. */
export const traits = new Set(readTraits(process.env.TRAITS));
