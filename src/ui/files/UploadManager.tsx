/*
 * Connects a screen to an upload coordinator and turns the steps it reports into notices and
 * callbacks. Picked or dropped files enter through the coordinator, which is handed to the screen
 * on mount; with `interactive` they first pass through `pending` and the approval dialog. Reported
 * steps go through `handleStep`, which calls the screen back and updates the progress notice,
 * while failures queue up in `failures` and hide that notice until they are answered. Uploads may
 * outlast the component, so `isOnScreen` decides whether a failure becomes a notice or a browser
 * alert.
 */
import { Alert, Button, IconButton, LinearProgress, Paper, Snackbar } from "@mui/material";
import { useEffect, useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { FileUploadRegistry } from "../../core/files/FileUploadRegistry";
import {
  type PendingFiles,
  UploadCoordinator,
  type UploadListener,
  type UploadSteps,
} from "../../core/files/UploadCoordinator";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import FaIcon from "../icons/FaIcon";
import UploadApprovalDialog from "./UploadApprovalDialog";

type UploadManagerProps = {
  /** Gets, once, what the screen starts pickers with and passes drops to. */
  notifyDropTarget: (coordinator: UploadCoordinator) => void;
  /** Picked files are shown for approval first. */
  interactive?: boolean;
  notifyStarted?: (attachmentId: string, count: number, file: File) => void;
  /** A file is stored; also called when the screen has gone meanwhile. */
  notifyUpload: (attachmentId: string, count: number) => void;
  /** A file that had started is given up, unless the member tries again: then `notifyStarted` follows anew. */
  notifyFail?: (attachmentId: string, count: number) => void;
  /** Distance of the notices from the top of the screen. */
  marginTop?: string | number;
};

type Failure = UploadSteps["fail"];

/** Uploads what a screen's members attach, and shows how far it is. */
export default function UploadManager(props: UploadManagerProps) {
  const { interactive, marginTop } = props;
  const { formatMessage } = useIntl();
  const isOnScreen = useRef(false);
  const [isUploading, setUploading] = useState(false);
  // `count` is the number of files still under way; `total`, despite its name, is the percentage
  // that the progress bar shows.
  const [{ count, total }, setProgress] = useState({ count: 0, total: 0 });
  const [pending, setPending] = useState<PendingFiles>();
  const [failures, setFailures] = useState<Failure[]>([]);

  const handleFailure = (failure: Failure) => {
    // Comes before the check for the screen, so a caller that has gone still hears of it. A
    // failure without an id isn't passed on, though it is still shown.
    if (failure.id) props.notifyFail?.(failure.id, failure.count);
    if (isOnScreen.current) {
      setFailures((earlier) => [...earlier, failure]);
      if (failure.count === 0) setUploading(false);
    } else {
      window.alert(
        formatMessage(
          { id: "upload.failed", defaultMessage: "{name} could not be uploaded." },
          { name: failure.file.name },
        ),
      );
    }
  };

  const handleStep = useStableCallback<Parameters<UploadListener>, void>((step, info) => {
    if (step === "fail") {
      handleFailure(info);
      return;
    }
    if (step === "complete") {
      props.notifyUpload(info.id, info.count);
      // The file's last progress report follows in this turn and would show the notice again.
      if (info.count === 0) setTimeout(() => setUploading(false));
    }
    // Stored and failed files are dealt with above; past this point a step only concerns a visible
    // screen, so after unmounting even `notifyStarted` stays silent.
    if (!isOnScreen.current) return;
    // A step without a `total` keeps the bar where it was: after 40, such a step changes the count
    // and leaves 40.
    setProgress((earlier) => ({ count: info.count, total: "total" in info ? info.total : earlier.total }));
    if (step !== "complete") setUploading(true);
    if (step === "start") props.notifyStarted?.(info.id, info.count, info.file);
  });

  // The initializer keeps one coordinator across renders; creating it in the render body would
  // attach another uploader each time. The last callback opens the notice without setting a count,
  // so at first it reads "Upload in progress".
  const [coordinator] = useState(() => {
    const created = new UploadCoordinator();
    created.attachUploader(FileUploadRegistry.createFileUpload(), handleStep, () => setUploading(true));
    return created;
  });

  const handOver = useStableCallback(props.notifyDropTarget);
  useEffect(() => {
    // Set here and not as the ref's first value, so it turns true again if React runs the effect
    // anew after its cleanup.
    isOnScreen.current = true;
    handOver(coordinator);
    return () => {
      isOnScreen.current = false;
    };
  }, [coordinator, handOver]);

  useEffect(() => {
    // Without `interactive`, `setPending` is never handed over, so `pending` stays undefined and
    // the dialog never opens.
    if (interactive) coordinator.attachApproval(setPending);
  }, [coordinator, interactive]);

  const answerFailure = (answer: (failure: Failure) => void) => () => {
    // Oldest first: with failures a and b, the answer goes to a and the notice then names b. The
    // list is shortened before the answer runs, because a failure reported during the answer is
    // appended; in the reverse order this line would overwrite it.
    setFailures(failures.slice(1));
    answer(failures[0]!);
  };

  const place = {
    anchorOrigin: { vertical: "top", horizontal: "center" } as const,
    // Not in `sx`: on wide screens the kit's own distance would win.
    style: { top: marginTop, width: "min(560px, calc(100% - 16px))" },
  };
  return (
    <>
      <UploadApprovalDialog
        open={Boolean(pending)}
        pending={pending}
        onUpload={() => {
          coordinator.startUpload();
          setPending(undefined);
        }}
        onCancel={() => {
          coordinator.cancelUpload();
          setPending(undefined);
        }}
      />
      <Snackbar {...place} open={isUploading && failures.length === 0}>
        <Paper elevation={3} sx={{ width: "100%", px: 2, pt: 1.5, pb: 2, borderRadius: "10px" }}>
          <div role="status" id="upload-progress">
            <FormattedMessage
              id="upload.snackbar"
              defaultMessage="{count, plural, =0 {Upload in progress} one {Uploading one file} other {Uploading # files}}"
              values={{ count }}
            />
          </div>
          <LinearProgress
            variant="determinate"
            value={total}
            aria-labelledby="upload-progress"
            sx={{ mt: 1, borderRadius: 1 }}
          />
        </Paper>
      </Snackbar>
      <Snackbar {...place} open={failures.length > 0}>
        <Alert
          severity="error"
          elevation={3}
          sx={{ width: "100%" }}
          action={
            <>
              <Button
                color="inherit"
                size="small"
                onClick={answerFailure((failure) => coordinator.retry(failure))}
              >
                <FormattedMessage id="button.try-again" defaultMessage="Try again" />
              </Button>
              <IconButton
                color="inherit"
                size="small"
                aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
                onClick={answerFailure((failure) => coordinator.discard(failure))}
              >
                <FaIcon icon="times" />
              </IconButton>
            </>
          }
        >
          <FormattedMessage
            id="upload.failed"
            defaultMessage="{name} could not be uploaded."
            values={{ name: failures[0]?.file.name }}
          />{" "}
          {failures[0]?.reason}
        </Alert>
      </Snackbar>
    </>
  );
}
