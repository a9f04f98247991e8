import { Stack } from "@mui/material";
import { getPath } from "../../../core/support/paths";
import { fieldState } from "../FieldConditional";
import type { FieldSpec } from "../FieldSpec";
import type { FieldList, FieldWidgetProps } from "../FieldWidgetProps";
import FormField from "../FormField";
import { useFieldLabel } from "../useFieldLabel";

export type ListEntryFieldsProps = FieldWidgetProps & {
  entry: unknown;
  forms: readonly { spec: FieldSpec; ls: FieldList }[];
};

/** The fields of one entry. Each reports its own path, from the top of the document. */
export default function ListEntryFields(props: ListEntryFieldsProps) {
  const { field, entry, forms, change, disabled, parentId, document } = props;
  const labelOf = useFieldLabel();
  return (
    <Stack spacing={1.5} sx={{ flex: 1, minWidth: 0, pt: 0.5 }}>
      {forms.map(({ spec, ls }, index) => {
        if (fieldState(spec.conditional, entry) !== "shown") return null;
        // "." stands for the whole entry, in lists of plain texts.
        const isWhole = spec.path === ".";
        return (
          <FormField
            key={index}
            field={isWhole ? field : `${field}.${spec.path}`}
            display={spec.kind}
            label={labelOf(spec)}
            value={(isWhole ? entry : getPath(entry, spec.path)) ?? spec.default ?? ""}
            ls={ls}
            config={spec.config}
            change={change}
            disabled={disabled}
            parentId={parentId}
            document={document}
          />
        );
      })}
    </Stack>
  );
}
