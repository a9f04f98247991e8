import { Platform } from "../../core/support/platform/Platform";

/** The face of the assistant. */
export default function AssistantAvatar({ id, size }: { id: string; size: number }) {
  return (
    <img
      className="assistant-avatar"
      src={Platform.localPath(`avatars/avatar${id}.png`)}
      alt="user"
      width={size}
      height={size}
    />
  );
}
