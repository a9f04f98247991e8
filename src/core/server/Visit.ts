import { currentContext } from "../support/records/currentContext";
import { signedOut } from "./sessionEvents";

/** Another one after each sign-out. */
let stay = {};
signedOut.listen(() => {
  stay = {};
});

/**
 * Whose an action is, and in which org. Whoever does something in several steps takes it when they begin, and asks
 * services through it: they go on in that org, whichever is open by then, and end when the person signs out.
 */
export class Visit {
  private readonly stay = stay;

  private constructor(
    readonly org: string,
    readonly person: string,
  ) {}

  static now(): Visit {
    return Visit.in(currentContext.orgId ?? "");
  }

  /** For what was begun in that org before a reload. */
  static in(org: string): Visit {
    return new Visit(org, currentContext.userId ?? "");
  }

  /** The person hasn't signed out since. */
  get lasts(): boolean {
    return this.stay === stay;
  }

  /** Its org is the one on the screen. */
  get isOpen(): boolean {
    return this.lasts && this.org === (currentContext.orgId ?? "");
  }

  /** Rejects what would go out, or come back, in the name of the next person. */
  check(): void {
    if (!this.lasts) throw new Error("Signed out");
  }

  /** The same service, which asks in this visit. Without it, a service asks in the one of that moment. */
  of<Service extends { readonly visit: Visit }>(service: Service): Service {
    return Object.create(service, { visit: { value: this } });
  }
}
