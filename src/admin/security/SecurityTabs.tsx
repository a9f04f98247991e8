import { Tab, Tabs } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import WhenLoaded from "../../ui/components/WhenLoaded";
import { permissionTabs } from "./permissionTabs";
import SecurityGrid from "./SecurityGrid";
import { useGroups } from "./useGroups";

/** The console's page of all permissions of groups, a tab for each kind of entity. */
export default function SecurityTabs() {
  const [tab, setTab] = useState<keyof typeof permissionTabs>("Groups");
  const groups = useGroups();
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
      <WhenLoaded of={groups}>
        {(all) => <SecurityGrid key={tab} {...permissionTabs[tab].option} groups={all} />}
      </WhenLoaded>
    </div>
  );
}
