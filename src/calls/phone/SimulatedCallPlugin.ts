/*
 * Plays the course of a call with timers and reports it through the handlers that were installed.
 * One handler is kept for each event, a later one replacing the earlier, and it is looked up only
 * when there is something to report. A call rings for 1500 ms, and the end of its number then
 * decides between failure, refusal and answer.
 */
import type { CallConnection, CallFailure, CallPlugin } from "./CallPlugin";

const setupTime = 700;
const ringTime = 1500;

/**
 * Stands in for the shell's plugin in a browser. Whoever is called answers, and stays on the line; a number that ends
 * in 00 refuses, and one that ends in 99 can't be reached.
 */
export class SimulatedCallPlugin implements CallPlugin {
  private readonly handlers: {
    connect?: (connection: CallConnection) => void;
    error?: (failure: CallFailure) => void;
    status?: (status: string) => void;
    disconnect?: () => void;
    ready?: () => void;
  } = {};
  private ringing?: ReturnType<typeof setTimeout>;
  /**
   * True from dialling until end has run, so one call gives at most one disconnect report.
   */
  private isBusy = false;

  readonly Device: CallPlugin["Device"] = {
    setup: () => {
      setTimeout(() => {
        this.handlers.status?.("ready");
        this.handlers.ready?.();
      }, setupTime);
    },
    connect: (target) => {
      if (typeof target === "function") this.handlers.connect = target;
      else this.ring(target.To);
    },
    disconnectAll: () => this.end(),
    error: (handler) => {
      this.handlers.error = handler;
    },
    status: (handler) => {
      this.handlers.status = handler;
    },
    disconnect: (handler) => {
      this.handlers.disconnect = handler;
    },
    // Nobody calls in here, so the handler isn't kept.
    incoming: () => {},
    ready: (handler) => {
      this.handlers.ready = handler;
    },
  };

  private ring(number: string): void {
    this.isBusy = true;
    this.handlers.status?.("ringing");
    this.ringing = setTimeout(() => {
      if (number.endsWith("99"))
        this.handlers.error?.({ code: 31005, message: "The number can't be reached" });
      else if (number.endsWith("00")) this.end();
      else this.handlers.connect?.({ sendDigits: () => {}, mute: () => {} });
    }, ringTime);
  }

  private end(): void {
    // A call hung up while it rings must not be answered afterwards.
    clearTimeout(this.ringing);
    if (!this.isBusy) return;
    this.isBusy = false;
    // Reported from a timer, so disconnectAll has returned before the disconnect handler runs.
    setTimeout(() => this.handlers.disconnect?.());
  }
}
