/*
 * Shows the permission grid of one kind of entity at a time, with the groups loaded once for all
 * tabs. The grid is keyed by the tab, because it sets up its row order for the given blocks when
 * it mounts and must start afresh with others.
 */
import { useState } from "react";
import TabBar from "../../ui/layout/TabBar";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import PageScreen from "../frame/PageScreen";
import { permissionTabs } from "./permissionTabs";
import SecurityGrid from "./SecurityGrid";
import { useGroups } from "./useGroups";

type TabName = keyof typeof permissionTabs;

/**
 * Object.entries types the names as plain strings, hence the cast. The tabs follow the order of
 * the keys.
 */
const tabs = Object.entries(permissionTabs).map(([name, { label }]) => ({
  value: name as TabName,
  id: `admin.security.${name}`,
  text: label,
}));

/** The console's page of all permissions of groups, a tab for each kind of entity. */
export default function SecurityTabs() {
  const [tab, setTab] = useState<TabName>("Groups");
  const groups = useGroups();
  return (
    <PageScreen tabs={<TabBar tabs={tabs} value={tab} onChange={setTab} />}>
      <WhenLoaded of={groups}>
        {(all) => <SecurityGrid key={tab} {...permissionTabs[tab].option} groups={all} />}
      </WhenLoaded>
    </PageScreen>
  );
}
