import { settings } from "../../core/support/platform/settings";

/** Where the web app's proxy answers with the page at `url`; the query's pairs travel beside the address. */
export function proxyAddress(url: string): string {
  const [destination, query] = splitOnce(url, "?");
  const pairs = (query ?? "").split("&").map((pair) => splitOnce(pair, "="));
  const attributes = Object.fromEntries(pairs.filter(([, value]) => value !== undefined));
  const parameters = [
    `destination=${encodeURIComponent(destination)}`,
    "cache=false",
    `attributes=${encodeURIComponent(JSON.stringify(attributes))}`,
  ];
  return `${settings.WEB_APP}/api/v1/proxy/get.json?${parameters.join("&")}`;
}

function splitOnce(text: string, mark: string): [before: string, after?: string] {
  const position = text.indexOf(mark);
  return position < 0 ? [text] : [text.slice(0, position), text.slice(position + 1)];
}
