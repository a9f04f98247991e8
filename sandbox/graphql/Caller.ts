import { isActive, type Platform } from "../Platform";
import { dayIn } from "../queries/days";
import type { Asker } from "../queries/people";
import { Refusal, SignInFirst } from "../Refusal";
import type { Member, Org, Person } from "../records";

/** Who asks, and what they may touch. Whatever is read here without the right to it is refused. */
export class Caller {
  private chosenOrg: Org | undefined;

  constructor(
    readonly platform: Platform,
    /** Scheme and host under which the client reached the platform. */
    readonly origin: string,
    private readonly signedIn: Person | undefined,
  ) {}

  get isSignedIn(): boolean {
    return this.signedIn !== undefined;
  }

  get person(): Person {
    if (!this.signedIn) throw new SignInFirst();
    return this.signedIn;
  }

  get org(): Org {
    if (!this.chosenOrg) throw new Refusal("Name the organisation");
    return this.chosenOrg;
  }

  get member(): Member {
    return this.org.members.get(this.person.id)!;
  }

  get isAdmin(): boolean {
    return this.member.role === "admin";
  }

  get today(): string {
    return dayIn(this.person.timezone);
  }

  get asker(): Asker {
    return {
      org: this.org,
      member: this.member,
      today: this.today,
      channelMembers: (id) => this.platform.channelMembers(id),
      relatives: (id) => this.platform.relativesOf(id),
    };
  }

  /** The same person in one organisation; others than its members are turned away. */
  in(orgId: string): Caller {
    const org = this.platform.orgs.find(({ id }) => id === orgId);
    if (!isActive(org?.members.get(this.person.id))) throw new Refusal("This is not your organisation");
    return this.at(org);
  }

  /** The same person as an admin of an organisation above this one, who may look into it without being there. */
  above(orgId: string): Caller | undefined {
    const orgOf = (wanted: string | null) => this.platform.orgs.find(({ id }) => id === wanted);
    const org = orgOf(orgId);
    for (let parent = orgOf(org?.parentId ?? null); parent; parent = orgOf(parent.parentId)) {
      const member = parent.members.get(this.person.id);
      if (isActive(member) && member.role === "admin") return this.at(org);
    }
    return undefined;
  }

  /** The same person before what the platform's lists hold by now. Whoever has just come sees all of it. */
  atLists(lag: number): Caller {
    const platform = this.platform.earlier.before(lag);
    const org = platform.orgs.find(({ id }) => id === this.chosenOrg?.id);
    const isThere = platform !== this.platform && (!this.chosenOrg || org?.members.has(this.person.id));
    return isThere ? this.at(org, platform) : this;
  }

  private at(org: Org | undefined, platform = this.platform): Caller {
    const caller = new Caller(platform, this.origin, this.signedIn);
    caller.chosenOrg = org;
    return caller;
  }

  memberOf(personId: string): Member {
    const member = this.org.members.get(personId);
    if (!member) throw new Refusal("Nobody in this organisation has that id");
    return member;
  }
}
