import { AppContext } from "../../core/server/AppContext";

const own = /\bcurrent user\b(?! +(?:cohort|program|follow))/i;

/**
 * A question for what the signed-in person has, asked for what others have and they take part in, as a coach in a
 * member's call. Other questions have none.
 */
export const asParticipant = (query: string): string | undefined =>
  own.test(query)
    ? query.replace(
        own,
        `all users, all security, given events participant leader organizer [${AppContext.userId}]`,
      )
    : undefined;
