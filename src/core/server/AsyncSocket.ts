import { BrandConfig } from "../support/brand/BrandConfig";
import { dayjs } from "../support/dates/dates";
import { secondsSince } from "../support/dates/secondsSince";
import { safeParse } from "../support/documents/safeParse";
import { EventBus } from "../support/events/EventBus";
import { Log } from "../support/Log";
import { nextId } from "../support/records/ids";
import { StateMachine } from "../support/state/StateMachine";
import { LocalStore } from "../support/storage/LocalStore";
import { StorageKeys } from "../support/storage/StorageKeys";
import { AppContext } from "./AppContext";
import { AsyncEventName } from "./AsyncEventName";
import type { AsyncFrames } from "./asyncFrames";
import { instanceOf } from "./instanceOf";
import { signedOut } from "./sessionEvents";

type Listener = { id: string; fn: (frame: unknown) => void; filter?: AsyncEventName; name?: string };

const verifyDelay = 20_000;
/** Seconds. */
const resetDelay = 180;
const lastPingDelay = 60;
/** After a pause, a connection that brings no answer within this time is taken for dead, unless its server is slower. */
const usualAnswer = 1000;
const longestAnswer = 5000;

const restartDelayBase = 200;
const restartDelayMax = 180_000;
const restartGrowth = 1.5;
/** One drop is often reported several times; what comes within this time leads to one new connection. */
const restartThrottle = 800;

const framesPerReport = 250;

/** The live connection to the async server. It comes back by itself until somebody signs out. */
export class AsyncSocket {
  private socket?: WebSocket;
  private liveId?: string;
  private listeners: readonly Listener[] = [];
  private isSignedOut = true;
  private isOffline = false;
  private lastCheck = Date.now();
  private lastPing = Date.now();
  private lastReceipt = Date.now();
  private lastAttempt = Date.now();
  /** After how long a ping brings one back. A server can also send them by itself, and leave ours without an answer. */
  private answerTime?: number;
  /** Until the connection has brought its first ping. */
  private isNew = false;
  private readonly framesSeen = new Map<string | undefined, number>();
  private frameCount = 0;
  private restartDelay = restartDelayBase;
  private restartTimer?: ReturnType<typeof setTimeout>;

  private readonly machine = new StateMachine({
    initial: "idle",
    transitions: [
      { name: "connect", from: "idle", to: "connecting" },
      { name: "connected", from: "connecting", to: "connected" },
      { name: "disconnect", from: "*", to: "idle" },
    ],
    onTransition: ({ to }) => {
      if (to === "idle") this.scheduleRestart();
    },
  });

  static get Instance(): AsyncSocket {
    return instanceOf(AsyncSocket);
  }

  constructor() {
    EventBus.subscribe(() => this.probe(), EventBus.SystemWoke);
    signedOut.listen(() => this.close());
    for (const change of ["offline", "online"]) window.addEventListener(change, () => this.isHealthy());
    document.addEventListener("visibilitychange", () => {
      if (!document.hidden) this.probe();
    });
    this.verify();
  }

  /** Until it is, nothing says what happens meanwhile. */
  get isOpen(): boolean {
    return this.machine.is("connected");
  }

  /** Hands every frame of that event to the listener. Answers with the id that `unsubscribe` wants. */
  subscribe<Event extends AsyncEventName>(
    fn: (frame: AsyncFrames[Event]) => void,
    filter?: Event,
    name?: string,
  ): string {
    const id = `box${nextId()}`;
    this.listeners = [...this.listeners, { id, fn: fn as Listener["fn"], filter, name }];
    return id;
  }

  unsubscribe(id: string): void {
    this.listeners = this.listeners.filter((listener) => listener.id !== id);
  }

  start(): void {
    this.isSignedOut = false;
    this.connect();
  }

  close(): void {
    this.isSignedOut = true;
    this.cancelRestart();
    this.forceClose();
    this.machine.fire("disconnect");
  }

  openSocket(): void {
    this.forceClose();
    const id = `socket${nextId()}`;
    this.liveId = id;
    this.lastAttempt = Date.now();
    Log.debug(`Async: creating ${id} [${isoNow()}]`);
    try {
      const socket = new WebSocket(this.address());
      this.socket = socket;
      socket.onopen = () => this.handleOpen(id);
      socket.onerror = () => this.handleError(id);
      socket.onclose = ({ code }) => this.handleClose(id, code);
      socket.onmessage = ({ data }) => this.handleMessage(data);
    } catch (failure) {
      console.error(failure instanceof Error ? failure.message : failure);
      this.machine.fire("disconnect");
    }
  }

  forceClose(): void {
    const socket = this.socket;
    this.socket = undefined;
    this.liveId = undefined;
    try {
      socket?.close();
    } catch {
      // It was closed already.
    }
  }

  /** Finds out what the browser knows about the connection; a network that came back gets a fresh one. */
  isHealthy(): void {
    if (!navigator.onLine) {
      this.isOffline = true;
      Log.error("Socket is currently offline");
    } else if (this.isOffline) {
      this.isOffline = false;
      Log.error("Socket is back online");
      this.reconnect();
    } else if (!this.socket) {
      Log.error("Socket object does not exist");
    } else if (this.socket.readyState !== WebSocket.OPEN) {
      Log.error(
        this.machine.is("connected")
          ? "Socket marked connected but not open"
          : `Socket status is ${this.socket.readyState}`,
      );
    }
  }

  sendPing(force = false): void {
    if (!this.socket || !(force || secondsSince(this.lastPing) >= lastPingDelay)) return;
    try {
      this.socket.send("{}");
      this.lastPing = Date.now();
    } catch (failure) {
      Log.error(`Ping failed with ${failure}`);
      this.machine.fire("disconnect");
    }
  }

  /** A short sleep can end a connection without a word: whoever comes back must not wait minutes for what is new. */
  private probe(): void {
    if (this.isSignedOut) return;
    this.isHealthy();
    if (this.machine.is("idle") || this.isDead(secondsSince(this.lastCheck))) this.reconnect();
    if (!this.isOpen) return;
    const { liveId } = this;
    const pings = this.seen(AsyncEventName.Ping);
    this.sendPing(true);
    if (this.answerTime === undefined) return;
    const wait = Math.max(usualAnswer, 2 * this.answerTime);
    setTimeout(() => {
      const isAnswered = this.seen(AsyncEventName.Ping) > pings;
      if (!this.isOpen || this.liveId !== liveId || isAnswered) return;
      // The next connection shows it anew.
      this.answerTime = undefined;
      this.reconnect();
    }, wait);
  }

  /** At once, however rare the attempts have grown. */
  private reconnect(): void {
    this.machine.fire("disconnect");
    this.cancelRestart();
    this.restartDelay = restartDelayBase;
    this.connect();
  }

  private address(): string {
    const token = LocalStore.Instance.getGlobalItem(StorageKeys.tokenHash);
    return `${BrandConfig.getAsyncServer("ws")}/user/${AppContext.userId}/connect?token=${token}`;
  }

  private connect(): void {
    if (this.isSignedOut) return;
    if (this.machine.fire("connect")) this.openSocket();
    else Log.info(`Connect called with state = ${this.machine.state}`);
  }

  /**
   * An attempt that fails reports an error and a close: both lengthen the delay, but only one restart waits.
   * A restart for each would double their number with every attempt.
   */
  private scheduleRestart(): void {
    if (this.isSignedOut) return;
    this.restartTimer ??= setTimeout(() => {
      this.restartTimer = undefined;
      this.connect();
    }, this.restartDelay + restartThrottle);
    this.restartDelay = Math.min(this.restartDelay * restartGrowth, restartDelayMax);
  }

  private cancelRestart(): void {
    clearTimeout(this.restartTimer);
    this.restartTimer = undefined;
  }

  private handleOpen(id: string): void {
    Log.info(`Async: connected ${id}`);
    this.restartDelay = restartDelayBase;
    this.machine.fire("connected");
    // Tells whether this server answers pings.
    this.isNew = true;
    this.sendPing(true);
    EventBus.send(EventBus.SystemConnected);
  }

  private handleError(id: string): void {
    Log.error(`Async: ${id} error ${this.standing(id)} [${isoNow()}]`);
    this.drop(id);
  }

  private handleClose(id: string, code: number): void {
    Log.info(`Async: ${id} close (${code}) ${this.standing(id)} [${isoNow()}]`);
    this.drop(id);
  }

  /** Sockets given up earlier still report; only the latest one says anything about the connection. */
  private drop(id: string): void {
    if (id !== this.liveId) return;
    this.socket = undefined;
    this.machine.fire("disconnect");
  }

  private standing(id: string): string {
    return id === this.liveId ? "primary" : "discarded";
  }

  private handleMessage(text: string): void {
    const frame: { event?: AsyncEventName } | null | undefined = safeParse(text);
    if (!frame) return;
    if (frame.event === AsyncEventName.Ping) {
      const time = Date.now() - this.lastPing;
      // What comes later after one of ours can be the server's own.
      if (time < (this.isNew ? longestAnswer : usualAnswer)) this.answerTime = time;
      this.isNew = false;
    }
    this.count(frame.event);
    for (const listener of this.listeners) {
      if (listener.filter !== frame.event) continue;
      try {
        listener.fn(frame);
      } catch (failure) {
        Log.error(`${listener.name ?? listener.id}: ${failure}`);
      }
    }
    this.lastReceipt = Date.now();
  }

  private count(event?: string): void {
    this.framesSeen.set(event, this.seen(event) + 1);
    this.frameCount += 1;
    if (this.frameCount % framesPerReport) return;
    const presence = this.seen(AsyncEventName.Presence);
    Log.info(`${dayjs().format("LLL")} ${presence} ${this.seen(AsyncEventName.Chat)}`);
  }

  private seen(event?: string): number {
    return this.framesSeen.get(event) ?? 0;
  }

  private verify(): void {
    if (this.socket) {
      const sinceCheck = secondsSince(this.lastCheck);
      const sinceReceipt = secondsSince(this.lastReceipt);
      if (sinceCheck > resetDelay || sinceReceipt > resetDelay) {
        Log.live(`Socket verify loop [${isoNow()}] last check ${sinceCheck} last receipt ${sinceReceipt}`);
      }
      this.isHealthy();
      this.sendPing();
      if (this.isDead(sinceCheck)) this.machine.fire("disconnect");
    }
    this.lastCheck = Date.now();
    setTimeout(() => this.verify(), verifyDelay);
  }

  private get isQuiet(): boolean {
    return secondsSince(Math.max(this.lastReceipt, this.lastAttempt)) > resetDelay;
  }

  /**
   * A connection can die without a word, as when a phone sleeps or changes its network: it stays "open" and
   * brings nothing. A quiet server is no proof, unless it is one that sends pings, of its own or as answers.
   */
  private isDead(sinceCheck: number): boolean {
    const hasSlept = sinceCheck > resetDelay;
    const shouldSpeak = this.machine.is("connecting") || this.seen(AsyncEventName.Ping) > 0;
    return !this.machine.is("idle") && this.isQuiet && (hasSlept || shouldSpeak);
  }
}

function isoNow(): string {
  return new Date().toISOString();
}
