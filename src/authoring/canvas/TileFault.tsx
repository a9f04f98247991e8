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
export default function TileFault({ cell, fault: { setting, shape, source } }: TileFaultProps) {
  const labelOf = useFieldLabel();
  const field = [sourceField, ...fieldsOf(LayoutRowForm, cell)].find(({ path }) => path === setting);
  const name = (field && labelOf(field)) ?? setting;
  return (
    <FormHelperText error className="canvas-fault">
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
