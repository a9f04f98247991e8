import { useEffect, useState } from "react";
import { AttachmentRelationService } from "../../../core/files/AttachmentRelationService";
import { FileUploadRegistry } from "../../../core/files/FileUploadRegistry";
import { UploadCoordinator } from "../../../core/files/UploadCoordinator";
import { Visit } from "../../../core/server/Visit";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import UploadSnackbar from "../../../ui/files/UploadSnackbar";
import { notices } from "../../../ui/notices/notices";

const failed = {
  id: "admin.files.not-attached",
  defaultMessage: "A file could not be attached. Please try again.",
};

/** Stores files and attaches them to the entity, also when its tab has been left by then. */
export function useAttachmentUpload(entityId: string, entityType: string, onAttached: () => void) {
  const [progress, setProgress] = useState(UploadSnackbar.startingProgress);
  const [coordinator, setCoordinator] = useState<UploadCoordinator>();
  const tellAttached = useStableCallback(onAttached);

  useEffect(() => {
    const relations = Visit.now().of(AttachmentRelationService.Instance);
    const attach = async (attachmentId: string) => {
      await relations
        .addReleation(attachmentId, entityId, entityType)
        .catch((failure) => notices.fail(failure, failed));
      tellAttached();
    };
    const uploads = new UploadCoordinator();
    uploads.attachUploader(FileUploadRegistry.createFileUpload(), (step, info) => {
      setProgress((previous) => UploadSnackbar.propsFromStep(previous, step, info));
      if (step === "complete") void attach(info.id);
      if (step === "fail") notices.show(failed);
    });
    setCoordinator(uploads);
  }, [entityId, entityType, tellAttached]);

  return { progress, upload: (files: File[]) => coordinator?.onDrop(files) };
}
