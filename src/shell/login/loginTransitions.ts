import type { Transition } from "../../core/support/state/StateMachine";
import type { LoginState } from "./LoginState";

export type LoginTransition =
  | `session${"Submit" | "Complete" | "Error" | "NoNetwork"}`
  | `email${"Submit" | "Complete" | "Create" | "Incomplete" | "Blocked" | "EnterMobile" | "Error"}`
  | `mobile${"Submit" | "Error"}`
  | `profile${"Confirm" | "Submit" | "Complete" | "Error"}`
  | `request${"Submit" | "Complete" | "Error"}`
  | `code${"Awaited" | "Submit" | "Complete" | "Wrong" | "Stayed" | "Error"}`
  | `login${"Submit" | "Complete" | "Error"}`
  | `load${"Submit" | "Complete" | "Error"}`
  | "authError"
  | "backCreate"
  | "backConfirm";

export const loginTransitions: readonly Transition<LoginState, LoginTransition>[] = [
  { name: "sessionSubmit", from: "session", to: "$session" },
  { name: "sessionComplete", from: "$session", to: "load" },
  { name: "sessionError", from: "$session", to: "email" },
  { name: "sessionNoNetwork", from: "$session", to: "errorNetwork" },
  { name: "emailSubmit", from: "email", to: "$email" },
  { name: "emailComplete", from: "$email", to: "request" },
  { name: "emailCreate", from: "$email", to: "profile" },
  { name: "emailIncomplete", from: "$email", to: "email" },
  { name: "emailBlocked", from: "$email", to: "blocked" },
  { name: "emailEnterMobile", from: "$email", to: "enterMobile" },
  { name: "emailError", from: "$email", to: "errorInput" },
  { name: "mobileSubmit", from: "enterMobile", to: "$enterMobile" },
  { name: "mobileError", from: "$enterMobile", to: "enterMobile" },
  { name: "backCreate", from: "profile", to: "email" },
  { name: "requestSubmit", from: ["request", "code", "codeWrong"], to: "$request" },
  { name: "requestComplete", from: "$request", to: "code" },
  { name: "requestError", from: "$request", to: "errorInput" },
  { name: "codeAwaited", from: ["email", "errorInput"], to: "code" },
  { name: "codeSubmit", from: ["code", "codeWrong"], to: "$code" },
  { name: "codeComplete", from: "$code", to: "login" },
  { name: "codeWrong", from: "$code", to: "codeWrong" },
  { name: "codeStayed", from: "$code", to: "email" },
  { name: "codeError", from: "$code", to: "errorInput" },
  { name: "loginSubmit", from: "login", to: "$login" },
  { name: "loginComplete", from: "$login", to: "load" },
  { name: "loginError", from: ["$load", "$login"], to: "errorInput" },
  { name: "loadSubmit", from: "load", to: "$load" },
  { name: "loadComplete", from: "$load", to: "complete" },
  { name: "authError", from: "$load", to: "email" },
  { name: "loadError", from: "$load", to: "errorInput" },
  { name: "profileConfirm", from: "profile", to: "confirm" },
  { name: "backConfirm", from: "confirm", to: "profile" },
  { name: "profileSubmit", from: "confirm", to: "$confirm" },
  { name: "profileError", from: "$confirm", to: "confirm" },
  { name: "profileComplete", from: ["$confirm", "$enterMobile"], to: "request" },
];
