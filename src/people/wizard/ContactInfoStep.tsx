import { FormattedMessage } from "react-intl";
import { LanguageService } from "../../core/start/LanguageService";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import FormStep from "./FormStep";
import type { FormStepProps } from "./FormStepProps";

const required = ["first", "last", "name", "mobile"];

const first: FieldSpec = { path: "first", resource: "form.first", title: "First" };
const last: FieldSpec = { path: "last", resource: "form.last", title: "Last" };
const others: FieldSpec[] = [
  { path: "name", resource: "form.display-as", title: "Display as" },
  { path: "mobile", resource: "form.phone", title: "Mobile phone with country code" },
];

export default function ContactInfoStep(props: FormStepProps) {
  const names = LanguageService.isFirstLast() ? [last, first] : [first, last];
  return (
    <FormStep
      {...props}
      title={<FormattedMessage id="profile.contact" defaultMessage="Contact information" />}
      form={[...names, ...others]}
      required={required}
    />
  );
}
