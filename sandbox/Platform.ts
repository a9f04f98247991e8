import { randomInt } from "node:crypto";
import { EarlierStates } from "./EarlierStates";
import type { Schedule } from "./graphql/scheduleOperations";
import { xorIds } from "./ids";
import { Meetings } from "./meetings";
import type { Attachment, Channel, Member, Org, Person, Relation } from "./records";
import { seedPlatform } from "./seed/seedPlatform";

export type PlatformSize = { people?: number; dispatches?: number };

/** An e-mail or a text message that the platform would have sent. */
type SentMessage = {
  to: string;
  via: "email" | "sms";
  subject: string;
  text: string;
  pin: string | null;
  at: string;
};

type Pin = { digits: string; expiresAt: number; triesLeft: number };
type Session = { personId: string; signInToken: string; expiresAt: number };
export type Device = { id: string; personId: string; registeredAt: string } & Record<string, string>;
type Upload = { parts: Map<number, Buffer> };
export type StoredFile = { readonly content: Buffer; contentType: string };

export type PlatformData = {
  people: Map<string, Person>;
  orgs: Org[];
  channels: Map<string, Channel>;
  relations: Relation[];
  attachments: Map<string, Attachment>;
  /** Storage path to what is stored there. */
  files: Map<string, StoredFile>;
  schedules: Map<string, Schedule>;
  devices: Map<string, Device>;
};

/** Everything the platform knows, in memory. */
export class Platform implements PlatformData {
  people = new Map<string, Person>();
  orgs: Org[] = [];
  channels = new Map<string, Channel>();
  relations: Relation[] = [];
  attachments = new Map<string, Attachment>();
  files = new Map<string, StoredFile>();
  schedules = new Map<string, Schedule>();
  devices = new Map<string, Device>();

  /** E-mail address to the PIN that was sent to it last. */
  readonly pins = new Map<string, Pin>();
  /** Sign-in token to its id and owner. */
  readonly signInTokens = new Map<string, { id: string; personId: string }>();
  readonly sessions = new Map<string, Session>();
  readonly uploads = new Map<string, Upload>();
  readonly meetings = new Meetings();
  /** People whose number was given before they signed in: no PIN goes there until they have. */
  readonly unconfirmedMobiles = new Set<string>();
  /** The card that a person paid with last, as the payment service knows it. */
  readonly paymentCustomers = new Map<string, { id: string; last4: string }>();
  /** What people paid, by the signature or the number of the payment. */
  readonly purchases = new Map<string, { personId: string; amount: number; account: string }>();
  readonly earlier = new EarlierStates(this);
  /** Newest first. */
  readonly outbox: SentMessage[] = [];

  constructor(
    private readonly size: PlatformSize,
    private readonly announce: (text: string) => void,
  ) {
    this.reset();
  }

  reset(): void {
    const own = [
      this.pins,
      this.signInTokens,
      this.sessions,
      this.uploads,
      this.paymentCustomers,
      this.purchases,
    ];
    for (const map of own) map.clear();
    this.unconfirmedMobiles.clear();
    this.outbox.length = 0;
    this.earlier.clear();
    Object.assign(this, seedPlatform(this.size));
    for (const { id } of this.orgs) {
      if (this.meetings.roomsOf(id).length === 0) this.meetings.createRoom(id, "Coaching room");
    }
  }

  personByEmail(email: string): Person | undefined {
    const wanted = email.trim().toLowerCase();
    for (const person of this.people.values()) if (person.email === wanted) return person;
    return undefined;
  }

  orgsOf(personId: string): Org[] {
    return this.orgs.filter((org) => org.members.get(personId)?.status === "active");
  }

  relativesOf(personId: string): string[] {
    return this.relations
      .filter(({ fromId, toId }) => fromId === personId || toId === personId)
      .map(({ fromId, toId }) => (fromId === personId ? toId : fromId));
  }

  /** The people of the channel with that id or handle. */
  channelMembers(name: string): string[] {
    const channel = this.channels.get(name);
    if (channel) return [...channel.members.keys()];
    return [...this.channels.values()]
      .filter(({ handle }) => handle === name)
      .flatMap(({ members }) => [...members.keys()]);
  }

  /** A person's own or direct channel comes to life with its first use. */
  channelFor(id: string, person: Person): Channel | undefined {
    const known = this.channels.get(id);
    if (known) return known.members.has(person.id) ? known : undefined;
    const other = xorIds(id, person.id);
    const org = this.orgsOf(person.id).find((own) => own.id === other);
    if (!org && !this.sharesOrg(person.id, other)) return undefined;
    const now = new Date().toISOString();
    const channel: Channel = {
      id,
      orgId: org?.id ?? null,
      name: org ? "My activity" : "",
      kind: org ? "self" : "direct",
      status: "active",
      icon: "",
      color: "",
      handle: "",
      ownerId: person.id,
      editPermission: "everyone",
      writePermission: "everyone",
      managedStatus: null,
      managedLatest: null,
      templateId: null,
      createdAt: now,
      updatedAt: now,
      members: new Map(org ? [[person.id, now]] : [person.id, other].map((member) => [member, now])),
      messages: [],
    };
    this.channels.set(id, channel);
    return channel;
  }

  sharesOrg(one: string, other: string): boolean {
    return this.orgsOf(one).some((org) => org.members.has(other));
  }

  /** Lets the minute's status check of the clients see that something changed. */
  touch(org: Org, scope: string): void {
    org.revisions.set(scope, (org.revisions.get(scope) ?? 0) + 1);
  }

  send(message: Omit<SentMessage, "at">): void {
    this.outbox.unshift({ ...message, at: new Date().toISOString() });
    if (message.pin && message.via === "email") this.announce(`PIN for ${message.to}: ${message.pin}`);
  }

  newPin(): string {
    return String(randomInt(1_000_000)).padStart(6, "0");
  }
}

export function isActive(member: Member | undefined): member is Member {
  return member?.status === "active";
}
