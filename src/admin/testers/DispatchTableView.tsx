import { dayjs } from "../../core/support/dates";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { useDispatches } from "../../dispatch/service/useDispatches";
import WhenLoaded from "../../ui/components/WhenLoaded";
import ColumnTable, { type Column } from "../people/ColumnTable";

const columns: readonly Column<Dispatch>[] = [
  { id: "admin.module.created", text: "Created", of: ({ createdAt }) => dayjs(createdAt).format("lll") },
  { id: "admin.module.name", text: "Name", of: ({ displayName }) => displayName },
  { id: "admin.module.tracker", text: "Tracker", of: ({ trackerName }) => trackerName },
  { id: "admin.module.description", text: "Description", of: ({ body }) => body },
];

/** The first dispatches of a query, a line each. */
export default function DispatchTableView({ query }: { query: string }) {
  return (
    <WhenLoaded of={useDispatches({ query, limit: 100 })}>
      {(dispatches) => <ColumnTable rows={dispatches} columns={columns} />}
    </WhenLoaded>
  );
}
