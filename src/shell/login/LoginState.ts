/** The states of the sign-in. A name that begins with "$" is the same step while the server is being asked. */
export const LoginState = {
  session: "session",
  $session: "$session",
  load: "load",
  $load: "$load",
  email: "email",
  $email: "$email",
  errorNetwork: "errorNetwork",
  errorInput: "errorInput",
  blocked: "blocked",
  profile: "profile",
  confirm: "confirm",
  $confirm: "$confirm",
  enterMobile: "enterMobile",
  $enterMobile: "$enterMobile",
  request: "request",
  $request: "$request",
  code: "code",
  codeWrong: "codeWrong",
  $code: "$code",
  login: "login",
  $login: "$login",
  complete: "complete",
} as const;

export type LoginState = keyof typeof LoginState;
