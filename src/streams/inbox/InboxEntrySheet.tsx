/*
 * Puts an inbox entry into a single scrolling dialog: the pane of its step first, its dispatches
 * below, and the button for removal last, which is left out once the entry is gone.
 */
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import ConfirmDeleteButton from "../../ui/forms/ConfirmDeleteButton";
import ScrollArea from "../../ui/layout/ScrollArea";
import InboxEntryDispatches from "./InboxEntryDispatches";
import type { InboxEntryDialogProps } from "./InboxPopup";
import InboxStepPane from "./InboxStepPane";

/** What can be done, then what the entry is about. */
export default function InboxEntrySheet({ header, onClose, onRemove, ...pane }: InboxEntryDialogProps) {
  // These three stay part of pane, so the step pane receives them too.
  const { entry, opts, isGone } = pane;
  return (
    <ResponsiveDialog open header={header} label={entry.title ?? undefined} close={onClose}>
      <ScrollArea className="inbox-sheet">
        <InboxStepPane {...pane} />
        <InboxEntryDispatches entry={entry} opts={opts} />
        {!isGone && <ConfirmDeleteButton border={false} deleteId="inbox.remove" onDelete={onRemove} />}
      </ScrollArea>
    </ResponsiveDialog>
  );
}
