/*
 * Holds the list's place with ten placeholder rows, or draws nothing when show is false.
 */
import ListSkeleton from "../../ui/loading/ListSkeleton";

export default function ChannelListSkeleton({ show = true }: { show?: boolean }) {
  return show && <ListSkeleton rows={10} />;
}
