import { useEffect, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { EntityQuery } from "../../core/server/EntityQuery";
import { LanguageService } from "../../core/start/LanguageService";
import { useLatest } from "../../core/support/state/useLatest";
import { isEastAsian, searchable } from "../../core/support/texts/texts";
import type { UserRecord } from "../../people/users/UserRecord";
import { UserService } from "../../people/users/UserService";

const typingPause = 500;
const mostFound = 20;

/** The members of a channel whose names begin with the text; without one, the first of them. */
export function useMentionedPeople(channelId: string, text: string): readonly UserRecord[] {
  const [due, setDue] = useState(text);
  useEffect(() => {
    const timer = setTimeout(() => setDue(text), typingPause);
    return () => clearTimeout(timer);
  }, [text]);

  const { data } = useLatest(
    async () => {
      // Samuel Brooks is "BrooksSamuel" to those who read Chinese or Japanese.
      const isFamilyFirst = isEastAsian(due) || LanguageService.isFirstLast();
      const fields = isFamilyFirst ? ["name", "last"] : ["name"];
      const filter =
        due && ` filter ${fields.map((field) => EntityQuery.test(field, "starts", due)).join(" or ")}`;
      const query = `given channel [${channelId}]${filter} sort by first`;
      const { data } = await UserService.Instance.userQueryNoCache(query, mostFound);
      const users = (data?.users?.entries ?? []) as UserRecord[];
      return { typed: due, people: users.filter(({ id }) => id !== AppContext.userId) };
    },
    [channelId, due],
    { keep: true },
  );

  const { typed, people = [] } = data ?? {};
  // A name with an apostrophe is asked for by a piece of it, which others have, too.
  if (typed === text && !/['‘’]/.test(text)) return people;
  // Until the answer is there, those go who can't be meant any more, by whichever name they were found.
  const isBegun = (...names: unknown[]) => searchable(names.join(" ")).startsWith(searchable(text));
  return people.filter(
    (user) =>
      isBegun(UserService.displayName(user)) ||
      isBegun(user.first, user.last) ||
      (isEastAsian(text) && isBegun(`${user.last}${user.first}`)),
  );
}
