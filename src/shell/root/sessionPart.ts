import { retriable } from "../../ui/components/retriable";
import { fetchable } from "../routes/fetchAhead";

/** Nobody needs the signed-in frame before they are signed in. */
export const SessionPart = fetchable(retriable(() => import("./SessionScreen")));
