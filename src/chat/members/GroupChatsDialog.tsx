import ResponsiveDialog from "../../ui/components/ResponsiveDialog";
import LaterPart from "../../ui/later/LaterPart";

export type GroupChatsDialogProps = {
  open: boolean;
  close: () => void;
  /** Opens at this channel. */
  start?: string;
};

export default function GroupChatsDialog({ open, close }: GroupChatsDialogProps) {
  return (
    <ResponsiveDialog open={open} close={close}>
      <LaterPart name="This dialog" />
    </ResponsiveDialog>
  );
}
