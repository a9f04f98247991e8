/*
 * Uploads run here through the client's own code, while a fake platform answers for the server and
 * a fake XMLHttpRequest for the storage. A file first gets a grant, then goes to the storage in
 * signed requests, and last has its status noted by the server. The tests make one of these steps
 * fail, hang or refuse, and read the outcome from the callbacks and the requests that were
 * recorded. Pauses between tries pass on a fake clock, which moves only when a test advances it.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { AppContext } from "../server/AppContext";
import { AuthService } from "../server/AuthService";
import { fakePlatform } from "../server/fakePlatform";
import { SessionOwner } from "../server/SessionOwner";
import { signedOut } from "../server/sessionEvents";
import { Log } from "../support/Log";
import { Platform } from "../support/platform/Platform";
import { FileUploadRegistry } from "./FileUploadRegistry";
import "./MultipartUpload";
import { storeFile } from "./storeFile";

/** Storage that takes everything. */
class FakeStorage {
  /**
   * Static, because the upload code makes the instances itself and a test has no hold on them. It
   * is emptied before each test.
   */
  static addresses: string[] = [];
  upload = {};
  status = 200;
  responseText = "<R><UploadId>u1</UploadId></R>";
  onload?: () => void;
  open(method: string, url: URL) {
    FakeStorage.addresses.push(`${method} ${url.pathname}`);
  }
  setRequestHeader() {}
  getResponseHeader = () => '"etag"';
  /**
   * The answer comes in a microtask: after send() has returned, as with a real request, yet
   * without the fake clock having to move.
   */
  send() {
    queueMicrotask(() => this.onload?.());
  }
  abort() {}
}

const grant = {
  id: "a1",
  key: "org/a1",
  bucket: "files",
  region: "r",
  awsKey: "k",
  url: "",
  grant: "{}",
  policy: "{}",
};
const signed = { dateStamp: "", signature: "s", error: "", message: "" };
/**
 * The content is five bytes long, which the grant request must state. The name has spaces and
 * brackets, so that the cleaned name can be told from the picked one: start gets the first, fail
 * the second.
 */
const file = new File(["words"], "My report (final).pdf", { type: "application/pdf" });

/**
 * The given answers are spread last, so a test replaces a usual one by its name.
 */
function platformWith(answers: object = {}) {
  return fakePlatform({
    requestUploadGrant: { requestUploadGrant: grant },
    uploadSignRequest: { uploadSignRequest: signed },
    updateAttachmentStatus: { updateAttachmentStatus: true },
    ...answers,
  });
}

/** Lets the clock run fast, and what doesn't follow it (reading files, digests) have its turn. */
async function until(isDone: () => boolean) {
  // performance.now() is not faked, so the limit is 20 seconds of real time. Each turn moves the
  // fake clock by 20 ms: a pause of 2 seconds takes 100 turns.
  for (const end = performance.now() + 20_000; performance.now() < end && !isDone(); ) {
    await vi.advanceTimersByTimeAsync(20);
    await new Promise((resolve) => setImmediate(resolve));
  }
  expect(isDone()).toBe(true);
}

/**
 * The callbacks must be set before upload() is called, since it tells the number of waiting files
 * at once.
 */
function startUpload() {
  const told: string[] = [];
  const upload = FileUploadRegistry.createFileUpload();
  upload.wait = (count) => told.push(`${count} waits`);
  upload.start = (id, { name }) => told.push(`start ${id} ${name}`);
  upload.progress = (id, percentage, isComplete) => told.push(`${id} ${percentage} ${isComplete}`);
  upload.notify = (id) => told.push(`stored ${id}`);
  upload.fail = ({ name }, id) => told.push(`failed ${id} ${name}`);
  upload.upload([file]);
  return { upload, told, untilTold: (line: string) => until(() => told.includes(line)) };
}

beforeEach(() => {
  // Only these two are faked. until() needs the real setImmediate and performance.now() to let
  // other work finish and to give up in time.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  vi.stubGlobal("XMLHttpRequest", FakeStorage);
  FakeStorage.addresses = [];
  AppContext.orgId = "o1";
});

afterEach(() => SessionOwner.Instance.forget());

/**
 * A refusal inside an answer whose HTTP status is 200. It is made anew for each request, because
 * the body of a Response can be read only once.
 */
const refusal = () => Response.json({ errors: [{ message: "Too large" }] });

test.each([
  { what: "the network is back", fail: () => Promise.reject(new TypeError("Failed to fetch")) },
  { what: "a server that stumbles says yes", fail: refusal },
])("a grant is asked for until $what, then the file is stored and marked complete", async ({ fail }) => {
  // Three is the most that a refused grant survives, as the fourth refusal is final. Failures of
  // the network aren't counted.
  let failures = 3;
  const platform = platformWith({
    requestUploadGrant: () => (failures-- > 0 ? fail() : { requestUploadGrant: grant }),
  });
  const { told, untilTold } = startUpload();
  await untilTold("a1 100 true");
  expect(told).toEqual([
    "1 waits",
    "start a1 My-report--final-.pdf",
    "a1 0 false",
    "stored a1",
    "a1 100 true",
  ]);
  // Three failed requests and the granted one, all with the same variables.
  expect(platform.named("requestUploadGrant").map(({ variables }) => variables)).toEqual(
    Array(4).fill({
      org: "o1",
      fileName: "My-report--final-.pdf",
      contentLength: 5,
      contentType: "application/pdf",
    }),
  );
  const address = "/storage/files/org/a1/My-report--final-.pdf";
  // The first POST opens the multipart upload, the PUT brings its single part, and the last POST
  // completes it.
  expect(FakeStorage.addresses).toEqual([`POST ${address}`, `PUT ${address}`, `POST ${address}`]);
  expect(platform.named("updateAttachmentStatus")[0]?.variables).toEqual({
    org: "o1",
    id: "a1",
    status: "complete",
  });
  // The list is empty only once the last transfer has been freed, which may come just after the
  // last progress is told.
  await vi.advanceTimersByTimeAsync(1);
  expect(FileUploadRegistry.uploadList).toEqual([]);
});

test("a file whose leave to be stored has ended goes out with a new one, in the org where it began", async () => {
  const platform = platformWith({
    uploadSignRequest: { uploadSignRequest: { ...signed, error: "expired" } },
  });
  const { upload, untilTold } = startUpload();
  await untilTold("failed a1 My report (final).pdf");
  expect(Log.log.at(-1)).toContain("(e) Upload error (add) ");

  platform.answers.uploadSignRequest = { uploadSignRequest: signed };
  platform.answers.requestUploadGrant = { requestUploadGrant: { ...grant, id: "a2" } };
  // The person has moved to another org by now. retry() takes the org from the failed transfer, so
  // the second grant is asked for "o1" too.
  AppContext.orgId = "o2";
  upload.retry(file, "a1");
  await untilTold("stored a2");
  expect(platform.named("requestUploadGrant").map(({ variables }) => variables.org)).toEqual(["o1", "o1"]);
});

test("a stored file is told as such once the server knows of it, however long it can't be told", async () => {
  let failures = 15;
  platformWith({
    updateAttachmentStatus: () =>
      failures-- > 0 ? new Response("", { status: 503 }) : { updateAttachmentStatus: true },
  });
  const { told, untilTold } = startUpload();
  // The count has gone from 15 to 11 here: four requests have met a 503, and the file must not be
  // told as stored yet.
  await until(() => failures < 12);
  expect(told).not.toContain("stored a1");
  await untilTold("stored a1");
});

// A status that is refused ends markComplete() without an error, so the upload reaches its end
// instead of failing.
test("a stored file whose status the server doesn't take is stored, and not sent again", async () => {
  platformWith({ updateAttachmentStatus: { updateAttachmentStatus: false } });
  const { told, untilTold } = startUpload();
  await untilTold("a1 100 true");
  expect(told).toContain("stored a1");
});

// In markComplete() a failure weighs two or one, and a sum of eight lets the upload go on: after
// four failures of the heavier sort, or eight of the lighter. The loop doesn't end there.
test.each([500, 504])(
  "a stored file holds nothing back where its status meets %i, and is told of until the server notes it",
  async (status) => {
    const platform = platformWith({ updateAttachmentStatus: () => new Response("", { status }) });
    const { untilTold } = startUpload();
    await untilTold("stored a1");
    // Set only by a request that comes after the file was told as stored, which proves that the
    // asking went on.
    let isNoted = false;
    platform.answers.updateAttachmentStatus = () => {
      isNoted = true;
      return { updateAttachmentStatus: true };
    };
    await until(() => isNoted);
  },
);

test("whoever tries a failed file again waits no longer for it", async () => {
  const platform = platformWith({
    uploadSignRequest: { uploadSignRequest: { ...signed, error: "expired" } },
  });
  const onFailure = vi.fn();
  const stored = storeFile(file, "o1", { onProgress: () => {}, onFailure });
  await until(() => onFailure.mock.calls.length > 0);
  platform.answers.uploadSignRequest = { uploadSignRequest: signed };
  platform.answers.requestUploadGrant = { requestUploadGrant: { ...grant, id: "a2" } };
  stored.retry();
  const outcome = vi.fn();
  void stored.attachmentId.then(outcome);
  // Five seconds of the fake clock. If the promise hasn't settled by then, this call ends the wait
  // and the expectation fails.
  setTimeout(() => outcome("too late"), 5000);
  await until(() => outcome.mock.calls.length > 0);
  expect(outcome).toHaveBeenCalledWith("a2");
});

test.each([
  { when: "it waits for leave to be stored", match: "requestUploadGrant" },
  { when: "it is on its way", match: "uploadSignRequest" },
])("a file that is taken out while $when is stored nowhere", async ({ match }) => {
  let answer = () => {};
  const platform = platformWith();
  const usual = platform.answers[match];
  // Holds the answer back until the test lets it go, so that it arrives after the file was
  // discarded.
  platform.answers[match] = () => new Promise((resolve) => (answer = () => resolve(usual)));
  const stored = storeFile(file, "o1", { onProgress: () => {}, onFailure: () => {} });
  await until(() => platform.named(match).length > 0);
  stored.discard();
  answer();
  // Nothing marks the moment when no request will follow, so 5 seconds pass on the fake clock,
  // more than the 2 between two tries for a grant.
  for (let turn = 0; turn < 50; turn++) {
    await vi.advanceTimersByTimeAsync(100);
    await new Promise((resolve) => setImmediate(resolve));
  }
  expect(FakeStorage.addresses).toEqual([]);
});

test("what has arrived of a file that is taken out goes from the storage", async () => {
  // The first signature opens the upload and the second, for the part, never comes. Later ones are
  // given again, so the DELETE can be signed.
  let signatures = 0;
  platformWith({
    // The first part stays on its way.
    uploadSignRequest: () => (++signatures === 2 ? new Promise(() => {}) : { uploadSignRequest: signed }),
  });
  const { upload } = startUpload();
  await until(() => signatures === 2);
  upload.discard(file);
  await until(() => FakeStorage.addresses.at(-1)!.startsWith("DELETE"));
});

test.each([401, 503])("a file waits for a server that answers %i for a minute", async (status) => {
  // Six bad answers, then good ones; no failure may be told meanwhile.
  let failures = 6;
  platformWith({
    uploadSignRequest: () => (failures-- > 0 ? new Response("", { status }) : { uploadSignRequest: signed }),
  });
  const { told, untilTold } = startUpload();
  await untilTold("stored a1");
  expect(told.filter((line) => line.startsWith("failed"))).toEqual([]);
});

test("a file waits for a session that can't be renewed yet", async () => {
  Platform.initialize("mobile");
  AuthService.Instance.saveToken("secret", "ann@example.com", "token-1");
  // Only the attempts to renew the session lower this count. Signing meets a 401 until six of them
  // have been answered with 503.
  let failures = 6;
  platformWith({
    uploadSignRequest: () =>
      failures > 0 ? new Response("", { status: 401 }) : { uploadSignRequest: signed },
    "POST /session": () => new Response("{}", { status: failures-- > 0 ? 503 : 200 }),
  });
  const { told, untilTold } = startUpload();
  await untilTold("stored a1");
  expect(told.filter((line) => line.startsWith("failed"))).toEqual([]);
});

test.each([
  { what: "no grant", requestUploadGrant: { requestUploadGrant: null } },
  { what: "an unreadable grant", requestUploadGrant: { requestUploadGrant: { ...grant, policy: "?" } } },
  { what: "a refused one", requestUploadGrant: refusal },
  { what: "a forbidden one", requestUploadGrant: () => new Response("{}", { status: 403 }) },
])("$what fails the file before its transfer", async ({ requestUploadGrant }) => {
  platformWith({ requestUploadGrant });
  const { told, untilTold } = startUpload();
  await untilTold("failed undefined My report (final).pdf");
  // The two lines are the waiting count and the failure: no start was told, hence no id. A refused
  // grant gets there after four requests, the others in the table may need fewer.
  expect(told).toHaveLength(2);
});

test("sign-out ends what is still waiting for the network", async () => {
  const platform = platformWith({
    requestUploadGrant: () => Promise.reject(new TypeError("Failed to fetch")),
  });
  const { told } = startUpload();
  await until(() => platform.requests.length > 1);
  signedOut.send();
  const asked = platform.requests.length;
  // A minute would have room for some thirty more tries. The file isn't told as failed either,
  // because loadFile() returns silently once its signal is aborted.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(platform.requests).toHaveLength(asked);
  expect(told).toEqual(["1 waits"]);
});
