import { useMemo } from "react";
import { FormattedMessage, type IntlShape, useIntl } from "react-intl";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import FormStep from "./FormStep";
import type { FormStepProps } from "./FormStepProps";

const required = ["dob", "gender"];

export default function PersonalDetailsStep(props: FormStepProps) {
  const intl = useIntl();
  const form = useMemo(() => fields(intl), [intl]);
  return (
    <FormStep
      {...props}
      title={<FormattedMessage id="profile.details" defaultMessage="Your details" />}
      form={form}
      required={required}
    />
  );
}

const fields = ({ formatMessage }: IntlShape): FieldSpec[] => [
  {
    path: "dob",
    kind: FieldKind.DATE,
    resource: "form.dob",
    title: "Date of birth",
    default: "1990-01-01",
    config: { format: "ll", openTo: "year" },
  },
  {
    path: "gender",
    kind: FieldKind.RADIO_LIST,
    resource: "form.gender",
    title: "Gender",
    opts: [
      ["male", formatMessage({ id: "form.male", defaultMessage: "Male" })],
      ["female", formatMessage({ id: "form.female", defaultMessage: "Female" })],
      [
        "other",
        formatMessage({ id: "form.gender-self-describe", defaultMessage: "Prefer to self describe" }),
      ],
    ],
  },
  {
    path: "genderDetail",
    resource: "form.gender-describe",
    title: "Gender self description",
    conditional: { left: "gender", right: ["other"] },
  },
];
