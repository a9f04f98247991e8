/*
 * Names the groups that can read a record once its move is saved. The entities of the model go to
 * readersSource, which picks the record whose links will count, and the link service gives the ids
 * of the groups linked to that one under `right`. The names come from the list of groups, which is
 * loaded apart.
 */
import { Alert } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { AdminDataService } from "../../core/server/AdminDataService";
import { Visit } from "../../core/server/Visit";
import { useLatest } from "../../core/support/state/useLatest";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import { fetchEntities } from "../frame/AdminEntity";
import { GroupLinkService } from "./GroupLinkService";
import { type Move, readersSource } from "./movedReaders";
import { useGroups } from "./useGroups";

/** Tells before a record is moved who can read it afterwards. */
export default function NextReaders({ model, id, parent, right }: Move & { model: AdminDataService }) {
  const groups = useGroups();
  const readers = useLatest(async (): Promise<string[]> => {
    // Runs before the await below, so what `Visit.now()` gives dates from the start of the load
    // and not from after the fetch.
    const links = Visit.now().of(GroupLinkService.Instance);
    const source = readersSource(await fetchEntities(model), { id, parent });
    // Without a source the list is empty, which the message words as no group being able to read
    // the record.
    return source ? links.groupsOf(right, source.id) : [];
  }, [model, id, parent, right]);
  return (
    <Alert severity="info" sx={{ mb: 2 }}>
      <WhenLoaded of={readers}>
        {(ids) => (
          <FormattedMessage
            id="admin.security.next-readers"
            defaultMessage="{count, plural, =0 {Once this is saved, no group can read it.} other {Once this is saved, these groups can read it: {groups}.}}"
            values={{
              count: ids.length,
              groups: groups.data
                ?.filter((group) => ids.includes(group.id))
                .map(({ name }) => name)
                .join(", "),
            }}
          />
        )}
      </WhenLoaded>
    </Alert>
  );
}
