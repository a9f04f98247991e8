import { Alert, Checkbox, FormControlLabel, Paper, Tab, Tabs } from "@mui/material";
import { useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { resumeSession } from "../../core/server/resumeSession";
import { nextId } from "../../core/support/ids";
import { useLatest } from "../../core/support/useLatest";
import LoadFailed from "../../ui/components/LoadFailed";
import FieldSelect from "../../ui/forms/choice/FieldSelect";
import { DispatchClusterAdminModel } from "./DispatchClusterAdminModel";
import type { DispatchCluster } from "./DispatchClusterUserModel";
import ScheduleTab from "./ScheduleTab";
import TrackerTab from "./TrackerTab";

/** The org's schedules as its admins edit them. */
export default function ScheduleGallery() {
  const { data: schedules, error, retry } = useLatest(readSchedules, []);
  const [id, setId] = useState<string>();
  const open = useLatest(() => (id ? DispatchClusterAdminModel.Instance.read(id) : undefined), [id]);
  if (error) return <LoadFailed error={error} onRetry={retry} />;
  if (!schedules) return null;
  return (
    <Paper variant="outlined" component="section" aria-label="Schedules" sx={{ p: 3, my: 2.5 }}>
      {schedules.length > 0 ? (
        <FieldSelect
          id="schedule"
          label="Schedule"
          value={id}
          options={schedules.map((schedule) => ({ value: schedule.id, display: schedule.name || "----" }))}
          onChange={(chosen) => setId(chosen as string)}
        />
      ) : (
        <Alert severity="info">Sign in as an admin to edit the org's schedules.</Alert>
      )}
      {open.data && <ScheduleTrial key={id} schedule={open.data} />}
    </Paper>
  );
}

/** Holds the schedule for its tabs, as the pages of admins do. */
function ScheduleTrial({ schedule }: { schedule: DispatchCluster }) {
  const [tab, setTab] = useState<"schedule" | "tracker">("schedule");
  const [hasAllFields, setAllFields] = useState(false);
  const [{ view, hash }, setView] = useState({ view: schedule, hash: "" });
  const shared = {
    view,
    hash,
    notifyChange: () => {},
    save: (changed: DispatchCluster) => {
      setView({ view: changed, hash: String(nextId()) });
      return DispatchClusterAdminModel.Instance.update(changed as { id: string });
    },
  };
  return (
    <>
      <Tabs value={tab} onChange={(_event, next) => setTab(next)}>
        <Tab value="schedule" label="Schedule" />
        <Tab value="tracker" label="Tracker" />
      </Tabs>
      {tab === "schedule" ? (
        <>
          <ScheduleTab
            {...shared}
            opts={{ tracker: hasAllFields, response: hasAllFields }}
            name={hasAllFields}
          />
          <FormControlLabel
            control={<Checkbox checked={hasAllFields} onChange={(_event, isOn) => setAllFields(isOn)} />}
            label="All fields"
          />
        </>
      ) : (
        <TrackerTab {...shared} />
      )}
    </>
  );
}

async function readSchedules() {
  if (!(await resumeSession()) || AppContext.notAdmin) return [];
  const { data } = await DispatchClusterAdminModel.Instance.listFetch({}, { fetchPolicy: "no-cache" });
  return data.dispatchClusters ?? [];
}
