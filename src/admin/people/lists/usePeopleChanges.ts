import { useState } from "react";

/** Sends who is added to a list and removed from it. A list of another edition has to be read anew. */
export function usePeopleChanges() {
  const [edition, setEdition] = useState(0);
  const send = async (change: Promise<unknown>): Promise<void> => {
    try {
      await change;
    } finally {
      // Also after a failure: the server may have acted, and only its answer got lost.
      setEdition((now) => now + 1);
    }
  };
  return { edition, send };
}
