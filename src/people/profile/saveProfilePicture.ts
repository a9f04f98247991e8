import { AppContext } from "../../core/server/AppContext";
import { ProfileService } from "../../core/server/ProfileService";
import { EventBus } from "../../core/support/events/EventBus";
import { ProfilePictureCache } from "../users/ProfilePictureCache";
import { UserService } from "../users/UserService";

/** Stores a new picture and shows it everywhere. Fails when the server doesn't take it. */
export async function saveProfilePicture(userId: string, image: string): Promise<void> {
  const isOwn = userId === AppContext.userId;
  if (isOwn) await ProfileService.Instance.updateProfileImage(image);
  else await UserService.Instance.updateProfileImage(userId, image);
  if (isOwn) AppContext.profile = { ...AppContext.profile, image };
  ProfilePictureCache.setCacheLarge(userId, image);
  EventBus.send(EventBus.SystemProfileRefresh);
}
