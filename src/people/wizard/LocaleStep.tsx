import { useEffect } from "react";
import { FormattedMessage } from "react-intl";
import { LanguageService } from "../../core/start/LanguageService";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import FormStep from "./FormStep";
import type { FormStepProps } from "./FormStepProps";

const required = ["timezone", "locale"];

const form: FieldSpec[] = [
  { path: "timezone", kind: FieldKind.TIMEZONE, resource: "form.timezone", title: "Timezone" },
  { path: "locale", kind: FieldKind.LANGUAGES, resource: "form.language", title: "Language" },
  { path: "translate", kind: FieldKind.LANGUAGES, resource: "form.translate", title: "Translate to" },
];

export default function LocaleStep(props: FormStepProps) {
  const { locale } = props.profile;
  // Not when it is left: the dates of the next step would be written anew while somebody types them.
  useEffect(() => void LanguageService.save(locale || LanguageService.language()), [locale]);
  return (
    <FormStep
      {...props}
      title={<FormattedMessage id="form.timezone-title" defaultMessage="Timezone and language" />}
      form={form}
      required={required}
    />
  );
}
