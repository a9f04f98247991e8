import { getPath } from "../../core/support/documents/paths";
import { DisplayTransform } from "../../expressions/templates/DisplayTransform";

/** What an org says about one value of its members' data documents. */
export type DataDefinition = {
  title?: unknown;
  properties?: Record<string, DataDefinition>;
  default?: unknown;
  template?: string;
  $template?: string;
};

type DataSchemaEntry = {
  id?: string | null;
  entity?: string | null;
  text?: string | null;
  revision?: number | string | null;
  status?: string | null;
};

/** The schema of the documents that an org keeps about its members. */
export class DataSchema {
  schema?: DataSchemaEntry;
  document: DataDefinition = {};

  /** Throws when the entry's text is no JSON. */
  load(schema?: DataSchemaEntry | null): void {
    this.schema = schema ?? { text: "{}" };
    this.document = JSON.parse(this.schema.text || "{}");
  }

  /** The definition at a path such as "about.motto". */
  definitionFor(path: string): DataDefinition {
    const place = path
      .split(".")
      .map((key) => `properties.${key}`)
      .join(".");
    return (getPath(this.document, place) as DataDefinition | undefined) ?? { default: undefined };
  }

  /** The value as its definition's template shows it: "{numeral:0.0} kg". */
  formatAs(value: unknown, definition?: DataDefinition | null): unknown {
    const template = definition?.$template || definition?.template;
    if (!template) return value;
    return template.replace(/\{[^{}]*\}/g, (format) =>
      String(DisplayTransform.applyFormat(format, value) ?? ""),
    );
  }
}
