import { Box } from "@mui/material";
import { useLayoutEffect, useRef } from "react";
import type { AttachmentRecord } from "../../../core/files/AttachmentModel";
import { AttachmentRelationService } from "../../../core/files/AttachmentRelationService";
import { without } from "../../../core/support/documents/recordChanges";
import { Log } from "../../../core/support/Log";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { useFollowedState } from "../useFollowedState";
import AttachedFileRow from "./AttachedFileRow";
import type { AttachmentFieldValue } from "./AttachmentFieldValue";
import LoadedFileRow from "./LoadedFileRow";
import UploadZone from "./UploadZone";
import { useFieldUpload } from "./useFieldUpload";

type Options = {
  entity?: string;
  icon?: boolean;
  /** The record also says how the file is shown. That stays when another one is chosen. */
  isDescribed?: boolean;
};

const ownKeys = ["attachment", "url", "relation", "remote"] satisfies (keyof AttachmentFieldValue)[];

/** One file of the entity being edited. Its link to a file that is taken out ends once the entity is saved without it. */
export default function AttachmentField(props: FieldWidgetProps) {
  const { field, label, value, change, disabled, parentId } = props;
  const { entity = "org", icon: withPicture = false, isDescribed } = (props.opts ?? {}) as Options;
  const [file, setFile] = useFollowedState(value, (stored) => (stored || {}) as AttachmentFieldValue);

  // The file's address and its link can come in one moment, before the first of them is drawn.
  const latest = useRef(file);
  useLayoutEffect(() => {
    latest.current = file;
  }, [file]);

  const described = (chosen: AttachmentFieldValue): AttachmentFieldValue =>
    isDescribed ? { ...without(latest.current, ownKeys), ...chosen } : chosen;

  function report(chosen: AttachmentFieldValue) {
    const next = described(chosen);
    latest.current = next;
    setFile(next);
    change(field, next);
  }

  const takeLoaded = useStableCallback(({ id, url }: AttachmentRecord) => {
    const { attachment, relation } = latest.current;
    if (id !== attachment || !url) return;
    const next = described({ attachment, url, ...(relation && { relation }) });
    if (!isSameFile(latest.current, next)) report(next);
  });

  const place = useRef<HTMLElement>(null);
  const takeRelation = useStableCallback((attachment: string, relation: string) => {
    // Meanwhile the file may have been removed or replaced, or the form shows another record.
    if (place.current && latest.current.attachment === attachment) report({ ...latest.current, relation });
  });
  const upload = useFieldUpload(async (attachment) => {
    if (!parentId) return;
    report({ attachment });
    try {
      const relation = await AttachmentRelationService.Instance.addReleation(attachment, parentId, entity);
      if (relation) takeRelation(attachment, relation);
    } catch (failure) {
      // The file itself is stored and stays chosen.
      Log.error(failure);
    }
  });
  const row = { disabled, withPicture, onRemove: () => report({}) };
  return (
    <Box ref={place} className={props.className}>
      {file.url && (file.remote || !file.attachment) ? (
        <AttachedFileRow {...row} name="Remote" url={file.url} isImage details={label} />
      ) : file.attachment ? (
        <LoadedFileRow {...row} id={file.attachment} label={label} onLoad={takeLoaded} />
      ) : (
        <UploadZone label={label} disabled={disabled} {...upload} />
      )}
    </Box>
  );
}

function isSameFile(a: AttachmentFieldValue, b: AttachmentFieldValue): boolean {
  const names = Object.keys({ ...a, ...b }) as (keyof AttachmentFieldValue)[];
  return names.every((name) => a[name] === b[name]);
}
