import type { ReactNode } from "react";
import { LayoutMetrics } from "../../core/support/platform/LayoutMetrics";
import { Platform } from "../../core/support/platform/Platform";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import EditorHeader from "../../ui/layout/EditorHeader";
import ScrollArea from "../../ui/layout/ScrollArea";

type PeopleDialogProps = {
  open: boolean;
  close: () => void;
  title: ReactNode;
  /** Asks before closing, while something isn't saved. */
  confirm?: boolean;
  children: ReactNode;
};

/** The frame of the dialogs in which people are added and removed. */
export default function PeopleDialog({ open, close, title, confirm, children }: PeopleDialogProps) {
  return (
    <ResponsiveDialog
      open={open}
      close={confirm ? undefined : close}
      header={<EditorHeader title={title} close={close} confirm={confirm} />}
    >
      <ScrollArea
        className="people-dialog"
        margin={Platform.isWeb ? "min(620px, 75vh)" : LayoutMetrics.calcHeight(56)}
      >
        {children}
      </ScrollArea>
    </ResponsiveDialog>
  );
}
