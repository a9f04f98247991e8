import type { IntlShape } from "react-intl";
import { Gender } from "../../core/support/records/Gender";
import { FieldKind } from "../../ui/forms/FieldKind";
import type { FieldSpec } from "../../ui/forms/FieldSpec";

/** When somebody was born, and their gender. */
export const personalFields = ({ formatMessage }: IntlShape): FieldSpec[] => [
  {
    path: "dob",
    kind: FieldKind.DATE,
    resource: "form.dob",
    title: "Date of birth",
    config: { openTo: "year", opensAt: "1990-01-01", isBirthday: true },
  },
  {
    path: "gender",
    kind: FieldKind.RADIO_LIST,
    resource: "form.gender",
    title: "Gender",
    opts: [
      [Gender.Male, formatMessage({ id: "form.male", defaultMessage: "Male" })],
      [Gender.Female, formatMessage({ id: "form.female", defaultMessage: "Female" })],
      [
        Gender.Other,
        formatMessage({ id: "form.gender-self-describe", defaultMessage: "Prefer to self describe" }),
      ],
    ],
  },
  {
    path: "genderDetail",
    resource: "form.gender-describe",
    title: "Gender self description",
    conditional: { left: "gender", right: [Gender.Other] },
  },
];
