import { useEffect, useMemo, useState } from "react";
import { useRenewal } from "../../../core/entities/useRenewal";
import { EmptyPageInfo } from "../../../core/server/EmptyPageInfo";
import type { PageInfo } from "../../../core/server/PageInfo";
import { type Latest, useLatest } from "../../../core/support/state/useLatest";
import { debounce } from "../../../core/support/timing/debounce";
import { AdminUserService } from "../../../people/users/AdminUserService";
import type { UserRecord } from "../../../people/users/UserRecord";
import { type UserQuestion, userListQuery } from "./userListQuery";

type UserPage = {
  question: UserQuestion;
  users: readonly UserRecord[];
  pageInfo: PageInfo;
  elapsedTime: number;
};

const typingPause = 400;
const pageSize = 10;

export const everybody: UserQuestion = { field: "any", status: "active", text: "" };

/**
 * The people of the org, a page at a time, by filter and typed text. The page before stays until the next is there.
 * Without a question to start with, nobody is shown until there is one.
 */
export function useUserPages(start?: UserQuestion, onAsk?: (question: UserQuestion) => void) {
  const [wanted, setWanted] = useState(start ?? everybody);
  const [asked, setAsked] = useState(start);
  const page: Latest<UserPage | undefined> = useLatest(() => asked && readPage(asked), [asked], {
    keep: true,
  });
  const { data } = page;
  useRenewal(AdminUserService.Instance, page.retry);

  const askAfterTyping = useMemo(() => debounce(setAsked, typingPause), []);
  useEffect(() => askAfterTyping.cancel, [askAfterTyping]);

  const want = (change: Partial<UserQuestion>) => {
    const question = { ...wanted, after: undefined, ...change };
    setWanted(question);
    onAsk?.(question);
    return question;
  };
  const ask = (change: Partial<UserQuestion>) => {
    askAfterTyping.cancel();
    setAsked(want(change));
  };
  /** What was typed since the shown page came is searched from its start. */
  const goTo = (after?: string) => ask(data && isSameSearch(data.question, wanted) ? { after } : {});

  return {
    page,
    question: wanted,
    /** A filter or a page was chosen. */
    ask,
    type: (text = "") => askAfterTyping(want({ text })),
    showNext: () => goTo(data?.pageInfo.endCursor),
    showPrior: () => goTo(data?.pageInfo.priorCursor),
  };
}

const isSameSearch = (one: UserQuestion, other: UserQuestion) => userListQuery(one) === userListQuery(other);

async function readPage(question: UserQuestion): Promise<UserPage> {
  const query = userListQuery(question);
  const { data } = await AdminUserService.Instance.userQuery(query, pageSize, question.after || undefined);
  if (!data?.users) throw new Error("There is no list of people in the answer");
  const { entries, pageInfo, elapsedTime } = data.users;
  return {
    question,
    users: (entries ?? []) as UserRecord[],
    pageInfo: { ...EmptyPageInfo, ...(pageInfo as PageInfo | null) },
    elapsedTime: elapsedTime ?? 0,
  };
}
