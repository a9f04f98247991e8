import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { setPath } from "../../../core/support/documents/paths";
import FormFieldList from "../../../ui/forms/FormFieldList";
import { useSending } from "../../../ui/forms/useSending";
import { whenSettled } from "../../../ui/forms/whenSettled";
import SaveFailed from "../../../ui/notices/SaveFailed";
import type { SubListOption, SubListRow } from "./SubListOption";

type AddRowFormProps = { option: SubListOption; entityId: string; onAdded: () => void };

/** Adds a row to a record's list. */
export default function AddRowForm({ option, entityId, onAdded }: AddRowFormProps) {
  /** Another edition draws the fields anew, empty. */
  const [{ document, edition }, setEntered] = useState({ document: {} as SubListRow, edition: 0 });
  const { isSending, failure, send } = useSending();

  async function add(): Promise<void> {
    await send(async () => {
      await option.add!(document, entityId);
      // The next row may be typed by now.
      setEntered((now) => (now.document === document ? { document: {}, edition: edition + 1 } : now));
    });
    onAdded();
  }

  return (
    <div className="add-row">
      <FormFieldList
        key={edition}
        form={option.form!}
        data={document}
        className="add-field"
        onChange={(path, value) =>
          setEntered((now) => ({ ...now, document: setPath(now.document, path, value) }))
        }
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
