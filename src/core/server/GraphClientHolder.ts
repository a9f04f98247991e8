import { GraphClient } from "./GraphClient";

/** Base of services whose replies stay apart from the caches that the data services share. */
export abstract class GraphClientHolder {
  protected readonly client = new GraphClient();
}
