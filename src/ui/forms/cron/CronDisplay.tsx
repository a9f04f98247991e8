import { exists } from "../../../core/support/documents/isMissing";
import type { FieldValueDisplayProps } from "../FieldKindRecord";
import { asText } from "../text/asText";
import { describeCron } from "./describeCron";

export default function CronDisplay({ value }: FieldValueDisplayProps) {
  return <>{exists(value) ? (describeCron(asText(value)) ?? asText(value)) : "---"}</>;
}
