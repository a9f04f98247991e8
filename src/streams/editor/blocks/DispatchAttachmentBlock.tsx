import { useEffect, useRef } from "react";
import { useIntl } from "react-intl";
import type { DispatchBlock } from "../../../dispatch/record/DispatchBlock";
import AttachmentTile from "../../../ui/files/AttachmentTile";
import AttachmentUploadPreview from "./AttachmentUploadPreview";
import type { BlockControl } from "./BlockControl";

export type DispatchAttachmentBlockProps = { block: DispatchBlock; control: BlockControl };

/** A picture, film or file between the texts. */
export default function DispatchAttachmentBlock({ block, control }: DispatchAttachmentBlockProps) {
  const { content: id, file, uploading, failed } = block;
  const { formatMessage } = useIntl();
  const box = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only what has just been picked
  useEffect(() => {
    if (uploading) revealIfHidden(box.current);
  }, []);
  if (!id) return null;
  return (
    <div ref={box} className="editor-attachment" aria-busy={uploading} onPointerDown={control.enter}>
      {file ? (
        <AttachmentUploadPreview file={file} uploading={uploading} onRemove={control.remove} />
      ) : (
        <AttachmentTile
          id={id}
          imageOpts={{ full: true, noClick: true }}
          uploading={uploading}
          allowDelete
          remove={control.remove}
        />
      )}
      {failed && (
        <p className="editor-attachment-failed">
          {formatMessage(
            { id: "upload.failed", defaultMessage: "{name} could not be uploaded." },
            { name: file?.name },
          )}
        </p>
      )}
    </div>
  );
}

/** Moves the page only for somebody who would not see at all that their picture is there. */
function revealIfHidden(element: HTMLElement | null): void {
  const area = element?.closest(".scroll-area")?.getBoundingClientRect();
  // Of several the first is enough.
  const isFirst = !element?.previousElementSibling?.matches("[aria-busy=true]");
  if (!element || !area || !isFirst || element.getBoundingClientRect().top < area.bottom - 40) return;
  element.scrollIntoView({ block: "center", behavior: "smooth" });
}
