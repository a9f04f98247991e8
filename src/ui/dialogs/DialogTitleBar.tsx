import { IconButton } from "@mui/material";
import type { ReactNode } from "react";
import { useIntl } from "react-intl";

type DialogTitleBarProps = {
  title?: ReactNode;
  close?: () => void;
  icon?: ReactNode;
  children?: ReactNode;
};

/** The first line of a dialog or drawer. */
export default function DialogTitleBar({ title, close, icon, children }: DialogTitleBarProps) {
  const { formatMessage } = useIntl();
  return (
    <>
      <div className="dialog-title-bar">
        {icon && <span className="dialog-title-icon">{icon}</span>}
        <h2>{title}</h2>
        {close && (
          <IconButton
            edge="end"
            aria-label={formatMessage({ id: "button.close", defaultMessage: "Close" })}
            onClick={() => close()}
            sx={{ width: 44, height: 44, fontSize: 18 }}
          >
            <i aria-hidden className="fal fa-times" />
          </IconButton>
        )}
      </div>
      {children}
    </>
  );
}
