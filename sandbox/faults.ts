/** Lets tests make requests fail, wait or break off. */
import type { ServerResponse } from "node:http";

type Fault = {
  /** A part of the request: its method and address, or of its body, such as a GraphQL field. */
  match: string;
  status?: number;
  /** Milliseconds. */
  delay?: number;
  drop?: boolean;
  /** The server acts, but its answer gets lost. */
  lose?: boolean;
  /** How many requests are hit; one when missing. */
  times?: number;
};

export class Faults {
  private faults: (Fault & { times: number })[] = [];

  add(fault: Fault): void {
    this.faults.push({ ...fault, times: fault.times ?? 1 });
  }

  clear(): void {
    this.faults = [];
  }

  /** Applies the first fault that fits. Answers whether the request ends here. */
  async apply(description: string, body: Buffer, response: ServerResponse): Promise<boolean> {
    if (this.faults.length === 0) return false;
    const text = `${description}\n${body.length < 1_000_000 ? body.toString() : ""}`;
    const fault = this.faults.find(({ match, times }) => times > 0 && text.includes(match));
    if (!fault) return false;
    fault.times -= 1;
    if (fault.delay) await new Promise((resolve) => setTimeout(resolve, fault.delay));
    if (fault.drop) response.destroy();
    else if (fault.status) {
      response
        .writeHead(fault.status, { "Content-Type": "application/json" })
        .end('{"errors":[{"message":"This failure was asked for"}]}');
    }
    // Without a first byte of the answer, browsers send the request again by themselves.
    if (fault.lose) {
      response.end = () => {
        response.write(" ", () => response.destroy());
        return response;
      };
    }
    return Boolean(fault.drop || fault.status);
  }
}
