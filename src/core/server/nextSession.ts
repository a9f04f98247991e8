/**
 * What the client knows about who is signed in.
 *
 * - nobody: nobody is.
 * - ended: the server no longer takes the person's sign-in. What they have on this device waits for their return.
 * - checking: their sign-in is stored, and it isn't known yet whether the server takes it.
 * - loading: it does; their profile and their org are on the way.
 * - loaded: they are in an org. Only then there are screens for them.
 */
export type Session = {
  readonly at: "nobody" | "ended" | "checking" | "loading" | "loaded";
  /** Their e-mail address. */
  readonly person: string;
  readonly org: string;
};

export type SessionStep =
  /** Somebody's sign-in is stored on this device. */
  | { readonly entered: string }
  /** The server takes it. */
  | "confirmed"
  /** The server doesn't take it any more. */
  | "refused"
  | { readonly opened: string }
  | "left";

export const nobody: Session = { at: "nobody", person: "", org: "" };

export const isSignedIn = ({ at }: Session): boolean => at !== "nobody" && at !== "ended";

export const isSamePerson = (one: string, other: string): boolean =>
  one.toLowerCase() === other.toLowerCase();

export function nextSession(session: Session, step: SessionStep): Session {
  const { at, person } = session;
  if (step === "left") return nobody;
  if (typeof step === "object" && "entered" in step) {
    const isIn = isSignedIn(session) && isSamePerson(person, step.entered);
    return isIn ? session : { at: "checking", person: step.entered, org: "" };
  }
  if (!isSignedIn(session)) return session;
  if (step === "refused") return { at: "ended", person, org: "" };
  if (step === "confirmed") return at === "checking" ? { ...session, at: "loading" } : session;
  return at === "checking" ? session : { at: "loaded", person, org: step.opened };
}
