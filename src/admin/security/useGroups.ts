import { useState } from "react";
import { GroupService } from "../../core/entities/GroupService";
import { byName } from "../../core/server/byName";
import { useChangesListed } from "../../core/server/useChangesListed";
import { useLatest } from "../../core/support/state/useLatest";
import { steadyList } from "./steadyList";

export type Group = { id: string; name: string };

/** All groups of the org, whatever their status. */
export function useGroups() {
  const [inPlace] = useState(steadyList<Group>);
  const latest = useLatest(async () => {
    const { data } = await GroupService.Instance.listFetch({}, { fetchPolicy: "no-cache" });
    const groups = (data?.groups ?? []).map(({ id, name }) => ({ id: id!, name: name ?? "" }));
    return inPlace(groups.sort((a, b) => byName(a, b) || (a.id < b.id ? -1 : 1)));
  }, []);
  useChangesListed(["groups"], latest);
  return latest;
}
