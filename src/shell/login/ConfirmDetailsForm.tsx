import { Alert, Typography } from "@mui/material";
import { FormattedMessage } from "react-intl";
import { asPhoneNumberString } from "../../core/support/texts/phoneNumbers";
import { UserService } from "../../people/users/UserService";
import TextLink from "../../ui/buttons/TextLink";
import { CountryCodes } from "../../ui/forms/CountryCodes";
import type { TypedPhone } from "../../ui/forms/text/typedPhone";
import SaveFailed from "../../ui/notices/SaveFailed";
import DetailsBox from "./DetailsBox";
import LoginStep, { type LoginStepProps } from "./LoginStep";
import { newMobile } from "./newMobile";

type Props = LoginStepProps & {
  /** What was sent last could not be stored. */
  hasFailed: boolean;
  first: string;
  last: string;
  email: string;
  mobile: TypedPhone;
  next: (mobile: string) => void;
  back: () => void;
};

export default function ConfirmDetailsForm({
  hasFailed,
  first,
  last,
  email,
  mobile,
  next,
  back,
  ...state
}: Props) {
  const meant = newMobile(mobile);
  const number = asPhoneNumberString(meant.number);
  const country = CountryCodes.codes.find(({ code }) => code === meant.country);
  return (
    <LoginStep
      {...state}
      title={<FormattedMessage id="confirm.details" defaultMessage="Please confirm your details" />}
      submit={{ id: "button.next", text: "Next", disabled: !country }}
      onSubmit={() => country && next(number)}
    >
      <DetailsBox>
        <Typography variant="subtitle1" component="p">
          {UserService.fullName(first, last)}
        </Typography>
        <Typography>{email}</Typography>
        <Typography>
          <bdi dir="ltr">{number}</bdi>
        </Typography>
        {country ? (
          <Typography color="textSecondary">
            <FormattedMessage
              id="confirm.country"
              defaultMessage="Mobile country: {name}"
              values={{ name: country.name }}
            />
          </Typography>
        ) : (
          <Alert severity="error" sx={{ mt: 1 }}>
            <FormattedMessage
              id="confirm.unknown"
              defaultMessage="Unknown country code, please update your mobile number."
            />
          </Alert>
        )}
      </DetailsBox>
      {hasFailed && <SaveFailed />}
      <TextLink underline="always" onClick={back}>
        <FormattedMessage
          id="confirm.error-correct"
          defaultMessage="If anything is in error please click back to correct."
        />
      </TextLink>
    </LoginStep>
  );
}
