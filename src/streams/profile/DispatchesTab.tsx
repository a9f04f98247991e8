import { ofUser } from "../../people/profile/ofUser";
import type { TabContentProps } from "../../people/profile/TabContentProps";
import DispatchCardWhite from "../cards/DispatchCardWhite";
import DispatchFeed from "../feed/DispatchFeed";
import type { FeedRecipe } from "../feed/FeedOptions";

type StreamOptions = { query?: string; actions?: FeedRecipe[] };

/** What the org shows of a member's dispatches, as a stream. */
export default function DispatchesTab({ margin, id, options }: TabContentProps<StreamOptions>) {
  const { query, actions } = options;
  if (!query) return null;
  return (
    <DispatchFeed
      query={ofUser(query, id)}
      Component={DispatchCardWhite}
      userContext={id}
      actions={actions}
      marginString={margin}
      maxWidth={600}
    />
  );
}
