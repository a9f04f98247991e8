import { type ReactNode, useState } from "react";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import type { SourceOption } from "../../admin/frame/AdminViewOptions";
import DocumentRepair from "./DocumentRepair";
import { useBuilderDocument } from "./useBuilderDocument";

type Editing = ReturnType<typeof useBuilderDocument>;

type Props = AdminTabProps & {
  source: SourceOption;
  /** The document's editor. */
  children: (editing: Editing & { document: object }) => ReactNode;
};

/** The document in one field of a record, for its editor. A text that can't be read has to be mended first. */
export default function RecordDocument({ source, children, ...props }: Props) {
  const { document, ...editing } = useBuilderDocument(props, source);
  const [isRepairing, setRepairing] = useState(false);
  // Once it can be read again, the editor waits until the admin has finished typing.
  if (!document && !isRepairing) setRepairing(true);

  if (!document || isRepairing) {
    const goOn = () => setRepairing(false);
    return <DocumentRepair {...props} source={source} onDone={document ? goOn : undefined} />;
  }
  return children({ ...editing, document });
}
