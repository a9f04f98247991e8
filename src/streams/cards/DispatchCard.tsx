import type { Dispatch } from "../../dispatch/record/Dispatch";
import LaterPart from "../../ui/later/LaterPart";

export type DispatchCardProps = {
  dispatch: Dispatch;
  /** How cards of dated lists tell their list where they stand. */
  notify?: (name: string, payload: unknown) => void;
};

export default function DispatchCard(_: DispatchCardProps) {
  return <LaterPart name="This dispatch" />;
}
