import { type ErrorEvent, init } from "@sentry/browser";

/** Leaves the PINs of sign-in links out of a report: they may still work. */
export function withoutPins({ sdkProcessingMetadata, ...event }: ErrorEvent): ErrorEvent {
  const report = JSON.stringify(event).replace(/\/session\/[^\s"\\?#]+/g, "/session/...");
  return { ...JSON.parse(report), sdkProcessingMetadata };
}

/** Reports errors from now on, and not whose they are: otherwise the reader notes people's internet addresses. */
export const reportErrors = (dsn: string) =>
  init({ dsn, beforeSend: withoutPins, dataCollection: { userInfo: false } });
