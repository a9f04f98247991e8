import { FormattedMessage } from "react-intl";
import { TableVirtuoso } from "react-virtuoso";
import { useLookAgain } from "../../../core/support/state/useLookAgain";
import FileButton from "../../../ui/files/FileButton";
import UploadSnackbar from "../../../ui/files/UploadSnackbar";
import { scrolledByKeys } from "../../../ui/keyboard/scrolledByKeys";
import Empty from "../../../ui/loading/Empty";
import ListSkeleton from "../../../ui/loading/ListSkeleton";
import WhenLoaded from "../../../ui/loading/WhenLoaded";
import AttachedFile from "./AttachedFile";
import { useAttachedFiles } from "./useAttachedFiles";
import { useAttachmentUpload } from "./useAttachmentUpload";
import "./attachments.css";

type AttachedFilesProps = {
  /** What new files are attached to, and what that kind of entity is called. */
  entityId: string;
  entityType: string;
  /** Whose files are listed. */
  listed: { entityId?: string; entityType?: string };
};

/** The files of an entity, with the means to add and remove them. */
export default function AttachedFiles({ entityId, entityType, listed }: AttachedFilesProps) {
  const { relations, remove } = useAttachedFiles(listed);
  const { progress, upload } = useAttachmentUpload(entityId, entityType, useLookAgain(relations));
  return (
    <div className="attached-files">
      <UploadSnackbar progress={progress} />
      <FileButton onDrop={upload}>
        <FormattedMessage id="admin.files.attach" defaultMessage="Attach file" />
      </FileButton>
      <WhenLoaded of={relations} skeleton={<ListSkeleton shape="line" rows={3} />}>
        {(files) =>
          files.length === 0 ? (
            <Empty
              icon="fal fa-folder-open"
              title={<FormattedMessage id="admin.files.none" defaultMessage="There are no files yet." />}
            />
          ) : (
            <TableVirtuoso
              className="file-table"
              {...scrolledByKeys}
              data={files}
              computeItemKey={(_, { id }) => id!}
              itemContent={(_, relation) => (
                <AttachedFile attachmentId={relation.attachmentId} onRemove={() => remove(relation)} />
              )}
            />
          )
        }
      </WhenLoaded>
    </div>
  );
}
