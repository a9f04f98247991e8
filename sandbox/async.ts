/** The async server: chat messages and read positions over REST, live events over a WebSocket. */
import type { IncomingMessage, Server, ServerResponse } from "node:http";
import { type WebSocket, WebSocketServer } from "ws";
import { answerAsCoach } from "./coachReplies";
import { type MessageData, sendMessage } from "./messages";
import type { Platform } from "./Platform";
import type { Channel, Message, Person } from "./records";
import { personOfToken } from "./sessions";
import { traits } from "./traits";

type ChatPost = {
  channelUid?: string;
  data?: MessageData;
  data_schema?: string;
};

function answer(response: ServerResponse, status: number, body: unknown): void {
  response.writeHead(status, { "Content-Type": "application/json; charset=utf-8" }).end(JSON.stringify(body));
}

/** The open connections of everybody who is online. */
export class LiveConnections {
  private readonly sockets = new Map<string, Set<WebSocket>>();
  private readonly server = new WebSocketServer({ noServer: true });

  constructor(
    private readonly platform: Platform,
    /** Whether the demo's coach answers by themselves. */
    readonly hasCoach = false,
  ) {}

  isOnline(personId: string): boolean {
    return this.sockets.has(personId);
  }

  attach(server: Server): void {
    server.on("upgrade", (request, stream, head) => {
      const url = new URL(`http://async${request.url}`);
      const token = url.searchParams.get("token");
      const { meetings } = this.platform;
      if (url.pathname === "/meeting" && meetings.mayEnter(token)) {
        this.server.handleUpgrade(request, stream, head, (socket) =>
          meetings.enter(token!, url.searchParams.get("sid"), socket),
        );
        return;
      }
      const person = personOfToken(this.platform, token);
      if (!person || url.pathname !== `/user/${person.id}/connect`) {
        stream.on("error", () => stream.destroy());
        stream.end("HTTP/1.1 401 Unauthorized\r\nConnection: close\r\n\r\n");
        return;
      }
      this.server.handleUpgrade(request, stream, head, (socket) => this.welcome(person, socket));
    });
  }

  send(personIds: Iterable<string>, event: object): void {
    const text = JSON.stringify(event);
    for (const id of personIds) {
      for (const socket of this.sockets.get(id) ?? []) {
        if (!traits.has("live")) socket.send(text);
        else for (const delay of [1000, 1500]) setTimeout(() => socket.send(text), delay);
      }
    }
  }

  closeAll(): void {
    for (const sockets of this.sockets.values()) for (const socket of sockets) socket.terminate();
    this.platform.meetings.closeAll();
  }

  private welcome(person: Person, socket: WebSocket): void {
    const own = this.sockets.get(person.id) ?? new Set();
    this.sockets.set(person.id, own.add(socket));
    if (own.size === 1) this.tellPresence(person, "online");
    for (const id of this.sockets.keys()) {
      if (id !== person.id && this.platform.sharesOrg(person.id, id)) {
        socket.send(JSON.stringify(presence(id, "online")));
      }
    }
    socket.on("message", () => {
      if (!traits.has("live")) socket.send(JSON.stringify({ event: "lumaro.ping" }));
    });
    socket.on("error", () => socket.terminate());
    socket.on("close", () => {
      own.delete(socket);
      if (own.size > 0) return;
      this.sockets.delete(person.id);
      this.tellPresence(person, "offline");
    });
  }

  private tellPresence(person: Person, status: string): void {
    const others = [...this.sockets.keys()].filter(
      (id) => id !== person.id && this.platform.sharesOrg(person.id, id),
    );
    this.send(others, presence(person.id, status));
  }
}

function presence(personId: string, status: string) {
  return { event: "lumaro.presence", payload: { user: { uid: personId }, status } };
}

function mayWrite(platform: Platform, channel: Channel, person: Person): boolean {
  if (channel.status === "retired") return false;
  if (channel.writePermission !== "system") return true;
  return platform.orgs.find(({ id }) => id === channel.orgId)?.members.get(person.id)?.role === "admin";
}

function postMessage(
  platform: Platform,
  live: LiveConnections,
  person: Person,
  post: ChatPost,
): Message | undefined {
  const channel = platform.channelFor(post.channelUid ?? "", person);
  if (!channel || !mayWrite(platform, channel, person)) return undefined;
  const message = sendMessage(platform, live, channel, person, post.data ?? {}, post.data_schema);
  if (live.hasCoach) answerAsCoach(platform, live, channel, message);
  return message;
}

export function handleAsync(
  platform: Platform,
  live: LiveConnections,
  request: IncomingMessage,
  body: Buffer,
  response: ServerResponse,
) {
  const url = new URL(request.url ?? "/", "http://async");
  const person = personOfToken(platform, url.searchParams.get("token"));
  if (!person) return answer(response, 401, { session: false });
  let post: ChatPost & { last_read_position?: string };
  try {
    post = body.length > 0 ? JSON.parse(body.toString()) : {};
  } catch {
    return answer(response, 400, { error: "The body is not JSON" });
  }

  if (request.method === "POST" && url.pathname === "/channel") {
    const message = postMessage(platform, live, person, post);
    if (message) return answer(response, 200, { uid: message.id });
    const isReader = platform.channelFor(post.channelUid ?? "", person) !== undefined;
    const error = isReader ? "This chat is only there to be read" : "You don't belong to this chat any more";
    return answer(response, 403, { error });
  }
  const [, channelId, rest] = /^\/org\/[^/]+\/chat\/([^/]+)\/(.+)$/.exec(url.pathname) ?? [];
  const channel = platform.channelFor(channelId ?? "", person);
  if (!channel) return answer(response, 404, { error: "Not found" });
  if (rest === "action" && request.method === "POST") {
    const others = [...channel.members.keys()].filter((id) => id !== person.id);
    live.send(others, {
      event: post.data?.event ?? "lumaro.chat",
      payload: {
        action: post.data?.action,
        user_name: person.name,
        channel: { uid: channel.id, kind: channel.kind },
      },
      source: { uid: person.id, kind: "lumaro.user" },
      timestamp: new Date().toISOString(),
    });
    return answer(response, 200, { result: true });
  }
  if (rest !== `user/${person.id}/position`) return answer(response, 404, { error: "Not found" });
  if (request.method === "POST") {
    const position = new Date(post.last_read_position ?? Date.now());
    if (Number.isNaN(position.getTime())) return answer(response, 400, { error: "Not a time" });
    platform.earlier.keep();
    channel.members.set(person.id, position.toISOString());
    // The person's other devices count anew.
    live.send([person.id], { event: "app.system.counts" });
  }
  answer(response, 200, { last_read_position: channel.members.get(person.id) });
}
