import LaterPart from "../../ui/later/LaterPart";

export type ChannelColumnProps = {
  /** The open channel. */
  channel?: string;
  className?: string;
};

export default function ChannelColumn({ className }: ChannelColumnProps) {
  return (
    <div className={className}>
      <LaterPart name="The list of chats" />
    </div>
  );
}
