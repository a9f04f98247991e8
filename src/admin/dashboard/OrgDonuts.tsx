import { useIntl } from "react-intl";
import type { Counters } from "../frame/AdminViewOptions";
import DonutChart from "./DonutChart";

/** How many people an org has, and how many of them were there lately. */
export default function OrgDonuts({ data, size }: { data: Counters; size: number }) {
  const { formatMessage } = useIntl();
  const active = formatMessage({ id: "admin.dashboard.active", defaultMessage: "Active" });
  const total = formatMessage({ id: "admin.dashboard.totalUsers", defaultMessage: "Total users" });
  return (
    <div className="org-donuts">
      <DonutChart
        data={data}
        title={total}
        size={size}
        labels={[
          ["usersActive", active, "#4E9C5A"],
          [
            "usersRetired",
            formatMessage({ id: "admin.dashboard.retired", defaultMessage: "Retired" }),
            "#8F8A8A",
          ],
        ]}
      />
      <DonutChart
        data={data}
        title={active}
        size={size}
        labels={[
          ["day1", formatMessage({ id: "admin.dashboard.today", defaultMessage: "Today" }), "#2167A3"],
          ["day7", formatMessage({ id: "admin.dashboard.week", defaultMessage: "7 days" }), "#2A80CC"],
          ["day30", formatMessage({ id: "admin.dashboard.month", defaultMessage: "30 days" }), "#529CDC"],
          ["day365", formatMessage({ id: "admin.dashboard.year", defaultMessage: "1 year" }), "#9DC7EB"],
        ]}
      />
    </div>
  );
}
