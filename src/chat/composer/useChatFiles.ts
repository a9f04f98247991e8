import { useMemo, useState } from "react";
import { FileUploadRegistry } from "../../core/files/FileUploadRegistry";
import { type PendingFiles, UploadCoordinator } from "../../core/files/UploadCoordinator";
import { SendQueue } from "../transport/SendQueue";

/**
 * What the pickers of a channel's composer hand their files to. Each file that is approved becomes a message of that
 * channel, wherever its author goes meanwhile; the outbox stores it.
 */
export function useChatFiles(channelId: string) {
  const [pending, setPending] = useState<PendingFiles>();
  const drop = useMemo(() => {
    const coordinator = new UploadCoordinator();
    const upload = FileUploadRegistry.createFileUpload();
    upload.upload = (files) => SendQueue.sendFiles(channelId, files);
    coordinator.attachUploader(upload, () => {});
    coordinator.attachApproval(setPending);
    return coordinator;
  }, [channelId]);

  const answer = (act: () => void) => () => {
    act();
    setPending(undefined);
  };
  return {
    drop,
    approval: {
      open: Boolean(pending),
      pending,
      onUpload: answer(() => drop.startUpload()),
      onCancel: answer(() => drop.cancelUpload()),
    },
  };
}
