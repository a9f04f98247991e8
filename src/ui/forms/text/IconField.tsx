import { Autocomplete, createFilterOptions, InputAdornment } from "@mui/material";
import { useRef } from "react";
import FaIcon from "../../icons/FaIcon";
import Icon from "../../icons/Icon";
import { IconColorTable } from "../../icons/IconColorTable";
import { useChoices } from "../choice/useChoices";
import FieldInput, { fieldSize } from "../FieldInput";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import type { ChoiceOption } from "../SelectOptions";
import { useSuggestions } from "../useSuggestions";
import { asText } from "./asText";

const byNameAndClass = createFilterOptions<ChoiceOption>({
  stringify: ({ display, value }) => `${display} ${asText(value)}`,
  trim: true,
});

/** Whether the fonts have a glyph for these classes. For others, a ring is drawn. */
function hasGlyph(classes: string): boolean {
  const probe = document.body.appendChild(document.createElement("i"));
  probe.className = classes;
  const glyph = getComputedStyle(probe).getPropertyValue("--fa");
  probe.remove();
  return glyph !== "";
}

/** An icon, written by its name or class, or chosen by its look. */
export default function IconField(props: FieldWidgetProps) {
  const { field, label, value, change, disabled, config, className } = props;
  const choices = useChoices(props);
  const opening = useSuggestions();
  const icon = asText(value);
  const glyph = icon && IconColorTable.iconClass(icon);
  const before = useRef(icon);

  /** A name becomes the class that all menus draw. Words that were only typed to look for an icon are none. */
  function settle() {
    if (!icon || icon === before.current || /\bfa-|\bss-|flaticon-/.test(icon) || Icon.isBrand(icon)) return;
    const name = icon.trim().replace(/\s+/g, "-");
    const known = IconColorTable.iconClass(name);
    // Some have a style or a glyph of their own: "fab fa-github", "fa fa-envelope-open".
    const named = known?.includes("fa-") ? known : `far fa-${name}`;
    if (hasGlyph(named)) change(field, named);
    else if (!IconColorTable.icons.has(icon)) change(field, before.current);
  }

  return (
    <Autocomplete
      freeSolo
      {...opening}
      selectOnFocus
      disableClearable
      size={fieldSize()}
      className={className}
      disabled={disabled}
      options={choices}
      filterOptions={byNameAndClass}
      getOptionLabel={(option) => (typeof option === "string" ? option : asText(option.value))}
      value={icon}
      onFocus={() => {
        before.current = icon;
      }}
      onBlur={settle}
      onInputChange={(_, text) => text !== icon && change(field, text)}
      renderOption={({ key, ...option }, choice) => (
        <li key={key} {...option}>
          {choice.icon && <FaIcon icon={choice.icon} className="me-2" />}
          {choice.display}
        </li>
      )}
      renderInput={(input) => (
        <FieldInput
          {...input}
          label={label}
          helperText={config?.help}
          placeholder={choices.find((choice) => choice.value === "")?.display}
          slotProps={{
            ...input.slotProps,
            input: {
              ...input.slotProps?.input,
              startAdornment: glyph && (
                <InputAdornment position="start">
                  <Icon icon={icon} />
                </InputAdornment>
              ),
            },
          }}
        />
      )}
    />
  );
}
