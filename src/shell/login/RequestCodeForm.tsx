/*
 * Confirms that the address is known or newly registered, shows it, and waits until the person
 * asks for the code. Nothing is sent from here: the button only calls next.
 */
import { Typography } from "@mui/material";
import { FormattedMessage } from "react-intl";
import DetailsBox from "./DetailsBox";
import LoginStep, { type LoginStepProps } from "./LoginStep";

/**
 * isFirstTime chooses between the two titles and changes nothing else.
 */
type Props = LoginStepProps & { isFirstTime: boolean; email: string; next: () => void };

/**
 * There is nothing to fill in, so the button has no condition of its own. A long address is cut
 * off in one line, and its direction follows its own characters, not the language of the page.
 */
export default function RequestCodeForm({ isFirstTime, email, next, ...state }: Props) {
  return (
    <LoginStep
      {...state}
      title={
        isFirstTime ? (
          <FormattedMessage
            id="email-confirmed.first-time"
            defaultMessage="You have been successfully registered."
          />
        ) : (
          <FormattedMessage
            id="email-confirmed.registered"
            defaultMessage="We found your email in our system."
          />
        )
      }
      submit={{ id: "button.sendCode", text: "Send code" }}
      onSubmit={next}
    >
      <DetailsBox>
        <Typography noWrap dir="auto">
          {email}
        </Typography>
      </DetailsBox>
      <Typography color="textSecondary">
        <FormattedMessage
          id="email-confirmed.confirm"
          defaultMessage="We will send a code to your email and to your mobile number to authenticate you."
        />
      </Typography>
    </LoginStep>
  );
}
