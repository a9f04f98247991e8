import { type ReactNode, useEffect } from "react";
import type { FieldSpec } from "../../ui/forms/FieldSpec";
import FormFieldList from "../../ui/forms/FormFieldList";
import type { FormStepProps } from "./FormStepProps";

type Props = FormStepProps & { title: ReactNode; form: readonly FieldSpec[]; required: readonly string[] };

/** A page of the wizard that edits the profile. */
export default function FormStep({ title, form, required, profile, onChange, validate }: Props) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: later changes bring the list with them
  useEffect(() => validate(required), []);
  return (
    <section className="wizard-form">
      <h1>{title}</h1>
      <FormFieldList storesDefaults form={form} data={profile} required={required} onChange={onChange} />
    </section>
  );
}
