import { useEffect, useMemo, useState } from "react";
import { useRenewal } from "../../../core/entities/useRenewal";
import { useAppContext } from "../../../core/server/useSession";
import { type Latest, useLatest } from "../../../core/support/state/useLatest";
import { debounce } from "../../../core/support/timing/debounce";
import { AdminUserService } from "../../../people/users/AdminUserService";
import type { UserRecord } from "../../../people/users/UserRecord";
import { loadOrgCounters } from "../../orgs/orgCounters";
import { type UserQuestion, userListQuery } from "./userListQuery";

type FoundUsers = { question: UserQuestion; users: readonly UserRecord[]; hasMore: boolean };

const typingPause = 400;
const firstRows = 50;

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
  useRenewal(AdminUserService.Instance, found.retry);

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
  const { data } = await AdminUserService.Instance.userQuery(
    userListQuery(question),
    question.first ?? firstRows,
  );
  if (!data?.users) throw new Error("There is no list of people in the answer");
  const { entries, pageInfo } = data.users;
  return { question, users: (entries ?? []) as UserRecord[], hasMore: Boolean(pageInfo?.hasNextPage) };
}
