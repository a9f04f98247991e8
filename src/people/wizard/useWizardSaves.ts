import { useRef, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import type { ProfileRecord } from "../../core/server/ProfileService";
import { Log } from "../../core/support/Log";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { saveOwnProfile } from "../profile/saveOwnProfile";
import { saveEntry } from "./saveEntry";

/** Stores what the wizard collected. Each save can be repeated; an entry is created only once. */
export function useWizardSaves(onSaved: () => void) {
  const [saveCount, setSaveCount] = useState(0);
  const [hasFailed, setFailed] = useState(false);
  const savedValues = useRef<string>(undefined);

  const start = async (save: () => Promise<void>) => {
    setSaveCount((count) => count + 1);
    try {
      await save();
      return true;
    } catch (failure) {
      Log.error((failure as Error).message);
      return false;
    } finally {
      setSaveCount((count) => count - 1);
    }
  };

  const saveAll = async (profile: ProfileRecord, entry?: Dispatch) => {
    setFailed(false);
    const saves = [
      start(async () => {
        await saveOwnProfile(profile);
        AppContext.wizardComplete = true;
      }),
    ];
    const values = JSON.stringify(entry?.values ?? {});
    if (entry && values !== savedValues.current) {
      saves.push(
        start(async () => {
          await saveEntry(entry);
          savedValues.current = values;
        }),
      );
    }
    if ((await Promise.all(saves)).every(Boolean)) onSaved();
    else setFailed(true);
  };
  return { saveCount, hasFailed, saveAll };
}
