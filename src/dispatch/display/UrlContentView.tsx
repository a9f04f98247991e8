import { useLatest } from "../../core/support/state/useLatest";
import RichTextView from "../../ui/text/RichTextView";
import { proxyAddress } from "./proxyAddress";

/** The text of a page of the outside world; nothing when it can't be had. */
export default function UrlContentView({ url }: { url?: string }) {
  const { data } = useLatest(() => (url ? fetchPage(url) : undefined), [url]);
  return <RichTextView text={data} linkify />;
}

async function fetchPage(url: string): Promise<string | undefined> {
  const answer = await fetch(proxyAddress(url), { credentials: "omit" });
  return answer.ok ? answer.text() : undefined;
}
