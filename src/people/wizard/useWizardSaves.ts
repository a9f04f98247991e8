import { useRef, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { UserSettingService } from "../../core/server/UserSettingService";
import { Log } from "../../core/support/Log";
import type { Dispatch } from "../../dispatch/record/Dispatch";

/** What could not be stored, and why where that is known. */
export type FailedSaves = Partial<Record<"profile" | "entry", unknown>>;

/** Stores what the wizard collected. Each save can be repeated; an entry is created only once. */
export function useWizardSaves(onSaved: () => void) {
  const [saveCount, setSaveCount] = useState(0);
  const [failed, setFailed] = useState<FailedSaves>({});
  const savedValues = useRef<string>(undefined);

  const start = async (part: keyof FailedSaves, save: () => Promise<void>) => {
    setSaveCount((count) => count + 1);
    try {
      await save();
      return true;
    } catch (failure) {
      Log.error(failure);
      setFailed((others) => ({ ...others, [part]: failure }));
      return false;
    } finally {
      setSaveCount((count) => count - 1);
    }
  };

  const saveAll = async (saveProfile: () => Promise<boolean>, entry?: Dispatch) => {
    setFailed({});
    const saves = [
      start("profile", async () => {
        if (!(await saveProfile())) throw new Error("The profile was not saved");
        AppContext.wizardComplete = true;
        // So that no other device of theirs asks again.
        UserSettingService.Instance.updateSetting("wizard", "complete").catch(Log.error);
      }),
    ];
    const values = JSON.stringify(entry?.values ?? {});
    if (entry && values !== savedValues.current) {
      saves.push(
        start("entry", async () => {
          const { saveDispatch } = await import("../../dispatch/service/saveDispatch");
          await saveDispatch(entry);
          savedValues.current = values;
        }),
      );
    }
    if ((await Promise.all(saves)).every(Boolean)) onSaved();
  };
  return { saveCount, failed, saveAll };
}
