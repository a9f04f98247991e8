import { Button } from "@mui/material";
import { useState } from "react";
import { FormattedMessage } from "react-intl";
import { AppContext } from "../../core/server/AppContext";
import type { ProfileRecord } from "../../core/server/ProfileService";
import { LanguageService } from "../../core/start/LanguageService";
import { dayjs } from "../../core/support/dates";
import LoadingSpinner from "../../ui/components/LoadingSpinner";
import SaveFailed from "../../ui/components/SaveFailed";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import FormFieldList from "../../ui/forms/FormFieldList";
import { useSending } from "../../ui/forms/useSending";
import { useProfileDraft } from "./profileDraft";
import { saveOwnProfile } from "./saveOwnProfile";

type ProfileSettingsFormProps = {
  /** Called when there is nothing more to do here. */
  close: () => void;
  wizard?: boolean;
};

const fields: FieldSpec[] = [
  { path: "first", resource: "form.first", title: "First" },
  { path: "last", resource: "form.last", title: "Last" },
  { path: "name", resource: "form.display-as", title: "Display as" },
  { path: "mobile", resource: "search.filter.phone", title: "Phone" },
  { path: "timezone", resource: "form.timezone", title: "Timezone", kind: FieldKind.TIMEZONE },
  { path: "locale", resource: "form.language", title: "Language", kind: FieldKind.LANGUAGES },
  { path: "translate", resource: "profile.translate", title: "Translate output", kind: FieldKind.LANGUAGES },
];

/** The settings that people change in their own profile. */
export default function ProfileSettingsForm({ close, wizard = false }: ProfileSettingsFormProps) {
  const [stored] = useState<ProfileRecord>(() => ({
    ...AppContext.profile,
    timezone: AppContext.profile.timezone || dayjs.tz.guess(),
  }));
  const { profile, isChanged, change: keep, drop } = useProfileDraft(stored);
  const { isSending, failure, send } = useSending();
  const isReady = Boolean(profile.first && profile.last && profile.name);

  const change = (path: string, value: unknown) => {
    keep(path, value);
    if (path === "locale" && value) LanguageService.save(String(value));
  };
  const save = async () => {
    if (isChanged || !AppContext.profile.timezone) await saveOwnProfile(profile);
    close();
  };
  const cancel = () => {
    drop();
    close();
  };
  return (
    <div>
      <LoadingSpinner sending={isSending} circle={false} />
      <FormFieldList form={fields} data={profile} onChange={change} disabled={isSending} />
      {failure && <SaveFailed failure={failure} className="mt-3" />}
      {wizard ? (
        <div className="profile-form-buttons profile-form-next">
          <Button variant="contained" disabled={isSending || !isReady} onClick={() => send(save)}>
            <FormattedMessage id="button.next" defaultMessage="Next" />
            <i aria-hidden className="far fa-chevron-right ms-2" />
          </Button>
        </div>
      ) : (
        <div className="profile-form-buttons">
          <Button variant="contained" disabled={isSending} onClick={() => send(save)}>
            <FormattedMessage id="button.save" defaultMessage="Save" />
          </Button>
          <Button color="secondary" disabled={isSending} onClick={cancel}>
            <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
          </Button>
        </div>
      )}
    </div>
  );
}
