import { Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { LanguageService } from "../../core/start/LanguageService";
import FormFieldList from "../../ui/forms/FormFieldList";
import { guessedTimeZone } from "../../ui/forms/TimeZoneSelect";
import { whenSettled } from "../../ui/forms/whenSettled";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import DraftNotice from "../../ui/notices/DraftNotice";
import SaveFailed from "../../ui/notices/SaveFailed";
import { settingsFields } from "./settingsFields";
import { useOwnProfile } from "./useOwnProfile";

type ProfileSettingsFormProps = {
  /** Called when there is nothing more to do here. */
  close: () => void;
  wizard?: boolean;
};

/** The settings that people change in their own profile. */
export default function ProfileSettingsForm({ close, wizard = false }: ProfileSettingsFormProps) {
  const draft = useOwnProfile();
  const { record, isChanged, isSaving, failure } = draft;
  // The device's time zone is shown until somebody chooses one.
  const profile = { ...record, timezone: record.timezone || guessedTimeZone() };
  const isReady = Boolean(profile.first && profile.last && profile.name);

  const change = (path: string, value: unknown) => {
    draft.change({ [path]: value });
    if (path === "locale" && value) LanguageService.choose(String(value));
  };
  const save = async () => {
    const isStored = isChanged || !record.timezone ? await draft.save({ timezone: profile.timezone }) : true;
    if (isStored) close();
  };
  const cancel = () => {
    draft.discard();
    close();
  };
  return (
    <div>
      <LoadingSpinner sending={isSaving} circle={false} />
      <DraftNotice writtenAt={draft.writtenAt} onDiscard={draft.discard} />
      <FormFieldList form={settingsFields} data={profile} onChange={change} disabled={isSaving} />
      {failure && <SaveFailed failure={failure} className="mt-3" />}
      {wizard ? (
        <div className="profile-form-buttons profile-form-next">
          <Button variant="contained" disabled={isSaving || !isReady} onClick={whenSettled(save)}>
            <FormattedMessage id="button.next" defaultMessage="Next" />
            <i aria-hidden className="far fa-chevron-right ms-2" />
          </Button>
        </div>
      ) : (
        <div className="profile-form-buttons">
          <Button variant="contained" disabled={isSaving} onClick={whenSettled(save)}>
            <FormattedMessage id="button.save" defaultMessage="Save" />
          </Button>
          <Button color="secondary" disabled={isSaving} onClick={cancel}>
            <FormattedMessage id="button.cancel" defaultMessage="Cancel" />
          </Button>
        </div>
      )}
    </div>
  );
}
