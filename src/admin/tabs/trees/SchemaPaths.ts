import { getPath, setPath } from "../../../core/support/documents/paths";
import { settledNumber } from "../../../core/support/numbers/numbers";
import { isContainer } from "../../../ui/code/JsonTree";

export type SchemaProperty = {
  type?: string;
  title?: string;
  properties?: Record<string, SchemaProperty>;
  $comment?: string;
  $capture?: { as?: string };
  $display?: { as?: string };
};

type Keys = readonly string[];
type Frame = { [key: string]: Frame | string | undefined };

const plainTypes = ["string", "number", "integer", "boolean", "array"];

const placeOf = (path: Keys) => path.map((key) => `["${key}"]`).join("");

/** What the trees read from JSON schemas. */
export const SchemaPaths = {
  /** The keys that a document of this schema has, without values or with the names of their types. */
  buildFrame(schema: unknown, withTypes = false): Frame {
    const properties = isContainer(schema) ? (schema as SchemaProperty).properties : undefined;
    return Object.fromEntries(
      Object.entries(properties ?? {}).map(([key, property]) => {
        const isPlain = plainTypes.includes(property?.type ?? "");
        if (!isPlain) return [key, SchemaPaths.buildFrame(property, withTypes)];
        return [key, withTypes ? property.type : undefined];
      }),
    );
  },

  /** Where a schema describes the document's value at these keys. */
  pathToSchema: (path: Keys): string => `properties.${path.join(".properties.")}`,

  /** The keys as the stored documents of members are asked for them. */
  pathToQuery: (path: Keys): string => `$.${path.join(".")}`,

  getAt: (document: object, path: Keys): unknown => getPath(document, placeOf(path)),

  /** The document with another value at these keys. */
  setAt: <Document>(document: Document, path: Keys, value: unknown): Document =>
    setPath(document, placeOf(path), value),

  /** The type that a value has, also after a change: the schema's, or else that of what is stored. */
  typeOf(value: unknown, node?: SchemaProperty): string {
    if (isContainer(value)) return "object";
    return node?.type ?? (value === null ? "string" : typeof value);
  },

  /** What was typed as a value of this type: null when nothing is left, undefined when it is none. */
  readAs(type: string, text: string): unknown {
    switch (type) {
      case "object":
      case "array":
        return text.trim() ? parsed(text) : null;
      case "number":
      case "integer":
        return text.trim() ? numberIn(text) : null;
      case "boolean":
        return { true: true, false: false, "": null }[text.trim().toLowerCase()];
      default:
        return text;
    }
  },
};

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

function numberIn(text: string): number | undefined {
  const number = Number(settledNumber(text));
  return Number.isFinite(number) ? number : undefined;
}
