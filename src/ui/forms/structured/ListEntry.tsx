import { Stack } from "@mui/material";
import { memo } from "react";
import ConditionalField from "../ConditionalField";
import { hidesOnly } from "../FieldConditional";
import FieldRows from "../FieldRows";
import type { FieldSpec } from "../FieldSpec";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import ListEntryTools, { type ListEntryToolsProps } from "./ListEntryTools";

type ListEntryProps = ListEntryToolsProps &
  Pick<FieldWidgetProps, "field" | "change" | "document" | "place" | "parentId"> & {
    entry: unknown;
    form: readonly FieldSpec[];
  };

/** The fields of one entry of a list, beside its tools. Each reports its whole path, that of the list included. */
function ListEntry(props: ListEntryProps) {
  const { field, entry, form, change, document, place, parentId, ...tools } = props;
  return (
    <Stack direction="row" spacing={1} sx={{ py: 1, borderTop: 1, borderColor: "divider" }}>
      <ListEntryTools {...tools} />
      <FieldRows sx={{ flex: 1, minWidth: 0, pt: 0.5 }}>
        {form.map((spec, index) => (
          <ConditionalField
            {...spec}
            key={index}
            className=""
            conditional={hidesOnly(spec.conditional)}
            within={`${field}[${tools.index}]`}
            value={entry}
            document={document}
            place={place}
            onChange={change}
            disabled={tools.disabled}
            parentId={parentId}
          />
        ))}
      </FieldRows>
    </Stack>
  );
}

/** In a long list, typing into one entry leaves all others as they are. */
export default memo(ListEntry);
