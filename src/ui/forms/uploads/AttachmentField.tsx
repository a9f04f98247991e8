import { Box } from "@mui/material";
import type { AttachmentRecord } from "../../../core/files/AttachmentModel";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { useFollowedState } from "../useFollowedState";
import AttachedFileRow from "./AttachedFileRow";
import type { AttachmentFieldValue } from "./AttachmentFieldValue";
import LoadedFileRow from "./LoadedFileRow";
import UploadZone from "./UploadZone";
import { useFieldUpload } from "./useFieldUpload";

/** One file of the entity being edited. Whoever saves the entity attaches it there. */
export default function AttachmentField(props: FieldWidgetProps) {
  const { field, label, value, change, disabled, parentId } = props;
  const withPicture = (props.opts as { icon?: boolean } | undefined)?.icon ?? false;
  const [file, setFile] = useFollowedState(value, (stored) => (stored || {}) as AttachmentFieldValue);

  function report(next: AttachmentFieldValue) {
    setFile(next);
    change(field, next);
  }

  function takeLoaded({ id, url }: AttachmentRecord) {
    if (id !== file.attachment || !url) return;
    const next: AttachmentFieldValue = {
      attachment: id,
      url,
      ...(file.relation && { relation: file.relation }),
    };
    if (!isSameFile(file, next)) report(next);
  }

  const upload = useFieldUpload((attachment) => {
    if (parentId) report({ attachment });
  });
  const row = { disabled, withPicture, onRemove: () => report({}) };
  return (
    <Box className={props.className}>
      {file.url && (file.remote || !file.attachment) ? (
        <AttachedFileRow {...row} name="Remote" url={file.url} isImage details={label} />
      ) : file.attachment ? (
        <LoadedFileRow {...row} id={file.attachment} onLoad={takeLoaded} />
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
