import { useIntl } from "react-intl";
import ProfileDialogFrame from "./ProfileDialogFrame";
import ProfilePhotoEditor from "./ProfilePhotoEditor";
import "./tabs.css";

type ProfilePhotoDialogProps = {
  open: boolean;
  close: () => void;
  /** Whose picture; one's own when not given. */
  id?: string;
};

export default function ProfilePhotoDialog({ open, close, id }: ProfilePhotoDialogProps) {
  const { formatMessage } = useIntl();
  return (
    <ProfileDialogFrame
      open={open}
      close={close}
      title={formatMessage({ id: "profile.edit.image", defaultMessage: "Edit image" })}
    >
      <ProfilePhotoEditor id={id} close={close} />
    </ProfileDialogFrame>
  );
}
