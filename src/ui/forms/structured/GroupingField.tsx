import { Box } from "@mui/material";
import { getPath } from "../../../core/support/paths";
import FieldCaption from "../FieldCaption";
import { fieldState } from "../FieldConditional";
import { FieldKind } from "../FieldKind";
import type { FieldSpec } from "../FieldSpec";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import FormField from "../FormField";
import { useFieldLabel } from "../useFieldLabel";
import { useListForms } from "./useListForms";

/** Fields beside each other. Their paths start at the top of the document, not at the grouping. */
export default function GroupingField(props: FieldWidgetProps) {
  const { field, label, value: document, ls, opts, change, disabled, parentId, className } = props;
  const specs = (ls?.[3] ?? opts) as readonly (FieldSpec | null | undefined)[] | undefined;
  const listForms = useListForms(specs);
  const labelOf = useFieldLabel();
  return (
    <Box role="group" aria-labelledby={`${field}-label`} className={className}>
      <FieldCaption id={`${field}-label`}>{label}</FieldCaption>
      <Box sx={{ display: "flex", gap: 1, "& > *": { flex: "1 1 0", minWidth: 0 } }}>
        {listForms.map(({ spec, ls: list }, index) => {
          if (!spec?.path) return <Box key={index} />;
          const state = fieldState(spec.conditional, document);
          if (state === "hidden") return null;
          return (
            <Box key={index}>
              <FormField
                field={spec.path}
                display={spec.kind || FieldKind.FIELD}
                label={labelOf(spec)}
                value={
                  spec.kind === FieldKind.GROUPING
                    ? document
                    : (getPath(document, spec.path) ?? spec.default ?? "")
                }
                ls={list}
                config={spec.config}
                change={change}
                parentId={parentId}
                document={document}
                disabled={disabled || state === "disabled"}
              />
            </Box>
          );
        })}
      </Box>
    </Box>
  );
}
