import { useRef, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { UserSettingService } from "../../core/server/UserSettingService";
import { Visit } from "../../core/server/Visit";
import { Log } from "../../core/support/Log";
import type { Dispatch } from "../../dispatch/record/Dispatch";

/** Stores what the wizard collected. The person waits for the profile only, whose save can be repeated. */
export function useWizardSaves(onSaved: () => void) {
  const [isSaving, setSaving] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const sentValues = useRef<string>(undefined);

  const send = async (entry: Dispatch, visit: Visit) => {
    const values = JSON.stringify(entry.values ?? {});
    if (values === sentValues.current) return;
    const { sendEntry } = await import("../../dispatch/service/sendEntry");
    if (!visit.isOpen) throw new Error("The wizard belongs to another org");
    sendEntry(entry);
    sentValues.current = values;
  };

  const store = async (saveProfile: () => Promise<boolean>, entry?: Dispatch) => {
    const visit = Visit.now();
    if (entry) await send(entry, visit);
    if (!(await saveProfile())) throw new Error("The profile was not saved");
    visit.check();
    if (visit.isOpen) AppContext.wizardComplete = true;
    UserSettingService.Instance.keepWizardComplete(visit.org);
  };

  const saveAll = async (saveProfile: () => Promise<boolean>, entry?: Dispatch) => {
    setFailed(false);
    setSaving(true);
    try {
      await store(saveProfile, entry);
      onSaved();
    } catch (failure) {
      Log.error(failure);
      setFailed(true);
    }
    setSaving(false);
  };
  return { isSaving, hasFailed, saveAll };
}
