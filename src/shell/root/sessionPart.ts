import { fetchable } from "../../ui/loading/fetchable";
import { retriable } from "../../ui/loading/retriable";

/** Nobody needs the signed-in frame before they are signed in. */
export const SessionPart = fetchable(retriable(() => import("./SessionScreen")));
