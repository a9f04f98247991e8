import { Box, type Theme, Typography } from "@mui/material";
import { lazy, Suspense, useEffect, useLayoutEffect, useRef, useState } from "react";
import { FormattedMessage } from "react-intl";
import { useLocation } from "react-router";
import { NativeBridge } from "../../core/device/NativeBridge";
import { AuthService } from "../../core/server/AuthService";
import { currentSession } from "../../core/server/currentSession";
import { BrandConfig } from "../../core/support/brand/BrandConfig";
import { Log } from "../../core/support/Log";
import { Platform } from "../../core/support/platform/Platform";
import { useBackKey } from "../../ui/dialogs/backKey";
import type { TypedPhone } from "../../ui/forms/text/typedPhone";
import { placeBefore, tellPlace } from "../../ui/layout/thrownPage";
import { retriable } from "../../ui/loading/retriable";
import { BackgroundImages } from "../root/BackgroundImages";
import { useRedirect } from "../root/Redirect";
import { SessionPart } from "../root/sessionPart";
import { fetchScreen, rememberFirstScreen } from "../routes/fetchScreen";
import { homePath } from "../routes/homePath";
import BlockedPage from "./BlockedPage";
import BrandGlow from "./BrandGlow";
import BrandHeader from "./BrandHeader";
import CaptchaWidget from "./CaptchaWidget";
import LoginErrorPage from "./LoginErrorPage";
import { LoginFlow, type LoginForm } from "./LoginFlow";
import type { LoginState } from "./LoginState";
import NetworkErrorPage from "./NetworkErrorPage";
import ProvideCodeForm from "./ProvideCodeForm";
import ProvideEmailForm from "./ProvideEmailForm";
import RequestCodeForm from "./RequestCodeForm";
import SessionLoadingPage from "./SessionLoadingPage";
import SignInProgressPage from "./SignInProgressPage";
import { addressAskedFor } from "./signInPath";

// Phone numbers of the whole world weigh more than the rest of the page, and few people enter one.
const ConfirmDetailsForm = lazy(retriable(() => import("./ConfirmDetailsForm")));
const EnterMobileForm = lazy(retriable(() => import("./EnterMobileForm")));
const RegisterForm = lazy(retriable(() => import("./RegisterForm")));
const SingleSignOnForm = lazy(retriable(() => import("./SingleSignOnForm")));

const nothingEntered = { email: "", code: "", first: "", last: "", name: "" };
type Field = keyof typeof nothingEntered;

/** With room around it, or over a picture, the form stands on a sheet of its own. */
const sheet = { border: "1px solid rgb(0 0 0 / 0.08)", borderRadius: "16px", backgroundColor: "#fff" };
const sheetOnPicture = { ...sheet, padding: "20px" };
const sheetWithRoom = (theme: Theme) => ({ [theme.breakpoints.up("sm")]: { ...sheet, padding: "40px" } });

/** How long the first screen may take before the shell appears without it. */
const patience = () => new Promise((resolve) => setTimeout(resolve, 300));

const startOver = () => AuthService.Instance.reset().finally(() => window.location.reload());

/** Leads a visitor through the sign-in and on to where they wanted to go. */
export default function LoginPage() {
  // Trying again is a new visit, not a new start of the client: that would lose what is still being sent.
  const [{ visit, email }, setVisit] = useState({ visit: 1, email: currentSession.state.person });
  const restart = (typed: string) => setVisit({ visit: visit + 1, email: typed });
  return <SignIn key={visit} knownEmail={email} onRestart={restart} />;
}

type Props = { knownEmail: string; onRestart: (email: string) => void };

function SignIn({ knownEmail, onRestart }: Props) {
  const redirect = useRedirect();
  const { search } = useLocation();
  const isOnPicture = BackgroundImages.backgroundNoSession("/login") !== undefined;
  const hasEnded = currentSession.state.at === "ended";
  const isSingleSignOn = BrandConfig.useSingleSignOn();
  const [flow] = useState(() => new LoginFlow());
  const [step, setStep] = useState<LoginState>("session");
  const [stepBefore, setStepBefore] = useState<LoginState>();
  /** The server said no, and the form is shown again as it was. */
  const hasFailed = stepBefore === `$${step}`;
  const [interactive, setInteractive] = useState(false);
  const [captcha, setCaptcha] = useState(false);
  const [entered, setEntered] = useState(
    () => placeBefore<typeof nothingEntered>("sign-in") ?? { ...nothingEntered, email: knownEmail },
  );
  const { email, code, first, last, name } = entered;
  const [mobile, setMobile] = useState<TypedPhone>({ text: "" });
  const update = (field: Field, value: string) => setEntered((known) => ({ ...known, [field]: value }));
  const restart = () => onRestart(email);
  const updateField = (field: Field) => (value: string) => update(field, value);
  const page = useRef<HTMLDivElement>(null);
  useBackKey(step === "profile" || step === "confirm", page, () => flow.back(step));

  // biome-ignore lint/correctness/useExhaustiveDependencies: one visit of the page is one sign-in
  useLayoutEffect(() => {
    let isShown = true;
    let wasInteractive = false;

    const handleStep = ({ from, to }: { from?: LoginState; to: LoginState }) => {
      if (!isShown) return;
      setStep(to);
      setStepBefore(from);
      if (to === "email") {
        wasInteractive = true;
        setInteractive(true);
      }
      if (to === "code" || to === "codeWrong") update("code", "");
      if (to === "login") setTimeout(() => flow.submitLogin());
      if (to === "load") setTimeout(() => flow.submitLoad());
    };
    // Comes while the person types, or while their session loads.
    SessionPart.fetch().catch((failure) => Log.error(failure));
    flow.start(handleStep);
    if (placeBefore("awaited code")) flow.awaitCode();
    return () => {
      isShown = false;
      if (wasInteractive) NativeBridge.fixWebView();
    };
  }, []);

  // Many read it in another app.
  const isAwaited = step === "code" || step === "codeWrong";
  useEffect(() => tellPlace("awaited code", () => isAwaited), [isAwaited]);
  // The code itself is kept nowhere.
  useEffect(() => tellPlace("sign-in", () => ({ ...entered, code: "" })), [entered]);

  useEffect(() => {
    if (step !== "complete") return;
    let isShown = true;
    const path = addressAskedFor(search) ?? homePath();
    rememberFirstScreen(path);
    const arrive = () => isShown && redirect(path);
    Promise.race([fetchScreen(path), patience()]).then(arrive, arrive);
    return () => {
      isShown = false;
    };
  }, [step, search, redirect]);

  const asLoading: LoginForm = (busy) => (
    <>
      <SessionLoadingPage busy={busy} interactive={interactive} />
      {Platform.isWeb && (
        <Typography variant="body2" color="textDisabled" sx={{ textAlign: "center" }}>
          {BrandConfig.Version()}
        </Typography>
      )}
    </>
  );
  const asCode =
    (error: boolean): LoginForm =>
    (busy) => (
      <ProvideCodeForm
        key={String(error)}
        {...{ busy, interactive, code, error }}
        update={updateField("code")}
        next={() => flow.submitCode(email, code)}
        sendAgain={() => flow.submitRequest(email)}
      />
    );

  const forms: Partial<Record<LoginState, LoginForm>> = {
    session: asLoading,
    load: asLoading,
    complete: () => null,
    email: (busy) =>
      isSingleSignOn ? (
        <SingleSignOnForm />
      ) : (
        <>
          {hasEnded && (
            <Typography role="status" color="textSecondary" sx={{ mb: 2 }}>
              <FormattedMessage
                id="login.ended"
                defaultMessage="Your sign-in has ended. Please sign in again."
              />
            </Typography>
          )}
          <ProvideEmailForm
            {...{ busy, interactive, captcha, email, hasFailed }}
            update={updateField("email")}
            next={() => flow.submitEmail(email)}
          />
          <CaptchaWidget onPassed={setCaptcha} />
        </>
      ),
    request: (busy) => (
      <RequestCodeForm
        {...{ busy, interactive, email }}
        isFirstTime={flow.newUser}
        next={() => flow.submitRequest(email)}
      />
    ),
    code: asCode(false),
    codeWrong: asCode(true),
    profile: (busy) => (
      <RegisterForm
        {...{ busy, interactive, update, mobile, setMobile }}
        values={entered}
        next={() => flow.getMachine()?.fire("profileConfirm")}
        back={() => flow.back(step)}
      />
    ),
    confirm: (busy) => (
      <ConfirmDetailsForm
        {...{ busy, interactive, hasFailed, first, last, email, mobile }}
        next={(number) => flow.submitProfile(email, first, last, name, number)}
        back={() => flow.back(step)}
      />
    ),
    enterMobile: (busy) => (
      <EnterMobileForm
        {...{ busy, interactive, hasFailed }}
        next={(number) => flow.updateUserMobile(number)}
      />
    ),
    login: (busy) => <SignInProgressPage {...{ busy, interactive }} />,
    errorNetwork: () => <NetworkErrorPage restart={restart} />,
    errorInput: (busy) => (
      <LoginErrorPage
        busy={busy}
        restart={stepBefore === "$code" ? () => flow.awaitCode() : restart}
        reset={startOver}
      />
    ),
    blocked: () => <BlockedPage email={email} reset={startOver} />,
  };
  for (const [state, form] of Object.entries(forms)) flow.registerForm(state as LoginState, form);

  return (
    <Box
      ref={page}
      sx={{
        isolation: "isolate",
        maxWidth: 500,
        mx: "auto",
        px: { xs: 3, sm: 0 },
        // About the middle of a large window, and the same for every form, so that nothing jumps.
        pt: { xs: 5, sm: "clamp(32px, 15vh, 200px)" },
        pb: 12,
      }}
    >
      {interactive && !isOnPicture && <BrandGlow />}
      <BrandHeader size={72} welcome={interactive} hidden={!interactive} />
      <Box sx={interactive ? (isOnPicture ? sheetOnPicture : sheetWithRoom) : undefined}>
        <Suspense fallback={<SessionLoadingPage busy interactive />}>{flow.renderFromState(step)}</Suspense>
      </Box>
    </Box>
  );
}
