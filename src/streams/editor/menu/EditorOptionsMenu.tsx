import type { TrackerOptions } from "../../../dispatch/trackers/TrackerOptions";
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

/** Everything about a dispatch that is not its text. */
export default function EditorOptionsMenu({ options }: { options: TrackerOptions }) {
  const { session } = useEditor();
  return (
    <OptionsDialog show close={() => session.change(showMenu, false)}>
      <EditorMenuSection show title={{ id: "dispatch.menu.options", defaultMessage: "Options" }}>
        <EditorAttachmentItem />
        <EditorResponseItem options={options} />
        <EditorUsersItem options={options} />
        <EditorParticipantsItem options={options} />
        <EditorDeleteItem />
        <EditorLinkedItem options={options} />
        <EditorViewDataItem />
      </EditorMenuSection>
      <EditorSecuritySection options={options} />
      <EditorTrackerSection options={options} />
      <EditorSwimlaneSection options={options} />
    </OptionsDialog>
  );
}
