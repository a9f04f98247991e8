import { Alert } from "@mui/material";
import { useEffect, useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { useUnsavedWork } from "../../admin/frame/unsavedWork";
import { keepKeys } from "../../core/saving/entryKeys";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import type { TextId } from "../../locales/TextId";
import type { MarkupCellConfig } from "../../pages/cells/MarkupCellConfig";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import { jsonTextOf } from "../../ui/forms/structured/brokenJson";
import { saveByKey } from "../../ui/keyboard/saveByKey";
import EditorHeader from "../../ui/layout/EditorHeader";
import { entryAt, withEntry } from "../builder/entryPath";
import CanvasPropertyPane from "./CanvasPropertyPane";
import type { CanvasSelection } from "./canvasActions";
import { tileLabel } from "./widgets";

type Props = {
  /** Where the part that is edited stands, if it is there yet. */
  page: object;
  path: string;
  /** What was typed before the page was loaded again. */
  typed?: unknown;
  schema: CanvasSelection["schema"];
  parentId: string;
  /** Gets the part as it is typed, and what it is called. */
  onType: (entry: unknown, name: string) => void;
  onClose: () => void;
  /** Answers whether the page has it now. */
  onSave: (entry: unknown) => Promise<boolean>;
  /** Stores the whole page. */
  saveAll: () => Promise<boolean>;
  onDelete: () => void;
};

const titles: Record<CanvasSelection["schema"], TextId> = {
  column: "admin.org.column",
  settings: "admin.form.program.settings",
  page: "admin.org.page",
  dataSource: "admin.form.connect.source",
};

/** Edits one part of the page. Until it is saved here, the page stays as it was. */
export default function CanvasPropertyDialog(props: Props) {
  const { page, path, typed, schema, parentId, onClose, onSave, saveAll, onDelete } = props;
  const entry = entryAt(page, path);
  const title = useIntl().formatMessage({ id: titles[schema] });
  const [start] = useState(entry ?? {});
  const [edited, setEdited] = useState(() => {
    keepKeys(start, typed);
    return typed ?? start;
  });
  // A field that stores what is typed at the press of a key does so within the press that saves.
  const latest = useRef(edited);
  /** The part's JSON text can't be read: since it was typed, or since somebody tried to save it. */
  const [fault, setFault] = useState<"typed" | "refused">();
  const hasErrors = Boolean(fault) || jsonTextOf(edited).errorCount > 0;
  const isChanged = edited !== start || Boolean(fault);
  const name = schema === "column" ? tileLabel(edited as MarkupCellConfig) : title;
  const keep = useStableCallback(props.onType);
  useEffect(() => {
    if (edited !== start) keep(edited, name);
  }, [edited, start, name, keep]);

  const save = async () => {
    const part = latest.current;
    if (fault || jsonTextOf(part).errorCount > 0) {
      setFault("refused");
      return false;
    }
    if (part !== start) return onSave(part);
    onClose();
    return true;
  };
  const saveAndLeave = async () => (await save()) && saveAll();
  useUnsavedWork(isChanged ? { name, save: saveAndLeave, discard: onClose } : undefined);
  return (
    <ResponsiveDialog
      open
      variant="wide"
      close={onClose}
      noClose={isChanged}
      label={title}
      header={<EditorHeader close={onClose} confirm={isChanged} onSave={save} />}
    >
      {/* biome-ignore lint/a11y/noStaticElementInteractions: listens to the keys of the fields inside */}
      <div className="canvas-properties" onKeyDown={saveByKey(save)}>
        {fault === "refused" && (
          <Alert severity="error">
            <FormattedMessage
              id="canvas.unreadable"
              defaultMessage="This text is no valid JSON yet. The page stays as it was until it can be read."
            />
          </Alert>
        )}
        <CanvasPropertyPane
          document={withEntry(page, path, edited)}
          path={path}
          schema={schema}
          parentId={parentId}
          // A cell that was just dropped says only what it is.
          isNew={typed === undefined && Object.keys(start).every((key) => key === "tile")}
          hasErrors={hasErrors}
          onChange={(make) => {
            const next = make(latest.current) as object;
            keepKeys(latest.current, next);
            latest.current = next;
            setEdited(next);
            setFault(undefined);
          }}
          onBreak={() => setFault("typed")}
          onDelete={entry === undefined ? undefined : onDelete}
        />
      </div>
    </ResponsiveDialog>
  );
}
