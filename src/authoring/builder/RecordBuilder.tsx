import { useState } from "react";
import { FormattedMessage } from "react-intl";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import type { SourceOption } from "../../admin/frame/AdminViewOptions";
import { useLatest } from "../../core/support/useLatest";
import Empty from "../../ui/components/Empty";
import WhenLoaded from "../../ui/components/WhenLoaded";
import { type BuilderOption, sectionsFor } from "../sections/AdminEditorSectionRegistry";
import DocumentBuilder from "./DocumentBuilder";
import DocumentRepair from "./DocumentRepair";
import { useBuilderDocument } from "./useBuilderDocument";

type Props = AdminTabProps & { source: SourceOption; builder: BuilderOption };

/** The document in one field of a record, edited by the sections that go with the page. */
export default function RecordBuilder({ source, builder, ...props }: Props) {
  const { view } = props;
  const { document, edition, errorCount, change, breakEntry } = useBuilderDocument(props, source);
  const sections = useLatest(() => sectionsFor(builder, view), [builder, view.id]);
  const [isRepairing, setRepairing] = useState(false);
  // Once it can be read again, the builder waits until the admin has finished typing.
  if (!document && !isRepairing) setRepairing(true);

  if (!document || isRepairing) {
    const goOn = () => setRepairing(false);
    return <DocumentRepair {...props} source={source} onDone={document ? goOn : undefined} />;
  }
  return (
    <WhenLoaded of={sections}>
      {(list) =>
        list.length > 0 ? (
          <DocumentBuilder
            sections={list}
            document={document}
            edition={edition}
            errorCount={errorCount}
            onChange={change}
            onBreak={breakEntry}
            parentId={view.id}
          />
        ) : (
          <Empty
            icon="far fa-puzzle-piece"
            title={
              <FormattedMessage
                id="builder.no-sections"
                defaultMessage="This has no parts that can be built here."
              />
            }
          />
        )
      }
    </WhenLoaded>
  );
}
