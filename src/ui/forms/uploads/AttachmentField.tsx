import { Box } from "@mui/material";
import { useEffect, useState } from "react";
import type { AttachmentRecord } from "../../../core/files/AttachmentModel";
import { AttachmentRelationService } from "../../../core/files/AttachmentRelationService";
import { MountGuard } from "../../../core/support/MountGuard";
import { useStableCallback } from "../../../core/support/useStableCallback";
import type { FieldWidgetProps } from "../FieldWidgetProps";
import { useFollowedState } from "../useFollowedState";
import AttachedFileRow from "./AttachedFileRow";
import type { AttachmentFieldValue } from "./AttachmentFieldValue";
import LoadedFileRow from "./LoadedFileRow";
import UploadZone from "./UploadZone";
import { useFieldUpload } from "./useFieldUpload";

type Options = { entity?: string; icon?: boolean };

/** One file that belongs to the entity being edited. */
export default function AttachmentField(props: FieldWidgetProps) {
  const { field, label, value, change, disabled, parentId } = props;
  const { entity = "org", icon = false } = (props.opts ?? {}) as Options;
  const [file, setFile] = useFollowedState(value, (stored) => (stored || {}) as AttachmentFieldValue);
  const [isRemoving, setRemoving] = useState(false);

  const [guard] = useState(() => new MountGuard());
  useEffect(() => {
    guard.mount();
    return () => guard.unmount();
  }, [guard]);

  const report = useStableCallback((next: AttachmentFieldValue) => {
    // By now the form may show another record.
    if (guard.notMounted) return;
    setFile(next);
    change(field, next);
  });
  const addRelation = useStableCallback((attachment: string, relation: string) => {
    // Meanwhile the file may have been removed or replaced.
    if (file.attachment === attachment) report({ ...file, relation });
  });

  const takeLoaded = useStableCallback(({ id, url }: AttachmentRecord) => {
    if (id !== file.attachment || !url) return;
    const next: AttachmentFieldValue = {
      attachment: id,
      url,
      ...(file.relation && { relation: file.relation }),
    };
    if (!isSameFile(file, next)) report(next);
  });

  const upload = useFieldUpload(async (attachment) => {
    if (!parentId) return;
    report({ attachment });
    try {
      const relation = await AttachmentRelationService.Instance.addReleation(attachment, parentId, entity);
      if (relation) addRelation(attachment, relation);
    } catch {
      // The file itself is stored and stays chosen.
    }
  });

  async function remove() {
    if (file.relation) {
      setRemoving(true);
      await AttachmentRelationService.Instance.deleteAttachment(file.relation).catch(() => {});
      setRemoving(false);
    }
    report({});
  }

  return (
    <Box className={props.className}>
      {file.url && (file.remote || !file.attachment) ? (
        <AttachedFileRow
          name="Remote"
          url={file.url}
          isImage
          withPicture={icon}
          details={label}
          disabled={disabled}
          isRemoving={isRemoving}
          onRemove={remove}
        />
      ) : file.attachment ? (
        <LoadedFileRow
          id={file.attachment}
          disabled={disabled}
          withPicture={icon}
          isRemoving={isRemoving}
          onRemove={remove}
          onLoad={takeLoaded}
        />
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
