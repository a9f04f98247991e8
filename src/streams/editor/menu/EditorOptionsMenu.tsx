import OptionsDialog from "../../../ui/dialogs/OptionsDialog";
import { useEditor } from "../EditorContext";
import { options as showMenu } from "../state/operations";
import { EditorSecuritySection, EditorSwimlaneSection, EditorTrackerSection } from "./EditorChoices";
import {
  EditorAttachmentItem,
  EditorDeleteItem,
  EditorLinkedItem,
  EditorParticipantsItem,
  EditorResponseItem,
  EditorUsersItem,
  EditorViewDataItem,
} from "./EditorItems";
import EditorMenuSection from "./EditorMenuSection";
import { useSettledOptions } from "./useSettledOptions";

/** Everything about a dispatch that is not its text. */
export default function EditorOptionsMenu() {
  const { session, state } = useEditor();
  const options = useSettledOptions(state);
  return (
    <OptionsDialog show close={() => session.change(showMenu, false)}>
      <EditorMenuSection show title={{ id: "dispatch.menu.options", defaultMessage: "Options" }}>
        <EditorAttachmentItem />
        {options && (
          <>
            <EditorResponseItem options={options} />
            <EditorUsersItem options={options} />
            <EditorParticipantsItem options={options} />
          </>
        )}
        <EditorDeleteItem />
        {options && <EditorLinkedItem options={options} />}
        <EditorViewDataItem />
      </EditorMenuSection>
      {options && (
        <>
          <EditorSecuritySection options={options} />
          <EditorTrackerSection options={options} />
          <EditorSwimlaneSection options={options} />
        </>
      )}
    </OptionsDialog>
  );
}
