import { Button, MobileStepper } from "@mui/material";
import { type ReactNode, Suspense, useRef, useState } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { OrgSettings } from "../../core/server/OrgSettings";
import { refusalReason } from "../../core/server/Refusal";
import { useAppContext } from "../../core/server/useSession";
import { LanguageService } from "../../core/start/LanguageService";
import { dayOfWork } from "../../core/support/dates/calendarDay";
import { getPath } from "../../core/support/documents/paths";
import { EventBus } from "../../core/support/events/EventBus";
import { withoutHiddenDetail } from "../../core/support/records/Gender";
import { useLatest } from "../../core/support/state/useLatest";
import { useUnfinished } from "../../core/unfinished/useUnfinished";
import type { Dispatch } from "../../dispatch/record/Dispatch";
import { useBackKey } from "../../ui/dialogs/backKey";
import ResponsiveDialog from "../../ui/dialogs/ResponsiveDialog";
import { useStepFocus } from "../../ui/focus/useStepFocus";
import { whenSettled } from "../../ui/forms/whenSettled";
import LoadingSpinner from "../../ui/loading/LoadingSpinner";
import DraftNotice from "../../ui/notices/DraftNotice";
import ProfilePhotoEditor, { type PhotoEditorHandle } from "../profile/ProfilePhotoEditor";
import { useOwnProfile } from "../profile/useOwnProfile";
import ContactInfoStep from "./ContactInfoStep";
import { closedSteps } from "./closedSteps";
import IntakeTrackerStep, { type IntakeEntry } from "./IntakeTrackerStep";
import LocaleStep from "./LocaleStep";
import PersonalDetailsStep from "./PersonalDetailsStep";
import { useWizardSaves } from "./useWizardSaves";
import WelcomeStep from "./WelcomeStep";
import WizardFinishStep from "./WizardFinishStep";
import { type WizardSettings, type WizardStep, wizardSteps } from "./wizardSteps";
import "./wizard.css";

type ProfileWizardProps = {
  /** Somebody's first run in this client. */
  startup?: boolean;
  onClose?: () => void;
};

/** Leads people through their own profile, step by step. */
export default function ProfileWizard({ startup = false, onClose }: ProfileWizardProps) {
  const { profile } = useAppContext();
  const { formatMessage } = useIntl();
  // What the org becomes meanwhile doesn't move the steps under the reader.
  const [settings] = useState(() => OrgSettings.setting<WizardSettings>("wizard", {}));
  const { data: closed } = useLatest(() => closedSteps(settings), [settings]);
  const [isOpen, setOpen] = useState(true);
  const close = () => {
    setOpen(false);
    if (onClose) onClose();
    else if (!startup) goHome();
  };
  // New members can't close it: they don't have to wait before an empty one.
  if (!profile.id || !isOpen || (startup && !closed)) return null;

  const title = formatMessage({ id: "header.your-profile", defaultMessage: "Your profile" });
  return (
    <ResponsiveDialog
      open
      close={close}
      variant="managed"
      noClose={startup}
      title={title}
      // As on the phone, a long step scrolls below the buttons.
      style={{ display: "flex", flexDirection: "column", minHeight: 0 }}
    >
      {closed ? (
        <Wizard {...{ startup, close, title, settings, closed }} userId={profile.id} />
      ) : (
        <div className="wizard-content">
          <LoadingSpinner sending circle />
        </div>
      )}
    </ResponsiveDialog>
  );
}

// Opened by its own address, the wizard has nobody to go back to.
const goHome = () => EventBus.send(EventBus.SystemNavigate, "/");

/** What was filled in before a reload. Its form may not be there yet when it is passed. */
function continued(dispatch: Dispatch, usedAt = 0): IntakeEntry {
  dispatch.when = dayOfWork({ day: dispatch.when, usedAt });
  return {
    dispatch,
    send: async (visit) => {
      const { sendEntry } = await import("../../dispatch/service/sendEntry");
      sendEntry(dispatch, visit);
    },
  };
}

type WizardProps = {
  startup: boolean;
  close: () => void;
  title: string;
  userId: string;
  settings: WizardSettings;
  closed: readonly (keyof WizardSettings)[];
};

function Wizard({ startup, close, title, userId, settings, closed }: WizardProps) {
  const steps = wizardSteps(settings, startup, closed);
  const lastWords = closed.includes("finish") ? undefined : settings.finish;
  const draft = useOwnProfile();
  const { record: profile } = draft;
  const [index, setIndex] = useState(0);
  const [required, setRequired] = useState<readonly string[]>();
  const asked = steps.find((step) => step === "intake" || step === "edit");
  const answers = useUnfinished<Dispatch>("dispatch", `wizard ${asked && settings[asked]}`);
  // Whoever isn't new any more has given them elsewhere.
  const [begun] = useState(() =>
    startup && answers.content ? continued(answers.content, answers.writtenAt) : undefined,
  );
  const entry = useRef(begun);
  const photo = useRef<PhotoEditorHandle>(null);
  const content = useStepFocus(index);

  // New members read the org's last words in peace. Everybody else goes back to what they were doing.
  const hasLastWords = startup && Boolean(lastWords);
  const { isSaving, hasFailed, saveAll } = useWizardSaves(() => hasLastWords || close(), answers.finish);
  const save = () => {
    // Another window may have sent them.
    const isSent = startup && !answers.content;
    return saveAll(() => draft.save(withoutHiddenDetail(draft.record)), isSent ? undefined : entry.current);
  };

  const isReady =
    steps[index] === "welcome" || Boolean(required?.every((path) => Boolean(getPath(profile, path))));
  const isLast = index === steps.length - 1;
  const next = () => {
    if (index === steps.length - 2) void save();
    setIndex(index + 1);
  };
  /** A picture that was chosen counts, also for those who don't press its own Save. */
  const leaveFor = (go: () => void) => async () => {
    if ((await photo.current?.store()) ?? true) go();
  };
  const hasWayBack = index > 0 && isReady && !isSaving;
  const goBack = leaveFor(() => setIndex(index - 1));
  useBackKey(hasWayBack, content, goBack);
  const change = (path: string, value: unknown, needed?: readonly string[]) => {
    draft.change({ [path]: value });
    if (needed) setRequired(needed);
    if (path === "locale" && value) LanguageService.choose(String(value));
  };

  const discard = () => {
    draft.discard();
    answers.drop();
    entry.current = undefined;
    // Later steps rest on what the first ones ask for.
    setIndex(0);
  };

  const formStep = { profile, onChange: change, validate: setRequired };
  const trackerStep = (trackerId: string) => (
    <IntakeTrackerStep
      userId={userId}
      trackerId={trackerId}
      isNew={startup}
      entry={entry.current?.dispatch}
      onUpdate={(filledIn) => {
        entry.current = filledIn;
        // Everybody else can close the wizard, and gives up with it what they haven't sent.
        if (startup) answers.keep(filledIn.dispatch, title);
      }}
    />
  );
  const contents: Record<WizardStep, () => ReactNode> = {
    welcome: () => <WelcomeStep id={settings.start!} />,
    page1: () => <ContactInfoStep {...formStep} />,
    page2: () => <PersonalDetailsStep {...formStep} />,
    page3: () => <LocaleStep {...formStep} />,
    image: () => <ProfilePhotoEditor wizard ref={photo} close={next} />,
    intake: () => trackerStep(settings.intake!),
    edit: () => trackerStep(settings.edit!),
    finish: () => (
      <WizardFinishStep
        id={lastWords}
        isSaving={isSaving}
        hasFailed={hasFailed}
        reason={refusalReason(draft.failure)}
        retry={save}
        finish={close}
      />
    ),
  };
  return (
    <>
      <MobileStepper
        className="wizard-stepper"
        variant="progress"
        position="static"
        steps={steps.length}
        activeStep={index}
        slotProps={{ progress: { color: "secondary", "aria-label": title } }}
        backButton={
          <Button size="small" disabled={!hasWayBack} onClick={goBack}>
            <i aria-hidden className="far fa-chevron-left me-2" />
            <FormattedMessage id="button.prev" defaultMessage="Prev" />
          </Button>
        }
        nextButton={
          <Button size="small" disabled={isLast || !isReady} onClick={whenSettled(leaveFor(next))}>
            <FormattedMessage id="button.next" defaultMessage="Next" />
            <i aria-hidden className="far fa-chevron-right ms-2" />
          </Button>
        }
      />
      <div className="wizard-content">
        {!isLast && (
          <div className="wizard-form">
            <DraftNotice writtenAt={draft.writtenAt ?? (begun && answers.writtenAt)} onDiscard={discard} />
          </div>
        )}
        <div ref={content} tabIndex={-1}>
          <Suspense fallback={<LoadingSpinner sending circle />}>{contents[steps[index]!]()}</Suspense>
        </div>
        {required && !isReady && (
          <p className="wizard-form text-muted">
            <FormattedMessage id="wizard.incomplete" defaultMessage="Some answers are still missing." />
          </p>
        )}
      </div>
    </>
  );
}
