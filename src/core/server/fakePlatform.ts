import { vi } from "vitest";
// Loaded beforehand: in a test whose timers stand still, the loading of code does too.
import "./GraphEndpoint";

export type FakeRequest = {
  url: string;
  method: string;
  operation: string;
  // biome-ignore lint/suspicious/noExplicitAny: tests know what they sent
  variables: any;
  /** What else was sent. */
  extensions?: object;
  headers: Record<string, string>;
  credentials?: string;
  signal?: AbortSignal | null;
};

type Answer = object | ((request: FakeRequest) => unknown);

/**
 * Stands in for the platform at the network edge of a test. Answers are given by the name of the GraphQL
 * operation, or by method and path ("POST /session"); an answer can be data, a Response, or a function.
 */
export function fakePlatform(answers: Record<string, Answer>) {
  const requests: FakeRequest[] = [];
  const platform = {
    requests,
    answers,
    named: (operation: string) => requests.filter((request) => request.operation === operation),
  };
  vi.stubGlobal("fetch", async (url: string, init: RequestInit = {}) => {
    const method = init.method ?? "GET";
    const isGraph = url.endsWith("/graphql");
    const body = init.body ? JSON.parse(String(init.body)) : {};
    const request: FakeRequest = {
      url,
      method,
      operation: isGraph ? body.operationName : `${method} ${new URL(url).pathname}`,
      variables: isGraph ? body.variables : body,
      extensions: isGraph ? body.extensions : undefined,
      headers: Object.fromEntries(new Headers(init.headers)),
      credentials: init.credentials,
      signal: init.signal,
    };
    requests.push(request);
    const known = platform.answers[request.operation];
    if (!known) throw new TypeError(`Nothing answers ${request.operation}`);
    const answer = typeof known === "function" ? await known(request) : known;
    if (answer instanceof Response) return answer;
    return Response.json(isGraph ? { data: answer } : answer);
  });
  return platform;
}
