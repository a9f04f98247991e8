/** Signing in and a person's own account. */
import { randomUUID } from "node:crypto";
import { enterOrg } from "../enterOrg";
import { Refusal } from "../Refusal";
import { keepsDetailsOf } from "../rights";
import { changePerson, newPerson, type PersonDetails } from "../seed/newPerson";
import { redeemPin, sendPin } from "../sessions";
import { traits } from "../traits";
import type { Operations } from "./endpoint";

const phoneNumber = /^\+?[\d\s().-]{6,}$/;

export const openOperations = [
  "checkSession",
  "checkStatus",
  "createUser",
  "sendPinCode",
  "checkPinCode",
  "updateUserMobile",
];

function checkImage(image: string): string {
  if (!/^data:image\/(png|jpe?g|gif|webp);base64,/.test(image))
    throw new Refusal("The picture is not an image");
  return image;
}

export const accountOperations: Operations = {
  checkSession: (_: unknown, caller) => ({
    status: caller.isSignedIn,
    statusCode: caller.isSignedIn ? 200 : 401,
    message: caller.isSignedIn ? "ok" : "Sign in first",
  }),

  checkStatus({ email }: { email: string }, { platform }) {
    const person = platform.personByEmail(email);
    if (!person) return { id: null, disposition: "Create", mobileStatus: null, mobile: null, email };
    if (person.isBlocked)
      return { id: null, disposition: "Blocked", mobileStatus: null, mobile: null, email };
    const isConfirmed = person.mobile && !platform.unconfirmedMobiles.has(person.id);
    const mobileStatus = isConfirmed ? "Confirmed" : "Pending";
    return { id: person.id, disposition: "Existing", mobileStatus, mobile: null, email };
  },

  createUser(
    details: { email: string; first: string; last: string; name: string; mobile: string },
    { platform },
  ) {
    const email = details.email.trim().toLowerCase();
    if (!/^\S+@\S+\.\S+$/.test(email)) throw new Refusal("This is not an e-mail address");
    if (platform.personByEmail(email)) throw new Refusal("This address has an account already");
    const person = newPerson({ ...details, email });
    platform.people.set(person.id, person);
    platform.unconfirmedMobiles.add(person.id);
    enterOrg(platform, platform.orgs.at(-1)!, person);
    return true;
  },

  sendPinCode: ({ email }: { email: string }, { platform }) => sendPin(platform, email),

  checkPinCode: ({ email, pin }: { email: string; pin: string }, { platform }) =>
    redeemPin(platform, email, pin),

  /** Before the first sign-in a missing number may be added; later only its owner changes it. */
  updateUserMobile({ id, mobile }: { id: string; mobile: string }, caller) {
    const { platform } = caller;
    const person = platform.people.get(id);
    const isOwner = caller.isSignedIn && caller.person.id === id;
    const isOpen = person && (!person.mobile || platform.unconfirmedMobiles.has(id));
    if (!person || person.isBlocked || !(isOpen || isOwner))
      throw new Refusal("This number cannot be changed");
    const number = mobile.trim();
    if (number) {
      if (!phoneNumber.test(number)) throw new Refusal("This is not a phone number");
      person.mobile = number;
      if (!isOwner) platform.unconfirmedMobiles.add(id);
    }
    return { id, result: true };
  },

  profile: (_: unknown, { person }) => person,

  updateProfile(details: PersonDetails, { person }) {
    changePerson(person, details);
    return true;
  },

  updateProfileImage({ image }: { image: string }, { person }) {
    person.image = checkImage(image);
    return { id: person.id, result: true };
  },

  updateUserProfileImage({ id, image }: { id: string; image: string }, caller) {
    const isKept = keepsDetailsOf(caller.platform, caller.person.id, id);
    if (id !== caller.person.id && !caller.isAdmin && !isKept) {
      throw new Refusal("Only they and admins may change this picture");
    }
    const person = caller.platform.people.get(id);
    if (!person) throw new Refusal("Nobody has that id");
    person.image = checkImage(image);
    return { id, result: true };
  },

  registerDevice(
    { recordId, ...details }: { recordId: string } & Record<string, string>,
    { person, platform },
  ) {
    // Where the answer to the first registration got lost, the device names no record.
    const known = [...platform.devices.values()].find(
      ({ id, personId, deviceId }) =>
        personId === person.id && (id === recordId || deviceId === details.deviceId),
    );
    const id = known?.id ?? randomUUID();
    // A device has one person: whoever was there before may have left without a word.
    for (const [other, { personId, deviceToken }] of platform.devices) {
      const isTaken = deviceToken && deviceToken === details.deviceToken && personId !== person.id;
      if (isTaken) platform.devices.delete(other);
    }
    platform.devices.set(id, { ...details, id, personId: person.id, registeredAt: new Date().toISOString() });
    return id;
  },

  userSetting({ setting }: { setting: string }, { org, person }) {
    const value = org.settings.get(`${person.id} ${setting}`) ?? null;
    return value === null && traits.has("unset") ? null : { setting, value };
  },

  updateUserSetting({ setting, value }: { setting: string; value: string }, { org, person }) {
    org.settings.set(`${person.id} ${setting}`, value);
    return true;
  },
};
