import { Button, Dialog, DialogActions, DialogContent, DialogTitle } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { roomTexts } from "../screen/roomTexts";
import type { RoomFailure } from "./RoomConnection";

const invalidToken = 20101;
/** The service lets somebody go who joins again from elsewhere. */
const duplicateIdentity = 53205;
/** What browsers call it when somebody refuses a device, or it is taken, gone or unable. */
const deviceFailures = ["NotAllowedError", "NotReadableError", "NotFoundError", "OverconstrainedError"];

type VideoErrorDialogProps = { error?: RoomFailure; onDismiss: () => void };

export default function VideoErrorDialog({ error, onDismiss }: VideoErrorDialogProps) {
  return (
    <Dialog open={Boolean(error)} onClose={onDismiss} fullWidth maxWidth="xs" aria-labelledby="video-error">
      <DialogTitle id="video-error">
        <FormattedMessage id="video.error" defaultMessage="ERROR" />
      </DialogTitle>
      <DialogContent>
        <p>
          {error?.code === invalidToken ? (
            <>
              <FormattedMessage
                id="video.invalid-token"
                defaultMessage="Your access to this room isn’t valid"
              />
              <FormattedMessage
                id="video.credentials"
                defaultMessage=". Please make sure you are using the correct credentials."
              />
            </>
          ) : (
            textOf(error)
          )}
        </p>
        {error?.code ? (
          <code>
            <FormattedMessage
              id="video.error-code"
              defaultMessage="Error Code: {code}"
              values={{ code: String(error.code) }}
            />
          </code>
        ) : null}
      </DialogContent>
      <DialogActions>
        <Button autoFocus onClick={onDismiss}>
          <FormattedMessage id="button.ok" defaultMessage="OK" />
        </Button>
      </DialogActions>
    </Dialog>
  );
}

function textOf({ name = "", message, code }: RoomFailure = {}) {
  if (code === duplicateIdentity) return <FormattedMessage {...roomTexts.joinedElsewhere} />;
  if (deviceFailures.includes(name)) return <FormattedMessage {...roomTexts.allowDevices} />;
  return message || <FormattedMessage {...roomTexts.closed} />;
}
