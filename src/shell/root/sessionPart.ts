import { fetchable } from "../../ui/components/fetchable";
import { retriable } from "../../ui/components/retriable";

/** Nobody needs the signed-in frame before they are signed in. */
export const SessionPart = fetchable(retriable(() => import("./SessionScreen")));
