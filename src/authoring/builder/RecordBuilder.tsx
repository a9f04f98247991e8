/*
 * Connects a record's document with the sections it can be edited by. The draft's record decides
 * on the name of a section list, the list is loaded by that name, and RecordDocument supplies the
 * document once its text can be read. Both have to be there before DocumentBuilder is drawn; an
 * empty list leads to a notice instead.
 */
import { FormattedMessage } from "react-intl";
import type { AdminTabProps } from "../../admin/frame/AdminTabProps";
import type { SourceOption } from "../../admin/frame/AdminViewOptions";
import { useLatest } from "../../core/support/state/useLatest";
import Empty from "../../ui/loading/Empty";
import WhenLoaded from "../../ui/loading/WhenLoaded";
import { type BuilderOption, listFor, sectionsOf } from "../sections/AdminEditorSectionRegistry";
import DocumentBuilder from "./DocumentBuilder";
import RecordDocument from "./RecordDocument";

type Props = AdminTabProps & { source: SourceOption; builder: BuilderOption };

/** The document in one field of a record, edited by the sections that go with the page. */
export default function RecordBuilder({ builder, ...props }: Props) {
  const { view, draft } = props;
  // Worked out from the draft and not from the stored view, so an unsaved change of the record can
  // lead to another list. As the key of DocumentBuilder, a new name also discards the state it
  // held for the old sections.
  const name = listFor(builder, draft.record);
  // Loaded again only when the name changes, not with each edit of the document.
  const sections = useLatest(() => sectionsOf(name), [name]);
  return (
    <RecordDocument {...props}>
      {({ document, storedDocument, errorCount, change, breakEntry }) => (
        <WhenLoaded of={sections}>
          {(list) =>
            list.length > 0 ? (
              <DocumentBuilder
                key={name}
                sections={list}
                document={document}
                storedDocument={storedDocument}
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
      )}
    </RecordDocument>
  );
}
