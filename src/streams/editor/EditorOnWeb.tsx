import { Dialog } from "@mui/material";
import { useIntl } from "react-intl";
import { dialogName } from "../../ui/dialogs/dialogName";
import EditorBody from "./EditorBody";
import { useEditor } from "./EditorContext";
import EditorHeaderArea from "./EditorHeaderArea";
import EditorToolbarStrip from "./EditorToolbarStrip";
import EditorRecipients from "./header/EditorRecipients";
import DispatchEditorTopBar from "./topBar/DispatchEditorTopBar";

/** A dialog that neither a click beside it nor Escape closes: somebody is writing. */
export default function EditorOnWeb() {
  const { session, state } = useEditor();
  const label = useIntl().formatMessage({ id: "dispatch.editor", defaultMessage: "Write" });
  return (
    <Dialog
      open
      maxWidth={false}
      {...session.draft.touches}
      slotProps={{ paper: { className: "WebDialog editor", ...dialogName(label) } }}
    >
      <DispatchEditorTopBar />
      <div className="editor-column" inert={state.completed}>
        <EditorHeaderArea />
        <div className="scroll-area">
          <EditorBody />
        </div>
        {state.features.users === "on" && <EditorRecipients />}
        <EditorToolbarStrip />
      </div>
    </Dialog>
  );
}
