import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { setPath } from "../../../core/support/paths";
import SaveFailed from "../../../ui/components/SaveFailed";
import FormFieldList from "../../../ui/forms/FormFieldList";
import { useSending } from "../../../ui/forms/useSending";
import { whenSettled } from "../../../ui/forms/whenSettled";
import type { SubListOption, SubListRow } from "./SubListOption";

/** The platform's lists can lag behind what was just stored. */
const lag = 1000;

type AddRowFormProps = { option: SubListOption; entityId: string; onAdded: () => void };

/** Adds a row to a record's list. */
export default function AddRowForm({ option, entityId, onAdded }: AddRowFormProps) {
  const [document, setDocument] = useState<SubListRow>({});
  const [edition, setEdition] = useState(0);
  const { isSending, failure, send } = useSending();

  async function add(): Promise<void> {
    await send(async () => {
      await option.add!(document, entityId);
      setDocument({});
      setEdition(edition + 1);
    });
    // Also after a failure: the server may have acted, and only its answer got lost.
    setTimeout(onAdded, lag);
  }

  return (
    <div className="add-row">
      <FormFieldList
        key={edition}
        form={option.form!}
        data={document}
        className="add-field"
        onChange={(path, value) => setDocument((entered) => setPath(entered, path, value))}
      />
      <Button
        variant="contained"
        disabled={isSending || !option.add || !option.ready?.(document)}
        onClick={whenSettled(add)}
      >
        <FormattedMessage id="button.add" defaultMessage="Add" />
      </Button>
      {failure && <SaveFailed failure={failure} />}
    </div>
  );
}
