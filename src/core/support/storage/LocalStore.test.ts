import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { Log } from "../Log";
import { DeviceMute } from "../platform/DeviceMute";
import { settings } from "../platform/settings";
import { currentContext } from "../records/currentContext";
import { DeviceStorage } from "./DeviceStorage";
import { deviceRoom } from "./deviceRoom";
import { LocalStore } from "./LocalStore";
import { StorageKeys } from "./StorageKeys";

const store = LocalStore.Instance;

beforeEach(() => {
  localStorage.clear();
  settings.SERVER_PATH = "production";
  currentContext.orgId = "o1";
});
afterEach(() => {
  settings.SERVER_PATH = "local";
  currentContext.orgId = undefined;
});

test("items are named by server set and org", () => {
  store.setGlobalItem("locale", "de");
  store.setOrgItem("lastChannel", "c1");
  expect({ ...localStorage }).toEqual({ "production-locale": "de", "production:o1-lastChannel": "c1" });
});

test("an empty text gives the default and still counts as set", () => {
  store.setGlobalItem("locale", "");
  expect([store.getGlobalItem("locale", "en"), store.isSetGlobal("locale")]).toEqual(["en", true]);
  expect([store.getOrgItem("none"), store.getObject("none"), store.getObject("none", "[]")]).toEqual([
    undefined,
    null,
    [],
  ]);
});

test("sign-out leaves nothing of the person in any org, and keeps the device's own settings", () => {
  for (const key of StorageKeys.keyList) store.setGlobalItem(key, "mine");
  store.setGlobalItem("sessionSettings:o1", "{}");
  store.setGlobalItem("profilePicture:u1", "data");
  store.setGlobalItem("locale", "de");
  store.setGlobalItem("deviceMuted", "true");
  for (const org of ["o1", "o2"]) {
    currentContext.orgId = org;
    store.setOrgItem("channelBuffer:c1", "half a message");
    store.setOrgItem("lastChannel", "c1");
  }
  store.clear();
  expect({ ...localStorage }).toEqual({ "production-locale": "de", "production-deviceMuted": "true" });
});

test.each([
  { pictures: 30, isStored: true, left: 9 },
  { pictures: 0, isStored: false, left: 0 },
])("a full storage with $pictures pictures", ({ pictures, isStored, left }) => {
  for (let index = 0; index < pictures; index++) store.setGlobalItem(`profilePicture:${index}`, "data");
  const write = Storage.prototype.setItem;
  vi.spyOn(Storage.prototype, "setItem").mockImplementation(function (this: Storage, key, value) {
    if (this === localStorage && this.length >= pictures) throw new Error("QuotaExceededError");
    write.call(this, key, value);
  });
  store.setGlobalItem("locale", "de");
  expect("production-locale" in localStorage).toBe(isStored);
  // What can't be kept is there until the tab closes, or nobody could sign in.
  expect(store.getGlobalItem("locale")).toBe("de");
  expect(new DeviceStorage().getItem("production-locale")).toBe("de");
  store.removeObject("locale");
  expect(new DeviceStorage().getItem("production-locale")).toBeNull();
  expect(store.isSetGlobal("locale")).toBe(false);
  expect(Object.keys(localStorage).filter((key) => key.includes("profilePicture"))).toHaveLength(left);
  expect(Log.log.some((line) => line.startsWith("(e) Fatal error setting storage "))).toBe(!isStored);
});

test("what a full storage didn't take is stored once there is room, unless another window has it", () => {
  store.setGlobalItem("orgId", "o1");
  const full = vi.spyOn(Storage.prototype, "setItem").mockImplementation(() => {
    throw new Error("QuotaExceededError");
  });
  store.setGlobalItem("orgId", "o2");
  store.setGlobalItem("tokenHash", "mine");
  store.setGlobalItem("email", "ada@demo.test");
  expect(deviceRoom.state).toBe(false);
  store.setGlobalItem("profilePicture:u1", "can be fetched again");
  expect(store.isSetGlobal("profilePicture:u1")).toBe(false);
  full.mockRestore();
  localStorage.setItem("production-email", "ben@demo.test");
  store.setGlobalItem("locale", "de");
  expect({ ...localStorage }).toEqual({
    "production-locale": "de",
    "production-orgId": "o2",
    "production-tokenHash": "mine",
    "production-email": "ben@demo.test",
  });
});

test("on a full device, too, a sign-out in another window holds in this one, also after a reload", () => {
  store.setGlobalItem("email", "ada@demo.test");
  store.setGlobalItem("tokenHash", "first");
  const full = vi.spyOn(Storage.prototype, "setItem").mockImplementation(function (
    this: Storage,
    key,
    value,
  ) {
    if (this === localStorage) throw new Error("QuotaExceededError");
    this[key] = value;
  });
  store.setGlobalItem("tokenHash", "renewed");
  store.setGlobalItem("email", "Ada@demo.test");
  expect(new DeviceStorage().getItem("production-tokenHash")).toBe("renewed");
  localStorage.clear();
  expect(store.getGlobalItem("email")).toBe("");
  // Somebody else has come and gone there since.
  store.setGlobalItem("orgId", "hers");
  localStorage["production-orgId"] = "his";
  expect(store.getGlobalItem("orgId")).toBe("his");
  localStorage.clear();
  expect(store.getGlobalItem("orgId")).toBe("");
  full.mockRestore();
  expect(new DeviceStorage().getItem("production-tokenHash")).toBeNull();
  expect({ ...localStorage }).toEqual({});
});

test("the mute switch flips what was stored before it was ever read", () => {
  store.setGlobalItem("deviceMuted", "true");
  DeviceMute.toggleMute();
  expect([DeviceMute.isMuted(), store.getGlobalItem("deviceMuted")]).toEqual([false, "false"]);
});
