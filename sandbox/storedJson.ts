import { traits } from "./traits";

type Fields = [name: string, value: unknown][];
type Arrange = (fields: Fields) => Fields;

const shorterFirst: Arrange = (fields) =>
  fields.sort(([one], [other]) => one.length - other.length || (one < other ? -1 : 1));

const comma = traits.has("breaks") ? " ,\n  " : ", ";

/** With blanks after the signs: the same in other letters. */
function textOf(value: unknown, arrange: Arrange): string {
  if (Array.isArray(value)) return `[${value.map((part) => textOf(part, arrange)).join(comma)}]`;
  if (typeof value !== "object" || value === null) return JSON.stringify(value);
  const fields = Object.entries(value).filter(([, inner]) => inner !== null || !traits.has("nulls"));
  return `{${arrange(fields)
    .map(([name, inner]) => `${JSON.stringify(name)}: ${textOf(inner, arrange)}`)
    .join(comma)}}`;
}

function writer(arrange: Arrange) {
  const written = new Map<string, string>();
  return (text: string): string => {
    if (!/^\s*[[{]/.test(text)) return text;
    // Thousands of entries carry the settings of one tracker.
    const known = written.get(text);
    if (known !== undefined) return known;
    if (written.size === 1000) written.clear();
    try {
      written.set(text, textOf(JSON.parse(text), arrange));
    } catch {
      written.set(text, text);
    }
    return written.get(text)!;
  };
}

/** A document as a database gives it back: forms and lists stand in the order of its names. */
export const storedDocument = writer((fields) => fields);

/** Values as a database gives them back that keeps no order of their names. */
export const storedValues = writer(shorterFirst);
