import type { RecordDraft } from "../../core/saving/RecordDraft";
import { guessedTimeZone } from "../../ui/forms/TimeZoneSelect";
import type { DispatchCluster } from "./DispatchClusterUserModel";

/** The device's time zone is shown until somebody chooses one, and holds as soon as anything is saved. */
export const saveSchedule = (draft: RecordDraft<DispatchCluster>) =>
  draft.save({ tz: draft.record.tz || guessedTimeZone() });
