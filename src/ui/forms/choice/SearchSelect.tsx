import { Autocomplete, createFilterOptions } from "@mui/material";
import { useIntl } from "react-intl";
import FieldInput, { fieldSize } from "../FieldInput";
import type { ChoiceOption } from "../SelectOptions";
import { type FieldSelectProps, isSame } from "./FieldSelect";

/** The rest is found by typing: thousands would take seconds to open. */
const firstMatches = createFilterOptions<ChoiceOption>({ limit: 100 });

/** A select with so many choices that people search them. */
export default function SearchSelect(props: FieldSelectProps) {
  const { field, label, value, options, change, disabled, className } = props;
  const { formatMessage } = useIntl();
  return (
    <Autocomplete
      id={field}
      size={fieldSize()}
      className={className}
      disabled={disabled}
      disableClearable
      options={options}
      // Nothing chosen is null, which the types leave out.
      value={options.find((option) => isSame(option.value, value)) ?? null!}
      filterOptions={firstMatches}
      getOptionLabel={({ display }) => display}
      getOptionKey={({ value: choice }) => String(choice)}
      onChange={(_, chosen) => change(field, chosen.value)}
      renderInput={(input) => (
        <FieldInput
          {...input}
          label={label}
          placeholder={formatMessage({ id: "search-field.search", defaultMessage: "Search" })}
        />
      )}
    />
  );
}
