import { AppContext } from "../server/AppContext";
import type { Place } from "./saveChanges";

/** Services ask for the current org. Once that is another one, the same question would mean another record. */
export function inThisOrg<Stored extends object>(given: Place<Stored>): Place<Stored> {
  if (given.visit) return given;
  const { read, write, ...place } = given;
  const { orgId } = AppContext;
  const stay = async () => {
    if (AppContext.orgId !== orgId) throw new Error("Another org was opened meanwhile");
  };
  return {
    ...place,
    read: () => stay().then(read),
    write: (...changed) => stay().then(() => write(...changed)),
  };
}
