// @vitest-environment node
import { createHash } from "node:crypto";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { WebSocket } from "ws";
import { serveFrom } from "../scripts/site";
import { idOf, xorIds } from "./ids";
import { newRecordOf } from "./recordKinds";
import { type Sandbox, startSandbox } from "./server";

const willow = idOf("willow");
const harbour = idOf("harbour");
const member = idOf("member@demo.test");
const trainer = idOf("trainer@demo.test");

let sandbox: Sandbox;
let base: string;

beforeAll(async () => {
  // Port 0 lets the system pick a free one, so runs side by side do not collide. The real number
  // is known only after the start, hence `base` is set afterwards.
  sandbox = await startSandbox({ port: 0, asyncPort: 0, quiet: true });
  base = `http://localhost:${sandbox.port}`;
});
// Tests rewrite rules, push records and clear the outbox through `sandbox.platform`, so each one
// starts from a reset and looks its records up anew.
beforeEach(() => sandbox.reset());
afterAll(() => sandbox.close());

type Field =
  | "users"
  | "checkPinCode"
  | "trackers"
  | "readInbox"
  | "requestUploadGrant"
  | "uploadSignRequest"
  | "attachment";
type Answer = { data?: Record<Field, Record<string, string>> | null; errors?: { message: string }[] };

/**
 * `endpoint` picks the user, admin or system interface. A refusal does not throw: it comes back in
 * `errors`, and the HTTP status is not looked at, so the caller has to check.
 */
async function ask(session: string, query: string, variables = {}, endpoint = "user"): Promise<Answer> {
  const answer = await fetch(`${base}/${endpoint}/graphql`, {
    method: "POST",
    headers: { Authorization: session },
    body: JSON.stringify({ query, variables }),
  });
  return answer.json() as Promise<Answer>;
}

const checkPin =
  'mutation($email: String!, $pin: String!) { checkPinCode(email: $email, pin: $pin, device: "d", host: "host") { token tokenId result } }';

/**
 * Walks the whole way in: ask for a PIN, read it from the sandbox's outbox, swap it for a token,
 * then swap the token for a session. Both are returned because GraphQL takes the session while
 * sockets and chat channels take the token.
 */
async function signIn(email: string) {
  await ask("", "mutation($email: String!) { sendPinCode(email: $email, sendVia: Both) }", { email });
  const outbox = (await (await fetch(`${base}/sandbox/outbox`)).json()) as { to: string; pin: string }[];
  // Takes the first message to the address. As a PIN works once, signing in the same person again
  // relies on that message being the fresh one.
  const pin = outbox.find(({ to }) => to === email)!.pin;
  const { token, tokenId } = (await ask("", checkPin, { email, pin })).data!.checkPinCode;
  const answer = await fetch(`${base}/session`, {
    method: "POST",
    body: JSON.stringify({ email, password: token, uid: tokenId, credential: "Token", transport: "headers" }),
  });
  return { token: token as string, session: answer.headers.get("Set-Authorization")! };
}

test("only members see an organisation's data, and only admins its administration", async () => {
  const trackers = "query($org: Uuid!) { trackers(org: $org) { name } }";
  const { session } = await signIn("member@demo.test");
  const admin = (await signIn("admin@demo.test")).session;
  const answers = {
    "nobody, user data": await ask("", trackers, { org: willow }),
    "member, own org": await ask(session, trackers, { org: willow }),
    "member, other org": await ask(session, trackers, { org: harbour }),
    "member, administration": await ask(session, trackers, { org: willow }, "admin"),
    "admin, administration": await ask(admin, trackers, { org: willow }, "admin"),
    "admin, where only a member": await ask(admin, trackers, { org: harbour }, "admin"),
  };
  // A refusal may leave `data` or the field null, and both count as nothing received. An empty
  // list would count as received, since an array is truthy.
  const gotData = Object.entries(answers).filter(([, { data }]) => data?.trackers);
  expect(gotData.map(([who]) => who)).toEqual(["member, own org", "admin, administration"]);
});

test("members get the addresses and numbers of coaches alone, and coaches those of all", async () => {
  const find = `query($org: Uuid!) { users(org: $org, query: "all users") { entries { email mobile } } }`;
  const whose = async (email: string) => {
    const { session } = await signIn(email);
    const { entries } = (await ask(session, find, { org: willow })).data!.users as unknown as {
      entries: { email: string | null; mobile: string | null }[];
    };
    // Gives the address, else the number, else nothing: flatMap flattens the empty array away, so
    // somebody with neither leaves no trace.
    return entries.flatMap(({ email, mobile }) => email ?? mobile ?? []);
  };
  const known = await whose("member@demo.test");
  expect(known).toEqual(expect.arrayContaining(["member@demo.test", "trainer@demo.test"]));
  expect(known).not.toContain("amelie.laurent@example.org");
  // The counterpart to the check above: the coach does see this client, so the member's list lacks
  // them by rule and not because the seeds do.
  expect(await whose("trainer@demo.test")).toContain("amelie.laurent@example.org");
});

test("to name somebody as a relative opens nobody's details; whoever recorded a child keeps them", async () => {
  const { session } = await signIn("member@demo.test");
  // Runs one mutation on one person and gives the first error's message or else the `result`.
  // Object.values spares knowing the operation's name.
  const write = async (operation: string, id: string) => {
    const { data, errors } = await ask(session, `mutation($org: Uuid!, $id: Uuid!) { ${operation} }`, {
      org: willow,
      id,
    });
    return errors?.[0]?.message ?? Object.values(data!)[0]!.result;
  };
  const number = 'updateRelatedUser(org: $org, id: $id, mobile: "+49 1", relation: "child") { result }';
  const other = idOf("amelie.laurent@example.org");
  expect(sandbox.platform.people.get(other)).toBeDefined();
  expect(await write('createRelation(org: $org, toId: $id, relation: "child") { result }', other)).toBe(true);
  // The relation was accepted a line ago, yet it gives no right to write. The search below shows
  // that it gives no right to read either: the person is found, with a null address.
  expect(await write(number, other)).toContain("keeps their own details");
  const find = "query($ids: [Uuid!]!) { findUserById(idList: $ids) { email } }";
  const { findUserById } = (await ask(session, find, { ids: [other] })).data as never;
  expect(findUserById).toEqual([{ email: null }]);

  const child = idOf("emil.berger@example.org");
  // The same mutation goes through for this child until the child has signed in; from then on it
  // is refused as well.
  expect(await write(number, child)).toBe(true);
  await signIn("emil.berger@example.org");
  expect(await write(number, child)).toContain("keeps their own details");
});

test("a device's push messages go to whoever has signed in there last", async () => {
  const register = `mutation($token: String!) { registerDevice(recordId: "new", deviceToken: $token, deviceId: "any",
    deviceType: "ios", appVersion: "3", browser: "", brand: "", platformOsFamily: "", platformOsVersion: "") }`;
  const isHere = (personId: string) => {
    const own = [...sandbox.platform.devices.values()].filter((device) => device.personId === personId);
    return own.some(({ deviceToken }) => deviceToken === "tablet");
  };
  // The same device token for two people in turn. After the second round the trainer alone holds
  // it, so registering took it away from the member.
  for (const [email, personId] of [
    ["member@demo.test", member],
    ["trainer@demo.test", trainer],
  ] as const) {
    await ask((await signIn(email)).session, register, { token: "tablet" });
    expect([member, trainer].filter(isHere)).toEqual([personId]);
  }
});

test("members write only where their groups may", async () => {
  const write = async (email: string, handle: string) => {
    const { session } = await signIn(email);
    // Lanes come from the last organisation while the mutation names `willow`, so this depends on
    // willow being last in the list.
    const lane = sandbox.platform.orgs.at(-1)!.records.swimlanes.find((record) => record.handle === handle)!;
    const create =
      'mutation($org: Uuid!, $lane: Uuid!) { createSwimlaneDispatch(org: $org, swimlaneId: $lane, body: "Hi") { result } }';
    return (await ask(session, create, { org: willow, lane: lane.id })).errors === undefined;
  };
  expect(await write("member@demo.test", "wins")).toBe(true);
  expect(await write("member@demo.test", "news")).toBe(false);
  expect(await write("trainer@demo.test", "news")).toBe(true);

  const { session } = await signIn("member@demo.test");
  const { dispatches, records } = sandbox.platform.orgs.at(-1)!;
  const own = dispatches.between(undefined, undefined, member).find(({ authorId }) => authorId === member)!;
  const news = records.swimlanes.find(({ handle }) => handle === "news")!.id;
  // Covers the detour: a post that the member wrote must not get into `news` by being moved there,
  // when creating one there is refused.
  const move =
    "mutation($org: Uuid!, $id: String!, $news: Uuid!) { updateSwimlaneDispatch(org: $org, id: $id, swimlaneId: $news) { result } }";
  expect((await ask(session, move, { org: willow, id: own.id, news })).errors).toBeDefined();
});

test("members open a managed channel for themselves, its coach for others", async () => {
  const support = sandbox.platform.orgs.at(-1)!.records.managedChannels[0]!.id;
  const open =
    "mutation($org: Uuid!, $channelId: Uuid!, $userId: Uuid!) { initiateManagedChannel(org: $org, channelId: $channelId, userId: $userId) { id } }";
  const opens = async (email: string, userId: string) => {
    const { session } = await signIn(email);
    return (await ask(session, open, { org: willow, channelId: support, userId })).errors === undefined;
  };
  expect(await opens("member@demo.test", trainer)).toBe(false);
  expect(await opens("trainer@demo.test", member)).toBe(true);
});

test("a rule puts what it waits for into the coach's inbox, and runs its triggers", async () => {
  const { records, inbox } = sandbox.platform.orgs.find(({ id }) => id === willow)!;
  const rule = records.rules.find(({ handle }) => handle === "lowMood")!;
  const trigger = newRecordOf("triggers", {
    status: "active",
    triggerKind: "workflow",
    triggerId: rule.id,
  });
  records.triggers.push(trigger);
  const mood = records.trackers.find(({ handle }) => handle === "mood")!.id;
  const { session } = await signIn("member@demo.test");
  const create =
    "mutation($org: Uuid!, $me: Uuid!, $mood: Uuid!, $data: String) { createUserDispatch(org: $org, userId: $me, trackerId: $mood, data: $data) { id } }";
  // Remembers the length of the inbox and looks only at what was added behind it, so seeded low
  // moods do not count. Undefined means that the trainer got nothing.
  const received = async (data: string) => {
    const before = inbox.length;
    await ask(session, create, { org: willow, me: member, mood, data });
    return inbox.slice(before).find(({ userId }) => userId === trainer)?.name;
  };
  // The 4 goes first: it misses the rule's scope, and `runPrior` has to be checked while still
  // unset, because the matching 1 sets it.
  expect(await received('{"mood":4}')).toBeUndefined();
  expect(trigger.runPrior).toBeUndefined();
  expect(await received('{"mood":1}')).toBe("Low mood");
  expect(trigger.runPrior).toBeDefined();
});

test("an entry offers the choices whose conditions hold, and is called something without a template", async () => {
  const { records, inbox } = sandbox.platform.orgs.find(({ id }) => id === willow)!;
  const rule = records.rules.find(({ handle }) => handle === "lowMood")!;
  // Each condition is also the label of its path, so the labels that come back tell which ones
  // held. For a mood of 1, `<= 2` holds, `> 2` and `is '5'` do not; the path without a condition
  // is offered regardless.
  const conditions = [
    undefined,
    "values.mood <= 2",
    "values.mood > 2",
    "values.mood is '5'",
    "user is admin",
  ];
  const paths = conditions.map((condition) => ({ label: condition ?? "always", condition }));
  rule.body = JSON.stringify({ start: { step: { template: "", paths } } });
  const { session } = await signIn("member@demo.test");
  // The data is JSON inside a GraphQL string inside a TypeScript string: `\\"` here is `\"` in the
  // document and a plain quote in the data.
  const create =
    'mutation($org: Uuid!, $me: Uuid!, $mood: Uuid!) { createUserDispatch(org: $org, userId: $me, trackerId: $mood, data: "{\\"mood\\":1}") { id } }';
  await ask(session, create, { org: willow, me: member, mood: rule.triggerMatch });
  const entry = inbox.findLast(({ userId }) => userId === trainer)!;
  expect(entry.title).toBe("Mia: Look after low moods");
  const read = "query($org: Uuid!, $query: String!) { readInbox(org: $org, query: $query) { stepBody } }";
  const coach = (await signIn("trainer@demo.test")).session;
  const { data } = await ask(coach, read, { org: willow, query: `id:${entry.id}` });
  const [{ stepBody }] = data!.readInbox as unknown as [{ stepBody: string }];
  expect(JSON.parse(stepBody).paths.map(({ label }: { label: string }) => label)).toEqual([
    "always",
    "values.mood <= 2",
    "user is admin",
  ]);
});

test("what one coach has begun with, nobody else's inbox offers anew", async () => {
  const { inbox } = sandbox.platform.orgs.find(({ id }) => id === willow)!;
  const entry = inbox.find(({ userId, name }) => userId === trainer && name === "Low mood")!;
  const others = inbox.filter(({ ruleInstanceId }) => ruleInstanceId === entry.ruleInstanceId);
  // A copy of another entry from the same run of the rule, marked as deleted. It is added after
  // `others` was filtered, so it is checked apart: advancing must not bring it back.
  const removed = { ...others.find((other) => other !== entry)!, id: idOf("removed"), status: "deleted" };
  inbox.push(removed);
  const { session } = await signIn("trainer@demo.test");
  const advance =
    'mutation($org: Uuid!, $id: Uuid!) { advanceInboxStep(org: $org, id: $id, from: "start", to: "watched") { result } }';
  await ask(session, advance, { org: willow, id: entry.id });
  // Guards the next line, which would prove nothing about other inboxes if the trainer's entry
  // stood alone. `Watching` is the name of the step `watched`.
  expect(others.length).toBeGreaterThan(1);
  expect(new Set(others.map(({ name }) => name))).toEqual(new Set(["Watching"]));
  expect(removed.status).toBe("deleted");
});

test("a coach books nobody at a time at which they talk to somebody else", async () => {
  const { dispatches } = sandbox.platform.orgs.find(({ id }) => id === willow)!;
  // Borrows the exact times of a talk that the trainer has with somebody other than the member, so
  // the new booking overlaps it completely.
  const { startTime, endTime } = dispatches
    .between(undefined, undefined)
    .find(
      ({ authorId, userId, actions }) =>
        authorId === trainer && userId !== member && actions[0]?.event === "participant",
    )!;
  const { session } = await signIn("trainer@demo.test");
  const book =
    'mutation($org: Uuid!, $user: Uuid!, $startTime: DateTime, $endTime: DateTime) { createUserDispatch(org: $org, userId: $user, startTime: $startTime, endTime: $endTime, data: "{\\"video\\":\\"room\\"}") { result } }';
  const answer = await ask(session, book, { org: willow, user: member, startTime, endTime });
  expect(answer.data).toEqual({ createUserDispatch: { result: false } });
});

test("a PIN works once and allows five slips", async () => {
  const email = "member@demo.test";
  const send = () =>
    ask("", "mutation($email: String!) { sendPinCode(email: $email, sendVia: Both) }", { email });
  const check = async (pin: string) => (await ask("", checkPin, { email, pin })).data!.checkPinCode.result;
  await send();
  const first = sandbox.platform.pins.get(email)!.digits;
  // The elements are awaited from left to right, so the first check uses the PIN up before the
  // second tries it again.
  expect([await check(first), await check(first)]).toEqual([true, false]);
  await send();
  const second = sandbox.platform.pins.get(email)!.digits;
  const wrong = second === "000000" ? "111111" : "000000";
  for (let slip = 0; slip < 5; slip += 1) expect(await check(wrong)).toBe(false);
  // After five wrong tries even the right PIN fails, though it was never used.
  expect(await check(second)).toBe(false);
});

test("a number given before signing in gets no PIN until the owner of the address has signed in", async () => {
  const email = "nomobile@demo.test";
  // Both fields stand in one document because GraphQL runs the fields of a mutation one after the
  // other: the number is dealt with before the PIN goes out.
  const add =
    'mutation($id: Uuid!) { updateUserMobile(id: $id, mobile: "+49 151 99999999") { result } sendPinCode(email: "nomobile@demo.test", sendVia: Both) }';
  const channels = () => sandbox.platform.outbox.map(({ via }) => via);
  await ask("", add, { id: idOf(email) });
  expect(channels()).toEqual(["email"]);
  await signIn(email);
  // Empties the array in place, so the server's own reference sees it too and the next check
  // counts new messages only.
  sandbox.platform.outbox.length = 0;
  await ask("", add, { id: idOf(email) });
  expect(channels()).toEqual(["email", "sms"]);
  expect(sandbox.platform.outbox[1]!.to).toBe("+49 151 99999999");
});

test("a blocked person gets no PIN, and an operation without an answer says so", async () => {
  const blocked = await ask("", 'mutation { sendPinCode(email: "blocked@demo.test", sendVia: Both) }');
  expect(blocked.data).toEqual({ sendPinCode: false });
  const { session } = await signIn("admin@demo.test");
  const query = "query($org: Uuid!) { meetingRooms(org: $org) { id } }";
  const call = await ask(session, query, { org: willow }, "system");
  expect(call.errors![0]!.message).toContain("not available yet");
});

test("storage takes a file in parts when every request is signed, and refuses a forged one", async () => {
  const { session } = await signIn("member@demo.test");
  // The announced length is that of both parts together: 6 for `hello ` with its space and 5 for
  // `world`.
  const grantDocument =
    'mutation($org: Uuid!) { requestUploadGrant(org: $org, fileName: "my-notes.txt", contentLength: 11, contentType: "text/plain") { id key bucket region awsKey } }';
  const grant = (await ask(session, grantDocument, { org: willow })).data!.requestUploadGrant;
  const path = `/storage/${grant.bucket}/${grant.key}/my-notes.txt`;
  // Signing needs the compact form of the time, without hyphens, colons and milliseconds; its
  // first eight characters are the day used in the scope.
  const dateStamp = new Date().toISOString().replace(/[-:]|\.\d+/g, "");
  const scope = `${dateStamp.slice(0, 8)}/${grant.region}/s3/aws4_request`;

  // Signs and sends one request by AWS Signature Version 4. The string to sign is built here, but
  // the sandbox signs it, so no secret key is needed on this side. `sentQuery` is normally the
  // signed query; passing another makes a request whose signature does not fit.
  async function send(method: string, query: string, body = "", sentQuery = query) {
    const headers = `host:localhost:${sandbox.port}\nx-amz-date:${dateStamp}\n`;
    // `headers` ends with a line break and join adds another, which gives the blank line that the
    // canonical form requires. `UNSIGNED-PAYLOAD` leaves the body out of the signature. Order and
    // spelling must match what the storage rebuilds from the request, or the hashes differ.
    const canonical = [method, path, query, headers, "host;x-amz-date", "UNSIGNED-PAYLOAD"].join("\n");
    const hash = createHash("sha256").update(canonical).digest("hex");
    const request = ["AWS4-HMAC-SHA256", dateStamp, scope, hash].join("\n");
    const signed = await ask(
      session,
      "mutation($org: Uuid!, $dateStamp: String!, $request: String!, $grantId: String!) { uploadSignRequest(org: $org, dateStamp: $dateStamp, request: $request, grantId: $grantId) { signature error } }",
      { org: willow, dateStamp, request, grantId: grant.id },
    );
    const { signature } = signed.data!.uploadSignRequest;
    return fetch(`${base}${path}?${sentQuery}`, {
      method,
      body: body || undefined,
      headers: {
        "x-amz-date": dateStamp,
        Authorization: `AWS4-HMAC-SHA256 Credential=${grant.awsKey}/${scope}, SignedHeaders=host;x-amz-date, Signature=${signature}`,
      },
    });
  }

  const uploadId = /<UploadId>(.+)<\/UploadId>/.exec(await (await send("POST", "uploads=")).text())![1];
  // Part numbers begin at 1, hence `index + 1`. The ETag is the part's MD5 in hex, and the quotes
  // belong to it.
  for (const [index, part] of ["hello ", "world"].entries()) {
    const answer = await send("PUT", `partNumber=${index + 1}&uploadId=${uploadId}`, part);
    expect(answer.headers.get("ETag")).toBe(`"${createHash("md5").update(part).digest("hex")}"`);
  }
  // Signed for part 1 but sent as part 2. Had it been stored in place of that part, the file read
  // at the end would be `hello evil`.
  const forged = await send(
    "PUT",
    `partNumber=1&uploadId=${uploadId}`,
    "evil",
    `partNumber=2&uploadId=${uploadId}`,
  );
  expect(forged.status).toBe(403);
  const complete =
    "<CompleteMultipartUpload><Part><PartNumber>1</PartNumber></Part><Part><PartNumber>2</PartNumber></Part></CompleteMultipartUpload>";
  expect((await send("POST", `uploadId=${uploadId}`, complete)).status).toBe(200);
  const record = await ask(
    session,
    "query($org: Uuid!, $id: String!) { attachment(org: $org, id: $id) { url } }",
    { org: willow, id: grant.id },
  );
  expect(await (await fetch(record.data!.attachment.url!)).text()).toBe("hello world");
});

test("a chat message reaches everybody in the channel and nobody else", async () => {
  // Listens for messages before waiting for the connection to open, so none can slip by in
  // between. Events other than chat are ignored.
  const connect = async (email: string) => {
    const { token } = await signIn(email);
    const socket = new WebSocket(
      `ws://localhost:${sandbox.asyncPort}/user/${idOf(email)}/connect?token=${token}`,
    );
    const texts: string[] = [];
    socket.on("message", (data) => {
      const event = JSON.parse(String(data));
      if (event.event === "lumaro.chat") texts.push(event.payload.body);
    });
    await new Promise((resolve) => socket.on("open", resolve));
    return { token, texts };
  };
  const people = await Promise.all(["member@demo.test", "trainer@demo.test", "admin@demo.test"].map(connect));
  // The channel's id follows from the ids of its two people, and XOR gives the same whichever
  // comes first. The admin is neither of them.
  const channelUid = xorIds(member, trainer);
  const send = (token: string, text: string) =>
    fetch(`http://localhost:${sandbox.asyncPort}/channel?token=${token}`, {
      method: "POST",
      body: JSON.stringify({ channelUid, data: { text }, data_schema: "text.json" }),
    });
  expect((await send(people[2]!.token, "intruder")).status).toBe(403);
  expect((await send(people[0]!.token, "hello")).status).toBe(200);
  // Delivery over the sockets may lag behind the HTTP answer, so this polls. The sender gets their
  // own message too. `intruder` was sent first and would show up in these lists had it gone
  // through.
  await expect.poll(() => people.map(({ texts }) => texts)).toEqual([["hello"], ["hello"], []]);
});

test("connections that make no sense are cut and leave the platform running", async () => {
  const connect = (path: string) => new WebSocket(`ws://localhost:${sandbox.asyncPort}${path}`);
  const refused = connect("//");
  expect(String(await new Promise((resolve) => refused.on("error", resolve)))).toContain("401");

  const { meetings } = sandbox.platform;
  const token = meetings.createToken(willow, meetings.createRoom(willow, "Call"), member);
  const guest = connect(`/meeting?token=${token}`);
  guest.on("open", () => guest.send("not a request"));
  // Passes once the connection is cut; if that never happens, the test runs into its time limit.
  await new Promise((resolve) => guest.on("close", resolve));
});

test("a fault hits as many requests as asked for", async () => {
  await fetch(`${base}/sandbox/faults`, {
    method: "POST",
    body: JSON.stringify({ match: "checkSession", status: 503, times: 2 }),
  });
  const statuses = [];
  // One request more than the fault was asked to hit: the third shows that it is used up.
  for (let count = 0; count < 3; count += 1) {
    const body = JSON.stringify({ query: "{ checkSession { status } }" });
    statuses.push((await fetch(`${base}/user/graphql`, { method: "POST", body })).status);
  }
  expect(statuses).toEqual([503, 503, 200]);
});

test("a build that takes the client's files away ends no server", async () => {
  const site = createServer(serveFrom("no such folder"));
  await new Promise<void>((resolve) => site.listen(0, resolve));
  const address = `http://localhost:${(site.address() as AddressInfo).port}/`;
  // The second request shows that the first, with no folder to read from, did not bring the server
  // down.
  expect([(await fetch(address)).status, (await fetch(address)).status]).toEqual([503, 503]);
  site.close();
});
