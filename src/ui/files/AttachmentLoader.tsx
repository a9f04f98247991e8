import { type ReactNode, useEffect } from "react";
import type { AttachmentRecord } from "../../core/files/AttachmentModel";
import { useStableCallback } from "../../core/support/state/useStableCallback";
import { useAttachment } from "./useAttachment";

type AttachmentLoaderProps = {
  id?: string | null;
  /** Gets the record and the parts of its MIME type, once for each id. */
  onLoad: (record: AttachmentRecord, primary: string, secondary: string, isWellFormed: boolean) => void;
  children?: ReactNode;
};

/** Hands an attachment to its parent; draws only what it holds. */
export default function AttachmentLoader({ id, onLoad, children }: AttachmentLoaderProps) {
  const { loaded } = useAttachment(id);
  const record = loaded?.record;
  const handOver = useStableCallback(() => {
    if (loaded) onLoad(loaded.record, loaded.primary, loaded.secondary, loaded.isWellFormed);
  });
  useEffect(() => {
    if (record) handOver();
  }, [record, handOver]);
  return children;
}
