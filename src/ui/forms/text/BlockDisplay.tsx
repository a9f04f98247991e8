import RichTextView from "../../text/RichTextView";
import type { FieldValueDisplayProps } from "../FieldKindRecord";
import { shownText } from "../readonly/TextDisplay";

export default function BlockDisplay(props: FieldValueDisplayProps) {
  return <RichTextView text={shownText(props)} />;
}
