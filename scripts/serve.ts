/** The built client with its local platform. */
import { startPlatform } from "./platform";
import { serveSite } from "./site";

await startPlatform(serveSite);
