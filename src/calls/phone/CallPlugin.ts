/** The native shell's plugin for telephone calls, as far as the client uses it. */
export interface CallPlugin {
  Device: {
    setup(token: string): void;
    /** With a handler: who hears of each connection. With a record: places a call. */
    connect(target: ((connection: CallConnection) => void) | { To: string }): void;
    disconnectAll(): void;
    error(handler: (failure: CallFailure) => void): void;
    status(handler: (status: string) => void): void;
    disconnect(handler: (connection?: CallConnection) => void): void;
    incoming(handler: (connection?: CallConnection) => void): void;
    ready(handler: () => void): void;
  };
}

export interface CallConnection {
  sendDigits(digits: string): void;
  mute(isMuted: boolean): void;
}

export type CallFailure = { code: number; message: string };
