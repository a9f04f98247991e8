/** The platform on one machine: what the client reaches at its REST, GraphQL, storage and async addresses. */
import { readFileSync } from "node:fs";
import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import { handleAsync, LiveConnections } from "./async";
import { calendarFeed } from "./calendarFeed";
import { Faults } from "./faults";
import { accountOperations, openOperations } from "./graphql/accountOperations";
import { adminOperations } from "./graphql/admin/adminOperations";
import { mayAsk } from "./graphql/admin/mayAsk";
import { attachmentOperations } from "./graphql/attachmentOperations";
import { Caller } from "./graphql/Caller";
import { callOperations } from "./graphql/callOperations";
import { chatOperations } from "./graphql/chatOperations";
import { dispatchOperations } from "./graphql/dispatchOperations";
import { type Endpoint, graphqlEndpoint } from "./graphql/endpoint";
import { inboxOperations } from "./graphql/inboxOperations";
import { orgOperations } from "./graphql/orgOperations";
import { paymentOperations } from "./graphql/paymentOperations";
import { peopleOperations } from "./graphql/peopleOperations";
import { programOperations } from "./graphql/programOperations";
import { scheduleOperations } from "./graphql/scheduleOperations";
import { outsidePage } from "./outsidePages";
import { Platform } from "./Platform";
import { lookUpAddress } from "./places";
import { drawPortrait } from "./portraits";
import { handleSession, signedInPerson } from "./sessions";
import { handleStorage } from "./storage";
import { traits } from "./traits";

export type SandboxOptions = {
  port?: number;
  asyncPort?: number;
  /** Answers every request that is not the platform's: the client's own pages. */
  fallback?: (request: IncomingMessage, response: ServerResponse) => void;
  /** Hosts of other pages that may ask, as `zentor.example`. */
  origins?: readonly string[];
  people?: number;
  dispatches?: number;
  /** The demo's coach answers to chat messages. */
  coach?: boolean;
  /** Prints no PINs. */
  quiet?: boolean;
};

export type Sandbox = {
  platform: Platform;
  /** The ports in use; whoever asks for port 0 gets a free one. */
  port: number;
  asyncPort: number;
  reset(): void;
  close(): Promise<void>;
};

const platformPaths =
  /^\/(session$|(user|admin|system)\/graphql$|profile(-large)?\/|storage\/|api\/v1\/|sandbox\/)/;
const largestBody = 200 * 1024 * 1024;

async function readBody(request: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = [];
  let length = 0;
  for await (const chunk of request) {
    length += chunk.length;
    if (length > largestBody) throw new Error("The body is too large");
    chunks.push(chunk);
  }
  return Buffer.concat(chunks);
}

/** Clients served from another port of this machine may ask, with their cookies, by whichever name they call it. */
function allowOrigin(request: IncomingMessage, response: ServerResponse, others: readonly string[]): void {
  const { origin, host = "" } = request.headers;
  const asked = host.replace(/:\d+$/, "");
  const page = origin?.replace(/^https?:\/\/|:\d+$/g, "") ?? "";
  if (!origin || !["localhost", "127.0.0.1", asked, ...others].includes(page)) return;
  response.setHeader("Access-Control-Allow-Origin", origin);
  response.setHeader("Access-Control-Allow-Credentials", "true");
  response.setHeader("Access-Control-Expose-Headers", "Set-Authorization, Set-Refresh-Token, ETag");
  response.setHeader("Access-Control-Allow-Methods", "GET, POST, PUT, DELETE");
  response.setHeader(
    "Access-Control-Allow-Headers",
    request.headers["access-control-request-headers"] ?? "*",
  );
  response.setHeader("Access-Control-Max-Age", "600");
  response.setHeader("Vary", "Origin");
}

function answerJson(response: ServerResponse, status: number, body: unknown): void {
  response.writeHead(status, { "Content-Type": "application/json; charset=utf-8" }).end(JSON.stringify(body));
}

function listen(server: Server, port: number): Promise<void> {
  return new Promise((resolve, reject) => {
    server.once("error", reject);
    server.listen(port, resolve);
  });
}

function portOf(server: Server): number {
  return (server.address() as AddressInfo).port;
}

export async function startSandbox(options: SandboxOptions = {}): Promise<Sandbox> {
  const { port = 8080, asyncPort = 8090, fallback, origins = [], people, dispatches, coach, quiet } = options;
  const platform = new Platform({ people, dispatches }, quiet ? () => {} : (text) => console.log(text));
  const live = new LiveConnections(platform, coach);
  const faults = new Faults();

  const endpoints: Record<string, Endpoint> = {
    "/user/graphql": graphqlEndpoint({
      schema: "user",
      open: openOperations,
      operations: {
        ...accountOperations,
        ...attachmentOperations,
        ...callOperations,
        ...chatOperations,
        ...dispatchOperations,
        ...inboxOperations,
        ...orgOperations,
        ...paymentOperations,
        ...peopleOperations,
        ...programOperations,
        ...scheduleOperations,
      },
    }),
    "/admin/graphql": graphqlEndpoint({
      schema: "admin",
      mayAsk,
      openFromAbove: ["org", "orgChildren", "orgStats", "orgDashboard"],
      operations: adminOperations,
    }),
    "/system/graphql": graphqlEndpoint({ schema: "admin", mayAsk, operations: {} }),
  };

  /** What is read by its address alone. */
  const texts: { path: RegExp; type: string; read(name: string, url: URL): string | undefined }[] = [
    {
      path: /^\/profile[^/]*\/([^/]+)/,
      type: "text/plain",
      read(id) {
        const person = platform.people.get(id);
        return person && (person.image ?? drawPortrait(person));
      },
    },
    {
      path: /^\/api\/v1\/proxy\/get\.json$/,
      type: "text/html",
      read: (_, url) => outsidePage(url.searchParams.get("destination") ?? ""),
    },
    {
      path: /^\/api\/v1\/calendar\/(.+)\.ics$/,
      type: "text/calendar",
      read: (id) => calendarFeed(platform, id),
    },
    {
      path: /^\/api\/v1\/places\/(.+)$/,
      type: "application/json",
      read: (ip) => JSON.stringify(lookUpAddress(ip)),
    },
  ];

  function reset(): void {
    live.closeAll();
    faults.clear();
    platform.reset();
  }

  function handleControls(path: string, request: IncomingMessage, body: Buffer, response: ServerResponse) {
    if (path === "/sandbox/outbox") return answerJson(response, 200, platform.outbox);
    if (path === "/sandbox/card-form.js") {
      response
        .writeHead(200, { "Content-Type": "text/javascript; charset=utf-8" })
        .end(readFileSync(new URL("card-form.js", import.meta.url)));
      return;
    }
    if (request.method !== "POST") return answerJson(response, 405, { error: "Send a POST request" });
    if (path === "/sandbox/reset") reset();
    else if (path === "/sandbox/faults") {
      const fault = JSON.parse(body.toString());
      if (fault.socket === "close") live.closeAll();
      if (fault.sessions === "end" || fault.signIns === "end") platform.sessions.clear();
      if (fault.signIns === "end") platform.signInTokens.clear();
      if (fault.match) faults.add(fault);
    } else return answerJson(response, 404, { error: "Not found" });
    answerJson(response, 200, { result: true });
  }

  async function handle(request: IncomingMessage, body: Buffer, response: ServerResponse) {
    const url = new URL(request.url ?? "/", "http://sandbox");
    const path = url.pathname;
    if (path.startsWith("/sandbox/")) return handleControls(path, request, body, response);
    if (path === "/session") return handleSession(platform, request, body, response);
    if (path.startsWith("/storage/")) return handleStorage(platform, request, body, response);
    const text = texts.find((each) => each.path.test(path));
    if (text) {
      const answer = text.read(decodeURIComponent(text.path.exec(path)![1] ?? ""), url);
      response.writeHead(answer === undefined ? 404 : 200, { "Content-Type": `${text.type}; charset=utf-8` });
      response.end(answer);
      return;
    }
    const endpoint = endpoints[path];
    if (!endpoint) return answerJson(response, 404, { error: "Not found" });
    if (request.method !== "POST") return answerJson(response, 405, { error: "Send a POST request" });
    const origin = `http://${request.headers.host ?? `localhost:${port}`}`;
    const person = signedInPerson(platform, request);
    const answer = await endpoint(body, new Caller(platform, origin, person));
    if (traits.has("counts") && person && body.includes("channelsUnread"))
      live.send([person.id], { event: "app.system.counts" });
    answerJson(response, answer.status, answer.body);
  }

  /** What both servers do around each of their requests. */
  function serve(answer: (request: IncomingMessage, body: Buffer, response: ServerResponse) => unknown) {
    return async (request: IncomingMessage, response: ServerResponse): Promise<void> => {
      allowOrigin(request, response, origins);
      if (request.method === "OPTIONS") {
        response.writeHead(204).end();
        return;
      }
      try {
        const body = await readBody(request);
        const isControl = request.url?.startsWith("/sandbox/");
        if (!isControl && (await faults.apply(`${request.method} ${request.url}`, body, response))) return;
        await answer(request, body, response);
      } catch (error) {
        if (!quiet) console.error(`${request.method} ${request.url} failed:`, error);
        if (!response.headersSent) answerJson(response, 500, { errors: [{ message: "The sandbox failed" }] });
      }
    };
  }

  const servePlatform = serve(handle);
  const server = createServer((request, response) => {
    const path = (request.url ?? "/").split("?")[0]!;
    if (platformPaths.test(path)) return servePlatform(request, response);
    if (fallback) return fallback(request, response);
    answerJson(response, 404, { error: "Not found" });
  });
  const asyncServer = createServer(
    serve((request, body, response) => handleAsync(platform, live, request, body, response)),
  );
  live.attach(asyncServer);
  await Promise.all([listen(server, port), listen(asyncServer, asyncPort)]);

  return {
    platform,
    port: portOf(server),
    asyncPort: portOf(asyncServer),
    reset,
    async close() {
      live.closeAll();
      const servers = [server, asyncServer];
      for (const each of servers) each.closeAllConnections();
      await Promise.all(servers.map((each) => new Promise((resolve) => each.close(resolve))));
    },
  };
}
