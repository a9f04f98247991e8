import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { ImageUrl } from "../brand/ImageUrl";
import { LayoutMetrics } from "./LayoutMetrics";
import { Platform } from "./Platform";
import { settings } from "./settings";

// biome-ignore format: one device a line
const devices = {
  iPhone: "Mozilla/5.0 (iPhone; CPU iPhone OS 17_2 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/17.2 Mobile/15E148 Safari/604.1",
  iPhoneApp: "Mozilla/5.0 (iPhone; CPU iPhone OS 17_2 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148",
  oldIPhone: "Mozilla/5.0 (iPhone; CPU iPhone OS 10_3 like Mac OS X) AppleWebKit/603.1.30 (KHTML, like Gecko) Version/10.0 Mobile/14E277 Safari/602.1",
  iPad: "Mozilla/5.0 (iPad; CPU OS 16_1 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/16.1 Mobile/15E148 Safari/604.1",
  iPadApp: "Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 (KHTML, like Gecko) Mobile/15E148",
  android: "Mozilla/5.0 (Linux; Android 14; Pixel 8 Build/AP1A) AppleWebKit/537.36 (KHTML, like Gecko) Version/4.0 Chrome/120.0.6099.43 Mobile Safari/537.36",
  firefox: "Mozilla/5.0 (X11; Linux x86_64; rv:121.0) Gecko/20100101 Firefox/121.0",
  edge: "Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/120.0.0.0 Safari/537.36 Edg/120.0.0.0",
  mac: "Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/17.2 Safari/605.1.15",
};

function open(device: keyof typeof devices, target: "mobile" | "web" = "mobile") {
  vi.spyOn(navigator, "userAgent", "get").mockReturnValue(devices[device]);
  Platform.initialize(target);
}

beforeEach(() => localStorage.clear());

test.each([
  ["iPhone", "Safari", "iOS", "17.2"],
  ["iPhoneApp", "Safari", "iOS", "17.2"],
  ["iPad", "Safari", "iOS", "16.1"],
  ["android", "Chrome", "Android", "14"],
  ["firefox", "Firefox", "Linux", "unknown"],
  ["edge", "Microsoft Edge", "Windows", "10.0"],
  ["mac", "Safari", "OS X", "10.15.7"],
] as const)("%s is %s on %s %s", (device, browser, platformOsFamily, platformOsVersion) => {
  open(device);
  expect(Platform.deviceDescriptor()).toMatchObject({ browser, platformOsFamily, platformOsVersion });
});

test.each([
  ["iPhone", "calc(100vh - 104px - var(--safe-area-inset-bottom) - var(--safe-area-inset-top))"],
  ["oldIPhone", "calc(100vh - 104px)"],
  ["iPad", "calc(100vh - 104px)"],
  ["android", "calc(100vh - 104px)"],
] as const)("below two headers a screen on %s is %s high", (device, height) => {
  open(device);
  expect(LayoutMetrics.calcHeight(56, 48)).toBe(height);
});

test("an edition without tabs keeps no room for them", () => {
  const { BRAND } = settings;
  onTestFinished(() => void Object.assign(settings, { BRAND }));
  const room = () => [LayoutMetrics.header, Platform.toolbarOnBottom];
  open("iPhone");
  expect(room()).toEqual([100, true]);
  settings.BRAND = "ulvasa";
  expect(room()).toEqual([52, false]);
});

test.each([
  ["firefox", "web", "cookies"],
  ["firefox", "mobile", "headers"],
  ["mac", "web", "headers"],
  ["iPadApp", "web", "headers"],
  ["android", "web", "headers"],
] as const)("%s on the %s target sends its credentials in %s", (device, target, transport) => {
  open(device, target);
  expect([Platform.getTransport(), Platform.credentialSetting()]).toEqual([
    transport,
    transport === "headers" ? "omit" : "include",
  ]);
});

test("a device keeps its id until sign-out removes it", () => {
  open("iPhone");
  const { deviceId, deviceType } = Platform.deviceDescriptor();
  expect(deviceId).toMatch(/^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/);
  expect(deviceType).toBe("mobile");
  vi.stubGlobal("cordova", {});
  expect(Platform.deviceDescriptor()).toMatchObject({ deviceId, deviceType: "mobile_native" });
  localStorage.clear();
  expect(Platform.deviceDescriptor().deviceId).not.toBe(deviceId);
});

test("each retry asks the image service for another width, down to 100 px less", () => {
  const url = "https://files.example/a.png";
  expect(ImageUrl.getUrl(url, 480)).toBe(url);
  Object.assign(settings, {
    IMAGE_CDN: "https://res.pictures.example/fetch",
    IMAGE_CDN_NAME: "pictures.example",
  });
  const asked = [0, 3, 25].map((retry) => ImageUrl.getUrl(url, 480, retry));
  const again = ImageUrl.getUrl(asked[0]!, 480);
  Object.assign(settings, { IMAGE_CDN: "", IMAGE_CDN_NAME: "" });
  expect(asked).toEqual(
    ["w_480", "w_465", "w_380"].map((w) => `https://res.pictures.example/fetch/${w},c_fit/${url}`),
  );
  expect(again).toBe(asked[0]);
});
