import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import RecordBuilder from "./RecordBuilder";

/** Edits the record's document. */
export default function BuilderTab(props: AdminTabProps) {
  const { source, builder } = props.opts;
  return source && builder && <RecordBuilder {...props} source={source} builder={builder} />;
}
