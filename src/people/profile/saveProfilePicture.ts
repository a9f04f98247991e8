import { AppContext } from "../../core/server/AppContext";
import { accepted } from "../../core/server/accepted";
import { ProfileService } from "../../core/server/ProfileService";
import { EventBus } from "../../core/support/EventBus";
import { ProfilePictureCache } from "../users/ProfilePictureCache";
import { UserService } from "../users/UserService";

/** Stores a new picture and shows it everywhere. Fails when the server doesn't take it. */
export async function saveProfilePicture(userId: string, image: string): Promise<void> {
  const isOwn = userId === AppContext.userId;
  const reply = isOwn
    ? await ProfileService.Instance.updateProfileImage(image)
    : await UserService.Instance.updateProfileImage(userId, image);
  if (!accepted(reply)) throw new Error("The server refused the picture");
  if (isOwn) AppContext.profile = { ...AppContext.profile, image };
  ProfilePictureCache.setCacheLarge(userId, image);
  EventBus.send(EventBus.SystemProfileRefresh);
}
