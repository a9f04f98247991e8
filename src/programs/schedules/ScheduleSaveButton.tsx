import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { RecordDraft } from "../../core/saving/RecordDraft";
import { whenSettled } from "../../ui/forms/whenSettled";
import type { DispatchCluster } from "./DispatchClusterUserModel";
import { saveSchedule } from "./saveSchedule";

export default function ScheduleSaveButton({ draft }: { draft: RecordDraft<DispatchCluster> }) {
  const { record, isChanged, isSaving, failure } = draft;
  return (
    <Button
      variant="contained"
      color={failure ? "error" : "primary"}
      disabled={isSaving || !(isChanged || failure || !record.tz)}
      onClick={whenSettled(() => saveSchedule(draft))}
    >
      {failure ? (
        <FormattedMessage id="button.failed" defaultMessage="Failed" />
      ) : (
        <FormattedMessage id="button.save" defaultMessage="Save" />
      )}
    </Button>
  );
}
