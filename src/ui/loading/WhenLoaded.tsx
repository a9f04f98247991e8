import type { ReactNode } from "react";
import type { Latest } from "../../core/support/state/useLatest";
import IncompleteNote from "./IncompleteNote";
import ListSkeleton from "./ListSkeleton";
import LoadFailed from "./LoadFailed";

type WhenLoadedProps<T> = {
  of: Latest<T>;
  /** The shape of what comes, until it is there. */
  skeleton?: ReactNode;
  children: (data: T) => ReactNode;
};

const usual = <ListSkeleton shape="line" />;

/** Draws what was loaded. What couldn't be loaded is said in its place, or above what is known of it. */
export default function WhenLoaded<T>({ of, skeleton = usual, children }: WhenLoadedProps<T>) {
  const { data, error, isComplete, retry } = of;
  if (data === undefined && !isComplete) {
    return error ? <LoadFailed error={error} onRetry={retry} /> : skeleton;
  }
  return (
    <>
      <IncompleteNote {...of} />
      {children(data as T)}
    </>
  );
}
