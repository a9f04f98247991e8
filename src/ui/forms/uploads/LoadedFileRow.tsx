import { type ReactNode, useState } from "react";
import type { AttachmentRecord } from "../../../core/files/AttachmentModel";
import { formatNumber } from "../../../core/support/numbers/numbers";
import AttachmentLoader from "../../files/AttachmentLoader";
import AttachedFileRow from "./AttachedFileRow";

type LoadedFileRowProps = {
  id: string;
  /** What the file is for, where nothing else says it. */
  label?: ReactNode;
  withPicture: boolean;
  disabled?: boolean;
  onLoad: (record: AttachmentRecord) => void;
  onRemove: () => void;
};

/** An uploaded file that is known by its id. */
export default function LoadedFileRow(props: LoadedFileRowProps) {
  const { id, label, withPicture, disabled, onLoad, onRemove } = props;
  const [file, setFile] = useState<{ record: AttachmentRecord; isImage: boolean }>();
  const record = file?.record.id === id ? file.record : undefined;
  return (
    <AttachmentLoader
      id={id}
      onLoad={(loaded, primary) => {
        setFile({ record: loaded, isImage: primary === "image" });
        onLoad(loaded);
      }}
    >
      <AttachedFileRow
        name={record ? record.displayName || record.fileName || "" : "..loading.."}
        url={record?.url}
        isImage={Boolean(record && file?.isImage)}
        withPicture={withPicture}
        details={
          <>
            {label}
            {label && <br />}
            {record && `${formatNumber(record.contentLength ?? 0, "0.0 b")} ${record.contentType ?? ""}`}
          </>
        }
        disabled={disabled}
        onRemove={onRemove}
      />
    </AttachmentLoader>
  );
}
