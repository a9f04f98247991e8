import { useRef, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { Log } from "../../core/support/Log";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { saveEntry } from "./saveEntry";

/** Stores what the wizard collected. Each save can be repeated; an entry is created only once. */
export function useWizardSaves(onSaved: () => void) {
  const [saveCount, setSaveCount] = useState(0);
  const [hasFailed, setFailed] = useState(false);
  const savedValues = useRef<string>(undefined);

  const start = async (save: () => Promise<boolean>) => {
    setSaveCount((count) => count + 1);
    try {
      return await save();
    } catch (failure) {
      Log.error((failure as Error).message);
      return false;
    } finally {
      setSaveCount((count) => count - 1);
    }
  };

  const saveAll = async (saveProfile: () => Promise<boolean>, entry?: Dispatch) => {
    setFailed(false);
    const saves = [
      start(async () => {
        const isStored = await saveProfile();
        if (isStored) AppContext.wizardComplete = true;
        return isStored;
      }),
    ];
    const values = JSON.stringify(entry?.values ?? {});
    if (entry && values !== savedValues.current) {
      saves.push(
        start(async () => {
          await saveEntry(entry);
          savedValues.current = values;
          return true;
        }),
      );
    }
    if ((await Promise.all(saves)).every(Boolean)) onSaved();
    else setFailed(true);
  };
  return { saveCount, hasFailed, saveAll };
}
