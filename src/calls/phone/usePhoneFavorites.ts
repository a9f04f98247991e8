import { useState } from "react";
import { acceptedOrThrow } from "../../core/server/accepted";
import { Log } from "../../core/support/Log";
import { useLatest } from "../../core/support/useLatest";
import { type PhoneFavorite, readFavorites, writeFavorites } from "./PhoneFavorite";
import { UserSettingService } from "./UserSettingService";

const setting = "phoneFavorites";

/** What was saved last may still be on its way when the screen opens again. */
let saving: Promise<unknown> = Promise.resolve();

/** From the server: whoever adds to an old list would drop what was added elsewhere. */
async function read(): Promise<PhoneFavorite[]> {
  await saving;
  const { data } = await UserSettingService.Instance.listNoCache({ setting });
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
      saving = acceptedOrThrow(
        UserSettingService.Instance.updateSetting(setting, writeFavorites(list)),
      ).catch((failure) => Log.error(`Favourites are not saved: ${Log.text(failure)}`));
    },
  };
}
