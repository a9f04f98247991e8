import type { Components } from "@mui/material/styles";

/**
 * For all fields with a list to search. A screen reader's press moves the focus to whatever can have it, and the list would
 * close before anything is chosen: no suggestion can.
 */
export const searchLists: Components["MuiAutocomplete"] = {
  defaultProps: {
    renderOption: ({ key, ...suggestion }, choice, _state, { getOptionLabel }) => (
      <li key={key} {...suggestion} tabIndex={undefined}>
        {getOptionLabel(choice)}
      </li>
    ),
  },
};
