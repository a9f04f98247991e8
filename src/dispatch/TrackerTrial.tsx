import { Alert, Box, Button, MenuItem, Paper, Stack, TextField, Typography } from "@mui/material";
import { useState } from "react";
import { AppContext } from "../core/server/AppContext";
import { resumeSession } from "../core/server/resumeSession";
import { useLatest } from "../core/support/state/useLatest";
import LoadFailed from "../ui/loading/LoadFailed";
import TrackerValuesView from "./display/TrackerValuesView";
import TrackerForm from "./form/TrackerForm";
import { Dispatch } from "./record/Dispatch";
import { DispatchBatchSaver } from "./service/DispatchBatchSaver";
import { DispatchLoadMachine } from "./service/DispatchLoadMachine";
import { TrackerService } from "./trackers/TrackerService";

type Outcome = { saved?: Dispatch; isSaving?: boolean; hasFailed?: boolean };

/** Fills in an entry of any of the org's trackers, saves it, and shows what the server gives back. */
export default function TrackerTrial() {
  const { data: trackers, error, retry } = useLatest(loadTrackers, []);
  const [trackerId, setTrackerId] = useState("");
  if (error) return <LoadFailed error={error} onRetry={retry} />;
  if (!trackers) return null;
  if (trackers.length === 0) return <Alert severity="info">Sign in to fill in the org's trackers.</Alert>;
  return (
    <Paper variant="outlined" component="section" sx={{ p: 3, my: 2.5 }}>
      <TextField
        select
        fullWidth
        id="tracker"
        label="Tracker"
        value={trackerId}
        onChange={(event) => setTrackerId(event.target.value)}
      >
        {trackers.map(({ id, name }) => (
          <MenuItem key={id} value={id ?? ""}>
            {name}
          </MenuItem>
        ))}
      </TextField>
      {trackerId && <EntryTrial key={trackerId} trackerId={trackerId} />}
    </Paper>
  );
}

function EntryTrial({ trackerId }: { trackerId: string }) {
  const [entry] = useState(() =>
    Dispatch.fromTransport({ trackerId, userId: AppContext.userId, values: {} }),
  );
  const [{ saved, isSaving, hasFailed }, setOutcome] = useState<Outcome>({});

  const save = () => {
    setOutcome({ isSaving: true });
    DispatchBatchSaver.saveDispatch(Dispatch.toTransport(entry), [AppContext.userId], (_, result) => {
      if (!result?.id) return setOutcome({ isSaving: true, hasFailed: true });
      const machine = new DispatchLoadMachine();
      machine.start({
        id: result.id,
        useCache: false,
        onLoaded: (dispatch) => setOutcome({ saved: dispatch }),
      });
      machine.fetch();
    });
  };

  return (
    <Box
      sx={{ display: "grid", gridTemplateColumns: { xs: "minmax(0, 1fr)", md: "1fr 1fr" }, gap: 4, mt: 3 }}
    >
      <Stack spacing={2}>
        <TrackerForm
          trackerId={trackerId}
          seed={entry.values}
          dispatch={entry}
          userId={AppContext.userId}
          onChange={(values) => {
            entry.values = values;
          }}
        />
        <Button variant="contained" onClick={save} disabled={isSaving}>
          Save entry
        </Button>
        {hasFailed && <Alert severity="error">The entry is not saved yet. It is sent again.</Alert>}
      </Stack>
      {saved && (
        <section aria-label="Saved entry">
          <Typography gutterBottom>{saved.materializedDisplay}</Typography>
          <TrackerValuesView dispatch={saved} />
          <Typography component="pre" variant="caption" sx={{ whiteSpace: "pre-wrap" }}>
            {JSON.stringify(saved.values, null, 1)}
          </Typography>
        </section>
      )}
    </Box>
  );
}

/** The test page opens without a sign-in; somebody who has signed in on this device before is let in again. */
async function loadTrackers() {
  if (!(await resumeSession())) return [];
  const { data } = await TrackerService.Instance.list();
  return data.trackers ?? [];
}
