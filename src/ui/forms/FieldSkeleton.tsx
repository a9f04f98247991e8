import { Skeleton } from "@mui/material";

/** Holds the place of a widget that is still loading; seen only when that takes a while. */
export default function FieldSkeleton({ className }: { className?: string }) {
  return (
    <Skeleton
      className={className}
      variant="rounded"
      height={40}
      sx={{
        opacity: 0,
        animation: "field-skeleton 0s 300ms forwards",
        "@keyframes field-skeleton": { to: { opacity: 1 } },
      }}
    />
  );
}
