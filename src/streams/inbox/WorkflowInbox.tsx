import LaterPart from "../../ui/later/LaterPart";

export type WorkflowInboxProps = {
  opts?: Record<string, unknown>;
  filter?: Record<string, unknown>;
  /** A new value loads the inbox again. */
  hash?: unknown;
  /** Hears how many entries are new. */
  onCount?: (count: number) => void;
  className?: string;
  scroll?: boolean;
  height?: string | number;
};

export default function WorkflowInbox(_: WorkflowInboxProps) {
  return <LaterPart name="The inbox" />;
}
