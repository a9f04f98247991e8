import { useEffect, useMemo, useState } from "react";
import { useRenewal } from "../../../core/entities/useRenewal";
import { nextCursor } from "../../../core/server/nextCursor";
import { useAppContext } from "../../../core/server/useSession";
import { Visit } from "../../../core/server/Visit";
import { type Latest, useLatest } from "../../../core/support/state/useLatest";
import { debounce } from "../../../core/support/timing/debounce";
import { AdminUserService } from "../../../people/users/AdminUserService";
import { readAdminUsers } from "../../../people/users/readAdminUsers";
import type { UserRecord } from "../../../people/users/UserRecord";
import { loadOrgCounters } from "../../orgs/orgCounters";
import { type UserQuestion, userListQuery } from "./userListQuery";

type FoundUsers = { question: UserQuestion; users: readonly UserRecord[]; hasMore: boolean };

const typingPause = 400;
export const firstRows = 50;

export const everybody: UserQuestion = { field: "any", status: "active", text: "" };

/**
 * The people of the org by filter and typed text, as far down as somebody read. Those before stay until the next are
 * there. Without a question to start with, nobody is shown until there is one.
 */
export function useUserSearch(start?: UserQuestion, onAsk?: (question: UserQuestion) => void) {
  const [wanted, setWanted] = useState(start ?? everybody);
  const [asked, setAsked] = useState(start);
  const found: Latest<FoundUsers | undefined> = useLatest(() => asked && findUsers(asked), [asked], {
    keep: true,
  });
  const { data } = found;
  useRenewal(AdminUserService.Instance, found);

  const askAfterTyping = useMemo(() => debounce(setAsked, typingPause), []);
  useEffect(() => askAfterTyping.cancel, [askAfterTyping]);

  const want = (change: Partial<UserQuestion>) => {
    const question = { ...wanted, first: undefined, ...change };
    setWanted(question);
    onAsk?.(question);
    return question;
  };

  return {
    found,
    count: useCount(data),
    question: wanted,
    /** A filter was chosen. */
    ask: (change: Partial<UserQuestion>) => {
      askAfterTyping.cancel();
      setAsked(want(change));
    },
    type: (text = "") => askAfterTyping(want({ text })),
    /** Reads as many again, so that the end of thousands is a few steps away. */
    showMore: () => {
      if (data?.hasMore && data.question === wanted) setAsked(want({ first: data.users.length * 2 }));
    },
  };
}

/** How many people there are, also while not all of them are read. Missing while only the server could count them. */
function useCount(found?: FoundUsers): number | undefined {
  const { orgId } = useAppContext();
  const { status, text } = found?.question ?? everybody;
  const isOpen = Boolean(found?.hasMore && !text);
  const { data: counters } = useLatest(() => (isOpen ? loadOrgCounters(orgId) : undefined), [found], {
    keep: true,
  });
  if (!found?.hasMore) return found?.users.length;
  if (!counters || !isOpen) return undefined;
  const active = Number(counters.usersActive);
  const retired = Number(counters.usersRetired);
  return { active, retired, any: active + retired }[status];
}

async function findUsers(question: UserQuestion): Promise<FoundUsers> {
  const { first: wanted = firstRows } = question;
  const visit = Visit.now();
  const users: UserRecord[] = [];
  let cursor: string | undefined;
  do {
    const first = wanted - users.length;
    const page = await readAdminUsers(userListQuery(question), first, cursor, visit);
    if (!page) throw new Error("There is no list of people in the answer");
    users.push(...(page.entries ?? []));
    cursor = nextCursor(page, first, cursor);
  } while (cursor && users.length < wanted);
  return { question, users, hasMore: Boolean(cursor) };
}
