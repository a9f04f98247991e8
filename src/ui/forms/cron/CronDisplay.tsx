import { Util } from "../../../core/support/Util";
import type { FieldValueDisplayProps } from "../FieldKindRecord";
import { asText } from "../text/asText";
import { describeCron } from "./describeCron";

export default function CronDisplay({ value }: FieldValueDisplayProps) {
  return <>{Util.exists(value) ? (describeCron(asText(value)) ?? asText(value)) : "---"}</>;
}
