import { LinearProgress } from "@mui/material";
import type { OutboxFile } from "../../core/outbox/OutboxFiles";
import FaIcon from "../../ui/components/FaIcon";

/** A file on its way, as it lies on the device. */
export default function SendingFile({ file, address, progress }: OutboxFile) {
  return (
    <div className="chat-sending-file">
      {file.type.startsWith("image/") ? (
        <img src={address} alt={file.name} />
      ) : (
        <span>
          <FaIcon icon="far fa-file" /> {file.name}
        </span>
      )}
      <LinearProgress variant="determinate" value={progress} aria-label={file.name} />
    </div>
  );
}
