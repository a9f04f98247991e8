import { createElement, type HTMLAttributes, type Ref } from "react";
import type { SafeHtml } from "./sanitize";

export type InnerHtmlProps = HTMLAttributes<HTMLElement> & {
  html: SafeHtml;
  tag?: string;
  ref?: Ref<HTMLElement>;
};

/** The only place that puts stored HTML on the page. */
export default function InnerHtml({ html, tag = "div", ...rest }: InnerHtmlProps) {
  return createElement(tag, { dir: "auto", ...rest, dangerouslySetInnerHTML: { __html: html } });
}
