import { Dialog, SwipeableDrawer } from "@mui/material";
import type { ReactNode } from "react";
import { useIntl } from "react-intl";
import { Platform } from "../../core/support/platform/Platform";
import FaIcon from "../icons/FaIcon";
import DialogTitleBar from "./DialogTitleBar";
import { dialogName } from "./dialogName";

type OptionsDialogProps = { show?: boolean; close?: () => void; children?: ReactNode };

/** A side panel of options: a drawer on the phone, a dialog on the web. */
export default function OptionsDialog({ show, close, children }: OptionsDialogProps) {
  const label = useIntl().formatMessage({ id: "options.title", defaultMessage: "Options" });
  if (!show) return null;
  const content = (
    <>
      <DialogTitleBar title={label} close={close} icon={<FaIcon icon="sliders-h" />} />
      <div className="scroll-area">{children}</div>
    </>
  );
  if (Platform.isMobile) {
    return (
      <SwipeableDrawer
        open
        anchor="right"
        onClose={() => close?.()}
        // The owner alone opens the panel.
        onOpen={() => {}}
        disableSwipeToOpen
        disableDiscovery
        // Also over a dialog that opens it.
        sx={{ zIndex: "modal" }}
        slotProps={{ paper: { className: "DrawerMenu", role: "dialog", "aria-label": label } }}
      >
        {content}
      </SwipeableDrawer>
    );
  }
  return (
    <Dialog
      open
      maxWidth={false}
      onClose={() => close?.()}
      slotProps={{ paper: { className: "WebDialogOptions", ...dialogName(label) } }}
    >
      {content}
    </Dialog>
  );
}
