/*
 * Offers the combined and the planned tab. The caller holds the chosen one, so a click shows only
 * once it passes the new tab back.
 */
import { Tab, Tabs } from "@mui/material";
import { useIntl } from "react-intl";

export type ScheduleTab = "combined" | "planned";

export default function ScheduleTabs({
  tab,
  onChange,
}: {
  tab: ScheduleTab;
  onChange: (tab: ScheduleTab) => void;
}) {
  const { formatMessage } = useIntl();
  // The type of next holds as long as both values below are a ScheduleTab.
  return (
    <Tabs value={tab} variant="scrollable" onChange={(_, next: ScheduleTab) => onChange(next)}>
      <Tab value="combined" label={formatMessage({ id: "tab.combined", defaultMessage: "Combined" })} />
      <Tab value="planned" label={formatMessage({ id: "tab.planned", defaultMessage: "Planned" })} />
    </Tabs>
  );
}
