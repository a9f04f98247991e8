/*
 * Loads the entities of the tab's service, drops those that its filter rejects, sorts the rest by
 * name and lists them.
 */
import { useLatest } from "../../core/support/state/useLatest";
import { asText } from "../../ui/forms/text/asText";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import { type AdminEntity, fetchEntities } from "../frame/AdminEntity";
import type { ReferenceTab } from "./referenceTabs";

/** Records of one kind by name, each with what documents call it. */
export default function ReferenceList({ of: { service, filter } }: { of: ReferenceTab }) {
  // The dependencies leave out `service` and `filter`, so this relies on the dialog to mount a new
  // list for another tab.
  const records = useLatest(async () => sorted(await fetchEntities(service()), filter), []);
  return (
    <WhenLoaded of={records}>
      {(list) => (
        <ul className="reference-list">
          {list.map(({ id, name, handle }) => (
            <li key={id}>
              {name || "-----"}
              <small>{asText(handle) || id || "---"}</small>
            </li>
          ))}
        </ul>
      )}
    </WhenLoaded>
  );
}

function sorted(records: readonly AdminEntity[], filter: ReferenceTab["filter"] = () => true) {
  // `filter` makes a new array, so the sort in place leaves the fetched one as it was. Records
  // without a name compare as "" and come first.
  return records.filter(filter).sort((one, other) => (one.name ?? "").localeCompare(other.name ?? ""));
}
