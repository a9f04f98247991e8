import CodeEditor from "../../../ui/code/CodeEditor";
import type { AdminTabProps } from "../../frame/AdminTabProps";
import type { SourceOption } from "../../frame/AdminViewOptions";
import { useSource } from "./useSource";

/** The document that the record holds in one of its fields. */
export default function JsonSourceTab(props: AdminTabProps) {
  return props.opts.source && <DocumentEditor {...props} source={props.opts.source} />;
}

function DocumentEditor({ source, ...props }: AdminTabProps & { source: SourceOption }) {
  return <CodeEditor height="100%" {...useSource(props, source)} />;
}
