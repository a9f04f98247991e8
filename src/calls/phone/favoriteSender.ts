import { OutboxSender } from "../../core/outbox/OutboxSender";
import { AppContext } from "../../core/server/AppContext";
import { UserSettingService } from "../../core/server/UserSettingService";
import { type PhoneFavorite, readFavorites, writeFavorites } from "./PhoneFavorite";

const setting = "phoneFavorites";

/** One number that is added or removed. The whole list would undo what was changed elsewhere. */
export type FavoriteChange = PhoneFavorite & { isRemoved?: boolean };

/** The same change twice is one. */
export function changeFavorites(
  list: readonly PhoneFavorite[],
  { isRemoved, ...favorite }: FavoriteChange,
): readonly PhoneFavorite[] {
  const isSame = ({ address, name }: PhoneFavorite) => address === favorite.address && name === favorite.name;
  if (isRemoved) return list.filter((other) => !isSame(other));
  return list.some(isSame) ? list : [...list, favorite];
}

/** From the server: this device may remember an older list. */
export async function loadFavorites(org = AppContext.orgId): Promise<readonly PhoneFavorite[]> {
  const { data } = await UserSettingService.Instance.listNoCache({ org, setting });
  return readFavorites(data?.userSetting?.value);
}

export const favoriteSender = new OutboxSender<FavoriteChange>("favorite", async ({ content, orgId }) => {
  const stored = await loadFavorites(orgId);
  const value = writeFavorites(changeFavorites(stored, content));
  await UserSettingService.Instance.updateSetting(setting, value, orgId);
});
