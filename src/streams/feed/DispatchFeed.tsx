import type { ComponentType } from "react";
import LaterPart from "../../ui/later/LaterPart";
import type { DispatchCardProps } from "../cards/DispatchCard";

export type DispatchFeedProps = {
  query?: string | null;
  /** False: the feed scrolls with its surroundings. */
  scroll?: boolean;
  /** What the feed leaves of the window's height, in px, or as a CSS height. */
  margin?: number;
  marginString?: string;
  Component?: ComponentType<DispatchCardProps>;
  /** For the console: shows the number of dispatches and what the server said of a failed query. */
  system?: boolean;
};

export default function DispatchFeed(_: DispatchFeedProps) {
  return <LaterPart name="This feed" />;
}
