import type { Reply } from "./GraphClient";
import { graphql, type ResultOf } from "./graphql";
import { instanceOf } from "./instanceOf";
import { UserDataService } from "./UserDataService";

const updateDataStore = graphql(`
  mutation updateDataStore($org: Uuid!, $entityId: Uuid!, $path: String!, $data: String!) {
    updateDataStore(org: $org, identifier: "graph:user", entityId: $entityId, path: $path, data: $data)
  }
`);

const updateDataStoreList = graphql(`
  mutation updateDataStoreList($org: Uuid!, $entityId: Uuid!, $tuples: [JsonUpdate!]!) {
    updateDataStoreList(org: $org, identifier: "graph:user", entityId: $entityId, updates: $tuples) {
      result
      records
    }
  }
`);

/** A place in a person's document, and the JSON text to write there. */
export type JsonUpdate = { path: string; value: string };

/** The JSON document that an org keeps for each person. */
export class DataStoreService extends UserDataService {
  override readonly itemQuery = graphql(`
    query dataStore($org: Uuid!, $query: String!) {
      dataStore(org: $org, query: $query) {
        pageInfo {
          priorCursor
          startCursor
          endCursor
          hasNextPage
          hasPriorPage
          count
        }
        entries {
          id
          text
          userId
          updatedAt
          createdAt
          schemaRevision
          schemaId
        }
        elapsedTime
      }
      dataSchema(org: $org, schema: "graph:user") {
        id
        entity
        text
        revision
        status
      }
    }
  `);

  static get Instance(): DataStoreService {
    return instanceOf(DataStoreService);
  }

  set(entityId: string, path: string, data: string): Promise<Reply<ResultOf<typeof updateDataStore>>> {
    return this.mutateNoRefetch({ entityId, path, data }, updateDataStore);
  }

  get(query: string) {
    return this.singleNoCache({ query }, undefined, this.itemQuery);
  }

  /** One value of a document. It comes as a record with the document's id: kept, it would take the document's place. */
  getPart(query: string) {
    return this.query(this.itemQuery, { query }, { fetchPolicy: "no-cache" });
  }

  getCache(query: string) {
    return this.single({ query }, undefined, this.itemQuery);
  }

  setUpdates(entityId: string, tuples: JsonUpdate[]): Promise<Reply<ResultOf<typeof updateDataStoreList>>> {
    const changed = { org: this.org, query: `given users [${entityId}]` };
    return this.mutate({ entityId, tuples }, updateDataStoreList, this.itemQuery, changed);
  }

  /** Writes values as they are, each at its path. */
  setTuples(
    entityId: string,
    tuples: [path: string, value: unknown][],
  ): Promise<Reply<ResultOf<typeof updateDataStoreList>>> {
    return this.setUpdates(
      entityId,
      tuples.map(([path, value]) => ({ path, value: JSON.stringify(value) })),
    );
  }
}
