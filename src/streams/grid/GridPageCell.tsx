import type { Dispatch } from "../../dispatch/record/Dispatch";
import { LayoutPage } from "../../ui/embedded";
import type { SpanDay } from "../calendar/daySpan";

type GridPageCellProps = {
  /** What the page can use as its "$store", null while it isn't known. */
  ls: Dispatch[] | null;
  id?: string;
  /** The row's user. */
  context: string;
  day: SpanDay;
  digest?: string;
};

/** A layout page about one person and one day. */
export default function GridPageCell({ ls, id, context, day, digest }: GridPageCellProps) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for forms
    <div className="grid-cell" role="group" aria-label={day.date.format("dddd, LL")}>
      <LayoutPage
        id={id}
        date={day.label}
        context={context}
        dispatchStore={ls}
        dispatchStoreDigest={digest}
        scroll={false}
      />
    </div>
  );
}
