import { useEffect, useRef, useSyncExternalStore } from "react";
import { useIntl } from "react-intl";
import { OutboxFiles } from "../../../core/outbox/OutboxFiles";
import type { DispatchBlock } from "../../../dispatch/record/DispatchBlock";
import AttachmentTile from "../../../ui/files/AttachmentTile";
import AttachmentUploadPreview from "./AttachmentUploadPreview";
import type { BlockControl } from "./BlockControl";

type DispatchAttachmentBlockProps = { block: DispatchBlock; control: BlockControl };

/** A picture, film or file between the texts. */
export default function DispatchAttachmentBlock({ block, control }: DispatchAttachmentBlockProps) {
  const { content: id } = block;
  const { formatMessage } = useIntl();
  const box = useRef<HTMLDivElement>(null);
  const picked = useSyncExternalStore(OutboxFiles.Instance.listen, () => OutboxFiles.Instance.find(id));
  const isUploading = picked && !picked.attachmentId;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only what has just been picked
  useEffect(() => {
    if (isUploading) revealIfHidden(box.current);
  }, []);
  if (!id) return null;
  return (
    <div ref={box} className="editor-attachment" aria-busy={isUploading} onPointerDown={control.enter}>
      {picked ? (
        <AttachmentUploadPreview
          file={picked.file}
          uploading={isUploading && !picked.hasFailed}
          onRemove={control.remove}
        />
      ) : (
        <AttachmentTile
          id={id}
          imageOpts={{ full: true, noClick: true }}
          allowDelete
          remove={control.remove}
        />
      )}
      {picked?.hasFailed && (
        <p className="editor-attachment-failed">
          {formatMessage(
            { id: "upload.failed", defaultMessage: "{name} could not be uploaded." },
            { name: picked.file.name },
          )}{" "}
          {picked.reason}
        </p>
      )}
    </div>
  );
}

/** Of what lies so near to the editor's end, its tools leave nothing to see. */
const underTools = 88;

/** Moves the page only for somebody who would not see at all that their picture is there. */
function revealIfHidden(element: HTMLElement | null): void {
  const area = element?.closest(".editor-column")?.getBoundingClientRect();
  // Of several the first is enough.
  const isFirst = !element?.previousElementSibling?.matches("[aria-busy=true]");
  if (!element || !area || !isFirst || element.getBoundingClientRect().top < area.bottom - underTools) return;
  element.scrollIntoView({ block: "center", behavior: "smooth" });
}
