import { Button } from "@mui/material";
import { useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import { setPath } from "../../../core/support/documents/paths";
import { firstText } from "../../../ui/focus/firstText";
import { isFocusLost } from "../../../ui/focus/lostFocus";
import { useNextFocus } from "../../../ui/focus/useNextFocus";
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
  const place = useRef<HTMLFormElement>(null);
  const focusNext = useNextFocus();

  async function add(): Promise<void> {
    await send(async () => {
      await option.add!(document, entityId);
      // The next row may be typed by now.
      setEntered((now) => (now.document === document ? { document: {}, edition: edition + 1 } : now));
      // Others are to follow, unless the admin has gone on elsewhere.
      focusNext(() => (isFocusLost(place.current) ? firstText(place.current) : null));
    });
    onAdded();
  }

  return (
    <form
      ref={place}
      noValidate
      className="add-row"
      onSubmit={(event) => {
        event.preventDefault();
        whenSettled(add)();
      }}
    >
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
        type="submit"
        variant="contained"
        disabled={isSending || !option.add || !option.ready?.(document)}
      >
        <FormattedMessage id="button.add" defaultMessage="Add" />
      </Button>
      {failure && <SaveFailed failure={failure} />}
    </form>
  );
}
