/*
 * Checks how attachments are loaded, shown and retried, by rendering the components against a
 * faked platform. Timers are faked, so `settle` is what moves time on and lets answers arrive;
 * tests step to just before a delay and then past it. `recordOf` builds the platform's answer from
 * an id, whose entry in `types` sets the content type and file ending. The client, the cache and
 * the settings are shared between tests, so they are reset around them.
 */
import { act, fireEvent, screen } from "@testing-library/react";
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { NativeBridge } from "../../core/device/NativeBridge";
import { attachmentCache } from "../../core/files/attachmentCache";
import { type OutboxFile, OutboxFiles } from "../../core/outbox/OutboxFiles";
import { fakePlatform } from "../../core/server/fakePlatform";
import { GraphClient } from "../../core/server/GraphClient";
import { Platform } from "../../core/support/platform/Platform";
import { settings } from "../../core/support/platform/settings";
import { renderWithTexts } from "../../locales/renderWithTexts";
import AttachmentAudio from "./AttachmentAudio";
import AttachmentFile from "./AttachmentFile";
import AttachmentImage from "./AttachmentImage";
import AttachmentTile from "./AttachmentTile";
import AttachmentVideo from "./AttachmentVideo";

const iPhone = "Mozilla/5.0 (iPhone; CPU iPhone OS 17_2 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148";
/**
 * The id picks the kind of file. `odd` has a type without a slash, so `recordOf` gives it the name
 * "odd." with nothing after the dot.
 */
const types: Record<string, string> = {
  picture: "image/jpeg",
  plan: "application/pdf",
  talk: "audio/mpeg",
  film: "video/mp4",
  odd: "image",
};

function recordOf(id: string, contentLength = 1000) {
  const name = `${id}.${types[id]?.split("/")[1] ?? ""}`;
  return {
    __typename: "AttachmentRecord",
    ...{ id, userId: "u", updatedAt: "", createdAt: "", asyncStatus: "complete", contentLength },
    ...{ url: `https://files.test/${name}`, fileName: name, displayName: name, contentType: types[id] },
  };
}

/**
 * Without an argument no time passes, but timers that are due and promises already answered get
 * their turn, within `act` so that React renders the result.
 */
const settle = (milliseconds = 0) => act(() => vi.advanceTimersByTimeAsync(milliseconds));

beforeEach(() => {
  // Only these two are faked; `Date` keeps the real time, so the creation date in the test on an
  // old file lies in the past.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  Platform.initialize("web");
  GraphClient.Instance.reset();
  attachmentCache.clear();
});

describe("a tile", () => {
  beforeEach(() => {
    fakePlatform({
      attachment: ({ variables }: { variables: { id: string } }) => ({ attachment: recordOf(variables.id) }),
    });
  });

  // `shows` is a selector that must match once the answer is in, `gone` one that must not; "*"
  // means the tile renders nothing at all. The same recording is a player in one row and a file
  // row on the iPhone.
  test.each([
    { id: "picture", shows: "img", gone: "video, audio" },
    { id: "film", shows: "video", gone: "img, audio" },
    { id: "talk", shows: "audio", gone: "video, .file-row" },
    { id: "talk", on: iPhone, shows: ".file-row", gone: "audio" },
    { id: "plan", shows: ".file-row", gone: "img" },
    { id: "odd", shows: ".file-row", gone: "img" },
    { id: "plan", only: "image", gone: "*" },
    { id: "plan", only: "!image", shows: ".file-row", gone: "img" },
    { id: "picture", only: "!image", gone: "*" },
  ])("of a $id, only $only, shows $shows", async ({ id, only, on, shows, gone }) => {
    if (on) vi.spyOn(navigator, "userAgent", "get").mockReturnValue(on);
    Platform.initialize("web");
    const { container } = renderWithTexts(<AttachmentTile id={id} only={only} />);
    // With `only`, no placeholder is shown while the kind is unknown, since the tile may turn out
    // to show nothing.
    expect(container.querySelector(".waiting-for-attachment") === null).toBe(Boolean(only));
    await settle();
    if (shows) expect(container.querySelector(shows)).not.toBeNull();
    expect(container.querySelector(gone)).toBeNull();
  });

  test("follows its id, and drops a late answer for the earlier one", async () => {
    const answers: Record<string, () => void> = {};
    fakePlatform({
      attachment: ({ variables: { id } }: { variables: { id: string } }) =>
        new Promise((resolve) => {
          // Keeps each answer back under its id, so that the test can release them in any order.
          answers[id] = () => resolve({ attachment: recordOf(id) });
        }),
    });
    const { rerender, container } = renderWithTexts(<AttachmentTile id="plan" />);
    await settle();
    rerender(<AttachmentTile id="film" />);
    // The tile already asks for `film` here. The answer for `plan` must not be shown, but it is
    // kept in the cache.
    answers.plan!();
    await settle();
    expect(container.querySelector(".file-row")).toBeNull();
    expect(attachmentCache.has("plan")).toBe(true);
    answers.film!();
    await settle();
    expect(container.querySelector("video")).not.toBeNull();
  });

  test("waits until the platform has processed one's own upload", async () => {
    fakePlatform({ attachment: { attachment: recordOf("plan", 3_500_000) } });
    const { rerender, container } = renderWithTexts(<AttachmentTile id="plan" uploading />);
    rerender(<AttachmentTile id="plan" uploading={false} />);
    await settle();
    // With 3,500,000 as content length the file appears between 8300 and 8500 milliseconds after
    // the upload ended.
    await settle(8300);
    expect(container.querySelector(".file-row")).toBeNull();
    await settle(200);
    expect(container.querySelector(".file-row")).not.toBeNull();
  });

  test.each(["picture", "plan"])("shows a %s once the platform has an address for it", async (id) => {
    let asked = 0;
    fakePlatform({
      // The first two answers have no address, the third one has.
      attachment: () => ({ attachment: { ...recordOf(id), ...(asked++ < 2 && { url: null }) } }),
    });
    const open = vi.spyOn(window, "open").mockReturnValue(null);
    const { container } = renderWithTexts(<AttachmentTile id={id} />);
    await settle();
    expect(container.querySelector("img")).toBeNull();
    expect(container.querySelector(".waiting-for-attachment") !== null).toBe(id === "picture");
    for (const pause of [2000, 4000, 0]) await settle(pause);
    if (id === "picture") expect(container.querySelector("img")).not.toBeNull();
    else {
      fireEvent.click(container.querySelector(".file-row button")!);
      fireEvent.click(screen.getByRole("button", { name: "Download file" }));
      expect(open).toHaveBeenCalledWith("https://files.test/plan.pdf", "_blank", "noopener");
    }
    // Once the address is there, no further request follows, however long the tile stays: three in
    // all.
    await settle(1_000_000);
    expect(asked).toBe(3);
  });

  test("asks once for an old file that has no address", async () => {
    const record = { ...recordOf("picture"), url: null, createdAt: "2024-03-05T09:30:00Z" };
    const platform = fakePlatform({ attachment: { attachment: record } });
    renderWithTexts(<AttachmentTile id="picture" />);
    await settle();
    await settle(1_000_000);
    expect(platform.requests).toHaveLength(1);
  });

  test("that could not be loaded can be tried again", async () => {
    // With no answer defined for `attachment`, the request fails; the answer is added before the
    // retry.
    const platform = fakePlatform({});
    const { container } = renderWithTexts(<AttachmentTile id="plan" />);
    await settle();
    platform.answers.attachment = { attachment: recordOf("plan") };
    fireEvent.click(screen.getByRole("button", { name: "Try again" }));
    await settle();
    expect(container.querySelector(".file-row")).not.toBeNull();
  });
});

describe("a picture", () => {
  const width = () => /w_(\d+)/.exec(document.querySelector("img")?.src ?? "")?.[1];

  beforeEach(() => {
    Object.assign(settings, { IMAGE_CDN: "https://images.test/fetch" });
  });
  afterEach(() => {
    // `settings` is one shared object, and the test with hill.jpg outside this group expects an
    // address without the image service.
    Object.assign(settings, { IMAGE_CDN: "" });
  });

  test("that fails is asked for again, later and narrower each time", async () => {
    renderWithTexts(<AttachmentImage attachment={{ url: "https://files.test/a b.jpg" }} />);
    expect(document.querySelector("img")?.src).toBe(
      "https://images.test/fetch/w_800,c_fit/https://files.test/a%20b.jpg",
    );
    fireEvent.error(document.querySelector("img")!);
    // Each wait is checked from both sides: the first retry comes between 2900 and 3100
    // milliseconds after the failure with width 795, the second between 5900 and 6100 with 790, so
    // 5 narrower and about 3 seconds later each time.
    await settle(2900);
    expect(document.querySelector("img")).toBeNull();
    await settle(200);
    expect(width()).toBe("795");
    fireEvent.error(document.querySelector("img")!);
    await settle(5900);
    expect(document.querySelector("img")).toBeNull();
    await settle(200);
    expect(width()).toBe("790");
  });

  test("that this browser can't draw is a file that can be saved", async () => {
    const attachment = { url: "https://files.test/photo.heic", fileName: "photo.heic" };
    const { container } = renderWithTexts(<AttachmentImage attachment={attachment} />);
    fireEvent.error(document.querySelector("img")!);
    await settle(20_000);
    expect(container.querySelector(".file-row button")?.textContent).toContain("photo.heic");
  });

  // The GIF keeps its own address and can't be opened; the WebP goes through the image service and
  // is a button.
  test.each([
    { name: "clip.gif", source: "https://files.test/clip.gif", opens: false },
    {
      name: "photo.webp",
      source: "https://images.test/fetch/w_800,c_fit/https://files.test/photo.webp",
      opens: true,
    },
  ])("$name comes from $source", ({ name, source, opens }) => {
    renderWithTexts(<AttachmentImage attachment={{ url: `https://files.test/${name}`, fileName: name }} />);
    expect(document.querySelector("img")?.src).toBe(source);
    expect(screen.queryByRole("button") !== null).toBe(opens);
  });
});

// `begin` decides the case: once metadata has loaded, a later error leaves the player in place; an
// error before that swaps it for a file row.
test.each([
  { when: "has played", begin: fireEvent.loadedMetadata, stays: "audio" },
  { when: "can't be played", begin: () => {}, stays: ".file-row button" },
])("a recording that $when and fails stays as $stays", ({ begin, stays }) => {
  const attachment = { url: "https://files.test/talk.amr", fileName: "talk.amr" };
  const { container } = renderWithTexts(<AttachmentAudio attachment={attachment} />);
  const player = container.querySelector("audio")!;
  begin(player);
  fireEvent.error(player);
  expect(container.querySelector(stays)).not.toBeNull();
});

test("a picture that was sent from here a moment ago isn't fetched from the server", () => {
  const sent = { address: "blob:lake" } as OutboxFile;
  // Only `lake` is known on the device; `hill` shows that other pictures still come from their
  // address.
  vi.spyOn(OutboxFiles.Instance, "onDevice").mockImplementation((id) => (id === "lake" ? sent : undefined));
  for (const id of ["lake", "hill"]) {
    renderWithTexts(<AttachmentImage attachment={{ id, url: `https://files.test/${id}.jpg` }} />);
  }
  const addresses = screen.getAllByRole<HTMLImageElement>("img").map(({ src }) => src);
  expect(addresses).toEqual(["blob:lake", "https://files.test/hill.jpg"]);
});

test("the phone may stay turned for a film while another one leaves the screen", () => {
  const restore = vi.spyOn(NativeBridge, "configureOrientation");
  const show = (name: string) =>
    renderWithTexts(<AttachmentVideo attachment={{ url: `https://files.test/${name}.mp4` }} />);
  const [other, playing] = [show("a"), show("b")];
  fireEvent.play(playing.container.querySelector("video")!);
  other.unmount();
  // Only `b` has played, so `a` leaving must not restore the orientation; it is restored once,
  // when `b` goes.
  expect(restore).not.toHaveBeenCalled();
  playing.unmount();
  expect(restore).toHaveBeenCalledOnce();
});

test("a program doesn't pass for a document", () => {
  // U+202E makes what follows display from right to left, so this name would look like
  // "Invoice-exe.pdf". The mark has to go, so that the real ending shows.
  const name = "Invoice-\u202efdp.exe";
  renderWithTexts(<AttachmentFile attachment={{ displayName: name, fileName: name }} readonly />);
  expect(screen.getByTitle("Invoice-fdp.exe").textContent).toBe("Invoice-fdp.exe");
});
