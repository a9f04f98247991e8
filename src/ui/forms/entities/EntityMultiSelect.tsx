/*
 * Stores a list of members, one per chosen entity, through a menu of checkboxes or, for long
 * lists, a search field that loads on demand. Both get the same choices, which are the entities'
 * members followed by stored values that match none of them. Both also show the same fault, for
 * lost names or for an empty field that needs a value.
 */
import { Checkbox, MenuItem } from "@mui/material";
import { Suspense } from "react";
import { FormattedMessage } from "react-intl";
import { isMissing } from "../../../core/support/documents/isMissing";
import { lazyPart } from "../../kinds/lazyPart";
import { isSame, longestMenu } from "../choice/FieldSelect";
import { lostNameText } from "../choice/pluck";
import FieldInput from "../FieldInput";
import FieldSkeleton from "../FieldSkeleton";
import { asText } from "../text/asText";
import { type EntitySelectProps, entitiesWith, isNamed, member, propertyOf } from "./EntitySelect";

const SearchMultiSelect = lazyPart(() => import("../choice/SearchMultiSelect"));

/**
 * Chooses any number of entities and stores a list with one member of each. A stored value that no entity has can still
 * be taken out.
 */
export default function EntityMultiSelect(props: EntitySelectProps) {
  const { field, label, value, change, config, disabled, entities } = props;
  // Where one is enough, older documents name it alone.
  const stored: unknown[] = isMissing(value) ? [] : [value].flat();
  const property = propertyOf(props);
  // `entitiesWith` drops null and empty members; undefined ones have to go as well, since there
  // would be nothing to store.
  const choices = entitiesWith(entities, property).filter((entity) => member(entity, property) !== undefined);
  const known = (chosen: unknown) => choices.find((entity) => isSame(member(entity, property), chosen));
  const nameOf = (chosen: unknown) => known(chosen)?.name ?? asText(chosen);
  // Unknown stored values are appended so that they have a checkbox to untick.
  const offered = [
    ...choices.map((entity) => member(entity, property)),
    ...stored.filter((chosen) => chosen && !known(chosen)),
  ] as string[];
  // More lenient than `known`, as an id or a handle counts too. With "handle" as the property, a
  // stored id gets an entry of its own in the menu but is no fault. Until the entities are there,
  // nothing is lost.
  const lost = stored.filter(
    (chosen) => chosen && entities && !entities.some((entity) => isNamed(entity, chosen, property)),
  );
  // Lost names go first; the check for a needed value applies to an empty list, which can't have
  // any.
  const fault =
    lost.length > 0 ? (
      <FormattedMessage {...lostNameText} values={{ name: lost.join(", ") }} />
    ) : (
      stored.length === 0 && config?.needed
    );
  if (offered.length > longestMenu) {
    const options = offered.map((choice) => ({ value: choice, display: nameOf(choice) }));
    return (
      <Suspense fallback={<FieldSkeleton className={props.className} />}>
        <SearchMultiSelect {...props} value={stored as string[]} options={options} fault={fault} />
      </Suspense>
    );
  }
  // A multiple select hands over the whole new list, so a value that was stored alone becomes a
  // list with the first change.
  return (
    <FieldInput
      select
      label={label}
      value={stored}
      disabled={disabled}
      className={props.className}
      fault={fault}
      onChange={(event) => change(field, event.target.value)}
      slotProps={{
        select: { multiple: true, renderValue: () => stored.map(nameOf).filter(Boolean).join(", ") },
      }}
    >
      {offered.map((choice) => (
        <MenuItem key={choice} value={choice} dense>
          <Checkbox checked={stored.includes(choice)} tabIndex={-1} disableRipple />
          {nameOf(choice)}
        </MenuItem>
      ))}
    </FieldInput>
  );
}
