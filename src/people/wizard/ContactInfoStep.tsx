import { FormattedMessage } from "react-intl";
import { LanguageService } from "../../core/start/LanguageService";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import FormStep from "./FormStep";
import type { FormStepProps } from "./FormStepProps";

// A mobile number isn't: at sign-in people may keep to their e-mail address.
const required = ["first", "last", "name"];

const first: FieldSpec = { path: "first", resource: "form.first", title: "First" };
const last: FieldSpec = { path: "last", resource: "form.last", title: "Last" };
const others: FieldSpec[] = [
  { path: "name", resource: "form.display-as", title: "Display as" },
  {
    path: "mobile",
    resource: "form.phone",
    title: "Mobile phone with country code",
    kind: FieldKind.PHONE,
  },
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
