import { useRef, useState } from "react";
import type { Fields } from "../../../core/saving/mergeFields";
import { saveChanges } from "../../../core/saving/saveChanges";
import { DataStoreService } from "../../../core/server/DataStoreService";
import { Visit } from "../../../core/server/Visit";
import { Log } from "../../../core/support/Log";
import { useLatest } from "../../../core/support/state/useLatest";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import SaveFailed from "../../../ui/notices/SaveFailed";
import { SchemaPaths } from "../../tabs/trees/SchemaPaths";
import SchemaTree from "../../tabs/trees/SchemaTree";

type Change = { path: readonly string[]; value: unknown };

/** The document that the org keeps about a person, whose values can be changed one by one. */
export default function UserDataTab({ userId }: { userId: string }) {
  const loaded = useLatest(() => loadData(userId), [userId]);
  const { data } = loaded;
  /** Shown ahead of the server's answer, and taken back when it refuses. */
  const [changes, setChanges] = useState<readonly Change[]>([]);
  const [failure, setFailure] = useState<Error>();
  /** Saves wait for each other: the next one begins with what this one stores. */
  const latest = useRef<Promise<unknown>>(undefined);
  const withChanges = (document: object) =>
    changes.reduce((tree, { path, value }) => SchemaPaths.setAt(tree, path, value), document);

  async function save(path: readonly string[], value: unknown): Promise<void> {
    const visit = Visit.now();
    const change = { path, value };
    setChanges((all) => [...all, change]);
    setFailure(undefined);
    const settle = (...stored: Change[]) =>
      setChanges((all) => all.flatMap((other) => (other === change ? stored : other)));
    const field = SchemaPaths.pathToQuery(path);
    const valueIn = (document: object): Fields => ({ [field]: SchemaPaths.getAt(document, path) });
    const from = valueIn(withChanges(data!.document));
    const store = () =>
      saveChanges(
        { changes: { [field]: value }, from },
        {
          visit,
          read: async () => valueIn((await loadData(userId, visit)).document),
          write: (_changes, now) =>
            visit.of(DataStoreService.Instance).set(userId, field, JSON.stringify(now[field])),
          fields: [{ path: field, title: path.join(" / ") }],
        },
      );
    const saving = latest.current ? latest.current.then(store, store) : store();
    latest.current = saving;
    try {
      const stored = await saving;
      settle(...(stored ? [{ path, value: stored[field] }] : []));
    } catch (reason) {
      Log.error(reason);
      settle();
      setFailure(reason as Error);
    }
  }

  return (
    <WhenLoaded of={loaded}>
      {({ document, schema }) => (
        <>
          {failure && <SaveFailed failure={failure} />}
          <SchemaTree tree={withChanges(document)} schema={schema} save={save} />
        </>
      )}
    </WhenLoaded>
  );
}

async function loadData(userId: string, visit = Visit.now()): Promise<{ document: object; schema?: object }> {
  const { data } = await visit.of(DataStoreService.Instance).get(`given users [${userId}]`);
  if (!data) throw new Error("No answer");
  const [entry] = data.dataStore?.entries ?? [];
  const schemas = data.dataSchema ?? [];
  const schema = schemas.find(({ id }) => id === entry?.schemaId) ?? schemas[0];
  return {
    document: JSON.parse(entry?.text || "{}"),
    schema: schema?.text ? JSON.parse(schema.text) : undefined,
  };
}
