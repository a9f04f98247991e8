/** The coach of the demo organisations answers, so that whoever tries the client alone sees a live chat. */
import type { LiveConnections } from "./async";
import { sendMessage } from "./messages";
import type { Platform } from "./Platform";
import type { Channel, Message } from "./records";
import { demoAccounts } from "./seed/people";

const replies: [cue: RegExp, answers: string[]][] = [
  [
    /\b(thank|thanks|thx|danke|merci|gracias)\b/i,
    ["You&#039;re welcome. Talk soon!", "Any time. I&#039;m glad it helps."],
  ],
  [
    /^(hi|hello|hey|good (morning|evening|afternoon)|hallo)\b/i,
    ["Hello! Good to hear from you. How was your day?"],
  ],
  [
    /\?/,
    [
      "Good question. Shall we look at it together in our next call?",
      "I&#039;d try the smaller step first, and see how it feels after three days.",
      "Yes, I think so. What makes you ask?",
    ],
  ],
  [/^$/, ["Oh, nice! Thank you for showing me."]],
  [
    /./s,
    [
      "That sounds like progress to me. What helped you most?",
      "Thank you for telling me. I make a note for our next talk.",
      "I see. Take it easy today, and write to me how tomorrow goes.",
      "Well done! Keep that going until Friday, then we look at it again.",
    ],
  ],
];

const isPersonal = ({ kind }: Channel) => kind === "direct" || kind === "managed";

/** A coach who is signed in somewhere writes for themselves. */
export function answerAsCoach(
  platform: Platform,
  live: LiveConnections,
  channel: Channel,
  message: Message,
): void {
  const coach = platform.personByEmail(demoAccounts.trainer);
  if (!coach || !isPersonal(channel) || !channel.members.has(coach.id) || message.userId === coach.id) return;
  const answers = replies.find(([cue]) => cue.test(message.body.trim()))![1];
  const text = answers[channel.messages.length % answers.length]!;
  setTimeout(
    () => {
      // One answer is enough for somebody who writes in several short messages.
      if (live.isOnline(coach.id) || channel.messages.at(-1) !== message) return;
      sendMessage(platform, live, channel, coach, { text, data_schema: "text.json" });
    },
    2500 + 40 * text.length,
  ).unref();
}
