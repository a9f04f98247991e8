import { getPath } from "../../core/support/documents/paths";
import { useLatest } from "../../core/support/state/useLatest";
import ScrollArea from "../../ui/layout/ScrollArea";
import Empty from "../../ui/loading/Empty";
import ListSkeleton from "../../ui/loading/ListSkeleton";
import LoadFailed from "../../ui/loading/LoadFailed";
import LocationMap from "../../ui/maps/LocationMap";
import InnerHtml from "../../ui/text/InnerHtml";
import { sanitizeInline } from "../../ui/text/sanitize";
import { loadUserDocument, type UserDocument } from "../users/loadUserDocument";
import { UserTemplate } from "../users/UserTemplate";
import type { TabContentProps } from "./TabContentProps";

type AttributeLine = {
  /** A place in the user's document. */
  source?: string;
  /** Used without a source. */
  template?: string;
  title?: string;
  /** "map", or a line of text. */
  display?: string;
  theme?: string;
};

/** What the org keeps about a user, to read. */
export default function AttributesTab({ margin, id, options }: TabContentProps<{ lines?: AttributeLine[] }>) {
  const { data, error, retry } = useLatest(
    () => Promise.all([loadUserDocument(id, true), import("../../dispatch/display/valueTexts")]),
    [id],
  );
  if (!data) return error ? <LoadFailed error={error} onRetry={retry} /> : <ListSkeleton shape="line" />;
  const [document, { friendly }] = data;
  return (
    <ScrollArea margin={margin}>
      {options.lines?.map((line, index) => {
        const { label, value, html } = attribute(line, document);
        return (
          <div key={index} className="profile-attribute">
            <div className="profile-attribute-label">{label}</div>
            {line.display === "map" ? (
              <LocationMap
                location={value ? String(value) : undefined}
                title={line.title}
                theme={line.theme}
                height={300}
                zoom={9}
              />
            ) : html === undefined ? (
              <div dir="auto">{friendly(value)}</div>
            ) : (
              <InnerHtml html={html} />
            )}
          </div>
        );
      })}
      {!options.lines?.length && <Empty title="---" />}
    </ScrollArea>
  );
}

function attribute({ source, template, title }: AttributeLine, { document, schema }: UserDocument) {
  if (!source) {
    const filled = UserTemplate.templateAttribute(template, undefined, undefined, document);
    return { label: title, value: filled, html: sanitizeInline(filled) };
  }
  const definition = schema.definitionFor(source);
  return {
    label: definition.title as string | undefined,
    value: getPath(document, source) ?? (definition.default || "---"),
  };
}
