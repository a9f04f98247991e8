import { createElement, type HTMLAttributes, type Ref, useMemo } from "react";
import { classNames } from "../layout/classNames";
import { openTappedLink } from "./openTappedLink";
import { type SafeHtml, sanitizeLine } from "./sanitize";
import { textDirection } from "./textDirection";
import "./richText.css";

type InnerHtmlProps = HTMLAttributes<HTMLElement> & {
  html: SafeHtml;
  tag?: string;
  ref?: Ref<HTMLElement>;
};

const isInLine = (tag: string) => tag === "span" || tag === "small";

/** The only place that puts stored HTML on the page. Its links open outside the client. */
export default function InnerHtml({ html, tag = "div", className, ...rest }: InnerHtmlProps) {
  const shown = useMemo(() => (isInLine(tag) ? sanitizeLine(html) : html), [html, tag]);
  return createElement(tag, {
    dir: textDirection(shown),
    onClick: openTappedLink,
    ...rest,
    className: classNames("stored-html", className),
    dangerouslySetInnerHTML: { __html: shown },
  });
}
