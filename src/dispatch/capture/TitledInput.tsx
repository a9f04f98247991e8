import type { TextFieldProps } from "@mui/material";
import { useId } from "react";
import FieldCaption from "../../ui/forms/FieldCaption";
import FieldInput from "../../ui/forms/FieldInput";

/** What fits into the frame of a field on the phone. */
const longestLabel = 36;

/** A text entry under its title. Orgs ask whole questions, and those need lines of their own. */
export default function TitledInput({ title, ...input }: TextFieldProps & { title: string }) {
  const id = useId();
  if (title.length <= longestLabel) return <FieldInput id={id} label={title} {...input} />;
  return (
    <div>
      <FieldCaption htmlFor={id}>{title}</FieldCaption>
      <FieldInput id={id} {...input} />
    </div>
  );
}
