import type { InboxEntry } from "../../dispatch/inbox/InboxEntry";

const rightToLeft = /[\p{Script=Arabic}\p{Script=Hebrew}]/gu;
const letters = /\p{Letter}/gu;

/** Titles often begin with a name in another script, after which the browser would turn the sentence round. */
function directionOf(text: string): "rtl" | "ltr" {
  const count = (kind: RegExp) => text.match(kind)?.length ?? 0;
  return count(rightToLeft) * 2 > count(letters) ? "rtl" : "ltr";
}

export default function InboxTitle({ entry: { title } }: { entry: InboxEntry }) {
  return <bdi dir={directionOf(title ?? "")}>{title}</bdi>;
}
