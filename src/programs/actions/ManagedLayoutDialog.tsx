import LaterPart from "../../ui/later/LaterPart";

export default function ManagedLayoutDialog(_: { opts?: object; open: boolean; close: () => void }) {
  return <LaterPart name="This form" />;
}
