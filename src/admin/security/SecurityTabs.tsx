import { Tab, Tabs } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import ListSkeleton from "../../ui/components/ListSkeleton";
import LoadFailed from "../../ui/components/LoadFailed";
import { permissionTabs } from "./permissionTabs";
import SecurityGrid from "./SecurityGrid";
import { useGroups } from "./useGroups";

/** The console's page of all permissions of groups, a tab for each kind of entity. */
export default function SecurityTabs() {
  const [tab, setTab] = useState<keyof typeof permissionTabs>("Groups");
  const { data: groups, error, retry } = useGroups();
  return (
    <div className="security-page">
      <Tabs
        value={tab}
        variant="scrollable"
        scrollButtons="auto"
        onChange={(_, chosen: typeof tab) => setTab(chosen)}
      >
        {Object.entries(permissionTabs).map(([name, { label }]) => (
          <Tab
            key={name}
            value={name}
            label={<FormattedMessage id={`admin.security.${name}`} defaultMessage={label} />}
          />
        ))}
      </Tabs>
      {groups ? (
        <SecurityGrid key={tab} {...permissionTabs[tab].option} groups={groups} />
      ) : error ? (
        <LoadFailed error={error} onRetry={retry} />
      ) : (
        <ListSkeleton shape="line" />
      )}
    </div>
  );
}
