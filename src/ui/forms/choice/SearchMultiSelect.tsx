import { Autocomplete } from "@mui/material";
import type { ReactNode } from "react";
import { useIntl } from "react-intl";
import FieldInput, { fieldSize } from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import type { ChoiceOption } from "../SelectOptions";
import { firstMatches } from "./SearchSelect";

type Props = Pick<FieldWidgetProps, "field" | "label" | "change" | "disabled" | "className"> & {
  value: readonly string[];
  options: readonly ChoiceOption[];
  fault?: ReactNode;
};

/** Chooses several of so many that people search them. */
export default function SearchMultiSelect(props: Props) {
  const { field, label, value, options, change, disabled, className, fault } = props;
  const { formatMessage } = useIntl();
  return (
    <Autocomplete
      multiple
      disableCloseOnSelect
      size={fieldSize()}
      className={className}
      disabled={disabled}
      options={options}
      getOptionValue={(option) => String(option.value)}
      value={[...value]}
      filterOptions={firstMatches}
      getOptionLabel={({ display }) => display}
      onChange={(_, chosen) => change(field, chosen)}
      renderInput={(input) => (
        <FieldInput
          {...input}
          label={label}
          fault={fault}
          placeholder={formatMessage({ id: "search-field.search", defaultMessage: "Search" })}
        />
      )}
    />
  );
}
