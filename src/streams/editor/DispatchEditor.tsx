import LaterPart from "../../ui/later/LaterPart";
import type { DispatchEditorProps } from "./DispatchEditorOptions";

export default function DispatchEditor(_: DispatchEditorProps) {
  return <LaterPart name="The editor" />;
}
