import ListSkeleton from "./ListSkeleton";

/** The shape of a page while it loads. One that stands in a cell or card has room for lines only. */
export default function PageSkeleton({ scroll }: { scroll?: boolean }) {
  return scroll === false ? <ListSkeleton rows={2} shape="line" /> : <ListSkeleton shape="card" />;
}
