import { Checkbox, MenuItem } from "@mui/material";
import { isSame } from "../choice/FieldSelect";
import FieldInput from "../FieldInput";
import { asText } from "../text/asText";
import { type EntitySelectProps, entitiesWith, member, propertyOf } from "./EntitySelect";

/** Chooses any number of entities and stores a list with one member of each. */
export default function EntityMultiSelect(props: EntitySelectProps) {
  const { field, label, value, change, disabled, entities } = props;
  const stored: unknown[] = Array.isArray(value) ? value : [];
  const property = propertyOf(props);
  const choices = entitiesWith(entities, property).filter((entity) => member(entity, property) !== undefined);
  const nameOf = (chosen: unknown) =>
    choices.find((entity) => isSame(member(entity, property), chosen))?.name ?? asText(chosen);
  return (
    <FieldInput
      select
      id={field}
      label={label}
      value={stored}
      disabled={disabled}
      className={props.className}
      onChange={(event) => change(field, event.target.value)}
      slotProps={{
        select: { multiple: true, renderValue: () => stored.map(nameOf).filter(Boolean).join(", ") },
      }}
    >
      {choices.map((entity) => {
        const choice = member(entity, property) as string;
        return (
          <MenuItem key={choice} value={choice} dense>
            <Checkbox checked={stored.includes(choice)} tabIndex={-1} disableRipple />
            {entity.name}
          </MenuItem>
        );
      })}
    </FieldInput>
  );
}
