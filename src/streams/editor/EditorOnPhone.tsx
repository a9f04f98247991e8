import { Dialog } from "@mui/material";
import { useIntl } from "react-intl";
import { dialogName } from "../../ui/dialogs/dialogName";
import SlideUp from "../../ui/dialogs/SlideUp";
import { useVisibleArea } from "../../ui/layout/useVisibleArea";
import EditorBody from "./EditorBody";
import { useEditor } from "./EditorContext";
import EditorHeaderArea from "./EditorHeaderArea";
import EditorToolbarStrip from "./EditorToolbarStrip";
import EditorRecipients from "./header/EditorRecipients";
import DispatchEditorTopBar from "./topBar/DispatchEditorTopBar";

/** A page of its own, which ends where the soft keyboard begins. Only its own buttons close it. */
export default function EditorOnPhone() {
  const { session, state } = useEditor();
  const visible = useVisibleArea();
  const label = useIntl().formatMessage({ id: "dispatch.editor", defaultMessage: "Write" });
  return (
    <Dialog
      fullScreen
      open
      {...session.draft.touches}
      slots={{ transition: SlideUp }}
      slotProps={{
        paper: {
          className: "Dialog editor",
          style: visible && { height: visible.height, marginTop: visible.top, alignSelf: "flex-start" },
          ...dialogName(label),
        },
        backdrop: { className: "WhiteBackdrop" },
      }}
    >
      <DispatchEditorTopBar />
      <div className="editor-column" inert={state.completed}>
        <div className="scroll-area">
          <EditorHeaderArea />
          <EditorBody />
        </div>
        {state.features.users === "on" && <EditorRecipients />}
        <EditorToolbarStrip />
      </div>
    </Dialog>
  );
}
