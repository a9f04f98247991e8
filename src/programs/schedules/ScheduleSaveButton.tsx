import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { RecordDraft } from "../../core/saving/RecordDraft";
import { whenSettled } from "../../ui/forms/whenSettled";
import type { DispatchCluster } from "./DispatchClusterUserModel";
import { saveSchedule } from "./saveSchedule";

export default function ScheduleSaveButton({ draft }: { draft: RecordDraft<DispatchCluster> }) {
  const { record, isChanged, isSaving, hasFailed } = draft;
  return (
    <Button
      variant="contained"
      color={hasFailed ? "error" : "primary"}
      disabled={isSaving || !(isChanged || hasFailed || !record.tz)}
      onClick={whenSettled(() => saveSchedule(draft))}
    >
      {hasFailed ? (
        <FormattedMessage id="button.failed" defaultMessage="Failed" />
      ) : (
        <FormattedMessage id="button.save" defaultMessage="Save" />
      )}
    </Button>
  );
}
