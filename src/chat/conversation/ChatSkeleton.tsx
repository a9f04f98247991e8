import { Skeleton } from "@mui/material";

const rows = ["left", "left", "right", "left", "right", "right", "left", "right"];

/** Stands for a conversation that is being read. */
export default function ChatSkeleton() {
  return (
    <div aria-hidden className="chat-skeleton late">
      {rows.map((side, index) => (
        <div key={index} className={`chat-skeleton-${side}`}>
          {side === "left" && <Skeleton variant="circular" width={32} height={32} />}
          <Skeleton variant="rounded" width="85%" height={40} />
        </div>
      ))}
    </div>
  );
}
