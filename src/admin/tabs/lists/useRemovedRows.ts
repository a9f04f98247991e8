import { useState } from "react";
import { acceptedOrThrow } from "../../../core/server/accepted";
import { Log } from "../../../core/support/Log";
import { notices } from "../../../ui/components/notices";
import type { SubListOption, SubListRow } from "./SubListOption";

/** Strikes rows through while they are being removed. One that the server keeps comes back. */
export function useRemovedRows({ remove: send }: SubListOption, refetch: () => Promise<void>) {
  const [removed, setRemoved] = useState<readonly string[]>([]);

  async function remove(key: string, row: SubListRow): Promise<void> {
    setRemoved((keys) => [...keys, key]);
    try {
      await acceptedOrThrow(send!(row));
    } catch (failure) {
      Log.error(failure);
      notices.show({
        id: "admin.list.not-removed",
        defaultMessage: "This could not be removed. Please try again.",
      });
    }
    // Also after a failure: the server may have acted, and only its answer got lost.
    await refetch();
    setRemoved((keys) => keys.filter((other) => other !== key));
  }

  return { isRemoved: (key: string) => removed.includes(key), remove };
}
