/*
 * Connects the canvas with the record's document: RecordDocument supplies the document and the
 * function that changes it, and CanvasEditor gets both, together with the draft's save function.
 */
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import RecordDocument from "../builder/RecordDocument";
import CanvasEditor from "./CanvasEditor";

/** Builds the page that a layout describes. */
export default function CanvasTab(props: AdminTabProps) {
  const { source } = props.opts;
  // Without a source there is no document to edit, so the tab stays empty.
  if (!source) return null;
  return (
    <RecordDocument {...props} source={source}>
      {({ document, change }) => (
        <CanvasEditor
          document={document}
          onChange={change}
          save={props.draft.save}
          parentId={props.view.id}
        />
      )}
    </RecordDocument>
  );
}
