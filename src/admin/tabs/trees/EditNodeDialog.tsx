import { Alert, Button, DialogActions } from "@mui/material";
import { useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { typeableNumber } from "../../../core/support/numbers/numbers";
import { isContainer } from "../../../ui/code/JsonTree";
import ResponsiveDialog from "../../../ui/dialogs/ResponsiveDialog";
import FieldInput from "../../../ui/forms/FieldInput";
import { SchemaPaths, type SchemaProperty } from "./SchemaPaths";

type EditNodeDialogProps = {
  /** Keys from the root. */
  path: readonly string[];
  value: unknown;
  /** What the schema says of the value. */
  node?: SchemaProperty;
  onChange: (path: readonly string[], value: unknown) => void;
  onClose: () => void;
};

/** Edits one value of a document; objects and lists as JSON. */
export default function EditNodeDialog({ path, value, node, onChange, onClose }: EditNodeDialogProps) {
  const { formatMessage } = useIntl();
  const type = SchemaPaths.typeOf(value, node);
  const isJson = type === "object" || type === "array";
  const [text, setText] = useState<string | null>(() =>
    isContainer(value)
      ? JSON.stringify(value, null, 2)
      : typeof value === "number"
        ? typeableNumber(String(value))
        : String(value ?? ""),
  );
  const [isChanged, setChanged] = useState(false);
  const next = text === null ? null : SchemaPaths.readAs(type, text);
  const isValid = next !== undefined;
  const change = (changed: string | null) => {
    setText(changed);
    setChanged(true);
  };
  return (
    <ResponsiveDialog
      open
      variant="prompt"
      title={formatMessage({ id: "admin.tree.edit", defaultMessage: "Edit node" })}
      close={onClose}
    >
      <form
        noValidate
        onSubmit={(event) => {
          event.preventDefault();
          onChange(path, next);
        }}
      >
        <div className="edit-node">
          <pre>{node?.title ?? `[${path.at(-1)}]`}</pre>
          <FieldInput
            autoFocus
            label={path.join(" / ")}
            value={text ?? ""}
            multiline={isJson}
            maxRows={12}
            error={!isValid}
            onChange={(event) => change(event.target.value)}
          />
          {!node && (
            <Alert severity="warning">
              <FormattedMessage id="admin.tree.unknown" defaultMessage="This node is not in the schema" />
            </Alert>
          )}
        </div>
        <DialogActions>
          <Button color="error" onClick={() => change(null)}>
            <FormattedMessage id="admin.tree.clear" defaultMessage="Clear" />
          </Button>
          <Button color="inherit" disabled={!isChanged} onClick={onClose}>
            <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
          </Button>
          <Button variant="contained" type="submit" disabled={!isChanged || !isValid}>
            <FormattedMessage id="button.save" defaultMessage="Save" />
          </Button>
        </DialogActions>
      </form>
    </ResponsiveDialog>
  );
}
