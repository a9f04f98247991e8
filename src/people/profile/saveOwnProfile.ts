import { AppContext } from "../../core/server/AppContext";
import { type ProfileRecord, ProfileService } from "../../core/server/ProfileService";
import { EventBus } from "../../core/support/EventBus";
import { realChanges } from "../../core/support/recordChanges";
import { profileWork } from "./profileDraft";

/**
 * Stores what was changed in one's own profile; the rest stays as it is on the server, where another device may have
 * changed it meanwhile. Fails when the server doesn't take it; then nothing has changed.
 */
export async function saveOwnProfile(edited: ProfileRecord): Promise<void> {
  const changes = realChanges(AppContext.profile, edited);
  const service = ProfileService.Instance;
  const { data } = await service.listNoCache();
  if (!data.profile) throw new Error("The profile can't be read");
  // A new profile begins with the device's language, which nobody has to change for it to count.
  const locale = data.profile.locale || edited.locale;
  const profile: ProfileRecord = { ...data.profile, locale, ...changes };
  await service.updateProfile(profile);
  profileWork().drop();
  // The picture is saved apart, and may be newer than the one in the edited copy.
  AppContext.profile = { ...profile, image: AppContext.profile.image };
  EventBus.send(EventBus.SystemUserListRefresh);
}
