import type { ReactNode } from "react";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import type { UserRecord } from "./UserRecord";
import { usePeople } from "./usePeople";

type UserSearchLoaderProps = {
  query?: string;
  children: (users: readonly UserRecord[]) => ReactNode;
};

/** Draws the users whom a query text selects, once all of them are there: nobody can choose from a list that grows. */
export default function UserSearchLoader({ query = "", children }: UserSearchLoaderProps) {
  const people = usePeople({ query });
  if (!query) return children([]);
  return <WhenLoaded of={people.isComplete ? people : { ...people, data: undefined }}>{children}</WhenLoaded>;
}
