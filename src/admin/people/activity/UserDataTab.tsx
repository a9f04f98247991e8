import { useState } from "react";
import { DataStoreService } from "../../../core/server/DataStoreService";
import { Log } from "../../../core/support/Log";
import { useLatest } from "../../../core/support/useLatest";
import SaveFailed from "../../../ui/components/SaveFailed";
import WhenLoaded from "../../../ui/components/WhenLoaded";
import { SchemaPaths } from "../../tabs/trees/SchemaPaths";
import SchemaTree from "../../tabs/trees/SchemaTree";

type Change = { path: readonly string[]; value: unknown };

/** The document that the org keeps about a person, whose values can be changed one by one. */
export default function UserDataTab({ userId }: { userId: string }) {
  const stored = useLatest(() => loadData(userId), [userId]);
  /** Shown ahead of the server's answer, and taken back when it refuses. */
  const [changes, setChanges] = useState<readonly Change[]>([]);
  const [failure, setFailure] = useState<Error>();

  async function save(path: readonly string[], value: unknown): Promise<void> {
    const change = { path, value };
    setChanges((all) => [...all, change]);
    setFailure(undefined);
    try {
      const place = SchemaPaths.pathToQuery(path);
      await DataStoreService.Instance.set(userId, place, JSON.stringify(value));
    } catch (reason) {
      Log.error(reason);
      setChanges((all) => all.filter((other) => other !== change));
      setFailure(reason as Error);
    }
  }

  return (
    <WhenLoaded of={stored}>
      {({ document, schema }) => (
        <>
          {failure && <SaveFailed failure={failure} />}
          <SchemaTree
            tree={changes.reduce((tree, { path, value }) => SchemaPaths.setAt(tree, path, value), document)}
            schema={schema}
            save={save}
          />
        </>
      )}
    </WhenLoaded>
  );
}

async function loadData(userId: string): Promise<{ document: object; schema?: object }> {
  const { data } = await DataStoreService.Instance.get(`given users [${userId}]`);
  if (!data?.dataStore) throw new Error("No document in the answer");
  const [entry] = data.dataStore.entries ?? [];
  const schemas = data.dataSchema ?? [];
  const schema = schemas.find(({ id }) => id === entry?.schemaId) ?? schemas[0];
  return {
    document: JSON.parse(entry?.text || "{}"),
    schema: schema?.text ? JSON.parse(schema.text) : undefined,
  };
}
