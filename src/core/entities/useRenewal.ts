import { useEffect } from "react";
import type { AdminDataService } from "../server/AdminDataService";
import { useChangesListed } from "../server/useChangesListed";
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
  useEffect(() => {
    const renew = debounce(retry, settlingTime);
    const leave = service.listen(renew);
    return () => {
      renew.cancel();
      leave();
    };
  }, [service, retry]);
  useChangesListed([service.path.split(".")[0]!], { loading, retry });
}
