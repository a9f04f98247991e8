import { NativeBridge } from "../../core/device/NativeBridge";
import { instanceOf } from "../../core/server/instanceOf";
import { signedOut } from "../../core/server/sessionEvents";
import { Visit } from "../../core/server/Visit";
import { Log } from "../../core/support/Log";
import { isLocalPlatform } from "../../core/support/platform/isLocalPlatform";
import { Platform } from "../../core/support/platform/Platform";
import { cleanNumber } from "../../core/support/texts/dialCodes";
import { notices } from "../../ui/notices/notices";
import { runningCall } from "../runningCall";
import type { CallConnection, CallFailure, CallPlugin } from "./CallPlugin";
import { CallState, CallStateMachine } from "./CallStateMachine";
import { SimulatedCallPlugin } from "./SimulatedCallPlugin";
import { type VoipPriceReply, VoipService } from "./VoipService";

const readyCheckInterval = 500;
const mostReadyChecks = 9;
const hangupPatience = 2000;
const tokenErrors = [31204, 31205];
const microphoneRefused = 31208;

function findPlugin(): CallPlugin | undefined {
  if (NativeBridge.TwilioApi) return NativeBridge.TwilioApi;
  return Platform.notNative && isLocalPlatform() ? new SimulatedCallPlugin() : undefined;
}

const noCall = { id: "phone.no-call", defaultMessage: "The call could not be placed. Please try again." };
const noMicrophone = {
  id: "media.not-allowed",
  defaultMessage: "Please allow this app to use the camera, the microphone and your photos in Settings",
};
const cutOff = { id: "phone.cut-off", defaultMessage: "The call was interrupted." };

/** The device's telephone, and the one call that it can hold. Diallers come and go, and show the call as it stands. */
export class VoipPhone {
  readonly running = runningCall;
  private readonly machine = new CallStateMachine(({ to }) => {
    if (to === CallState.Idle) clearTimeout(this.hangupTimer);
    this.running.merge({ status: to });
  });
  private known?: CallPlugin;
  private readonly service = new VoipService();
  /** Each org pays for its own calls. */
  private payer?: Visit;
  private token?: string;
  private tokenTimer?: ReturnType<typeof setTimeout>;
  private isReady = false;
  private connection?: CallConnection;
  /** Of the call before, while the device hasn't reported its end. */
  private lastConnection?: CallConnection;
  private hangupTimer?: ReturnType<typeof setTimeout>;
  /** Another one for each call. */
  private attempt?: object;

  static get Instance(): VoipPhone {
    return instanceOf(VoipPhone);
  }

  constructor() {
    signedOut.listen(() => this.close());
  }

  /** The shell may bring it after the first screen. */
  private get plugin(): CallPlugin | undefined {
    this.known ??= findPlugin();
    return this.known;
  }

  get api(): CallPlugin | undefined {
    return this.plugin;
  }

  async call(number: string): Promise<void> {
    if (!this.machine.do.fire("connect")) return;
    const attempt = {};
    this.attempt = attempt;
    this.lastConnection = this.connection;
    this.connection = undefined;
    this.running.merge({ number: cleanNumber(number) });
    Log.debug(`Calling (status=${this.isReady}) to ${this.destination}`);
    if (!this.findApi()) {
      this.giveUp();
      return;
    }
    if (this.token && this.payer?.isOpen) {
      this.makeConnection();
      return;
    }
    const visit = Visit.now();
    try {
      const { data } = await this.service.getToken();
      const { token, ttl } = data?.requestCallToken ?? {};
      if (!this.isWanted(attempt)) return;
      if (!token) throw new Error("The server gave no token");
      this.register(token, ttl ?? 0, visit);
      this.connectWhenReady(attempt);
    } catch (failure) {
      Log.error(`No call: ${Log.text(failure)}`);
      if (this.isWanted(attempt)) this.giveUp();
    }
  }

  hangup(): boolean {
    const api = this.findApi();
    if (!api) return false;
    Log.debug("Hangup called");
    const isDialled = !this.machine.do.is(CallState.Connecting);
    api.Device.disconnectAll();
    if (!this.machine.do.fire("hangup")) return false;
    if (isDialled) {
      this.hangupTimer = setTimeout(() => {
        Log.debug("Timeout on hangup");
        this.end();
      }, hangupPatience);
    } else {
      this.end();
    }
    return true;
  }

  /** Whoever leaves the dialler takes a call along that goes on, but none that would only begin. */
  leave(): void {
    if (this.machine.do.is(CallState.Connecting)) this.end();
  }

  sendDigits(digits: string): void {
    this.connection?.sendDigits(digits);
  }

  mute(isMuted: boolean): void {
    this.connection?.mute(isMuted);
  }

  getPrice(
    destination: string,
    onReply: (reply: VoipPriceReply) => void,
    onFailure: (failure: unknown) => void,
  ): void {
    this.service.getPrice(destination).then(onReply, onFailure);
  }

  /** `ttl` in seconds. */
  register(token: string, ttl: number, visit = Visit.now()): void {
    const api = this.findApi();
    if (!api) return;
    this.payer = visit;
    this.token = token;
    api.Device.setup(token);
    this.configureHandlers();
    Log.debug("VOIP token registered");
    clearTimeout(this.tokenTimer);
    this.tokenTimer = setTimeout(() => this.dropToken(), ttl * 1000);
  }

  configureHandlers(): void {
    const device = this.findApi()?.Device;
    if (!device) return;
    device.connect((connection) => {
      this.connection = connection;
      Log.debug("VOIP service connected");
    });
    device.error((failure) => this.handleError(failure));
    device.status((status) => Log.debug(`Device status: ${status}`));
    device.disconnect((connection) => {
      const isOlder = connection !== undefined && connection === this.lastConnection;
      // A shell may have one object for all calls: its next report is of the next one.
      if (isOlder) this.lastConnection = undefined;
      // What is only being prepared can't have ended.
      if (isOlder || this.machine.do.is(CallState.Connecting)) return;
      this.connection = undefined;
      Log.debug(`Disconnect from ${this.destination}`);
      this.end();
    });
    device.incoming(() => {});
    device.ready(() => {
      this.isReady = true;
      Log.debug("VOIP ready");
    });
  }

  private handleError(failure: CallFailure): void {
    const { code, message } = failure;
    const isTokenError = tokenErrors.includes(code);
    if (isTokenError) this.dropToken();
    // A call that goes on needs its token no more, and somebody has to be able to end it.
    if (isTokenError && this.connection) return;
    // Whoever has hung up needs no reason.
    if (this.machine.do.can("hangup")) {
      const noStart = code === microphoneRefused ? noMicrophone : noCall;
      notices.show(this.connection ? cutOff : noStart);
    }
    if (isTokenError) {
      // It may be ringing already.
      this.findApi()?.Device.disconnectAll();
    } else {
      Log.error(failure);
      if (!this.hangup()) return;
      Log.error(`VOIP service error ${code} - ${message}`);
    }
    this.end();
  }

  /** The device may never say that it is ready, and still place calls. */
  private connectWhenReady(attempt: object, checks = 1): void {
    if (!this.isWanted(attempt)) return;
    if (this.isReady || checks >= mostReadyChecks) {
      this.makeConnection();
      Log.debug(`MakeConnection with ${this.isReady} after ${readyCheckInterval * checks} ms`);
      return;
    }
    setTimeout(() => this.connectWhenReady(attempt, checks + 1), readyCheckInterval);
  }

  private makeConnection(): void {
    this.findApi()?.Device.connect({ To: this.destination });
    this.machine.do.fire("connected");
  }

  /** A call that was ended meanwhile must not begin: nobody could hang it up. */
  private isWanted(attempt: object): boolean {
    return attempt === this.attempt && this.machine.do.is(CallState.Connecting);
  }

  private giveUp(): void {
    notices.show(noCall);
    this.end();
  }

  private end(): void {
    this.attempt = undefined;
    this.machine.do.fire("disconnect");
  }

  private get destination(): string {
    return this.running.state.number;
  }

  private dropToken(): void {
    clearTimeout(this.tokenTimer);
    this.token = undefined;
  }

  /** The next person gets a token of their own. */
  private close(): void {
    this.dropToken();
    this.plugin?.Device.disconnectAll();
    this.end();
  }

  private findApi(): CallPlugin | undefined {
    if (!this.plugin) Log.error("Phone API object not available");
    return this.plugin;
  }
}
