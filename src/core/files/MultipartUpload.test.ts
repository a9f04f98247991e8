import { createHash, randomBytes } from "node:crypto";
import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import { buffer } from "node:stream/consumers";
import { afterEach, beforeEach, expect, test } from "vitest";
import type { Caller } from "../../../sandbox/graphql/Caller";
import type { Platform } from "../../../sandbox/Platform";
import { grantUpload, handleStorage, signUploadRequest } from "../../../sandbox/storage";
import { MultipartUpload } from "./MultipartUpload";
import { S3UploadConfig } from "./S3UploadConfig";

const partSize = 100_000;
const platform = { attachments: new Map(), files: new Map(), uploads: new Map() } as unknown as Platform;

let server: Server;
/** Method and part or step of every request, as it arrived. */
let requests: string[];
/** What happens to a request instead of being served, once each. */
let faults: Record<string, (response: ServerResponse) => void>;

function nameOf(request: IncomingMessage): string {
  const query = new URL(request.url!, "http://storage").searchParams;
  if (request.method === "PUT") return `part ${query.get("partNumber")}`;
  if (request.method === "DELETE") return "discard";
  return query.has("uploads") ? "initiate" : "complete";
}

beforeEach(async () => {
  requests = [];
  faults = {};
  server = createServer(async (request, response) => {
    response.setHeader("Access-Control-Allow-Origin", "*");
    response.setHeader("Access-Control-Allow-Methods", "*");
    response.setHeader(
      "Access-Control-Allow-Headers",
      String(request.headers["access-control-request-headers"]),
    );
    response.setHeader("Access-Control-Expose-Headers", "ETag");
    if (request.method === "OPTIONS") {
      response.end();
      return;
    }
    const name = nameOf(request);
    const body = await buffer(request);
    requests.push(name);
    const fault = faults[name];
    delete faults[name];
    if (fault) fault(response);
    else handleStorage(platform, request, body, response);
  });
  await new Promise<void>((resolve) => server.listen(0, "127.0.0.1", resolve));
});

afterEach(() => {
  server.closeAllConnections();
  server.close();
});

function startUpload(size: number) {
  const content = randomBytes(size);
  const fileName = "My-report--final-.pdf";
  const caller = { org: { id: "org" }, person: { id: "me" }, platform, origin: "" } as unknown as Caller;
  const grant = grantUpload(caller, { fileName, contentLength: size, contentType: "application/pdf" });
  const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const signing = { refused: false };
  const settings = S3UploadConfig.config(grant.awsKey, grant.bucket, grant.region, async (date, text) => {
    const { signature, error } = signUploadRequest(date, text);
    return signing.refused || error ? Promise.reject({ error: "refused" }) : signature!;
  });
  const progress: number[] = [];
  const upload = new MultipartUpload(
    { ...settings, partSize, endpoint: `${origin}/storage/${grant.bucket}` },
    {
      name: `${grant.key}/${fileName}`,
      content: new Blob([content], { type: "application/pdf" }),
      progress: (fraction) => progress.push(fraction),
    },
  );
  const digest = (bytes?: Buffer) => bytes && createHash("sha256").update(bytes).digest("hex");
  const stored = () => platform.files.get(`/storage/${grant.bucket}/${grant.key}/${fileName}`)?.content;
  const expectStored = () => expect(digest(stored())).toBe(digest(content));
  return { upload, signing, progress, expectStored, run: () => upload.run(new AbortController().signal) };
}

test.each([
  { size: 0, parts: 1 },
  { size: partSize, parts: 1 },
  { size: partSize + 1, parts: 2 },
  { size: partSize * 20 + 17, parts: 21 },
])("a file of $size bytes arrives unchanged in $parts parts", async ({ size, parts }) => {
  const { run, expectStored, progress } = startUpload(size);
  await run();
  expectStored();
  expect(requests).toHaveLength(parts + 2);
  expect(progress[0]).toBe(0);
});

test("whatever fails on the way is repeated, and only that", async () => {
  const { run, expectStored } = startUpload(partSize * 4);
  faults = {
    initiate: (response) => response.writeHead(503).end(),
    "part 1": (response) => response.writeHead(200, { ETag: '"page"' }).end("<html>Please sign in</html>"),
    "part 2": (response) => response.writeHead(500).end(),
    "part 3": (response) => response.destroy(),
    complete: (response) => response.writeHead(200).end("<Error><Code>InternalError</Code></Error>"),
  };
  await run();
  expectStored();
  const twice = ["complete", "initiate", "part 1", "part 2", "part 3"];
  expect(requests.sort()).toEqual([...twice, ...twice, "part 4"].sort());
});

test("an upload whose signing was refused goes on where it stood", async () => {
  const { run, signing, expectStored } = startUpload(partSize * 30);
  faults["part 30"] = (response) => {
    signing.refused = true;
    response.writeHead(500).end();
  };
  await expect(run()).rejects.toEqual({ error: "refused" });

  const sentBefore = requests.length;
  signing.refused = false;
  await run();
  expectStored();
  expect(requests.length - sentBefore).toBeLessThan(10);
  expect(requests.filter((name) => name === "initiate")).toHaveLength(1);
});

test("an upload that the storage has forgotten is given up, and starts anew when it runs again", async () => {
  const { run, expectStored } = startUpload(partSize * 2);
  faults["part 2"] = (response) => response.writeHead(404).end("<Error><Code>NoSuchUpload</Code></Error>");
  await expect(run()).rejects.toThrow("404 NoSuchUpload");
  await run();
  expectStored();
});

test("the digests are those that the storage expects", async () => {
  expect(await S3UploadConfig.compute(new Blob(["abc"]))).toBe("kAFQmDzST7DWlj99KOF/cg==");
  expect(await S3UploadConfig.sha("abc")).toMatch(/^ba7816bf8f01cfea414140de5dae2223/);
});
