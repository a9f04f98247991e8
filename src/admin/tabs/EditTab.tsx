import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import ActivityBar from "../../ui/components/ActivityBar";
import SaveFailed from "../../ui/components/SaveFailed";
import { saveByKey } from "../../ui/components/saveByKey";
import FormFieldList from "../../ui/forms/FormFieldList";
import type { AdminTabProps } from "../frame/AdminTabProps";
import { useDraftSave } from "./useDraftSave";
import "./tabs.css";

/** The record's fields as a form. */
export default function EditTab({ format, draft }: AdminTabProps) {
  const { save, hasFailed } = useDraftSave(draft);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys of the fields inside
    <div className="record-form" onKeyDown={saveByKey(save)}>
      <ActivityBar active={draft.isSaving} />
      <FormFieldList
        form={format}
        data={draft.record}
        onChange={(path, value) => draft.change({ [path]: value })}
        parentId={draft.record.id}
      />
      {hasFailed && <SaveFailed className="mt-3" />}
      <Button
        variant="contained"
        className="mt-3"
        disabled={!draft.isChanged || draft.isSaving}
        onClick={() => save()}
      >
        {hasFailed ? (
          <FormattedMessage id="button.failed" defaultMessage="Failed" />
        ) : (
          <FormattedMessage id="button.save" defaultMessage="Save" />
        )}
      </Button>
    </div>
  );
}
