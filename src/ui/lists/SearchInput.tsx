import { IconButton, InputAdornment, TextField } from "@mui/material";
import { type CSSProperties, memo } from "react";
import { useIntl } from "react-intl";
import FoundCount, { type Found } from "./FoundCount";
import { useNextSearch } from "./useNextSearch";

type SearchInputProps = {
  filter?: string | null;
  change: (value?: string) => void;
  /** How many the filter has found, said to those who don't see it. Undefined while nobody knows. */
  found: Found | undefined;
  placeholder?: string;
  autoFocus?: boolean;
  margin?: "none" | "dense" | "normal";
  size?: "small" | "medium";
  variant?: "standard" | "outlined" | "filled";
  style?: CSSProperties;
  textFieldClassName?: string;
  className?: string;
};

function SearchInput(props: SearchInputProps) {
  const {
    filter,
    change,
    found,
    placeholder,
    autoFocus,
    margin,
    size = "small",
    variant = "outlined",
  } = props;
  const { formatMessage } = useIntl();
  const { field, ...marking } = useNextSearch(filter);
  const label = placeholder ?? formatMessage({ id: "search", defaultMessage: "Search" });
  return (
    <search className={props.className} style={{ display: "block", ...props.style }}>
      <FoundCount text={filter} found={found} />
      <TextField
        fullWidth
        className={props.textFieldClassName}
        margin={margin}
        size={size}
        variant={variant}
        autoFocus={autoFocus}
        inputRef={field}
        placeholder={label}
        value={filter ?? ""}
        onChange={(event) => change(event.target.value || undefined)}
        slotProps={{
          htmlInput: { ...marking, "aria-label": label, enterKeyHint: "search", autoComplete: "off" },
          input: {
            startAdornment: (
              <InputAdornment position="start">
                <i aria-hidden className="fal fa-search text-muted" />
              </InputAdornment>
            ),
            endAdornment: filter && (
              <InputAdornment position="end">
                <IconButton
                  edge="end"
                  size="small"
                  aria-label={formatMessage({ id: "button.clear", defaultMessage: "Clear" })}
                  onClick={() => {
                    change(undefined);
                    // The next search can be typed at once.
                    field.current?.focus();
                  }}
                  // Where the field has the focus, the keyboard of a phone stays.
                  onMouseDown={(event) => event.preventDefault()}
                >
                  <i aria-hidden className="far fa-times" />
                </IconButton>
              </InputAdornment>
            ),
          },
        }}
      />
    </search>
  );
}

export default memo(SearchInput);
