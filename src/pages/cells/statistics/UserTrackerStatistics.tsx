import { useMemo, useState } from "react";
import { dayjs } from "../../../core/support/dates/dates";
import { useToday } from "../../../core/support/dates/useToday";
import { EventBus } from "../../../core/support/events/EventBus";
import { formatNumber } from "../../../core/support/numbers/numbers";
import type { QueryStatistics } from "../../../dispatch/statistics/StatisticsModel";
import UserAvatar from "../../../ui/avatars/UserAvatar";
import FaIcon from "../../../ui/icons/FaIcon";
import { IconColorTable } from "../../../ui/icons/IconColorTable";
import LongTable from "../LongTable";
import type { StatisticsSettings } from "./MarkupStatistics";
import StatisticsEntriesDialog, { type EntriesConfig } from "./StatisticsEntriesDialog";
import { columnStyle, resultsByUser, type StatisticsColumn, trackerColumns } from "./trackerColumns";
import "./statistics.css";

type StatisticsUser = NonNullable<QueryStatistics["users"]>[number];

const defaultRange = "from +1 to -2 weeks";
/** Orgs write the range with or without its first word. */
const fullRange = (range: string) => `from ${range.replace(/^from /i, "")}`;

/** A row for each person and a column for each group of trackers. */
export default function UserTrackerStatistics({
  statistics,
  settings,
}: {
  statistics: Pick<QueryStatistics, "users" | "results">;
  settings: StatisticsSettings;
}) {
  const { stats = [], range = defaultRange, link, end } = settings;
  // Whoever was silent stands out on a page that stays open, too.
  const today = useToday();
  const until = end && dayjs(today).isAfter(end) ? dayjs(end).toDate() : today;
  const [entries, setEntries] = useState<EntriesConfig>();

  const openEntries = (userId: string, { handles = [], actions }: StatisticsColumn) =>
    setEntries({
      query: `given user [${userId}], given trackers [${handles.join(", ")}], all security ${fullRange(range)} desc`,
      userId,
      actions,
    });

  const results = useMemo(() => resultsByUser(statistics), [statistics]);

  return (
    <>
      <LongTable
        className="statistics"
        rows={statistics.users ?? []}
        head={
          <tr>
            <td colSpan={2} />
            {stats.map(({ title, icon }, index) => (
              <th key={index} scope="col">
                <FaIcon icon={IconColorTable.iconClass(icon || "star") ?? ""} />
                {title}
              </th>
            ))}
          </tr>
        }
        cells={(user) => (
          <>
            <td>
              <UserAvatar id={user.userId} size={32} profilePopup />
            </td>
            <th scope="row">
              <UserLink user={user} link={link} />
            </th>
            {trackerColumns(results.get(user.userId), stats).map((column, index) => (
              <td key={index} style={columnStyle(column, stats[index]!, until)}>
                <button type="button" onClick={() => openEntries(user.userId ?? "", stats[index]!)}>
                  {formatNumber(column.count, "0,0")}
                  <small>{column.latestActivity && dayjs(column.latestActivity).fromNow()}</small>
                </button>
              </td>
            ))}
          </>
        )}
      />
      {entries && <StatisticsEntriesDialog config={entries} close={() => setEntries(undefined)} />}
    </>
  );
}

function UserLink({ user, link }: { user: StatisticsUser; link?: string }) {
  const { userId, name, title, currentSignInAt } = user;
  const details = [title, currentSignInAt && dayjs(currentSignInAt).fromNow()].filter(Boolean).join(" | ");
  const content = (
    <>
      <span dir="auto">{name}</span>
      <small>{details}</small>
    </>
  );
  if (!link) return content;
  const open = () => EventBus.send(EventBus.PageNavigate, link, { id: link, context: userId ?? undefined });
  return (
    <button type="button" onClick={open}>
      {content}
    </button>
  );
}
