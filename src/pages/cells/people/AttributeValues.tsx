/*
 * Renders attribute lines as titles with values from one of two places. Sources that start with
 * "$user" are read from the person's record and titled by the line itself; others are paths into
 * the document, whose title, default and format come from the schema. Lines without a source are
 * skipped, and a value that turns out empty shows as "---".
 */
import type { CSSProperties } from "react";
import { isMissing } from "../../../core/support/documents/isMissing";
import { getPath } from "../../../core/support/documents/paths";
import { friendly } from "../../../dispatch/display/valueTexts";
import type { UserDocument } from "../../../people/users/loadUserDocument";
import type { UserRecord } from "../../../people/users/UserRecord";
import InnerHtml from "../../../ui/text/InnerHtml";
import { sanitizeInline } from "../../../ui/text/sanitize";
import { userDisplay } from "./userDisplay";

/** A place in a person's document, or a field of the person, as "$user.email". */
export type AttributeLine = { source?: string; title?: string };

export type AttributeValuesProps = {
  attributes?: readonly AttributeLine[];
  data: Pick<UserDocument, "schema" | "document">;
  /** Without it the person's own fields are left out. */
  user?: UserRecord;
  /**
   * Applies to the document's values only; the person's own fields keep the size of the styles
   * around them.
   */
  textSize?: CSSProperties["fontSize"];
};

/** What an org keeps about a person, each value below its title. */
export default function AttributeValues({ attributes, data, user, textSize }: AttributeValuesProps) {
  return attributes?.map(({ source, title }) => {
    if (!source) return null;
    // Of "$user.email", the part after the last dot, "email", is the field that userDisplay is
    // asked for.
    const isField = source.startsWith("$user");
    if (isField && !user) return null;
    const definition = data.schema.definitionFor(source);
    return (
      <div key={source} className="attribute">
        <div className="attribute-title">{isField ? title : (definition.title as string | undefined)}</div>
        {isField ? (
          <InnerHtml html={sanitizeInline(userDisplay(user!, source.split(".").at(-1)!) || "---")} />
        ) : (
          <AttributeText text={shownValue(source, data)} textSize={textSize} />
        )}
      </div>
    );
  });
}

/**
 * The text goes in as a React child, so markup in it appears literally, while the person's fields
 * are set as HTML after sanitizeInline. The bdi keeps a text in another writing direction from
 * disturbing its surroundings.
 */
function AttributeText({ text, textSize }: { text?: string; textSize: AttributeValuesProps["textSize"] }) {
  if (!text) return <div className="text-muted">---</div>;
  return (
    <div style={{ fontSize: textSize, lineHeight: 1.3 }}>
      <bdi>{text}</bdi>
    </div>
  );
}

/**
 * The document's value wins, and the schema's default steps in for null or undefined. A missing
 * value or an empty formatted text gives undefined, which AttributeText turns into dashes.
 */
function shownValue(source: string, { schema, document }: AttributeValuesProps["data"]): string | undefined {
  const definition = schema.definitionFor(source);
  const value = getPath(document, source) ?? definition.default;
  const shown = isMissing(value) ? undefined : schema.formatAs(value, definition);
  return shown ? friendly(shown) : undefined;
}
