/*
 * Shows one person's document attributes in a card, below either the whole profile panel or lines
 * made from templates. Document and person load independently, so either may appear first. A
 * failed load of the document puts an error with a retry into the card and leaves the profile part
 * in place.
 */
import type { CSSProperties } from "react";
import { AppContext } from "../../../core/server/AppContext";
import { useLatest } from "../../../core/support/state/useLatest";
import { DispatchService } from "../../../dispatch/service/DispatchService";
import UserProfilePanel from "../../../people/profile/UserProfilePanel";
import { loadDocument } from "../../../people/users/loadUserDocument";
import { ProfileBatcher } from "../../../people/users/ProfileBatcher";
import { UserTemplate } from "../../../people/users/UserTemplate";
import LoadFailed from "../../../ui/loading/LoadFailed";
import InnerHtml from "../../../ui/text/InnerHtml";
import { sanitizeInline } from "../../../ui/text/sanitize";
import CellCard from "../CellCard";
import type { CellProps } from "../CellProps";
import AttributeValues, { type AttributeLine } from "./AttributeValues";
import "./people.css";

type AttributesSettings = {
  /** Whose document to read; "$context" is the page's user. */
  query?: string;
  /**
   * Only places in the document show here: no user is passed on to AttributeValues, so it leaves
   * out "$user" lines.
   */
  attributes?: AttributeLine[];
  /** "profile" lets the lines of `profile` say who the person is. */
  variant?: string;
  /** Lines such as ":first :last". */
  profile?: Record<string, string>;
  /** Shows the whole profile in place of those lines. */
  config?: { profile?: boolean };
  display?: { height?: number; classes?: string; textSize?: CSSProperties["fontSize"] };
};

/** What the org knows about one person. */
export default function MarkupAttributes({ cell, context }: CellProps<AttributesSettings>) {
  const { query, attributes, variant, profile, config, display = {} } = cell;
  const userId = context ?? AppContext.userId;
  // Without a query nothing is requested and the attributes stay away. Both parts of the remapped
  // query are dependencies, so a change of either the query or the person loads anew.
  const { data, error, retry } = useLatest(
    async () => query && loadDocument(DispatchService.remapQuery(query, { $context: userId })),
    [query, userId],
  );
  // The variant is checked inside the loader because a hook can't be called conditionally. For
  // other variants the person stays undefined, and with it the template lines are left out.
  const { data: person } = useLatest(
    async () => (variant === "profile" ? ProfileBatcher.Instance.requestProfile(userId) : undefined),
    [variant, userId],
  );
  // The height is a minimum, so a longer list makes the cell grow. The large default text size is
  // meant for the document's values and doesn't reach the profile part.
  const { height = 190, classes, textSize = "180%" } = display;
  return (
    <div style={{ minHeight: height }} className="attributes-cell">
      <CellCard cell={cell} className={classes}>
        {config?.profile ? (
          <UserProfilePanel id={userId} className="attributes-profile" />
        ) : (
          person &&
          Object.entries(profile ?? {}).map(([name, template]) => (
            <InnerHtml key={name} html={sanitizeInline(UserTemplate.templateAttribute(template, person))} />
          ))
        )}
        {data && <AttributeValues attributes={attributes} data={data} textSize={textSize} />}
        {Boolean(error) && <LoadFailed error={error} onRetry={retry} />}
      </CellCard>
    </div>
  );
}
