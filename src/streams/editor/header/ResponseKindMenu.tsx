import { Menu, MenuItem } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { DispatchResponseKind } from "../../../dispatch/record/DispatchResponseKind";
import { responseTexts } from "./responseTexts";

type ResponseKindMenuProps = {
  anchor: HTMLElement;
  responseId?: string | null;
  onChange: (kind?: string) => void;
  toggle: () => void;
};

const kinds = [DispatchResponseKind.Confirm, DispatchResponseKind.Answer, DispatchResponseKind.Response];

/** Chooses what readers are asked for. To choose it again takes it back. */
export default function ResponseKindMenu({ anchor, responseId, onChange, toggle }: ResponseKindMenuProps) {
  const [canRemove] = useState(Boolean(responseId));
  return (
    <Menu
      open
      anchorEl={anchor}
      onClose={toggle}
      slotProps={{ paper: { sx: { maxHeight: 450, width: 300 } } }}
    >
      {kinds.map((kind) => (
        <MenuItem
          key={kind}
          selected={kind === responseId}
          onClick={() => onChange(kind === responseId ? undefined : kind)}
        >
          <FormattedMessage {...responseTexts[kind].choice} />
        </MenuItem>
      ))}
      {canRemove && (
        <MenuItem onClick={() => onChange(undefined)} sx={{ color: "error.main", gap: 1 }}>
          <i aria-hidden className="fal fa-times" />
          <FormattedMessage id="dispatch.response.remove" defaultMessage="Remove response" />
        </MenuItem>
      )}
      <MenuItem onClick={() => onChange(responseId ?? undefined)} sx={{ color: "error.main" }}>
        <FormattedMessage id="button.close" defaultMessage="Close" />
      </MenuItem>
    </Menu>
  );
}
