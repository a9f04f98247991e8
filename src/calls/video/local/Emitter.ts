import type { VideoEvents } from "../service/VideoService";

type Listener = Parameters<VideoEvents["on"]>[1];

export class Emitter implements VideoEvents {
  private readonly listeners = new Map<string, Set<Listener>>();

  on(event: string, listener: Listener): this {
    this.listeners.set(event, (this.listeners.get(event) ?? new Set()).add(listener));
    return this;
  }

  off(event: string, listener: Listener): this {
    this.listeners.get(event)?.delete(listener);
    return this;
  }

  once(event: string, listener: Listener): this {
    const once: Listener = (...details) => {
      this.off(event, once);
      listener(...details);
    };
    return this.on(event, once);
  }

  emit(event: string, ...details: unknown[]): boolean {
    const listeners = [...(this.listeners.get(event) ?? [])];
    for (const listener of listeners) listener(...details);
    return listeners.length > 0;
  }
}
