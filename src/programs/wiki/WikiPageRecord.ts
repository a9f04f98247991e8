import type { WikiPageReply, WikiPagesReply } from "./WikiPageService";

/** A page of the org's wiki with its text. Top-level pages are the org's notebooks. */
export type WikiPageRecord = NonNullable<WikiPageReply["pages"]>[number];

/** What lists tell of a page. */
export type WikiPageEntry = NonNullable<WikiPagesReply["pages"]>[number];
