import { useState } from "react";
import { acceptedOrThrow, type Sent } from "../../../core/server/accepted";

/** Sends who is added to a list and removed from it. A list of another edition has to be read anew. */
export function usePeopleChanges() {
  const [edition, setEdition] = useState(0);
  const send = async (change: Sent): Promise<void> => {
    try {
      await acceptedOrThrow(change);
    } finally {
      // Also after a failure: the server may have acted, and only its answer got lost.
      setEdition((now) => now + 1);
    }
  };
  return { edition, send };
}
