import { beforeEach, expect, test, vi } from "vitest";
import { currentSession } from "../../core/server/currentSession";
import { Platform } from "../../core/support/platform/Platform";
import { LocalStore } from "../../core/support/storage/LocalStore";
import { StorageKeys } from "../../core/support/storage/StorageKeys";
import { LoginFlow } from "./LoginFlow";

/** Answers of the platform by the name of the GraphQL field asked for, or "session" for the REST sign-in. */
let answers: Record<string, unknown>;
let asked: { name: string; body: { variables?: Record<string, unknown> } }[];

async function platform(address: string | URL | Request, init?: RequestInit): Promise<Response> {
  const body = JSON.parse(String(init?.body ?? "{}"));
  const name = String(address).endsWith("/session") ? "session" : (body.operationName ?? "");
  asked.push({ name, body });
  const answer = answers[name];
  if (answer === undefined) throw new TypeError("Failed to fetch");
  if (answer instanceof Response) return answer;
  return Response.json({ data: { [name]: answer } });
}

const session = (status: boolean) => ({ message: "", status, statusCode: status ? 200 : 401 });

function startFlow() {
  const flow = new LoginFlow();
  const steps: string[] = [];
  flow.start(({ to }) => steps.push(to));
  const reaches = (state: string) => vi.waitFor(() => expect(flow.getMachine()?.state).toBe(state));
  return { flow, steps, reaches };
}

beforeEach(() => {
  Platform.initialize("mobile");
  window.localStorage.clear();
  currentSession.take("left");
  answers = {};
  asked = [];
  vi.stubGlobal("fetch", platform);
});

test("without a stored sign-in the person is asked for an address at once", () => {
  const { steps } = startFlow();
  expect(steps).toEqual(["session", "$session", "email"]);
  expect(asked).toEqual([]);
});

test.each([
  ["a member", { id: "u", disposition: "Existing", mobileStatus: "Verified" }, "request", false],
  [
    "a member without a mobile",
    { id: "u", disposition: "Existing", mobileStatus: "Pending" },
    "enterMobile",
    false,
  ],
  ["somebody new", { disposition: "Create" }, "profile", true],
  ["a blocked person", { disposition: "Blocked" }, "blocked", true],
  ["an unknown answer", { disposition: "Sleeping" }, "errorInput", false],
  ["no answer", null, "errorInput", false],
])("the address of %s", async (_who, status, state, isNew) => {
  answers.checkStatus = status;
  const { flow, reaches } = startFlow();
  flow.submitEmail("a@b.test");
  await reaches(state);
  expect(flow.newUser).toBe(isNew);
});

test("an address that nobody has and that lacks its end makes no account", async () => {
  answers.checkStatus = { disposition: "Create" };
  const { flow, steps } = startFlow();
  flow.submitEmail("ann@gmail,com");
  await vi.waitFor(() => expect(steps.slice(-2)).toEqual(["$email", "email"]));
});

test("a second press while the server is asked sends nothing", async () => {
  answers.checkStatus = { disposition: "Existing" };
  const { flow, reaches } = startFlow();
  flow.submitEmail("a@b.test");
  flow.submitEmail("a@b.test");
  await reaches("request");
  expect(asked).toHaveLength(1);
});

test("a wrong PIN can be corrected, and only the right one is kept", async () => {
  answers = { checkStatus: { disposition: "Existing" }, sendPinCode: true, checkPinCode: { result: false } };
  const { flow, reaches } = startFlow();
  flow.submitEmail("a@b.test");
  await reaches("request");
  flow.submitRequest("a@b.test");
  await reaches("code");
  flow.submitCode("a@b.test", "12 34-56");
  await reaches("codeWrong");
  expect(asked.at(-1)?.body.variables?.pin).toBe("123456");
  expect(LocalStore.Instance.getGlobalItem(StorageKeys.tokenHash)).toBe("");

  answers.checkPinCode = { result: true, token: "T", tokenId: "I" };
  flow.submitCode("a@b.test", "654321");
  await reaches("login");
  expect(LocalStore.Instance.getGlobalItem(StorageKeys.tokenHash)).toBe("T");
});

test.each([
  ["refused", false, "Create", "confirm"],
  ["made", true, "Create", "request"],
  ["made, though the answer got lost", undefined, "Existing", "request"],
])("an account that is %s", async (_outcome, reply, disposition, state) => {
  answers = { checkStatus: { disposition: "Create" }, createUser: reply };
  const { flow, reaches } = startFlow();
  flow.submitEmail("a@b.test");
  await reaches("profile");
  flow.getMachine()?.fire("profileConfirm");
  answers.checkStatus = { disposition };
  flow.submitProfile("a@b.test", "Ann", "Lee", "Ann Lee", "+1 202 555 0100");
  await reaches(state);
});

test("a refused mobile number is asked for again, whoever skips it goes on to the PIN", async () => {
  answers = {
    checkStatus: { id: "u", disposition: "Existing", mobileStatus: "Pending" },
    updateUserMobile: { result: false },
  };
  const { flow, steps, reaches } = startFlow();
  flow.submitEmail("a@b.test");
  await reaches("enterMobile");
  flow.updateUserMobile("12");
  await vi.waitFor(() => expect(steps.slice(-2)).toEqual(["$enterMobile", "enterMobile"]));
  flow.updateUserMobile("");
  await reaches("request");
});

test.each([
  ["no server", {}, "errorNetwork"],
  ["a valid session", { checkSession: session(true) }, "load"],
  [
    "a refused sign-in",
    { checkSession: session(false), session: new Response("{}", { status: 401 }) },
    "load",
  ],
])("a stored sign-in meets %s", async (_what, reply, state) => {
  currentSession.take({ entered: "a@b.test" });
  answers = reply;
  await startFlow().reaches(state);
});

test("a session that can't load because the sign-in was refused leads back to the address", async () => {
  currentSession.take({ entered: "a@b.test" });
  answers = { checkSession: session(false), session: new Response("{}", { status: 401 }) };
  const { flow, reaches } = startFlow();
  await reaches("load");
  expect(currentSession.state.at).toBe("ended");
  flow.submitLoad();
  await reaches("email");
});
