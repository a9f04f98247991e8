import { useMemo } from "react";
import InnerHtml from "./InnerHtml";
import { renderMarkdown } from "./markdown";
import { breakLines } from "./renderRichText";
import { sanitizeInline } from "./sanitize";

type InlineMarkdownTextProps = { text?: string | null; tag?: string; className?: string };

/** A short text with emphasis and links, without paragraphs. */
export default function InlineMarkdownText({ text, tag, className }: InlineMarkdownTextProps) {
  const html = useMemo(
    () => sanitizeInline(renderMarkdown(breakLines(text ?? ""), { inline: true })),
    [text],
  );
  if (!text) return null;
  return <InnerHtml html={html} tag={tag} className={className} />;
}
