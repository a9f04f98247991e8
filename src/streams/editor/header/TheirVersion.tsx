import { Alert, Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import DispatchFullBody from "../../cards/DispatchFullBody";

type Props = { dispatch: Dispatch; onTake: () => void };

/** What is written here has been changed elsewhere, be it in another window: that text can be read before this one takes its place. */
export default function TheirVersion({ dispatch, onTake }: Props) {
  const [isShown, setShown] = useState(false);
  return (
    <Alert severity="warning" className="editor-their-version">
      <FormattedMessage
        id="dispatch.unsent.changed"
        defaultMessage="This entry has been changed since you began."
      />
      {isShown ? (
        <>
          <blockquote>
            <DispatchFullBody dispatch={dispatch} />
          </blockquote>
          <Button size="small" color="inherit" onClick={onTake}>
            <FormattedMessage id="dispatch.edit.take-theirs" defaultMessage="Keep the other text" />
          </Button>
        </>
      ) : (
        <Button size="small" color="inherit" onClick={() => setShown(true)}>
          <FormattedMessage id="dispatch.edit.show-theirs" defaultMessage="Show the other text" />
        </Button>
      )}
    </Alert>
  );
}
