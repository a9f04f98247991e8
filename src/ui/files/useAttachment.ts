import { attachmentCache } from "../../core/files/attachmentCache";
import { loadAttachment } from "../../core/files/loadAttachment";
import { typedAttachment } from "../../core/files/typedAttachment";
import { useLatest } from "../../core/support/state/useLatest";

/** The attachment of that id. One that was read lately is there at once. */
export function useAttachment(id?: string | null) {
  const { data, error, retry } = useLatest(() => (id ? loadAttachment(id) : undefined), [id]);
  const record = data ?? (id ? attachmentCache.get(id) : undefined);
  return { loaded: record && typedAttachment(record), error, retry };
}
