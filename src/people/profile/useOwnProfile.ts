import { useState, useSyncExternalStore } from "react";
import { type IntlShape, useIntl } from "react-intl";
import { EditedRecord } from "../../core/saving/EditedRecord";
import type { RecordDraft } from "../../core/saving/RecordDraft";
import { AppContext } from "../../core/server/AppContext";
import { type ProfileRecord, ProfileService } from "../../core/server/ProfileService";
import { Visit } from "../../core/server/Visit";
import { LanguageService } from "../../core/start/LanguageService";
import { EventBus } from "../../core/support/events/EventBus";
import { personalFields } from "./personalFields";
import { settingsFields } from "./settingsFields";

/** One's own profile while it is edited, be it in the settings or in the wizard. */
export function useOwnProfile(): RecordDraft<ProfileRecord> {
  const intl = useIntl();
  const [record] = useState(() => new EditedRecord(placeOf(intl), AppContext.profile, showSaved));
  return useSyncExternalStore(record.follow, record.draft);
}

const placeOf = (intl: IntlShape, visit = Visit.now()) => ({
  visit,
  kind: "record" as const,
  key: "profile",
  name: intl.formatMessage({ id: "header.your-profile", defaultMessage: "Your profile" }),
  async read() {
    const { data } = await visit.of(ProfileService.Instance).listNoCache();
    if (!data.profile) throw new Error("The profile can't be read");
    // A new profile begins with the device's language, which nobody has to change for it to count.
    return { ...data.profile, locale: data.profile.locale || LanguageService.language() } as ProfileRecord;
  },
  write: (_changes: object, profile: ProfileRecord) =>
    visit.of(ProfileService.Instance).updateProfile(profile),
  isPersonal: true,
  fields: [...settingsFields, ...personalFields(intl)],
});

function showSaved(profile: ProfileRecord): void {
  // The picture is saved apart, and has a question of its own.
  AppContext.profile = { ...profile, image: AppContext.profile.image };
  EventBus.send(EventBus.SystemUserListRefresh);
}
