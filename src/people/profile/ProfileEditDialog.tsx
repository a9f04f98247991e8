import { useIntl } from "react-intl";
import ProfileDialogFrame from "./ProfileDialogFrame";
import ProfileSettingsForm from "./ProfileSettingsForm";

type ProfileEditDialogProps = { open: boolean; close: () => void };

export default function ProfileEditDialog({ open, close }: ProfileEditDialogProps) {
  const { formatMessage } = useIntl();
  return (
    <ProfileDialogFrame
      open={open}
      close={close}
      title={formatMessage({ id: "profile.edit.edit", defaultMessage: "Edit profile" })}
    >
      <ProfileSettingsForm close={close} />
    </ProfileDialogFrame>
  );
}
