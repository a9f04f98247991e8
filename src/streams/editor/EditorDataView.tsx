import { DispatchPanel } from "../detail/DispatchPanel";
import DispatchRawView from "../detail/DispatchRawView";
import PanelCloseRow from "../detail/PanelCloseRow";
import { useEditor } from "./EditorContext";
import { closeData } from "./state/operations";

/** For admins: the dispatch as it is stored. */
export default function EditorDataView() {
  const { session, state } = useEditor();
  return (
    <>
      <PanelCloseRow panel={DispatchPanel.Data} onClick={() => session.change(closeData)} />
      <DispatchRawView dispatch={state.dispatch} />
    </>
  );
}
