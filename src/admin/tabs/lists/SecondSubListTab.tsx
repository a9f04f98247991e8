import type { AdminTabProps } from "../../frame/AdminTabProps";
import SubList from "./SubList";

/** The second list of a record that has two. */
export default function SecondSubListTab({ view, opts }: AdminTabProps) {
  return opts.subquery2 && <SubList option={opts.subquery2} entityId={view.id} />;
}
