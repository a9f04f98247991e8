import type { ReactNode } from "react";
import { FormattedMessage } from "react-intl";
import { PushService } from "../../core/device/PushService";
import { AuthService } from "../../core/server/AuthService";
import { currentSession } from "../../core/server/currentSession";
import { Refusal } from "../../core/server/Refusal";
import { SessionService } from "../../core/server/SessionService";
import { Log } from "../../core/support/Log";
import { StateMachine, type Step } from "../../core/support/state/StateMachine";
import type { LoginState } from "./LoginState";
import { type LoginTransition, loginTransitions } from "./loginTransitions";

export type LoginForm = (busy: boolean) => ReactNode;
type LoginStep = { from?: LoginState; to: LoginState };

const pinTransitions = { entered: "codeComplete", wrong: "codeWrong", stayed: "codeStayed" } as const;

/** Only the server knows whose address does without, as "ann@club". To anybody new, it is "ann@gmail" or "ann@gmail,com". */
const hasDomain = /@[^\s@]+\.[^\s@.]+\s*$/;

const text = (failure: unknown) => Log.text(failure) || "no reason given";

/**
 * Leads a person from an e-mail address to a loaded session. Every step first fires its submit transition,
 * which the machine refuses while another step runs, so pressing twice sends nothing twice.
 */
export class LoginFlow {
  private machine?: StateMachine<LoginState, LoginTransition>;
  private readonly map = new Map<string, LoginForm>();
  private readonly user = AuthService.Instance;
  private isNewUser = false;
  private userId?: string;

  get newUser(): boolean {
    return this.isNewUser;
  }

  /** The hook runs after each change of state, the first included. */
  start(onStep: (step: LoginStep) => void): void {
    this.machine = new StateMachine({
      initial: "session",
      transitions: loginTransitions,
      onTransition: (step: Step<LoginState, LoginTransition>) => onStep(step),
    });
    onStep({ to: "session" });
    this.submitSession();
  }

  getMachine() {
    return this.machine;
  }

  registerForm(state: LoginState, form: LoginForm): void {
    this.map.set(state, form);
    this.map.set(`$${state}`, form);
  }

  formFromState(state: string): LoginForm {
    return this.map.get(state) ?? (() => missingForm(state));
  }

  renderFromState(state: string): ReactNode {
    return this.formFromState(state)(state.includes("$"));
  }

  getOrgId(): string {
    return this.user.getOrgId();
  }

  back(state: string): void {
    if (state === "profile") this.fire("backCreate");
    if (state === "confirm") this.fire("backConfirm");
  }

  async submitSession(): Promise<void> {
    if (!this.fire("sessionSubmit")) return;
    if (!this.user.hasCredentials()) {
      this.fire("sessionError");
      return;
    }
    try {
      // Also when the stored sign-in was refused: loading the session then fails and tells why.
      await this.user.checkSession();
      this.fire("sessionComplete");
    } catch (failure) {
      Log.debug(failure);
      this.fire("sessionNoNetwork");
    }
  }

  async submitEmail(email: string): Promise<void> {
    if (!this.fire("emailSubmit")) return;
    try {
      const { data } = await this.user.lookupUser(email);
      const transition = this.readStatus(data?.checkStatus);
      const isMistyped = transition === "emailCreate" && !hasDomain.test(email);
      this.fire(isMistyped ? "emailIncomplete" : transition);
    } catch (failure) {
      Log.error(`submitEmail ${text(failure)}`);
      this.fire("emailError");
    }
  }

  async submitRequest(email: string): Promise<void> {
    if (!this.fire("requestSubmit")) return;
    try {
      const { data } = await this.user.requestCode(email);
      this.fire(data?.sendPinCode === true ? "requestComplete" : "requestError");
    } catch (failure) {
      Log.error(`submitRequest ${text(failure)}`);
      this.fire("requestError");
    }
  }

  /** It was sent already: before the phone threw the page away, or the line was gone. */
  awaitCode(): void {
    this.fire("codeAwaited");
  }

  async submitCode(email: string, pin: string): Promise<void> {
    if (!this.fire("codeSubmit")) return;
    try {
      const outcome = await this.user.submitPin(email, pin);
      this.fire(pinTransitions[outcome]);
    } catch (failure) {
      Log.error(`submitCode ${text(failure)}`);
      this.fire("codeError");
    }
  }

  async submitLogin(): Promise<void> {
    if (!this.fire("loginSubmit")) return;
    try {
      await this.user.signIn("token");
      this.fire("loginComplete");
    } catch (failure) {
      Log.error(`loginSubmit ${text(failure)}`);
      this.fire("loginError");
    }
  }

  async submitLoad(): Promise<void> {
    if (!this.fire("loadSubmit")) return;
    try {
      await SessionService.Instance.loadSession();
    } catch (failure) {
      await this.explainFailedLoad(failure);
      return;
    }
    PushService.Instance.createUpdateRegistration();
    this.fire("loadComplete");
  }

  async submitProfile(
    email: string,
    first: string,
    last: string,
    name: string,
    mobile: string,
  ): Promise<void> {
    if (!this.fire("profileSubmit")) return;
    try {
      await this.user.createUser(email, first, last, name, mobile);
      this.fire("profileComplete");
    } catch (failure) {
      Log.error(`submitProfile ${text(failure)}`);
      // The account may have been made, and only the answer lost.
      const status = await this.user.lookupUser(email).catch(() => undefined);
      this.fire(status?.data?.checkStatus?.disposition === "Existing" ? "profileComplete" : "profileError");
    }
  }

  async updateUserMobile(mobile: string): Promise<void> {
    if (!this.userId || !this.fire("mobileSubmit")) return;
    try {
      await this.user.updateUserMobile(this.userId, mobile);
      this.fire("profileComplete");
    } catch (failure) {
      Log.error(`updateUserMobile ${text(failure)}`);
      // Whoever skips the number has given none that could be refused.
      this.fire(!mobile && failure instanceof Refusal ? "profileComplete" : "mobileError");
    }
  }

  private fire(name: LoginTransition): boolean {
    return this.machine?.fire(name) ?? false;
  }

  private readStatus(status?: AccountStatus | null): LoginTransition {
    switch (status?.disposition) {
      case "Existing":
        this.isNewUser = false;
        this.userId = status.id ?? undefined;
        return status.mobileStatus === "Pending" ? "emailEnterMobile" : "emailComplete";
      case "Blocked":
        this.isNewUser = true;
        return "emailBlocked";
      case "Create":
        this.isNewUser = true;
        return "emailCreate";
      default:
        return "emailError";
    }
  }

  private async explainFailedLoad(failure: unknown): Promise<void> {
    const answer = await this.user.test().catch(() => undefined);
    if (answer) Log.info(`Auth test = ${Log.text(answer.meta?.session)}`);
    if (currentSession.state.at === "ended") {
      this.fire("authError");
    } else {
      Log.error(`Error (submitLoad) ${text(failure)}`);
      this.fire("loadError");
    }
  }
}

type AccountStatus = { id?: string | null; disposition?: string | null; mobileStatus?: string | null };

function missingForm(state: string): ReactNode {
  Log.error(`No state defined for ${state}`);
  return (
    <p>
      <FormattedMessage
        id="login.no-form"
        defaultMessage="Requested state that doesn't exist {state}"
        values={{ state }}
      />
    </p>
  );
}
