import { DataStoreService } from "../../core/server/DataStoreService";
import { Visit } from "../../core/server/Visit";
import { safeParse } from "../../core/support/documents/safeParse";
import { DataSchema } from "./DataSchema";

export type UserDocument = {
  userId: string;
  /** In which it was read. */
  dataStore: DataStoreService;
  schema: DataSchema;
  // biome-ignore lint/suspicious/noExplicitAny: each org designs its documents
  document: Record<string, any>;
};

/** The document that the org keeps about a user, with its schema. Fails when either can't be read. */
export async function loadUserDocument(
  userId: string,
  skipCache = false,
  visit = Visit.now(),
): Promise<UserDocument> {
  return { userId, ...(await loadDocument(`given user [${userId}]`, skipCache, visit)) };
}

/** The same for a query of the data store that selects one person. */
export async function loadDocument(
  query: string,
  skipCache = false,
  visit = Visit.now(),
): Promise<Omit<UserDocument, "userId">> {
  const { dataStore, schema, entries } = await readStore(query, skipCache, visit);
  if (entries.length > 1) console.error(`Multiple datastore entries for ${query}`);
  return { dataStore, schema, document: JSON.parse(entries.at(-1)?.text || "{}") };
}

/** The documents of several users, asked for at once. One that can't be read leaves the others theirs. */
export async function loadUserDocuments(
  userIds: readonly string[],
  visit = Visit.now(),
): Promise<Record<string, Pick<UserDocument, "schema" | "document">>> {
  const { schema, entries, hasMore } = await readStore(`given users [${userIds}]`, false, visit);
  const isAlone = userIds.length === 1;
  const texts = new Map(entries.map(({ userId, text }) => [userId ?? (isAlone && userIds[0]), text]));
  const documents = Object.fromEntries(
    userIds.map((id) => [id, { schema, document: safeParse(texts.get(id), {}) }]),
  );
  // This question has no way to turn a page.
  const missing = userIds.filter((id) => !texts.has(id));
  const isCut = hasMore && missing.length > 0 && missing.length < userIds.length;
  return isCut ? { ...documents, ...(await loadUserDocuments(missing, visit)) } : documents;
}

async function readStore(query: string, skipCache: boolean, visit: Visit) {
  const dataStore = visit.of(DataStoreService.Instance);
  const { data } = await (skipCache ? dataStore.get(query) : dataStore.getCache(query));
  const schema = new DataSchema();
  schema.load(data?.dataSchema?.find(({ entity }) => entity === "graph:user"));
  const { entries, pageInfo } = data?.dataStore ?? {};
  return { dataStore, schema, entries: entries ?? [], hasMore: pageInfo?.hasNextPage };
}
