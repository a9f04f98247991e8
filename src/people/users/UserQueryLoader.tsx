import type { ReactNode } from "react";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import type { PeopleQuery } from "./PeopleList";
import type { UserRecord } from "./UserRecord";
import { usePeople } from "./usePeople";

type UserQueryLoaderProps = PeopleQuery & { children: (users: readonly UserRecord[]) => ReactNode };

/** Draws the people whom a query selects, as they arrive. */
export default function UserQueryLoader({ children, ...question }: UserQueryLoaderProps) {
  return <WhenLoaded of={usePeople(question)}>{children}</WhenLoaded>;
}
