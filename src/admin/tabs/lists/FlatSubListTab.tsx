import type { AdminTabProps } from "../../frame/AdminTabProps";
import SubList from "./SubList";

/** Rows that belong to the record. */
export default function FlatSubListTab({ view, opts }: AdminTabProps) {
  return opts.subquery && <SubList option={opts.subquery} entityId={view.id} />;
}
