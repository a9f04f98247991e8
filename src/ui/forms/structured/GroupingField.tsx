import { Box } from "@mui/material";
import { useId } from "react";
import ConditionalField from "../ConditionalField";
import FieldCaption from "../FieldCaption";
import FieldRows from "../FieldRows";
import type { FieldSpec } from "../FieldSpec";
import type { FieldWidgetProps } from "../FieldWidgetProps";

/** Fields beside each other. Their paths start at the top of the entry, not at the grouping. */
export default function GroupingField(props: FieldWidgetProps) {
  const { label, value: entry, opts, change, disabled, document, place, parentId, className } = props;
  const specs = Array.isArray(opts) ? (opts as readonly (FieldSpec | null | undefined)[]) : [];
  const labelId = useId();
  return (
    <Box role="group" aria-labelledby={labelId} className={className}>
      <FieldCaption id={labelId}>{label}</FieldCaption>
      <FieldRows sx={{ pt: 0.5, "& > *": { flex: "1 1 130px" } }}>
        {specs.map((spec, index) =>
          spec?.path ? (
            <ConditionalField
              {...spec}
              key={index}
              className=""
              within={props.within}
              value={entry}
              document={document}
              place={place}
              onChange={change}
              disabled={disabled}
              parentId={parentId}
            />
          ) : (
            <Box key={index} />
          ),
        )}
      </FieldRows>
    </Box>
  );
}
