import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { whenSettled } from "../../ui/forms/whenSettled";
import type { EditedSchedule } from "./useScheduleDraft";

export default function ScheduleSaveButton({ canSave, hasFailed, store }: EditedSchedule) {
  return (
    <Button
      variant="contained"
      color={hasFailed ? "error" : "primary"}
      disabled={!canSave}
      onClick={whenSettled(store)}
    >
      {hasFailed ? (
        <FormattedMessage id="button.failed" defaultMessage="Failed" />
      ) : (
        <FormattedMessage id="button.save" defaultMessage="Save" />
      )}
    </Button>
  );
}
