import { LinearProgress } from "@mui/material";
import { useEffect, useState } from "react";
import type { OutboxFile } from "../../core/outbox/OutboxItem";
import FaIcon from "../../ui/components/FaIcon";

/** A file on its way, as it lies on the device. */
export default function SendingFile({ file, progress }: OutboxFile) {
  const [address, setAddress] = useState<string>();
  const isPicture = file.type.startsWith("image/");
  useEffect(() => {
    if (!isPicture) return;
    const created = URL.createObjectURL(file);
    setAddress(created);
    return () => URL.revokeObjectURL(created);
  }, [file, isPicture]);
  return (
    <div className="chat-sending-file">
      {isPicture ? (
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
