import { useEffect, useMemo, useRef, useState } from "react";
import { EmptyPageInfo } from "../../core/server/EmptyPageInfo";
import type { PageInfo } from "../../core/server/PageInfo";
import { useLatest } from "../../core/support/state/useLatest";
import { debounce } from "../../core/support/timing/debounce";
import type { UserRecord } from "../users/UserRecord";
import { UserService } from "../users/UserService";
import { filters, type SearchFilter, type StartList, searchQuery, startFilter } from "./searchFilters";

const Limit = 10;
const typingPause = 500;

type Page = { ls: UserRecord[]; pageInfo: PageInfo };
type Question = { query: string; savedHash: unknown; cursor?: string };

/**
 * Finds users by filter and text, a page at a time. One request runs at a time; what was typed meanwhile is
 * searched after it. `savedHash` changes when the embedding screen saved something, which reads the page again.
 */
export function useUserSearch(start?: StartList, savedHash?: unknown) {
  const [users] = useState(() => new UserService());
  const [filter, setFilter] = useState<SearchFilter>(() =>
    start && !start.isBeforeSearch ? startFilter(start) : filters.name,
  );
  const [text, setText] = useState<string>();
  const [due, setDue] = useState({ filter, text });
  const trigger = useMemo(() => debounce(setDue, typingPause), []);
  useEffect(() => trigger.cancel, [trigger]);

  const [asked, setAsked] = useState<Question>();
  /** Whose answer stands there. */
  const answered = useRef<string>(undefined);
  const { data, error, loading, retry } = useLatest<Page | undefined>(
    async (showPart) => {
      if (!asked) return undefined;
      try {
        const page = await readPage(users, asked);
        answered.current = asked.query;
        return page;
      } catch (failure) {
        // The people of an earlier question are no answer to this one.
        if (answered.current !== asked.query) showPart(undefined);
        throw failure;
      }
    },
    [asked],
    { keep: true },
  );
  const isReading = Boolean(asked) && loading;

  const query = searchQuery(due.filter, due.text, start);
  const isDue = query !== undefined && (query !== asked?.query || savedHash !== asked.savedHash);
  if (isDue && !isReading) setAsked({ query, savedHash });

  // Nobody should take the people found before for those whom the new filter or text finds.
  const page = query === undefined ? undefined : data;
  const turnTo = (cursor: string) => {
    // The pages of the last search have no place in the one that was just typed.
    if (trigger.isWaiting()) trigger.flush();
    else if (asked) setAsked({ ...asked, cursor });
  };

  return {
    filter,
    text,
    page,
    // In a list, a short text changes nothing.
    isTooShort: Boolean(due.text) && (!query || query === searchQuery(due.filter, "", start)),
    isReading: isReading || isDue,
    error,
    type(typed?: string) {
      setText(typed);
      trigger({ filter, text: typed });
    },
    choose(chosen: SearchFilter) {
      setFilter(chosen);
      trigger({ filter: chosen, text });
    },
    retry,
    next: () => page && turnTo(page.pageInfo.endCursor),
    previous: () => page && turnTo(page.pageInfo.priorCursor),
  };
}

async function readPage(users: UserService, { query, cursor }: Question): Promise<Page> {
  const { data } = await (cursor
    ? users.userQuery(query, Limit, cursor)
    : users.userQueryNoCache(query, Limit));
  return {
    ls: (data?.users?.entries ?? []) as UserRecord[],
    pageInfo: { ...EmptyPageInfo, ...(data?.users?.pageInfo as PageInfo | undefined) },
  };
}
