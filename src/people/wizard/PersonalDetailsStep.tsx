import { useMemo } from "react";
import { FormattedMessage, useIntl } from "react-intl";
import { personalFields } from "../profile/personalFields";
import FormStep from "./FormStep";
import type { FormStepProps } from "./FormStepProps";

const required = ["gender"];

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
