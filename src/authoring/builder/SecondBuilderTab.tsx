import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import RecordBuilder from "./RecordBuilder";

/** Edits the second document of a record that has two. */
export default function SecondBuilderTab(props: AdminTabProps) {
  const { alt, builder2 } = props.opts;
  return alt && builder2 && <RecordBuilder {...props} source={alt} builder={builder2} />;
}
