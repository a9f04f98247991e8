/*
 * Draws an outbox file from its address if it is an image, or else as an icon with its name, above
 * a progress bar that goes away once sending has failed.
 */
import { LinearProgress } from "@mui/material";
import type { OutboxFile } from "../../core/outbox/OutboxFiles";
import { withoutTurns } from "../../core/support/texts/texts";
import FaIcon from "../../ui/icons/FaIcon";

/** A file on its way, as it lies on the device. */
export default function SendingFile({ file, address, progress, hasFailed }: OutboxFile) {
  const name = withoutTurns(file.name);
  return (
    <div className="chat-sending-file">
      {file.type.startsWith("image/") ? (
        <img src={address} alt={name} />
      ) : (
        <span>
          <FaIcon icon="far fa-file" /> {name}
        </span>
      )}
      {!hasFailed && <LinearProgress variant="determinate" value={progress} aria-label={name} />}
    </div>
  );
}
