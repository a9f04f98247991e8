import { Alert, Button } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { WikiPageView } from "../../ui/embedded";

type WizardFinishStepProps = {
  /** The org's last words, a wiki page. */
  id?: string;
  isSaving: boolean;
  hasFailed: boolean;
  /** Why the server didn't take the profile, where it says so. */
  reason?: string;
  retry: () => void;
  finish: () => void;
};

const pageHeight = 250;

export default function WizardFinishStep(props: WizardFinishStepProps) {
  const { id, isSaving, hasFailed, reason, retry, finish } = props;
  return (
    <section className="wizard-form">
      <div style={{ height: pageHeight, overflow: "auto" }}>
        {id && <WikiPageView id={id} height={pageHeight} />}
      </div>
      {hasFailed && !isSaving && (
        <Alert
          severity="error"
          className="wizard-failure"
          action={
            <Button color="inherit" onClick={retry}>
              <FormattedMessage id="button.try-again" defaultMessage="Try again" />
            </Button>
          }
        >
          <FormattedMessage id="profile.not-saved" defaultMessage="Your profile could not be saved." />{" "}
          {reason}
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
