/** The org writes "$user" in a query for the person whose profile shows it. */
export const ofUser = (query: string, userId: string): string => query.replace(/\$user/gi, userId);
