import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { useLatest } from "../../core/support/state/useLatest";
import { say } from "../../locales/say";
import { useSecondPress } from "../../ui/forms/useSecondPress";
import { useSending } from "../../ui/forms/useSending";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import SaveFailed from "../../ui/notices/SaveFailed";
import type { AdminTabProps } from "../frame/AdminTabProps";
import "./tabs.css";

/** Deletes the record, after a second press. */
export default function DeleteTab({ destroy, below, opts, view }: AdminTabProps) {
  const uses = useLatest(() => opts.uses?.(view.id), [opts, view.id]);
  const { isSending, failure, send } = useSending();
  const press = useSecondPress(() => send(destroy));
  return (
    <>
      <h3 className="tab-title">
        <FormattedMessage id="admin.delete.title" defaultMessage="Delete entity" />
      </h3>
      <p className="danger-text">
        <FormattedMessage
          id="admin.delete.warning"
          defaultMessage="Danger zone, this will fully delete the object from this Org."
        />
      </p>
      {below > 0 && (
        <p>
          <FormattedMessage
            id="admin.delete.below"
            defaultMessage="{count, plural, one {The entry below it leaves the tree, and only the search finds it.} other {The # entries below it leave the tree, and only the search finds them.}}"
            values={{ count: below }}
          />
        </p>
      )}
      {opts.uses && <WhenLoaded of={uses}>{(told) => told?.map((use) => <p key={use}>{use}</p>)}</WhenLoaded>}
      {failure && !press.isAsking && (
        <SaveFailed
          className="mb-3"
          failure={failure}
          text={say("admin.delete.failed", "It could not be deleted. Please try again.")}
        />
      )}
      {press.isAsking || isSending ? (
        <div className="tab-buttons fading-in">
          <Button variant="contained" color="error" disabled={isSending} onClick={press.confirm}>
            <FormattedMessage id="admin.delete.confirm" defaultMessage="Yes, really delete" />
          </Button>
          {/* The button that had the focus is gone. */}
          <Button autoFocus color="inherit" disabled={isSending} onClick={press.cancel}>
            <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
          </Button>
        </div>
      ) : (
        <Button variant="contained" color="error" autoFocus={press.takesFocus} onClick={press.ask}>
          <FormattedMessage id="button.delete" defaultMessage="Delete" />
        </Button>
      )}
    </>
  );
}
