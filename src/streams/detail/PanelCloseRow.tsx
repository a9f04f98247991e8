import BackCloseButton from "../../ui/buttons/BackCloseButton";
import { DispatchPanel } from "./DispatchPanel";
import "./detail.css";

/** The way back from a side panel to the dispatch itself. */
export default function PanelCloseRow({ panel, onClick }: { panel: DispatchPanel; onClick: () => void }) {
  if (panel === DispatchPanel.Core) return null;
  return (
    <div className="panel-close">
      <BackCloseButton onBack={onClick} />
    </div>
  );
}
