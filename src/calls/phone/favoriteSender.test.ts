import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { fakePlatform } from "../../core/server/fakePlatform";
import { GraphClient } from "../../core/server/GraphClient";
import { signedOut } from "../../core/server/sessionEvents";
import { favoriteSender } from "./favoriteSender";

const favorite = (name: string) => ({ address: `+49 89 ${name}`, phoneType: "work", name });

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, "error").mockImplementation(() => {});
  GraphClient.Instance.reset();
  AppContext.orgId = "o1";
});
afterEach(() => signedOut.send());

test("a favourite joins those that another window added, also after a save that failed", async () => {
  let stored = [favorite("Ada")];
  let isDown = true;
  fakePlatform({
    userSetting: () => ({ userSetting: { setting: "phoneFavorites", value: JSON.stringify(stored) } }),
    updateUserSetting: ({ variables }: { variables: { value: string } }) => {
      if (isDown) throw new TypeError("Failed to fetch");
      stored = JSON.parse(variables.value);
      return { updateUserSetting: true };
    },
  });
  favoriteSender.add(favorite("Cleo"));
  await vi.advanceTimersByTimeAsync(1000);
  stored = [...stored, favorite("Ben")];
  isDown = false;
  await vi.advanceTimersByTimeAsync(30_000);
  expect(stored.map(({ name }) => name)).toEqual(["Ada", "Ben", "Cleo"]);
  favoriteSender.add({ ...favorite("Ada"), isRemoved: true });
  await vi.advanceTimersByTimeAsync(1000);
  expect(stored.map(({ name }) => name)).toEqual(["Ben", "Cleo"]);
});
