import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import RecordBuilder from "./RecordBuilder";

/** Edits the third document of a record that has three. */
export default function ThirdBuilderTab(props: AdminTabProps) {
  const { source3, builder3 } = props.opts;
  return source3 && builder3 && <RecordBuilder {...props} source={source3} builder={builder3} />;
}
