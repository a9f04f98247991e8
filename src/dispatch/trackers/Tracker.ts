import { TransportModel } from "../../core/server/TransportModel";
import { getPath, resolveJsonPath } from "../../core/support/documents/paths";
import { safeParse } from "../../core/support/documents/safeParse";
import { isUuid } from "../../core/support/records/ids";
import { RuleEngine } from "../../expressions/conditions/RuleEngine";
import { TrackerAttribute } from "./TrackerAttribute";
import type { TrackerProperty, TrackerSchema } from "./TrackerSchema";
import { trackerSchemaShape } from "./trackerSchemaShape";

/** What the choice of a layout page depends on. */
type LayoutContext = { userId?: string | null; values?: object | null; attachments?: unknown[] | null };

/** A post type of the org: a kind of dispatch whose entries carry the values that its schema describes. */
export class Tracker extends TransportModel {
  name = "---";
  id = "---";
  icon = "---";
  status?: string | null;
  color?: string | null;
  handle?: string | null;
  /** Template of an entry's display line. */
  displayFormat?: string | null;
  displayName?: string | null;
  description?: string | null;
  createdAt?: string | null;
  updatedAt?: string | null;
  /** JSON text of the schema. */
  schemaText?: string | null;
  /** Only admins' trackers have it: the body option where the schema has none. */
  declare hasBody?: string | null;

  get schema(): TrackerSchema {
    return readSchema(this.schemaText, this.name);
  }

  static getAttr(attribute: TrackerAttribute, property?: TrackerProperty | null): unknown {
    if (!Object.hasOwn(TrackerAttribute, attribute)) return "";
    const { key, standard } = TrackerAttribute[attribute];
    return getPath(property, key) ?? standard;
  }

  /** The page that shows, takes or introduces an entry in place of the tracker's own display, if there is one. */
  static getLayoutId(
    kind: "display" | "entry" | "welcome",
    schema?: TrackerSchema | null,
    dispatch?: LayoutContext | null,
  ): string | undefined {
    const { id, condition } = schema?.$options?.[`${kind}Layout`] ?? {};
    if (!id) return undefined;
    const isUsed = RuleEngine.run(condition, { dispatch, userId: dispatch?.userId });
    if (!isUsed) return undefined;
    return isUuid(id) ? id : (resolveJsonPath(id, dispatch?.values) ?? undefined);
  }
}

const schemas = new Map<string, TrackerSchema>();

/** Every card of a feed asks for the schema of its entry, so each text is read and checked once. */
function readSchema(text: string | null | undefined, name: string): TrackerSchema {
  const key = text ?? "";
  let schema = schemas.get(key);
  if (!schema) {
    const read = trackerSchemaShape(safeParse(text), `Schema of ${name}`);
    const description = read?.description || read?.$options?.description;
    schema = { ...read, description, properties: read?.properties ?? {} };
    if (schemas.size > 200) schemas.clear();
    schemas.set(key, schema);
  }
  return schema;
}
