import { AdminDataService } from "../server/AdminDataService";
import type { Reply } from "../server/GraphClient";
import type { ReadOptions } from "../server/GraphEndpoint";
import { adminGraphql, type ResultOf } from "../server/graphql";
import { instanceOf } from "../server/instanceOf";

const list = adminGraphql(`
  query layouts($org: Uuid!, $query: String) {
    layouts(org: $org, query: $query) {
      id
      name
      kind
      location
      status
      classification
      builder
      handle
    }
  }
`);

const item = adminGraphql(`
  query layout($org: Uuid!, $query: String) {
    layouts(org: $org, query: $query) {
      id
      name
      document
      kind
      location
      handle
      createdAt
      updatedAt
      order
      status
      classification
      builder
    }
  }
`);

/** An org's layouts, for those who write them. */
export class LayoutService extends AdminDataService {
  override readonly path = "layouts";
  override readonly listQuery = list;
  override readonly itemQuery = item;

  override readonly createString = adminGraphql(`
    mutation createLayout($org: Uuid!, $kind: String) {
      createLayout(org: $org, kind: $kind)
    }
  `);

  override readonly updateString = adminGraphql(`
    mutation updateLayout(
      $org: Uuid!
      $id: Uuid!
      $name: String
      $document: String
      $status: String
      $kind: String
      $location: String
      $order: Int
      $handle: String
      $classification: String
      $builder: String
    ) {
      updateLayout(
        org: $org
        id: $id
        name: $name
        document: $document
        status: $status
        kind: $kind
        location: $location
        order: $order
        handle: $handle
        classification: $classification
        builder: $builder
      )
    }
  `);

  override readonly deleteString = adminGraphql(`
    mutation deleteLayout($org: Uuid!, $id: Uuid!) {
      deleteLayout(org: $org, id: $id) {
        result
      }
    }
  `);

  static get Instance(): LayoutService {
    return instanceOf(LayoutService);
  }

  /** Asks anew each time: the cache takes half a second for thousands of them. */
  loadLayouts(query: string): Promise<Reply<ResultOf<typeof list>>> {
    return this.queryNoUpdate(list, { query }, { fetchPolicy: "no-cache" });
  }

  /** With their documents. */
  loadLayoutsFull(query: string, options?: ReadOptions): Promise<Reply<ResultOf<typeof item>>> {
    return this.queryNoUpdate(item, { query }, options);
  }
}
