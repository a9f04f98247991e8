/*
 * Asks the server for an org's trackers and works out the options that hold for one of them.
 * Options come from the tracker's schema, with the tracker's own body setting filling the gap
 * where the schema has none.
 */
import { graphql } from "../../core/server/graphql";
import { instanceOf } from "../../core/server/instanceOf";
import { UserDataService } from "../../core/server/UserDataService";
import type { BodyRequirement } from "./BodyRequirement";
import type { Tracker } from "./Tracker";
import type { TrackerOptions } from "./TrackerOptions";

/** The org's trackers as members use them. */
export class TrackerService extends UserDataService {
  override readonly listQuery = graphql(`
    query trackers($org: Uuid!) {
      trackers(org: $org) {
        name
        displayName
        id
        icon
        color
        handle
      }
    }
  `);

  /**
   * Unlike the list, this asks for schemaText, from which `Tracker.schema` and thus the options
   * are read.
   */
  override readonly itemQuery = graphql(`
    query tracker($org: Uuid!, $query: String) {
      trackers(org: $org, query: $query) {
        name
        displayName
        id
        icon
        status
        color
        handle
        displayFormat
        serviceName
        description
        schemaText
        createdAt
        updatedAt
      }
    }
  `);

  static get Instance(): TrackerService {
    return instanceOf(TrackerService);
  }

  static options(tracker?: Tracker | null): TrackerOptions | undefined {
    if (!tracker) return undefined;
    const { $options } = tracker.schema;
    // The schema's body wins, even when it is "none".
    if (!tracker.hasBody || $options?.body) return $options;
    // A copy, because trackers with the same schema text share one cached schema; writing the body
    // into it would change the options of them all.
    return { ...$options, body: tracker.hasBody as BodyRequirement };
  }

  /** Schemas write truth values as texts, too. */
  static Normalize<Value>(value: Value): Value | boolean {
    if (value === "true") return true;
    return value === "false" ? false : value;
  }
}
