import { useEffect, useMemo, useRef, useState } from "react";
import { EmptyPageInfo } from "../../core/server/EmptyPageInfo";
import type { Reply } from "../../core/server/GraphClient";
import type { PageInfo } from "../../core/server/PageInfo";
import { debounce } from "../../core/support/timing/debounce";
import { whenReachable } from "../../core/support/timing/whenReachable";
import type { UserRecord } from "../users/UserRecord";
import { UserService, type UsersReply } from "../users/UserService";
import { filters, type SearchFilter, type StartList, searchQuery, startFilter } from "./searchFilters";

const Limit = 10;
const typingPause = 500;

type Page = { query: string; ls: UserRecord[]; pageInfo: PageInfo };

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
  const [sent, setSent] = useState<string>();
  const [page, setPage] = useState<Page>();
  const [isReading, setReading] = useState(false);
  const [error, setError] = useState<unknown>();
  const isMounted = useRef(true);
  const repeat = useRef(() => {});
  const stopWaiting = useRef(() => {});

  const trigger = useMemo(() => debounce(setDue, typingPause), []);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
      trigger.cancel();
      stopWaiting.current();
    };
  }, [trigger]);

  const read = async (query: string, ask: () => Promise<Reply<UsersReply>>, failures = 0) => {
    repeat.current = () => void read(query, ask);
    stopWaiting.current();
    setSent(query);
    setReading(true);
    // Until an answer comes, nobody loses the button under their thumb.
    if (failures === 0) setError(undefined);
    try {
      const { data } = await ask();
      if (!isMounted.current) return;
      const found = data?.users;
      setError(undefined);
      setPage({
        query,
        ls: (found?.entries ?? []) as UserRecord[],
        pageInfo: { ...EmptyPageInfo, ...(found?.pageInfo as PageInfo | undefined) },
      });
    } catch (failure) {
      if (!isMounted.current) return;
      setError(failure ?? new Error());
      stopWaiting.current = whenReachable(() => void read(query, ask, failures + 1), failures + 1);
      // The people of an earlier question are no answer to this one.
      setPage((earlier) => (earlier?.query === query ? earlier : undefined));
    }
    if (isMounted.current) setReading(false);
  };
  const readFirst = (query: string) => read(query, () => users.userQueryNoCache(query, Limit));
  const readAfter = (cursor: string) => {
    // The pages of the last search have no place in the one that was just typed.
    if (trigger.isWaiting()) trigger.flush();
    else if (sent) void read(sent, () => users.userQuery(sent, Limit, cursor));
  };

  const query = searchQuery(due.filter, due.text, start);
  const isDue = !isReading && query !== undefined && query !== sent;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a question is asked when it comes due
  useEffect(() => {
    if (isDue) void readFirst(query);
  }, [isDue, query]);

  const lastHash = useRef(savedHash);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a save reads the page again
  useEffect(() => {
    if (Object.is(lastHash.current, savedHash)) return;
    lastHash.current = savedHash;
    if (sent) void readFirst(sent);
  }, [savedHash]);

  return {
    filter,
    text,
    // Nobody should take the people found before for those whom the new filter or text finds.
    page: query === undefined ? undefined : page,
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
    retry: () => repeat.current(),
    next: () => page && readAfter(page.pageInfo.endCursor),
    previous: () => page && readAfter(page.pageInfo.priorCursor),
  };
}
