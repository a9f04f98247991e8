import { Dialog } from "@mui/material";
import type { ReactNode } from "react";
import { Platform } from "../../core/support/platform/Platform";
import DialogTitleBar from "../../ui/dialogs/DialogTitleBar";
import { dialogName } from "../../ui/dialogs/dialogName";
import SlideUp from "../../ui/dialogs/SlideUp";

type Props = { open: boolean; close: () => void; title: string; children: ReactNode };

/** The dialogs in which people edit a profile: the phone's whole screen, a small sheet on the web. */
export default function ProfileDialogFrame({ open, close, title, children }: Props) {
  return (
    <Dialog
      fullScreen={Platform.isMobile}
      open={open}
      onClose={() => close()}
      slots={{ transition: SlideUp }}
      slotProps={{ paper: { className: Platform.isMobile ? "Dialog" : "WebPrompt", ...dialogName(title) } }}
    >
      <DialogTitleBar title={title} close={close} />
      <div className="profile-dialog-content">{children}</div>
    </Dialog>
  );
}
