import type { ReactNode } from "react";
import ListSkeleton from "../../../ui/components/ListSkeleton";
import LoadFailed from "../../../ui/components/LoadFailed";
import { usePage } from "../../host/usePage";

type Connection = { source: string };

/** Waits for the first of a cell's data sources, or says that it failed, in place of what the cell draws of them. */
export default function WhenAnswered({
  connect,
  children,
}: {
  connect: readonly Connection[];
  children: ReactNode;
}) {
  const isAnswered = usePage(({ data }) => connect.some(({ source }) => data[source]));
  const retry = usePage(({ failed }) => connect.map(({ source }) => failed[source]).find(Boolean));
  if (isAnswered) return children;
  return retry ? <LoadFailed onRetry={retry} /> : <ListSkeleton shape="line" rows={3} />;
}
