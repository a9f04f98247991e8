import { AppContext } from "../../core/server/AppContext";
import { accepted } from "../../core/server/accepted";
import { type ProfileRecord, ProfileService } from "../../core/server/ProfileService";
import { EventBus } from "../../core/support/EventBus";
import { profileWork } from "./profileDraft";

/** Stores one's own profile. Fails when the server doesn't take it; then nothing has changed. */
export async function saveOwnProfile(profile: ProfileRecord): Promise<void> {
  if (!accepted(await ProfileService.Instance.updateProfile(profile))) {
    throw new Error("The server refused the profile");
  }
  profileWork().drop();
  // The picture is saved apart, and may be newer than the one in the edited copy.
  AppContext.profile = { ...profile, image: AppContext.profile.image };
  EventBus.send(EventBus.SystemUserListRefresh);
}
