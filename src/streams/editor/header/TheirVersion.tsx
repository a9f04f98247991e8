import { Alert, Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import type { Dispatch } from "../../../dispatch/record/Dispatch";
import DispatchFullBody from "../../cards/DispatchFullBody";

type Props = { dispatch: Dispatch; onTake: () => void };

/** Somebody else changed what is written here: their text can be read before this one takes its place. */
export default function TheirVersion({ dispatch, onTake }: Props) {
  const [isShown, setShown] = useState(false);
  return (
    <Alert severity="warning" className="editor-their-version">
      <FormattedMessage
        id="dispatch.unsent.changed"
        defaultMessage="Somebody else has changed this entry since you began."
      />
      {isShown ? (
        <>
          <blockquote>
            <DispatchFullBody dispatch={dispatch} />
          </blockquote>
          <Button size="small" color="inherit" onClick={onTake}>
            <FormattedMessage id="dispatch.edit.take-theirs" defaultMessage="Keep their text" />
          </Button>
        </>
      ) : (
        <Button size="small" color="inherit" onClick={() => setShown(true)}>
          <FormattedMessage id="dispatch.edit.show-theirs" defaultMessage="Show their text" />
        </Button>
      )}
    </Alert>
  );
}
