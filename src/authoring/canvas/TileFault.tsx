/*
 * Puts the fault of a cell into one line of text. The settings it names are looked up by path
 * among the fields of the form, to call them by their labels. Then a wrong shape is reported
 * first, next a source by its name, and otherwise the settings count as missing.
 */
import { FormHelperText } from "@mui/material";
import { FormattedMessage } from "react-intl";
import type { SettingFault } from "../../pages/cells/faultySetting";
import type { MarkupCellConfig } from "../../pages/cells/MarkupCellConfig";
import { lostNameText } from "../../ui/forms/choice/pluck";
import { fieldsOf } from "../../ui/forms/structured/fieldsOf";
import { useFieldLabel } from "../../ui/forms/useFieldLabel";
import { LayoutRowForm } from "../sections/layout/LayoutRowForm";
import { source as sourceField } from "../sections/layout/sharedFields";

type TileFaultProps = { cell: MarkupCellConfig; fault: SettingFault };

/** Why members don't see a cell as it is meant, in the words of its form. */
export default function TileFault({ cell, fault: { setting, others = [], shape, source } }: TileFaultProps) {
  const labelOf = useFieldLabel();
  // The lookup below takes the first match, so the shared source field goes before one of the form
  // with the same path.
  const fields = [sourceField, ...fieldsOf(LayoutRowForm, cell)];
  const names = [setting, ...others].map((each) => {
    const field = fields.find(({ path }) => path === each);
    // A setting without a field or a label goes by its path, so the message always has something
    // to name.
    return (field && labelOf(field)) ?? each;
  });
  const name = names.join(", ");
  return (
    // Of several names, a small tile shows the first ones.
    <FormHelperText error className="canvas-fault" title={others.length > 0 ? name : undefined}>
      {shape ? (
        <FormattedMessage
          id="page.faulty-setting"
          defaultMessage="“{setting}” has to be {shape}."
          values={{ setting: name, shape }}
        />
      ) : source ? (
        <FormattedMessage {...lostNameText} values={{ name: source }} />
      ) : (
        <FormattedMessage id="canvas.missing" defaultMessage="Missing: {name}" values={{ name }} />
      )}
    </FormHelperText>
  );
}
