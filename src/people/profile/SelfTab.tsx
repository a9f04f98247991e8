import { IconButton } from "@mui/material";
import { lazy, Suspense, useState } from "react";
import { useIntl } from "react-intl";
import { useAppContext } from "../../core/server/useSession";
import { retriable } from "../../ui/loading/retriable";
import type { TabContentProps } from "./TabContentProps";

const ProfileEditDialog = lazy(retriable(() => import("./ProfileEditDialog")));
const ProfilePhotoDialog = lazy(retriable(() => import("./ProfilePhotoDialog")));

/** One's own profile, whoever's profile it stands in. */
export default function SelfTab({ onEdit }: Pick<TabContentProps, "onEdit">) {
  const { name, email, mobile, timezone } = useAppContext().profile;
  const [dialog, setDialog] = useState<{ kind: "edit" | "photo" }>();
  const { formatMessage } = useIntl();
  // A save can end after its dialog was closed, and another one opened.
  const close = () => setDialog((now) => (now === dialog ? undefined : now));
  return (
    <>
      <table className="table table-sm profile-table">
        <tbody>
          {Object.entries({ name, email, mobile, timezone }).map(([field, value]) => (
            <tr key={field}>
              <td dir="auto">{value}</td>
            </tr>
          ))}
        </tbody>
      </table>
      <div className="profile-self-buttons">
        <IconButton
          color="secondary"
          aria-label={formatMessage({ id: "profile.edit.edit", defaultMessage: "Edit profile" })}
          onClick={() => setDialog({ kind: "edit" })}
        >
          <i aria-hidden className="fas fa-pencil fa-fw" />
        </IconButton>
        <IconButton
          color="secondary"
          aria-label={formatMessage({ id: "profile.edit.image", defaultMessage: "Edit image" })}
          onClick={() => setDialog({ kind: "photo" })}
        >
          <i aria-hidden className="fas fa-camera fa-fw" />
        </IconButton>
      </div>
      <Suspense>
        {dialog?.kind === "edit" && (
          <ProfileEditDialog
            open
            close={() => {
              close();
              onEdit();
            }}
          />
        )}
        {dialog?.kind === "photo" && <ProfilePhotoDialog open close={close} />}
      </Suspense>
    </>
  );
}
