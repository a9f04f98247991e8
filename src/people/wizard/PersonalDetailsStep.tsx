import { useMemo } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import FormStep from "./FormStep";
import type { FormStepProps } from "./FormStepProps";
import { personalFields } from "./personalFields";

const required = ["dob", "gender"];

export default function PersonalDetailsStep(props: FormStepProps) {
  const intl = useIntl();
  const form = useMemo(() => personalFields(intl), [intl]);
  return (
    <FormStep
      {...props}
      title={<FormattedMessage id="profile.details" defaultMessage="Your details" />}
      form={form}
      required={required}
    />
  );
}
