import { Alert, Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { refusalReason } from "../../core/server/Refusal";
import { WikiPageView } from "../../ui/embedded";
import type { FailedSaves } from "./useWizardSaves";

type WizardFinishStepProps = {
  /** The org's last words, a wiki page. */
  id?: string;
  /** How many saves have not reported yet. */
  saveCount: number;
  failed: FailedSaves;
  retry: () => void;
  finish: () => void;
};

const pageHeight = 250;

export default function WizardFinishStep({ id, saveCount, failed, retry, finish }: WizardFinishStepProps) {
  const isSaving = saveCount > 0;
  return (
    <section className="wizard-form">
      <div style={{ height: pageHeight, overflow: "auto" }}>
        {id && <WikiPageView id={id} height={pageHeight} />}
      </div>
      {Object.keys(failed).length > 0 && !isSaving && (
        <Alert
          severity="error"
          className="wizard-failure"
          action={
            <Button color="inherit" onClick={retry}>
              <FormattedMessage id="button.try-again" defaultMessage="Try again" />
            </Button>
          }
        >
          {"profile" in failed && (
            <div>
              <FormattedMessage id="profile.not-saved" defaultMessage="Your profile could not be saved." />{" "}
              {refusalReason(failed.profile)}
            </div>
          )}
          {"entry" in failed && (
            <div>
              <FormattedMessage id="wizard.not-saved" defaultMessage="Your answers could not be saved." />{" "}
              {refusalReason(failed.entry)}
            </div>
          )}
        </Alert>
      )}
      <div className="wizard-finish">
        <Button size="large" variant="contained" disabled={isSaving} onClick={finish}>
          {isSaving ? (
            <FormattedMessage id="profile.saving" defaultMessage="Saving..." />
          ) : (
            <FormattedMessage id="button.close" defaultMessage="Close" />
          )}
        </Button>
      </div>
    </section>
  );
}
