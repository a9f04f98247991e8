import { useState } from "react";
import { acceptedOrThrow } from "../../core/server/accepted";
import { Log } from "../../core/support/Log";
import { useLatest } from "../../core/support/useLatest";
import { type PhoneFavorite, readFavorites, writeFavorites } from "./PhoneFavorite";
import { UserSettingService } from "./UserSettingService";

const setting = "phoneFavorites";

async function read(): Promise<PhoneFavorite[]> {
  const { data } = await UserSettingService.Instance.list({ setting });
  return readFavorites(data?.userSetting?.value);
}

/** The member's favourite numbers. There is no list to change or save before the stored one is known. */
export function usePhoneFavorites() {
  const stored = useLatest(read, []);
  const [edited, setEdited] = useState<PhoneFavorite[]>();
  const favorites = edited ?? stored.data;
  return {
    favorites,
    error: stored.error,
    retry: stored.retry,
    change: setEdited,
    save(list = favorites) {
      if (!list) return;
      acceptedOrThrow(UserSettingService.Instance.updateSetting(setting, writeFavorites(list))).catch(
        (failure) => Log.error(`Favourites are not saved: ${Log.text(failure)}`),
      );
    },
  };
}
