import { Button, type ButtonProps, Menu, MenuItem } from "@mui/material";
import { type ReactNode, useState } from "react";
import FaIcon from "../icons/FaIcon";

type ActionsDropdownProps = {
  title: ReactNode;
  actions: readonly { title: ReactNode; fn: () => void }[];
} & Pick<ButtonProps, "className" | "color" | "variant" | "disabled" | "aria-label">;

/** A button that opens a menu of actions. */
export default function ActionsDropdown({ title, actions, ...button }: ActionsDropdownProps) {
  const [anchor, setAnchor] = useState<HTMLElement>();
  const close = () => setAnchor(undefined);
  return (
    <>
      <Button
        variant="outlined"
        sx={{ borderColor: "divider" }}
        aria-haspopup="menu"
        aria-expanded={Boolean(anchor)}
        endIcon={<FaIcon icon="fas fa-caret-down" style={{ fontSize: 14 }} />}
        onClick={({ currentTarget }) => setAnchor(currentTarget)}
        {...button}
      >
        {title}
      </Button>
      <Menu open={Boolean(anchor)} anchorEl={anchor} onClose={close}>
        {actions.map((action, index) => (
          <MenuItem
            key={index}
            onClick={() => {
              close();
              action.fn();
            }}
          >
            {action.title}
          </MenuItem>
        ))}
      </Menu>
    </>
  );
}
