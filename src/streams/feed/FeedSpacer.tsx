import { AppContext } from "../../core/server/AppContext";
import { TemplateRenderer } from "../../expressions/templates/TemplateRenderer";
import type { FeedOptions } from "./FeedOptions";

/** Room for a word of the org's above a stream. */
export default function FeedSpacer({ opts: { spacer, spacerMessage, spacerStyles } }: { opts: FeedOptions }) {
  if (!spacer) return null;
  return (
    <div className="feed-spacer" style={{ height: spacer, ...spacerStyles }}>
      {TemplateRenderer.run(spacerMessage, AppContext.profile)}
    </div>
  );
}
