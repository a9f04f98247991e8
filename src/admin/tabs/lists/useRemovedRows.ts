import { useState } from "react";
import { notices } from "../../../ui/components/notices";
import type { SubListOption, SubListRow } from "./SubListOption";

/** Strikes rows through while they are being removed. One that the server keeps comes back with the next list. */
export function useRemovedRows({ remove: send }: SubListOption, entityId: string, reload: () => void) {
  const [removed, setRemoved] = useState<readonly SubListRow[]>([]);

  async function remove(row: SubListRow): Promise<void> {
    setRemoved((rows) => [...rows, row]);
    try {
      await send!(row, entityId);
    } catch (failure) {
      setRemoved((rows) => rows.filter((other) => other !== row));
      notices.fail(failure, {
        id: "admin.list.not-removed",
        defaultMessage: "This could not be removed. Please try again.",
      });
    }
    // Also after a failure: the server may have acted, and only its answer got lost.
    reload();
  }

  return { isRemoved: (row: SubListRow) => removed.includes(row), remove };
}
