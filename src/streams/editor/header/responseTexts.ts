import type { MessageDescriptor } from "react-intl";

type ResponseText = { icon: string; name: MessageDescriptor; choice: MessageDescriptor };

/** What a dispatch can ask of its readers, as its author reads it. */
export const responseTexts: Record<"confirm" | "answer" | "response", ResponseText> = {
  confirm: {
    icon: "fal fa-user-check",
    name: { id: "dispatch.response.confirm", defaultMessage: "Confirm" },
    choice: { id: "dispatch.response.confirm", defaultMessage: "Confirm" },
  },
  answer: {
    icon: "fal fa-user-clock",
    name: { id: "dispatch.response.answer", defaultMessage: "Yes / No Answer" },
    choice: { id: "dispatch.response.choose-answer", defaultMessage: "Yes / No response" },
  },
  response: {
    icon: "fal fa-reply",
    name: { id: "dispatch.response.response", defaultMessage: "Response" },
    choice: { id: "dispatch.response.choose-response", defaultMessage: "Tracker response" },
  },
};
