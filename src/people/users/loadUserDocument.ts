import { DataStoreService } from "../../core/server/DataStoreService";
import { DataSchema } from "./DataSchema";

export type UserDocument = {
  userId: string;
  dataStore: DataStoreService;
  schema: DataSchema;
  // biome-ignore lint/suspicious/noExplicitAny: each org designs its documents
  document: Record<string, any>;
};

/** The document that the org keeps about a user, with its schema. Fails when either can't be read. */
export async function loadUserDocument(userId: string, skipCache = false): Promise<UserDocument> {
  return { userId, ...(await loadDocument(`given user [${userId}]`, skipCache)) };
}

/** The same for a query of the data store that selects one person. */
export async function loadDocument(query: string, skipCache = false): Promise<Omit<UserDocument, "userId">> {
  const dataStore = new DataStoreService();
  const { data } = await (skipCache ? dataStore.get(query) : dataStore.getCache(query));
  const entries = data?.dataStore?.entries ?? [];
  if (entries.length > 1) console.error(`Multiple datastore entries for ${query}`);
  const schema = new DataSchema();
  schema.load(data?.dataSchema?.find(({ entity }) => entity === "graph:user"));
  return { dataStore, schema, document: JSON.parse(entries.at(-1)?.text || "{}") };
}
