import ResponsiveDialog from "../../ui/components/ResponsiveDialog";
import LaterPart from "../../ui/later/LaterPart";

export type ChannelPropertiesDialogProps = { channelId: string; onClose: () => void };

export default function ChannelPropertiesDialog({ onClose }: ChannelPropertiesDialogProps) {
  return (
    <ResponsiveDialog open close={onClose}>
      <LaterPart name="This dialog" />
    </ResponsiveDialog>
  );
}
