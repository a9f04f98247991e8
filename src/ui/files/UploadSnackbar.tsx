/*
 * Shows a one-line notice at the top of the screen and holds the functions that compute its
 * content. `propsFromStep` maps the previous record and a step to the next record, with `snackBar`
 * for the text. The component keeps no state, so the caller has to store the record between steps.
 */
import { Snackbar } from "@mui/material";
import { say } from "../../locales/say";

type UploadProgress = { open: boolean; count: number; progress?: number; message: string };

export type UploadStepData = { count?: number; total?: number };

export default function UploadSnackbar({ progress }: { progress: UploadProgress }) {
  return (
    <Snackbar
      open={progress.open}
      message={progress.message}
      anchorOrigin={{ vertical: "top", horizontal: "center" }}
    />
  );
}

// With 2 and 40 the text is "Uploading 2 files.. 40%"; a percent that is missing or 0 shows as
// "---".
UploadSnackbar.snackBar = (count?: number, percent?: number): string =>
  say("upload.progress", "Uploading {count, plural, one {# file} other {# files}}.. {percent}%", {
    count: count || 0,
    percent: percent || "---",
  });

UploadSnackbar.startingProgress = (): UploadProgress => ({ open: false, count: 0, progress: 0, message: "" });

/** The next progress record after a step that the upload coordinator reports. */
UploadSnackbar.propsFromStep = (
  previous: UploadProgress,
  step: string,
  data: UploadStepData = {},
): UploadProgress => {
  const { snackBar, startingProgress } = UploadSnackbar;
  const { count, total } = data;
  switch (step) {
    case "start":
      return { open: true, count: count || 1, progress: total, message: snackBar(count) };
    case "progress":
      return {
        open: (count ?? 0) > 0,
        count: count || 1,
        progress: total || 0,
        message: snackBar(count, total),
      };
    case "complete":
      // With 1 file left before, the count falls to 0 and the notice closes; with 3 it becomes 2
      // and stays open.
      return {
        open: previous.count - 1 > 0,
        count: previous.count - 1,
        progress: previous.progress,
        message: snackBar(previous.count, previous.progress),
      };
    // Any other step, "fail" among them, closes the notice and resets the count.
    default:
      return startingProgress();
  }
};
