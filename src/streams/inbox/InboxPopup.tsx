import type { ReactNode } from "react";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import InboxEntryDispatches from "./InboxEntryDispatches";
import InboxStepPane, { type InboxStepPaneProps } from "./InboxStepPane";

export type InboxEntryDialogProps = Omit<InboxStepPaneProps, "onDelete"> & {
  header: ReactNode;
  onClose: () => void;
  onRemove: () => void;
};

/** On a laptop, as much as leaves the header with its buttons in sight. */
const room = "min(85vh, 100vh - 130px)";

/** What the entry is about beside what can be done. An entry about a person needs a second column only for its title. */
export default function InboxPopup({ header, onClose, onRemove, ...pane }: InboxEntryDialogProps) {
  const { entry, opts } = pane;
  const choices = <InboxStepPane {...pane} onDelete={opts.selfDelete === false ? undefined : onRemove} />;
  const dialog = { open: true, header, label: entry.title ?? undefined, close: onClose };
  if (entry.entityKind !== "dispatch" && !opts.leftTitle) {
    return <ResponsiveDialog {...dialog}>{choices}</ResponsiveDialog>;
  }
  return (
    <ResponsiveDialog {...dialog} variant="fluid">
      <div className="inbox-popup">
        {choices}
        <InboxEntryDispatches
          scroll
          entry={entry}
          opts={opts}
          height={`calc(${room} - ${opts.leftTitle ? 100 : 48}px)`}
        />
      </div>
    </ResponsiveDialog>
  );
}
