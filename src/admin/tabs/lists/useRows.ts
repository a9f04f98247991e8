import { Store, useStore } from "../../../core/support/state/Store";
import { useLatest } from "../../../core/support/state/useLatest";
import { readRows, type SubListOption, type SubListRow } from "./SubListOption";

/** Of lists from which nothing can be removed. */
const unchanging = new Store<unknown>(undefined);

/** The rows as the server has them, without those that were removed since. */
export function useRows(option: SubListOption, entityId: string) {
  const { identity = "id", present } = option;
  const { data, ...list } = useLatest(async () => {
    const askedAt = performance.now();
    return { rows: await readRows(option, entityId), askedAt };
  }, [option, entityId]);
  useStore<unknown>(present ?? unchanging);

  const idsOf = (row: SubListRow) => [String(row[identity]), entityId] as const;
  const removalOf = (row: SubListRow) => {
    const pending = data && present?.since(data.askedAt, idsOf(row));
    return pending?.value ? undefined : pending;
  };
  return {
    list: { ...list, data: data?.rows.filter((row) => removalOf(row)?.isChanging ?? true) },
    isRemoved: (row: SubListRow) => Boolean(removalOf(row)),
    remove: present && ((row: SubListRow) => present.press({ ids: idsOf(row), from: true, to: false })),
  };
}
