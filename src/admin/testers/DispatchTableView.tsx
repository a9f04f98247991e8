import { dayjs } from "../../core/support/dates/dates";
import { Log } from "../../core/support/Log";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { useDispatches } from "../../dispatch/service/useDispatches";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import ColumnTable, { type Column } from "../people/ColumnTable";
import RunState from "./RunState";

const columns: readonly Column<Dispatch>[] = [
  {
    id: "admin.module.created",
    text: "Created",
    of: ({ createdAt }) => <time>{dayjs(createdAt).format("lll")}</time>,
  },
  { id: "admin.module.name", text: "Name", of: ({ displayName }) => displayName },
  { id: "admin.module.tracker", text: "Tracker", of: ({ trackerName }) => trackerName },
  { id: "admin.module.description", text: "Description", of: ({ body }) => body },
];

/** The first dispatches of a query, a line each. */
export default function DispatchTableView({ query }: { query: string }) {
  const found = useDispatches({ query, limit: 100 });
  if (found.error) return <RunState isRunning={false} error={Log.text(found.error)} />;
  return (
    <WhenLoaded of={found}>{(dispatches) => <ColumnTable rows={dispatches} columns={columns} />}</WhenLoaded>
  );
}
