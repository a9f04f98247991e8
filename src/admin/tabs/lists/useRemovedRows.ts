import { useState } from "react";
import { ensureGone } from "../../../core/saving/ensure";
import { notices } from "../../../ui/notices/notices";
import { readRows, type SubListOption, type SubListRow } from "./SubListOption";

/** Strikes rows through while they are being removed. One that the server keeps comes back with the next list. */
export function useRemovedRows(option: SubListOption, entityId: string, reload: () => void) {
  const keyOf = (row: SubListRow) => row[option.identity ?? "id"];
  const [removed, setRemoved] = useState<readonly SubListRow[]>([]);

  async function remove(row: SubListRow): Promise<void> {
    setRemoved((rows) => [...rows, row]);
    try {
      await ensureGone(
        () => option.remove!(row, entityId),
        async () => (await readRows(option, entityId)).some((other) => keyOf(other) === keyOf(row)),
      );
    } catch (failure) {
      setRemoved((rows) => rows.filter((other) => other !== row));
      notices.fail(failure, {
        id: "admin.list.not-removed",
        defaultMessage: "This could not be removed. Please try again.",
      });
    }
    reload();
  }

  return { isRemoved: (row: SubListRow) => removed.includes(row), remove };
}
