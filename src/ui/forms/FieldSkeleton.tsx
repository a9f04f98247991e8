import { Skeleton } from "@mui/material";
import { classNames } from "../layout/classNames";

/** Holds the place of a widget that is still loading; seen only when that takes a while. */
export default function FieldSkeleton({ className }: { className?: string }) {
  return <Skeleton className={classNames("late", className)} variant="rounded" height={40} />;
}
