import type { EditedPlace } from "../../core/saving/EditedRecord";
import type { RecordShape } from "../../core/saving/mergeFields";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { isMissing } from "../../core/support/documents/isMissing";
import { Log } from "../../core/support/Log";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { EntityPage } from "./EntityPage";
import { withFileAddresses } from "./fileAddresses";
import { newHandle } from "./handles";

/** A record of the org as the console's pages list, show and edit it. Its fields are those that its service asks for. */
export type AdminEntity = {
  id: string;
  name?: string | null;
  status?: string | null;
  parent?: string | null;
  [field: string]: unknown;
};

/** The server's state, never the cache's: another admin may have changed it a moment ago. */
const fresh = { fetchPolicy: "no-cache" } as const;

export async function fetchEntities(model: AdminDataService): Promise<AdminEntity[]> {
  return model.recordsIn(await model.listFetch({}, fresh));
}

/** Undefined when there is no such record any more. */
export async function fetchEntity(model: AdminDataService, id: string): Promise<AdminEntity | undefined> {
  const [record] = model.recordsIn<AdminEntity>(await model.itemFetch(id, {}, fresh));
  return record && model.forEditing(record);
}

export type ShownFields = Pick<EntityPage, "fields" | "texts" | "tabs" | "needsHandle">;

/** Brings together what two admins call anew in the record's documents. Without it, these are merged as they are. */
async function alignmentOf(record: AdminEntity, tabs: EntityPage["tabs"]): Promise<RecordShape["align"]> {
  if (!tabs?.source) return undefined;
  try {
    const { aligning } = await import("../../authoring/builder/alignNames");
    return await aligning(tabs, record);
  } catch (failure) {
    Log.error(failure);
    return undefined;
  }
}

/** What a select shows where the record says nothing: whoever saves it has read that. */
const shownChoices = (fields: ShownFields["fields"], record: AdminEntity) =>
  Object.fromEntries(
    fields
      .filter(({ kind, path, default: shown }) => kind === FieldKind.MAP && shown && !record[path])
      .map(({ path, default: shown }) => [path, shown]),
  );

/** Where the console's drafts of a record are saved. */
export function placeOf(
  given: AdminDataService,
  id: string,
  { fields, texts = [], tabs, needsHandle }: ShownFields,
): EditedPlace<AdminEntity> {
  const model = given.visit.of(given);
  let align: RecordShape["align"];
  /** What the record got for the handle that its author left empty. */
  let madeHandle: string | undefined;
  return {
    visit: model.visit,
    kind: "record",
    key: `${model.path}/${id}`,
    read: async () => {
      const record = await fetchEntity(model, id);
      if (record) align ??= await alignmentOf(record, tabs);
      return record;
    },
    write: async (changes, record) => {
      const lacksHandle = !record.handle && needsHandle?.(record, changes);
      madeHandle = lacksHandle ? newHandle(record, await fetchEntities(model)) : undefined;
      return model.update({
        ...record,
        ...shownChoices(fields, record),
        ...(lacksHandle && { handle: madeHandle }),
      });
    },
    listen: (onChange) => model.listen((_, isElsewhere) => isElsewhere && onChange()),
    complete: (draft) => withFileAddresses(draft, model.visit),
    copies: model.copies,
    forEditing: (changes) => model.forEditing(changes),
    align(field, versions, settle) {
      const { from, mine, theirs } = versions;
      const isMade = field === "handle" && isMissing(mine) && theirs === madeHandle && from !== theirs;
      return isMade ? { ...versions, mine: theirs } : (align?.(field, versions, settle) ?? versions);
    },
    fields: [...fields, ...texts],
  };
}
