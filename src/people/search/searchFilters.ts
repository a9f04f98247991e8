import { EntityQuery } from "../../core/server/EntityQuery";
import { saysEnough } from "../../core/support/texts/texts";
import { UserSearchField } from "./UserSearchField";
import { UserSearchMode } from "./UserSearchMode";

/** A list that the embedding screen starts from, such as the person's contacts. */
export type StartList = {
  query: string;
  /** Its name; "search.filter." and the name give its title. */
  label: string;
  /** It stands there until somebody types, which finds everybody by name and not only those of the list. */
  isBeforeSearch?: boolean;
  /** Message id of a button that leads on to the search by name. */
  actionLabel?: string;
};

export type SearchFilter = {
  /** Its entry in the filter menu. */
  id: UserSearchField | string;
  mode: UserSearchMode;
  /** "name", "email", "phone", "following", "followers", a group's id or the start list's label. */
  filterBy: string;
  /** The title where the catalogue has none. */
  title: string;
};

const { Search, Group, Following, Followers, Start } = UserSearchMode;

export const filters = {
  name: { id: UserSearchField.Name, mode: Search, filterBy: "name", title: "Name" },
  email: { id: UserSearchField.Email, mode: Search, filterBy: "email", title: "Email" },
  phone: { id: UserSearchField.Phone, mode: Search, filterBy: "phone", title: "Phone" },
  following: { id: UserSearchField.Following, mode: Following, filterBy: "following", title: "Following" },
  followers: { id: UserSearchField.Followers, mode: Followers, filterBy: "followers", title: "Followers" },
} satisfies Record<string, SearchFilter>;

export const startFilter = ({ label }: StartList): SearchFilter => ({
  id: UserSearchField.Start,
  mode: Start,
  filterBy: label,
  title: label,
});

export const groupFilter = (id: string, name: string): SearchFilter => ({
  id,
  mode: Group,
  filterBy: id,
  title: name,
});

/** Shorter texts would find half the org, or nobody. A blank behind a short name says that it ends there. */
const shortest: Record<string, number> = { name: 3, phone: 7, email: 5 };
const shortestInList = 4;

/** The question for what the filter and the typed text say, if there is one yet. */
export function searchQuery(filter: SearchFilter, text = "", start?: StartList): string | undefined {
  const typed = text.trim();
  if (filter.mode === Search) {
    if (!typed && start?.isBeforeSearch) return start.query;
    if (!typed || !saysEnough(text, shortest[filter.filterBy] ?? 1)) return undefined;
    const by = filter.filterBy === "name" ? "contains" : "is";
    return `all users filter ${EntityQuery.test(filter.filterBy, by, typed)}`;
  }
  const list = listQuery(filter, start);
  return list && typed && saysEnough(text, shortestInList)
    ? `${list} filter ${EntityQuery.test("name", "contains", typed)}`
    : list;
}

function listQuery({ mode, filterBy }: SearchFilter, start?: StartList): string | undefined {
  if (mode === Group) return `given group [${filterBy}]`;
  return mode === Start ? start?.query : `${mode} as current`;
}
