import { Dialog } from "@mui/material";
import { useState } from "react";
import { useIntl } from "react-intl";
import { Platform } from "../../core/support/platform/Platform";
import { useLatest } from "../../core/support/state/useLatest";
import { dialogName } from "../../ui/dialogs/dialogName";
import LeavableDialog, { useIsOnScreen } from "../../ui/dialogs/LeavableDialog";
import SlideUp from "../../ui/dialogs/SlideUp";
import { useToldPlace } from "../../ui/layout/usePlaceHere";
import type { UserRecord } from "../users/UserRecord";
import { contactOf } from "./contactOf";
import UserActionBar from "./UserActionBar";
import UserProfilePanel from "./UserProfilePanel";

type UserProfileDialogProps = {
  id?: string | null;
  /** Shows the author of this dispatch. */
  dispatch?: string | null;
  open?: boolean;
  close?: () => void;
};

/** One user's profile over the current screen. Nothing shows while it is unknown whose. */
export default function UserProfileDialog({ id, dispatch, open = false, close }: UserProfileDialogProps) {
  const { data: author } = useLatest(() => (dispatch ? loadAuthor(dispatch) : undefined), [dispatch]);
  const { formatMessage } = useIntl();
  const userId = author ?? id;
  if (!userId) return null;

  const name = dialogName(formatMessage({ id: "profile.title", defaultMessage: "Profile" }));
  const profile = <Profile key={userId} id={userId} close={close} />;
  if (Platform.isMobile) {
    return (
      <Dialog
        fullScreen
        open={open}
        onClose={() => close?.()}
        slots={{ transition: SlideUp }}
        slotProps={{ paper: { className: "Dialog", ...name } }}
      >
        {profile}
      </Dialog>
    );
  }
  return (
    <Dialog
      maxWidth={false}
      open={open}
      onClose={() => close?.()}
      slotProps={{ paper: { className: "WebDialog WebDialogFluid profile-dialog", ...name } }}
    >
      {profile}
    </Dialog>
  );
}

function Profile({ id, close }: { id: string; close?: () => void }) {
  const [user, setUser] = useState<UserRecord>();
  // `ProfileLeft` finds it. From what lies over another dialog, people come back to that one, if it has an address.
  useToldPlace(useIsOnScreen() ? "profile" : "profile over a dialog", () => id);
  return (
    <LeavableDialog close={close}>
      <UserActionBar id={id} close={close} {...(user && contactOf(user))} />
      <div className="profile-scroll">
        <UserProfilePanel id={id} onLoad={setUser} />
      </div>
    </LeavableDialog>
  );
}

async function loadAuthor(dispatchId: string): Promise<string | undefined> {
  const { DispatchService } = await import("../../dispatch/service/DispatchService");
  const { data } = await DispatchService.Instance.loadDispatch(dispatchId);
  return data?.dispatches?.entries?.[0]?.userId ?? undefined;
}
