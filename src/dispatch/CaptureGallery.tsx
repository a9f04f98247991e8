import { Box, Paper, Typography } from "@mui/material";
import { type ReactNode, useState } from "react";
import { BrandConfig } from "../core/support/brand/BrandConfig";
import { getPath, setPath } from "../core/support/documents/paths";
import FaIcon from "../ui/icons/FaIcon";
import CaptureField from "./capture/CaptureField";
import { captureKinds } from "./capture/captureKinds";
import ViewChooser from "./chooser/ViewChooser";
import { displayKinds } from "./display/displayKinds";
import TrackerValues from "./display/TrackerValues";
import { Dispatch } from "./record/Dispatch";
import TaskCircle from "./tasks/TaskCircle";
import { Tracker } from "./trackers/Tracker";

const samplesOf = <Sample,>(kinds: Readonly<Record<string, { samples: readonly Sample[] }>>) =>
  Object.entries(kinds)
    // Two names of one kind need no second look.
    .filter(([, kind], index, all) => all.findIndex(([, other]) => other === kind) === index)
    .flatMap(([name, { samples }]) => samples.map((sample) => ({ name, sample })));

const fields = samplesOf(captureKinds).map(({ name, sample: { value, ...property } }, index) => ({
  value,
  property: { ...property, $api: `field${index}`, $capture: { ...property.$capture, as: name } },
}));
const start = Object.fromEntries(fields.map(({ property, value }) => [property.$api, value]));

const shown = samplesOf(displayKinds).map(({ name, sample: { value, ...property } }, index) => ({
  key: `value${index}`,
  value,
  property: { ...property, $display: { ...property.$display, as: name } },
}));
const tracker = Tracker.fromTransport({
  schemaText: JSON.stringify({
    properties: Object.fromEntries(shown.map(({ key, property }) => [key, property])),
  }),
});
const entry = Dispatch.fromTransport({
  data: JSON.stringify(Object.fromEntries(shown.map(({ key, value }) => [key, value]))),
});

const views = [
  { name: "Everything", icon: "far fa-stream" },
  { name: "Photos of the last four weeks", icon: "far fa-image" },
  { name: "{baseName}", kind: "program", query: "given program[$program]" },
  { name: "{userName}, {baseName}", kind: "query-program", list: "all users limit 4" },
];

/** Every way of entering a tracker value, with what it stores, and every way of showing one. */
export default function CaptureGallery() {
  const [document, setDocument] = useState<Record<string, unknown>>(start);
  const [asked, setAsked] = useState("");
  return (
    <Box sx={{ p: { xs: 2, md: 3 }, maxWidth: 1240, mx: "auto" }}>
      <Box sx={{ columns: { md: 3 }, columnGap: 2.5 }}>
        {fields.map(({ property }) => (
          <Sample key={property.$api} name={property.$capture.as}>
            <CaptureField
              api={property.$api}
              component={property}
              value={getPath(document, property.$api)}
              document={document}
              onChange={(path, value) => setDocument((before) => setPath(before, path, value))}
              onTrigger={setAsked}
              fileCount={1}
            />
            <Typography
              variant="caption"
              component="output"
              color="textSecondary"
              sx={{ display: "block", mt: 1 }}
            >
              {property.$capture.as === "trigger" ? asked : JSON.stringify(document[property.$api])}
            </Typography>
          </Sample>
        ))}
      </Box>
      <Sample name="Tasks">
        <Box sx={{ display: "flex", flexWrap: "wrap", gap: 3 }}>
          {(["new", "partial", "complete", "lock"] as const).map((status) => (
            <TaskCircle key={status} status={status} icon="fal fa-running" onClick={() => {}} />
          ))}
          <TaskCircle status="complete" url={BrandConfig.logo("color")} />
        </Box>
      </Sample>
      <Sample name="Views">
        <ViewChooser sheet ls={views} onSelect={() => {}} />
        <ViewChooser ls={views} onSelect={() => {}} />
        <ViewChooser icon={<FaIcon icon="far fa-bars" />} ls={views} onSelect={() => {}} />
      </Sample>
      <Sample name="An entry">
        <Box sx={{ maxWidth: 560 }}>
          <TrackerValues tracker={tracker} dispatch={entry} />
        </Box>
      </Sample>
    </Box>
  );
}

function Sample({ name, children }: { name: string; children: ReactNode }) {
  return (
    <Paper variant="outlined" component="section" sx={{ p: 2, mb: 2.5, breakInside: "avoid" }}>
      <Typography variant="caption" component="h2" color="textSecondary" sx={{ mb: 1.5 }}>
        {name}
      </Typography>
      {children}
    </Paper>
  );
}
