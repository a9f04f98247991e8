import { Autocomplete, createFilterOptions } from "@mui/material";
import { useIntl } from "react-intl";
import FieldInput, { fieldSize } from "../FieldInput";
import type { ChoiceOption } from "../SelectOptions";
import { type FieldSelectProps, isSame } from "./FieldSelect";

/** The rest is found by typing: thousands would take seconds to open. */
export const firstMatches = createFilterOptions<ChoiceOption>({ limit: 100, trim: true });

const keyOf = ({ value }: ChoiceOption) => String(value);

/** A select with so many choices that people search them. */
export default function SearchSelect(props: FieldSelectProps) {
  const { field, label, value, options, change, config, disabled, className, fault } = props;
  const { formatMessage } = useIntl();
  const selected = options.find((option) => isSame(option.value, value));
  return (
    <Autocomplete
      size={fieldSize()}
      className={className}
      disabled={disabled}
      disableClearable
      options={options}
      // By its key: a list that is read anew while somebody searches must not take away what they typed.
      getOptionValue={keyOf}
      // Nothing chosen is null, which the types leave out.
      value={selected ? keyOf(selected) : null!}
      filterOptions={firstMatches}
      getOptionLabel={({ display }) => display}
      getOptionKey={keyOf}
      onChange={(_, key) => change(field, options.find((option) => keyOf(option) === key)?.value)}
      renderInput={(input) => (
        <FieldInput
          {...input}
          label={label}
          helperText={config?.help}
          fault={fault}
          placeholder={formatMessage({ id: "search-field.search", defaultMessage: "Search" })}
        />
      )}
    />
  );
}
