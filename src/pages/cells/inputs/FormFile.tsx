import { useEffect, useState, useSyncExternalStore } from "react";
import { FormattedMessage } from "react-intl";
import { OutboxFiles } from "../../../core/outbox/OutboxFiles";
import { formatNumber } from "../../../core/support/numbers/numbers";
import { useLatest } from "../../../core/support/state/useLatest";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import { dispatchSender } from "../../../dispatch/service/dispatchSender";
import FieldSkeleton from "../../../ui/forms/FieldSkeleton";
import type { FieldWidgetProps } from "../../../ui/forms/FieldWidgetProps";
import AttachedFileRow from "../../../ui/forms/uploads/AttachedFileRow";
import AttachmentField from "../../../ui/forms/uploads/AttachmentField";
import type { AttachmentFieldValue } from "../../../ui/forms/uploads/AttachmentFieldValue";
import LoadedFileRow from "../../../ui/forms/uploads/LoadedFileRow";
import UploadZone from "../../../ui/forms/uploads/UploadZone";

/** An entry that waits to be sent needs its files. */
const isAwaited = (id: string) =>
  dispatchSender.items.some(({ files }) => files.some((file) => file.id === id));

const drop = (id: string) => isAwaited(id) || OutboxFiles.Instance.drop(id);

/**
 * A file in a page's form. The outbox keeps and stores it from the moment on in which it is picked, so that the form can
 * be left or saved meanwhile.
 */
export default function FormFile(props: FieldWidgetProps) {
  const { field, label, change, className } = props;
  const { attachment: id = "" } = (props.value || {}) as AttachmentFieldValue;
  const files = OutboxFiles.Instance;
  const picked = useSyncExternalStore(files.listen, () => files.find(id));
  const { data: isLookedUp } = useLatest(async () => {
    if (id) await files.load([id]);
    return true;
  }, [id]);

  const [isKeeping, setKeeping] = useState(false);
  const take = async ([file]: File[]) => {
    if (!file) return;
    setKeeping(true);
    const { id: next } = files.add(file);
    // A page that ends before would leave the form with a file that nobody has.
    await files.whenKept();
    change(field, { attachment: next });
    setKeeping(false);
  };

  const remove = () => {
    change(field, undefined);
    drop(id);
  };

  // Once an entry has taken the file along, another id would read as another answer.
  const arrived = picked?.attachmentId;
  const takeArrived = useStableCallback((attachment: string) => {
    if (isAwaited(id)) return;
    change(field, { attachment });
    files.drop(id);
  });
  useEffect(() => {
    if (arrived) takeArrived(arrived);
  }, [arrived, takeArrived]);

  if (picked) {
    const { file, address, hasFailed, isRefused, reason, progress } = picked;
    return (
      <div className={className}>
        <AttachedFileRow
          name={file.name}
          url={address}
          isImage={file.type.startsWith("image/")}
          withPicture={false}
          details={
            hasFailed ? (
              <span role="alert" tabIndex={-1} data-upload={isRefused && "refused"}>
                <FormattedMessage
                  id="upload.failed"
                  defaultMessage="{name} could not be uploaded."
                  values={{ name: file.name }}
                />{" "}
                {reason}
              </span>
            ) : (
              `${formatNumber(progress, "0")} %`
            )
          }
          onRemove={remove}
        />
      </div>
    );
  }
  if (isKeeping || (id && !isLookedUp)) {
    return (
      <div className={className} data-upload aria-busy style={{ minHeight: 44 }}>
        <FieldSkeleton />
      </div>
    );
  }
  const storedAs = files.storedAs(id);
  if (storedAs) {
    return (
      <div className={className}>
        <LoadedFileRow id={storedAs} label={label} withPicture={false} onLoad={() => {}} onRemove={remove} />
      </div>
    );
  }
  if (id) return <AttachmentField {...props} />;
  return (
    <div className={className}>
      <UploadZone label={label} onDrop={take} />
    </div>
  );
}
