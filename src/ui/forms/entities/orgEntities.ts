/*
 * Supplies the GraphQL queries with which form fields list an org's trackers, program kinds and
 * layouts. Each class only names its path and its queries, and leaves the requests to
 * `AdminDataService`. Callers reach a service through its `Instance` getter. Layouts have two
 * queries, a light one for lists and a full one that brings the documents too.
 */
import { AdminDataService } from "../../../core/server/AdminDataService";
import { adminGraphql } from "../../../core/server/graphql";
import { instanceOf } from "../../../core/server/instanceOf";

/** The org's entities as form fields offer them; screens that edit them have services of their own. */

export class TrackerChoices extends AdminDataService {
  override readonly path = "trackers";
  override readonly listQuery = adminGraphql(`
    query trackerChoices($org: Uuid!) {
      trackers(org: $org) { name displayName handle id icon color status }
    }
  `);

  /**
   * A getter asks `instanceOf` on access, so loading this module creates no service.
   */
  static get Instance() {
    return instanceOf(TrackerChoices);
  }
}

export class ProgramKindChoices extends AdminDataService {
  override readonly path = "programKinds";
  override readonly listQuery = adminGraphql(`
    query programKindChoices($org: Uuid!) {
      programKinds(org: $org) { name id handle status document duration color sku createdAt updatedAt }
    }
  `);

  static get Instance() {
    return instanceOf(ProgramKindChoices);
  }
}

export class LayoutChoices extends AdminDataService {
  override readonly path = "layouts";
  override readonly listQuery = adminGraphql(`
    query layoutChoices($org: Uuid!, $query: String) {
      layouts(org: $org, query: $query) { name id kind location status classification builder handle }
    }
  `);
  /**
   * Asks for all that `listQuery` does and adds the document, the timestamps and the order. Both
   * answer under `layouts`, so a caller can switch between them and read the result in the same
   * way.
   */
  override readonly itemQuery = adminGraphql(`
    query layoutDocuments($org: Uuid!, $query: String) {
      layouts(org: $org, query: $query) {
        name id kind location status classification builder handle document createdAt updatedAt order
      }
    }
  `);

  static get Instance() {
    return instanceOf(LayoutChoices);
  }

  /**
   * Passes only `query`; the `$org` that the GraphQL text requires is not given here but left to
   * the base class.
   */
  loadLayouts(query: string) {
    return this.queryNoUpdate(this.listQuery, { query });
  }

  /**
   * The same call with the heavier query, for callers that need `document`; results of
   * `loadLayouts` don't have that field.
   */
  loadLayoutsFull(query: string) {
    return this.queryNoUpdate(this.itemQuery, { query });
  }
}
