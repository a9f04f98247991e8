import { useRef, useState } from "react";
import { AppContext } from "../../core/server/AppContext";
import { Visit } from "../../core/server/Visit";
import { Log } from "../../core/support/Log";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import type { IntakeEntry } from "./IntakeTrackerStep";

/** Stores what the wizard collected. The person waits for the profile only, whose save can be repeated. */
export function useWizardSaves(onSaved: () => void, onSent: (entry: Dispatch) => void) {
  const [isSaving, setSaving] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const sentValues = useRef<string>(undefined);
  // Another org may be open by the time of a second try.
  const [visit] = useState(() => Visit.now());

  const sendOnce = async ({ dispatch, send }: IntakeEntry) => {
    const values = JSON.stringify(dispatch.values ?? {});
    if (values !== sentValues.current) await send(visit);
    sentValues.current = values;
    onSent(dispatch);
  };

  const store = async (saveProfile: () => Promise<boolean>, entry?: IntakeEntry) => {
    if (entry) await sendOnce(entry);
    const isStored = await saveProfile();
    visit.check();
    // Whoever reads that it failed isn't greeted again: what they filled in stays in the profile's draft.
    AppContext.wizardComplete = true;
    if (!isStored) throw new Error("The profile was not saved");
  };

  const saveAll = async (saveProfile: () => Promise<boolean>, entry?: IntakeEntry) => {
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
