import { useEffect, useState } from "react";
import type { AdminDataService } from "../server/AdminDataService";
import { changesListed } from "../server/adminChanges";
import type { Latest } from "../support/state/useLatest";
import { debounce } from "../support/timing/debounce";

/** The server needs a moment until its lists know of a change. */
const settlingTime = 800;

/**
 * Has a list read again after each change that is made through a service of its kind, and once more when every server
 * lists it: also for whoever opened the list in between.
 */
export function useRenewal(
  service: AdminDataService,
  { loading, retry }: Pick<Latest<unknown>, "loading" | "retry">,
): void {
  const [isDue, setDue] = useState(false);
  useEffect(() => {
    const renew = debounce(retry, settlingTime);
    const [field = ""] = service.path.split(".");
    const leave = [
      service.listen(renew),
      changesListed.listen((fields) => {
        if (fields.includes(field)) setDue(true);
      }),
    ];
    return () => {
      renew.cancel();
      for (const stop of leave) stop();
    };
  }, [service, retry]);

  useEffect(() => {
    // Whoever waits for a long list would otherwise wait twice.
    if (!isDue || loading) return;
    setDue(false);
    retry();
  }, [isDue, loading, retry]);
}
