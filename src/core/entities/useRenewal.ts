import { useEffect } from "react";
import type { AdminDataService } from "../server/AdminDataService";
import { debounce } from "../support/timing/debounce";

/** The server needs a moment until its lists know of a change. */
const settlingTime = 800;

/** Has a list read again after each change that is made through a service of its kind. */
export function useRenewal(service: AdminDataService, read: () => void): void {
  useEffect(() => {
    const renew = debounce(read, settlingTime);
    const leave = service.listen(renew);
    return () => {
      renew.cancel();
      leave();
    };
  }, [service, read]);
}
