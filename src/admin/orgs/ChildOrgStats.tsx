import { FormattedMessage } from "react-intl";
import { useLatest } from "../../core/support/useLatest";
import Empty from "../../ui/components/Empty";
import WhenLoaded from "../../ui/components/WhenLoaded";
import CounterTable from "../tabs/CounterTable";
import type { ChildOrgNode } from "./childOrgTree";
import { loadOrgCounters, orgCounters } from "./orgCounters";

/** How much the chosen org is used. */
export default function ChildOrgStats({ org }: { org?: ChildOrgNode }) {
  const counters = useLatest(() => (org ? loadOrgCounters(org.id) : undefined), [org?.id]);
  if (!org) {
    return (
      <Empty
        icon="fal fa-chart-bar"
        title={<FormattedMessage id="admin.orgs.choose" defaultMessage="Click to see stats" />}
      />
    );
  }
  return (
    <>
      <h2>{org.name}</h2>
      <WhenLoaded of={counters}>
        {(data) => data && <CounterTable data={data} map={orgCounters} />}
      </WhenLoaded>
    </>
  );
}
