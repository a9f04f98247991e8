import { useEffect, useState } from "react";
import { FileUploadRegistry } from "../../../core/files/FileUploadRegistry";
import { UploadCoordinator } from "../../../core/files/UploadCoordinator";
import { useStableCallback } from "../../../core/support/state/useStableCallback";
import UploadSnackbar, { type UploadStepData } from "../../files/UploadSnackbar";

/** Uploads the files that are dropped on a field and tells it the id of each one that is stored. */
export function useFieldUpload(onComplete: (attachmentId: string) => void) {
  const [progress, setProgress] = useState(UploadSnackbar.startingProgress);
  const [isFailed, setFailed] = useState(false);
  const [underWay, setUnderWay] = useState<readonly File[]>([]);
  const [coordinator, setCoordinator] = useState(() => new UploadCoordinator());
  const complete = useStableCallback(onComplete);

  useEffect(() => {
    let isMounted = true;
    const show = (step: string, info: UploadStepData) => {
      setProgress((previous) => UploadSnackbar.propsFromStep(previous, step, info));
      setFailed(step === "fail");
    };
    coordinator.attachUploader(
      FileUploadRegistry.createFileUpload(),
      (step, info) => {
        if (!isMounted) return;
        show(step, info);
        if (step === "complete") complete(info.id);
      },
      (count) => show("start", { count }),
    );
    return () => {
      isMounted = false;
    };
  }, [coordinator, complete]);

  return {
    progress,
    isFailed,
    fileName: progress.open ? underWay[0]?.name : undefined,
    onDrop(files: File[]) {
      setUnderWay(files);
      coordinator.onDrop(files);
    },
    /** Somebody doesn't want to wait for it. */
    cancel() {
      for (const file of underWay) coordinator.discard({ file });
      setProgress(UploadSnackbar.startingProgress());
      setCoordinator(new UploadCoordinator());
    },
  };
}
