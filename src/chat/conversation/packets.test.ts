import { expect, test, vi } from "vitest";
import { AppContext } from "../../core/server/AppContext";
import { settings } from "../../core/support/platform/settings";
import type { Packet } from "../transport/Packet";
import { readNotification } from "./notification";
import { TranslateService } from "./TranslateService";

test.each([
  {
    when: "the org names itself",
    body: "Willow - Ann commented on your post at Willow: Nice",
    read: { text: "Ann commented on your post at : Nice", event: "comment", dispatchId: undefined },
  },
  {
    when: "its name is stored escaped in them",
    orgName: "Anna's Gym",
    body: "Anna&#039;s Gym - Ann commented: Nice",
    read: { text: "Ann commented: Nice" },
  },
  {
    when: "the server says what happened",
    body: "Ann liked it",
    payload: '{"uid":"d1","data":{"event":"inbox","notificationIcon":"fas fa-star"}}',
    read: { event: "inbox", icon: "fas fa-star", dispatchId: "d1" },
  },
  {
    when: "its data are broken",
    body: "Ann liked it",
    payload: "{",
    read: { event: "like", icon: "fal fa-heart" },
  },
])("news are read when $when", ({ orgName = "Willow", body, payload, read }) => {
  AppContext.orgName = orgName;
  expect(readNotification({ body, payload } as Packet)).toMatchObject(read);
});

test("nothing is sent to a translation service without its key", async () => {
  const ask = vi.fn(async () =>
    Response.json({
      data: { translations: [{ translatedText: "Hallo<br/>du", detectedSourceLanguage: "en" }] },
    }),
  );
  vi.stubGlobal("fetch", ask);
  Object.assign(settings, { TRANSLATION: btoa("https://translate.example/v2"), TRANSLATION_KEY: "" });
  expect(await TranslateService.translate("Hello", "de")).toBeUndefined();
  expect(ask).not.toHaveBeenCalled();

  settings.TRANSLATION_KEY = btoa("k&y");
  expect(await TranslateService.translate("Hello\n\nyou", "de")).toMatchObject({ text: "Hallo<br/>du" });
  expect(ask.mock.calls).toEqual([
    ["https://translate.example/v2?q=Hello%3Cbr%2F%3Eyou&target=de&key=k%26y", { mode: "cors" }],
  ]);
});
