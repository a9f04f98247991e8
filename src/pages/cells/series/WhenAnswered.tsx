import type { ReactNode } from "react";
import IncompleteNote from "../../../ui/loading/IncompleteNote";
import ListSkeleton from "../../../ui/loading/ListSkeleton";
import { usePage } from "../../host/usePage";

type WhenAnsweredProps = {
  connect: readonly ({ source?: string } | undefined)[];
  skeleton?: ReactNode;
  children?: ReactNode;
};

const usual = <ListSkeleton shape="line" rows={3} />;

/**
 * Waits for the first of a cell's data sources, and says when one failed. Nobody can enter anything while answers of
 * another day are shown: what was entered but isn't known looks as if it were still to be entered.
 */
export default function WhenAnswered({ connect, skeleton = usual, children }: WhenAnsweredProps) {
  const sources = connect.map((entry) => entry?.source ?? "");
  const missing = usePage((page) => sources.flatMap((source) => page.missing[source] ?? []));
  const isEmpty = usePage(({ data }) => !sources.some((source) => data[source]));
  // Nothing is drawn of a source without an answer, and the others don't wait for it.
  const isOld = usePage(({ data, missing }) => sources.some((source) => data[source] && missing[source]));
  const retry = missing.map((result) => result.retry).find(Boolean);
  const note = retry && <IncompleteNote isComplete={false} loading={false} retry={retry} />;
  if (isEmpty && missing.length > 0) return note ?? skeleton;
  return (
    <>
      {note}
      <div inert={isOld} className="cell-answer">
        {children}
      </div>
    </>
  );
}
