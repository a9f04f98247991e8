import { processInternationalCodes } from "../../../core/support/texts/dialCodes";
import { CountryCodes } from "../CountryCodes";
import type { FieldValueDisplayProps } from "../FieldKindRecord";
import { asText } from "./asText";

export default function PhoneDisplay({ value }: FieldValueDisplayProps) {
  if (!value) return <>---</>;
  const country = CountryCodes.matchCountry(processInternationalCodes(asText(value)));
  return (
    <>
      <bdi dir="ltr">{asText(value)}</bdi> [ {country?.name ?? "unknown"} ]
    </>
  );
}
