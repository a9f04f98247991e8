import { createElement, type HTMLAttributes, type Ref } from "react";
import { classNames } from "../components/classNames";
import { openTappedLink } from "./openTappedLink";
import type { SafeHtml } from "./sanitize";
import { textDirection } from "./textDirection";
import "./richText.css";

type InnerHtmlProps = HTMLAttributes<HTMLElement> & {
  html: SafeHtml;
  tag?: string;
  ref?: Ref<HTMLElement>;
};

/** The only place that puts stored HTML on the page. Its links open outside the client. */
export default function InnerHtml({ html, tag = "div", className, ...rest }: InnerHtmlProps) {
  return createElement(tag, {
    dir: textDirection(html),
    onClick: openTappedLink,
    ...rest,
    className: classNames("stored-html", className),
    dangerouslySetInnerHTML: { __html: html },
  });
}
