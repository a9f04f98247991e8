import { useState } from "react";
import { ensureGone, ensureThere } from "../../../core/saving/ensure";
import { AdminUserService } from "../../../people/users/AdminUserService";

type Send = () => Promise<unknown>;

async function isListed(userId: string, query: string): Promise<boolean> {
  const { data } = await AdminUserService.Instance.userQuery(`given users[${userId}] ^ ${query}`);
  return Boolean(data.users?.entries?.length);
}

/** Adds people to the list that a query asks for, and removes them. A list of another edition has to be read anew. */
export function usePeopleChanges() {
  const [edition, setEdition] = useState(0);
  const add = async (userId: string, query: string, send: Send) => {
    try {
      await ensureThere(send, () => isListed(userId, query));
    } finally {
      // Also after a failure: perhaps somebody else was faster.
      setEdition((now) => now + 1);
    }
  };
  const remove = (userId: string, query: string, send: Send) =>
    ensureGone(send, () => isListed(userId, query));
  return { edition, add, remove };
}
