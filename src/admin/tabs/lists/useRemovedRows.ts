import { useState } from "react";
import { Refusal } from "../../../core/server/Refusal";
import { notices } from "../../../ui/components/notices";
import type { SubListOption, SubListRow } from "./SubListOption";

/** Strikes rows through while they are being removed. One that the server keeps comes back with the next list. */
export function useRemovedRows(
  { remove: send, identity = "id" }: SubListOption,
  entityId: string,
  read: () => Promise<readonly SubListRow[]>,
  reload: () => void,
) {
  const [removed, setRemoved] = useState<readonly SubListRow[]>([]);

  async function remove(row: SubListRow): Promise<void> {
    setRemoved((rows) => [...rows, row]);
    try {
      await send!(row, entityId);
    } catch (failure) {
      // The answer may be all that got lost.
      const rows = failure instanceof Refusal ? [row] : await read().catch(() => [row]);
      if (rows.some((other) => other[identity] === row[identity])) {
        setRemoved((all) => all.filter((other) => other !== row));
        notices.fail(failure, {
          id: "admin.list.not-removed",
          defaultMessage: "This could not be removed. Please try again.",
        });
      }
    }
    reload();
  }

  return { isRemoved: (row: SubListRow) => removed.includes(row), remove };
}
