import { act } from "@testing-library/react";
import { beforeEach, expect, test, vi } from "vitest";
import { renderWithTexts } from "../../locales/renderWithTexts";
import { type AvatarSources, avatarSlot } from "./avatarSlot";
import UserAvatar, { userHue } from "./UserAvatar";

const picture = (name: string) => `data:image/png;base64,${name}`;
let cache: Record<string, string>;
let answers: Record<string, (text: string) => void>;
let sources: AvatarSources;

beforeEach(() => {
  vi.useFakeTimers();
  cache = {};
  answers = {};
  sources = {
    fromCache: (id) => cache[id],
    setCache: (id, text) => {
      cache[id] = text;
    },
    shouldRefresh: () => false,
    fetch: vi.fn(
      (id) =>
        new Promise<string>((resolve) => {
          answers[id] = resolve;
        }),
    ),
    requestProfile: async (id) => ({ first: id.startsWith("a") ? "ada" : "bo" }),
    displayName: ({ first }) => first ?? "",
    firstInitial: (profile) => profile?.first?.[0]?.toUpperCase() ?? "?",
  };
  avatarSlot.fill(sources);
});

/** Long enough on screen to be worth a picture. */
const glance = () => act(() => vi.advanceTimersByTimeAsync(100));

const avatar = (id: string, hash?: number) => <UserAvatar id={id} hash={hash} size={40} />;

test("hues come from the id alone", () => {
  expect(["00000000", "00001680", "fffffff1", "9f3c2a1b"].map(userHue)).toEqual(["0", "0", "15", "217"]);
  expect(userHue("xyz")).toBeUndefined();
});

test("a late picture of the person shown before never appears under the new one", async () => {
  const { container, rerender } = renderWithTexts(avatar("a0000001"));
  await glance();
  rerender(avatar("b0000002"));
  await glance();
  await act(async () => answers.b0000002!(""));
  await act(async () => answers.a0000001!(picture("ada")));
  expect(container.querySelector("img")).toBeNull();
  expect(container.textContent).toBe("B");
  expect(container.querySelector(`.user-color-${userHue("b0000002")}`)).not.toBeNull();
  expect(cache.a0000001).toBe(picture("ada"));
});

test("a cached picture needs no request; a new hash looks again", async () => {
  cache.a0000001 = picture("first");
  const { container, rerender } = renderWithTexts(avatar("a0000001", 1));
  expect(container.querySelector("img")!.src).toBe(picture("first"));
  await glance();
  cache.a0000001 = picture("second");
  rerender(avatar("a0000001", 2));
  await glance();
  expect(container.querySelector("img")!.src).toBe(picture("second"));
  expect(sources.fetch).not.toHaveBeenCalled();
});

test("a face that only flies past is not fetched", async () => {
  renderWithTexts(avatar("a0000001")).unmount();
  await glance();
  expect(sources.fetch).not.toHaveBeenCalled();
});

test("an error text in the cache is no picture", async () => {
  cache.a0000001 = "x".repeat(20);
  const { container } = renderWithTexts(avatar("a0000001"));
  await glance();
  expect(sources.fetch).toHaveBeenCalledTimes(1);
  await act(async () => answers.a0000001!(""));
  expect(container.textContent).toBe("A");
});
