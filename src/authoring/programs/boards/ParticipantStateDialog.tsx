import { Button, DialogActions, LinearProgress } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import {
  isReasonComplete,
  type LeavingStateName,
  participantStates,
  type StateReason,
  stateTitle,
} from "../../../admin/participants/participantStates";
import type { ProgramParticipant } from "../../../core/entities/ParticipantService";
import UserNameText from "../../../people/users/UserNameText";
import UserAvatar from "../../../ui/avatars/UserAvatar";
import ResponsiveDialog from "../../../ui/dialogs/ResponsiveDialog";
import ConditionalField from "../../../ui/forms/ConditionalField";
import { FieldKind } from "../../../ui/forms/FieldKind";
import { useSending } from "../../../ui/forms/useSending";
import SaveFailed from "../../../ui/notices/SaveFailed";

type ParticipantStateDialogProps = {
  user: ProgramParticipant;
  /** The state that the participant is about to get. */
  cohortState: LeavingStateName;
  /** Rejects when it isn't stored, and answers false when somebody goes back to the reason. */
  save: (reason: StateReason) => Promise<boolean>;
  onClose: () => void;
};

/** Asks why a participant leaves the active ones. */
export default function ParticipantStateDialog({
  user,
  cohortState,
  save,
  onClose,
}: ParticipantStateDialogProps) {
  const { details } = participantStates[cohortState];
  const [reason, setReason] = useState<StateReason>({});
  const { isSending, failure, send } = useSending();
  const change = (path: string, value: unknown) => setReason((known) => ({ ...known, [path]: value }));

  async function submit(): Promise<void> {
    if (await save(reason)) onClose();
  }

  return (
    <ResponsiveDialog
      open
      variant="prompt"
      title={`${user.name} : ${cohortState}`}
      close={() => !isSending && onClose()}
    >
      <div className="state-dialog">
        <div className="state-dialog-person">
          <UserAvatar id={user.userId} size={48} profilePopup />
          <UserNameText id={user.userId} />
        </div>
        <h3>
          <FormattedMessage {...stateTitle(cohortState)} />
        </h3>
        <ConditionalField
          path="stateDetail"
          resource="participant.state-detail"
          title="State detail"
          kind={FieldKind.DROPDOWN}
          opts={details}
          config={{ sort: false, transform: "capitalize" }}
          value={reason}
          disabled={details.length === 0}
          onChange={change}
        />
        <ConditionalField
          path="comments"
          resource="participant.comments"
          title="Comments"
          kind={FieldKind.BLOCK}
          value={reason}
          onChange={change}
        />
        {failure && <SaveFailed failure={failure} />}
        {isSending && <LinearProgress />}
      </div>
      <DialogActions>
        <Button variant="outlined" disabled={isSending} onClick={onClose}>
          <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
        </Button>
        <Button
          variant="contained"
          disabled={isSending || !isReasonComplete(cohortState, reason)}
          onClick={() => send(submit)}
        >
          <FormattedMessage id="button.save" defaultMessage="Save" />
        </Button>
      </DialogActions>
    </ResponsiveDialog>
  );
}
